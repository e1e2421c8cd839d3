namespace GameLogic;

public sealed class ShouWeiShanJiNetMgr : NetModule<ShouWeiShanJiNetMgr>
{
    static ShouWeiShanJiDataMgr Data => ShouWeiShanJiDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyGuardBlitzCfg>(Data.UpdtaShouWeiShanJiCfg);
        On<CSNotifyGuardBlitzData>(Data.UpdtaShouWeiShanJiData);
    }

    public void ShowWeiTodayFirstClickReq() => Request(new CSGuardBlitzClickReq());

    public void ShowWeiGetScoreRewardReq(uint id, bool isAll) =>
        Request(new CSGuardBlitzScoreAwardReq { ID = id, IsAll = (byte)(isAll ? 1 : 0) });

    public void ShowWeiGetBaoKuRewardReq(uint id) => Request(new CSGuardBlitzTreasuryAwardReq { ID = id });

    /// <summary>And into the fight.</summary>
    public void GuardBlitzChangeDifficultReq(int difficult) =>
        Request(new CSGuardBlitzChangeDifficultReq { Difficult = difficult }, _ =>
            LevelNetMsgMgr.Instance.StartChapterReq(LevelCfgMgr.Instance.GuardBlitzChapterID, LevelCfgMgr.Instance.GuardBlitzChapterDifType)
        );
}
