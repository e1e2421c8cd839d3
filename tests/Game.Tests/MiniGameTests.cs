using ResDef;

namespace Game.Tests;

/// <summary>Rules of the small games, and that each of their levels can be won.</summary>
[Collection("game")]
public class MiniGameTests
{
    /// <summary>Those of the maps, and those of the new year.</summary>
    static IEnumerable<uint> Levels => Enumerable.Range(1, 20).Concat(Enumerable.Range(31, 6)).Select(level => (uint)level);

    static JieMiBoard Board(int rows, int columns, string kinds, string turns, int start, int end) =>
        JieMiBoard.Read(
            new()
            {
                Row = rows,
                Col = columns,
                DataString = kinds,
                RotateDataString = turns,
                StartIndex = start,
                EndIndex = end,
            }
        )!;

    [Fact]
    public void A_way_holds_where_both_walkways_are_open()
    {
        var row = Board(1, 3, "131", "100", 0, 2);
        Assert.Equal((true, false, false), (row.IsLinked(0), row.IsLinked(1), row.IsLinked(2)));
        row.Turn(1);
        Assert.Equal((true, 0), (row.IsLinked(1), row.Way.Count));
        for (int i = 0; i < 3; i++)
            row.Turn(2);
        Assert.Equal([0, 1, 2], row.Way);

        // the bank does not lead to the other bank; nobody walks from a place to itself; a bent table is no board
        Assert.False(Board(2, 2, "0550", "0000", 1, 2).IsLinked(2));
        Assert.Empty(Board(1, 2, "55", "00", 0, 0).Way);
        Assert.Null(Board(2, 2, "555", "0000", 0, 3));
        Assert.Null(Board(1, 2, "5x", "00", 0, 1));
    }

    /// <summary>Looks for the shortest chain of walkways that could be turned to hold, and turns them so.</summary>
    [Fact]
    public void Every_pond_can_be_crossed()
    {
        foreach (uint level in Levels)
        {
            var cfg = JieMiConfigMgr.Instance.GetJieMiConfig(level)!;
            var board = JieMiBoard.Read(cfg)!;
            Assert.Empty(board.Way);
            foreach (var (at, sides) in Chain(board, cfg))
                while (!sides.All(board.Boxes[at].IsOpen))
                    board.Turn(at);
            Assert.True(board.Way.Count > 0, $"pond {level}");
            Assert.Equal((cfg.StartIndex, cfg.EndIndex), (board.Way[0], board.Way[^1]));
        }
    }

    static List<(int At, int[] Sides)> Chain(JieMiBoard board, JieMiConfig cfg)
    {
        var from = new Dictionary<(int At, int Entry), (int At, int Entry)>();
        var edge = new Queue<(int At, int Entry)>([(cfg.StartIndex, -1)]);
        while (edge.TryDequeue(out var here))
        {
            if (here.At == cfg.EndIndex)
            {
                var chain = new List<(int, int[])> { (here.At, [here.Entry]) };
                for (; from.TryGetValue(here, out var before); here = before)
                    chain.Add(
                        (
                            before.At,
                            before.Entry < 0 ? [JieMiBoxData.Opposite(here.Entry)] : [before.Entry, JieMiBoxData.Opposite(here.Entry)]
                        )
                    );
                return chain;
            }
            for (int dir = 0; dir < 4; dir++)
            {
                var next = (board.Next(here.At, dir), JieMiBoxData.Opposite(dir));
                if (
                    dir == here.Entry
                    || next.Item1 < 0
                    || board.Boxes[next.Item1].BoxType == JieMiBoxType.NONE
                    || !Fits(board.Boxes[here.At].BoxType, here.Entry, dir)
                    || !from.TryAdd(next, here)
                )
                    continue;
                edge.Enqueue(next);
            }
        }
        return [];
    }

    static bool Fits(JieMiBoxType type, int entry, int exit) =>
        entry < 0
            ? type != JieMiBoxType.NONE
            : type switch
            {
                JieMiBoxType.TWODIR_STRAIGHT => exit == JieMiBoxData.Opposite(entry),
                JieMiBoxType.TWODIR_TURN => exit != JieMiBoxData.Opposite(entry),
                JieMiBoxType.THREEDIR or JieMiBoxType.FOURDIR => true,
                _ => false,
            };

    [Fact]
    public void Equal_strength_wins_and_is_taken_over()
    {
        var board = new TowerBoard(
            new()
            {
                LevelID = 1,
                PlayerInitTowerID = 1,
                PlayerInitTowerLayer = 1,
                PlayerInitFight = 8,
            }
        );
        var foes = board.Foes.Where(floor => floor.HasMonster).OrderBy(floor => floor.Data.MonsterFight).ToArray();
        // the roof, and where he stands
        Assert.Equal((TowerMove.None, TowerMove.None), (board.Enter(board.Foes.First()), board.Enter(board.Hero!)));
        Assert.Equal((TowerMove.Won, 16), (board.Enter(foes[0]), board.Fight));
        Assert.Equal((TowerMove.Won, 32), (board.Enter(foes[1]), board.Fight));
        Assert.Equal((TowerMove.Won, true), (board.Enter(foes[2]), board.IsWon));
        var weak = new TowerBoard(
            new()
            {
                LevelID = 1,
                PlayerInitTowerID = 1,
                PlayerInitTowerLayer = 1,
                PlayerInitFight = 7,
            }
        );
        Assert.Equal(
            (TowerMove.Lost, 7, false),
            (weak.Enter(weak.Foes.First(floor => floor.Data.MonsterFight == 8)), weak.Fight, weak.IsWon)
        );

        var (times, more) = (new TowerLayer(1, 1, 0, 0, 0, 0, 110001, 0, 1, 3), new TowerLayer(1, 1, 0, 0, 0, 0, 110001, 0, 0, 3));
        Assert.Equal((300, 103, int.MaxValue), (times.With(100), more.With(100), times.With(int.MaxValue)));
    }

