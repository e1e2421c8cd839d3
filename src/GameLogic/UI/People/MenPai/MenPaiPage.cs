using static ResDef.MenPaiNpcFuncType;

namespace GameLogic;

/// <summary>The hub's page of the sects: four doors to choose from, then the court of the chosen one with those who live there.</summary>
public sealed partial class MenPaiPage : HomeChildPage
{
    static readonly Mood[] s_moods = [Mood.Court, Mood.Lanterns, Mood.Peaks, Mood.Vale, Mood.Tide];

    static MenPaiDataMgr Data => MenPaiDataMgr.Instance;
    static MenPaiSys Rules => MenPaiSys.Instance;
    static MenPaiCfgMgr Tables => MenPaiCfgMgr.Instance;

    uint m_shown = uint.MaxValue;

    protected override void RegisterEvent() =>
        RefreshOn(
            IMenPaiLogic_Event.OnMenPaiDataChange,
            IMenPaiLogic_Event.OnMenPaiGongXianChange,
            IMenPaiLogic_Event.OnMenPaiRedChange,
            ICommUI_Event.UpdateRedData,
            IMenPaiUI_Event.OnMenPaiEncouterChanged,
            IActorLogicEvent_Event.OnMainPlayerGoldChange,
            IActorLogicEvent_Event.OnMainPlayerLevelDataChange
        );

    public override bool CheckRedNote() => Rules.CheckMainRedPoint();

    public override void Refresh()
    {
        uint sect = Data.GetCurMenPaiId();
        if (m_shown != sect)
            Enter(sect);
        if (sect == 0)
            DrawDoors();
        else
            DrawHome(sect);
    }

    void Enter(uint sect)
    {
        m_shown = sect;
        var mood = s_moods[Math.Min((int)sect, s_moods.Length - 1)];
        m_imgPlace.Set(mood.Place);
        SetEffect(m_tfAir, mood.Air);
        m_goJoin.Show(sect == 0);
        m_goHome.Show(sect != 0);
        if (sect == 0)
            return;
        m_textMenpaiName.Set(Data.GetCurMenPaiName());
        SectPerson[] places = [m_leader, m_front1, m_front2, m_back1, m_back2];
        var people = Tables.GetMenPaiNpcCfgs(sect).OrderBy(row => row.SortID).ToList();
        for (int i = 0; i < places.Length; i++)
        {
            places[i].Show(i < people.Count);
            if (i < people.Count)
                places[i]
                    .Meet(
                        people[i],
                        i switch
                        {
                            0 => 110,
                            < 3 => 84,
                            _ => 68,
                        }
                    );
        }
    }

    void DrawDoors() =>
        m_doors.Fill(Tables.GetAllMenPaiBaseCfg().FindAll(row => row.IsLocked != 1), (door, row, i) =>
            door.Draw(row, calls: i == 0 && !Data.HasBelonged)
        );

    void DrawHome(uint sect)
    {
        foreach (var person in (SectPerson[])[m_leader, m_front1, m_front2, m_back1, m_back2])
            person.Refresh();
        m_imgOffice.Set(Tables.GetMenPaiOfficeIcon(Data.GetCurMenPaiOfficeLv() - 1));
        m_textOffice.Set(Tables.GetOfficeName(sect, Data.GetCurMenPaiOfficeLv()) ?? "");
        m_textGongxian.Set(Data.GetCurMenPaiGongXian());
        m_news.Fill(Data.News.Reverse().SelectMany(Rules.GetEventString), (row, line) => row.m_text.Set(line));
        var windows = GameEvent.Get<IMenPaiUI>();
        List<Way> ways =
        [
            new("item_200045", UiCaptions.Translate("捐献|Donate"), windows.ShowMenPaiDonateUI, Rules.CheckDonateRedPoint()),
            new("scroll", UiCaptions.Translate("任务|Tasks"), windows.ShowMenPaiTaskUI, Rules.CheckTaskRedPoint()),
            new("gold", UiCaptions.Translate("俸禄|Salary"), AskSalary, Rules.CheckFengluRedPoint()),
            new("func_203", UiCaptions.Translate("修炼|Training"), windows.ShowMenPaiXiulianUI, Rules.CheckXiuLianRedPoint()),
        ];
        if (Game.IsOpen(FuncType.FUNC_TYPE_HONGYAN))
            ways.Add(new("heart", UiCaptions.Translate("侠侣|Companions"), () => Ui.Open<XiaLvMainUI>(), Data.CheckShuangXiuRedPoint()));
        if (Game.IsOpen(FuncType.FUNC_TYPE_MEN_PAI_QI_YU) && Data.CheckMenPaiEncouterEntrence())
            ways.Add(new("func_228", UiCaptions.Translate("奇遇|Meeting"), windows.ShowMenPaiEncouterUI, true));
        m_ways.Fill(ways, (cell, way) => cell.Set(way));
    }

