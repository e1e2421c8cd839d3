using BattleCore.Tests.Base;
using BattleCore.Tests.Frame;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Levels;

public class IslandTests
{
    /// <summary>What a gate gives takes the place of those who went through; each goes through once.</summary>
    [Theory]
    [InlineData(IslandAdvCalcType.IA_CACLTYPE_MUL, 3, 2, 4)]
    [InlineData(IslandAdvCalcType.IA_CACLTYPE_ADD, 5, 2, 5)]
    [InlineData(IslandAdvCalcType.IA_CACLTYPE_SUB, 10, 1, -10)]
    [InlineData(IslandAdvCalcType.IA_CACLTYPE_DIV, 2, 3, -1)]
    public void Gates_change_the_band(IslandAdvCalcType type, int value, int members, int more)
    {
        var gates = new IslandAdvItemLogicData(IslandAdvItemType.IA_ITEMTYPE_CALC);
        for (uint member = 1; member <= members; member++)
        {
            gates.AddCalcEvent(type, value, member);
            gates.AddCalcEvent(type, value, member);
        }
        Assert.Equal(more, gates.GetCalcResult());
    }

    [Fact]
    public void Whoever_is_left_over_stands_behind_the_middle()
    {
        double[] row = [.. Enumerable.Range(0, 6).Select(i => (double)IslandAdvTeam.GetMemberOffsetPos(i, 6).x)];
        Assert.Equal([-2.25, -0.75, 0.75, 2.25, -0.75, 0.75], row.Select(x => Math.Round(x, 2)));
        Assert.Equal(0, (double)IslandAdvTeam.GetMemberOffsetPos(4, 5).x);
    }

    /// <summary>They close up with the next wave. Else whoever steers away from something pushes the others into it.</summary>
    [Fact]
    public void Whoever_falls_leaves_a_gap()
    {
        using BattleRunner battle = Start(CrowdTables.Hero());
        BattleContext context = battle.Battle.Context;
        IslandAdvTeam team = ((BattleIslandAdventureLevelLogic)context.logic!).Team;
        team.RefreshMember(6);
        List<PuppetPlayerEntity> members = [.. context.actorMgr.GetAllActors().OfType<PuppetPlayerEntity>()];
        List<TSVector> Places() => [.. members.Select(member => member.Position - team.Place)];
        ActorEntityEventHelper.SendStateEvent(members[0], ActorStateEvent.Actor_Die, null);
        members.RemoveAt(0);
        List<TSVector> before = Places();
        TSVector from = team.Place;

        team.Move(FP.One);
        Assert.NotEqual(from, team.Place);
        Assert.Equal(before, Places());
        team.RefreshMember();
        Assert.Equal([.. Enumerable.Range(0, 5).Select(i => IslandAdvTeam.GetMemberOffsetPos(i, 5))], Places());
    }

    /// <summary>Or it would be told as a victory, too.</summary>
    [Fact]
    public void A_run_with_nobody_left_is_lost_and_nothing_else()
    {
        var seen = new List<EntityVisualEvent>();
        using BattleRunner battle = Start(seen: seen);
        battle.RunTo(10);
        Assert.True(battle.IsFinished);
        battle.Battle.Context.logic!.FlushVisualEvent();
        Assert.Contains(EntityVisualEvent.LEVEL_MONSTER_GOTO_END_POS, seen);
        Assert.DoesNotContain(EntityVisualEvent.LEVEL_ALL_KILLED, seen);
    }

    private static BattleRunner Start(PlayerCreateParam? hero = null, List<EntityVisualEvent>? seen = null)
    {
        TestHost host = CrowdTables.Register();
        host.SetRows(
            new LevelBaseConfig
            {
                LevelID = 5,
                ChapterID = 50,
                Difficult = 1,
                TimeLimit = 100,
            }
        );
        host.SetRows(
            new MapConfig
            {
                MapID = 1,
                LevelCfgPath = "level",
                Width = 9,
                Height = 30,
            }
        );
        host.Levels["level"] = new LevelData();
        var param = new StartLevelParam
        {
            LevelType = LevelLogicType.IslandAdventure,
            m_mapID = 1,
            m_levelID = 5,
        };
        if (hero != null)
            param.AddPlayerCreateParam(hero);
        return BattleRunner.Start(param, 1, prepare: context =>
            context.visualFactory.RegVisualFactory(
                (int)EntityTypeDefine.BattleLevelLogic,
                (_, _) => new Listener(seen ?? []),
                (_, _) => { }
            )
        )!;
    }

    private sealed class Listener(List<EntityVisualEvent> seen) : IEntityVisual
    {
        public void OnEntityEvent(int eventId) => seen.Add((EntityVisualEvent)eventId);
    }
}
