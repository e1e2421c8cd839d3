namespace GameLogic;

/// <summary>Limits of friendship; all 0 without a row.</summary>
public sealed class FriendCfgMgr : Singleton<FriendCfgMgr>
{
    readonly FriendConfig? m_friendConfig = ResBinUtil.ReadOneConfig<FriendConfig>();

    public FriendConfig? GetFriendConfig() => m_friendConfig;

    public uint GetSendMaxCnt() => m_friendConfig?.DailyTiLiCntLimit ?? 0;

    public uint GetMaxGetTiLi() => m_friendConfig?.DailyTiLiMaxCnt ?? 0;

    public uint GetMaxSendTiLiCnt() => m_friendConfig?.SendOnePlayerTiLiLimit ?? 0;

    public uint GetSendTiLiVal() => m_friendConfig?.SendTiLiVal ?? 0;

    /// <summary>The column counts what one side may ask for; the other side may ask as often.</summary>
    public uint GetFriendMaxLimitCnt() => 2 * (m_friendConfig?.FriendCntLimit ?? 0);

    public uint GetBlackMaxLimitCnt() => m_friendConfig?.BlackCntLimit ?? 0;
}
