using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Friends from all sects: who could become a companion, and training with those who have.</summary>
public sealed partial class XiaLvMainUI() : SceneWindow(Mood.Garden)
{
    const int Together = 4;
    const float Tall = 106;

    static MenPaiDataMgr Data => MenPaiDataMgr.Instance;
    static MenPaiNetMsgMgr Requests => MenPaiNetMsgMgr.Instance;

    int m_kind;
    uint m_chosen,
        m_standing;

    protected override void RegisterEvent()
    {
        RefreshOn(IMenPaiLogic_Event.OnMenPaiDataChange, IMenPaiUI_Event.UpdateYuanJin);
        RefreshOn(IWarTokenUI_Event.OnWarTokenDataChange, IXiaKeXingLogic_Event.OnXiaKeXingDataChange);
        On(IMenPaiUI_Event.UpdateFinShuangXiu, reply => Ui.Open<ShuangXiuUI>(w => w.Init(m_standing, reply.BootyList)));
    }

    protected override void OnCreate()
    {
        TextDefine[] kinds = [ID_LABEL_XIALV_TAB_ALL, ID_LABEL_XIALV_TAB_SWMM, ID_LABEL_XIALV_TAB_XTSH, ID_LABEL_XIALV_TAB_HYZJ];
        SetRule(ID_LABEL_HELP_ZHIJIAO_CONTENT);
        m_figure.ChangeScale(Tall);
        m_figure.TurnBy(m_figure.Root);
        m_kinds.SetTabs(
            [.. kinds.Select(kind => Ui.GetText(kind)), Translate("双修|Together")],
            i =>
            {
                (m_kind, m_chosen) = (i, 0);
                RefreshLater();
            },
            i => i == Together && Data.CheckShuangXiuRedPoint()
        );
    }

    public override void Refresh()
    {
        var people = m_kind == Together ? Data.GetXiaLvList() : Data.GetNpcDataBySex(Game.Me?.BodyType ?? 0, (byte)m_kind);
        var chosen = people.Find(row => row.NpcID == m_chosen) ?? people.FirstOrDefault();
        m_rows.Fill(people, (cell, row) =>
        {
            cell.Draw(row);
            cell.Selected = row == chosen;
            cell.Click(() =>
            {
                m_chosen = row.NpcID;
                RefreshLater();
            });
        });
        m_textMost.Set(ID_LABEL_SHUANGXIU_MAX_XIALV, Data.GetXiaLvList().Count, Data.MostXiaLv);
        m_textLeft.Set(
            $"{Ui.GetText(ID_LABEL_XIALV_SHUANGXIU)} {Data.ShuangXiuLeft}/{MenPaiCfgMgr.Instance.MenPaiParamCfg?.DailyShuangXiuCnt ?? 0}"
        );
        m_textEmpty.Set(
            people.Count > 0 ? "" : Ui.GetText(m_kind == Together ? ID_LABEL_SHUANGXIU_NOTHAVE : ID_LABEL_XIALV_HAOGANDU_EMPTY)
        );
        foreach (var button in (Button[])[m_btnAct, m_btnVisit, m_btnPart, m_btnStars])
            button.Show(chosen != null);
        if (chosen != null)
            Draw(chosen);
    }

