using System.Text;
using System.Text.Json;
using ContentBuilder.Core;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>
/// The names by which windows and tables ask for sprites. Each line of the files: name, picture, tint.
/// A picture is "Parts/close", "Icons/gold" or the path of a picture of its own.
/// </summary>
sealed class SpriteNames
{
    public const string ColoredPath = "UI/Tinted";

    readonly DrawnAtlas m_parts,
        m_icons;
    readonly List<(string Name, string Part)> m_partNames = [],
        m_iconNames = [],
        m_tintedNames = [];
    readonly Dictionary<string, Drawing> m_tinted = [];
    readonly List<string> m_own = [];
    readonly HashSet<string> m_known = [];

    SpriteNames(DrawnAtlas parts, DrawnAtlas icons) => (m_parts, m_icons) = (parts, icons);

    public static SpriteNames Read(string file, string text, DrawnAtlas parts, DrawnAtlas icons) => Read([(file, text)], parts, icons);

    public static SpriteNames Read(IEnumerable<(string File, string Text)> files, DrawnAtlas parts, DrawnAtlas icons)
    {
        var names = new SpriteNames(parts, icons);
        var faults = new List<ContentException>();
        foreach (var (file, text) in files)
        foreach (var line in Csv.Read(file, text).Skip(1))
            if (names.Add(line.Cells) is { } fault)
                faults.Add(new(file, line.Number, fault));
        return faults.Count == 0 ? names : throw new ContentFaults(faults);
    }

    /// <summary>
    /// Parts in several colours. The first line names the parts, each further
    /// one a colour: "panel" in the line "dusk" becomes "panel-dusk".
    /// </summary>
    public SpriteNames Tinted(string file, string text)
    {
        var lines = Csv.Read(file, text);
        foreach (var line in lines.Skip(1))
            for (int i = 1; i < line.Cells.Length; i++)
                if (
                    line.Cells[i] != ""
                    && Add([$"{lines[0].Cells[i]}-{line.Cells[0]}", "Parts/" + lines[0].Cells[i], line.Cells[i]]) is { } fault
                )
                    throw new ContentException(file, line.Number, fault);
        return this;
    }

    string? Add(string[] cells)
    {
        string name = cells[0],
            picture = cells.ElementAtOrDefault(1) ?? "",
            tint = cells.ElementAtOrDefault(2) ?? "";
        if (!m_known.Add(name))
            return $"'{name}' stands twice";
        if (picture == "")
            return $"'{name}' needs a picture";
        string part = picture[(picture.IndexOf('/') + 1)..];
        bool isPart = picture.StartsWith("Parts/"),
            isIcon = picture.StartsWith("Icons/");
        if (!isPart && !isIcon)
        {
            if (!picture.EndsWith("/" + name))
                return $"a picture of its own must be called '{name}'";
            m_own.Add(picture);
            return null;
        }
        if ((isPart ? m_parts : m_icons).Find(part) is not { } drawing)
            return $"there is no '{picture}'";
        if (tint == "")
            (isPart ? m_partNames : m_iconNames).Add((name, part));
        else if (SKColor.TryParse(tint, out var color))
        {
            string tinted = $"{part}#{tint.TrimStart('#')}";
            m_tinted.TryAdd(tinted, Tint.Apply(drawing, color, tinted));
            m_tintedNames.Add((name, tinted));
        }
        else
            return $"'{tint}' is no colour";
        return null;
    }

    /// <summary>Parts and icons may also be called by their own names.</summary>
    public bool Knows(string name) => m_known.Contains(name) || m_icons.Find(name) != null || m_parts.Find(name) != null;

    /// <summary>Whoever asks for a picture that nobody has drawn learns it here, and not from a hole in a window.</summary>
    public SpriteNames Check(IEnumerable<(string Name, string File, int Line)> used)
    {
        ContentException[] faults =
        [
            .. used.Where(u => !Knows(u.Name)).Select(u => new ContentException(u.File, u.Line, $"there is no picture '{u.Name}'")),
        ];
        return faults.Length == 0 ? this : throw new ContentFaults(faults);
    }

    /// <summary>The parts in other colours. Null when there are none.</summary>
    public DrawnAtlas? Colored => m_tinted.Count > 0 ? new(m_tinted.Values) : null;

    /// <summary>Everything but the pictures of <see cref="Colored"/>.</summary>
    public void Write(Output output)
    {
        var holders = new SortedDictionary<string, string>(StringComparer.Ordinal);
        m_parts.WriteIndex(output, "UI/PartNames", "UI/Parts", m_partNames);
        Hold("parts", "UI/PartNames/", m_partNames.Select(n => n.Name));
        m_icons.WriteIndex(output, "UI/IconNames", "UI/Icons", m_iconNames);
        Hold("icons", "UI/IconNames/", m_iconNames.Select(n => n.Name));
        Colored?.WriteIndex(output, ColoredPath, ColoredPath, m_tintedNames);
        Hold("tinted", "UI/Tinted/", m_tintedNames.Select(n => n.Name));
        foreach (string picture in m_own)
            Hold(
                picture[(picture.LastIndexOf('/') + 1)..],
                picture[..(picture.LastIndexOf('/') + 1)],
                [picture[(picture.LastIndexOf('/') + 1)..]]
            );
        output.Write("Resources/Config/SpriteConfig/SpriteCfg.txt", JsonSerializer.Serialize(holders));

        void Hold(string holder, string folder, IEnumerable<string> names)
        {
            var list = new StringBuilder();
            foreach (string name in names.Order(StringComparer.Ordinal))
            {
                holders.Add(name, holder);
                list.Append(list.Length == 0 ? "" : ", ").Append('@').Append(folder).Append(name);
            }
            if (list.Length > 0)
                output.Write($"Resources/Config/SpriteConfig/{holder}.node", $"{holder} | SpriteSaveInfo Sprites=({list})\n");
        }
    }
}
