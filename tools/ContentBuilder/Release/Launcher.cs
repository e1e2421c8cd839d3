using System.Text;

namespace ContentBuilder.Release;

/// <summary>
/// The program that starts .NET holds the name of what it starts, with room for a path. So it can stand alone, above the folder of
/// its two hundred libraries.
/// </summary>
static class Launcher
{
    const int Room = 1024;

    public static void Point(string program, string name, string path)
    {
        byte[] whole = File.ReadAllBytes(program),
            old = Encoding.UTF8.GetBytes(name + '\0'),
            wanted = Encoding.UTF8.GetBytes(path + '\0');
        int at = whole.AsSpan().IndexOf(old);
        if (at < 0 || wanted.Length > Room || whole.AsSpan(at + old.Length, Room - old.Length).ContainsAnyExcept((byte)0))
            throw new InvalidOperationException($"{program} does not start {name}");
        wanted.CopyTo(whole, at);
        File.WriteAllBytes(program, whole);
    }
}
