namespace Engine.Tests;

public class SceneTests : EngineTest
{
    public class Widget : Component
    {
        [Setting]
        public Node? Inner;

        [Setting]
        public Button? Press { get; set; }

        [Setting]
        public Node[] Rows = [];

        [Setting]
        public float Speed = 1;
        public int Secret;
        public string Hooks = "";
        public bool HidesAgain;

        protected override void OnCreate() => Hooks += "c";

        protected override void OnEnable()
        {
            Hooks += "e";
            if (HidesAgain)
                Node.Active = false;
        }

        protected override void OnDisable() => Hooks += "d";

        protected override void OnDestroy() => Hooks += Node.Alive && Node.Name.Length > 0 ? "x" : "?";
    }

    [Fact]
    public void The_dead_equal_null_at_once()
    {
        var parent = new Node("p");
        var node = new Node("n", parent);
        var component = node.Add<Widget>();
        var child = new Node("c", node);
        var id = node.Id;
        EngineObject.Destroy(node);
        Assert.True(node == null && component == null && child == null);
        Assert.Empty(parent.Children);
        Assert.Equal("cedx", component!.Hooks);
        Assert.True(new Node().Id > id);
        node!.Active = false;
        node.SetParent(parent);
        Assert.NotNull(node.Add<Widget>());
        Assert.Empty(parent.Children);
    }

    [Fact]
    public void A_copy_takes_settings_and_nothing_else()
    {
        var template = new Node("T") { Active = false };
        var inner = new Node("inner (1)", template);
        var button = inner.Add<Button>();
        button.Clicked.Add(() => { });
        button.Interactable = false;
        var outside = new Node("outside");
        var widget = template.Add<Widget>();
        widget.Inner = inner;
        widget.Press = button;
        widget.Rows = [inner, outside];
        widget.Speed = 3;
        widget.Secret = 7;
        inner.Anchored = new(5, 6);

        var copy = Node.Copy(template)!;
        var made = copy.Get<Widget>()!;
        Assert.Equal("T", copy.Name);
        Assert.False(copy.Active);
        Assert.Equal("c", made.Hooks);
        var twin = copy.Find("inner (1)")!;
        Assert.Same(twin, made.Inner);
        Assert.Same(twin.Get<Button>(), made.Press);
        Assert.Equal([twin, outside], made.Rows);
        Assert.Equal((3f, 0, 0, false), (made.Speed, made.Secret, made.Press!.Clicked.Count, made.Press.Interactable));
        Assert.Equal(new Vector2(5, 6), twin.Anchored);
        copy.Active = true;
        Assert.Equal("ce", made.Hooks);
    }

    [Fact]
    public void A_hook_may_switch_its_node_back()
    {
        var node = new Node { Active = false };
        var widget = node.Add<Widget>();
        widget.HidesAgain = true;
        node.Active = true;
        Assert.Equal("ced", widget.Hooks);
        Assert.False(node.Shown);
    }

    [Fact]
    public void Finding_goes_by_exact_names_and_sees_the_hidden()
    {
        var root = new Node("root");
        var a = new Node("a", root) { Active = false };
        var deep = new Node("b", a);
        new Node("b", root);
        Assert.Same(deep, root.Find("a/b"));
        Assert.Same(root, root.Find(""));
        Assert.Same(deep, root.FindDeep("b"));
        Assert.Null(root.Find("A/b"));
        Assert.Same(deep, Scenes.Find("b"));
        var kids = root.Children;
        foreach (var child in kids)
            EngineObject.Destroy(child);
        Assert.Empty(root.Children);
        Assert.Equal(2, kids.Count);
    }

    [Fact]
    public void A_scene_load_spares_what_is_kept()
    {
        Put("Resources/Scenes/SceneMain.node", "SceneMain\n  World\n    Ground\n  Eye");
        var kept = new Node("kept") { Keep = true };
        var old = new Node("old");
        Assert.False(Scenes.Load("Nowhere"));
        Assert.True(old != null);
        Assert.True(Scenes.Load("SceneMain"));
        Assert.True(old == null && kept != null);
        Assert.NotNull(Scenes.Find("World")!.Find("Ground"));
        Assert.Equal("SceneMain", Scenes.Current);
    }

    [Fact]
    public void Rectangles_follow_their_edges()
    {
        var parent = new Node { ExtraSize = new(640, 1138) };
        var node = new Node("", parent);
        node.Inset(Edge.Top, 60, -60);
        node.Inset(Edge.Left, 0, 0);
        (node.AnchorLow, node.AnchorHigh) = (Vector2.Zero, Vector2.One);
        Assert.Equal(new Vector2(0, -30), node.Anchored);
        Assert.Equal(new Vector2(0, -60), node.ExtraSize);
        Assert.Equal(new Rect(-320, -539, 640, 1078), node.Rect);
        var corners = new Vector3[4];
        node.Corners(corners);
        Assert.Equal((-569f, 509f), (corners[0].Y, corners[1].Y));
        node.EdgeLow = new(10, 20);
        Assert.Equal(new Vector2(0, -60), node.EdgeHigh);
        parent.ExtraSize = new(100, 200);
        Assert.Equal(new Rect(-45, -60, 90, 120), node.Rect);
    }

    [Fact]
    public void Turns_and_places_survive_a_new_parent()
    {
        var a = new Node
        {
            Position = new(1, 2, 3),
            LocalEuler = new(54, 30, 0),
            LocalScale = new(2),
        };
        var b = new Node { Position = new(4, 4, 4), LocalEuler = new(0, 90, 10) };
        var euler = a.Euler;
        Assert.Equal(54, euler.X, 3);
        Assert.Equal(30, euler.Y, 3);
        Assert.True(Vector3.Distance(a.ToWorld(a.ToLocal(new(7, 8, 9))), new(7, 8, 9)) < 1e-4f);
        a.SetParent(b);
        Assert.True(Vector3.Distance(a.Position, new(1, 2, 3)) < 1e-4f);
        Assert.True(MathF.Abs(Quaternion.Dot(a.Rotation, Calc.Look(a.Forward))) > 0.999f);
        Assert.Equal(54, a.Euler.X, 2);
        var down = new Node { LocalEuler = new(90, 0, 0) };
        Assert.True(Vector3.Distance(down.Forward, -Vector3.UnitY) < 1e-4f);
        a.LocalScale = new(0, 1, 1);
        Assert.Equal(0, a.ToLocal(new(5, 5, 5)).X);
        Assert.False(float.IsNaN(Calc.Slerp(Vector3.UnitX, -Vector3.UnitX, 0.5f).X + Calc.Look(default).X));
    }
}
