using Engine;

namespace GameNative.Tests;

public sealed class PoolTests : IDisposable
{
    const string Path = "Effect/flash";

    public PoolTests()
    {
        Dev.Boot(new("Pool", AppMode.Headless, "", ""), () =>
        {
            BaseLibMgr.InitLib();
            Assets.Provide<Node>("Effect/", _ => new Node("flash") { LocalPosition = new(1, 2, 3), LocalScale = new(2) });
        });
        XResCacheMgr.Instance.RegCacheResPath(Path, 60, 1, 0, 0);
        DResources.SetGoPoolEnable(true);
    }

    [Fact]
    public void What_comes_back_stands_as_if_it_were_new()
    {
        var world = new Node("world") { LocalPosition = new(50, 0, 0), LocalScale = new(150) };
        var first = DResources.AllocGameObject(Path, new Node("elsewhere"))!;
        var spare = DResources.AllocGameObject(Path)!;
        (first.LocalPosition, first.LocalScale, first.Layer) = (new(9), new(9), 3);
        DResources.DestroyObject(first);
        DResources.DestroyObject(spare);
        Assert.False(first.Shown);
        Assert.False(spare.Alive); // there is room for one
        Assert.NotSame(first, DResources.AllocGameObject(Path, world)); // it rests for a moment
        Dev.Step(30);

        var again = DResources.AllocGameObject(Path, world)!;
        Assert.Same(first, again);
        Assert.Equal((new(1, 2, 3), new(2), 0, true), (again.LocalPosition, again.LocalScale, again.Layer, again.Shown));
        DResources.DestroyObject(again);
        Dev.Step(30);
        DResources.AllocGameObjectAsync(Path, go => again = go!, world);
        Assert.Equal((first, default), (again, again.LocalPosition));
    }

    public void Dispose() => DResources.SetGoPoolEnable(false);
}
