namespace client.lobby.tournaments.casino;

/// <summary>The tabs of a casino tournament.</summary>
public enum CasinoTourInfoState { Info, Rankings }