    static void AskSalary()
    {
        if (!Ui.Refuse(!Data.CanGetFenglu(), ID_TIPS_MENPAI_FENGLU_ALREADY_GET))
            GameEvent.Get<IMenPaiUI>().ShowMenPaiFengluUI();
    }

    void OnClickInfoBtn()
    {
        if (Tables.GetMenPaiBaseCfg(m_shown) is { } row)
            Ui.Open<ZevevOvavRuleUI>(w => w.InitContent(row.Desc));
    }

    void OnClickLeaveBtn() => Rules.ReqLeaveMenPai();
}

public sealed partial class SectDoor : UIWindowWidget
{
    static MenPaiDataMgr Data => MenPaiDataMgr.Instance;

    MenPaiBaseConfig m_cfg = new();

    /// <param name="calls">He has never belonged to any.</param>
    public void Draw(MenPaiBaseConfig row, bool calls)
    {
        m_cfg = row;
        bool open = Data.CheckMenPaiUnlock(row.MenPaiID);
        m_imgLeader.Set(MenPaiCfgMgr.Instance.GetNpcLeaderCfg(row.MenPaiID)?.IconName ?? "");
        m_imgIcon.Set(row.IconName);
        m_textName.Set(row.Name);
        m_textDesc.Set(row.Desc);
        m_textOffice.Set(
            Data.GetMenPaiOffice(row.MenPaiID) is not 0 and var office
                ? MenPaiCfgMgr.Instance.GetOfficeName(row.MenPaiID, office) ?? ""
                : ""
        );
        m_btnJoin.Show(open);
        m_dot.Show(calls);
        m_textLock.Show(!open);
        m_textLock.Set(
            ID_LABEL_MENPAI_LOCK,
            LevelCfgMgr.Instance.GetChapterCfg((int)row.UnlockChapter, LevelDifficultType.DifficultNormal)?.Name ?? $"{row.UnlockChapter}"
        );
    }

    /// <summary>Whoever comes back is asked once more.</summary>
    void OnClickJoinBtn()
    {
        void Join() => MenPaiNetMsgMgr.Instance.JoinMenPaiReq(m_cfg.MenPaiID);
        if (Data.CheckShowAddTip(m_cfg.MenPaiID))
            Ui.Confirm(Ui.GetText(ID_LABEL_MENPAI_JOIN_OLD_MENPAI_CONTENT, m_cfg.Name), Join);
        else
            Join();
    }
}

public sealed partial class SectPerson : UIWindowWidget
{
    MenPaiNpcConfig? m_config;

    public void Meet(MenPaiNpcConfig person, float tall)
    {
        m_config = person;
        m_figure.UpdateMonsterModel(MenPaiCfgMgr.Instance.GetNpcModelConfig(person.NpcID)?.Model ?? 0);
        m_figure.ChangeScale(tall);
        m_figure.ChangeRotaY(-180);
        m_textName.Set(person.Name);
        m_textJob.Set(person.Title);
        string offers =
            person.FuncBtn.Contains((uint)MENPAI_NPC_FUNC_TYPE_EXCHANGE) ? Ui.GetText(ID_LABEL_MENPAI_ASSEMBLY)
            : person.FuncBtn.Contains((uint)MENPAI_NPC_FUNC_TYPE_GONGFA) ? Ui.GetText(ID_LABEL_MENPAI_LEARN_SKILL)
            : person.FuncBtn.Contains((uint)MENPAI_NPC_FUNC_TYPE_UPOFFICE) ? Ui.GetText(ID_LABEL_MENPAI_PROMOTION)
            : Ui.GetText(ID_LABEL_MENPAI_FETTER);
        m_textFunc.Set(offers);
        Click(() => GameEvent.Get<IMenPaiUI>().ShowMenPaiNpcUI(person.NpcID));
        Refresh();
    }

    public override void Refresh() =>
        m_dot.Show(
            m_config is { } person && person.FuncBtn.Any(func => MenPaiSys.Instance.IsRed(person.NpcID, (MenPaiNpcFuncType)func)),
            m_config?.FuncBtn.Contains((uint)MENPAI_NPC_FUNC_TYPE_EXCHANGE) == true
                ? News.GoodsOf(ExchangeShopType.EXCHANGE_SHOP_MENPAI)
                : null
        );
}
