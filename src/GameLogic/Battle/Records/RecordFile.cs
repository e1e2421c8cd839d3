namespace GameLogic;

/// <summary>Fights kept as files: what the server gets at the end of a stage, and where in the game it was.</summary>
public static class RecordFile
{
    public const string Folder = "EditorData/BattleLog";
    const int Size = 1 << 20,
        Kept = 20;

    /// <returns>The file's name; null when it could not be written.</returns>
    public static string? Save(CSLevelFinStageClientData data, net.ChapterInfo chapter, int stage)
    {
        ulong role = data.StartParam.PlayerData[0].BaseData.RoleID;
        var record = new CSLevelVerifyBattleReq
        {
            RoleID = role,
            Chapter = chapter,
            Stage = stage,
            StartParam = data.StartParam,
            InputData = data.InputData,
            PlayerRunCheckData = data.PlayerRunCheckData,
            BattleVersion = data.BattleVersion,
        };
        byte[] bytes = new byte[Size];
        if (ProtoUtil.Check(record.pack(new PbWriteBuf(bytes, Size), 0, new PbStack())))
        {
            DLogger.Warning("the record of level {0} does not fit into a file", data.StartParam.LevelID);
            return null;
        }
        string name = $"{data.StartParam.LevelID}_{role}_{DateTime.Now:yy-MM-dd_HH_mm_ss}.bin";
        if (!Files.Write($"{Folder}/{name}", bytes))
            return null;
        foreach (string old in All.SkipLast(Kept))
            Files.Delete($"{Folder}/{old}");
        return name;
    }

    /// <summary>The oldest first.</summary>
    static IEnumerable<string> All =>
        Files
            .List(Folder)
            .Where(name => name.EndsWith(".bin", StringComparison.Ordinal))
            .OrderBy(name => name[(name.IndexOf('_', name.IndexOf('_') + 1) + 1)..], StringComparer.Ordinal);

    /// <summary>null for anything that is no record, or lies elsewhere.</summary>
    public static CSLevelVerifyBattleReq? Load(string name)
    {
        if (name != Path.GetFileName(name) || Files.Read($"{Folder}/{name}") is not { } bytes)
            return null;
        var (record, input) = (new CSLevelVerifyBattleReq(), new PbReadBuf(bytes, bytes.Length));
        return ProtoUtil.Check(record.unpack(input, 0, new PbStack())) || input.Overran ? null : record;
    }

    /// <summary>The newest one of all; null when there is none.</summary>
    public static string? Last() => All.LastOrDefault();
}
