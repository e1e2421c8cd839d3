using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class ElementTeamController : UiController
{
    const ChapterType Tower = ChapterType.CHAPTER_TYPE_ELEMENT_TEAM;

    public override void RegUIMessage()
    {
        Fights(Tower, () => Ui.Open<ElementTeamMainUI>(), res => Ui.Open<ElementTeamResultUI>(window => window.InitUI(res)), Mood.Tower);
        TeamSys.Instance.Goals[Tower] = () =>
            new() { ChapterID = ElementTeamDataMgr.Instance.GetTodayToewrLevelId(), Difficult = (int)LevelDifficultType.DifficultNormal };
        Offers<ElementTeamQuickSkillUI>(
            IBattleUI_Event.ShowElementTeamQuickSkill,
            IBattleUI_Event.RefreshElementTeamQuickSkill,
            IBattleUI_Event.CloseElementTeamQuickSkill
        );
        On(IBattleUI_Event.CloseAllBattleUI, leaves =>
        {
            if (leaves)
                Ui.Close<ElementTeamBattleInfoUI>();
        });
        On(IBattleUI_Event.CloseElementTeamBattleInfoUI, Ui.Close<ElementTeamBattleInfoUI>);
        On(IBattleUI_Event.OnElementTeamRankChgEvent, change =>
        {
            if (
                ElementTeamDataMgr.Instance.CanShowBattleInfoUI
                && (change.Rank < 2 || change.OverRole.RoleID != 0)
                && BattleSys.Instance.GetLevelMgr().Status != LevelStatus.StatusWaitExitHome
            )
                Ui.Open<ElementTeamBattleInfoUI>(window => window.Init(change));
            ElementTeamDataMgr.Instance.CanShowBattleInfoUI = true;
        });
    }
}

/// <summary>The way into the tower that is open today, and a look at the others.</summary>
public sealed partial class ElementTeamMainUI() : SceneWindow(Mood.Dawn, SceneWindow.GoldAndDiamonds)
{
    const float Tall = 104;

    ElementTeamBaseConfig? m_nowCfg;

