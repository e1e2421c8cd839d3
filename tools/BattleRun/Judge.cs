using System.Globalization;
using BattleCore;
using ZylFixLib;

namespace BattleRun;

/// <summary>
/// What a stage asks of its player, in numbers: how full the field
/// is, how often one must step aside, and how long it is calm.
/// </summary>
public sealed class Judge
{
    const double Soon = 1.0,
        Fps = 30;

    /// <summary>Who wants to walk and has not moved for so long is stuck.</summary>
    const int Stuck = 45;

    readonly Threats m_threats = new();
    readonly Dictionary<uint, (uint Born, long Hp)> m_alive = [];
    readonly Dictionary<uint, (TSVector Place, uint Since)> m_walks = [];
    readonly List<double> m_lives = [];
    readonly List<string> m_stuckAt = [];
    int m_frames,
        m_empty,
        m_stands,
        m_monsters,
        m_mostMonsters,
        m_shots,
        m_mostShots,
        m_kinds,
        m_hits,
        m_dodges,
        m_noWay,
        m_calm,
        m_longestCalm,
        m_calms,
        m_wounds,
        m_close,
        m_stuck;
    double m_ways,
        m_distance,
        m_apart,
        m_heaps;
    long m_heroHp;
    bool m_threatened;

    public void See(BattleRunner battle, Player player)
    {
        var context = battle.Battle.Context;
        if (context.actorMgr.GetPlayerEntityList() is not [{ IsDied: false } hero, ..])
            return;
        var enemies = context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).FindAll(enemy => !enemy.IsDied);
        foreach (var enemy in enemies)
        {
            long hp = enemy.ActorData.HP + (long)enemy.ActorData.HpCount * 1_000_000_000;
            if (!m_alive.TryGetValue(enemy.ActorID, out var known))
                known = (battle.Frame, hp);
            else if (hp < known.Hp)
                m_hits++;
            m_alive[enemy.ActorID] = (known.Born, hp);
            if (
                enemy.CurrState != ActorStateID.Move
                || !m_walks.TryGetValue(enemy.ActorID, out var walk)
                || (enemy.Position - walk.Place).magnitude > FP.EN1
            )
                m_walks[enemy.ActorID] = (enemy.Position, battle.Frame);
            else if (battle.Frame - walk.Since > Stuck)
            {
                if (battle.Frame - walk.Since == Stuck + 1)
                    m_stuckAt.Add(
                        $"{(enemy as MonsterEntity)?.GetMonsterId()} at {(double)enemy.Position.x:0.0}, {(double)enemy.Position.z:0.0}"
                    );
                m_stuck++;
            }
        }
        foreach (uint gone in m_alive.Keys.Where(id => !enemies.Exists(enemy => enemy.ActorID == id)).ToList())
        {
            m_lives.Add((battle.Frame - m_alive[gone].Born) / Fps);
            m_alive.Remove(gone);
            m_hits++;
        }
        if (hero.ActorData.HP < m_heroHp)
            m_wounds++;
        m_heroHp = hero.ActorData.HP;
        m_threats.Look(context, hero);
        if (enemies.Count == 0 && m_threats.Flying + m_threats.Marked == 0)
        {
            m_empty++;
            return;
        }
        m_frames++;
        m_monsters += enemies.Count;
        m_mostMonsters = Math.Max(m_mostMonsters, enemies.Count);
        m_shots += m_threats.Flying + m_threats.Marked;
        m_mostShots = Math.Max(m_mostShots, m_threats.Flying + m_threats.Marked);
        m_kinds += enemies.Select(enemy => (enemy as MonsterEntity)?.GetMonsterId()).Distinct().Count();
        if (player.Stands)
            m_stands++;
        if (enemies.Count > 1)
        {
            m_apart++;
            if (
                enemies.Any(one =>
                    enemies.Exists(other => other.ActorID < one.ActorID && (double)(one.Position - other.Position).magnitude < 0.8)
                )
            )
                m_heaps++;
        }
        if (enemies.Count > 0)
        {
            double nearest = enemies.Min(enemy => (double)(enemy.Position - hero.Position).magnitude);
            m_distance += nearest;
            if (nearest < 1.6)
                m_close++;
        }
        var (x, z) = ((double)hero.Position.x, (double)hero.Position.z);
        bool threatened = m_threats.Hits(x, z, 0, 0, Soon, out _) > 0;
        if (threatened && !m_threatened)
        {
            m_dodges++;
            int ways = Enumerable
                .Range(0, 12)
                .Count(i => m_threats.Hits(x, z, 4 * Math.Cos(i * Math.PI / 6), 4 * Math.Sin(i * Math.PI / 6), Soon, out double _) == 0);
            m_ways += ways;
            if (ways == 0)
                m_noWay++;
        }
        m_threatened = threatened;
        m_calm = threatened ? 0 : m_calm + 1;
        if (!threatened)
            m_calms++;
        m_longestCalm = Math.Max(m_longestCalm, m_calm);
    }

    /// <summary>
    /// Of many stages in one line: threats a second, share and longest time without
    /// danger, ways out, monsters inside each other, monsters that are stuck.
    /// </summary>
    public static string Mean(IReadOnlyCollection<Judge> stages)
    {
        double frames = Math.Max(1, stages.Sum(stage => stage.m_frames)),
            dodges = stages.Sum(stage => stage.m_dodges);
        double calm = stages.Count == 0 ? 0 : stages.Average(stage => stage.m_longestCalm / Fps);
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{dodges / frames * Fps, 8:0.00} {100 * stages.Sum(stage => stage.m_calms) / frames, 6:0} % "
                + $"{calm, 5:0.0} s {stages.Sum(stage => stage.m_ways) / Math.Max(1, dodges), 6:0.0} "
                + $"{100 * stages.Sum(stage => stage.m_heaps) / Math.Max(1, stages.Sum(stage => stage.m_apart)), 4:0} % "
                + $"{100.0 * stages.Sum(stage => stage.m_stuck) / Math.Max(1, stages.Sum(stage => stage.m_monsters)), 5:0.0} %"
        );
    }

    public override string ToString()
    {
        double seconds = Math.Max(1, m_frames) / Fps;
        m_lives.Sort();
        return string.Create(
            CultureInfo.InvariantCulture,
            $"""
              {seconds:0} s of fight, {m_empty / Fps:0} s without | monsters {m_monsters
                / Fps
                / seconds:0.0}, most {m_mostMonsters}, kinds {m_kinds / Fps / seconds:0.0} | shots and marks {m_shots
                / Fps
                / seconds:0.0}, most {m_mostShots}
              dodge every {seconds / Math.Max(1, m_dodges):0.0} s, longest calm {m_longestCalm / Fps:0.0} s, ways out {m_ways
                / Math.Max(1, m_dodges):0.0} of 12, none {m_noWay} times | stands {100.0
                * m_stands
                / Math.Max(1, m_frames):0} %, nearest {m_distance / Math.Max(1, m_frames):0.0}, in touch {100.0
                * m_close
                / Math.Max(1, m_frames):0} %, heaps {100 * m_heaps / Math.Max(1, m_apart):0} %
              numbers a second {m_hits / seconds:0.0}, a monster lives {(
                m_lives.Count == 0 ? 0 : m_lives[m_lives.Count / 2]
            ):0.0} s, hero hit {m_wounds} times{(m_stuckAt.Count == 0 ? "" : $" | stuck: {string.Join("; ", m_stuckAt)}")}
            """
        );
    }
}
