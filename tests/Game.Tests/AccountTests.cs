using System.Collections;
using System.Reflection;

namespace Game.Tests;

[Collection("game")]
public class AccountTests
{
    [Fact]
    public void Nothing_of_a_role_is_left_after_its_logout()
    {
        GameRun.Enter("first");
        var (id, name) = (Ui.Me!.roleid, Ui.Me.roleName);
        Assert.NotEmpty(Traces(id, name));
        GameRun.Leave();
        Assert.Equal([], Traces(id, name));
        GameRun.Enter("second");
        Assert.NotEqual(id, Ui.Me!.roleid);
        Assert.Equal([], Traces(id, name));
        GameRun.Leave();
    }

    /// <summary>Walks through everything that the modules hold between them.</summary>
    static List<string> Traces(ulong id, string name)
    {
        var found = new List<string>();
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var queue = new Queue<(string Path, object Thing)>();
        queue.Enqueue(("data", DataCenterSys.Instance));
        while (queue.TryDequeue(out var next))
        {
            if (next.Thing is ulong number && number == id || next.Thing is string text && text == name) found.Add(next.Path);
            var type = next.Thing.GetType();
            if (type.IsPrimitive || type.IsEnum || next.Thing is string or Delegate or Type or Node || !type.IsValueType && !seen.Add(next.Thing)) continue;
            if (next.Thing is IEnumerable all && next.Thing is IDictionary or IList)
            {
                int i = 0;
                foreach (object? item in all)
                    if (item != null) queue.Enqueue(($"{next.Path}[{i++}]", item));
                continue;
            }
            if (type.Namespace is null || !(type.Namespace.StartsWith("GameLogic", StringComparison.Ordinal) || type.Namespace is "net" || type.Namespace.StartsWith("System.Collections", StringComparison.Ordinal))) continue;
            for (var at = type; at != null && at != typeof(object); at = at.BaseType)
                foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    if (field.GetValue(next.Thing) is { } value) queue.Enqueue(($"{next.Path}.{field.Name}", value));
        }
        return found;
    }
}