    static ElementTeamDataMgr Data => ElementTeamDataMgr.Instance;
    static ElementTeamNetMgr Requests => ElementTeamNetMgr.Instance;
    static TeamSys Team => TeamSys.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(IElementTeamUI_Event.RefreshData, ITeamLogic_Event.OnTeamInfoChange);
        On(IElementTeamUI_Event.RefreshGroupData, ShowFirst);
    }

    protected override void OnCreate()
    {
        m_team.Goal = ChapterType.CHAPTER_TYPE_ELEMENT_TEAM;
        m_team.Refuses = () =>
            Ui.Refuse(Data.GetTodayTower() == 0, ID_LABEL_ELEMENT_TOWER_NOT_OPEN)
            || Data.CheckCanBattle() == 0 && Buy(ID_LABEL_ELEMENT_TEAM_INVITE_LIMIT);
        m_left.Fill(
            (Way[])
                [
                    new("ranking", Translate("排行|Ranks"), () =>
                        GameEvent.Get<IPlayerRankUI>().ShowPlayerRankUI((CSRankIDCommonList)(m_nowCfg?.RankID ?? 0), true)
                    ),
                    new("medal-1", Translate("奖励|Prizes"), () =>
                        Ui.Open<ElementTeamAwardUI>(window => window.Init(m_nowCfg?.TowerID ?? 0))
                    ),
                ],
            (entrance, way) => entrance.Set(way)
        );
        m_right.Fill((Way[])[new("item_229001", Translate("纹章|Seals"), () =>
                    {
                        if (Game.IsOpen(FuncType.FUNC_TYPE_SEAL, tip: true))
                            GameEvent.Get<IWenZhangUI>().ShowWenZhangUI(true);
                    }), new("scroll", Translate("规则|Rules"), () => Ui.ShowRule(ID_LABEL_ELEMENT_TEAM_INTRODUCE))], (entrance, way) => entrance.Set(way));
        View(
            ElementTeamCfgMgr.Instance.GetTowerConfig(Data.GetTodayTower())
                ?? ElementTeamCfgMgr.Instance.ElementTeamBaseList.FirstOrDefault()
        );
    }

    void View(ElementTeamBaseConfig? tower)
    {
        if (tower == null)
            return;
        m_nowCfg = tower;
        m_imgPlace.Set(tower.BackGround);
        Requests.ElementTeamGetFirstGroupReq(tower.TowerID);
        RefreshLater();
    }

    public override void Refresh()
    {
        if (m_nowCfg is not { } tower)
            return;
        bool today = tower.TowerID == Data.GetTodayTower();
        var own = Data.GetTowerEntry(tower.TowerID);
        SetTitle(tower.TowerName);
        m_textBuffTips.Set(tower.TowerDesc);
        m_textMyTop.Set(own?.MaxFloor ?? 0);
        m_textMyTodayTop.Set(own?.DailyMaxFloor ?? 0);
        m_textStartRank.Set(today ? $"{Data.StartFloor}" : "—");
        m_textChallengeCnt.Set(
            today
                ? Ui.GetText(ID_LABEL_ELEMENT_TEAM_CHALLENGE_LEFT, Data.CheckCanBattle(), Data.Battles)
                : Translate("这座塔今天不开门|This tower is closed today")
        );
        m_btnLeave.Show(Team.IsInTeam());
        m_btnUrge.Show(Team.IsFollower);
        m_btnFight.Show(!Team.IsFollower);
        bool sells = Data.CheckCanBattle() == 0 && Data.PurchasesLeft > 0;
        var price = sells ? Data.NextPrice : null;
        m_textFight.Set(price != null ? Ui.Number(price.CurrencyNum) : Translate("登塔|Climb"));
        m_imgPrice.Show(price != null);
        if (price != null)
            m_imgPrice.Set(UICommonCfg.GetCurrencyIconName((CurrencyType)price.CurrencyType));
        m_seals.Fill(Seals(tower), (mark, seal) => mark.Set(seal.Icon, seal.Text));
        m_btnFight.Gray(!today || Data.CheckCanBattle() == 0 && !sells);
        m_dot.Show(today && Data.CheckCanBattle() > 0);
    }

    /// <summary>The player's seal that belongs to this tower, and the one that his partner brings.</summary>
    static IEnumerable<(string Icon, string Text)> Seals(ElementTeamBaseConfig tower)
    {
        if (
            WenZhangConfigMgr.Instance.GetSealBaseCfgByTowerId(tower.TowerID) is { } seal
            && WenZhangDataMgr.Instance.GetWenZhangEntityById((int)seal.SealID) is { } own
        )
            yield return (seal.SealIcon, Ui.GetText(ID_LABEL_ELEMENT_TEAM_SEAL_LEVEL_INFO, own.curStage, seal.SealName));
        if (
            Team.GetTeammateDatas() is [var partner, ..]
            && WenZhangConfigMgr.Instance.GetSealBaseConfigByID((uint)partner.SealID) is { } theirs
        )
            yield return (
                theirs.SealIcon,
                $"{Ui.SafeName(partner.RoleName)}: " + Ui.GetText(ID_LABEL_ELEMENT_TEAM_SEAL_LEVEL_INFO, partner.SealStage, theirs.SealName)
            );
    }

    public override void Dismiss()
    {
        if (Team.IsInTeam())
            LevelPageMakeTeamUI.Leave(Close);
        else
            Close();
    }

    // ---- who came farthest
    void ShowFirst()
    {
        var first = Data.GetRankData();
        if (first.TowerID != m_nowCfg?.TowerID)
            return;
        m_textRank.Set(string.Format(Translate("第{0}层|Floor {0}"), first.Floor));
        Stand(m_first, first.PlayerCnt > 0 ? first.PlayerList[0] : null, "gold");
        Stand(m_second, first.PlayerCnt > 1 ? first.PlayerList[1] : null, "silver");
    }

    static void Stand(RankChampion at, CSRoleBaseShowData? who, string pedestal)
    {
        at.Show(who != null);
        if (who == null)
            return;
        at.m_imgPedestal.Set($"pedestal-{pedestal}");
        at.m_imgRank.Show(false);
        at.m_title.InitTitle(who.TitleID, false);
        at.m_textName.Set(Ui.SafeName(who.RoleName));
        at.m_textValue.Set($"Lv.{who.Level}");
        at.m_figure.ChangeScale(Tall);
        at.m_figure.UpdatePlayerModel(
            (RoleBodyType)who.BodyType,
            (uint)who.ClothID,
            (uint)who.WeaponID,
            wingID: who.WingID,
            showModelSceneEffect: false
        );
    }

    // ---- the other towers
    static List<ElementTeamBaseConfig> Towers => ElementTeamCfgMgr.Instance.ElementTeamBaseList;

    void OnClickRightBtn() => View(Towers.Find(tower => tower.TowerID == m_nowCfg?.NextTowerID));

    void OnClickLeftBtn() => View(Towers.Find(tower => tower.NextTowerID == m_nowCfg?.TowerID));

    // ---- in
    void OnClickFightBtn()
    {
        if (
            Ui.Refuse(m_nowCfg == null || m_nowCfg.TowerID != Data.GetTodayTower(), ID_LABEL_ELEMENT_TOWER_NOT_OPEN)
            || Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP)
        )
            return;
        if (Data.CheckCanBattle() > 0)
            LevelNetMsgMgr.Instance.StartChapterReq(m_nowCfg!.ChapterID, LevelDifficultType.DifficultNormal);
        else
            Buy(ID_LABEL_WORLD_BOSS_BUY_FIGHT_TIP);
    }

    /// <summary>Always true: first a battle must be bought.</summary>
    static bool Buy(TextDefine question)
    {
        if (Ui.Refuse(Data.PurchasesLeft == 0, ID_LABEL_ELEMENT_TEAM_BUY_LIMIT) || Data.NextPrice is not { } price)
            return true;
        var money = (CurrencyType)price.CurrencyType;
        string asked = question == ID_LABEL_WORLD_BOSS_BUY_FIGHT_TIP ? "" : Ui.GetText(question) + "\n";
        Ui.Confirm(
            asked
                + Ui.GetText(
                    ID_LABEL_WORLD_BOSS_BUY_FIGHT_TIP,
                    price.CurrencyNum,
                    UICommonCfg.GetCurrencyIconName(money, isRichText: true),
                    Data.PurchasesLeft
                ),
            () =>
            {
                if (ActorHelper.CheckCurrencyEnough(money, (uint)price.CurrencyNum, true))
                    Requests.BuyElementTeamBattleCountReq();
            }
        );
        return true;
    }

    // ---- the partner
    void OnClickUrgeBtn() => LevelPageMakeTeamUI.Urge();

    void OnClickLeaveBtn() => LevelPageMakeTeamUI.Leave();
}

