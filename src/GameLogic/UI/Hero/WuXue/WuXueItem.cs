namespace GameLogic;

/// <summary>The picture of an art, and whether it stands in the place that is chosen or in the other one.</summary>
public sealed partial class WuXueEquipItem : UIWindowWidget
{
    public void Init(WuXueInfo info, bool curEquip, bool hasEquip)
    {
        var row = info.WuXueBaseConfigData;
        m_imgFrame.Set(UICommonCfg.GetSkillQualityImgName((ColorQuality)Math.Max(1, row.Quality)));
        m_imgIcon.Set(row.WuXueIcon);
        m_goCurEquip.Show(curEquip);
        m_goHasEquip.Show(hasEquip && !curEquip);
    }

    public void PlayLevelUpEffect()
    {
        const uint Sparkle = 39;
        SetEffect(m_tfEffect, 0u);
        SetEffect(m_tfEffect, Sparkle);
    }
}

/// <summary>An art in a list: what it does, what the next step costs, and the button that takes it.</summary>
public sealed partial class WuXueItem : UIWindowWidget
{
    WuXueInfo? m_art;
    bool m_asked;

    static WuXueNetMgr Requests => WuXueNetMgr.Instance;

    protected override void RegisterEvent()
    {
        On(IWuXueUI_Event.WuXueLvUpResult, Answered);
        On(IWuXueUI_Event.WuXueActiveResult, Answered);
    }

    void Answered(bool success)
    {
        if (m_asked && success)
            m_icon.PlayLevelUpEffect();
        m_asked = false;
    }

    /// <param name="curEquip">It stands in the place that is being chosen.</param>
    /// <param name="hasEquip">It stands in the other one.</param>
    public void RefreshData(WuXueInfo art, bool curEquip, bool hasEquip, bool onlyShow = false)
    {
        m_art = art;
        var (row, level) = (art.WuXueBaseConfigData, art.WuXueLevelUpConfigData);
        m_icon.Init(art, curEquip, hasEquip);
        m_icon.Click(() => WuXueStep.ShowDetail(art));
        m_textName.Set(row.WuXueName);
        m_textName.SetQuality((ColorQuality)row.Quality);
        m_textLevel.SetOrHide(art.IsActive ? Ui.GetText(ID_LABEL_WUXUE_LEVEL, art.WuXueLevel) : null);
        var move = WuXueStep.Move(art, level);
        m_goMana.Show(move != null);
        m_textMana.Set(move?.CostMP ?? 0);
        m_textEffect.Set(WuXueStep.Effect(art, level));
        m_goSteps.Show(!onlyShow);
        if (!onlyShow)
            ShowStep(WuXueStep.Of(art));
    }

    void ShowStep(WuXueStep step)
    {
        m_btnUp.Show(step.Wait == null);
        m_textWait.SetOrHide(step.Wait);
        m_goCost.Show(step.Wait == null && step.Need > 0);
        m_imgCost.Set(step.Icon);
        m_imgCost.Click(() => Ui.ShowItem(step.Thing));
        m_textCost.SetNeed(step.Have, step.Need);
        m_textVerb.Set(step.Verb);
        m_dot.Show(step.Have >= step.Need);
    }

    void OnClickUpBtn()
    {
        if (m_art is not { } art)
            return;
        WuXueStep
            .Of(art)
            .Take(() =>
            {
                m_asked = true;
                if (art.IsActive)
                    Requests.UpWuXueLvReq(art.WuXueID);
                else
                    Requests.StudyWuXueReq(art.WuXueID);
            });
    }
}
