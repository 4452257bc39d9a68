namespace client.ui.popups;

/// <summary>A message with a button that closes it, and perhaps one that leads on.</summary>
public sealed class MessagePanel : PopupPanel
{
    /// <summary>Text of the button that leads on, as section and key; none leaves only the closing one.</summary>
    public (string Section, string Key)? Lead;

    /// <summary>Where that button leads.</summary>
    public Action? LeadTo;

    /// <summary>The window it needs; without it the button is dead.</summary>
    public WindowID LeadWindow = WindowID.None;

    public Button CloseButton = null!;
    public Button? LeadButton;

    /// <summary>Done after closing this one time.</summary>
    public Action? Then { get; set; }

    protected override void Build()
    {
        CloseButton = Button("OK", Close);
        CloseButton.Node.Add(new CancelButton());
        CloseButton.Node.Add(new EnterButton());
        if (Lead is not { } lead)
        {
            Fill(Answers(CloseButton.Look("brass").Key("generic", "OK")));
            return;
        }
        LeadButton = Kit.BrassButton("…", Follow).Key(lead.Section, lead.Key);
        Fill(Answers(CloseButton.Key("generic", "CLOSE"), LeadButton));
    }

    private void Close()
    {
        var then = Then;
        Then = null;
        WindowManager.Instance.ClosePopup();
        then?.Invoke();
    }

    private void Follow()
    {
        Close();
        LeadTo?.Invoke();
        if (LeadWindow != WindowID.None) WindowManager.Instance.ShowWindow(LeadWindow);
    }
}
