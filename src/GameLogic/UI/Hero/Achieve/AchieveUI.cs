namespace GameLogic;

/// <summary>Achievements by class: those that can be claimed come first.</summary>
public sealed partial class AchieveUI() : SceneWindow(Mood.Fame)
{
    static readonly (ResAchieveClassType Type, TextDefine Name)[] s_kinds =
    [
        (ResAchieveClassType.ACHIEVE_CLASS_LEVEL, ID_LABEL_ACHIEVE_LEVEL),
        (ResAchieveClassType.ACHIEVE_CLASS_PERSONAL, ID_LABEL_ACHIEVE_PERSON),
        (ResAchieveClassType.ACHIEVE_CLASS_PVP, ID_LABEL_ACHIEVE_COMPET),
        (ResAchieveClassType.ACHIEVE_CLASS_SOCIAL, ID_LABEL_ACHIEVE_SOCIAL),
    ];

    const int Fits = 6;

    static AchieveInfoMgr Data => AchieveInfoMgr.Instance;

    int m_kind;

    protected override void RegisterEvent() => RefreshOn(IAchieveUI_Event.OnAchieveChanged);

    protected override void OnCreate()
    {
        new Who().Stand(m_figure, 88, 96, Who.ToTheRight);
        m_kinds.SetTabs([.. s_kinds.Select(kind => Ui.GetText(kind.Name))], i =>
        {
            m_kind = i;
            RefreshLater();
        });
    }

    public override void Refresh()
    {
        for (int i = 0; i < s_kinds.Length; i++)
            m_kinds[i].SetRedNote(Data.IsCanGetAward(s_kinds[i].Type));
        var list = Data.AchieveInfos(s_kinds[m_kind].Type)?.Order().ToList() ?? [];
        // a short list goes on with what comes next
        list.AddRange(Data.Ahead(s_kinds[m_kind].Type).Take(Fits - list.Count));
        m_rows.Fill(list, (row, info) => row.Draw(info));
        m_textSum.Set(Data.Done);
        m_btnQuickGet.Gray(!Data.IsQuickGetAward());
    }

    void OnClickQuickGetBtn()
    {
        if (Data.IsQuickGetAward())
            AchieveNetMgr.Instance.RequestAchieveAllAward();
        else
            UISys.Mgr.ShowTipMsg(UiCaptions.Translate("还没有可以领的|Nothing to take yet"));
    }
}

public sealed partial class AchieveRow : UIWindowWidget
{
    public void Draw(AchieveInfo info)
    {
        var (row, entry) = (info.m_baseConfig, info.AchieveEntry);
        long progress = Math.Min(entry.Progress, row.MaxProgress);
        Selected = info.IsDone;
        m_textTitle.Set(row.Name);
        m_textDesc.Set(row.Desc);
        m_goBar.Show(row.ShowProgress != 0 && info.Unlock && !info.HaveDrawn);
        m_imgBar.Fill = Ui.Ratio(progress, row.MaxProgress);
        m_textBar.Set($"{progress}/{row.MaxProgress}");
        m_awards.FillAwards(info.m_booties);
        m_claim.Show(info.Unlock && (info.HaveDrawn || info.IsDone));
        m_claim.Set(info.HaveDrawn ? null : new(ID_LABEL_ACHIEVE_GET), () => AchieveNetMgr.Instance.RequestDrawnAchieveAward(row.ID));
        m_textLock.Set(
            !info.Unlock ? UiCaptions.Translate("未解锁|Locked")
            : info.IsDone || info.HaveDrawn ? ""
            : Ui.GetText(ID_LABEL_ACHIEVE_UNDONE)
        );
    }
}

public sealed class AchieveUIController : UiController
{
    public override void RegUIMessage() => On(IAchieveUI_Event.ShowAchieveUI, () => Ui.Open<AchieveUI>());
}
