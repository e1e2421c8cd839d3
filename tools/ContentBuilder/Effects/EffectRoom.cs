using ContentBuilder.Core;

namespace ContentBuilder.Effects;

/// <summary>Showers of light from content/effects, and the pictures they are made of.</summary>
sealed class EffectRoom : IRoom
{
    const string Folder = "content/effects";

    public string Name => "Effects";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        yield return new(
            "Effects pictures",
            ["tools/ContentBuilder/Pictures", "tools/ContentBuilder/Landscapes/Noise.cs"],
            EffectPictures.Write,
            0.5
        );
        foreach (string file in sources.Find(Folder, "*.txt"))
            yield return new($"Effects {Path.GetFileNameWithoutExtension(file)}", [file], output =>
                EffectText.Write(output, file, sources.Lines(file))
            );
    }
}
