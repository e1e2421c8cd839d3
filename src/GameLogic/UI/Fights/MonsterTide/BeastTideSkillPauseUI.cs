namespace GameLogic;

/// <summary>Holds the night and shows what the hero has learnt in it.</summary>
public sealed partial class BeastTideSkillPauseUI() : StallWindow(Mood.Moonrise)
{
    float m_openTime;

    protected override void OnCreate()
    {
        Own(Ui.PauseBattle());
        m_openTime = GameTime.unscaledTime;
        UiMotion.Breathe(m_btnContinue.Node);
    }

    protected override void OnDestroy()
    {
        if (!BattleSys.Instance.IsMulti())
            BattleCoreSys.Instance.PauseTime += (uint)(GameTime.unscaledTime - m_openTime);
    }

    public override void Refresh()
    {
        Fill(m_activeSkillItems, BeastTideSkillType.ACTIVE_SKILL);
        Fill(m_attachSkillItems, BeastTideSkillType.ATTACH_SKILL);
    }

    static void Fill(Rows<BeastTideSkillPauseItem> places, BeastTideSkillType type)
    {
        var learnt = LearntSkills.Of(type);
        places.Fill(Math.Max(LearntSkills.Places(type), learnt.Count), (place, i) => place.Refresh(learnt.ElementAtOrDefault(i)));
    }

    void OnClickContinueBtn() => Close();

    void OnClickExitBtn() => PauseUI.GiveUp(this);
}

public sealed partial class BeastTideSkillPauseItem : UIWindowWidget
{
    public void Refresh(BeastTideSkillConfig? skill)
    {
        m_goLearnSkill.Show(skill != null);
        m_imgIconBg.Color = skill != null ? Color.White : new(1, 1, 1, 0.45f);
        m_textSkillName.Set(
            skill == null ? "" : SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(skill.RandomSkillLibID)?.Name ?? ""
        );
        if (skill == null)
            return;
        m_imgIcon.Set(SkillConfigMgr.Instance.GetRandomSkillLibIconName(skill.RandomSkillLibID));
        m_levels.Fill((int)skill.SkillLv, (star, _) => star.Refresh(true));
    }
}
