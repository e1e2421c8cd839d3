namespace Engine;

/// <summary>In the system's key store where there is one, else in memory until the program ends; never in a file.</summary>
public static class Secrets
{
    static readonly Dictionary<string, string> memory = [];

    static readonly IKeyStore system =
        OperatingSystem.IsWindows() ? new WindowsKeys()
        : OperatingSystem.IsMacOS() ? new MacKeys()
        : new LinuxKeys();

    static IKeyStore? Store => App.Options.Mode == AppMode.Headless ? null : system;

    public static string? Get(string key)
    {
        if (memory.TryGetValue(key, out var known))
            return known;
        if (Store?.Read(App.Options.Title, key) is { Length: > 0 } stored)
            return stored;
        return null;
    }

    /// <summary>null deletes. False: known only until the program ends.</summary>
    public static bool Set(string key, string? value)
    {
        if (value is null)
            memory.Remove(key);
        else
            memory[key] = value;
        return Store?.Write(App.Options.Title, key, value) == true;
    }

    internal static void Reset() => memory.Clear();
}
