using ResDef;
using DummyPoint = BattleCore.DummyPoint;

namespace Game.Tests;

[Collection("game")]
public class ActorTests
{
    sealed class Doll : UIModel
    {
        public Doll()
            : base(new("stage")) => BaseInit();

        public override ActorType GetActorType() => ActorType.eUIActor;
    }

    abstract class Part : ActorCmpt
    {
        public static readonly List<string> Steps = [];

        protected override void OnAttach() => Say("attach");

        protected override void OnBegin() => Say("begin");

        protected override void OnTick() => Say("tick");

        protected override void OnDetach() => Say("detach");

        void Say(string step) => Steps.Add($"{GetType().Name} {step}");
    }

    sealed class Hat : Part;

    sealed class Cloak : Part
    {
        protected override void OnAttach()
        {
            base.OnAttach();
            RequestLoopUpdate();
            RequestLoopUpdate();
        }
    }

    [Fact]
    public void Parts_begin_a_frame_later_the_newest_first_and_move_from_the_next_on()
    {
        var doll = new Doll();
        Part.Steps.Clear();
        doll.AddCmpt<Hat>();
        doll.RemoveCmpt<Hat>();
        Dev.Step(2);
        Assert.Equal(["Hat attach", "Hat detach"], Part.Steps);

        Part.Steps.Clear();
        Assert.Same(doll.AddCmpt<Cloak>(), doll.AddCmpt<Cloak>());
        doll.AddCmpt<Hat>();
        Dev.Step();
        Assert.Equal(["Cloak attach", "Hat attach", "Hat begin", "Cloak begin"], Part.Steps);
        Part.Steps.Clear();
        Dev.Step();
        Assert.Equal(["Cloak tick"], Part.Steps);

        Part.Steps.Clear();
        doll.Destroy();
        Dev.Step();
        Assert.Equal(["Hat detach", "Cloak detach"], Part.Steps);
        Assert.True(doll == null);
    }

    [Fact]
    public void Who_is_removed_while_an_event_is_sent_still_hears_it()
    {
        var events = new ActorEventDispatcher();
        var heard = new List<string>();
        object first = new(),
            second = new(),
            third = new();
        Action stays = () => heard.Add("second");
        events.AddEventListener(
            7,
            () =>
            {
                heard.Add("first");
                events.RemoveAllListenerByOwner(second);
                events.RemoveAllListenerByOwner(third);
                events.AddEventListener(7, stays, first); // comes back, and is the second's as before
                events.AddEventListener(7, () => heard.Add("late"), third);
            },
            first
        );
        events.AddEventListener(7, stays, second);
        events.AddEventListener(7, () => heard.Add("third"), third);
        events.SendEvent(7);
        Assert.Equal(["first", "second", "third"], heard);

        heard.Clear();
        events.RemoveAllListenerByOwner(first); // the last one takes its place
        events.SendEvent(7);
        Assert.Equal(["late", "second"], heard);
        heard.Clear();
        events.RemoveAllListenerByOwner(second);
        events.SendEvent(7);
        Assert.Equal(["late"], heard);
    }

    [Fact]
    public void A_figure_appears_when_all_its_parts_have_come()
    {
        const uint man = 3001,
            imp = 3101;
        var root = new Node("stage");
        var figure = new UIActorModel(root, new("back", root), new("front", root));
        var told = new List<string>();
        figure.Event.AddEventListener<bool>(
            (int)ActorEventType.ModelLoadStateChg,
            loading => told.Add(loading ? "loading" : "loaded"),
            this
        );
        figure.Event.AddEventListener<ModelType>(
            (int)ActorEventType.ModelCreated,
            type => told.Add($"{type} {figure.Display.GetModelGo(type)!.Name}"),
            this
        );
        figure.Event.AddEventListener<ModelType>((int)ActorEventType.ModelDestroy, type => told.Add($"no {type}"), this);

        figure.Display.DisplayInfo.SetPlayerDisplay(RoleBodyType.ROLE_BODY_MALE, 120001, 110001, 0, 0, 0, 0, 0);
        GameRun.Until(() => told.Count(line => line.Contains("ModelType")) == 3 && told[^1] != "loading", "a dressed figure");
        Dev.Step(5);
        // what is still in memory is there at once, without a word about loading
        Assert.True(told.Count == 3 || told.Count == 5 && (told[0], told[^1]) == ("loading", "loaded"), string.Join(", ", told));

        told.Clear();
        figure.Display.DisplayInfo.BodyResId = imp;
        figure.Display.DisplayInfo.BodyResId = man;
        figure.Display.DisplayInfo.BodyResId = imp;
        GameRun.Until(() => told.Exists(line => line.StartsWith("MainModelType")), "another body");
        Dev.Step(5);
        Assert.Single(told, line => line.StartsWith("MainModelType"));

        told.Clear();
        figure.Display.DisplayInfo.BodyResId = 0;
        GameRun.Until(() => told.Contains("no MainModelType"), "no body");
        Assert.Null(figure.Display.GetModelGo(ModelType.MainModelType));
        figure.Destroy();
    }

