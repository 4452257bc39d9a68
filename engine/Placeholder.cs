namespace engine.routines;

public struct Wait;
