using System.Buffers.Binary;
using System.Text;
using WireFiles;

/// <summary>The .wire files themselves, and bytes written from them without any generated code.</summary>
static class Layouts
{
    public static readonly List<WireClass> All = Read();
    static readonly Dictionary<(string, string), WireClass> s_byName = All.ToDictionary(c => (c.Namespace, c.Name));

    static List<WireClass> Read()
    {
        var all = new List<WireClass>();
        var home = typeof(Layouts).Assembly;
        foreach (string name in home.GetManifestResourceNames().Where(n => n.EndsWith(".wire")))
        {
            using var text = new StreamReader(home.GetManifestResourceStream(name)!);
            all.AddRange(WireFile.Parse(text.ReadToEnd(), (line, fault) => Assert.Fail($"{name}({line}): {fault}")));
        }
        return all;
    }

    public static Type TypeOf(WireClass record) =>
        Type.GetType($"{record.Namespace}.{record.Name}, {(record.Namespace == "BattleCore" ? "BattleCore" : "GameProto")}", true)!;

    public static byte[] RandomBytes(WireClass record, Random random)
    {
        var bytes = new MemoryStream();
        Write(record, random, bytes);
        return bytes.ToArray();
    }

    static void Write(WireClass record, Random random, MemoryStream bytes)
    {
        var numbers = new Dictionary<string, long>();
        foreach (var f in record.Fields)
        {
            if (f.Width > 0 && f.Capacity == 0)
            {
                numbers[f.Name] = Number(record, f, random);
                WriteNumber(bytes, numbers[f.Name], f.Width);
                continue;
            }
            long count =
                f.Count != null ? numbers[f.Count]
                : f.Gate != null ? numbers[f.Gate]
                : f.Capacity == 0 ? 1
                : f.Capacity;
            for (long i = 0; i < count; i++)
            {
                if (f.Width > 0)
                    WriteNumber(bytes, random.NextInt64(), f.Width);
                else if (f.IsText)
                    WriteText(bytes, random, f.Max);
                else if (f.Selector == null)
                    Write(s_byName[(record.Namespace, f.Type)], random, bytes);
                else if (s_byName[(record.Namespace, f.Type)].Fields.Find(m => m.Value == numbers[f.Selector]) is { } member)
                    Write(s_byName[(record.Namespace, member.Type)], random, bytes);
            }
        }
    }

    static long Number(WireClass record, WireField field, Random random)
    {
        if (record.Fields.Find(f => f.Count == field.Name) is { } array)
            return random.Next(Math.Min(array.Capacity, 3) + 1);
        if (record.Fields.Exists(f => f.Gate == field.Name))
            return random.Next(2);
        if (record.Fields.Exists(f => f.Selector == field.Name))
            return random.Next(4);
        return random.NextInt64();
    }

    static void WriteNumber(MemoryStream bytes, long value, int width)
    {
        Span<byte> eight = stackalloc byte[8];
        BinaryPrimitives.WriteInt64BigEndian(eight, value);
        bytes.Write(eight[^width..]);
    }

    static void WriteText(MemoryStream bytes, Random random, int max)
    {
        string text = "";
        for (int i = random.Next(60); i > 0 && Encoding.UTF8.GetByteCount(text) + 4 < max; i--)
            text += "a剑ж"[random.Next(3)];
        var utf8 = Encoding.UTF8.GetBytes(text);
        WriteNumber(bytes, utf8.Length + 1, 4);
        bytes.Write(utf8);
        bytes.WriteByte(0);
    }
}
