using System.Collections.Concurrent;

namespace Engine;

/// <summary>One number per name and run: animator parameters, states, material properties.</summary>
public static class NameId
{
    static readonly ConcurrentDictionary<string, int> ids = new();
    static int last;

    public static int Of(string name) => ids.GetOrAdd(name, _ => Interlocked.Increment(ref last));
}
