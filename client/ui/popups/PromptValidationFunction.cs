namespace client.ui.popups;

/// <summary>Tells whether a value is acceptable, and if not, why.</summary>
public delegate bool PromptValidationFunction(string value, out string message);
