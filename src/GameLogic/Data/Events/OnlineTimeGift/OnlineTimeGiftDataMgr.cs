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

    static State S => PerRole<State>.Now;

    public void Update(CSNotifyNewbieOnlineActCfg cfg) => S.Gifts = cfg;

    public void Update(CSNewbieOnlineActDataRes state)
    {
        S.Now = state;
        S.NextAt = state.Countdown > 0 ? TimeUtil.GetServerSeconds() + state.Countdown : 0;
        GameEvent.Get<IOnlineTimeGiftUI>().OnOnlineTimeDataChange();
    }

    /// <summary>The server knows how long he has been here: it is asked when another gift should have opened.</summary>
    public override void OnUpdate()
    {
        if (S.NextAt == 0 || TimeUtil.GetServerSeconds() < S.NextAt)
            return;
        S.NextAt = 0;
        OnlineTimeGiftNetMgr.Instance.NewbieOnlineActDataReq(quiet: true);
    }

    public long NextAt => S.NextAt;
    public uint UnLockCnt => S.Now.UnLockCnt;
    public uint RecvCnt => S.Now.RecvCnt;
    public IEnumerable<CSNewbieOnlineActCfgEntry> Gifts => S.Gifts.CfgList.Take((int)S.Gifts.CfgCnt);

    public bool IsHaveAward() => S.Now.UnLockCnt > S.Now.RecvCnt;

    public bool IsGetAllAward() => S.Now.RecvCnt >= S.Gifts.CfgCnt;
}
