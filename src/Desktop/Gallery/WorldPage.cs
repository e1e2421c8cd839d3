/*
 * Shows a small 3D scene behind the gallery window. Build makes a separate World node with its own
 * camera, map, figures, effects and a rising number, then puts a SeeThrough on the page. The world
 * is no child of the page, so hiding the page would not hide it; SeeThrough passes that on, and
 * also turns off the window's pictures while the page is open and restores them after.
 */
using System.Numerics;
using Engine;

namespace Desktop.Gallery;

/// <summary>A piece of battle behind the window: ground, figures, effects and numbers, in the order their numbers say.</summary>
sealed class WorldPage : IPage
{
    /// <summary>
    /// Tilt of the camera in degrees.
    /// </summary>
    const float LookDown = 54.4f;

    static readonly (string Name, float X, float Z)[] figures =
    [
        ("hero_f", -1.6f, -7),
        ("guide", 0, -8),
        ("hero_m", 1.6f, -7),
        ("m101", -3, -1),
        ("m102", 0, -2),
        ("m103", 3, -1),
        ("m104", -2.4f, 1.5f),
        ("m105", 0, 2.5f),
        ("m106", 2.4f, 1.5f),
        ("b201", -2.2f, 5.5f),
        ("b202", 2.2f, 5.5f),
    ];

    public string Name => "世界";

    public void Build(Node page)
    {
        var world = new Node("World");
        var eye = new Node("Eye", world) { LocalEuler = new(LookDown, 0, 0) };
        // Steps 50 back along its own view, so the scene's origin stays in the centre whatever the
        // tilt; at 54.4 degrees that is about 40.7 up and 29.1 back. The angle must be set before
        // Forward is read.
        eye.LocalPosition = -eye.Forward * 50;
        var camera = eye.Add<Camera>();
        (camera.Layers, camera.HalfHeight, camera.Clear) = (1, 11, Make.Hex(0x1d3b46));

        Node.Copy(Assets.Load<Node>("Map/Demo/orchard"), world);
        foreach (var (name, x, z) in figures)
            AddFigure(world, name, new(x, 0, z));
        AddEffects(world);
        // Shares the camera's tilt, so the digits face it squarely. It climbs from 2.5 to 4 and
        // starts again.
        var number = new Node("number", world) { LocalPosition = new(0, 2.5f, 0), LocalEuler = eye.LocalEuler }.Add<TextView>();
        number.Content = "-1280";
        number.Height = 0.8f;
        number.Color = Make.Hex(0xffd777);
        number.Order = 20;
        Tween.Move(number.Node, new(0, 4, 0), 1.2f).Ease(Ease.OutQuad).Repeat();

        Make.Outline(Make.Text(page, "地图 101, 人物 -85, 特效 0, 数字 20", 0, 850, 528, 40, 19, Make.Cream), 0x0a1d27, 1.5f);
        // The world is already active here, so it does not matter whether OnEnable runs before or
        // after Scene is set.
        page.Add<SeeThrough>().Scene = world;
    }

    /// <summary>One of the game's own where the content holds it, else a plain pawn. Who stands further back is drawn earlier.</summary>
    static void AddFigure(Node world, string name, Vector3 at)
    {
        var node = Node.Copy(Assets.Load<Node>("Model/Demo/" + name), world);
        if (node is null)
        {
            node = new Node("pawn", world);
            node.Add<Figure>();
            node.Add<MeshView>().Mesh = Pawn.Mesh;
        }
        (node.LocalPosition, node.LocalEuler) = (at, new(0, at.Z < -5 ? 0 : 180, 0));
        if (node.Below<Figure>() is { } figure)
            figure.Order = -85 - (int)at.Z;
    }

    /// <summary>One after the other, each started anew every two seconds.</summary>
    static void AddEffects(Node world)
    {
        string[] names = ["e1", "ring", "hit", "e13", "cut"];
        for (var i = 0; i < names.Length; i++)
        {
            if (Node.Copy(Assets.Load<Node>("Effect/Demo/" + names[i]), world) is not { } effect)
                continue;
            effect.LocalPosition = new(i * 2 - 4, 0, -5);
            Later.Call(effect, i * 0.4f, () => Tween
                    .Run(effect, 2, t =>
                    {
                        // Writes Active only when it has to change, once at the start and once at
                        // the half.
                        if (t < 0.5f != effect.Active)
                            effect.Active = t < 0.5f;
                    })
                    .Repeat());
        }
    }
}

/// <summary>While this page is open, the paper of the window around it is gone and a scene shows instead.</summary>
sealed class SeeThrough : Component
{
    /// <summary>
    /// Holds just the images this component turned off, so one that was already off stays off
    /// afterwards.
    /// </summary>
    readonly List<Image> hidden = [];

    public Node? Scene { get; set; }

    protected override void OnEnable()
    {
        if (Scene != null)
            Scene.Active = true;
        // Climbs from the page's parent up to the canvas, looking at each node and its direct
        // children. The card is met twice, as a node on the way and as a child of the frame, which
        // does no harm since Enabled is only set to the same value again.
        for (var n = Node.Parent; n is not null && n.Get<Canvas>() is null; n = n.Parent)
            foreach (var image in n.Children.Select(c => c.Get<Image>()).Append(n.Get<Image>()))
                if (image is { Enabled: true } && image.Node.Name is "window" or "row" or "place")
                    hidden.Add(image!);
        foreach (var image in hidden)
            image.Enabled = false;
    }

    protected override void OnDisable()
    {
        if (Scene != null)
            Scene.Active = false;
        foreach (var image in hidden)
            if (image != null)
                image.Enabled = true;
        // Emptied so that the next opening collects afresh.
        hidden.Clear();
    }
}
