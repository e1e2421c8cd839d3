using Engine;
using Raylib_cs;

namespace Bench;

/// <summary>The few files that the scenes need, made for one run.</summary>
sealed class Folder : IDisposable
{
    readonly string path = Directory.CreateTempSubdirectory("bench-").FullName;

    public AppOptions Options => new("Bench", AppMode.Hidden, path, Path.Combine(path, "data"));
    public string Dot => Path.Combine(path, "Resources/dot.png");

    public Folder()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Dot)!);
        var dot = Raylib.GenImageGradientRadial(64, 64, 0.2f, Raylib_cs.Color.White, Raylib_cs.Color.Blank);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.ExportImage(dot, Dot);
        Raylib.UnloadImage(dot);
        Put(
            "spark.fx",
            """{"sprite":"dot","additive":true,"rate":40,"loop":true,"life":[0.3,0.6],"speed":[3,6],"size":[0.3,0.1],"color":["#FF8A30","#FF3A2000"]}"""
        );
        var swing = string.Join(
            ",",
            Enumerable
                .Range(1, Scenes.Limbs)
                .Select(i => $$"""{"node":"limb{{i}}","member":"LocalEuler.x","keys":[[0,-30],[0.5,30],[1,-30]]}""")
        );
        Put("walk.clip", $$"""{"length":1,"loop":true,"tracks":[{{swing}}]}""");
    }

    void Put(string file, string text) => File.WriteAllText(Path.Combine(path, "Resources", file), text);

    public void Dispose() => Directory.Delete(path, recursive: true);
}
