using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using LocalServer.Features;

namespace LocalServer.Tests;

/// <summary>Whatever a client could ask for, made of what the server has told it.</summary>
static class Asked
{
    const int MostValues = 40,
        MostAsked = 120;

    static readonly Type[] s_others =
    [
        typeof(CSRoleLoginReq),
        typeof(CSActLogoutReq),
        typeof(CSGMReq),
        typeof(CSReportLevelRunDataReq), // has no answer
    ];

    /// <summary>All requests that have a rule there.</summary>
    public static IEnumerable<Type> Answered(Game game) => game.Handlers.Keys.OrderBy(type => type.Name, StringComparer.Ordinal);

    /// <summary>Those that are granted or refused.</summary>
    public static IEnumerable<Type> Requests(Game game) =>
        Answered(game).Where(type => Activator.CreateInstance(type) is IRequest request && request.NewReply() is IResult).Except(s_others);

    /// <summary>Every number that was told, by its name: what can be asked for has been named before.</summary>
    public static Dictionary<string, SortedSet<long>> Names(Client client)
    {
        Dictionary<string, SortedSet<long>> names = new(StringComparer.OrdinalIgnoreCase);
        uint echo = client.Send(new CSHeatBeatReq());
        while (client.Next() is { } packet && packet.Head.Echo != echo)
            Read(packet.Body.Message!, names, 0);
        return names;
    }

    static void Read(object told, Dictionary<string, SortedSet<long>> names, int depth)
    {
        foreach (var (name, _, get, _) in Members(told.GetType()))
            switch (get(told))
            {
                case null or string:
                    break;
                case IEnumerable all:
                    foreach (object one in all)
                        if (depth < 8 && one is not null && one.GetType().IsClass && one is not string)
                            Read(one, names, depth + 1);
                    break;
                case IConvertible number:
                    if (!names.TryGetValue(name, out var values))
                        names[name] = values = [];
                    if (values.Count < MostValues)
                        values.Add(number.ToInt64(null));
                    break;
                case { } inner when depth < 8:
                    Read(inner, names, depth + 1);
                    break;
            }
    }

    /// <summary>Several tests ask at once.</summary>
    static readonly ConcurrentDictionary<Type, Member[]> s_members = [];

    sealed record Member(string Name, Type Type, Func<object, object?> Get, Action<object, object?> Set);

    static Member[] Members(Type type) =>
        s_members.GetOrAdd(type, _ =>
            [
                .. type.GetFields(BindingFlags.Public | BindingFlags.Instance)
                    .Where(field => !field.IsInitOnly)
                    .Select(field => new Member(field.Name, field.FieldType, field.GetValue, field.SetValue)),
                .. type.GetProperties(BindingFlags.Public | BindingFlags.Instance)
                    .Where(property => property is { CanRead: true, CanWrite: true } && property.GetIndexParameters().Length == 0)
                    .Select(property => new Member(property.Name, property.PropertyType, property.GetValue, property.SetValue)),
            ]
        );

    /// <summary>The request with all that it could name.</summary>
    public static IEnumerable<IMessage> With(Type request, Dictionary<string, SortedSet<long>> names)
    {
        var numbers = Members(request).Where(member => member.Type.IsPrimitive).ToArray();
        IEnumerable<long[]> ways =
        [
            [],
        ];
        foreach (var number in numbers)
        {
            SortedSet<long> values = [0, 1, 2, 3, 4, 5, 6, 7];
            if (names.TryGetValue(number.Name, out var told))
                values.UnionWith(told);
            ways = ways.SelectMany(way => values.Select(value => (long[])[.. way, value]));
        }
        foreach (var way in ways.Take(MostAsked))
        {
            var message = (IMessage)Activator.CreateInstance(request)!;
            for (int i = 0; i < numbers.Length; i++)
                try
                {
                    numbers[i].Set(message, Convert.ChangeType(way[i], numbers[i].Type, CultureInfo.InvariantCulture));
                }
                catch (OverflowException) { }
            // a number may promise more than its list holds
            if (message is ProtoBaseStruct record && record.pack(new PbWriteBuf(1 << 12), 0, new PbStack()) == 0)
                yield return message;
        }
    }
}
