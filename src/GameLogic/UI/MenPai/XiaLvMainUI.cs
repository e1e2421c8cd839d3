namespace GameLogic;

/// <summary>Friends from all sects: who could become a companion, and training with those who have.</summary>
public sealed partial class XiaLvMainUI() : SceneWindow(Mood.Garden)
{
    const int Everybody = 0, Together = 4;
    const float Tall = 106;

    static MenPaiDataMgr Data => MenPaiDataMgr.Instance;
    static MenPaiNetMsgMgr Net => MenPaiNetMsgMgr.Instance;

    int m_kind;
    uint m_chosen, m_standing;

    protected override void RegisterEvent()
    {
        RefreshOn(IMenPaiLogic_Event.OnMenPaiDataChange, IMenPaiUI_Event.UpdateYuanJin);
        On(IMenPaiUI_Event.UpdateFinShuangXiu, reply => Ui.ShowAwards(reply.BootyList));
    }

    protected override void OnCreate()
    {
        TextDefine[] kinds = [ID_LABEL_XIALV_TAB_ALL, ID_LABEL_XIALV_TAB_SWMM, ID_LABEL_XIALV_TAB_XTSH, ID_LABEL_XIALV_TAB_HYZJ, ID_LABEL_XIALV_SHUANGXIU];
        m_figure.ChangeScale(Tall);
        m_figure.TurnBy(m_figure.Root);
        m_kinds.SetTabs([.. kinds.Select(kind => Ui.GetText(kind))], i =>
        {
            (m_kind, m_chosen) = (i, 0);
            RefreshLater();
        }, i => i == Together && Data.CheckShuangXiuRedPoint());
    }

    public override void Refresh()
    {
        var people = m_kind == Together ? Data.GetXiaLvList() : Data.GetNpcDataBySex(Ui.Me?.BodyType ?? 0, (byte)m_kind);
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
        m_textEmpty.Set(people.Count > 0 ? "" : Ui.GetText(m_kind == Together ? ID_LABEL_SHUANGXIU_NOTHAVE : ID_LABEL_XIALV_HAOGANDU_EMPTY));
        foreach (var button in (Button[])[m_btnAct, m_btnPart]) button.Show(chosen != null);
        if (chosen != null) Draw(chosen);
    }

    void Draw(MenPaiNpcConfig row)
    {
        if (m_standing != row.NpcID) m_figure.UpdateMonsterModel(Favour.Figure(row.NpcID).Model);
        m_standing = row.NpcID;
        var (data, talent) = (Data.GetNpcData(row.NpcID), MenPaiCfgMgr.Instance.GetNpcTianFuCfg((byte)row.ShuangXiuTianFu));
        m_textName.Set($"{row.Name} · {row.Title}");
        m_textLike.Set(Favour.Name(row.NpcID));
        m_textTalent.Set(talent?.Name ?? "");
        m_textHint.Set(talent?.Desc ?? "");
        bool isFriend = data.IsXiaLv == 1;
        m_btnPart.Show(isFriend && m_kind == Together);
        m_btnAct.SetLabel(isFriend ? Ui.GetText(ID_LABEL_XIALV_SHUANGXIU) : UiCaptions.Translate("拜访|Visit"));
        m_btnAct.Gray(isFriend && (data.TodayShuangXiu != 1 || Data.ShuangXiuLeft == 0));
    }

    void OnClickActBtn()
    {
        if (m_standing == 0) return;
        var data = Data.GetNpcData(m_standing);
        if (data.IsXiaLv != 1) GameEvent.Get<IMenPaiUI>().ShowMenPaiNpcUI(m_standing);
        else if (!Ui.Refuse(Data.ShuangXiuLeft == 0, ID_LABEL_SHUANGXIU_MAXCNT) && !Ui.Refuse(data.TodayShuangXiu != 1, ID_LABEL_SHUANGXIU_RESET)) Net.XiaLvShuangXiuReq(m_standing);
    }

    void OnClickPartBtn()
    {
        uint person = m_standing;
        Ui.Confirm(Ui.GetText(ID_LABEL_SHUANGXIU_DELETE, MenPaiCfgMgr.Instance.MenPaiParamCfg?.YuanJinHaoGanLevel ?? 0), () => Net.XiaLvRmvReq(person));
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
        m_textState.Set(Favour.Name(row.NpcID));
        m_imgMark.Show(data.IsXiaLv == 1);
        m_dot.Show(data.TodayShuangXiu == 1 && MenPaiDataMgr.Instance.ShuangXiuLeft > 0);
    }
}

/// <summary>With whom the player trained lately, and what it brought.</summary>
public sealed partial class ShuangXiuRecordUI() : StallWindow(Mood.Garden)
{
    public override void Refresh() => m_rows.Fill(MenPaiDataMgr.Instance.Trainings.Reverse(), (row, one) =>
    {
        var who = MenPaiCfgMgr.Instance.GetNpcCfg(one.MenPaiNpcID);
        row.m_text.Set($"<color=#ffe08a>{who?.Name}</color>  {MenPaiCfgMgr.Instance.GetNpcTianFuCfg((byte)(who?.ShuangXiuTianFu ?? 0))?.ShiCi}  <color=#86f0a4>+{one.XiuWei}</color>");
    });
}
