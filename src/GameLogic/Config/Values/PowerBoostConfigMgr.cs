namespace GameLogic;

/// <summary>Hints on how to grow stronger.</summary>
public sealed class PowerBoostConfigMgr : Singleton<PowerBoostConfigMgr>
{
    readonly ResList<PowerBoostGuide> m_powerBoostGuideLst = new();

    /// <summary>Whoever asks leaves out the closed functions.</summary>
    public List<PowerBoostGuide> GetPowerBoostGuideLst() => m_powerBoostGuideLst.Data;
}
