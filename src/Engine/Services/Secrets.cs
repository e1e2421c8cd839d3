using System.ComponentModel;
using System.Diagnostics;

namespace Engine;

/// <summary>In the system's key store where its tool answers, else in memory until the program ends; never in a file.</summary>
public static class Secrets
{
    static readonly Dictionary<string, string> memory = [];

    public static string? Get(string key)
    {
        if (memory.TryGetValue(key, out var known))
            return known;
        return Tool(null, "lookup", "service", App.Options.Title, "key", key) is { Length: > 0 } stored ? stored : null;
    }

    /// <summary>null deletes. False: known only until the program ends.</summary>
    public static bool Set(string key, string? value)
    {
        if (value is null)
        {
            memory.Remove(key);
            return Tool(null, "clear", "service", App.Options.Title, "key", key) is not null;
        }
        memory[key] = value;
        return Tool(value, "store", "--label", App.Options.Title, "service", App.Options.Title, "key", key) is not null;
    }

    internal static void Reset() => memory.Clear();

    /// <summary>The secret goes through the pipe, never through the arguments, which others can read.</summary>
    static string? Tool(string? input, params string[] arguments)
    {
        if (!OperatingSystem.IsLinux() || App.Options.Mode == AppMode.Headless)
            return null;
        try
        {
            using var tool = Process.Start(
                new ProcessStartInfo("secret-tool", arguments)
                {
                    RedirectStandardInput = true,
                    RedirectStandardOutput = true,
                    RedirectStandardError = true,
                }
            );
            if (tool is null)
                return null;
            if (input is not null)
                tool.StandardInput.Write(input);
            tool.StandardInput.Close();
            var output = tool.StandardOutput.ReadToEndAsync();
            if (!tool.WaitForExit(3000))
            {
                tool.Kill();
                return null;
            }
            return tool.ExitCode == 0 ? output.Result : null;
        }
        catch (Exception e) when (e is Win32Exception or IOException or InvalidOperationException)
        {
            return null;
        }
    }
}