    [Fact]
    public void Whoever_was_in_a_window_fights_as_if_he_were_new()
    {
        const uint imp = 3101;
        string file = ModelConfigMgr.Instance.GetModelConfig(imp)!.ModelFile;
        var root = new Node("stage");
        var shown = new UIActorModel(root, new("back", root), new("front", root));
        shown.Display.DisplayInfo.BodyResId = imp;
        GameRun.Until(() => shown.Display.GetModelGo(ModelType.MainModelType)?.Shown == true, "a body");
        var body = shown.Display.GetModelGo(ModelType.MainModelType)!;
        var used = body.Below<Figure>()!;
        (used.Order, used.Clip, used.Alpha) = (3000, new Rect(0, 0, 1, 1), 0.4f);
        shown.Animator.SetAllAnimSpeed(0);
        shown.Destroy();
        Dev.Step(30);

        Node? again = null;
        for (int i = 0; i < 40 && again != body; i++)
            again = GameBase.DResources.AllocGameObject(file);
        Assert.Same(body, again);
        var template = GameBase.DResources.LoadResourceAsset<Node>(file)!.Below<Figure>()!;
        Assert.Equal(Looks(template), Looks(used));
        Assert.Equal(1, body.Below<Animator>()!.Speed);

        static (float, float, int, string, Rect?) Looks(Figure figure) =>
            (figure.LookDown, figure.Alpha, figure.Order, figure.SortingLayer, figure.Clip);
    }

    [Fact]
    public void Who_follows_on_the_same_place_has_not_the_light_of_the_one_before()
    {
        var looks = new ActorDisplayInfo(null);
        Wear(10);
        Assert.Equal(2u, looks.EffectCfg?.ID);
        Wear(0);
        Assert.Null(looks.EffectCfg);
        Wear(5);
        looks.SetMonsterDisplay(5301);
        Assert.Null(looks.EffectCfg);

        void Wear(uint stars) => looks.SetPlayerDisplay(RoleBodyType.ROLE_BODY_MALE, 0, 0, 0, stars, 0, 0, 0);
    }

    [Fact]
    public void A_rider_sits_on_his_mount_even_if_that_comes_first_and_stands_on_the_ground_afterwards()
    {
        const uint ox = 5301;
        var root = new Node("stage");
        var (walker, rider) = (Figure(), Figure());
        walker.Display.DisplayInfo.SetPlayerDisplay(RoleBodyType.ROLE_BODY_MALE, 0, 0, 0, 0, 0, 0, 0);
        rider.Display.DisplayInfo.HorseResId = ox;
        GameRun.Until(() => Part(rider, ModelType.HorseModelType) != null, "a mount");
        Assert.Null(Part(rider, ModelType.MainModelType));

        rider.Display.DisplayInfo.SetPlayerDisplay(RoleBodyType.ROLE_BODY_MALE, 0, 0, ox, 0, 0, 0, 0);
        GameRun.Until(() => Seat(rider) != null && Seat(walker) != null, "a rider");
        Dev.Step(60);
        var saddle = Part(rider, ModelType.HorseModelType)!.FindDeep(nameof(DummyPoint.DM_HORSE_ACTOR))!;
        Assert.InRange(Vector3.Distance(Seat(rider)!.Position, saddle.Position), 0, 0.01f);
        Assert.NotEqual(Hip(walker), Hip(rider));

        rider.Display.DisplayInfo.HorseResId = 0;
        GameRun.Until(() => Part(rider, ModelType.HorseModelType) == null, "no mount");
        Dev.Step(5);
        Assert.Equal(Hip(walker), Hip(rider));
        rider.Display.DisplayInfo.HorseResId = ox;
        GameRun.Until(() => Part(rider, ModelType.HorseModelType)?.Active == true, "a mount again");
        Dev.Step(5);
        Assert.NotEqual(Hip(walker), Hip(rider));
        rider.Destroy();
        Dev.Step(5);
        var next = Figure();
        next.Display.DisplayInfo.SetPlayerDisplay(RoleBodyType.ROLE_BODY_MALE, 0, 0, 0, 0, 0, 0, 0);
        GameRun.Until(() => Seat(next) != null, "next");
        Dev.Step(5);
        Assert.Equal(Hip(walker), Hip(next));
        walker.Destroy();
        next.Destroy();

        UIActorModel Figure() => new(new("figure", root), new("back", root), new("front", root));
        static Node? Part(UIActorModel figure, ModelType type) => figure.Display.GetModelGo(type);
        static Node? Seat(UIActorModel figure) => Part(figure, ModelType.MainModelType)?.FindDeep(nameof(DummyPoint.DM_ACTOR_BIND));
        static Vector3 Hip(UIActorModel figure) => Seat(figure)!.Parent!.LocalPosition;
    }

