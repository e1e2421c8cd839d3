namespace Engine;

/// <summary>Files by path without extension, each loaded once.</summary>
public static class Assets
{
    public static T? Load<T>(string path) where T : class => null;
    public static Request<T> LoadAsync<T>(string path) where T : class => new();
    public static byte[]? Stream(string file) => null;
    public static void Release(string path) { }
    public static void ReleaseUnused() { }
    public static void Rescan() { }
    public static void AddLoader<T>(string extension, Func<byte[], string, T?> load, bool anyThread = false) where T : class { }
    public static void Provide<T>(string under, Func<string, T?> make) where T : class { }
}
