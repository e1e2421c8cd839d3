/*
 * Shows waves, gold, level, warnings and learnt skills during a battle against hordes. Most events
 * write straight to the labels, while a newly learnt skill asks for Refresh, which reads the whole
 * skill list again. LearntSkills boils that list down to one row for each skill and fills a set
 * number of places for each of the two kinds. BeastTideSkillItem draws one place, taken or free.
 */
namespace GameLogic;

/// <summary>Seen during a night against hordes.</summary>
public sealed partial class BattleBeastTidePage : UIWindowWidget
{
    const uint BossWarning = 130006,
        HordeWarning = 130007;

    GameTimer? m_warning;

    protected override void RegisterEvent()
    {
        On(IBattleLogic_Event.ShowMonsterWaveInfo, wave =>
        {
            // Stored on the shared manager as well, so the count does not depend on this page.
            BeastTideConfigMgr.Instance.KilledMonsterCnt = wave.killedMonsterCnt;
            m_textYjscCtMonster.Set(wave.killedMonsterCnt);
            // Multiplied before dividing so that whole numbers keep their percentage: wave 3 of 8
            // gives 37. A wave count of 0 is divided as 1.
            m_textYjscProgress.Set(ID_LABEL_BEAST_TIDE_PROGRESS_PERCENTAGE, 100 * wave.curWave / Math.Max(1, wave.waveCount));
        });
        On(IMonsterTideUI_Event.ShowBeastTideExpChange, exp => ShowLevel(exp.newLv, exp.newExp, exp.curLevelExp));
        On(IMonsterTideUI_Event.OnBeastTideLearnSkill, RefreshLater);
        On(IMonsterTideUI_Event.ShowBeastTideWarningTipsUI, OnShowWarningTips);
        // a boss needs the place for its own name
        On(IBattleLogic_Event.ShowBossHpBar, (shown, _) => m_goPlayerLvNode.Show(!shown));
        On(IBattleUI_Event.RefreshBeastTideGoldNum, gold => m_textYjscCtGold.Set(gold.ToString()));
    }

    /// <summary>
    /// Gives level 1 and an empty bar until the first experience event arrives.
    /// </summary>
    protected override void OnCreate() => ShowLevel(1, 0, 1);

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_warning);

    public override void Refresh()
    {
        LearntSkills.Fill(m_activeSkills, BeastTideSkillType.ACTIVE_SKILL);
        LearntSkills.Fill(m_attachSkills, BeastTideSkillType.ATTACH_SKILL);
    }

    void ShowLevel(int level, int exp, int need)
    {
        m_textLevel.Set($"Lv.{level}");
        // Where nothing more is needed there is nothing to divide by, and the bar is shown full.
        m_imgExp.Fill = need > 0 ? Ui.Ratio(exp, need) : 1;
    }

    public void RefreshLeftTime(string time) => m_textYjscCd.Set(time);

    void OnShowWarningTips(BattleCore.LevelWarningParam warning)
    {
        m_goWarning.Show(true);
        m_textWarning.Set(UiCaptions.Translate(warning.isWarningBoss ? "它来了|It is coming" : "大的来了|The large ones come"));
        SetEffect(m_tfEffectMid, warning.isWarningBoss ? BossWarning : HordeWarning);
        UiMotion.Rise(m_textWarning.Node);
        // A warning that comes while the timer runs changes words and effect but starts no second
        // timer; the first one still decides when the sign goes.
        if (GameTimer.IsNull(m_warning))
            m_warning = GameTimerMgr.Instance.CreateOnceTimer("BeastTideWarningTimer", warning.displayTime.AsFloat(), () =>
                m_goWarning.Show(false)
            );
    }
}

public enum BeastTideSkillType
{
    /// <summary>
    /// The numbers are compared with SkillType in the skill table, so they must match its values.
    /// </summary>
    ACTIVE_SKILL = 1,
    ATTACH_SKILL = 2,
}

/// <summary>What the hero has learnt tonight, in the order in which he began it.</summary>
static class LearntSkills
{
    static BeastTideConfigMgr Tables => BeastTideConfigMgr.Instance;

    public static int Places(BeastTideSkillType type) =>
        (int)
            Tables.GetBeastTideParam(
                type == BeastTideSkillType.ACTIVE_SKILL
                    ? BeastTideParam.BEAST_TIDE_MAX_ACTIVE_SKILL_COUNT
                    : BeastTideParam.BEAST_TIDE_MAX_ATTACH_SKILL_COUNT
            );

    /// <summary>The highest level of each.</summary>
    public static List<BeastTideSkillConfig> Of(BeastTideSkillType type) =>
        [
            .. (BattleSys.Instance.GetRunData(0)?.GetSkillList() ?? [])
                .Select(Tables.GetBeastTideSkillConfig)
                .OfType<BeastTideSkillConfig>()
                .Where(row => row.SkillType == (int)type)
                .GroupBy(row => row.SkillNo)
                .Select(levels => levels.MaxBy(row => row.SkillLv)!),
        ];

    public static void Fill(Rows<BeastTideSkillItem> places, BeastTideSkillType type)
    {
        // Of groups by SkillNo in the order of first appearance, so a raised skill keeps its
        // place. Skill 7 at level 1, skill 9 at level 1, then 7 at level 2 gives 7 at level 2
        // followed by 9. Ids without a row are dropped.
        var learnt = Of(type);
        // The number of places is fixed by the tables: spare ones get null and are drawn as free,
        // and skills beyond the last place are not shown.
        places.Fill(Places(type), (place, i) => place.SetInfo(learnt.ElementAtOrDefault(i)));
    }
}

/// <summary>A place for a skill, and what stands there.</summary>
public sealed partial class BeastTideSkillItem : UIWindowWidget
{
    public void SetInfo(BeastTideSkillConfig? skill)
    {
        m_goMask.Show(skill != null);
        // A free place stays visible but faint, so the player sees how many are left.
        m_imgBack.Color = skill != null ? Color.White : new(1, 1, 1, 0.45f);
        if (skill == null)
            return;
        m_imgSkillIcon.Set(SkillConfigMgr.Instance.GetRandomSkillLibIconName(skill.RandomSkillLibID));
        m_textLevel.Set(skill.SkillLv);
    }
}

/// <summary>One of the stars that tell how far a skill has come.</summary>
public sealed partial class SkillLvItem : UIWindowWidget
{
    static readonly Color s_dim = new(0.35f, 0.3f, 0.28f, 0.55f);

    /// <summary>
    /// Reached or not, the picture is the same; only its tint tells them apart.
    /// </summary>
    public void Refresh(bool reached) => m_imgIcon.Color = reached ? Color.White : s_dim;
}
