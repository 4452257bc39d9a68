namespace client.ui.start;

// What is said when the start doesn't work, or not yet.
public sealed partial class LoadingScreen
{
    /// <summary>
    /// Tells that there is no connection, and offers to try again. The technical
    /// reason is for the caller's log.
    /// </summary>
    public void FatalError(string msg)
    {
        ChipAnim.Container.Active = false;
        FirstCamera.Active = true;
        var texts = BuiltInTexts.In(ClientConfig.clientData?.DefaultLanguage ?? "");
        ErrorPlate.Put(texts.ConnectionError, texts.Retry, Retry);
        ErrorText.Show();
        if (scenesLoaded)
        {
            Visuals.Alpha = 0;
            WindowManager.Instance.HideMessages();
        }
        Log.Error(texts.ConnectionError);
    }

    public void HideError()
    {
        WindowManager.instance?.HideMessages();
        ErrorText.Show(false);
    }

    /// <summary>A newer game is out; this one still works.</summary>
    public void ShowUpdatePrompt(Action onDownload, Action onSkip)
    {
        ChipAnim.Container.Active = false;
        var texts = BuiltInTexts.In("hu_HU");
        UpdatePrompt.Put(texts.Update, texts.Yes, onDownload, texts.No, () =>
        {
            ChipAnim.Container.Active = true;
            UpdatePrompt.Show(false);
            onSkip();
        });
    }

    /// <summary>A newer game is out, and this one no longer works.</summary>
    public void ShowForcedUpdatePrompt(Action onDownload)
    {
        ChipAnim.Container.Active = false;
        ForceUpdatePrompt.Put(BuiltInTexts.In("hu_HU").ForcedUpdate, "OK", onDownload);
    }
}
