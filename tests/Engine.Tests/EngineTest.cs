[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Engine.Tests;

/// <summary>Each test has the engine to itself, headless, with an empty scene and own folders.</summary>
public abstract class EngineTest : IDisposable
{
    protected readonly string Folder = Directory.CreateTempSubdirectory("engine-").FullName;
    protected readonly List<string> Said = [];

    protected EngineTest() => Boot();

    protected void Boot()
    {
        Dev.Boot(
            new("Test", AppMode.Headless, Path.Combine(Folder, "content"), Path.Combine(Folder, "data"), Components: [GetType().Assembly]),
            () => { }
        );
        Log.Written.Add(entry => Said.Add(entry.Text));
    }

    protected void Put(string file, string text)
    {
        var path = Path.Combine(Folder, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
        Assets.Rescan();
    }

    protected static Canvas NewCanvas(int order = 0)
    {
        var canvas = new Node("UI").Add<Canvas>();
        canvas.Order = order;
        return canvas;
    }

    protected static Node Box(Node parent, string name, float x, float y, float width, float height)
    {
        var node = new Node(name, parent) { Anchored = new(x, y), ExtraSize = new(width, height) };
        node.Add<Image>();
        return node;
    }

    public virtual void Dispose()
    {
        GC.SuppressFinalize(this);
        Dev.Boot(new("", AppMode.Headless, "", ""), () => { });
        Directory.Delete(Folder, recursive: true);
    }
}
