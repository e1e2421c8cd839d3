namespace GameLogic;

/// <summary>What the player can do with the chosen chapter.</summary>
public sealed partial class MainLevelPage
{
    static int UnlockedAt(LevelDifficultType difficult) => ActorHelper.GetCurUnlockChapterID(difficult, ChapterType.CHAPTER_TYPE_NORMAL);

    // ---- start
    void OnClickEnterBtn()
    {
        if (Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP))
            return;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundClickBattleStart);
        var saved = Saved;
        (saved.LastSelectChapterID, saved.LastSelectDifficult) = (m_selectChapterID, (int)m_selectDifficultType);
        saved.Save();
        if (Chapter is not { } chapter || chapter.StartCostStma != 0 && Ui.Lacks(CurrencyType.CURRENCY_STMA, chapter.StartCostStma))
            return;
        if (
            m_selectDifficultType == Hell
            && HellLevelCfgMgr.Instance.GetHellDifficultTypeCfg(RedoubleCnt) is { } way
            && (Ui.Lacks((uint)way.CostItemID, way.CostItemCnt) || Ui.Lacks((CurrencyType)way.CostMoneyType, way.CostMoneyCnt))
        )
            return;
        if (m_selectDifficultType != Normal || m_selectChapterID == UnlockedAt(Normal))
        {
            Start();
            return;
        }
        var param = new ButtonTipTitleConfirmUIParam
        {
            m_title = Ui.GetText(ID_LABEL_CHALLENGE_TITLE),
            m_content = Ui.GetText(ID_LABEL_NOT_NEW_CHAPTER),
        };
        param.SetClickAction(1, Start);
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }

    void Start() => LevelNetMsgMgr.Instance.StartChapterReq(m_selectChapterID, m_selectDifficultType);

    // ---- another chapter or difficulty
    void OnClickInfoBtn() => OnClickSelectChapterBtn();

    void OnClickSelectChapterBtn()
    {
        Ui.Open<SelectChapterUI>(window => window.InitUI(m_selectChapterID, m_selectDifficultType));
        var saved = Saved;
        if (m_selectChapterID < 2 || saved.IsClickChapterIconAfterUnlockFisChapter == 1)
            return;
        saved.IsClickChapterIconAfterUnlockFisChapter = 1;
        saved.Save();
        RefreshLater();
    }

    /// <summary>The chapters of the story that the player may enter.</summary>
    static List<ChapterConfig> GetChapterInfoWithoutGuide(LevelDifficultType difficult) =>
        SelectChapterUI.Story(difficult).FindAll(row => ActorHelper.CheckChapterUnlock(row.ChapterID, difficult));

    internal void OnClickDiffcultBtn(LevelDifficultType target)
    {
        if (
            target == m_selectDifficultType
            || target != Normal && !Game.IsOpen(target == Elite ? FuncType.FUNC_TYPE_LV_ELITE : FuncType.FUNC_TYPE_LV_HELL, tip: true)
        )
            return;
        if (GetChapterInfoWithoutGuide(target) is [.., var newest])
            ChapterChange.Ask(newest.ChapterID, m_selectDifficultType, target);
        else
            Ui.Open<SelectChapterUI>(window => window.InitUI(0, target)); // the first one says what it asks for
    }

    // ---- rewards without a fight
    void OnClickSaoDangBtn()
    {
        if (Game.Me is not { } me)
            return;
        if (LevelCfgMgr.Instance.GetChapterCfg(me.GetSaoDangChapter(m_selectDifficultType), m_selectDifficultType) is not { } chapter)
        {
            Ui.Tip(ID_LABEL_SAODANG_SAODANGLOCKTIP);
            return;
        }
        if (Ui.Refuse(me.Stma < chapter.StartCostStma, ID_LABEL_SAODANG_STARMENOUGH))
            return;
        var adverts = AdDataMgr.Instance;
        if (adverts.GetAdConfigDataEntry(AdType.AD_TYPE_SAODANG) is { } advert && adverts.CanShowAd(AdType.AD_TYPE_SAODANG))
            OfferAdvert(chapter, advert);
        else if (Saved.IsClickSaoDangBtn == 0)
            Ui.Confirm($"{CostOf(chapter)}\n{Ui.GetText(ID_LABEL_SAODANG_TIP)}", () => Sweep(chapter));
        else
            Sweep(chapter);
    }

    /// <summary>Whoever has done it once knows what it costs.</summary>
    void Sweep(ChapterConfig chapter)
    {
        var saved = Saved;
        if (saved.IsClickSaoDangBtn == 0)
        {
            saved.IsClickSaoDangBtn = 1;
            saved.Save();
            m_goSaoDaoFirstTip.Show(false);
        }
        SaoDangDataMgr.Instance.Sweep(chapter, 1);
    }

    static string CostOf(ChapterConfig chapter) =>
        Ui.GetText(ID_LABEL_SAODANG_COST, chapter.StartCostStma, UICommonCfg.GetCurrencyName(CurrencyType.CURRENCY_STMA), chapter.Name);

    /// <summary>An advert pays for a sweep, or the player does.</summary>
    void OfferAdvert(ChapterConfig chapter, CSAdConfigEntry advert)
    {
        int left = AdDataMgr.Instance.GetADRemainCnt(AdType.AD_TYPE_SAODANG);
        var param = new ButtonTipTitleConfirmUIParam
        {
            m_content = CostOf(chapter) + Ui.GetText(ID_LABEL_AD_SAODANG),
            m_arrBtnName = [Ui.GetText(ID_LABEL_AD_FREE), Ui.GetText(ID_LABEL_COMM_CONFIRM), null],
            m_arrBtnIcon = ["yy_btn_002", "Com_btn_002", null],
            m_arrBtnOutLineColor = ["008bb1", null, null],
            m_arrExtraImg = ["guanggao_image_03", null, null],
            m_arrExtraText = [Ui.GetText(ID_LABEL_AD_LEFT_TIME_TODAY, left), null, null],
            m_isGray = [left < 1, false, false],
        };
        param.SetClickAction(0, () =>
        {
            if (
                Ui.Refuse(left < 1, ID_LABEL_AD_TOMO_COMEW)
                || Ui.Refuse((Game.Me?.Stma ?? 0) < advert.ActiveParam[0], ID_LABEL_SAODANG_STARMENOUGH)
            )
                return;
            SaoDangDataMgr.Instance.ClearSaoDang();
            var extra = new DJsonData();
            extra.AddDictData("Extra", $"{(int)AdType.AD_TYPE_SAODANG}");
            extra.AddDictData("Param1", chapter.ChapterID);
            extra.AddDictData("Param2", chapter.Difficult);
            AdDataMgr.Instance.ShowAd(AdType.AD_TYPE_SAODANG, DJson.Serialize(extra) ?? "", false);
        });
        param.SetClickAction(1, () => Sweep(chapter));
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }

    // ---- the player comes from elsewhere
    /// <summary>To the normal chapter of the number that the elite has come to: that one is passed for certain.</summary>
    public void JumpSaoDangUI()
    {
        if (Team.IsInTeam())
            return;
        if (m_selectDifficultType != Normal)
            Choose(UnlockedAt(Elite), Normal);
        if (LevelCfgMgr.Instance.GetChapterCfg(m_selectChapterID, Normal)?.IsCanSaoDang == 1)
            OnClickSaoDangBtn();
    }

    public void JumpHuntExpUI()
    {
        if (GuaJiDataMgr.Instance.GetGuaJiBtnIsOpen())
            Ui.Open<GuaJiAwardUI>();
    }

    public void JumpBattleDiff() => Choose(UnlockedAt(Elite), Elite);

    /// <summary>At once, without asking the server.</summary>
    void Choose(int chapter, LevelDifficultType difficult)
    {
        if (LevelCfgMgr.Instance.GetChapterCfg(chapter, difficult) == null)
            return;
        Choice.ChangeSelectChpater(chapter, difficult, 0);
        (m_selectChapterID, m_selectDifficultType) = (chapter, difficult);
    }
}
