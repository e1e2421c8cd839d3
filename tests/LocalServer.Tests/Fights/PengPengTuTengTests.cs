using System.Text.RegularExpressions;
using BattleCore;
using RandomSkillConfig = BattleCore.RandomSkillConfig;
using RandomSkillLibraryConfig = ResDef.RandomSkillLibraryConfig;

namespace LocalServer.Tests;

public partial class PengPengTuTengTests
{
    const uint Line = 109001;
    const int Chapter = 9001,
        Attack = 100,
        Health = 1000000;

    /// <summary>Every hit does full damage there, so that a card may name no share of it.</summary>
    [Fact]
    public void Each_share_that_a_card_names_is_seen_in_the_run()
    {
        using var world = new World();
        var offered = ResBinUtil.ReadResBin<RandomSkillConfig>()!.FindAll(row => row.ChapterID == Chapter);
        Assert.NotEmpty(offered);
        const double rounding = 0.015;
        double pace = Run(0).Paces.Max();
        var untrue =
            from card in offered
            let text = world.Server.Tables.Get<RandomSkillLibraryConfig>(card.RandomSkillLibraryId).Desc
            let shares = Share.Matches(text).Select(share => double.Parse(share.Groups[1].Value) / 100).ToList()
            where shares.Count > 0
            let run = Run((uint)card.RandomSkillLibraryId)
            let seen = (double[])[.. run.Hits, .. run.Changes, .. run.Paces.Select(own => Math.Abs(own / pace - 1))]
            where !shares.TrueForAll(share => seen.Any(change => Math.Abs(change - share) < rounding))
            select $"{text}: {string.Join(' ', seen.Distinct().Order())}";
        Assert.Empty(untrue);
    }

    /// <summary>What hits do as a share of the hero's attack, by how much foes are slowed and he is changed, and how fast he walks.</summary>
    static (HashSet<double> Hits, HashSet<double> Changes, HashSet<double> Paces) Run(uint skill)
    {
        const int frames = 60 * 30;
        var hero = BattleStage.MakeHero(110001, Health, Attack);
        if (skill != 0)
            hero.AddSkill(skill);
        var start = new StartLevelParam
        {
            LevelType = LevelLogicType.PengPengTuTengType,
            m_levelID = Line,
            m_mapID = Line,
            m_progress = 1,
        };
        start.AddPlayerCreateParam(hero);
        using var battle = BattleRunner.Start(start, 1)!;
        var (eyes, speeds) = (new Watcher(), new Dictionary<uint, double>());
        var (hits, changes, paces) = (new HashSet<double>(), new HashSet<double>(), new HashSet<double>());
        while (battle.Frame < frames && !battle.IsFinished)
        {
            battle.RunFrame();
            var actors = battle.Battle.Context.actorMgr;
            if (actors.GetPlayerEntityList() is not [var player, ..])
                continue;
            var own = player.ActorData.AttrData;
            paces.Add((double)own.MoveSpeed);
            changes.Add(Math.Abs((double)own.Damage / Attack - 1));
            changes.Add(Math.Abs((double)own.MaxHP / Health - 1));
            foreach (var foe in actors.GetAllActorsBySide(ActorEntitySide.SideDef))
            {
                double speed = (double)foe.ActorData.AttrData.MoveSpeed;
                if (speeds.TryAdd(foe.ActorID, speed))
                    foe.Event.AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(
                        ActorEntityEventType.SkillImpacted,
                        (_, info, _, _) => hits.Add((double)info.damage / Attack),
                        foe
                    );
                changes.Add(Math.Abs(speed / speeds[foe.ActorID] - 1));
            }
            if (battle.Frame % 6 != 0)
                continue;
            int way = eyes.Choose(battle.Battle.Context, player);
            battle.Input!.SetInputMoveCmd(player, way >= 0, (uint)Math.Max(0, way) * 36000 / Watcher.Directions);
        }
        return (hits, changes, paces);
    }

    [GeneratedRegex(@"(\d+)%")]
    private static partial Regex Share { get; }
}
