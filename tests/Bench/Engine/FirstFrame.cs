using System.Diagnostics;
using System.Globalization;
using Engine;

namespace Bench;

/// <summary>From the start of a process to its first drawn frame; in a process of its own, so that nothing is warm.</summary>
static class FirstFrame
{
    public const string Switch = "first-frame";

    public static double Measure()
    {
        var program = Environment.ProcessPath!;
        var start = new ProcessStartInfo(program) { RedirectStandardOutput = true };
        if (Path.GetFileNameWithoutExtension(program) == "dotnet")
            start.ArgumentList.Add(typeof(FirstFrame).Assembly.Location);
        start.ArgumentList.Add(Switch);
        start.Environment["DOTNET_TC_QuickJit"] = "1"; // as the game has it, unlike its server
        using var child = Process.Start(start)!;
        var said = child.StandardOutput.ReadToEnd();
        child.WaitForExit();
        return double.Parse(said.Trim().Split('\n')[^1], CultureInfo.InvariantCulture);
    }

    public static int Show()
    {
        using var folder = new Folder();
        return App.Run(folder.Options, () =>
        {
            var ui = Scenes.Window();
            Scenes.Label(ui, "墨玉行", 0, 0, 40);
            Routine.Start(null, Tell());
        });
    }

    static System.Collections.IEnumerator Tell()
    {
        yield return Later.EndOfFrame; // unseen: the window opens behind it
        yield return Later.EndOfFrame;
        using var self = Process.GetCurrentProcess();
        Console.WriteLine((DateTime.Now - self.StartTime).TotalMilliseconds.ToString(CultureInfo.InvariantCulture));
        App.Quit();
    }
}
