using System.Numerics;
using Engine;

namespace Bench;

/// <summary>What the frame times are taken of.</summary>
static class Scenes
{
    public const int Limbs = 13;
    const int UiLayer = 6;

    public static Node Window()
    {
        var ui = new Node("UI") { Layer = UiLayer };
        var camera = new Node("camera", ui) { Layer = UiLayer }.Add<Camera>();
        (camera.Layers, camera.HalfHeight, camera.Clear) = (1 << UiLayer, 569, new Color(0.1f, 0.2f, 0.2f));
        ui.Add<Canvas>().Camera = camera;
        return ui;
    }

    public static Text Label(Node parent, string content, float x, float y, int size)
    {
        var text = new Node("label", parent) { Anchored = new(x, y), ExtraSize = new(60, 20) }.Add<Text>();
        (text.Size, text.Content) = (size, content);
        return text;
    }

    /// <summary>5,000 nodes, of them 1,500 pictures and 200 texts.</summary>
    public static Node Widgets(bool changing)
    {
        var ui = Window();
        var dot = Assets.Load<Sprite>("dot");
        var (images, texts) = (new List<Image>(), new List<Text>());
        for (var i = 0; i < 200; i++)
        {
            var cell = new Node("cell", ui) { Anchored = new(-290 + i % 10 * 62, 540 - i / 10 * 54), ExtraSize = new(60, 50) };
            for (var k = 0; k < (i % 2 == 0 ? 8 : 7); k++)
                images.Add(Picture(cell, dot, -15 + k % 3 * 16, -12 + k / 3 * 12));
            texts.Add(Label(cell, $"青石{i}", 0, 0, 14));
            for (var k = 0; k < 15; k++)
                _ = new Node("empty", cell) { HasRect = true };
        }
        if (changing)
            ui.Add<Changes>().Take(images, texts);
        return ui;
    }

    public static Node Pictures(int count)
    {
        var ui = Window();
        var dot = Assets.Load<Sprite>("dot");
        for (var i = 0; i < count; i++)
            Picture(ui, dot, Place(i).X, Place(i).Y);
        return ui;
    }

    public static Vector2 Place(int i) => new(-300 + i % 60 * 10, -500 + i / 60 * 20);

    static Image Picture(Node parent, Sprite? sprite, float x, float y)
    {
        var image = new Node("picture", parent) { Anchored = new(x, y), ExtraSize = new(28, 20) }.Add<Image>();
        image.Sprite = sprite;
        return image;
    }

    public static Node Battle(int figures, int bullets, int effects)
    {
        var battle = new Node("battle");
        var camera = new Node("camera", battle).Add<Camera>();
        camera.Layers = 1;
        camera.HalfHeight = 11;
        camera.Clear = new Color(0.5f, 0.55f, 0.5f);
        camera.Node.Euler = new(54.4f, 0, 0);
        camera.Node.Position = -camera.Node.Forward * 40;
        var random = new Random(3);
        var moving = battle.Add<Moves>();
        var mesh = Body();
        for (var i = 0; i < figures; i++)
            moving.All.Add(Figure(battle, mesh, Somewhere(0)));
        for (var i = 0; i < bullets; i++)
        {
            var bullet = new Node("bullet", battle)
            {
                Position = Somewhere(0.5f),
                Euler = camera.Node.Euler,
                LocalScale = new(0.7f),
            }.Add<SpriteView>();
            (bullet.Sprite, bullet.Order, bullet.Color) = (Assets.Load<Sprite>("dot"), 400, new(1, 0.3f, 0.3f));
            moving.All.Add(bullet.Node);
        }
        for (var i = 0; i < effects; i++)
        {
            var effect = new Node("effect", battle) { Position = Somewhere(0.5f) }.Add<ParticleView>();
            (effect.Recipe, effect.Order) = (Assets.Load<ParticleRecipe>("spark"), 500);
        }
        return battle;

        Vector3 Somewhere(float y) => new(random.NextSingle() * 10 - 5, y, random.NextSingle() * 20 - 10);
    }

    static Node Figure(Node parent, Mesh mesh, Vector3 at)
    {
        var body = new Node("body", parent) { Position = at, Euler = new(0, 180, 0) };
        var limbs = new List<Node> { body };
        for (var i = 1; i <= Limbs; i++)
            limbs.Add(new($"limb{i}", body) { LocalPosition = new(i % 3 * 0.2f - 0.2f, i * 0.12f, 0) });
        body.Add<Figure>().Detail = 0.65f;
        var view = body.Add<MeshView>();
        (view.Mesh, view.Nodes) = (mesh, limbs);
        body.Add<Animator>().Play(Assets.Load<AnimClip>("walk")!);
        return body;
    }

    /// <summary>A ball at each node: about as many corners as a common monster.</summary>
    static Mesh Body()
    {
        const int round = 12,
            high = 7;
        var mesh = new Mesh();
        for (var node = 0; node <= Limbs; node++)
        {
            var first = mesh.Corners.Count;
            for (var j = 0; j <= high; j++)
            for (var i = 0; i <= round; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / round);
                var (ring, up) = MathF.SinCos(j * MathF.PI / high);
                var way = new Vector3(ring * cos, up, ring * sin);
                mesh.Corners.Add(
                    new()
                    {
                        Position = way * 0.2f,
                        Color = new(0.4f, 0.5f, 0.9f),
                        Uv1 = new(node, 0.2f),
                    }
                );
                mesh.Normals.Add(way);
                mesh.Outline.Add(new(way, 1));
                if (i == round || j == high)
                    continue;
                var at = first + j * (round + 1) + i;
                mesh.Triangles.AddRange([at, at + 1, at + round + 1, at + 1, at + round + 2, at + round + 1]);
            }
        }
        mesh.Update();
        return mesh;
    }
}

sealed class Changes : Component
{
    List<Image> images = [];
    List<Text> texts = [];
    bool odd;

    public void Take(List<Image> images, List<Text> texts) => (this.images, this.texts) = (images, texts);

    protected override void OnUpdate()
    {
        odd = !odd;
        foreach (var image in images)
        {
            image.Node.Anchored += new Vector2(odd ? 1 : -1, 0);
            image.Color = new(1, odd ? 1 : 0.8f, 1);
        }
        foreach (var text in texts)
            text.Content = odd ? "青石镇12" : "翠竹345";
    }
}

sealed class Moves : Component
{
    public readonly List<Node> All = [];

    protected override void OnUpdate()
    {
        foreach (var node in All)
            node.LocalPosition += new Vector3(0, 0, MathF.Sin((float)Time.Now + node.Id) * Time.Delta);
    }
}
