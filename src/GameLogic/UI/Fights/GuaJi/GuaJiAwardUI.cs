namespace GameLogic;

/// <summary>What the role earned while the player was away, and what it earns an hour.</summary>
public sealed partial class GuaJiAwardUI() : StallWindow(Mood.Moonrise, new())
{
    static GuaJiDataMgr Idle => GuaJiDataMgr.Instance;

    static float Param(FuncIdDef id) => ParamConfigMgr.Instance.GetFloatParam(id);

    protected override void RegisterEvent() =>
        RefreshOn(
            ICommUI_Event.UpdataGuaJiData,
            IActorLogicEvent_Event.OnMainPlayerExtraSTMAChange,
            IActorLogicEvent_Event.OnMainPlayerLevelDataChange
        );

    public override void Refresh()
    {
        if (Idle.GetCSGuaJiData() is not { } data || Game.Me is not { } me)
            return;
        ShowRates(me);
        m_rewards.FillAwards(data.BootyList);
        m_textEmpty.Show(data.BootyList.AwardItemCnt == 0);
        int least = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.StmaExchangeBootyMinNum);
        m_textExtraSTMA.Set(
            Idle.CanExchangeExtraStma()
                ? UiCaptions.Translate($"额外体力 {me.ExtraStma}|Spare stamina {me.ExtraStma}")
                : UiCaptions.Translate($"额外体力 {me.ExtraStma}，满{least}出发|Spare stamina {me.ExtraStma}, needs {least}")
        );
        m_dotTravel.Show(Idle.CanExchangeExtraStma());
        long most = (long)Param(FuncIdDef.GuaJiMaxTime),
            end = data.LastFetchTime + most;
        m_textHangUpTime.CountDown(end, left => Away(most - left), () => m_textHangUpTime.Set(Away(most)));
        string Away(long time) => $"{TimeLeft.Hours(time)} / {TimeLeft.Hours(most)}";
        long next = NextClaim;
        bool ready = next <= TimeUtil.GetServerSeconds();
        Say(
            UiCaptions.Translate(
                data.BootyList.AwardItemCnt > 0
                    ? "我睡着的时候，\n好像也没闲着。|Even asleep\nI seem to have been busy."
                    : "刚躺下。\n钱也刚躺下。|I have only just lain down.\nSo has the money."
            )
        );
        m_btnRecieve.Gray(!ready);
        m_dot.Show(ready && data.BootyList.AwardItemCnt > 0);
        m_textCanNotGet.Show(!ready);
        m_textCanNotGet.CountDown(ready ? null : next, TimeLeft.Hours, RefreshLater);
    }

    static long NextClaim => (Idle.GetCSGuaJiData()?.LastFetchTime ?? 0) + (long)Math.Ceiling(Param(FuncIdDef.GuaJiFetchAwardInterval));

    void ShowRates(PlayerData me)
    {
        double more = 1 + Math.Round(me.AttrData.GuaJiRewardRatio, 4); // a float is a hair too small for whole numbers
        int chapter = me.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL);
        m_textGoldGet.Set(
            ID_LABEL_GUAJI_RGB,
            $"+{(long)(more * (LevelCfgMgr.Instance.GetChapterCfg(chapter, LevelDifficultType.DifficultNormal)?.GuaJiGoldValue ?? 0))}"
        );
        m_textXiuWeiGet.Set(
            ID_LABEL_GUAJI_RGB,
            $"+{(long)(more * (PlayerExpConfigMgr.Instance.GetPlayerExpConfigSafely(me.Level)?.GuaJiXiuWei ?? 0))}"
        );
    }

    void OnClickRecieveBtn()
    {
        if (!Ui.Refuse(NextClaim > TimeUtil.GetServerSeconds(), ID_LABEL_GUAJI_CAN_NOT_GET_REWARD))
            Idle.ReqFetchGuaJiAward();
    }

    void OnClickYouLiBtn()
    {
        if (
            !Ui.Refuse(
                !Idle.CanExchangeExtraStma(),
                ID_TIPS_EXTRA_STMA_NOT_ENOUGH,
                ParamConfigMgr.Instance.GetIntParam(FuncIdDef.StmaExchangeBootyMinNum)
            )
        )
            Idle.ExchangeExtraStmaReq();
    }

    void OnClickInfoBtn() => Ui.Open<GuaJiExplainUI>();
}
