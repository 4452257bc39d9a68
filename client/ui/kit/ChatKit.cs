namespace client.ui.kit;

/// <summary>
/// What the narrow chat panels are built from: folding sections, texts that scroll, and the line to write in.
/// </summary>
internal static class ChatKit
{
    /// <summary>What lies in a section begins this far below its top.</summary>
    public const float BodyTop = 58;

    private const float HeaderHeight = 50, InputHeight = 46, Gap = 8, Rim = 16;

    // A folded section is 60 high, which leaves its body exactly nothing.
    private const float HeaderTop = 4, BodyBottom = 2;

    // Beside the buttons of a game's menu, below its title and above its controls.
    private const float Left = 92, Top = 88, Bottom = 132;

    /// <summary>Makes an object a column of sections on a plate, along the left edge of the screen.</summary>
    public static RowColumn Stack(Node panel, float width, params ReadOnlySpan<SegmentedPanel.Panel> sections)
    {
        panel.Stretch(0, Top, 0, Bottom).Rect.SetInset(Edge.Left, Left, width);
        var column = panel.Add(new RowColumn { Vertical = true, Stretch = true, Align = Edge.Top });
        panel.Holding(Kit.Plate().Apart().Stretch(-Rim, HeaderTop - Rim, -Rim, BodyBottom - Rim));
        foreach (var section in sections) panel.Holding(section.Part);
        return column;
    }

    /// <summary>A header in the brand's leather, with a body that is cut off as the section folds.</summary>
    public static SegmentedPanel.Panel Section(string icon, string module, string key, Node body)
    {
        var arrow = Picture("icons/up").In(Look.Mist).Size(20, 20);
        var content = Row(10, Picture(icon).In(Look.Brass).Size(22, 22), Kit.Strong("", 16).Key(module, key).Grow(), arrow).Pad(14, 0, 14, 0);
        content.Add(new ButtonContent());
        var header = new SkinnedImage { SpriteName = "menu-entry-white" }.Holding(content).Stretch();
        header.Rect.SetInset(Edge.Top, HeaderTop, HeaderHeight);
        body.Stretch(0, BodyTop, 0, BodyBottom).Add(new Mask());
        var part = Box(body, header);
        part.Add(new Mask());
        return new SegmentedPanel.Panel(header.Node.Add(new Button()), part, arrow);
    }

    /// <summary>The text of a history; one of a table has colours.</summary>
    public static Label History(bool coloured)
    {
        var text = Kit.Line("", 15).Airy().Align(Edge.TopLeft);
        text.Markup = coloured;
        text.Wrap = true;
        return text;
    }

    /// <summary>A history that scrolls in a well, above a line to write in if there is one.</summary>
    public static Node Page(Label history, Node? foot = null)
    {
        var well = Kit.Well(Scroll(Column(0, history).Fill().Pad(12, 10, 16, 10)).Stretch());
        return Column(Gap, well.TakeRest(), foot?.Size(0, InputHeight)!).Fill();
    }

    /// <summary>It takes the room that is left in its column, however much it holds.</summary>
    public static Image TakeRest(this Image well)
    {
        var room = LayoutElement.Of(well);
        room.Height = room.MinHeight = 0;
        return well.Grow();
    }

    public static TextInput Line(int maxLength, Action send)
    {
        var input = Input().Key("chat", "FIELD_MESSAGE").OnEnter(send);
        input.MaxLength = maxLength;
        return input;
    }

    /// <summary>Hands over what was typed, and lets the player go on with an empty line.</summary>
    public static string Take(this TextInput input)
    {
        var text = input.Text;
        input.Text = "";
        input.Edit();
        return text;
    }

    /// <summary>Scrolls to the newest line; a text that isn't in a scroll view is left alone.</summary>
    public static void ScrollToBottom(this Label history) => history.Node.Above<ScrollView>()?.ShowEnd();
}
