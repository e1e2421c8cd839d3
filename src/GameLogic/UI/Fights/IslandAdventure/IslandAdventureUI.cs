using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class IslandAdventureUIController : UiController
{
    public override void RegUIMessage()
    {
        Fights(
            ChapterType.CHAPTER_TYPE_ISLAND_ADVENTURE,
            () => Ui.Open<IslandAdventureMainUI>(),
            res => Ui.Open<IslandAdventureResultPage>(window => window.InitUI(res)),
            Mood.Tide
        );
        On(IIslandAdventureUI_Event.ShowIslandAdventureMainUI, () => Ui.Open<IslandAdventureMainUI>());
        On(IIslandAdventureUI_Event.ShowIslandAdventureAwardUI, page => Ui.Open<IslandAdventureAwardUI>(window => window.Init(page)));
        On(IIslandAdventureUI_Event.ShowIslandAdventureRuleUI, page =>
            Ui.ShowRule(page == 0 ? ID_LABEL_ISLAND_ADVENTURE_GAME_RULE : ID_LABEL_ISLAND_ADVENTURE_AWARD_RULE)
        );
        On(IIslandAdventureUI_Event.ShowSkillSelectUI, IslandAdventureDataMgr.Instance.UpdateSkillUIData);
        On(IIslandAdventureUI_Event.ShowWeaponSelectUI, IslandAdventureDataMgr.Instance.UpdateWeaponUIData);
    }
}

/// <summary>The hero before the water.</summary>
public sealed partial class IslandAdventureMainUI() : SceneWindow(Mood.Tide, GoldAndDiamonds)
{
    const float Size = 0.85f;

    static IslandAdventureDataMgr Data => IslandAdventureDataMgr.Instance;
    static IIslandAdventureUI Windows => GameEvent.Get<IIslandAdventureUI>();

    protected override void RegisterEvent() => RefreshOn(IIslandAdventureUI_Event.UpdateIslandAdventureData);

    protected override void OnCreate()
    {
        m_stage.m_goPower.Show(false);
        m_stage.SetSelf("", Size);
    }

    public override void Refresh()
    {
        m_stage.SetWays(
            new("chest", Translate("奖励|Prizes"), () => Windows.ShowIslandAdventureAwardUI(0), Data.CheckScoreAwardCanGet()),
            new("quest", Translate("规则|Rules"), () => Windows.ShowIslandAdventureRuleUI(0))
        );
        m_today.Set("hourglass", Translate("今日最高|Best today"), $"{Data.Today}");
        m_best.Set("star", Translate("历史最高|Best ever"), $"{Data.IslandAdventureData?.MaxScore ?? 0}");
        m_awards.FillAwards(Data.Shore?.BootyList);
        m_textChallengeCount.Set(string.Format(Translate("今日还可出发{0}次|Runs left today: {0}"), Data.RunsLeft));
        m_dot.Show(Data.RunsLeft > 0);
    }

    void OnClickBattleBtn()
    {
        if (Data.IslandAdventureData is not { } own)
            return;
        if (Data.RunsLeft > 0)
            LevelNetMsgMgr.Instance.StartChapterReq(
                Param(IslandAdventureParamIdDef.ISLANDAD_VENTURE_CHAPTERID),
                LevelDifficultType.DifficultNormal
            );
        else
            Buy(own.BuyBattleNum, Param(IslandAdventureParamIdDef.ISLANDAD_VENTURE_BUY_BATTLE_NUM));
    }

    static int Param(IslandAdventureParamIdDef id) => IslandAdventureCfgMgr.Instance.GetIntParam(id);

    static void Buy(int bought, int most)
    {
        if (
            Ui.Refuse(bought >= most, ID_LABEL_WORLD_BOSS_BUY_LIMIT)
            || LadderPriceCfgMgr.Instance.GetLadderPriceCfg(Param(IslandAdventureParamIdDef.ISLANDAD_VENTURE_BUY_BATTLE_ID), bought + 1)
                is not { } price
        )
            return;
        var money = (CurrencyType)price.CurrencyType;
        Ui.Confirm(
            Ui.GetText(ID_LABEL_PPTT_BUY_TIPS, price.CurrencyNum, UICommonCfg.GetCurrencyIconName(money, isRichText: true), most - bought),
            () =>
            {
                if (!Ui.Lacks(money, price.CurrencyNum))
                    IslandAdventureNetMgr.Instance.IslandAdventureBattleCountReq();
            }
        );
    }
}

/// <summary>What the best run of the day may take, and what lies on the shore for whoever has come far in the story.</summary>
public sealed partial class IslandAdventureAwardUI : PanelWindow
{
    static IslandAdventureDataMgr Data => IslandAdventureDataMgr.Instance;

    int m_curTab;

    public void Init(int page)
    {
        m_tabs.Chosen = page;
        Choose(page);
    }

    void Choose(int page)
    {
        if (m_curTab == page)
            return;
        m_curTab = page;
        RefreshLater();
    }

