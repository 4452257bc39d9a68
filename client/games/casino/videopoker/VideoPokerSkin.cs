namespace client.games.casino.videopoker;

/// <summary>The variants by the numbers of their skins.</summary>
public enum VideoPokerSkin { NONE = -1, ALLAMERICAN, DEUCES_WILD, DOUBLEBONUS, JACKSORBETTER, JOKERWILD, TENSORBETTER }
