using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>What the house says at once comes in several packets, and the connection may break between any two.</summary>
internal sealed class EachByItself : Habit;
