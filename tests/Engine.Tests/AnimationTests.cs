namespace Engine.Tests;

public class AnimationTests : EngineTest
{
    sealed class Ear : Component, IAnimEvents
    {
        public readonly List<int> Heard = [];

        public void OnAnimEvent(int id) => Heard.Add(id);
    }

    readonly Node body;
    readonly Node arm;
    readonly Animator animator;
    readonly Ear ear;

    public AnimationTests()
    {
        Put(
            "Resources/Hero/idle.clip",
            """{"length":1,"loop":true,"tracks":[{"node":"arm","member":"LocalEuler.z","keys":[[0,0],[1,0]]}]}"""
        );
        Put(
            "Resources/Hero/swing.clip",
            """{"length":1,"tracks":[{"node":"arm","member":"LocalEuler.z","keys":[[0,0],[1,60]]}],"events":[[0.5,3]]}"""
        );
        Put(
            "Resources/Hero/hero.anim",
            """
            {"params":{"Moving":false,"SkillIndex":0},"states":[{"name":"idle"},{"name":"swing","speed":2},{"name":"die","clip":"swing"}],
             "moves":[{"from":"*","to":"die","if":["Death"]},{"from":"idle","to":"swing","if":["SkillIndex=2","!Moving"]},{"from":"swing","to":"idle","end":true}]}
            """
        );
        body = new("body");
        arm = new("arm", body);
        ear = body.Add<Ear>();
        animator = body.Add<Animator>();
    }

    static AnimClip Clip(string name) => Assets.Load<AnimClip>("Hero/" + name)!;

    [Fact]
    public void Marks_are_heard_once_never_while_time_stands_still_and_never_in_a_jump()
    {
        animator.Play(Clip("swing"));
        Dev.Step(60);
        Assert.Equal([3], ear.Heard);

        ear.Heard.Clear();
        animator.Play(Clip("swing"));
        Time.Scale = 0;
        Dev.Step(60);
        Assert.Empty(ear.Heard);
        Assert.Equal(0, arm.LocalEuler.Z, 0.01f);

        animator.Advance(999);
        Assert.Empty(ear.Heard);
        Assert.Equal(60, arm.LocalEuler.Z, 0.01f);
        Time.Scale = 1;
    }

    [Fact]
    public void A_controller_moves_by_its_parameters_and_back_at_the_end()
    {
        animator.Controller = Assets.Load<AnimController>("Hero/hero");
        Dev.Step(5);
        Assert.Equal(0, arm.LocalEuler.Z, 0.01f);
        animator.Set(NameId.Of("SkillIndex"), 2);
        Dev.Step(20);
        animator.Set(NameId.Of("SkillIndex"), 0);
        Assert.InRange(arm.LocalEuler.Z, 20, 50); // twice as fast
        Dev.Step(30);
        Assert.Equal([3], ear.Heard);
        Assert.Equal(0, arm.LocalEuler.Z, 0.01f);

        animator.Trigger(NameId.Of("Death"));
        Dev.Step(90);
        Assert.Equal([3, 3], ear.Heard); // the trigger is used up: it dies once
        Assert.Equal(60, arm.LocalEuler.Z, 0.01f);
    }

    [Fact]
    public void Who_has_come_to_an_end_moves_again_under_another_controller()
    {
        animator.Controller = Assets.Load<AnimController>("Hero/hero");
        animator.Set(NameId.Of("Death"), true);
        Dev.Step(90);
        Assert.Equal(60, arm.LocalEuler.Z, 0.01f);

        Put("Resources/Hero/guest.anim", """{"states":[{"name":"swing"}]}""");
        Assets.Rescan();
        animator.Controller = Assets.Load<AnimController>("Hero/guest");
        ear.Heard.Clear();
        Dev.Step(90);
        Assert.Equal([3], ear.Heard);
    }

    [Fact]
    public void Whoever_gets_a_figure_next_does_not_lie_down_with_the_one_before()
    {
        animator.Controller = Assets.Load<AnimController>("Hero/hero");
        animator.Set(NameId.Of("Death"), true);
        Dev.Step(90);
        animator.Renew();
        Dev.Step(90);
        Assert.Equal(0, arm.LocalEuler.Z, 0.01f);
    }

    [Fact]
    public void One_track_drives_all_nodes_of_its_name_and_new_ones_after_a_rebind()
    {
        var second = new Node("arm", new("cloth", body));
        animator.Play(Clip("swing"));
        animator.Advance(0.5f);
        Assert.Equal((30, 30), (MathF.Round(arm.LocalEuler.Z), MathF.Round(second.LocalEuler.Z)));
        var third = new Node("arm", body);
        animator.Rebind();
        Assert.Equal(0, arm.LocalEuler.Z, 0.01f);
        animator.Advance(0.25f);
        Assert.Equal(45, third.LocalEuler.Z, 0.01f);
    }

    [Fact]
    public void Tracks_reach_settings_of_components_too()
    {
        Put(
            "Resources/Hero/show.clip",
            """{"length":1,"tracks":[{"member":"Image.Color.a","keys":[[0,0],[1,1]]},{"member":"Fill","keys":[[0,1],[1,0]]}]}"""
        );
        var image = body.Add<Image>();
        animator.Play(Clip("show"));
        animator.Advance(0.25f);
        Assert.Equal((0.25f, 0.75f), (image.Color.A, image.Fill));
    }

    [Fact]
    public void Particles_are_counted_and_end_on_time()
    {
        Put("Resources/hit.fx", """{"bursts":[[0,5]],"rate":10,"duration":0.5,"life":0.4,"speed":[1,2]}""");
        var view = new Node("hit").Add<ParticleView>();
        view.Recipe = Assets.Load<ParticleRecipe>("hit");
        Dev.Step(3);
        Assert.Equal(5, view.Live);
        Dev.Step(30);
        Assert.InRange(view.Live, 2, 5);
        Dev.Step(30);
        Assert.Equal(0, view.Live);
        view.Play();
        Dev.Step(3);
        view.Advance(999);
        Assert.Equal(0, view.Live);
    }

    [Fact]
    public void A_mesh_file_gives_back_what_was_written()
    {
        var file = new MeshFile();
        file.Nodes.AddRange(["root", "手"]);
        for (var i = 0; i < 3; i++)
            file.Corners.Add(
                new()
                {
                    Position = new(i, 1.5f, -2),
                    Normal = Vector3.UnitY,
                    OutlineNormal = Vector3.UnitX,
                    OutlineWidth = 1.25f,
                    Color = new(1, 0.5f, 0),
                    Material = 200,
                    Uv = new(0.25f, 0.5f),
                    Node = 1,
                    Sway = 0.5f,
                }
            );
        file.Triangles.AddRange([0, 1, 2]);
        var bytes = file.Write();
        var mesh = Mesh.Read(bytes, "m");
        Assert.Equal(["root", "手"], mesh.NodeNames);
        Assert.Equal(new Vector3(2, 1.5f, -2), mesh.Corners[2].Position);
        Assert.Equal(
            (new Vector2(1, 0.5f), new Vector4(1, 0, 0, 1.25f), 200),
            (mesh.Corners[0].Uv1, mesh.Outline[0], (int)MathF.Round(mesh.Corners[0].Color.A * 255))
        );
        Assert.Equal([0, 1, 2], mesh.Triangles);
        Assert.Throws<EndOfStreamException>(() => MeshFile.Read(bytes[..^20]));
    }
}