    void Draw(MenPaiNpcConfig row)
    {
        if (m_standing != row.NpcID)
            m_figure.UpdateMonsterModel(Favour.Figure(row.NpcID).Model);
        m_standing = row.NpcID;
        var (data, talent) = (Data.GetNpcData(row.NpcID), MenPaiCfgMgr.Instance.GetNpcTianFuCfg((byte)row.ShuangXiuTianFu));
        bool isFriend = data.IsXiaLv == 1,
            isStranger = Data.IsStranger(row);
        m_textName.Set($"{row.Name} · {row.Title}");
        m_textLike.Set(
            !isStranger ? $"{Favour.Name(row.NpcID)} {Favour.Progress(row.NpcID)}{(isFriend ? "" : From(data))}"
            : ActorHelper.IsGolden ? NeverMet
            : Translate("素未谋面，有令牌就有人引荐|Never met. A token introduces you")
        );
        m_goTalent.Show(!isStranger || ActorHelper.IsGolden);
        m_textTalent.Set(talent?.Name ?? "");
        m_textHint.Set(talent?.Desc ?? "");
        m_btnVisit.Show(isFriend);
        m_btnPart.Show(isFriend && m_kind == Together);
        m_btnStars.Show(isStranger && !ActorHelper.IsGolden && HasStars);
        m_btnAct.Show(!isStranger || ActorHelper.IsGolden || HasWar);
        m_btnAct.SetLabel(
            isFriend
                ? Ui.GetText(ID_LABEL_XIALV_SHUANGXIU)
                : Translate(
                    isStranger switch
                    {
                        false => Data.HasMet(row.NpcID) ? "拜访|Visit" : "送礼|Bring a gift",
                        true => ActorHelper.IsGolden ? "引荐|Meet" : "武令|War Token",
                    }
                )
        );
        m_btnAct.Gray(isFriend && (data.TodayShuangXiu != 1 || Data.ShuangXiuLeft == 0));
    }

    /// <summary>How much more it takes until he comes along.</summary>
    static string From(CSMenPaiNpcEntry data) =>
        data.HaoGanDuLv + 1 < MenPaiCfgMgr.Instance.MenPaiParamCfg?.XiaLvMinHaoGanLevel
            ? $" · {Ui.GetText(ID_LABEL_XIALV_ITEM_NOTEOPEN, MenPaiSys.Instance.CompanionsFrom)}"
            : "";

    // ---- strangers are introduced to whoever carries a token
    internal static string NeverMet => Translate("素未谋面|Never met");
    static bool HasStars =>
        Game.IsOpen(FuncType.FUNC_TYPE_XIA_KE_XING)
        && XiaKeXingDataMgr.Instance.IsXiaKeXingOpen()
        && !WelfareDataMgr.Instance.IsShieldCharge;
    static bool HasWar =>
        Game.IsOpen(FuncType.FUNC_TYPE_WAR_TOKEN)
        && Game.IsOpen(ActivityType.ACTIVITY_TYPE_WAR_TOKEN)
        && !WelfareDataMgr.Instance.IsShieldCharge;

    void OnClickActBtn()
    {
        if (MenPaiCfgMgr.Instance.GetNpcCfg(m_standing) is not { } row)
            return;
        var data = Data.GetNpcData(m_standing);
        if (Data.IsStranger(row))
            Meet(row.NpcID);
        else if (data.IsXiaLv == 1)
            Train(data);
        else if (Data.HasMet(m_standing))
            GameEvent.Get<IMenPaiUI>().ShowMenPaiNpcUI(m_standing);
        else
            GameEvent.Get<IMenPaiUI>().ShowNpcGiftUI(m_standing);
    }

    static void Meet(uint person)
    {
        if (!ActorHelper.IsGolden)
        {
            GameEvent.Get<IWarTokenUI>().ShowWarTokenBuyUI();
            return;
        }
        var money = (CurrencyType)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.MenPaiNpcAcquaintanceMoneyType);
        int price = (int)(
            WarTokenDataMgr
                .Instance.GetPrivilegeCfgList()
                .FirstOrDefault(one => one.Type == (int)PrivilegeType.PRIVILEGE_MEN_PAI_NPC)
                ?.Param
            ?? 0
        );
        Ui.Confirm(
            Ui.GetText(ID_LABEL_XIALV_IS_NOT_FRIEND2, $"{Ui.Number(price)}{UICommonCfg.GetCurrencyIconName(money, isRichText: true)}"),
            () =>
            {
                if (!Ui.Lacks(money, price))
                    Requests.XiaLvAcquaintanceReq(person);
            }
        );
    }

    void OnClickVisitBtn() => GameEvent.Get<IMenPaiUI>().ShowMenPaiNpcUI(m_standing);

    void OnClickStarsBtn() => GameEvent.Get<IXiaKeXingUI>().ShowBuyXiaKeLingUI();

    static void Train(CSMenPaiNpcEntry data)
    {
        if (
            !Ui.Refuse(Data.ShuangXiuLeft == 0, ID_LABEL_SHUANGXIU_MAXCNT) && !Ui.Refuse(data.TodayShuangXiu != 1, ID_LABEL_SHUANGXIU_RESET)
        )
            Requests.XiaLvShuangXiuReq(data.MenPaiNpcID);
    }

    void OnClickPartBtn()
    {
        uint person = m_standing;
        var cfg = MenPaiCfgMgr.Instance;
        Ui.Confirm(
            Ui.GetText(ID_LABEL_SHUANGXIU_DELETE, cfg.GetHaoGanCfg(cfg.MenPaiParamCfg?.YuanJinHaoGanLevel ?? 0)?.HaoGanName ?? ""),
            () => Requests.XiaLvRmvReq(person)
        );
    }

    void OnClickRecordBtn() => Ui.Open<ShuangXiuRecordUI>();
}

