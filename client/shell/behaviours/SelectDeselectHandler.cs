namespace client.shell.behaviours;

/// <summary>
/// Takes an input's hint away as soon as the input has the keyboard, and not only when something is written.
/// </summary>
[Given]
public sealed class SelectDeselectHandler : Component, ISelect
{
    private string originalText = "";

    public Label? placeholder;

    public void OnSelect()
    {
        if (placeholder == null) return;
        originalText = placeholder.Text;
        placeholder.Text = "";
    }

    public void OnDeselect()
    {
        if (placeholder != null) placeholder.Text = originalText;
    }
}