    [Fact]
    public void Every_tower_can_be_taken()
    {
        foreach (uint id in Levels.Concat([21u, 22u]))
            Assert.True(
                Enumerable.Range(0, 300).Any(seed => Climbs(new(TowerCfgMgr.Instance.GetTowerLevel(id)!), new(seed))),
                $"tower {id}"
            );
    }

    /// <summary>Adds first, beats the weakest next, and only then tries what multiplies, in any order.</summary>
    static bool Climbs(TowerBoard board, Random random)
    {
        for (int step = 0; step < 80 && !board.IsWon; step++)
        {
            var floors = board.Own.Concat(board.Foes).Where(board.CanEnter).ToList();
            var open = floors.FindAll(floor => !floor.IsCleared);
            var rest = floors.FindAll(floor => floor.IsCleared || !floor.HasMonster);
            var next = open.Find(floor => !floor.HasMonster && floor.Data.HasGift && floor.Data.GiftFormat[0] == '+')
                ?? open.Where(floor => floor.HasMonster && floor.Data.MonsterFight <= board.Fight).MinBy(floor => floor.Data.MonsterFight)
                ?? (rest.Count > 0 ? rest[random.Next(rest.Count)] : null);
            if (next == null || board.Enter(next) == TowerMove.Lost)
                return false;
        }
        return board.IsWon;
    }

    [Fact]
    public void Every_green_has_a_way_into_the_goal()
    {
        GameRun.Enter("gardener");
        var path = new List<Vector3>();
        foreach (uint id in Levels)
        {
            var level = LYXFConfigMgr.Instance.GetLevelConfig(id)!;
            MiniBattleSys.Instance.EnterLevel(MiniBattleLogicType.LvYinXianFeng, id);
            var goal = LYXFConfigMgr
                .Instance.GetSpecialObjCfgListByLevelID(id)
                .Find(row => row.ObjType == (byte)LYXFSpecialObjType.LYXF_SPECIALOBJ_GOALGATE)!;
            int ways = 0;
            for (float degrees = -85; degrees <= 85; degrees++)
            {
                var (x, z) = MathF.SinCos(degrees * MathF.PI / 180);
                MiniEffectObject.GetRefractPos(
                    new(level.PlayerSpawnX, 0.36f, level.PlayerSpawnZ),
                    new(x, 0, z),
                    level.MaxRefractCnt,
                    34,
                    0.36f,
                    path
                );
                if (
                    path.Exists(at => Math.Abs(at.X - goal.SpawnX) < 1.2f && at.Z > goal.SpawnZ * 1.23f && at.Z < (goal.SpawnZ + 1) * 1.23f)
                )
                    ways++;
            }
            MiniBattleSys.Instance.LeaveBattle();
            Assert.True(ways > 0, $"green {id}");
        }
    }

    [Fact]
    public void A_ball_in_the_net_wins_and_the_last_one_lost_ends_the_game()
    {
        GameRun.Enter("kicker");
        MiniBattleSys.Instance.EnterLevel(MiniBattleLogicType.LvYinXianFeng, 1);
        GameRun.Until<LYXFBattleUI>();
        var game = MiniBattleSys.Instance.CurLogic!;
        game.Player.Turn(50);
        for (int left = game.Kicks - 1; left >= 0; left--)
        {
            game.OnKickBall();
            game.OnKickBall(); // it is under way already
            GameRun.Until(() => game.KicksLeft == left, "a kick");
            Assert.False(UISys.Mgr.CheckWindowValid<MiniGameResultUI>(true));
            GameRun.Until(() => game.CanKick || UISys.Mgr.CheckWindowValid<MiniGameResultUI>(true), "the ball's return", 20);
            Assert.Equal(left > 0, game.CanKick);
        }
        GameRun.Click("m_btnJumpChallenge"); // he leaves
        GameRun.Until(() => !MiniBattleSys.Instance.IsInBattle && !UISys.Mgr.CheckWindowValid<LYXFBattleUI>(true), "the way home");

        bool? won = null;
        using var _ = GameRun.Listen(IChannelMiniGameLogic_Event.OnMiniGameOver, end => won = end);
        MiniBattleSys.Instance.EnterLevel(MiniBattleLogicType.LvYinXianFeng, 1);
        GameRun.Until<LYXFBattleUI>();
        MiniBattleSys.Instance.CurLogic!.OnKickBall();
        GameRun.Until<MiniGameResultUI>();
        GameRun.Click("m_btnClose");
        GameRun.Until(() => won == true && !MiniBattleSys.Instance.IsInBattle, "the victory");
    }
}
