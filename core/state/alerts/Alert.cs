namespace core.state.alerts;

/// <summary>
/// Tells the player of refusals, bans and bonuses: each alert is a record {id, title, buttons, text_values},
/// raised as the one event ALERT. The interface shows it and reports its closing.
/// </summary>
public static class Alert
{
    /// <summary>How many the interface had words for.</summary>
    internal static int shown { get; private set; }

    /// <summary>Raises an alert with the one button OK.</summary>
    public static void basicAlert(AlertID id, Record? text_values, AlertIconType title) => onAlert(new Record
    {
        ["id"] = id,
        ["title"] = title,
        ["buttons"] = new List<object?> { new Record { ["click_type"] = AlertClickType.CLOSE, ["type"] = AlertButtonType.OK } },
        ["text_values"] = text_values,
    });

    public static void onAlert(Record alert) => Callback.dispatch(typeof(Alert), AlertCallbacks.ALERT, alert);

    /// <summary>The interface calls this when the player will see the alert.</summary>
    public static void onShown() => shown++;

    /// <summary>Called when a message box that carried close data is closed: the data comes back as an ALERT of its own.</summary>
    public static void close(object? close_data) => Callback.dispatch(typeof(Alert), AlertCallbacks.ALERT, close_data);

    [Given] public static void setText(Record alert, string text) => alert["text"] = AlertTextType.TEXT(text);

    [Given] public static void setTitle(Record alert, string text) => alert["title"] = AlertIconType.CUSTOM(text);

    [Given]
    public static void setButtonClick(Record button_view, object? close_data, Action operation) =>
        button_view["on_click"] = closing(close_data, operation);

    [Given]
    public static Record stringMapToDynamic(IEnumerable<KeyValuePair<string, string>> map)
    {
        var record = new Record();
        foreach (var (key, value) in map) record[key] = value;
        return record;
    }

    /// <summary>An icon or title as a text {text, is_localized}; is_localized is there only when the text is a key.</summary>
    [Given] public static Record alertIconTypeToAlertTextTypeT(AlertIconType? icon) => text(icon?.getTag(), icon?.text);

    /// <inheritdoc cref="alertIconTypeToAlertTextTypeT"/>
    public static Record alertButtonTypeToAlertTextTypeT(AlertButtonType? button) => text(button?.getTag(), button?.text);

    /// <inheritdoc cref="alertIconTypeToAlertTextTypeT"/>
    [Given] public static Record alertTextTypeToAlertTextTypeT(AlertTextType? message) => text(message?.getTag(), message?.text);

    /// <summary>A button as the interface uses it: {on_click, label}.</summary>
    [Given]
    public static Record alertButtonToAlertButtonT(Record button, object? close_data) => new()
    {
        ["on_click"] = (button["click_type"] as AlertClickType)?.getTag() switch
        {
            nameof(AlertClickType.CLOSE) => closing(close_data, null),
            nameof(AlertClickType.CUSTOM) => closing(close_data, ((AlertClickType)button["click_type"]!).operation),
            _ => null,
        },
        ["label"] = alertButtonTypeToAlertTextTypeT(button["type"] as AlertButtonType),
    };

    internal static void resetAll() => shown = 0;

    private static Action closing(object? close_data, Action? first) => () =>
    {
        first?.Invoke();
        close(close_data);
    };

    private static Record text(string? tag, string? argument)
    {
        var record = new Record { ["text"] = argument ?? tag ?? "" };
        if (tag == nameof(AlertTextType.LOCALIZED)) record["is_localized"] = true;
        return record;
    }
}