    protected override void RegisterEvent() => RefreshOn(IIslandAdventureUI_Event.UpdateIslandAdventureData);

    public override void Refresh()
    {
        m_tabs.SetTabs([Translate("今日得分|Points"), Translate("岸上的东西|The Shore")], Choose, i =>
            i == 0 && Data.CheckScoreAwardCanGet()
        );
        m_textIntegral.Set(
            m_curTab == 0 ? Ui.GetText(ID_LABEL_SHOUWEISHANJI_TODAY_SCORE, Data.Today) : Ui.GetText(ID_LABEL_ISLAND_ADVENTURE_AWARD_RULE)
        );
        m_goFoot.Show(m_curTab == 0);
        m_btnGetAll.Gray(!Data.CheckScoreAwardCanGet());
        if (m_curTab == 0)
            m_rows.Fill(Data.IslandAdventureScoreAwardCfgLst, (row, award) => row.Draw(
                    $"{award.NeedDailyMaxScore}",
                    award.BootyList,
                    Data.CheckScoreAwardIsGotById(award.ID) ? null
                        : award.NeedDailyMaxScore <= Data.Today ? new(ID_LABEL_PPTT_GET_REWARD, Dot: true)
                        : new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                    () => IslandAdventureNetMgr.Instance.IslandAdventureScoreAwardReq(award.ID, false),
                    award.Desc
                ));
        else
            m_rows.Fill(Data.IslandAdventureFinAwardCfgLst, (row, award) =>
            {
                row.Draw(
                    $"{award.FinChapterID}",
                    award.BootyList,
                    new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                    () => { },
                    Ui.GetText(
                        ID_LABEL_PPTT_TEXT_16,
                        LevelCfgMgr.Instance.GetChapterCfg((int)award.FinChapterID, LevelDifficultType.DifficultNormal)?.Name ?? ""
                    ),
                    prize: award == Data.Shore
                );
                row.m_claim.Show(false);
            });
    }

    void OnClickGetAllBtn()
    {
        if (Data.CheckScoreAwardCanGet())
            IslandAdventureNetMgr.Instance.IslandAdventureScoreAwardReq(0, true);
    }
}

/// <summary>Something to take along. The run waits.</summary>
public abstract partial class IslandPickUI() : StallWindow(Mood.Tide, new(3222)), ISkillChoice
{
    uint m_operId;
    uint[] m_ids = [];

    public override bool HoldsNews => true;

    public override ModalType GetModalType() => ModalType.NormalType;

    protected abstract void Draw(IslandPickCard card, uint id);

    protected override void OnCreate()
    {
        GameEvent.Get<IBattleLogic>().BreakTouchMove();
        Own(Ui.PauseBattle());
        Say(Translate("海里漂来的，不用还。|The sea brought it.\nNobody wants it back."));
    }

    public void Init(uint operId, IReadOnlyList<uint> ids)
    {
        (m_operId, m_ids) = (operId, [.. ids]);
        m_cards.Fill(m_ids, (card, id, i) =>
        {
            Draw(card, id);
            card.Click(() => Choose(i));
        });
    }

    public void Choose(int which)
    {
        BattleCoreSys.Instance.SelectRandomSkill(m_operId, (int)m_ids[which]);
        Close();
    }

    /// <summary>However it was closed, the next one may come.</summary>
    protected override void OnDestroy() => IslandAdventureDataMgr.Instance.ShowNextSelectUI();
}

/// <summary>One of them is taken, whichever it is.</summary>
public sealed partial class IslandAdvSelectSkillUI : IslandPickUI
{
    protected override void OnCreate()
    {
        base.OnCreate();
        HideClose();
    }

    public override bool Back() => true;

    protected override void Draw(IslandPickCard card, uint id)
    {
        if (SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(id) is { } row)
            card.Set(SkillConfigMgr.Instance.GetRandomSkillLibIconName(row), ColorQuality.COLOR_ZI, row.Name, row.Desc);
    }
}

public sealed partial class IslandAdvSelectWeaponUI : IslandPickUI
{
    protected override void Draw(IslandPickCard card, uint id)
    {
        if (IslandAdventureCfgMgr.Instance.GetWeaponLibCfg(id) is { } row)
            card.Set(row.WeaponIcon, (ColorQuality)row.WeaponQuality, row.WeaponName, Ui.AttrWords(row.AttrData));
    }
}

public sealed partial class IslandPickCard : UIWindowWidget
{
    public void Set(string icon, ColorQuality quality, string name, string words)
    {
        m_imgIcon.Set(icon);
        m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(quality));
        m_textName.Set(name);
        m_textDesc.Set(words);
    }
}

/// <summary>How far the band came.</summary>
public sealed partial class IslandAdventureResultPage : BattleResultUI
{
    protected override void OnInit(CSFinChapterRes resData)
    {
        m_textCurNandu.Set(resData.HDMXScore);
        m_textTodayMax.Set(resData.HDMXDailyMaxScore);
    }
}
