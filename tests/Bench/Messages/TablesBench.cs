using System.Diagnostics;
using ProtoBase;

/// <summary>Reads every config table that the content build has written.</summary>
static class TablesBench
{
    sealed class Folder(string path) : TableSource
    {
        public long Bytes;

        public override byte[]? Load(string fileName)
        {
            string file = Path.Combine(path, fileName + ".bytes");
            if (!File.Exists(file))
                return null;
            var data = File.ReadAllBytes(file);
            Bytes += data.Length;
            return data;
        }

        public override void Fatal(string message, params object?[] args) => throw new InvalidDataException(string.Format(message, args));

        public override void EditorFatal(string message, params object?[] args) => Fatal(message, args);

        public override void Warning(string message, params object?[] args) => Fatal(message, args);
    }

    public static void Run(Action<string> print)
    {
        var folder = new Folder(Path.Combine(AppContext.BaseDirectory, "../../../content/StreamingAssets/ResBin"));
        var read = typeof(TableSource).GetMethod(nameof(TableSource.Read))!;
        var rows = typeof(ResDef.ResAttrImpactData)
            .Assembly.GetTypes()
            .Where(t => t.Namespace == "ResDef" && t.IsAssignableTo(typeof(ProtoBaseStruct)))
            .ToList();
        var watch = Stopwatch.StartNew();
        int tables = 0,
            count = 0;
        foreach (var row in rows)
        {
            if (read.MakeGenericMethod(row).Invoke(folder, [""]) is not System.Collections.ICollection all)
                continue;
            tables++;
            count += all.Count;
        }
        Figures.Note("reading all tables", watch.Elapsed.TotalMilliseconds, "ms");
        print(
            $"{tables} tables, {count} rows, {folder.Bytes / 1024} KiB read in "
                + $"{watch.Elapsed.TotalMilliseconds:0} ms, first use of their classes included"
        );
    }
}
