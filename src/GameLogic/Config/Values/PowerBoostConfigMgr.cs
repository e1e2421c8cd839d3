namespace GameLogic;

/// <summary>Hints on how to grow stronger.</summary>
public sealed class PowerBoostConfigMgr : Singleton<PowerBoostConfigMgr>
{
    readonly ResList<PowerBoostGuide> m_powerBoostGuideLst = new();

    public List<PowerBoostGuide> GetPowerBoostGuideLst() => m_powerBoostGuideLst.Data;
    /// <summary>Whoever asks leaves out the closed functions.</summary>
    public List<PowerBoostGuide> GetPowerBoostGuideOpenLst() => m_powerBoostGuideLst.Data;
}
