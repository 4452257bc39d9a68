namespace client.lobby.tournaments.casino;

/// <summary>The kinds of games that casino tournaments are played over.</summary>
public enum CasinoTourState { Slot, VideoPoker, Roulette }
