using System.Text;
using WireFiles;

namespace Records;

/// <summary>The classes of one file. What they share lies in ProtoBase, so that each stays a few lines.</summary>
sealed class RecordWriter(RecordIndex known)
{
    /// <summary>Bytes from which on an array of numbers is made only when touched.</summary>
    const int Large = 512;
    const int Few = 8;

    readonly StringBuilder m_code = new();

    public string Write(List<WireClass> classes)
    {
        m_code.Append("#pragma warning disable\n#nullable enable annotations\nusing ProtoBase;\nusing E = ProtoBase.PbError.ErrorType;\n");
        foreach (var group in classes.GroupBy(c => c.Namespace))
        {
            m_code.Append($"namespace {group.Key}\n{{\n");
            foreach (var c in group)
                if (c.Kind == WireKind.Union)
                    WriteUnion(c);
                else
                    WriteClass(c);
            m_code.Append("}\n");
        }
        return m_code.ToString();
    }

    void WriteClass(WireClass c)
    {
        var traits = new List<string> { "ProtoBaseStruct" };
        var members = new StringBuilder();
        if (c.IsMessage)
        {
            traits[0] = $"IMessage<{c.Name}>";
            members.Append($"static int IMessage<{c.Name}>.Id => {c.Id};\n");
            if (c.Kind == WireKind.Request && known.ReplyOf(c) is { } reply)
                traits.Add($"IRequest<{reply}>");
            var result = c.Fields.FirstOrDefault(f => f.Type == "ProtoResult" && f.Capacity == 0);
            if (result != null)
            {
                traits.Add("IResult");
                members.Append($"ProtoResult IResult.Result => {result.Name};\n");
            }
            var awards = c.Fields.Where(f => f.Type == "CSBootyAwardList").ToList();
            if (awards.Count == 1 && awards[0].Capacity == 0)
            {
                traits.Add("IAwards");
                members.Append($"CSBootyAwardList IAwards.Awards => {awards[0].Name};\n");
            }
        }
        else if (PriceOf(c) is { } price)
        {
            traits.Add("IPriced");
            members.Append($"public Price Price => new({price});\n");
        }
        WriteKey(c, WireRows.One, "IKeyedRow", "Key", traits, members);
        WriteKey(c, WireRows.Group, "IGroupedRow", "Group", traits, members);
        m_code.Append($"public sealed partial class {c.Name} : {string.Join(", ", traits)}\n{{\n").Append(members);
        foreach (var f in c.Fields)
            if (ListOf(f, c) is { } list)
                WriteCount(f, list);
            else if (f.Count != null && !f.IsRecord)
                WriteCounted(f);
            else
                WriteField(f);
        if (c.Fields.Any(f => known.HasUnion(f.Type)))
            WriteCreate(c);
        WritePack(c);
        WriteUnpack(c);
        m_code.Append("}\n");
    }

    /// <summary>What a table's row is found by, where that is made of numbers.</summary>
    static void WriteKey(WireClass c, WireRows rows, string trait, string name, List<string> traits, StringBuilder members)
    {
        var columns = c.Keys.Find(key => key.Rows == rows)?.Columns;
        if (columns == null || !columns.All(column => c.Fields.Find(f => f.Name == column) is { Width: > 0, Capacity: 0 }))
            return;
        traits.Add(trait);
        members.Append($"RowKey {trait}.{name} => new({string.Join(", ", columns)});\n");
    }

    /// <summary>A row that asks for an item, and perhaps for money, says each in two columns side by side.</summary>
    static string? PriceOf(WireClass c)
    {
        int item = c.Fields.FindIndex(f => f.Name is "CostItemID" or "NeedItemID" or "ConsumeItemID"),
            money = c.Fields.FindIndex(f => f.Enum == "CurrencyType");
        if (item < 0 || c.Kind != WireKind.Table)
            return null;
        return $"(uint){c.Fields[item].Name}, {c.Fields[item + 1].Name}"
            + (money < 0 ? "" : $", (CurrencyType){c.Fields[money].Name}, {c.Fields[money + 1].Name}");
    }

    /// <summary>The list whose elements this number counts.</summary>
    static WireField? ListOf(WireField count, WireClass c) => c.Fields.Find(f => f.Count == count.Name);

    /// <summary>A count that nobody has set is the length of the list that was given.</summary>
    void WriteCount(WireField f, WireField list)
    {
        string type = TypeOf(f),
            given = list.IsRecord ? $"{list.Name}.Given" : $"m_{list.Name}Given";
        m_code
            .Append($"{type}? m_{f.Name}; public {type} {f.Name} ")
            .Append($"{{ get => m_{f.Name} ?? checked(({type}){given}); set => m_{f.Name} = value; }}\n");
    }

