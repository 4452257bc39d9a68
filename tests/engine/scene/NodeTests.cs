/*
 * Checks the node tree: names and paths, searching, changing parents, calls by name and the
 * arithmetic of positions and turns. Failures matter as much as results here, as the messages must
 * name the objects concerned. Vectors are compared by distance through the helper Equal, since
 * turning them brings rounding errors.
 */
namespace tests.engine.scene;

public sealed class NodeTests : SceneTest
{
    private sealed class Row : Component
    {
        public Label? Title;
        public Node[] Seats = [new(), new()];

        protected override void Build() => Compose(Title = Text("Hello"), Seats[0], Seats[1]);

        public void Rename(string to) => Title!.Text = to;
    }

    /// <summary>
    /// A part of an array takes the field's name and its index, so the second seat is found as
    /// "Seats1".
    /// </summary>
    [Fact]
    public void Unnamed_objects_take_the_name_of_their_field()
    {
        var row = Put(new Row());
        Assert.Equal("/Row/Title", row.Title!.Node.Path);
        Assert.Same(row.Seats[1], row.Node.Find("Seats1"));
    }

    /// <summary>
    /// A search from a node also finds what is hidden, while Scenes.Find passes it over. A failed
    /// Child lists the direct children, not those further down.
    /// </summary>
    [Fact]
    public void Finding_goes_by_path_and_tells_what_is_there()
    {
        var hidden = new Node("Text");
        var row = Put(Box(Box(hidden).Named("Icon").Show(false), Box().Named("Name")).Named("LobbyRow"));
        Assert.Same(hidden, row.Find("Icon/Text"));
        Assert.Null(Scenes.Find("/LobbyRow/Icon"));
        Assert.Same(row, Scenes.Find("/LobbyRow"));
        var error = Assert.Throws<KeyNotFoundException>(() => row.Child<Label>("Icon/Image"));
        Assert.Equal("'LobbyRow' has no 'Icon/Image'; it has: Icon, Name", error.Message);
    }

    /// <summary>
    /// A node cannot go below its own child, nor below a destroyed node, whose name must still be
    /// there for the message.
    /// </summary>
    [Fact]
    public void Impossible_moves_name_both_objects()
    {
        var child = new Node("child");
        var parent = Put(Box(child).Named("parent"));
        Assert.Contains("'/parent/child'", Assert.Throws<InvalidOperationException>(() => parent.SetParent(child)).Message);
        child.Destroy();
        var error = Assert.Throws<InvalidOperationException>(() => new Node("late").SetParent(child));
        Assert.Contains("late", error.Message);
        Assert.Contains("child", error.Message);
    }

    /// <summary>
    /// The name is looked up on the components of the node. An unknown one is logged and does not
    /// throw.
    /// </summary>
    [Fact]
    public void Operations_are_called_by_name()
    {
        var row = Put(new Row());
        row.Node.Call("Rename", "Bye");
        Assert.Equal("Bye", row.Title!.Text);
        row.Node.Call("Explode");
        Assert.Contains("Explode", Assert.Single(Logged));
    }

    [Fact]
    public void A_new_parent_keeps_the_own_values_or_the_place_in_the_world()
    {
        var turned = new Node("turned") { Position = new Vector3(10, 0, 0), Euler = new Vector3(0, 90, 0), Scale = new Vector3(2) };
        var world = Put(World(turned));
        var kept = new Node { Position = new Vector3(1, 2, 3), Euler = new Vector3(0, 30, 0) };
        kept.SetParent(world);
        // With true the place in the world is kept, so the own values are worked out anew: the
        // parent's scale of 2 makes the own scale 0.5, and the forward direction stays at 30
        // degrees, (0.5, 0, 0.866).
        kept.SetParent(turned, true);
        Equal(new Vector3(1, 2, 3), kept.WorldPosition);
        Assert.Equal(0.5f, kept.Scale.X, 4);
        Equal(new Vector3(0.5f, 0, 0.866f), kept.Forward);

        var moved = new Node { Position = new Vector3(0, 0, 1) };
        // Without the second argument the own values stay and the world place changes: 1 ahead is
        // doubled by the scale, turned to the right and added to 10, which gives 12.
        moved.SetParent(turned);
        // A positive turn is clockwise from above: what was in front is now to the right.
        Equal(new Vector3(12, 0, 0), moved.WorldPosition);
    }

    /// <summary>
    /// Angles come back from 0 up to 360, so 350 must not turn into -10. At an x of 90 the y and z
    /// turns share one axis and many pairs fit; the one with z at 0 is expected.
    /// </summary>
    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(350, 179, 5)]
    [InlineData(0, 300, 0)]
    [InlineData(90, 40, 0)]
    public void Turns_read_back_as_they_were_set(float x, float y, float z)
    {
        var node = new Node { Euler = new Vector3(x, y, z) };
        Equal(new Vector3(x, y, z), node.Euler, 0.05f);
    }

    private static void Equal(Vector3 expected, Vector3 actual, float off = 0.001f) =>
        Assert.True(Vector3.Distance(expected, actual) < off, $"{actual} instead of {expected}");
}
