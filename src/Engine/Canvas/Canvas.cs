namespace Engine;

/// <summary>
/// Draws the graphics below it. The outermost one fills the screen of its camera;
/// inner ones can take an order of their own.
/// </summary>
public sealed class Canvas : Component, IDrawn
{
    const string Background = "MapBackground";

    /// <summary>The running ones.</summary>
    internal static readonly List<Canvas> All = [];

    readonly CanvasMesh mesh = new();
    internal readonly Freshness Fresh = new();
    int order;
    bool ownOrder;
    string layer = "Default";
    Camera? camera,
        overlay;
    Vector2 design = new(640, 1138);
    float match,
        distance = 100;

    Canvas? Outer => Node.Parent?.Above<Canvas>();
    internal bool IsRoot => Outer is null;

    /// <summary>The order in force: the own one, else that of the canvas above.</summary>
    public int Order
    {
        get => ownOrder ? order : Outer?.Order ?? order;
        set
        {
            if (order == value)
                return;
            order = value;
            TouchOuter();
        }
    }

    public bool OwnOrder
    {
        get => ownOrder;
        set
        {
            if (ownOrder == value)
                return;
            ownOrder = value;
            TouchOuter();
        }
    }

    public string SortingLayer
    {
        get => ownOrder ? layer : Outer?.SortingLayer ?? layer;
        set => layer = value;
    }

    internal int LayerNumber => LayerOf(SortingLayer);

    internal static int LayerOf(string name) => name == Background ? 0 : 1;

    public Camera? Camera
    {
        get => camera == null ? null : camera;
        set
        {
            camera = value;
            Fit();
        }
    }
    public float PlaneDistance
    {
        get => distance;
        set
        {
            distance = value;
            Fit();
        }
    }
    public Vector2 Design
    {
        get => design;
        set
        {
            design = value;
            Fit();
        }
    }
    public float Match
    {
        get => match;
        set
        {
            match = value;
            Fit();
        }
    }

    /// <summary>Who sees it: the camera given, else an own one that draws over everything.</summary>
    internal Camera Eye => Camera ?? (overlay ??= Template.Build(() => new Node("overlay").Add<Camera>()));
    internal bool OverAll => Camera is null;

    /// <summary>In front of the camera at scale 1, so that world units below are canvas units.</summary>
    internal void Fit()
    {
        if (!Created || !IsRoot)
            return;
        var unit = MathF.Pow(Screen.Width / design.X, 1 - match) * MathF.Pow(Screen.Height / design.Y, match);
        var size = new Vector2(Screen.Width, Screen.Height) / unit;
        var eye = Eye;
        if (OverAll)
        {
            eye.Node.Rotation = Node.Rotation;
            eye.Node.Position = Node.Position - Node.Forward * distance;
        }
        eye.HalfHeight = size.Y / 2;
        var middle = new Vector2(0.5f);
        Node.AnchorLow = middle;
        Node.AnchorHigh = middle;
        Node.Pivot = middle;
        Node.ExtraSize = size;
        if (OverAll)
            return;
        Node.Rotation = eye.Node.Rotation;
        var at = eye.Node.Position + eye.Node.Forward * distance;
        if (Vector3.DistanceSquared(at, Node.Position) > 1e-8f)
            Node.Position = at;
    }

    private protected override void Switched(bool on)
    {
        Node.Canvas = on ? this : null;
        if (on)
            All.Add(this);
        else
            All.Remove(this);
        if (on)
            Fit();
        Touch();
        TouchOuter();
    }

    internal void Touch() => Fresh.Touch();

    void TouchOuter()
    {
        if (Created)
            Outer?.Touch();
    }

    /// <summary>The pictures of this node belong to another canvas, or stand elsewhere in it.</summary>
    internal static void Touch(Node node)
    {
        node.DrawnBy?.Touch();
        for (var n = node; n is not null; n = n.Parent)
            if (n.Canvas is { } canvas)
            {
                canvas.Touch();
                if (!ReferenceEquals(n, node))
                    return;
            }
    }

    /// <summary>Clip and fade of this node count through inner canvases too.</summary>
    internal static void TouchBelow(Node node)
    {
        Touch(node);
        foreach (var canvas in All)
            if (canvas.Node.IsBelow(node))
                canvas.Touch();
    }

    internal static void RebuildAll()
    {
        for (var i = 0; i < All.Count; i++)
        {
            var canvas = All[i];
            canvas.Fit();
            if (!canvas.Fresh.IsStale)
                continue;
            canvas.mesh.Build(canvas);
            canvas.Fresh.IsStale = false;
        }
    }

    void IDrawn.Draw(Camera camera, List<DrawItem> into)
    {
        var place = 0;
        Emit(into, ref place);
    }

    void Emit(List<DrawItem> into, ref int place)
    {
        var (layer, order) = (LayerNumber, Order);
        foreach (var piece in mesh.Pieces)
        {
            if (piece.Inner is { } inner)
            {
                if (inner.Running)
                    inner.Emit(into, ref place);
                continue;
            }
            into.Add(
                new(
                    layer,
                    order,
                    piece.Queue,
                    place++,
                    0,
                    piece.Mesh,
                    piece.Material,
                    piece.Picture,
                    Matrix4x4.Identity,
                    piece.Clip,
                    piece.Source
                )
            );
        }
    }
}