public sealed partial class SectFriend : PersonRow
{
    public void Draw(MenPaiNpcConfig row)
    {
        var data = MenPaiDataMgr.Instance.GetNpcData(row.NpcID);
        Set(row.Name, $"{MenPaiCfgMgr.Instance.GetMenPaiBaseCfg(row.MenPaiID)?.Name} · {row.Title}");
        m_head.SetFrame(0);
        m_head.SetLvActive(false);
        m_head.SetIconBtnCanClick(false);
        m_head.m_imgIcon.Set(row.IconName);
        bool isStranger = MenPaiDataMgr.Instance.IsStranger(row);
        SetAway(isStranger);
        m_textState.Set(isStranger ? XiaLvMainUI.NeverMet : Favour.Name(row.NpcID));
        m_imgMark.Show(data.IsXiaLv == 1);
        m_dot.Show(data.TodayShuangXiu == 1 && MenPaiDataMgr.Instance.ShuangXiuLeft > 0);
    }
}

/// <summary>An evening with a companion: what it was like, and then what it brought.</summary>
public sealed partial class ShuangXiuUI() : StallWindow(Mood.Moon)
{
    const float Between = 0.2f;

    public void Init(uint person, CSBootyAwardList awards)
    {
        if (MenPaiCfgMgr.Instance.GetNpcCfg(person) is not { } row)
            return;
        var talent = MenPaiCfgMgr.Instance.GetNpcTianFuCfg((byte)row.ShuangXiuTianFu);
        Meet(Favour.Figure(person));
        SetTitle(row.Name);
        Say(row.welcomeText);
        m_textPoem.Set(talent?.ShiCi ?? "");
        m_awards.FillAwards(awards);
        RunSteps(UiMotion.Deal([.. m_awards.Select(award => award.Root)], Between));
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundShuangXiuUI);
    }

    void OnClickDoneBtn() => Close();
}

/// <summary>With whom the player trained and talked lately, whom he gave something, and what it brought.</summary>
public sealed partial class ShuangXiuRecordUI() : StallWindow(Mood.Garden)
{
    public override void Refresh()
    {
        var (data, rules) = (MenPaiDataMgr.Instance, MenPaiSys.Instance);
        List<string> lines =
        [
            .. data
                .Trainings.Select(one => (one.Time, Line: Line(one)))
                .Concat(data.News.Where(rules.IsAboutFriends).SelectMany(rules.GetEventString, (news, line) => (news.Time, Line: line)))
                .OrderByDescending(one => one.Time)
                .Select(one => one.Line),
        ];
        m_rows.Fill(lines, (row, line) => row.m_text.Set(line));
        m_textNone.Set(lines.Count == 0 ? Translate("还没有一起做过什么|Nothing done together yet") : "");
    }

    static string Line(CSShuangXiuRecordEntry one)
    {
        var who = MenPaiCfgMgr.Instance.GetNpcCfg(one.MenPaiNpcID);
        return $"<color=#ffe08a>{who?.Name}</color>  "
            + $"{MenPaiCfgMgr.Instance.GetNpcTianFuCfg((byte)(who?.ShuangXiuTianFu ?? 0))?.ShiCi}  "
            + $"<color=#86f0a4>+{one.XiuWei}</color>";
    }
}
