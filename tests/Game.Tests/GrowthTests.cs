using ResDef;

namespace Game.Tests;

/// <summary>What the world tells of slow growth and luck, and what the player makes of it.</summary>
[Collection("game")]
public class GrowthTests
{
    [Fact]
    public void The_tower_gives_a_free_draw_and_shows_where_it_hit()
    {
        GameRun.Enter("lucky");
        var tower = AdvancedTreasureDataMgr.Instance;
        GameRun.Until(tower.CheckCanFreeTurn, "a free draw");
        bool turns = false;
        using (GameRun.Listen(IAdvancedTreasureUI_Event.AdvancedTreasureStartTurn, () => turns = true))
        {
            AdvancedTreasureNetMgr.Instance.AdTreasureDrawReq(1);
            GameRun.Until(() => turns, "the wheel");
        }
        Assert.Equal((1, true, false), (tower.AdTreasureActData.LotteryCnt, tower.IsFindingAward, tower.CheckCanFreeTurn()));
        Assert.InRange(tower.GetAwardTargetID(1), 0, tower.GetOneLayerCfg(1)!.Count - 1);
        GameRun.Leave();
        Assert.Null(tower.GetOneLayerCfg(1));
    }

    [Fact]
    public void Whoever_chooses_who_goes_along_is_not_interrupted_when_the_same_is_told_again()
    {
        GameRun.Enter("chooser");
        Ui.Open<BianShenFightUI>();
        Ui.Open<SummonFightUI>();
        Ui.Open<ElvesFightUI>();
        Dev.Step(3);
        GameEvent.Get<IBianShenUI>().UpdateBianShenFightData();
        GameEvent.Get<ISummonUI>().UpdateSummonFightData();
        GameEvent.Get<IElvesUI>().OnElvesDataUpdate();
        Assert.Equal(3, UISys.Mgr.GetAllWindowList().OfType<LineUpWindow>().Count());
        GameRun.Leave();
    }

    [Fact]
    public void Every_transformation_is_known_before_it_is_owned()
    {
        GameRun.Enter("shapeless");
        var forms = Me!.BianShenData;
        GameRun.Until(() => forms.GetBianShenInfos().Count == 6, "the transformations");
        Assert.All(forms.GetBianShenInfos(), form =>
            Assert.False(form.IsActive || forms.CheckBianShenCanActive(form) || form.BianShenName == "")
        );
        BianShenNetMgr.Instance.ActivateBianShenReq(1);
        GameRun.Until<TipUI>();
        Assert.Equal(0, forms.GetFight());
        GameRun.Leave();
    }

    /// <summary>What the world tells before it has answered shows it still on the shore; a second request would be refused.</summary>
    [Fact]
    public void What_pets_have_pulled_home_is_fetched_once()
    {
        GameRun.Enter("shore");
        static uint Sent() => ProtoUtil.BuildCSMsg(new net.CSHeatBeatReq()).Head.Echo;
        uint before = Sent();
        TerritoryNetMgr.Instance.GetResRewardReq();
        GameRun.Push(new net.CSNotifyTerritoryData()); // has a number, too
        TerritoryNetMgr.Instance.GetResRewardReq();
        Assert.Equal(before + 3, Sent());
        GameRun.Leave();
    }

    /// <summary>Into the bag, as if the server had told it.</summary>
    static void Fill(params (uint Item, uint Count)[] stacks)
    {
        net.CSItemData[] items =
        [
            .. stacks.Select(stack => new net.CSItemData
            {
                ItemGID = stack.Item,
                ItemID = stack.Item,
                StackCnt = stack.Count,
                ItemType = (byte)net.ItemType.ITEM_GOODS,
                Detail = new() { GoodsDetail = new() },
            }),
        ];
        Me!.EquipData.UpdateBagItemData(new() { ItemCnt = items.Length, ItemData = items });
    }

    /// <summary>Its first star comes with it.</summary>
    [Fact]
    public void A_form_that_is_looked_at_first_promises_all_that_it_gives()
    {
        const uint Toad = 4,
            Lantern = 211004;
        GameRun.Enter("half-a-promise");
        var me = Me!;
        Fill((Lantern, 10));
        long promised = AttrSum.Worth(Preview.Of(Assert.Single(me.EquipData.GetBagItemByItemID(Lantern)!))!.Gives);
        me.BianShenData.UpdateBianShenData(
            new()
            {
                BianShenCount = 1,
                BianShenList =
                [
                    new()
                    {
                        BianShenType = Toad,
                        Level = 1,
                        StarLevel = 1,
                    },
                ],
            }
        );
        Assert.Equal(AttrSum.Worth(me.BianShenData.Gives), promised);
        GameRun.Leave();
    }

    /// <summary>The toad's second star costs five of its own lanterns, or ten of what any form takes.</summary>
    [Fact]
    public void A_form_calls_for_its_next_star_only_when_one_of_the_two_prices_is_there()
    {
        const uint Toad = 4,
            Own = 211004,
            Any = 211012;
        GameRun.Enter("half-a-star");
        var forms = Me!.BianShenData;
        forms.UpdateBianShenData(
            new()
            {
                BianShenCount = 1,
                BianShenList =
                [
                    new()
                    {
                        BianShenType = Toad,
                        Level = 2,
                        StarLevel = 1,
                    },
                ],
            }
        );
        bool Calls(uint own, uint any)
        {
            Fill((Own, own), (Any, any));
            return forms.CheckBianShenCanBreak(forms.GetBianShenInfo(Toad));
        }
        Assert.Equal((false, true, true), (Calls(4, 9), Calls(5, 1), Calls(1, 10)));
        GameRun.Leave();
    }

