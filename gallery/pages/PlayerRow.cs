/*
 * Builds a row of picture, face, two texts and a button, which Fill can then give to any player,
 * once Build has set the fields.
 */
using static gallery.Parts;

namespace gallery.pages;

/// <summary>One row of a list: a face, a name, and a line below it.</summary>
public sealed class PlayerRow : Component
{
    public Image Ground = null!, Face = null!;
    public Label Name = null!, Below = null!;

    protected override void Build()
    {
        Ground = Node.Add(new Image("row-rest"));
        Compose(
            Face = new Image { Corners = 100 }.Size(48, 48).At(Edge.Left, 10),
            Name = new Label { Size = 18, Bold = true, Color = Ivory }.Stretch(70, 8, 90, 32),
            Below = new Label { Size = 14, Color = Second }.Stretch(70, 36, 90, 8),
            Button("Chat").Size(70, 40).At(Edge.Right, 12));
    }

    public void Fill(string name, string below, int number)
    {
        // The remainder picks one of 14 faces: 17 gives faces/03. A negative number would put a
        // minus sign into the name.
        Face.SpriteName = $"faces/{number % 14:00}";
        Name.Text = name;
        Below.Text = below;
    }
}
