using BattleCore;

namespace BattleRun;

public enum Outcome
{
    Won,
    Lost,
    TimeOver,
}

public sealed record StageEnd(int Stage, Outcome Outcome, uint Frames, int Hp, ulong Hash);

/// <summary>Stages of a chapter with one hero: health and what he has learnt go with him from stage to stage.</summary>
public sealed class Chapter(int chapter, int level = 1)
{
    public const uint ReedBlade = 110001,
        FramesOfTenMinutes = 18000;

    /// <summary>What the hero does in a battle; called before each frame.</summary>
    public required Func<BattleRunner, Action> Player { get; init; }

    public Action<BattleRunner> Step { get; init; } = battle => battle.RunFrame();
    public Action<BattleRunner>? AfterFrame { get; init; }
    public uint LastFrame { get; init; } = FramesOfTenMinutes;

    public int Difficulty { get; init; } = 1;

    /// <summary>What he is given between the stages; what he learns within them he keeps as well.</summary>
    public uint[] Skills { get; init; } = [5001, 5003];

    /// <summary>His strength, when it is not what his level gives.</summary>
    public int? Attack { get; init; }
    public int? Health { get; init; }

    /// <summary>Seconds from blow to blow. The server names none, and then it is as long as the skill: half a second.</summary>
    public decimal Pace { get; init; } = 1;

    public int SkillsPerStage { get; init; } = 1;

    /// <summary>What he takes along from before the first stage.</summary>
    public int FirstSkills { get; init; }

    readonly List<uint> m_learnt = [];

    int MaxHp => Health ?? 900 + 100 * level;

    /// <summary>Up to the first stage that is not won. Empty without such a stage.</summary>
    public List<StageEnd> Fight(int seed, int first = 1, int last = int.MaxValue)
    {
        var ends = new List<StageEnd>();
        int hp = MaxHp;
        m_learnt.Clear();
        for (int stage = first; stage <= last && Param(stage, hp) is { } param; stage++)
        {
            ends.Add(Fight(param, seed, stage));
            if (ends[^1].Outcome != Outcome.Won)
                break;
            hp = ends[^1].Hp;
        }
        return ends;
    }

    public StartLevelParam? Param(int stage, int hp)
    {
        var hero = BattleStage.MakeHero(ReedBlade, MaxHp, Attack ?? 40 + 10 * level);
        (hero.playerLv, hero.HP) = (level, hp);
        hero.m_baseAttrData.AttackSpeed = ZylFixLib.FP.FromDecimal(Pace);
        foreach (uint skill in Skills.Take(FirstSkills + (stage - 1) * SkillsPerStage))
            hero.AddSkill(skill);
        foreach (uint skill in m_learnt)
            hero.AddSkill(skill);
        return BattleStage.Find(chapter, stage, hero, Difficulty);
    }

    StageEnd Fight(StartLevelParam param, int seed, int stage)
    {
        using var battle = BattleRunner.Start(param, seed)
            ?? throw new InvalidOperationException($"level {param.m_levelID} on map {param.m_mapID} does not start");
        var play = Player(battle);
        var hero = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        while (battle.Frame < LastFrame && !battle.IsFinished && !hero.IsDied)
        {
            play();
            BattleRun.Player.Choose(battle);
            Step(battle);
            AfterFrame?.Invoke(battle);
        }
        var outcome =
            battle.IsFinished ? Outcome.Won
            : hero.IsDied ? Outcome.Lost
            : Outcome.TimeOver;
        m_learnt.AddRange(battle.Battle.Context.logic!.Learnt.Select(skill => (uint)skill));
        return new(stage, outcome, battle.Frame, (int)hero.ActorData.HP, battle.Hash);
    }
}
