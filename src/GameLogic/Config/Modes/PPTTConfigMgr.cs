/*
 * Picks the background and monster models of the totem game by matching a row's ChannelName with
 * the current platform name. Without a matching row the background path is empty and monsters keep
 * their models.
 */
namespace GameLogic;

/// <summary>How the totem game looks in this edition.</summary>
public sealed class PPTTConfigMgr : Singleton<PPTTConfigMgr>
{
    readonly ResDictionary<uint, PPTTMapDisplayConfig> m_ppttMapDisplayCfg = new(row => row.ID);
    /// <summary>
    /// GetReplaceModelID takes the first row of the platform and searches its pairs for the
    /// original model. When the row or the pair is missing, the id passed in comes back unchanged.
    /// </summary>
    readonly ResDictionary<uint, PPTTMonsterDisplayConfig> m_ppttMonsterDisplayCfg = new(row => row.ID);
    readonly ResList<PPTTInitAttrValueConfig> m_ppttAttrList = new();

    public List<PPTTInitAttrValueConfig> GetInitAttr() => m_ppttAttrList.Data;

    public string GetPPTTMapImgPathName() =>
        m_ppttMapDisplayCfg.RawList.Find(row => row.ChannelName == BaseConfigInfo.PlatformName) is { } row
            ? $"{BaseConfigInfo.PPTTBattleBgImgUrl}/{row.BattelBgImgPath}"
            : "";

    /// <summary>Some editions show another model in place of a monster's own.</summary>
    public uint GetReplaceModelID(uint originalID) =>
        m_ppttMonsterDisplayCfg
            .RawList.Find(row => row.ChannelName == BaseConfigInfo.PlatformName)
            ?.ReplaceDatas.FirstOrDefault(pair => pair.OriginModelID == originalID)
            ?.LatestModelID
        ?? originalID;
}
