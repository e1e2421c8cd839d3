using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;
using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>Tables and prizes belong to all: what one player changes in place is wrong for everybody until the next start.</summary>
static class Shared
{
    /// <summary>People of the world, who change as players do.</summary>
    static readonly object[] s_changing = ["Residents", "Leagues"];

    static readonly Tables s_tables = new(new ContentFiles(World.Content, "", ""), english: true);
    static readonly Authored s_authored = new(english: true);
    static readonly ConcurrentDictionary<object, string[]> s_texts = [];

    /// <summary>Whatever this server has read stands there as on the first day.</summary>
    public static void IsWhole(Server server)
    {
        foreach (var (name, rows) in Read(server.Tables, "m_rows").Concat(Read(server.Authored, "m_read")))
            if (!s_changing.Contains(name))
                Assert.Equal(s_texts.GetOrAdd(name, _ => Texts(name, Anew(name, rows))), Texts(name, rows));
    }

    static IEnumerable<(object Name, object Rows)> Read(object from, string field)
    {
        var all = (IDictionary)from.GetType().GetField(field, BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(from)!;
        return all.Keys.Cast<object>().Select(name => (name, all[name]!));
    }

    static object Anew(object name, object rows)
    {
        var type = rows.GetType().GetGenericArguments()[0];
        return name is Type
            ? typeof(Tables).GetMethod(nameof(Tables.Rows))!.MakeGenericMethod(type).Invoke(s_tables, [])!
            : typeof(Authored).GetMethod(nameof(Authored.List))!.MakeGenericMethod(type).Invoke(s_authored, [name, null])!;
    }

    static string[] Texts(object name, object rows) =>
        [.. ((IEnumerable)rows).Cast<object>().Select(row => $"{name} {JsonSerializer.Serialize(row, row.GetType(), SaveFile.Json)}")];
}
