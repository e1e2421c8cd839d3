namespace GameLogic;

/// <summary>How far the player has come in the cellar of the five elements.</summary>
public sealed class FiveElementCellarInfo
{
    public int CurLayer { get; private set; } = 1;

    /// <summary>Chisels: each turns a slab.</summary>
    public int HeZuiChuCount { get; private set; }

    /// <summary>The slabs lie face down; before, all of them are shown.</summary>
    public bool IsStartExplore { get; private set; }
    public int CurBossID { get; private set; }
    public string CurBossName { get; private set; } = "";
    public WXDungeonBossStateGroup BossState { get; private set; }
    public bool IsRecFinalReward { get; private set; }

    /// <summary>The slabs are being laid anew: nothing can be touched.</summary>
    public bool IsPlayingShuffleAnim { get; set; }

    public void UpdateInfo(CSNotifyWXDungeonFloorData data)
    {
        (CurLayer, HeZuiChuCount, IsStartExplore) = (data.CurrFloorID, data.HeZuiChu, data.IsExplore == 1);
        (BossState, IsRecFinalReward) = ((WXDungeonBossStateGroup)data.BossState, data.IsAwardFinalBoss == 1);
    }

    public void UpdateInfo(CSNotifyWXDungeonFloorShowData data) => (CurBossID, CurBossName) = (data.BossID, data.BossDesc);
}
