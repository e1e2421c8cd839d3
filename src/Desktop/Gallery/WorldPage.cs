using System.Numerics;
using Engine;

namespace Desktop.Gallery;

/// <summary>A piece of battle behind the window: ground, figures, effects and numbers, in the order their numbers say.</summary>
sealed class WorldPage : IPage
{
    static readonly string[] figures = ["hero_f", "guide", "hero_m", "m101", "m102", "m103", "m104", "m105", "m106", "b201", "m101", "b202"];

    public string Name => "世界";

    public void Build(Node page)
    {
        var world = new Node("World");
        var eye = new Node("Eye", world) { LocalPosition = new(0, 0, -50) }.Add<Camera>();
        (eye.Layers, eye.HalfHeight, eye.Clear) = (1, 6.5f, Make.Hex(0x1d3b46));

        var ground = Picture(world, "UI/Places/ch_orchard", default, 12.2f, 101);
        ground.SortingLayer = "MapBackground";
        for (var i = 0; i < figures.Length; i++)
        {
            var at = new Vector3((i % 3 - 1) * 2.3f, 2.4f - i / 3 * 2.5f, 0);
            Picture(world, "UI/Parts/disc", at, 1.4f, -90);
            AddFigure(world, figures[i], at, -85 + i);
        }
        var number = new Node("number", world) { LocalPosition = new(0, 0.6f, 0) }.Add<TextView>();
        (number.Content, number.Height, number.Color, number.Order) = ("-1280", 0.6f, Make.Hex(0xffd777), 20);
        Tween.Move(number.Node, new(0, 1.8f, 0), 1.2f).Ease(Ease.OutQuad).Repeat();
        AddEffect(world);

        Make.Text(page, "地图 101, 人物 -85, 特效 0, 数字 20", 0, 820, 528, 40, 19, Make.Cream);
        var window = page.Add<SeeThrough>();
        window.Scene = world;
    }

    static SpriteView Picture(Node world, string path, Vector3 at, float size, int order)
    {
        var view = new Node(path, world) { LocalPosition = at }.Add<SpriteView>();
        (view.Sprite, view.Order) = (Assets.Load<Sprite>(path), order);
        if (view.Sprite != null) view.Node.LocalScale = new(size * 100 / view.Sprite.Size.X);
        return view;
    }

    /// <summary>One of the game's own where the content holds it, else a plain pawn.</summary>
    static void AddFigure(Node world, string name, Vector3 at, int order)
    {
        if (Node.Copy(Assets.Load<Node>("Model/Demo/" + name), world) is { } made)
        {
            (made.LocalPosition, made.LocalEuler) = (at, new(0, 180, 0));
            if (made.Below<Figure>() is { } hero) hero.Order = order;
            return;
        }
        var figure = new Node("pawn", world) { LocalPosition = at }.Add<Figure>();
        figure.Order = order;
        figure.Node.Add<MeshView>().Mesh = Pawn.Mesh;
        Tween.Run(figure, 3, t => figure.Node.LocalEuler = new(0, t * 360, 0)).Repeat();
    }

    static void AddEffect(Node world)
    {
        if (Assets.Load<ParticleRecipe>("Gallery/sparks") is not { } recipe) return;
        var sparks = new Node("sparks", world) { LocalPosition = new(0, -2, 0) }.Add<ParticleView>();
        sparks.Recipe = recipe;
        sparks.Play();
    }
}

/// <summary>While this page is open, the paper of the window around it is gone and a scene shows instead.</summary>
sealed class SeeThrough : Component
{
    readonly List<Image> hidden = [];

    public Node? Scene { get; set; }

    protected override void OnEnable()
    {
        if (Scene != null) Scene.Active = true;
        for (var n = Node.Parent; n is not null && n.Get<Canvas>() is null; n = n.Parent)
            foreach (var image in n.Children.Select(c => c.Get<Image>()).Append(n.Get<Image>()))
                if (image is { Enabled: true } && image.Node.Name is "window" or "row" or "place") hidden.Add(image!);
        foreach (var image in hidden) image.Enabled = false;
    }

    protected override void OnDisable()
    {
        if (Scene != null) Scene.Active = false;
        foreach (var image in hidden)
            if (image != null) image.Enabled = true;
        hidden.Clear();
    }
}
