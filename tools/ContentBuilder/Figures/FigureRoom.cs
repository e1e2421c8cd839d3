using ContentBuilder.Core;

namespace ContentBuilder.Figures;

/// <summary>Figures from content/figures: each text becomes a template, a mesh and a face; content/motions becomes clips.</summary>
sealed class FigureRoom : IRoom
{
    public const string Folder = "content/figures",
        Motions = "content/motions";
    const string Models = "Model/Demo/",
        Anims = "Anim/Demo/";

    /// <summary>Players are given their controller by their weapon: in battle and in windows, for both bodies.</summary>
    static readonly (string Name, string Motion)[] s_players =
    [
        ("m", "hero"),
        ("f", "heroine"),
        ("m_ui", "hero_ui"),
        ("f_ui", "heroine_ui"),
    ];

    public string Name => "Figures";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        var motions = ReadMotions(sources);
        yield return new("Figures motions", [Motions], output =>
        {
            foreach (var (name, clips) in motions)
            foreach (var clip in clips)
                output.Write($"Resources/{Anims}{name}/{clip.Name}.clip", clip.Write());
            output.Write($"Resources/{Anims}figure.anim", Controller.Write(""));
            foreach (var (name, motion) in s_players)
                output.Write($"Resources/{Anims}{name}.anim", Controller.Write(motion + "/"));
        });
        foreach (string file in sources.Find(Folder, "*.txt"))
            yield return new(
                $"Figures {Path.GetFileNameWithoutExtension(file)}",
                [file, .. Borrowed(sources, file), Motions, "src/Engine/Drawing/MeshFile.cs"],
                output =>
                {
                    foreach (var figure in Read(sources, file))
                    {
                        Write(output, figure, motions);
                        if (figure.Portrait > 0)
                            output.Write($"Resources/UI/Figures/{figure.Name}.png", FigureSheet.Portrait(figure, motions));
                    }
                },
                2
            );
    }

    public static IReadOnlyList<Figure> Read(Sources sources, string file) =>
        Figure.Read(file, sources.Lines(file), other => File.Exists(sources.Full(Other(other))) ? sources.Lines(Other(other)) : []);

    static string Other(string name) => $"{Folder}/{name}.txt";

    /// <summary>Files whose figures this one repeats.</summary>
    static IEnumerable<string> Borrowed(Sources sources, string file) =>
        TextLines
            .Read(sources.Lines(file))
            .Select(line => line.Text.Split(' ', '/'))
            .Where(words => words is ["like", _, _])
            .Select(words => Other(words[1]))
            .Distinct();

    public static Dictionary<string, List<MotionClip>> ReadMotions(Sources sources)
    {
        var motions = new Dictionary<string, List<MotionClip>>();
        foreach (string file in sources.Find(Motions, "*.txt"))
            MotionText.Read(file, sources.Lines(file), motions);
        return motions;
    }

    /// <summary>Figures whose pictures tables may name like any sprite.</summary>
    public static IEnumerable<string> Portraits(Sources sources) =>
        from file in sources.Find(Folder, "*.txt")
        from line in TextLines.Read(sources.Lines(file))
        let words = line.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        where words is ["figure", _, ..] && words.Any(w => w.StartsWith("portrait"))
        select words[1];

    static void Write(Output output, Figure figure, Dictionary<string, List<MotionClip>> motions)
    {
        string path = $"Resources/{Models}{figure.Name}";
        output.Write(path + ".mesh", figure.ToMesh().Write());
        string face = figure.Face == null ? "" : $$""","textures":{"_MainTex":"{{Models}}{{figure.Name}}-face"}""";
        output.Write(path + ".mat", $$"""{"shader":"Tavex/Actor/NPR_Actor"{{face}}}""");
        if (figure.Face != null)
            output.Write(path + "-face.png", FacePainter.Paint(figure.Face));
        output.Write(path + ".node", Template.Write(figure, Models, ControllerOf(figure), ClipsOf(figure, motions)));
    }

    static string? ControllerOf(Figure figure) =>
        figure.Motion == "" ? null : Anims + (s_players.FirstOrDefault(p => p.Motion == figure.Motion).Name ?? "figure");

    static IEnumerable<string> ClipsOf(Figure figure, Dictionary<string, List<MotionClip>> motions)
    {
        if (figure.Motion == "" || s_players.Any(p => p.Motion == figure.Motion))
            return [];
        if (!motions.TryGetValue(figure.Motion, out var clips))
            throw new ContentException(Motions, 1, $"{figure.Name} wants the motion '{figure.Motion}'");
        return clips.Select(c => $"{Anims}{figure.Motion}/{c.Name}");
    }
}
