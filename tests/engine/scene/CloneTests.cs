/*
 * Checks what Clone carries over: a copy must lead to its own parts, keep links to objects outside
 * the copied tree and share no state with its original. Row holds references in the forms that
 * must be redirected: fields, an array, a list, a record and a button's action. The other tests
 * cover what is refused, what is left behind and whether copied widgets still work.
 */
namespace tests.engine.scene;

public sealed class CloneTests : SceneTest
{
    /// <summary>
    /// The attribute marks data that belongs to the scene, so that a Label held in the record is
    /// led to the copy as well.
    /// </summary>
    [SceneData]
    private sealed record Place(Label Name, int Number);

    private sealed class Row : Component
    {
        public Label? Name;
        public Node[] Parts = [];
        public List<Label> Labels = [];
        public Place? First;
        public Node? Outside;
        public int Number { get; set; }
        public int Clicks;
        public Button? Join;

        /// <summary>
        /// A private field is copied only with the attribute; forgotten stays at its initial value
        /// in the copy.
        /// </summary>
        [SceneData] private string kept = "";
        private string forgotten = "";

        public string Secrets => kept + forgotten;

        protected override void Build()
        {
            Compose(Name = Text("Ann"), Join = Button("Join", Click));
            Parts = [Name, Join];
            Labels = [Name];
            First = new Place(Name, 7);
        }

        public void Learn() => (kept, forgotten) = ("kept", "forgotten");
        private void Click() => Clicks++;
    }

    /// <summary>
    /// Changes made after Build, such as the text and the disabled button, must be in the copy. Its
    /// two children show that Build did not add its parts a second time.
    /// </summary>
    [Fact]
    public void A_copy_leads_to_its_own_parts()
    {
        var outside = Put(Box());
        var row = new Row { Number = 5, Outside = outside };
        row.Learn();
        var template = Put(Box(row)).Show(false);
        row.Name!.Text = "Bob";
        row.Join!.Interactable = false;

        var copy = row.Node.Clone(outside).Get<Row>()!;
        Assert.Equal("Bob", copy.Name!.Text);
        Assert.Equal((5, "kept"), (copy.Number, copy.Secrets));
        Assert.False(copy.Join!.Interactable);
        Assert.Same(outside, copy.Outside);
        foreach (var part in new[] { copy.Name.Node, copy.Parts[0], copy.Labels[0].Node, copy.First!.Name.Node })
            Assert.Same(copy.Node.Children[0], part);
        Assert.Same(copy.Join.Node, copy.Parts[1]);
        Assert.Equal(2, copy.Node.Children.Count);

        // The button's action is a method of Row, so it can be bound to the copied Row: the copy
        // counts the click and the original stays at 0.
        copy.Join.Clicked.Invoke();
        Assert.Equal((0, 1), (row.Clicks, copy.Clicks));
        Assert.False(template.ActiveInScene);
        Assert.Empty(Logged);
    }

    /// <summary>
    /// The lambda holds a local variable, and through it the original label, so a copied button
    /// would change the wrong text. Clone throws instead, with the object's path and OnCreated in
    /// the message.
    /// </summary>
    [Fact]
    public void A_lambda_that_captured_a_part_is_refused()
    {
        var text = Text("0");
        var row = Put(Box(text, Button("More", () => text.Text += "0")).Named("row"));
        var error = Assert.Throws<InvalidOperationException>(() => row.Clone());
        Assert.Contains("OnCreated", error.Message);
        Assert.Contains("/row", error.Message);
    }

    [Fact]
    public void Listeners_added_by_code_stay_with_the_original()
    {
        var clicks = 0;
        var button = Put(Button("x"));
        button.Clicked.Add(() => clicks++);
        button.Node.Clone().Get<Button>()!.Clicked.Invoke();
        Assert.Equal(0, clicks);
    }

    /// <summary>
    /// The values are set on a panel outside the scene and must arrive with what depends on them,
    /// such as the dropdown's label "b" for index 1. Typing into the copy must leave the panel's
    /// text alone.
    /// </summary>
    [Fact]
    public void Copied_widgets_work_like_the_original()
    {
        var panel = Column(4, Toggle(true), Slider(0, 10), Input("Name"), Dropdown("a", "b"), Row(7, Text("x"))).Named("panel");
        panel.Below<Slider>()!.Value = 4;
        panel.Below<Dropdown>()!.Value = 1;
        panel.Below<TextInput>()!.Text = "Eve";
        var copy = panel.Clone();
        Put(Canvas(copy));
        Step(2);
        Assert.True(copy.Below<Toggle>()!.IsOn);
        Assert.Equal(4, copy.Below<Slider>()!.Value);
        Assert.Equal(("b", 1), (copy.Below<Dropdown>()!.Text!.Text, copy.Below<Dropdown>()!.Value));
        Assert.Equal("Eve", copy.Below<TextInput>()!.Label!.Text);
        Assert.Equal(7, copy.Find("RowColumn")!.Get<RowColumn>()!.Gap);
        new Robot(App).Click(copy.Below<TextInput>()!).Type("!");
        Assert.Equal("Eve!", copy.Below<TextInput>()!.Text);
        Assert.Equal("Eve", panel.Below<TextInput>()!.Text);
    }
}
