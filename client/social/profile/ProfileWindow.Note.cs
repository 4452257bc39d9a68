using core.api;
using core.models.players;

namespace client.social.profile;

// The account's private note on another player. It is saved when the window goes.
public sealed partial class ProfileWindow
{
    // Whose note is in the editor; nobody's once it is saved.
    private string? notedPlayer;
    private string baseNote = "";
    private uint baseColor, newColor;

    private bool IsNoteEdited =>
        notedPlayer != null && (NotesInput.Text != baseNote || newColor != baseColor);

    public void ChangeColor(int idx)
    {
        if (!PlayerProfile.CheckCurrentUser(id))
        {
            newColor = (uint)idx;
            Avatar.SetBorder(newColor);
        }
        UpdateNoteColors();
    }

    protected override void OnQuit() => SaveNote();

    private void ShowNote()
    {
        NotesPanel.Show(!shown.IsCurrentUser);
        if (shown.IsCurrentUser) return;
        if (notedPlayer != id || !IsNoteEdited)
        {
            notedPlayer = id;
            NotesInput.Text = shown.color_note?.note ?? "";
            baseNote = NotesInput.Text;
            newColor = baseColor = shown.color_note?.color ?? 0;
        }
        Avatar.SetBorder(newColor);
        UpdateNoteColors();
    }

    private void UpdateNoteColors()
    {
        for (var i = 0; i < NoteColorButtons.Length; i++)
            NoteColorButtons[i].Node.Find("Checkbox")!.Show(i == newColor);
    }

    private void SaveNote()
    {
        var about = IsNoteEdited ? notedPlayer : null;
        notedPlayer = null;
        if (about == null) return;
        var (oldNote, oldColor) = (baseNote, baseColor);
        var (note, color) = (NotesInput.Text, newColor);
        Keep(note, color);
        Send(isLast: false);

        // It is saved by itself, so what didn't get through goes by itself again.
        void Send(bool isLast) => Requests.Ask(MethodName.SetPlayerColorNotes, [about, note, color],
            words: refusal => !isLast && refusal.Outcome == Outcome.Undone ? "" : null,
            onRefusal: refusal =>
            {
                if (!isLast && refusal.Outcome == Outcome.Undone) Send(isLast: true);
                else Keep(oldNote, oldColor);
            });

        void Keep(string note, uint colour) =>
            Player.setColorNote(about, note, colour, Player.getProfile(about)?.is_muted == true);
    }

    private Node BuildNote()
    {
        NoteColorButtons = [.. PlayerProfile.ProfileColors.Select(ColorButton)];
        NotesInput = Input().Key("profile", "NOTE_FIELD").Size(0, NoteHeight);
        NotesInput.SeveralLines = true;
        NotesInput.Label!.Size = NotesInput.Placeholder!.Size = 14;
        NotesInput.MaxLength = MethodName.SetPlayerColorNotes.MaxLength("note");
        return Column(8, Kit.Note().Bold().Key("profile", "NOTE_TITLE"), NotesInput, Row(6, [.. NoteColorButtons])).Fill();
    }

    private Button ColorButton(Color colour, int index)
    {
        var none = index == 0;
        var mark = new Image { Corners = 20 }.In(Look.Ivory).Named("Checkbox").Stretch(-3, -3, -3, -3).Holding(
            Dot().Stretch(3, 3, 3, 3),
            Picture("icons/check").In(none ? Look.Ivory : Look.On(colour)).Size(20, 20));
        var button = Dot().Size(34, 34).Holding(Picture("icons/close").In(Look.Haze).Size(18, 18).Show(none), mark);
        return button.Node.Add(new Button()).OnClick(() => ChangeColor(index));

        Image Dot() => new Image { Corners = 17 }.In(none ? Look.Well : colour);
    }
}
