namespace GameBase;

public enum AssetUpdateType
{
    UPDATE_NONE = 0,
    UPDATE_ASSET = 1,
    UPDATE_PROGRAME = 2,
    UPDATE_ERROR = 3,
    UPDATE_REPAIR_CLIENT = 4,
}

/// <summary>What the content server says of a version.</summary>
public sealed class AssetVerInfo
{
    public string? m_name,
        m_assetUrl,
        m_version,
        m_err,
        m_progUrl,
        m_help;
    public AssetUpdateType m_updateType;
    public int m_progSize;

    /// <summary>What has another type than expected counts as missing.</summary>
    public static AssetVerInfo Read(DJsonData json)
    {
        string? Text(string key) => json.GetDataByKey<object>(key) as string;
        json.TryGetInt("update", out int update);
        var info = new AssetVerInfo
        {
            m_name = Text("name"),
            m_assetUrl = Text("asseturl"),
            m_version = Text("version"),
            m_updateType = (AssetUpdateType)update,
        };
        if (info.m_updateType is AssetUpdateType.UPDATE_PROGRAME or AssetUpdateType.UPDATE_ERROR)
            info.m_err = Text("err");
        if (info.m_updateType != AssetUpdateType.UPDATE_PROGRAME)
            return info;
        json.TryGetInt("prog_size", out info.m_progSize);
        (info.m_progUrl, info.m_help) = (Text("prog_url"), Text("prog_help"));
        return info;
    }
}

/// <summary>
/// Some worlds play another version of the content than all others.
/// Choosing such a world downloads that version at the next start.
/// </summary>
public static class TavexStartParamData
{
    const string GrayVersion = "gray-version";

    public static void StartWith(AssetVerInfo version) => Keep(version.m_assetUrl);

    /// <summary>Where that version lies; null for an ordinary start. It is told once.</summary>
    public static string? Take()
    {
        string? address = Prefs.Get(GrayVersion);
        if (address != null)
            Keep(null);
        return address;
    }

    static void Keep(string? address)
    {
        Prefs.Set(GrayVersion, address);
        Prefs.Save();
    }
}
