using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;
using ContentBuilder.Core;
using SkiaSharp;

namespace ContentBuilder.Release;

/// <summary>
/// Titles want a heavy serif with Chinese characters, which Windows has not. A game for players brings one: an installed font, cut to
/// the characters that the game writes and those in which players write their names.
/// </summary>
static unsafe partial class TitleFont
{
    const string Family = "Noto Serif CJK SC",
        Library = "libHarfBuzzSharp";

    [LibraryImport(Library)]
    private static partial nint hb_blob_create(byte* data, uint length, int mode, nint user, nint destroy);

    [LibraryImport(Library)]
    private static partial nint hb_face_create(nint blob, uint index);

    [LibraryImport(Library)]
    private static partial nint hb_subset_input_create_or_fail();

    [LibraryImport(Library)]
    private static partial nint hb_subset_input_unicode_set(nint input);

    [LibraryImport(Library)]
    private static partial nint hb_subset_input_set(nint input, int kind);

    [LibraryImport(Library)]
    private static partial void hb_subset_input_set_flags(nint input, uint flags);

    [LibraryImport(Library)]
    private static partial void hb_set_add(nint set, uint character);

    [LibraryImport(Library)]
    private static partial nint hb_subset_or_fail(nint face, nint input);

    [LibraryImport(Library)]
    private static partial nint hb_face_reference_blob(nint face);

    [LibraryImport(Library)]
    private static partial byte* hb_blob_get_data(nint blob, out uint length);

    public static void Write(Sources sources, string file)
    {
        using var type = SKFontManager.Default.MatchFamily(Family, SKFontStyle.Bold);
        if (type == null || type.FamilyName != Family)
            throw new InvalidOperationException($"the font {Family} is not installed; on Debian it is the package fonts-noto-cjk");
        using var stream = type.OpenStream(out int index);
        byte[] font = new byte[stream.Length];
        stream.Read(font, font.Length);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, Cut(font, index, Characters(sources)));
    }

    /// <summary>The process ends with its work, so nothing is given back.</summary>
    static byte[] Cut(byte[] font, int index, IEnumerable<int> characters)
    {
        const int readOnly = 1,
            droppedTables = 3;
        const uint noHints = 0x1,
            noForms = 0x200;
        fixed (byte* data = font)
        {
            nint face = hb_face_create(hb_blob_create(data, (uint)font.Length, readOnly, 0, 0), (uint)index),
                input = hb_subset_input_create_or_fail(),
                set = hb_subset_input_unicode_set(input);
            foreach (int character in characters)
                hb_set_add(set, (uint)character);
            hb_subset_input_set_flags(input, noHints | noForms);
            nint dropped = hb_subset_input_set(input, droppedTables);
            foreach (string table in (string[])["GSUB", "vhea", "vmtx", "VORG"]) // for vertical text, and for other languages
                hb_set_add(dropped, BinaryPrimitives.ReadUInt32BigEndian(Encoding.ASCII.GetBytes(table)));
            nint cut = hb_subset_or_fail(face, input);
            if (cut == 0)
                throw new InvalidOperationException($"{Family} could not be cut");
            byte* made = hb_blob_get_data(hb_face_reference_blob(cut), out uint length);
            return new ReadOnlySpan<byte>(made, (int)length).ToArray();
        }
    }

    static HashSet<int> Characters(Sources sources)
    {
        // the common characters, by the standard that lists them: a first byte for the row, a second one for the place in it
        const int first = 0xA1,
            last = 0xF7,
            places = 94;
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        var common = Encoding.GetEncoding("gb2312", EncoderFallback.ReplacementFallback, new DecoderReplacementFallback(""));
        var all = new HashSet<int>();
        void Add(string text) => all.UnionWith(text.EnumerateRunes().Where(rune => rune.Value >= ' ').Select(rune => rune.Value));
        for (int row = first; row <= last; row++)
        for (int place = first; place < first + places; place++)
            Add(common.GetString([(byte)row, (byte)place]));
        for (char c = ' '; c < 0x180; c++)
            all.Add(c);
        foreach (string folder in (string[])["content", "src", "server"])
        foreach (string kind in (string[])["*.csv", "*.json", "*.ui", "*.cs"])
        foreach (string source in sources.Find(folder, kind))
            Add(sources.Text(source));
        return all;
    }
}
