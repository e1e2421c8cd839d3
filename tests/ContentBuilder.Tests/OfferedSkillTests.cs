using BattleCore;

namespace ContentBuilder.Tests;

/// <summary>Modes in which some skills have nothing to work on offer only others.</summary>
[Collection(nameof(BattleContent))]
public sealed class OfferedSkillTests(BattleContent content)
{
    const int TotemBump = 9001;

    /// <summary>Seats, the world's boss, champions, the cellar, islands, and the league's trial: one against one.</summary>
    static readonly int[] s_duels = [901, 3001, 6001, 7001, 17001, 18001];

    /// <summary>Nobody strikes the hero there, and all his hits count alike.</summary>
    [Fact]
    public void EverySkillOfTotemBumpChangesTheRun() => Assert.Empty(Idle([TotemBump], LevelLogicType.PengPengTuTengType, 109001, 100));

    [Fact]
    public void EverySkillForAFightWithABossAloneChangesItAndNoneMakesTheHeroWeaker()
    {
        Assert.Empty(Idle(s_duels, LevelLogicType.NormalLevelType, 106003, 100));
        double plain = Fight(0, LevelLogicType.NormalLevelType, 106003, 100, 1).Dealt;
        uint[] weaker =
        [
            .. Offered(s_duels).Where(skill => Fight(skill, LevelLogicType.NormalLevelType, 106003, 100, 1).Dealt < plain * 0.93),
        ];
        Assert.Empty(weaker);
    }

    uint[] Offered(int[] chapters)
    {
        Assert.True(Directory.Exists(content.Folder));
        uint[] offered =
        [
            .. ResBinUtil
                .ReadResBin<RandomSkillConfig>()!
                .FindAll(row => chapters.Contains(row.ChapterID))
                .Select(row => (uint)row.RandomSkillLibraryId)
                .Distinct(),
        ];
        Assert.NotEmpty(offered);
        return offered;
    }

    /// <summary>Those with which eight runs end as they do without.</summary>
    uint[] Idle(int[] chapters, LevelLogicType type, uint level, int attack)
    {
        int[] seeds = [1, 2, 3, 4, 5, 6, 7, 8];
        var plain = seeds.ToDictionary(seed => seed, seed => Fight(0, type, level, attack, seed));
        return
        [
            .. Offered(chapters).Where(skill => Array.TrueForAll(seeds, seed => Fight(skill, type, level, attack, seed) == plain[seed])),
        ];
    }

    /// <summary>What the hero has dealt and taken, and where his foes have been.</summary>
    static (double Dealt, double Taken, double Places) Fight(uint skill, LevelLogicType type, uint level, int attack, int seed)
    {
        const int health = 1000000,
            frames = 40 * 30;
        var hero = BattleStage.MakeHero(110001, health, attack);
        if (skill != 0)
            hero.AddSkill(skill);
        var param = new StartLevelParam
        {
            LevelType = type,
            m_levelID = level,
            m_mapID = level,
            m_progress = 1,
        };
        param.AddPlayerCreateParam(hero);
        using var battle = BattleRunner.Start(param, seed)!;
        var (eyes, foes) = (new Watcher(), new HashSet<uint>());
        double dealt = 0,
            taken = 0,
            places = 0;
        while (battle.Frame < frames && !battle.IsFinished)
        {
            battle.RunFrame();
            var actors = battle.Battle.Context.actorMgr;
            if (actors.GetPlayerEntityList() is not [var player, ..])
                continue;
            if (foes.Add(player.ActorID))
                Count(player, damage => taken += damage);
            foreach (var foe in actors.GetAllActorsBySide(ActorEntitySide.SideDef))
            {
                if (foes.Add(foe.ActorID))
                    Count(foe, damage => dealt += damage);
                if (!foe.IsDied)
                    places += (double)foe.Position.z;
            }
            if (battle.Frame % 6 != 0)
                continue;
            int way = eyes.Choose(battle.Battle.Context, player);
            battle.Input!.SetInputMoveCmd(player, way >= 0, (uint)Math.Max(0, way) * 36000 / Watcher.Directions);
        }
        return (dealt, taken, places);
    }

    static void Count(ActorEntity actor, Action<double> note) =>
        actor.Event.AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(
            ActorEntityEventType.SkillImpacted,
            (_, info, _, _) => note((double)info.damage),
            actor
        );
}
