namespace GameLogic;

public sealed class ElementTeamNetMgr : NetModule<ElementTeamNetMgr>
{
    static ElementTeamDataMgr Data => ElementTeamDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyElementTeamData>(Data.HandleElementTeamData);
        On<CSNotifyElementTeamGroupData>(Data.HandleElementTeamGroupData);
        On<CSElementTeamRestartRes>(HandleRestart);
        On<CSNotifyElementTeamRankChange>(change => GameEvent.Get<IBattleUI>().OnElementTeamRankChgEvent(change));
    }

    /// <summary>Answered by a push.</summary>
    public void ElementTeamGetFirstGroupReq(int towerId) => Request(new CSElementTeamGetFirstGroupReq { TowerID = (uint)towerId });

    public void BuyElementTeamBattleCountReq() => Request(new CSBuyElementTeamBattleCountReq());

    public void ElementTeamReRandSkillReq(uint gid) =>
        Request(new CSElementTeamReRandSkillReq { EventGID = gid }, res =>
            GameEvent
                .Get<IBattleUI>()
                .RefreshElementTeamQuickSkill(res.EventData.EventGID, res.EventData.SkillCount, res.EventData.SkillList, res.ReRandNum)
        );

    public void ElementTeamConfirmSkillReq(uint gid) =>
        Request(new CSElementTeamConfirmSkillReq { EventGID = gid }, _ => GameEvent.Get<IBattleUI>().CloseElementTeamQuickSkill());

    public void ElementTeamRestartReq(uint gid) => Request(new CSElementTeamRestartReq { EventGID = gid });

    /// <summary>Whoever leads decides for his partner, too.</summary>
    static void HandleRestart(CSElementTeamRestartRes res)
    {
        if (res.Result.Ret == 0)
            GameEvent.Get<IBattleUI>().CloseElementTeamQuickSkill();
    }
}
