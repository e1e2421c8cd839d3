namespace GameLogic;

/// <summary>One of the two moves that the player calls himself.</summary>
public sealed partial class BattleSkillItem : UIWindowWidget
{
    const int Silenced = (int)BuffStateID.BUFF_STATE_NO_SKILL;

    /// <summary>How much is seen of a place without a move.</summary>
    public const float Idle = 0.3f;

    SkillBaseConfg? m_cfg;
    uint m_skillID = uint.MaxValue;

    public bool HasMove => m_cfg != null;

    /// <summary>Picked up, and free to use once.</summary>
    static bool IsFound => BattleSys.Instance.Has(ModeTraits.FoundMoves);

    protected override void OnCreate()
    {
        UISpriteHelper.Instance.SetCircle(m_imgMask, true);
        Click(OnClickSkillItem);
    }

    public void RefreshState(uint skillID, int curMP)
    {
        if (skillID != m_skillID)
            SetSkill(skillID);
        if (m_cfg == null)
        {
            m_textEquipTips.Set(IsFound ? ID_TIPS_NOT_PICK_UP_ZHOUSHU : ID_TIPS_NOT_EQUIP_ZHOUSHU);
            return;
        }
        m_imgMask.Gray(curMP < m_cfg.CostMP && !IsFound);
        if (IsFound || BattleSys.Instance.GetMainPlayerEntity() is not { } hero)
            m_cd.Run(0, 0);
        else
            m_cd.Run(hero.GetSkillCDPercent(m_skillID).AsFloat(), Math.Max(0, m_cfg.SkillCD - hero.ActorData.AttrData.ZhaoShiCD.AsFloat()));
    }

    void SetSkill(uint skillID)
    {
        (m_skillID, m_cfg) = (skillID, skillID == 0 ? null : SkillConfigMgr.Instance.GetSkillBaseConfig(skillID));
        m_imgMask.Show(m_cfg != null);
        m_textEquipTips.Show(m_cfg == null);
        var look = Root.Need<Group>();
        (look.Alpha, look.CatchesTouches) = (m_cfg == null ? Idle : 1, m_cfg != null);
        m_goCost.Show(m_cfg != null && !IsFound);
        m_cd.Run(0, 0);
        if (m_cfg == null)
            return;
        m_imgMask.Set(m_cfg.SkillIcon);
        m_textMp.Set(m_cfg.CostMP);
    }

    void OnClickSkillItem()
    {
        if (m_cfg == null || BattleSys.Instance.GetMainPlayerEntity() is not { } hero)
            return;
        if (hero.ActorData.MP < m_cfg.CostMP && !IsFound || hero.IsSkillInCD(m_skillID))
            return;
        if (hero.BuffMgr.CanSkill())
            BattleCoreSys.Instance.UseSkill(m_skillID);
        else if (hero.BuffMgr.IsBuffStateSet(Silenced))
            Ui.Tip(ID_TIPS_SILENT_CANT_SKILL);
    }
}
