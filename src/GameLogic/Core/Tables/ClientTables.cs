namespace GameLogic;

/// <summary>The client's tables: files beside the program, in the language of the texts.</summary>
public sealed class ClientTables : TableSource
{
    public static readonly ClientTables Instance = new();

    /// <summary>Folder of the tables; each language has its own.</summary>
    public string Folder { get; set; } = "ResBin";

    public override byte[]? Load(string fileName)
    {
        var data = Engine.Assets.Stream($"{Folder}/{fileName}.bytes");
        if (data == null) DLogger.Warning("加载配置失败: {0}", fileName);
        return data;
    }

    public override void Fatal(string message, params object?[] args) => DLogger.Fatal(message, args);
    public override void EditorFatal(string message, params object?[] args) => DLogger.EditorFatal(message, args);
    public override void Warning(string message, params object?[] args) => DLogger.Warning(message, args);

    protected override bool AcceptsSpareBytes(Type row)
    {
        DLogger.Assert(false, "config: {0}", row.FullName);
        return false;
    }
}
