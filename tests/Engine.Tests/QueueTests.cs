namespace Engine.Tests;

public class QueueTests : EngineTest
{
    [Fact]
    public void Everything_is_drawn_by_layer_order_queue_place_and_depth()
    {
        var eye = new Node("eye").Add<Camera>();
        var canvas = NewCanvas(1050);
        canvas.Camera = eye;
        var first = Box(canvas.Node, "image 1", 0, 0, 50, 50).Get<Image>()!;
        var second = Box(canvas.Node, "image 2", 10, 0, 50, 50).Get<Image>()!;
        second.Material = new();

        Put("Resources/dot.fx", """{"bursts":[[0,3]],"life":9}""");
        var particles = new Node("particles", canvas.Node).Add<ParticleView>();
        (particles.Recipe, particles.Order) = (Assets.Load<ParticleRecipe>("dot"), 1050);
        var mesh = Sorted<MeshView>("mesh", 1050);
        mesh.Node.SetParent(canvas.Node, false);
        mesh.Mesh = Square();
        mesh.Shared = [new Material { Queue = 2000 }];
        var effect = Sorted<SpriteView>("effect", 0);
        effect.Sprite = White();
        var actor = Sorted<Figure>("actor", -85);
        var map = Sorted<SpriteView>("map", 101);
        (map.SortingLayer, map.Sprite) = ("MapBackground", White());
        Dev.Step(2);

        var order = Dev.Queue(eye).Where(item => !(item.Source == actor && item.Layer == 0)).Select(item => item.Source.Name).ToList();
        Assert.Equal(["map", "actor", "effect", "mesh", "image 1", "image 2", "particles"], order);
    }

    [Fact]
    public void Farther_renderers_come_first_and_an_empty_clip_hides()
    {
        var eye = new Node("eye").Add<Camera>();
        var near = Sorted<SpriteView>("near", 0);
        var far = Sorted<SpriteView>("far", 0);
        (near.Sprite, far.Sprite) = (White(), White());
        (near.Node.Position, far.Node.Position) = (new(0, 0, 5), new(0, 0, 9));
        Dev.Step();
        Assert.Equal(["far", "near"], Dev.Queue(eye).Select(item => item.Source.Name));
        far.Clip = new(0, 0, 0, 0);
        Assert.Equal(["near"], Dev.Queue(eye).Select(item => item.Source.Name));
    }

    [Fact]
    public void What_is_worn_belongs_to_the_picture_of_its_wearer()
    {
        var eye = new Node("eye").Add<Camera>();
        var wearer = Sorted<Figure>("wearer", 0);
        var wings = Sorted<Figure>("wings", 0);
        foreach (var figure in (Figure[])[wearer, wings])
            new Node("mesh", figure.Node).Add<MeshView>().Mesh = Square();
        Dev.Step();
        Dev.Queue(eye);
        Assert.Equal((1, 1), (wearer.Meshes.Count, wings.Meshes.Count));

        wings.Node.SetParent(wearer.Node, false);
        Dev.Step();
        Assert.DoesNotContain(Dev.Queue(eye), item => item.Source == wings);
        Assert.Equal(2, wearer.Meshes.Count);
    }

    [Fact]
    public void Own_materials_are_copies_and_keep_their_values_with_a_new_shader()
    {
        var id = NameId.Of("_FadeAlpha");
        var shared = new Material { Shader = Shader.Find("Tavex/Actor/NPR_Actor") };
        shared.Set(id, 0.5f);
        var view = Sorted<MeshView>("mesh", 0);
        view.Shared = [shared];
        view.Own[0].Set(id, 0.25f);
        view.Own[0].Shader = Shader.Find("Zylqen/Actor/Fade/ActorBrdf");
        Assert.Equal((0.5f, 0.25f), (shared.GetFloat(id), view.Own[0].GetFloat(id)));
        Assert.Null(Shader.Find("Some/Other"));
    }

    [Fact]
    public void The_camera_maps_the_screen_onto_the_world_and_back()
    {
        var eye = new Node("eye").Add<Camera>();
        (eye.HalfHeight, eye.Node.Euler, eye.Node.Position) = (11, new(54.4f, 0, 0), new(1, 20, -10));
        foreach (var point in new Vector3[] { new(2, 0, 3), new(-4, 1, 8) })
        {
            var there = eye.ToScreen(point);
            Assert.True(Vector3.Distance(point, eye.ToWorld(there)) < 1e-3f);
            var cube = Vector4.Transform(new Vector4(point, 1), eye.View * eye.Projection);
            Assert.Equal(there.X, (cube.X / cube.W + 1) / 2 * Screen.Width, 0.01f);
            Assert.Equal(there.Y, (cube.Y / cube.W + 1) / 2 * Screen.Height, 0.01f);
        }
    }

    static T Sorted<T>(string name, int order)
        where T : Renderer, new()
    {
        var view = new Node(name).Add<T>();
        view.Order = order;
        return view;
    }

    static Sprite White() =>
        new()
        {
            Texture = new() { Width = 4, Height = 4 },
            Size = new(4),
        };

    static Mesh Square()
    {
        var mesh = new Mesh();
        mesh.AddQuad(default, Vector2.One, new(0, 0, 1, 1), new(1, 1, 1));
        return mesh;
    }
}
