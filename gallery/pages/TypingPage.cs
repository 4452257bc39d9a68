/*
 * Shows text fields in their different kinds and states, and two drop-down lists. Build makes the
 * widgets through helpers that set one property and hand back the same widget, so they can be
 * nested inside each other. OnCreated then connects the handlers, which need Name, Error and Said
 * to be set by Build. Only the Name and Error fields react to typing on this page.
 */
using static gallery.Parts;

namespace gallery.pages;

/// <summary>Fields to type in, and lists that drop down.</summary>
public sealed class TypingPage : Component
{
    public TextInput Name = null!, Error = null!;
    public Label Said = null!;

    protected override void Build() => Compose(Sheet(36,
        Column(18,
            Section("Fields",
                Name = Field("User name"),
                Filled(Field(""), "Juniper"),
                Error = Filled(Field(""), "jun"),
                new Label("At least 5 characters") { Size = 14, Color = Color.Hex("FF9C8C") }.Loosely(),
                Locked(Filled(Field(""), "Juniper"))),
            Said = new Label("Type, and press Enter or Tab.") { Size = 16, Color = Second }.Size(300, 24))
            .Align(Edge.TopLeft).Size(300, 0),
        Column(18,
            Section("Kinds",
                Caption("E-mail"), Kind(TextKind.Email, "juniper@example.com"),
                Caption("Password"), Kind(TextKind.Password, "larkspur"),
                Caption("Amount, a comma is a point"), Kind(TextKind.Decimal, "12.50"),
                Caption("At most 8 letters"), Shortened("Kökörcsi")))
            .Align(Edge.TopLeft).Size(300, 0),
        Column(18,
            Section("Several lines", Lines()),
            Section("Drop-down",
                Chosen(Dropdown("All", "50/100", "100/200", "200/400", "500/1,000"), 2).Size(280, 50),
                Nothing(Dropdown("Hold'em", "Omaha")).Size(280, 50)))
            .Align(Edge.TopLeft).Size(290, 0)));

    protected override void OnCreated()
    {
        // The field starts with "jun", three letters and so too short, but it was filled silently
        // and no handler has judged it. The state is therefore set by hand; from then on each
        // change decides, and a fifth letter clears it.
        Error.HasError = true;
        Error.Changed.Add(text => Error.HasError = text.Length < 5);
        Name.Changed.Add(text => Said.Text = $"{text.Length} letters");
        // When typing ends, the greeting takes the place of the letter count in the same label.
        Name.Ended.Add(text => Said.Text = $"Hello, {text}!");
    }

    private static TextInput Field(string placeholder) => Input(placeholder).Size(300, 50);

    private static TextInput Filled(TextInput field, string text)
    {
        // Sets the text without announcing a change, so that a sample does not count as typing.
        field.SetSilently(text);
        return field;
    }

    private static TextInput Kind(TextKind kind, string text)
    {
        var field = Field("");
        field.Kind = kind;
        return Filled(field, text);
    }

    private static TextInput Shortened(string text)
    {
        var field = Field("");
        // The sample "Kökörcsi" has exactly 8 letters, so the field is full from the start.
        field.MaxLength = 8;
        return Filled(field, text);
    }

    private static TextInput Lines()
    {
        var field = Input("What happened?").Size(280, 140);
        field.SeveralLines = true;
        return Filled(field, "Szia! Long lines break by themselves,\nand Enter begins a new one.");
    }

    private static TextInput Locked(TextInput field)
    {
        field.Interactable = false;
        return field;
    }

    private static Dropdown Chosen(Dropdown dropdown, int value)
    {
        dropdown.SetSilently(value);
        return dropdown;
    }

    /// <summary>
    /// An index of -1 leaves the list with no option chosen.
    /// </summary>
    private static Dropdown Nothing(Dropdown dropdown) => Chosen(dropdown, -1);
}
