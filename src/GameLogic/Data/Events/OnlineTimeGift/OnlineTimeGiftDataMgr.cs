namespace GameLogic;

/// <summary>Gifts for staying a while: they open one after the other, and are taken in that order.</summary>
public sealed class OnlineTimeGiftDataMgr : BaseLogicSys<OnlineTimeGiftDataMgr>
{
    sealed class State
    {
        public CSNotifyNewbieOnlineActCfg Gifts = new();
        public CSNewbieOnlineActDataRes Now = new();

        /// <summary>When the next one opens; 0: none does.</summary>
        public long NextAt;
    }

    static State Current => PerRole<State>.Now;

    public void Update(CSNotifyNewbieOnlineActCfg cfg) => Current.Gifts = cfg;

    public void Update(CSNewbieOnlineActDataRes state)
    {
        Current.Now = state;
        Current.NextAt = state.Countdown > 0 ? TimeUtil.GetServerSeconds() + state.Countdown : 0;
        GameEvent.Get<IOnlineTimeGiftUI>().OnOnlineTimeDataChange();
    }

    /// <summary>The server knows how long he has been here: it is asked when another gift should have opened.</summary>
    public override void OnUpdate()
    {
        if (Current.NextAt == 0 || TimeUtil.GetServerSeconds() < Current.NextAt)
            return;
        Current.NextAt = 0;
        OnlineTimeGiftNetMgr.Instance.NewbieOnlineActDataReq(quiet: true);
    }

    public long NextAt => Current.NextAt;
    public uint UnLockCnt => Current.Now.UnLockCnt;
    public uint RecvCnt => Current.Now.RecvCnt;
    public IEnumerable<CSNewbieOnlineActCfgEntry> Gifts => Current.Gifts.CfgList.Take((int)Current.Gifts.CfgCnt);

    public bool IsHaveAward() => Current.Now.UnLockCnt > Current.Now.RecvCnt;

    public bool IsGetAllAward() => Current.Now.RecvCnt >= Current.Gifts.CfgCnt;
}