    /// <summary>Numbers or texts of which only the first travel. An array tells nobody whether it was given or merely filled.</summary>
    void WriteCounted(WireField f)
    {
        string type = TypeOf(f),
            room = f.IsText ? $"Wire.Texts({f.Capacity})" : $"new {type}[{f.Capacity}]";
        bool lazy = IsLazy(f);
        m_code
            .Append($"int m_{f.Name}Given; {type}[]? m_{f.Name}{(lazy ? "" : " = " + room)};\n")
            .Append($"public {type}[] {f.Name} {{ get => m_{f.Name}{(lazy ? " ??= " + room : "")}; ")
            .Append($"set => (m_{f.Name}, m_{f.Name}Given) = (value, value.Length); }}\n");
    }

    void WriteField(WireField f)
    {
        string type = TypeOf(f),
            name = f.Name == "GetType" ? "new " : "";
        if (IsLazy(f))
            m_code.Append(
                $"{type}[]? m_{f.Name}; public {type}[] {f.Name} {{ get => m_{f.Name} ??= new {type}[{f.Capacity}]; set => m_{f.Name} = value; }}\n"
            );
        else if (f.Capacity == 0)
            m_code.Append($"public {name}{type} {f.Name}{(f.Width > 0 ? "" : f.IsText ? " = \"\"" : " = new()")};\n");
        else if (f.Width > 0)
            m_code.Append($"public {type}[] {f.Name} = new {type}[{f.Capacity}];\n");
        else if (f.IsText)
            m_code.Append($"public string[] {f.Name} = Wire.Texts({f.Capacity});\n");
        else if (f.Count == null)
            m_code.Append($"public {type}[] {f.Name} = Wire.All<{type}>({f.Capacity});\n");
        else
            m_code.Append($"public ProtoList<{type}> {f.Name} = new({f.Capacity});\n");
    }

    /// <summary>Only the members of unions need making; nothing else is set.</summary>
    void WriteCreate(WireClass c)
    {
        m_code.Append("public void create()\n{\n");
        foreach (var f in c.Fields.Where(f => known.HasUnion(f.Type)))
        {
            if (f.Selector != null)
                m_code.Append($"{f.Name}.create({f.Selector});\n");
            else if (f.Capacity == 0)
                m_code.Append($"{f.Name}.create();\n");
            else
                m_code.Append($"foreach (var item in {f.Name}{(f.Count == null ? "" : ".Made")}) item.create();\n");
        }
        m_code.Append("}\n");
    }

    void WritePack(WireClass c)
    {
        m_code.Append("public E pack(PbWriteBuf to, uint cutVer, PbStack stack)\n{\nE e;\n");
        foreach (var run in Runs(c.Fields))
        {
            if (IsPlain(run[0]))
            {
                int at = 0;
                m_code.Append($"{{ ref byte p = ref to.Run({run.Sum(Size)});");
                foreach (var f in run)
                {
                    m_code.Append(
                        f.Capacity == 0 ? $" Wire.Put(ref p, {at}, {f.Name});" : $" Wire.Put(ref p, {at}, {f.Name}, {f.Capacity});"
                    );
                    at += Size(f);
                }
                m_code.Append($" if (to.Spilled) return to.Spill(\"{Widths(run)}\"u8); }}\n");
                continue;
            }
            var one = run[0];
            WriteChecks(one);
            string count = one.Count ?? one.Capacity.ToString();
            if (one.Capacity == 0)
                m_code.Append(
                    one.IsText
                        ? Try($"to.writeString({one.Name}, {one.Max})")
                        : Try($"{one.Name}.pack({(one.Selector == null ? "" : one.Selector + ", ")}to, 1, stack)")
                );
            else if (one.IsRecord)
                m_code.Append($"for (int i = 0, count = (int){count}; i < count; i++) ").Append(Try($"{one.Name}[i].pack(to, 1, stack)"));
            else
            {
                if (IsLazy(one) && one.Count != null)
                    m_code.Append($"if ({count} > 0) ");
                m_code.Append(Try($"to.writeArray({one.Name}, (int){count}{(one.IsText ? ", " + one.Max : "")})"));
            }
        }
        m_code.Append("return default;\n}\n");
    }

    void WriteUnpack(WireClass c)
    {
        m_code.Append(
            "public E unpack(PbReadBuf from, uint cutVer, PbStack stack)\n{\nE e;\nif (from.beginPtr == null) return E.PB_ERR_ARG_IS_NULL;\n"
        );
        foreach (var run in Runs(c.Fields))
        {
            if (IsPlain(run[0]))
            {
                int at = 0;
                m_code.Append($"{{ ref byte p = ref from.Run({run.Sum(Size)}, \"{Widths(run)}\"u8);");
                foreach (var f in run)
                {
                    m_code.Append(
                        ListOf(f, c) != null ? $" Wire.Get(ref p, {at}, out {TypeOf(f)} at{at}); {f.Name} = at{at};"
                        : f.Capacity == 0 ? $" Wire.Get(ref p, {at}, out {f.Name});"
                        : $" Wire.Get(ref p, {at}, {f.Name}, {f.Capacity});"
                    );
                    at += Size(f);
                }
                m_code.Append(" }\n");
                continue;
            }
            var one = run[0];
            WriteChecks(one);
            string count = one.Count ?? one.Capacity.ToString();
            if (one.Capacity == 0)
                m_code.Append(
                    one.IsText
                        ? Try($"from.readString(out {one.Name}, {one.Max})")
                        : Try($"{one.Name}.unpack({(one.Selector == null ? "" : one.Selector + ", ")}from, 1, stack)")
                );
            else if (one.IsRecord)
            {
                if (one.Count != null)
                    m_code.Append($"{one.Name}.Open(from, (int){count});\n");
                m_code.Append($"for (int i = 0; i < {count}; i++) ").Append(Try($"{one.Name}[i].unpack(from, 1, stack)"));
            }
            else
                m_code.Append(
                    Try(
                        $"from.readArray(ref {(IsLazy(one) || one.Count != null ? "m_" : "")}{one.Name}, (int){count}, {one.Capacity}{(one.IsText ? ", " + one.Max : "")})"
                    )
                );
            if (one.Gate != null)
                m_code.Append($"if ({one.Gate} == 0) from.Absent({one.Name});\n");
        }
        m_code.Append("return default;\n}\n");
    }

    void WriteChecks(WireField f)
    {
        if (f.Count != null)
            m_code.Append(Try($"Wire.Check({f.Count}, {f.Capacity})"));
        if (f.Gate != null)
            m_code.Append(Try($"Wire.Check({f.Gate}, 1)")).Append($"if ({f.Gate} == 1) ");
    }

    void WriteUnion(WireClass c)
    {
        m_code.Append($"public sealed partial class {c.Name}\n{{\n");
        foreach (var f in c.Fields)
            m_code.Append($"public {f.Type}? {f.Name};\n");
        m_code.Append("public void create(int select)\n{\nswitch (select)\n{\n");
        foreach (var f in c.Fields)
            m_code.Append($"case {f.Value}: {f.Name} ??= new();{(known.HasUnion(f.Type) ? $" {f.Name}.create();" : "")} break;\n");
        m_code.Append("}\n}\npublic E pack(int select, PbWriteBuf to, uint cutVer, PbStack stack) => select switch\n{\n");
        foreach (var f in c.Fields)
            m_code.Append($"{f.Value} => {f.Name}?.pack(to, cutVer, stack) ?? E.PB_ERR_ARG_IS_NULL,\n");
        m_code.Append("_ => default,\n};\npublic E unpack(int select, PbReadBuf from, uint cutVer, PbStack stack) => select switch\n{\n");
        foreach (var f in c.Fields)
            m_code.Append($"{f.Value} => ({f.Name} ??= new()).unpack(from, cutVer, stack),\n");
        m_code.Append("_ => default,\n};\n}\n");
    }

    /// <summary>Numbers that stand together travel in one go.</summary>
    static List<List<WireField>> Runs(List<WireField> fields)
    {
        var runs = new List<List<WireField>>();
        bool open = false;
        foreach (var f in fields)
        {
            bool plain = IsPlain(f);
            if (plain && open)
                runs[runs.Count - 1].Add(f);
            else
                runs.Add([f]);
            open = plain;
        }
        return runs;
    }

    static string Try(string call) => $"if ((e = {call}) != 0) return e;\n";

    static string Widths(List<WireField> run) => string.Concat(run.SelectMany(f => Enumerable.Repeat(f.Width, Math.Max(1, f.Capacity))));

    static int Size(WireField f) => f.Width * Math.Max(1, f.Capacity);

    /// <summary>A number, or a few that always travel together.</summary>
    static bool IsPlain(WireField f) => f.Width > 0 && f.Count == null && f.Capacity <= Few;

    static bool IsLazy(WireField f) => f.Capacity * f.Width >= Large;

    static string TypeOf(WireField f) =>
        f.Type switch
        {
            "u8" => "byte",
            "i16" => "short",
            "u16" => "ushort",
            "i32" => "int",
            "u32" => "uint",
            "i64" => "long",
            "u64" => "ulong",
            "f32" => "float",
            "fp" => "FP",
            _ => f.Type,
        };
}
