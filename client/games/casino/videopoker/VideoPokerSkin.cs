namespace client.games.casino.videopoker;

/// <summary>The look of each variant.</summary>
public enum VideoPokerSkin { NONE = -1, ALLAMERICAN, DEUCES_WILD, DOUBLEBONUS, JACKSORBETTER, JOKERWILD, TENSORBETTER }
