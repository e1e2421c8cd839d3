using System.Buffers.Binary;
using System.Globalization;
using System.Text;
using ContentBuilder.Core;
using ProtoBase;
using ZylFixLib;

namespace ContentBuilder.Tables;

/// <summary>Writes rows as the game reads them: a head of 20 bytes, then all rows back to back, numbers with the high byte first.</summary>
static class TableFile
{
    public static byte[] Write(SourceTable? table, Leaf[] leaves, bool english = false)
    {
        var body = new MemoryStream();
        foreach (var row in table?.Rows ?? [])
        foreach (var leaf in leaves)
            Put(body, leaf.Field, leaf.Field.IsText ? row.Text(leaf.Path, english) : row[leaf.Path], row.File, row.Line, leaf.Path);
        return Write(body.ToArray(), table?.Rows.Count ?? 0);
    }

    public static byte[] Write(ReadOnlySpan<byte> rows, int count)
    {
        byte[] file = new byte[ResFileHead.Size + rows.Length];
        uint[] head = [ResFileHead.FileTag, (uint)file.Length, 1, (uint)count, Crc32.Of(rows)];
        for (int i = 0; i < head.Length; i++)
            BinaryPrimitives.WriteUInt32BigEndian(file.AsSpan(4 * i), head[i]);
        rows.CopyTo(file.AsSpan(ResFileHead.Size));
        return file;
    }

    public static void Put(Stream to, WireFiles.WireField field, string value, string file, int line, string path)
    {
        if (field.IsText)
        {
            byte[] bytes = Encoding.UTF8.GetBytes(value + '\0');
            if (bytes.Length > field.Max)
                throw new ContentException(file, line, $"{path} has room for {field.Max - 1} bytes, not {bytes.Length - 1}");
            PutNumber(to, bytes.Length, 4);
            to.Write(bytes);
            return;
        }
        try
        {
            PutNumber(to, ToNumber(field.Type, value), field.Width);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            throw new ContentException(file, line, $"{path}: '{value}' is no {field.Type}");
        }
    }

    /// <summary>The bits of a number; a blank cell is 0.</summary>
    public static long ToNumber(string type, string value)
    {
        if (value == "")
            return 0;
        var plain = CultureInfo.InvariantCulture;
        const NumberStyles whole = NumberStyles.AllowLeadingSign;
        return type switch
        {
            "u8" => byte.Parse(value, whole, plain),
            "i16" => short.Parse(value, whole, plain),
            "u16" => ushort.Parse(value, whole, plain),
            "i32" => int.Parse(value, whole, plain),
            "u32" => uint.Parse(value, whole, plain),
            "i64" => long.Parse(value, whole, plain),
            "u64" => (long)ulong.Parse(value, whole, plain),
            "f32" => BitConverter.SingleToInt32Bits(float.Parse(value, whole | NumberStyles.AllowDecimalPoint, plain)),
            "fp" => (long)decimal.Round(decimal.Parse(value, whole | NumberStyles.AllowDecimalPoint, plain) * FP.L_ONE),
            _ => throw new FormatException(type),
        };
    }

    static void PutNumber(Stream to, long bits, int width)
    {
        for (int shift = 8 * (width - 1); shift >= 0; shift -= 8)
            to.WriteByte((byte)(bits >> shift));
    }
}
