namespace GameLogic;

/// <summary>One of the two moves that the player calls himself.</summary>
public sealed partial class BattleSkillItem : UIWindowWidget
{
    const int Silenced = (int)BuffStateID.BUFF_STATE_NO_SKILL;

    SkillBaseConfg? m_cfg;
    uint m_skillID = uint.MaxValue;
    float m_cdLeftTime;
    int m_shownSeconds;

    static bool IsFree => BattleSys.Instance is { IsPvp: true } or { IsMiJing: true } or { IsForever: true };

    protected override void OnCreate()
    {
        UISpriteHelper.Instance.SetCircle(m_imgMask, true);
        m_imgCD.Kind = ImageKind.Filled;
        m_imgCD.Way = FillWay.Clockwise;
        Click(OnClickSkillItem);
    }

    public void RefreshState(uint skillID, int curMP)
    {
        if (skillID != m_skillID)
        {
            m_skillID = skillID;
            m_cfg = skillID == 0 ? null : SkillConfigMgr.Instance.GetSkillBaseConfig(skillID);
            m_imgMask.Show(m_cfg != null);
            m_goEmpty.Show(m_cfg == null);
            m_goCost.Show(m_cfg != null && !IsFree);
            if (m_cfg != null)
            {
                m_imgMask.Set(m_cfg.SkillIcon);
                m_textMp.Set(m_cfg.CostMP);
            }
        }
        float ready = m_cfg == null || BattleSys.Instance.GetMainPlayerEntity() is not { } hero ? 0 : hero.GetSkillCDPercent(m_skillID).AsFloat();
        m_cdLeftTime = ready * (m_cfg?.SkillCD ?? 0);
        m_goCD.Show(m_cdLeftTime > 0 && !IsFree);
        if (m_cfg != null) m_imgMask.Gray(curMP < m_cfg.CostMP && !IsFree);
    }

    protected override void OnUpdate()
    {
        if (m_cdLeftTime <= 0 || m_cfg == null) return;
        m_cdLeftTime -= GameTime.deltaTime;
        m_goCD.Show(m_cdLeftTime > 0);
        m_imgCD.Fill = Ui.Ratio(m_cdLeftTime, m_cfg.SkillCD);
        if ((int)m_cdLeftTime == m_shownSeconds) return;
        m_shownSeconds = (int)m_cdLeftTime;
        m_textCD.Set($"{m_shownSeconds}S");
    }

    void OnClickSkillItem()
    {
        if (m_cfg == null || BattleSys.Instance.GetMainPlayerEntity() is not { } hero) return;
        if (hero.ActorData.MP < m_cfg.CostMP && !IsFree || hero.IsSkillInCD(m_skillID)) return;
        if (hero.BuffMgr.CanSkill()) BattleCoreSys.Instance.UseSkill(m_skillID);
        else if (hero.BuffMgr.IsBuffStateSet(Silenced)) Ui.Tip(ID_TIPS_SILENT_CANT_SKILL);
    }
}
