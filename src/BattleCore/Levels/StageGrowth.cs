namespace BattleCore;

/// <summary>
/// How somebody who fights alone grows within a stage of the story: each monster that falls is worth its share of the stage, a boss as
/// much as he has lost of his health. With each level comes a choice of skills, and the stage waits for the answer.
/// </summary>
public sealed class StageGrowth
{
    /// <summary>What every stage is worth, in the numbers of the table of levels.</summary>
    public const int Worth = 100;

    /// <summary>Between so many others a boss would stand.</summary>
    private const int BossWeight = 8;

    /// <summary>There the stages themselves decide what is taught.</summary>
    private const int Hell = 3;

    /// <summary>Whoever falls over his cards, or loses his answer, is asked again. While he reads them the battle stands still.</summary>
    private static readonly FP s_patience = 4;

    private readonly NormalLevelLogic m_logic;
    private readonly LevelRandomSkillCtrl m_offers;
    private readonly PlayerEntity m_player;
    private readonly List<ActorEntity> m_bosses = [];
    private readonly int m_others;
    private readonly FP m_whole;
    private readonly bool m_isLast;
    private FP m_asked;
    private int m_fallen;
    private int m_points;
    private int m_heroLevel;
    private int m_heroExp;

    /// <summary>In the order in which he learnt them.</summary>
    public List<int> Learnt { get; } = [];

    /// <summary>Where several fight, each chooses after the stage.</summary>
    public static bool IsIn(int difficulty, int players) => players == 1 && difficulty < Hell;

    private static (int Level, int Exp) Climb(int level, int exp)
    {
        for (; LevelCfgMgr.Instance.GetBattleLevelExp(level) is { } need && exp >= need; level++)
            exp -= need;
        return (level, exp);
    }

    public StageGrowth(NormalLevelLogic logic, LevelBaseConfig level, int stage, PlayerEntity player, List<LevelMonsterData> monsters)
    {
        (m_logic, m_player) = (logic, player);
        m_isLast = LevelCfgMgr.Instance.CountStages(level) <= stage + 1;
        int bosses = monsters
            .FindAll(monster => MonsterEntity.IsBoss(MonsterCfgMgr.Instance.GetMonsterCfg(monster.m_monsterData.m_Id)))
            .Count;
        m_others = monsters.Count - bosses;
        m_whole = m_others + bosses * BossWeight;
        (m_heroLevel, m_heroExp) = Climb(1, stage * Worth);
        m_offers = new LevelRandomSkillCtrl(logic);
        m_offers.Init(level.ChapterID, level.Difficult);
        foreach (uint skill in player.CreateData.m_playerParam!.SelectSkillList)
            m_offers.OnLearnt(player.m_roleId, (int)skill);
    }

    public LevelEventParam? Offer => m_offers.FirstOffer(m_player.m_roleId);

    public bool IsOffered(uint gid, int skill) => m_offers.CheckSkillEvent(m_player.m_roleId, gid, skill, false);

    public void OnCreate(ActorEntity actor)
    {
        if (actor.IsBoss())
            m_bosses.Add(actor);
    }

    public void OnDie(ActorEntity actor)
    {
        if (actor.ActorType == ActorEntityType.eMonster && !actor.IsBoss() && m_fallen < m_others)
            m_fallen++;
    }

    public void Update()
    {
        FP gained = m_fallen;
        foreach (ActorEntity boss in m_bosses)
            gained += BossWeight * LostBy(boss);
        if (m_logic.Context.time > m_asked + s_patience && Offer is { } open)
            Ask(open);
        int points = Math.Min(Worth, (Worth * gained / m_whole).AsInt());
        if (points <= m_points)
            return;
        var change = new ExpParam
        {
            roleId = m_player.m_roleId,
            oldLv = m_heroLevel,
            oldExp = m_heroExp,
        };
        (m_heroLevel, m_heroExp) = Climb(m_heroLevel, m_heroExp + points - m_points);
        m_points = points;
        (change.newLv, change.newExp) = (m_heroLevel, m_heroExp);
        m_logic.SendVisualEvent(EntityVisualEvent.LEVEL_PLAYER_LV_EXP_CHANGE, change, false, false);
        for (int level = change.oldLv; level < change.newLv; level++)
            OfferSkills();
    }

    /// <summary>Only what was offered and is not answered yet.</summary>
    public bool Learn(uint gid, int skill)
    {
        if (!m_offers.CheckSkillEvent(m_player.m_roleId, gid, skill, true))
            return false;
        m_player.LearnSkill((uint)skill);
        m_player.ApplySubSkills();
        m_offers.OnLearnt(m_player.m_roleId, skill);
        Learnt.Add(skill);
        return true;
    }

    private static FP LostBy(ActorEntity boss)
    {
        ActorData data = boss.ActorData;
        FP bars = Math.Max(1, data.AttrData.MaxHpCount);
        return boss.IsDied ? FP.One : TSMath.Clamp01(FP.One - (data.HpCount - 1 + data.HpPercent) / bars);
    }

    /// <summary>After the last blow of a chapter nothing is left to learn for.</summary>
    private void OfferSkills()
    {
        if (m_isLast && m_points >= Worth)
            return;
        Predicate<RandomSkillConfig> isIdle = m_isLast ? row => WaitsForOthers((uint)row.RandomSkillLibraryId) : _ => false;
        if (m_offers.GetFullOffer(m_player.m_roleId, isIdle) is { } offer)
            Ask(offer);
    }

    private void Ask(LevelEventParam offer)
    {
        m_asked = m_logic.Context.time;
        m_logic.SendVisualEvent(EntityVisualEvent.LEVEL_START_LEVEL_EVENT, offer, false, false);
    }

    /// <summary>Works when a stage begins or somebody falls: before the boss there is no more of either.</summary>
    private static bool WaitsForOthers(uint librarySkill) =>
        SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(librarySkill) is { Type: (byte)RandomSkillType.AttachSkillIDType } row
        && SkillConfigMgr.Instance.GetSkillBaseConfig((uint)row.SkillID) is { } skill
        && SkillDispConfigMgr.Instance.GetSkillDispData((int)skill.SkillDispID) is { } works
        && Array.Exists(works.m_allRuleEvent, rule =>
            rule.m_triggleRepeat.m_eventType is SkillRepeatTriggleEvent.TriggerStartBattle or SkillRepeatTriggleEvent.KillTarget
        );
}
