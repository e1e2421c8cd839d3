namespace Engine;

public static class Prefs
{
    public static string? Get(string key) => null;
    public static void Set(string key, string? value) { }
    public static void Save() { }
}

/// <summary>In the system's key store, else in memory only; never in a file. null deletes.</summary>
public static class Secrets
{
    public static string? Get(string key) => null;
    public static bool Set(string key, string? value) => false;
}
