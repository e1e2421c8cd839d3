/*
 * Checks that objects which return to the pool come out again like new ones. The game is booted
 * once for all tests, with a template whose values differ from the defaults; each test takes an
 * object, changes it, gives it back, lets frames pass and takes it again. Pooling is a global
 * switch, turned on before each test and off after it.
 */
using Engine;

namespace GameNative.Tests;

public sealed class PoolTests : IDisposable
{
    const string Path = "Effect/flash";

    static PoolTests()
    {
        Dev.Boot(new("Pool", AppMode.Headless, "", ""), () =>
        {
            BaseLibMgr.InitLib();
            Assets.Provide<Node>("Effect/", _ => new Node("flash") { LocalPosition = new(1, 2, 3), LocalScale = new(2) });
        });
        XResCacheMgr.Instance.RegCacheResPath(Path, 60, 1, 0, 0);
    }

    public PoolTests() => DResources.SetGoPoolEnable(true);

    [Fact]
    public void What_comes_back_stands_as_if_it_were_new()
    {
        var world = new Node("world") { LocalPosition = new(50, 0, 0), LocalScale = new(150) };
        var first = DResources.AllocGameObject(Path, new Node("elsewhere"))!;
        // Both are taken before either is given back, so the second return finds the only place
        // occupied and the object is destroyed.
        var spare = DResources.AllocGameObject(Path)!;
        (first.LocalPosition, first.LocalScale, first.Layer) = (new(9), new(9), 3);
        DResources.DestroyObject(first);
        DResources.DestroyObject(spare);
        Assert.False(first.Shown);
        Assert.False(spare.Alive); // there is room for one
        Assert.NotSame(first, DResources.AllocGameObject(Path, world)); // it rests for a moment
        // An object just given back is not handed out at once; the steps let its rest run out.
        Dev.Step(30);

        var again = DResources.AllocGameObject(Path, world)!;
        Assert.Same(first, again);
        // Position and scale are those of the template, neither the 9 set above nor values
        // adjusted to the shifted and enlarged parent.
        Assert.Equal((new(1, 2, 3), new(2), 0, true), (again.LocalPosition, again.LocalScale, again.Layer, again.Shown));
        DResources.DestroyObject(again);
        Dev.Step(30);
        DResources.AllocGameObjectAsync(Path, go => again = go!, world);
        // The asynchronous way puts the object at the origin of its parent instead of at the (1,
        // 2, 3) of the template. The callback has run by the time the call returns.
        Assert.Equal((first, default), (again, again.LocalPosition));
    }

    [Fact]
    public void Who_gets_a_figure_next_sees_nothing_of_the_one_before()
    {
        int tint = NameId.Of("tint");
        var template = new Node("body");
        template.Add<Figure>().Detail = 0.5f;
        var (hand, glow) = (new Node("hand", template) { LocalPosition = new(1, 0, 0) }, new Node("glow", template) { Active = false });
        var picture = hand.Add<SpriteView>();
        picture.Shared = [new Material()];
        // The shared material says 0.5. The user below sets 1 on its own copy, which must be back
        // at 0.5 for the next one.
        picture.Shared[0]!.Set(tint, 0.5f);
        Assets.Provide<Node>("Model/", _ => template);
        XResCacheMgr.Instance.RegCacheResPath("Model/", 60, 5, 0, 0);

        var used = DResources.AllocGameObject("Model/body")!;
        var (figure, view) = (used.Need<Figure>(), used.Below<SpriteView>()!);
        used.Add<Group>();
        (figure.Alpha, figure.LookDown, figure.Order, figure.Clip) = (0.4f, 22, 900, new Rect(0, 0, 1, 1));
        (view.SortingLayer, view.Color, view.Enabled, view.Node.Layer, view.Node.LocalScale) = ("Window", default, false, 7, new(3));
        view.Own[0].Set(tint, 1f);
        used.Find("glow")!.Active = true;
        // A node that the template does not have: the reset must neither destroy it nor change its
        // layer.
        var held = new Node("sword", used.Find("hand")) { Layer = 5 };
        DResources.DestroyObject(used);
        Dev.Step(30);

        Assert.Same(used, DResources.AllocGameObject("Model/body"));
        // Detail is 0.5 because the template says so.
        Assert.Equal((1f, 34f, 0.5f, 0, null), (figure.Alpha, figure.LookDown, figure.Detail, figure.Order, figure.Clip));
        Assert.Equal(
            ("Default", Color.White, true, 0, new(1)),
            (view.SortingLayer, view.Color, view.Enabled, view.Node.Layer, view.Node.LocalScale)
        );
        Assert.Equal(0.5f, view.Own[0].GetFloat(tint));
        Assert.False(used.Find("glow")!.Active);
        Assert.Equal((true, 5), (held.Alive, held.Layer));
    }

    public void Dispose() => DResources.SetGoPoolEnable(false);
}
