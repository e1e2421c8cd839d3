namespace GameLogic;

/// <summary>The night holds its breath while the player chooses. With mates in it, it does not wait for long.</summary>
public sealed partial class BeastTideSelectSkillUI : UIWindow, ISkillChoice
{
    const float Deal = 0.06f;

    uint m_gid;
    int m_recoverTime;
    bool m_isLearned;
    GameTimer? m_checkLearnSkillTimer;
    List<int> m_skills = [];

    static MonsterTideDataMgr Data => MonsterTideDataMgr.Instance;
    static ActorSaveData Saved => ClientSaveData.Instance.GetSaveData<ActorSaveData>();

    public override bool IsFixedUI() => true;

    public override bool IsSpecUI() => true;

    public override bool HoldsNews => true;

    protected override void OnCreate()
    {
        GameEvent.Get<IBattleLogic>().BreakTouchMove();
        Own(Ui.PauseBattle());
        m_goAuto.Show(!BattleSys.Instance.IsMulti());
        m_textAutoSelectSkill.Set(ID_LABEL_BEAST_TIDE_AUTO_SELECT_SKILL);
        m_toggleAutoSelectSkill.SetSilently(Saved.BeastTideAutoSelectSkill != 0);
        m_toggleAutoSelectSkill.Changed.Add(on =>
        {
            Saved.BeastTideAutoSelectSkill = on ? 1 : 0;
            Saved.Save();
        });
    }

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_checkLearnSkillTimer);

    public void InitUI(LevelEventParam offer)
    {
        (m_gid, m_skills) = (offer.GID, [.. offer.SkillList.Take(offer.skillCount)]);
        m_skillChooseItems.Fill(m_skills, (card, skill) => card.SetInfo((uint)skill, () => Answer(skill)));
        for (int i = 0; i < m_skills.Count; i++)
        {
            var card = m_skillChooseItems[i].Root;
            card.LocalScale = Vector3.Zero;
            Later.Call(card, Deal * i, () => UiMotion.Rise(card), real: true);
        }
        LearntSkills.Fill(m_attackSkillItems, BeastTideSkillType.ACTIVE_SKILL);
        LearntSkills.Fill(m_defendSkillItems, BeastTideSkillType.ATTACH_SKILL);
        m_btnRerandomSkill.Show(Data.RerandomsLeft > 0);
        m_textRerandomleftCount.Set(ID_LABEL_BEAST_TIDE_RERANDOM_SELECT_SKILL, Data.RerandomsLeft);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundSelectSkill2);
        bool hurries = BattleSys.Instance.IsMulti() || Saved.BeastTideAutoSelectSkill != 0;
        m_textSelectSkillTip.Show(hurries);
        if (!hurries)
            return;
        m_recoverTime = (int)BeastTideConfigMgr.Instance.GetBeastTideParam(BeastTideParam.BEAST_TIDE_SELECT_SKILL_TIME);
        m_textSelectSkillTip.Set(ID_LABEL_BEAST_TIDE_SELECT_SKILL_TIP, m_recoverTime);
        m_checkLearnSkillTimer = GameTimerMgr.Instance.CreateUnscaleLoopTimer("learnskilltimer", 1, UpdateTime);
    }

    void UpdateTime()
    {
        if (--m_recoverTime >= 0)
        {
            m_textSelectSkillTip.Set(ID_LABEL_BEAST_TIDE_SELECT_SKILL_TIP, m_recoverTime);
            return;
        }
        m_textSelectSkillTip.Set(ID_LABEL_BEAST_TIDE_SELECT_SKILL_RANDOM);
        Choose(DEngineUtil.RandomRangeInt(0, m_skills.Count));
    }

    public void Choose(int index) => Answer(m_skills[index]);

    /// <summary>One answer is enough.</summary>
    void Answer(int skill)
    {
        if (m_isLearned)
            return;
        m_isLearned = true;
        BattleCoreSys.Instance.SelectRandomSkill(m_gid, skill);
        Leave();
    }

    void OnClickRerandomSkillBtn()
    {
        if (m_isLearned || Data.RerandomsLeft <= 0)
            return;
        m_isLearned = true;
        BattleCoreSys.Instance.ReRandomSkill(m_gid);
        Leave();
    }

    void Leave()
    {
        Close();
        GameEvent.Get<IBattleUI>().OnLvUpRandomSkillUIClose();
    }
}

/// <summary>A skill as it would become.</summary>
public sealed partial class BeastTideSkillChooseItem : UIWindowWidget
{
    const int NewQuality = 3;

    public void SetInfo(uint skillID, Action action)
    {
        if (
            BeastTideConfigMgr.Instance.GetBeastTideSkillConfig(skillID) is not { } skill
            || SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(skillID) is not { } entry
        )
            return;
        int most = (int)BeastTideConfigMgr.Instance.GetBeastTideParam(BeastTideParam.BEAST_TIDE_MAX_SKILL_LV);
        m_imgContentBg.SetQuality(
            "card",
            (ColorQuality)(
                skill.SkillLv >= most ? NewQuality + 3
                : skill.SkillLv > 1 ? NewQuality + 1
                : NewQuality
            )
        );
        m_goNew.Show(skill.SkillLv == 1);
        m_imgIcon.Set(SkillConfigMgr.Instance.GetRandomSkillLibIconName(entry));
        m_textName.Set(entry.Name);
        m_textDec.Set(entry.Desc);
        m_levels.Fill(most, (star, i) => star.Refresh(i < skill.SkillLv));
        Click(action);
    }
}
