/*
 * Checks a panel that the player can drag, resize and fade, and a window layout that is saved from
 * one tree and applied to another. Floating builds a panel of 300 by 200 at (100, -100) whose
 * place is kept in Preferences under the prefix "chat". A second call therefore shows whether the
 * saved place is taken up again. Place reads position and size, rounded, for comparison.
 */
using client.ui.layout;

namespace tests.client.ui;

/// <summary>Panels that the player moves, and layouts that are kept.</summary>
public sealed class ResizablePanelTests : UiTest
{
    [Fact]
    public void It_is_dragged_and_resized_down_to_its_minimum_and_the_next_one_begins_there()
    {
        var panel = Floating();
        Robot.Drag(panel, 40, -30);
        // The width would shrink to 150 but stops at the minimum of 250. The grip is at the
        // bottom, so 50 downwards makes the height grow from 200 to 250.
        Robot.Drag(panel.resizeRect!, -150, -50);
        Assert.Equal((new Vector2(140, -130), new Vector2(250, 250)), Place(panel));
        Assert.Equal(250, Preferences.GetFloat("chat" + "ts1srOWtRh"));
        Assert.Equal(Place(panel), Place(Floating()));

        // With one of the size values missing, both fall back to the built size of 300 by 200,
        // while the saved position still holds.
        Preferences.Delete("chat" + ResizablePanel.PREF_SIZE_H);
        Assert.Equal((new Vector2(140, -130), new Vector2(300, 200)), Place(Floating()));
    }

    [Fact]
    public void It_stays_under_the_pointer_on_a_scaled_canvas_and_saves_only_when_told_to()
    {
        var panel = Floating(pixelScale: 2);
        panel.saveToPreferences = false;
        Robot.Drag(panel, 100, 0);
        // At two pixels to the unit, a drag of 100 pixels is 50 units, which takes the panel from
        // 100 to 150.
        Assert.Equal(150, panel.Rect.AnchoredPosition.X, 0.01);
        Assert.False(Preferences.Has("chat" + ResizablePanel.PREF_POS_X));
    }

    [Fact]
    public void One_fade_runs_at_a_time_and_one_that_was_cut_short_blocks_nothing()
    {
        var panel = Floating();
        panel.Open();
        var look = panel.Node.Get<Group>()!;
        Robot.Wait(0.45f);
        Assert.InRange(look.Alpha, 0.4, 0.6);
        // The opening fade is still about half way, so this call is ignored and the panel ends up
        // fully visible.
        panel.Close();
        Robot.Wait(2);
        Assert.Equal(1, look.Alpha);

        panel.Close();
        Assert.True(Preferences.Has("chat" + ResizablePanel.PREF_POS_X));
        // Hiding the panel cuts its closing fade short. If that fade still counted as running,
        // Open would be refused and the panel would stay faint.
        panel.Show(false).Show().Open();
        Robot.Wait(1);
        Assert.Equal(1, look.Alpha);

        panel.Close();
        Robot.Wait(1);
        // Closing only fades the panel out. Its node stays active.
        Assert.Equal((0, true), (look.Alpha, panel.Node.Active));
    }

    [Fact]
    public void A_saved_layout_skips_what_is_gone_and_what_it_restores_can_still_be_clicked()
    {
        var clicks = 0;
        var source = Tree(200, 30).Holding(Box().Named("Gone"), World().Named("Space"));
        source.Find("Button")!.Scale = new Vector3(2);
        var layout = new SavedWindowLayout();
        layout.Save(source);
        // The root has the empty path, and children come level by level, so a parent is restored
        // before what it holds. "Space", made by World, is left out.
        Assert.Equal(["", "Button", "Gone", "Button/Caption"], layout.savedChildren.Select(saved => saved.ChildPath));

        var target = Tree(10, 12);
        target.Add(new PlatformDependentLayout { MobileSettings = layout });
        Scenes.Add(Canvas(target));
        var button = target.Find("Button")!;
        Robot.Step().Click(button);
        // The offset from the top is stored as a negative Y. Z of the scale comes back as 0
        // although it was 2, and the button must take clicks all the same.
        Assert.Equal((new Vector2(200, -200), new Vector3(2, 2, 0)), (button.Rect.AnchoredPosition, button.Scale));
        Assert.Equal((30, 1), (target.Child<Label>("Button/Caption").Size, clicks));
        Assert.Contains(Lines, line => line.EndsWith("Loading window layout -- unable to find child \"Gone\"!"));

        // Both trees have the same names but other insets and font sizes, so a value that matches
        // the source can only have come from the layout.
        Node Tree(float inset, float fontSize) =>
            Box(Picture("", Text("Hi", fontSize).Named("Caption")).Named("Button")
                .Size(80, 40).At(Edge.TopLeft, inset, inset).OnClick(() => clicks++));
    }

    private static (Vector2, Vector2) Place(ResizablePanel panel) =>
        (Vector2.Round(panel.Rect.AnchoredPosition), Vector2.Round(panel.Rect.SizeDelta));

    private ResizablePanel Floating(float pixelScale = 0)
    {
        var grip = Picture("").Size(30, 30).At(Edge.BottomRight);
        var panel = Picture("", grip).Size(300, 200).At(Edge.TopLeft, 100, 100).Node
            .Add(new ResizablePanel { resizeRect = grip, minimumSize = new Vector2(250, 150), saveToPreferences = true, preferencesPrefix = "chat" });
        var canvas = Canvas(50, panel);
        canvas.PixelScale = pixelScale;
        Scenes.Add(canvas);
        // After this frame the panel has taken up what was saved, so its place may be read.
        Robot.Step();
        return panel;
    }
}
