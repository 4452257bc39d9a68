using core.models.poker;

namespace client.games.poker.actions;

/// <summary>Which button of the table's model a button on the screen stands for.</summary>
public readonly record struct ButtonData(ControlPanelButtonType type, string name);