public sealed partial class ElementTeamAwardUI : PanelWindow
{
    const int Ranks = 0,
        Floors = 1;

    int m_tower,
        m_tab,
        m_rank;

    static ElementTeamCfgMgr Tables => ElementTeamCfgMgr.Instance;

    public void Init(int towerId)
    {
        m_tower = towerId;
        m_tabs.SetTabs(
            [
                Ui.GetText(ID_LABEL_ELEMENT_RANK_AWARD),
                Ui.GetText(ID_LABEL_ELEMENT_ALL_SERVER_AWARD),
                Ui.GetText(ID_LABEL_ELEMENT_MAP_BOOTY),
            ],
            tab =>
            {
                m_tab = tab;
                RefreshLater();
            }
        );
        PlayerRankNetMgr.Instance.PlayerRankReq((CSRankIDCommonList)(Tables.GetTowerConfig(towerId)?.RankID ?? 0), 1, ranks =>
        {
            m_rank = ranks.SelfData.Ranking;
            RefreshLater();
        });
        RefreshLater();
    }

    public override void Refresh()
    {
        int best = (int)(ElementTeamDataMgr.Instance.GetTowerEntry(m_tower)?.MaxFloor ?? 0);
        m_textHint.Set(
            m_tab switch
            {
                Ranks => $"{Translate("我的名次|My rank")}: {(m_rank > 0 ? $"{m_rank}" : Ui.GetText(ID_LABEL_RANK_NONUM))}  "
                    + $"{Translate("次日以信件送达|They come by letter the next day")}",
                Floors => Translate("每次登塔，按最高一层给|Each climb pays for its highest floor"),
                _ => Translate("每座塔常见的东西|What the towers are known for"),
            }
        );
        if (m_tab == Ranks)
            m_rows.Fill(Tables.GetTowerRankAwardList(m_tower), (row, prize) =>
                row.Draw(prize.MinRank, prize.MaxRank, prize.BootyID, prize.MinRank <= m_rank && m_rank <= prize.MaxRank, medal: true)
            );
        else if (m_tab == Floors)
            m_rows.Fill(Tables.GetTowerFloorAwardList(m_tower), (row, prize) =>
                row.Draw(prize.MinFloor, prize.MaxFloor, prize.BootyID, prize.MinFloor <= best && best <= prize.MaxFloor, medal: false)
            );
        else
            m_rows.Fill(Tables.ElementTeamBaseList, (row, tower) =>
            {
                row.Draw(0, 0, tower.BootyID, tower.TowerID == m_tower, medal: false);
                row.m_textNormal.Set(tower.TowerName);
            });
    }
}

