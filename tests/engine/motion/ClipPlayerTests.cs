/*
 * Plays named clips on the node tile, which scale its child icon, and checks values, events and
 * endings after a known number of 0.1 s frames. The constructor puts the tree into the scene, so a
 * test only has to call Play and then Step. Clip events write to the shared list events, and the
 * scale of icon tells how far a clip has come.
 */
namespace tests.engine.motion;

public class ClipPlayerTests : SceneTest
{
    private readonly List<string> events = [];
    private readonly Node tile = new("Tile");
    private readonly Node icon = new("Icon");
    private readonly ClipPlayer player;

    public ClipPlayerTests()
    {
        icon.SetParent(tile, false);
        player = tile.Add(new ClipPlayer(
            new Clip("open").Scale("Icon", Curve.Straight((0, 1), (1, 2))).Event(0.45f, node => events.Add(node.Name)),
            new Clip("close").Scale("Icon", Curve.Straight((0, 2), (0.5f, 0))),
            new Clip("pulse", 0.3f) { Loops = true }.Event(0.1f, _ => events.Add("pulse")),
            new Clip("lost").Scale("Gone", Curve.Smooth((0, 0), (1, 1))).Scale("Icon", Curve.Straight((0, 3), (1, 4)))));
        Put(tile);
    }

    /// <summary>
    /// Play shows the first key at once, before a frame has passed. The event at 0.45 s falls
    /// between frames 4 and 5 and gets the player's node, Tile, not the child that is moved.
    /// </summary>
    [Fact]
    public void A_clip_moves_a_child_raises_its_events_and_ends()
    {
        player.Play("open");
        Assert.Equal(1, icon.Scale.X);
        Step(4);
        Assert.Equal(1.4f, icon.Scale.X, 3);
        Assert.Empty(events);
        Step(1);
        Assert.Equal(["Tile"], events);
        Assert.True(player.IsPlaying);
        Step(6);
        Assert.False(player.IsPlaying);
        Assert.Equal(2, icon.Scale.X);
        Assert.Single(events);
    }

    [Fact]
    public void Playing_one_stops_the_other()
    {
        player.Play("open");
        Step(2);
        player.Play("close");
        Step(20);
        Assert.Equal(0, icon.Scale.X);
        Assert.Empty(events);
    }

    /// <summary>
    /// Rounds of 0.3 s put the event at 0.1, 0.4 and 0.7 s, and the single frame of 1 s has to
    /// raise it for each of these.
    /// </summary>
    [Fact]
    public void A_looping_clip_raises_its_events_in_each_round_however_long_a_frame_is()
    {
        player.Play("pulse");
        Step(1, 1f);
        Assert.Equal(3, events.Count);
        Assert.True(player.IsPlaying);
    }

    [Fact]
    public void Hidden_clips_wait()
    {
        player.Play("open");
        Step(3);
        tile.Active = false;
        Step(50);
        Assert.Empty(events);
        tile.Active = true;
        Step(1);
        // Three frames before hiding and one after make 0.4 s, so the clip goes on from where it
        // was and does not begin anew.
        Assert.Equal(1.4f, icon.Scale.X, 3);
    }

    [Fact]
    public void A_missing_part_is_logged_and_the_rest_moves()
    {
        player.Play("lost");
        Assert.Equal(3, icon.Scale.X);
        Assert.Contains("'Tile' has no 'Gone'; it has: Icon", Assert.Single(Logged));
        Assert.Contains("open, close, pulse, lost", Assert.Throws<ArgumentException>(() => player.Play("opne")).Message);
    }
}
