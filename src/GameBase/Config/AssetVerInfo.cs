namespace GameBase;

public enum AssetUpdateType { UPDATE_NONE = 0, UPDATE_ASSET = 1, UPDATE_PROGRAME = 2, UPDATE_ERROR = 3, UPDATE_REPAIR_CLIENT = 4 }

/// <summary>What the content server says of a version.</summary>
public sealed class AssetVerInfo
{
    public string? m_name, m_assetUrl, m_version, m_err, m_progUrl, m_help;
    public AssetUpdateType m_updateType;
    public int m_progSize;
}

/// <summary>With these the login reopens the start scene for a staged update.</summary>
public static class TavexStartParamData
{
    public static bool fromGrayUpdate;
    public static AssetVerInfo? grayVerInfo;
}