    /// <summary>The lamplighters teach theirs from the second office on, to heroes of level 11, for 10 contribution.</summary>
    [Fact]
    public void An_art_of_the_sect_calls_only_whoever_could_learn_it()
    {
        GameRun.Enter("pupil");
        var me = Me!;
        bool Calls(byte level, uint office, uint merit)
        {
            me.UpdateRoleBaseData(
                new()
                {
                    RoleID = me.roleid,
                    RoleName = me.roleName,
                    Level = level,
                },
                false
            );
            GameRun.Push(
                new net.CSNotifyMenPaiData
                {
                    HaveBaseData = 1,
                    MenPaiBaseData = new() { MenPaiID = 1, OfficeLevel = office },
                }
            );
            GameRun.Push(new net.CSNotifyMenPaiGongXian { GongXian = merit });
            Dev.Step(2);
            return MenPaiSys.Instance.CheckGongfaRedPoint();
        }
        Assert.Equal((false, false, false, true), (Calls(11, 2, 9), Calls(11, 1, 10), Calls(10, 2, 10), Calls(11, 2, 10)));
        GameRun.Leave();
    }

    /// <summary>From green to blue it takes 3 points, from there to purple 9.</summary>
    [Theory]
    [InlineData(2, 12)]
    [InlineData(11, 13)]
    [InlineData(12, 14)]
    [InlineData(9999, 16)] // nobody gets better than that
    public void Many_points_carry_an_old_owner_up_several_steps(int points, uint to) =>
        Assert.Equal(
            to,
            FaBaoHunLingCompoundUI.Risen(
                new(
                    new()
                    {
                        GID = 1,
                        FaBaoSpiritID = 12,
                        Level = 1,
                    }
                ),
                points
            )
        );

    /// <summary>The server pays for the piece as it was found, and a part of what reforging has cost.</summary>
    [Fact]
    public void Reforged_dragon_gear_leaves_what_the_found_piece_would_and_a_part_of_the_price()
    {
        GameRun.Enter("nest");
        var cfg = LongHunConfigMgr.Instance;
        uint item = 140011,
            grade = (uint)cfg.GetLongHunEquipCfg(item)!.PinJie;
        (uint Quality, uint Prefix)[] steps = [(1, 2), (1, 3), (1, 4)];
        int spent = steps.Sum(step => cfg.GetEquipReforgeCfg(grade, step.Quality, step.Prefix)!.MoneyNum);
        LongHunInfo Piece(byte quality, byte prefix, int souls) =>
            new(
                new()
                {
                    ItemGID = 1,
                    ItemID = item,
                    Level = 1,
                    Quality = quality,
                    Prefix = prefix,
                    ReforgeUseQiHun = souls,
                }
            );
        int back = (int)(spent * ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.LongHunEquipReforgeQiHunBackRate));
        var (plain, reforged) = (Piece(1, 2, 0).Leaves, Piece(2, 1, spent).Leaves);
        Assert.True(back > 0);
        Assert.Equal((plain.Stones, (long)back, plain.Gold), (reforged.Stones, reforged.Back, reforged.Gold));
        GameRun.Leave();
    }

    /// <summary>From level 15 on sacred gear takes other things than before.</summary>
    [Fact]
    public void Many_steps_at_once_end_where_other_coins_are_asked_for()
    {
        GameRun.Enter("purse");
        Step At(int i) => new(true, true, Price.Of(i < 3 ? CurrencyType.CURRENCY_DIAMOND : CurrencyType.CURRENCY_STMA, 2));
        Assert.Equal((3, Price.Of(CurrencyType.CURRENCY_DIAMOND, 6)), PriceOf(10, At));
        GameRun.Leave();
    }

    [Fact]
    public void The_first_task_is_there_on_the_first_day_and_the_brave_road_is_announced()
    {
        GameRun.Enter("beginner");
        var (guide, road) = (BeginnerGuideDataMgr.Instance, BraveRoadDataMgr.Instance);
        GameRun.Until(() => guide.GetCurGuideTaskData != null && road.GetBraveRoadActiveData() != null, "tasks");
        Assert.Equal((1, true), (guide.GetCurGuideTaskData!.TaskID, guide.IsTodayFirstClick()));
        BeginnerGuideNetMgr.Instance.NewGuideTaskClickReq(1);
        GameRun.Until(() => !guide.IsTodayFirstClick(), "the day's click");

        Assert.Equal(
            (0, 0, false),
            (
                road.GetActiveOpenDay(),
                road.GetBraveRoadActiveData()!.ActiveScore,
                road.CheckActiveRed() || road.CheckTokenRed() || road.CheckTrailRoadRed()
            )
        );
        Assert.NotEmpty(road.GetActiveTaskConfigList()!);
        GameRun.Leave();
        Assert.Null(guide.GetCurGuideTaskData);
    }
}
