using System.Globalization;

namespace GameNative;

/// <summary>The texts that come with the program and are there before anything else is.</summary>
public sealed class StartupTextConfigMgr : BSingleton<StartupTextConfigMgr>
{
    sealed class ScriptTextConfig : BProtoBaseStruct
    {
        const int MostBytes = 1024;

        public uint ID;
        public short ArgNum;
        public string Content = "";

        public PbError.ErrorType unpack(PbReadBuf srcBuf, uint cutVer, PbStack stack)
        {
            var error = srcBuf.readUInt32(out ID);
            if (error == 0)
                error = srcBuf.readInt16(out ArgNum);
            return error != 0 ? error : srcBuf.readString(out Content, MostBytes);
        }
    }

    sealed class Source(string folder) : TableSource
    {
        public override byte[]? Load(string fileName) => Assets.Load<byte[]>($"Config/{folder}/{fileName}");

        public override void Fatal(string message, params object?[] args) => Warning(message, args);

        public override void EditorFatal(string message, params object?[] args) => Warning(message, args);

        public override void Warning(string message, params object?[] args) => BLogger.Warning(message, args!);
    }

    Dictionary<int, ScriptTextConfig>? m_TextConfigs;
    bool m_english;

    public bool English
    {
        get => m_english;
        set => (m_english, m_TextConfigs) = (value, null);
    }

    /// <summary>The texts have changed.</summary>
    public void Forget() => m_TextConfigs = null;

    Dictionary<int, ScriptTextConfig> Load()
    {
        var texts = new Dictionary<int, ScriptTextConfig>();
        var rows = new Source(English ? "ResBin_en" : "ResBin").Read<ScriptTextConfig>("StartupTextConfig");
        foreach (var row in rows ?? [])
            texts[(int)row.ID] = row;
        if (rows != null)
            return texts;
        BLogger.Warning("read startup text config failed");
        // all that can be said without any content
        texts[(int)StartupTextDefine.ID_STARTUP_CONFIG_FAILED] = new()
        {
            ArgNum = 1,
            Content = English ? "The game's files are missing or damaged: {0}" : "游戏文件缺失或损坏：{0}",
        };
        return texts;
    }

    /// <summary>Empty for a text that does not exist, or that takes another number of arguments.</summary>
    public string GetText(StartupTextDefine id, params object[] args) =>
        (m_TextConfigs ??= Load()).TryGetValue((int)id, out var row) && row.ArgNum == args.Length
            ? string.Format(CultureInfo.InvariantCulture, row.Content, args).Replace("\\n", "\n")
            : "";

    /// <summary>The same for faults, which must be told also where there are no texts.</summary>
    public string Tell(StartupTextDefine id, params object[] args) =>
        GetText(id, args) is { Length: > 0 } told ? told : string.Join(' ', [(int)id, .. args]);
}
