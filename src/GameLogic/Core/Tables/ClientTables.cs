namespace GameLogic;

/// <summary>The client's tables in the language of the texts: files beside the program, else what an update may have brought.</summary>
public sealed class ClientTables : TableSource
{
    public static readonly ClientTables Instance = new();

    /// <summary>Tables with English texts lie in a folder of their own, all others are the same for everybody.</summary>
    public bool English { get; set; }

    public override byte[]? Load(string fileName)
    {
        var data = (English ? Read($"ResBin_en/{fileName}.bytes") : null) ?? Read($"ResBin/{fileName}.bytes");
        if (data == null)
            DLogger.Warning("加载配置失败: {0}", fileName);
        return data;
    }

    static byte[]? Read(string file) => Engine.Assets.Stream(file) ?? Engine.Assets.Bytes("Config/" + file);

    public override void Fatal(string message, params object?[] args) => DLogger.Fatal(message, args);

    public override void EditorFatal(string message, params object?[] args) => DLogger.EditorFatal(message, args);

    public override void Warning(string message, params object?[] args) => DLogger.Warning(message, args);

    protected override bool AcceptsSpareBytes(Type row)
    {
        DLogger.Assert(false, "config: {0}", row.FullName);
        return false;
    }
}