    [Fact]
    public void Steps_never_sound_alike_for_long()
    {
        Assert.Equal("A A A B A A A B", Walk(new(), true));
        Assert.Equal("B B A B B B A B", Walk(new(), false));

        static string Walk(ActorAnimator feet, bool drawn) =>
            string.Join(' ', Enumerable.Range(0, 8).Select(_ => feet.NextStep(drawn) ? "A" : "B"));
    }

    [Theory]
    [InlineData(true, false, true, ActorShaderEnvType.EnvXRay)]
    [InlineData(true, true, false, ActorShaderEnvType.EnvShow)]
    [InlineData(false, true, true, ActorShaderEnvType.EnvAlphaFade)]
    [InlineData(false, false, false, ActorShaderEnvType.EnvNormal)]
    public void Looks_that_compete_for_a_figure(bool inWindow, bool fades, bool spirit, ActorShaderEnvType shown)
    {
        var shader = new ShaderSelector();
        shader.Init(inWindow);
        shader.SetAlphaFadeShader(fades);
        shader.SetXRayShader(spirit);
        Assert.Equal(shown, shader.EnvType);
    }

    [Fact]
    public void Effects_of_a_kind_are_limited_but_for_those_that_must_be_seen()
    {
        var hits = new EffectNumLimitParam(EffectNumLimitType.HitEffect);
        int most = EffectSys.GetEffectLimitCnt(EffectNumLimitType.HitEffect);
        var live = Enumerable.Range(0, most).Select(_ => Make(hits)).ToList();
        Assert.DoesNotContain(0u, live);
        Assert.Equal(0u, Make(hits));
        live.Add(Make(hits with { ForceCreate = true }));
        Assert.NotEqual(0u, live[^1]);
        EffectSys.Instance.DestroyEffect(live[0], true);
        Assert.Equal(0u, Make(hits));
        EffectSys.Instance.DestroyEffect(live[1], true);
        live.Add(Make(hits));
        Assert.NotEqual(0u, live[^1]);
        foreach (ulong id in live)
            EffectSys.Instance.DestroyEffect(id, true);

        ulong fades = EffectSys.Instance.CreateWorldPosEffect("Effect/Demo/hit", default, Vector3.UnitZ, 1, 2, delayDestroy: 1);
        ulong stays = EffectSys.Instance.CreateWorldPosEffect("Effect/Demo/hit", default, Vector3.UnitZ, 1, 0);
        float from = GameTime.time;
        GameRun.Until(() => EffectSys.Instance.GetEffectObject(fades) == null, "its end");
        Assert.InRange(GameTime.time - from, 3, 3.2f);
        EffectSys.Instance.ClearDurEffect();
        Dev.Step(2);
        Assert.NotNull(EffectSys.Instance.GetEffectObject(stays));
        EffectSys.Instance.DestroyEffect(stays, true);

        static ulong Make(EffectNumLimitParam limit) =>
            EffectSys.Instance.CreateWorldPosEffect("Effect/Demo/hit", default, Vector3.UnitZ, 1, 0, numLimitParam: limit);
    }

    [Fact]
    public void A_sound_of_the_world_never_overlaps_itself()
    {
        const int hit = 401;
        uint first = AudioSys.GameMgr.PlayWorldSoundEffect(GameAudioMixType.Skill, hit);
        Assert.NotEqual(0u, first);
        Assert.Equal(0u, AudioSys.GameMgr.PlayWorldSoundEffect(GameAudioMixType.Skill, hit));
        AudioSys.GameMgr.StopAudioClip(first);
        Assert.Equal(first + 1, AudioSys.GameMgr.PlayWorldSoundEffect(GameAudioMixType.Skill, hit));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 2)]
    [InlineData(5, 2)]
    public void Above_its_highest_stack_a_buff_keeps_its_values(int stacks, int values) =>
        Assert.Equal(
            values,
            (int)new BuffConfigClient(new(), null, [new() { StackNum = 1 }, new() { StackNum = 2 }]).FindAttr(stacks).StackNum
        );
}
