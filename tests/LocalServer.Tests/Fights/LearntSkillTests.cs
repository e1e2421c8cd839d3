using BattleCore;
using BattleReplay;
using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>What the hero has learnt acts in his fights.</summary>
public class LearntSkillTests
{
    const uint Level = 10901;
    const int Chapter = 9,
        Near = 5,
        Cast = 45,
        Pause = 200;

    [Fact]
    public async Task Arts_craft_tokens_and_the_dragon_act_in_a_fight()
    {
        using var world = new World();
        using var client = await world.Enter("sage");
        var (role, tables) = (world.RoleOf(client), world.Server.Tables);
        (role.Level, role.HasEverything, role.Training) = (45, true, 1900);
        var plain = Fight();

        role.Arts[11] = 1;
        Acts("hit 1303"); // footprints hurt
        role.Arts.Clear();

        role.Crafts[1] = new() { Level = 25, Star = 1 };
        role.CraftBeside = 1;
        Acts("own 30305"); // he hurries
        role.CraftBeside = 0;

        for (int token = 1; token <= 5; token++)
            role.Tokens[token] = 10;
        Acts("enemy's 30302"); // they walk slower
        for (int token = 1; token <= 5; token++)
            role.Tokens[token] = 30;
        Acts("hit 1308"); // oil burns
        role.Tokens.Clear();

        (role.Arts[1], role.Moves[1]) = (1, 1);
        Acts("hit 12101", battle => battle.Input!.SendSkillCmd(Hero(battle), 12101));
        (role.Dragon.Skills[1], role.Dragon.Carried) = (1, [1]);
        Acts("hit 12811", battle => battle.Input!.SendYuanShenSkillCmd(Hero(battle)));

        void Acts(string what, Action<BattleRunner>? command = null)
        {
            Assert.DoesNotContain(what, plain);
            Assert.Contains(what, Fight(command, what));
        }

        HashSet<string> Fight(Action<BattleRunner>? command = null, string until = "")
        {
            var run = new ChapterRun
            {
                Chapter = Chapter,
                Difficulty = 1,
                StartHp = new Attributes(role, tables).Health,
                StartMp = RoleBlocks.MaxMp,
                StartSkills = [.. Feature.BattleSkills.SelectMany(skills => skills(role, tables))],
            };
            return Seen(RoleBlocks.Fighter(role, run, tables).PlayerData, command, until);
        }
    }

    /// <param name="known">The stage before has noted it.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task In_hell_the_sign_of_an_element_counts_at_once_and_once(bool known)
    {
        const uint sparkWheel = 5005,
            signOfFire = 5095,
            hell = 3101;
        using var world = new World();
        using var client = await world.Enter("sign");
        var (role, tables) = (world.RoleOf(client), world.Server.Tables);
        var run = new ChapterRun
        {
            Chapter = 1,
            Difficulty = 3,
            StartHp = new Attributes(role, tables).Health,
            StartSkills = [sparkWheel],
        };
        var hero = BattleHelper.GetPlayerCreateParamFromCSPlayerData(RoleBlocks.Fighter(role, run, tables).PlayerData);
        if (known)
            hero.AddFiveElemLearnSkillId(signOfFire);
        var start = new StartLevelParam
        {
            m_mapID = hell,
            m_levelID = hell,
            LevelType = LevelLogicType.NormalLevelType,
        };
        start.AddPlayerCreateParam(hero);
        using var battle = BattleRunner.Start(start, 1)!;
        battle.RunTo(2);
        int buff = tables.Get<ResDef.RandomSkillLibraryConfig>(signOfFire).BuffID;
        Assert.Equal(1, Hero(battle).BuffMgr.GetSpecifiedBuffStack(buff));
    }

    static ActorEntity Hero(BattleRunner battle) => battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];

    /// <summary>Skills that hit, and what lay on both sides.</summary>
    /// <param name="command">Given as often as an enemy is near.</param>
    static HashSet<string> Seen(CSBattleLevelPlayData hero, Action<BattleRunner>? command, string until)
    {
        var start = new StartLevelParam
        {
            m_mapID = Level,
            m_levelID = Level,
            LevelType = LevelLogicType.NormalLevelType,
        };
        start.AddPlayerCreateParam(BattleHelper.GetPlayerCreateParamFromCSPlayerData(hero));
        using var battle = BattleRunner.Start(start, 1, 30)!;
        var player = new BattleRun.Player(battle, learns: false);
        long castAt = -Pause;
        var (watched, seen) = (new HashSet<uint>(), new HashSet<string>());
        while (!battle.IsFinished && battle.Frame < 9000 && !seen.Contains(until))
        {
            if (battle.Frame > castAt + Cast)
                player.Play();
            if (
                command != null
                && battle.Frame > castAt + Pause
                && battle
                    .Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef)
                    .Exists(enemy => (enemy.Position - Hero(battle).Position).magnitude < Near)
            )
            {
                // whoever runs on breaks it off
                battle.Input!.SetInputMoveCmd(Hero(battle), false, 0);
                command(battle);
                castAt = battle.Frame;
            }
            battle.RunFrame();
            foreach (var buff in Hero(battle).BuffMgr.GetBuffList())
                seen.Add($"own {buff.BuffID}");
            foreach (var enemy in battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef))
            {
                foreach (var buff in enemy.BuffMgr.GetBuffList())
                    seen.Add($"enemy's {buff.BuffID}");
                if (watched.Add(enemy.ActorID))
                    enemy.Event.AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(
                        ActorEntityEventType.SkillImpacted,
                        (_, _, _, source) => seen.Add($"hit {source?.m_skillId}"),
                        watched
                    );
            }
        }
        return seen;
    }
}