/// <summary>For the floors that are passed over, the hero learns at the door what he would have learnt on them.</summary>
public sealed partial class ElementTeamQuickSkillUI() : SkillOfferWindow(Mood.Tower, new(3131, 0.9f))
{
    static ElementTeamCfgMgr Tables => ElementTeamCfgMgr.Instance;

    protected override int PriceId => Tables.Param(ElementTeamParam.ReRandPriceID);
    protected override int Seconds => Tables.Param(ElementTeamParam.SkillSeconds);
    protected override bool IsHurried => BattleSys.Instance.IsMulti();

    protected override void Rerandom(uint gid) => ElementTeamNetMgr.Instance.ElementTeamReRandSkillReq(gid);

    protected override void Confirm(uint gid) => ElementTeamNetMgr.Instance.ElementTeamConfirmSkillReq(gid);

    protected override void OnCreate()
    {
        base.OnCreate();
        m_btnRestart.Show(!TeamSys.Instance.IsFollower);
        Say(
            string.Format(
                Translate(
                    "你最高到过第{0}层，从{1}层上。\n路上该学的，都在这儿。|Floor {0} is your best.\nWe begin at {1}, with what you would have learnt on the way."
                ),
                ElementTeamDataMgr.Instance.GetTodayTowerEntry()?.MaxFloor ?? 0,
                BattleSys.Instance.GetCurProcess() + 1
            )
        );
    }

    void OnClickRestartBtn() =>
        Ui.Confirm(Ui.GetText(ID_LABEL_XY_RESTART_CONFIRM_CONTENT), () => ElementTeamNetMgr.Instance.ElementTeamRestartReq(Gid));
}

public sealed partial class ElementTeamBattleInfoUI : UIWindow
{
    const float Seconds = 2;

    public void Init(CSNotifyElementTeamRankChange change)
    {
        m_textNormal.Set(
            change.OverRole.RoleID != 0
                ? string.Format(Translate("{0}走过了你|{0} has passed you"), Ui.SafeName(change.OverRole.RoleName))
                : Ui.GetText(ID_LABEL_XY_TOP_ONE_NOTITY_TEXT)
        );
        RunSteps(CloseAfter());
    }

    IEnumerable<float> CloseAfter()
    {
        yield return Seconds;
        Close();
    }
}

/// <summary>How high the climb has led.</summary>
public sealed partial class ElementTeamResultUI : BattleResultUIMulti
{
    protected override void OnInit(CSFinChapterRes resData)
    {
        base.OnInit(resData);
        m_players.Root.Show(resData.PlayerCount > 1);
        m_stages.Root.Show(false);
        m_goRecord.Show(false);
        m_textFloor.Set(string.Format(Translate("第{0}层|Floor {0}"), resData.Stage));
    }
}

public sealed partial class TowerSeal : UIWindowWidget
{
    public void Set(string icon, string text)
    {
        m_imgSeal.Set(icon);
        m_textSeal.Set(text);
    }
}
