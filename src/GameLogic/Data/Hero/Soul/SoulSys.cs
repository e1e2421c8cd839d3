namespace GameLogic;

/// <summary>Souls that are fed to mounts, wings, spirit roots and sacred beasts.</summary>
public sealed class SoulSys : BaseLogicSys<SoulSys>
{
    readonly SoulDataMgr m_data = new();

    public override bool OnInit()
    {
        m_data.OnInit();
        return true;
    }

    public SoulDataMgr GetDataMgr() => m_data;

    /// <summary>Who takes souls: the level that limits them, and the limit of awakened ones where it is another.</summary>
    public Dictionary<ResSoulType, (Func<uint> Level, Func<uint?>? Awakened)> Takers { get; } = [];

    /// <summary>0: it takes nothing.</summary>
    public int GetLimit(SoulBaseConfig soul)
    {
        if (!Takers.TryGetValue((ResSoulType)soul.SoulType, out var taker))
            return 0;
        return (soul.IsAwakeSoul > 0 ? (int?)taker.Awakened?.Invoke() : null)
            ?? SoulCfgMgr.Instance.GetSoulItemLimitCnt(soul.SoulID, (int)taker.Level());
    }

    public bool IsCntLimit(int soulId) =>
        SoulCfgMgr.Instance.GetSoulBaseCfg(soulId) is not { } soul || m_data.GetSoulUsedItemCnt(soulId) >= GetLimit(soul);

    public bool CheckSoulCanUp(SoulBaseConfig row) => !IsCntLimit(row.SoulID) && ActorHelper.GetItemNum((uint)row.ItemID) > 0;
}

public sealed class SoulDataMgr
{
    sealed class State
    {
        public readonly KeyedList<int, CSSoulEntry> Souls = new(soul => soul.SoulID);
    }

    static State Current => PerRole<State>.Now;

    public void OnInit() =>
        Net.On<CSNotifySoulData>(data =>
        {
            Current.Souls.Update(data.IsTotal == 1, data.SoulList);
            GameEvent.Get<ISoulLogic>().OnSoulDataChange();
        });

    public CSSoulEntry? GetSoulData(int soulId) => Current.Souls[soulId];

    public int GetSoulUsedItemCnt(int soulId) => Current.Souls[soulId]?.UsedItemCnt ?? 0;
}

public sealed class SoulNetMsgMgr : Singleton<SoulNetMsgMgr>
{
    public void SoulUseItemReq(int SoulID, int ItemCnt) => Net.Request(new CSSoulUseItemReq { SoulID = SoulID, ItemCnt = ItemCnt });

    public void SoulUseAllReq(ResSoulType SoulType) => Net.Request(new CSSoulUseAllReq { SoulType = (int)SoulType });
}
