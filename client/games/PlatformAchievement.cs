namespace client.games;

/// <summary>What a platform's own list of achievements knows of this game.</summary>
public enum PlatformAchievement { HOLDEM1, OMAHA1, ROYAL_FLUSH, SLOT1, VPOKER1, CHIP100K, CHIP500K, CHIP1M, TOURNAMENT_WIN }
