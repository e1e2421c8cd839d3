namespace Engine.Tests;

public class AssetTests : EngineTest
{
    class Level
    {
        public string Name = "";
        public float[] Waves = [];
    }

    [Fact]
    public void A_template_file_becomes_nodes_and_settings()
    {
        Put(
            "Resources/UI/Row.node",
            """
            Row ExtraSize=(300,60) Layer=UI
              'my button' AnchorLow=(0,0) AnchorHigh=(1,1) ExtraSize=(0,0) | Image Color=#FF000080 | Button Interactable=false
              label Active=false | Text Content='It''s | fine\nso' Size=22 Align=MiddleCenter
            # a remark
              view | ScrollView Content=>label Slowdown=0.5 | RecyclingList Templates=(>label,>view)
            """
        );
        var template = Assets.Load<Node>("UI/Row")!;
        Assert.Same(template, Assets.Load<Node>("UI/Row"));
        Assert.False(template.Shown);
        Assert.Null(Scenes.Find("Row"));
        var row = Node.Copy(template)!;
        Assert.True(row.Shown);
        Assert.Equal(6, row.Layer);
        var button = row.Find("my button")!;
        Assert.Equal(new Vector2(300, 60), new Vector2(button.Rect.W, button.Rect.H));
        Assert.False(button.Get<Button>()!.Interactable);
        Assert.Equal(0.5f, button.Get<Image>()!.Color.A, 2);
        var text = row.Find("label")!.Get<Text>()!;
        Assert.Equal(("It's | fine\nso", 22, Align.MiddleCenter), (text.Content, text.Size, text.Align));
        Assert.Same(text.Node, row.Below<ScrollView>()!.Content);
        Assert.Equal([text.Node, row.Find("view")!], row.Below<RecyclingList>()!.Templates);
        Assert.Empty(Said);
    }

    [Fact]
    public void An_atlas_may_have_several_pages()
    {
        foreach (var page in new[] { "A", "B" })
        {
            Put($"Resources/UI/{page}.png", "");
            File.WriteAllBytes(
                Path.Combine(Folder, $"content/Resources/UI/{page}.png"),
                Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==")
            );
        }
        Put(
            "Resources/UI/Icons.atlas",
            """
            {"pages":[{"picture":"A","size":[8,8],"sprites":{"sword":{"rect":[0,0,4,4]}}},{"picture":"B","size":[8,8],"sprites":{"robe":{"rect":[4,4,4,4],"room":[1,1,1,1]}}}]}
            """
        );
        var (sword, robe) = (Assets.Load<Sprite>("UI/Icons/sword")!, Assets.Load<Sprite>("UI/Icons/robe")!);
        Assert.Equal(("UI/A", "UI/B"), (sword.Texture!.Path, robe.Texture!.Path));
        Assert.Equal((0.5f, 1f), (sword.Uv.Z, robe.Uv.Z));
        Assert.Empty(Said);
    }

    [Fact]
    public void Bad_files_end_in_a_line_that_says_where()
    {
        Put("Resources/UI/Bad.node", "Root\n  a Nonsense=3 | NoSuchThing | Text Size=big\n        deep\n  b | ScrollView Content=>nowhere");
        Put("Resources/Level.json", "{ \"name\": ");
        Put("Resources/Empty.node", "");
        Put("Resources/UI/Parts.atlas", "{}");
        var root = Node.Copy(Assets.Load<Node>("UI/Bad"))!;
        Assert.Equal(2, root.Children.Count);
        foreach (
            var what in new[]
            {
                "Bad.node(2): Node has no 'Nonsense'",
                "Bad.node(2): no component 'NoSuchThing'",
                "Bad.node(2): 'big'",
                "Bad.node(3)",
                "Bad.node(4): nothing at '>nowhere'",
            }
        )
            Assert.Contains(Said, text => text.Contains(what));
        Assert.Null(Assets.Load<Level>("Level"));
        Assert.Null(Assets.Load<Node>("Empty"));
        Assert.Null(Assets.Load<Sprite>("UI/Parts/close"));
        Assert.Contains(Said, text => text.Contains("Level.json"));
        Assert.Contains(Said, text => text.Contains("Parts.atlas"));
        Dev.Step();
    }

    [Fact]
    public void One_path_gives_one_object_until_it_is_released()
    {
        Put("Resources/Level.json", "{ \"name\": \"one\", \"waves\": [1, 2.5] }");
        Put("Resources/Data/Some.bytes", "abc");
        var level = Assets.Load<Level>("Level")!;
        Assert.Equal(("one", 2.5f), (level.Name, level.Waves[1]));
        var request = Assets.LoadAsync<Level>("Level");
        Assert.True(Dev.Until(() => request.Done));
        Assert.Same(level, request.Result);
        Assets.Release("Level");
        var later = Assets.LoadAsync<Level>("Level");
        var now = Assets.Load<Level>("Level");
        Assert.True(Dev.Until(() => later.Done));
        Assert.Same(now, later.Result);
        Assert.NotSame(level, now);
        Assert.Equal(3, Assets.Load<byte[]>("Data/Some")!.Length);
        Assert.Null(Assets.Load<Node>("Data/Some"));
    }

    [Fact]
    public void Provided_templates_are_made_once()
    {
        var made = 0;
        Assets.Provide<Node>("UI/", name =>
        {
            made++;
            return name == "None" ? null : new Node(name);
        });
        Assert.Equal("Shop", Node.Copy(Assets.Load<Node>("UI/Shop"))!.Name);
        Assert.Same(Assets.Load<Node>("UI/Shop"), Assets.Load<Node>("UI/Shop"));
        Assert.Null(Assets.Load<Node>("UI/None"));
        Assert.Null(Assets.Load<Node>("UI/None"));
        Assert.Equal(2, made);
        Dev.Reload();
        Assert.NotNull(Assets.Load<Node>("UI/Shop"));
        Assert.Equal(3, made);
    }

    [Fact]
    public void Unused_assets_go_and_held_ones_stay()
    {
        Put("Resources/Held.json", "{}");
        Put("Resources/Free.json", "{}");
        var held = Assets.Load<Level>("Held");
        var free = Forgotten();
        Assets.ReleaseUnused();
        Assert.Same(held, Assets.Load<Level>("Held"));
        Assert.False(free.IsAlive);
        Assert.NotNull(Assets.Load<Level>("Free"));

        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static WeakReference Forgotten() => new(Assets.Load<Level>("Free"));
    }

    [Fact]
    public void What_a_device_keeps_for_an_asset_goes_once_when_that_is_forgotten_or_gone()
    {
        var (loans, back) = (new Loans(), new List<string>());
        var (held, forgotten) = (new Texture(), new Texture());
        loans.Add(held, () => back.Add("held"));
        loans.Add(forgotten, () => back.Add("forgotten"));
        loans.End(forgotten);
        Lose();
        GC.Collect();
        loans.End();
        loans.End();
        Assert.Equal(["forgotten", "gone"], back);
        GC.KeepAlive(held);

        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        void Lose() => loans.Add(new Texture(), () => back.Add("gone"));
    }
}
