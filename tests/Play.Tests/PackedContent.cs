using System.Diagnostics;

namespace Play.Tests;

/// <summary>The content in bundles, made for the scripts that ask for it.</summary>
static class PackedContent
{
    const string Packed = "artifacts/packed";
    static readonly Lazy<bool> packed = new(Pack);

    public static void Make(string[] switches)
    {
        if (switches.Contains(Packed)) _ = packed.Value;
    }

    static bool Pack()
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(GameProgram.Root, "artifacts/bin/ContentBuilder/release/ContentBuilder.dll"), "bundles", ".", "artifacts/content", Packed, "1.2", "a key for our tables"]) { WorkingDirectory = GameProgram.Root };
        using var packer = Process.Start(start)!;
        packer.WaitForExit();
        return packer.ExitCode == 0 ? true : throw new InvalidOperationException("the content could not be packed");
    }
}
