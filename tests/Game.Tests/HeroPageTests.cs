using System.Diagnostics;
using net;
using ResDef;

namespace Game.Tests;

/// <summary>The hero's page of the hub and the tips that it opens, over the real server.</summary>
[Collection("game")]
public class HeroPageTests
{
    const uint WickSword = 110002,
        Ring = 115001,
        Stone = 210101,
        Book = 216201,
        Box = 210601;

    static EquipPage Page => (EquipPage)UISys.Mgr.GetWindow<GameMainUI>()!.GetChildPage(GameMainButton.BtnRole)!;
    static PlayerEquipData Bag => Me!.EquipData;
    static EquipPropertyTipsUI Tip => UISys.Mgr.GetWindow<EquipPropertyTipsUI>()!;

    static void Enter(string account)
    {
        GameRun.Enter(account);
        FuncOpenMgr.Instance.CheckOpenList([2]);
        Dev.Step(2);
        UISys.Mgr.GetWindow<GameMainUI>()!.JumpPage(GameMainButton.BtnRole);
        Dev.Step(60);
    }

    static CSItemData Piece(uint gid, uint id, byte quality, uint stars = 0) =>
        new()
        {
            ItemGID = gid,
            ItemID = id,
            StackCnt = 1,
            ItemType = (byte)ItemType.ITEM_EQUIP,
            Detail = new()
            {
                EquipDetail = new()
                {
                    Level = 1,
                    Quality = quality,
                    Prefix = 1,
                    StarLv = stars,
                    IsNew = 1,
                },
            },
        };

    static CSItemData Goods(uint id, uint count) =>
        new()
        {
            ItemGID = id,
            ItemID = id,
            StackCnt = count,
            ItemType = (byte)ItemType.ITEM_GOODS,
            Detail = new() { GoodsDetail = new() },
        };

    static void Take(params CSItemData[] items)
    {
        Bag.UpdateBagItemData(new() { ItemCnt = items.Length, ItemData = items });
        Page.RefreshLater();
        Dev.Step(3);
    }

    [Fact]
    public void A_bag_piece_stands_beside_the_worn_one_and_can_be_worn()
    {
        Enter("hero-page");
        Take(Piece(70, WickSword, 3), Piece(71, Ring, 1), Goods(Box, 5));
        Page.OnClickBagItem(70, 0);
        GameRun.Until<EquipPropertyTipsUI>();
        Dev.Step(2);
        Assert.True(Tip.m_otherTipsWidget.Visible);
        Assert.True(Tip.m_curTipsWidget.m_basePros[0].m_imgArrow.Node.Active);
        Assert.False(Tip.m_otherTipsWidget.m_basePros[0].m_imgArrow.Node.Active);
        Ui.Close<EquipPropertyTipsUI>();
        Page.OnClickBagItem(71, 1);
        GameRun.Until<EquipPropertyTipsUI>();
        Assert.False(Tip.m_otherTipsWidget.Visible);
        Ui.Close<EquipPropertyTipsUI>();
        GameRun.Leave();
    }

    /// <summary>One press burns all that is chosen, and nothing asks before.</summary>
    [Fact]
    public void What_the_bag_says_to_wear_is_not_chosen_for_the_fire()
    {
        Enter("hero-fire");
        ClientSaveData.Instance.GetSaveData<CommFlagSaveData>().Equip_DecomposePinJie = 2;
        bool Spares(params CSItemData[] found)
        {
            Take(found);
            UISys.Mgr.ShowWindow<EquipDecomposeUI>();
            GameRun.Until<EquipDecomposeUI>();
            Dev.Step(3);
            bool spares = UISys.Mgr.GetWindow<EquipDecomposeUI>()!.m_fire.m_textTip.Node.Active;
            Ui.Close<EquipDecomposeUI>();
            return spares;
        }
        Assert.True(Spares(Piece(70, Ring, 5)));
        Assert.True(Spares(Piece(72, WickSword, 3)), "he may wear it two levels later");
        Assert.True(Spares(Piece(73, Ring, 1, stars: 1)), "stars do not come back");
        Assert.False(Spares(Piece(71, Ring, 1)));
        GameRun.Leave();
    }

    /// <summary>Three books may become one that is no better.</summary>
    [Fact]
    public void Only_sure_things_are_ticked_when_all_is_merged()
    {
        Enter("hero-merging");
        Ui.Open<ItemCompoundTipsUI>();
        GameRun.Until<ItemCompoundTipsUI>();
        var window = UISys.Mgr.GetWindow<ItemCompoundTipsUI>()!;
        bool Ticked(ComposeType type, uint item)
        {
            window.Init(type);
            Take(Goods(item, 3)); // as what the last merging has brought
            Dev.Step(3);
            Assert.Equal(1, window.m_rows.Count);
            return window.Root.FindDeep("m_goOn") is { Shown: true };
        }
        Assert.Equal((true, false), (Ticked(ComposeType.StoneCompose, Stone), Ticked(ComposeType.HorseSkillCompose, Book)));
        Ui.Close<ItemCompoundTipsUI>();
        GameRun.Leave();
    }

    /// <summary>Stones for gear lie in the caskets of the hub's shop, skill books and all others in the curio shop.</summary>
    [Fact]
    public void Who_has_nothing_to_merge_is_led_to_a_shop_that_has_it()
    {
        const uint sacredStone = 232111;
        Enter("hero-without");
        FuncOpenMgr.Instance.CheckOpenList([2, .. Enum.GetValues<FuncType>().Select(func => (uint)func)]);
        var hub = UISys.Mgr.GetWindow<GameMainUI>()!;
        foreach (
            var (type, item) in new (ComposeType, uint)[]
            {
                (ComposeType.StoneCompose, 0),
                (ComposeType.HorseSkillCompose, Book),
                (ComposeType.MagicStoneCompose, sacredStone),
            }
        )
        {
            hub.JumpPage(GameMainButton.BtnRole);
            Offer(type);
            GameRun.Until(() => hub.GetCurPageIndex() == GameMainButton.BtnShop, "the hub's shop");
            if (item == 0)
                continue;
            GameRun.Until<ShopUI>();
            Assert.NotNull(ShopDataMgr.Instance.GetQuickBuyItemData(item));
            Ui.Close<ShopUI>();
        }
        GameRun.Leave();

        static void Offer(ComposeType type)
        {
            Ui.Open<StoneCompoundUI>(window => window.Init(type));
            GameRun.Until<StoneCompoundUI>();
            GameRun.Click("m_btnCompound");
            GameRun.Click("ConfirmButton[1]");
        }
    }

    /// <summary>At level 20 there are places for three, and for two of a kind.</summary>
    [Fact]
    public void Fates_that_belong_into_the_tree_are_not_refined_with_the_others()
    {
        const uint drink = 10,
            umbrella = 20;
        Enter("hero-fates");
        var me = Me!;
        me.UpdateRoleBaseData(
            new()
            {
                RoleID = me.roleid,
                RoleName = me.roleName,
                Level = 20,
                BodyType = (byte)me.BodyType,
            },
            false
        );
        CSQiYuanEntry[] all =
        [
            new()
            {
                QiYuanGID = 1,
                QiYuanID = drink + 2,
                EquipPos = 2,
            },
            new() { QiYuanGID = 2, QiYuanID = drink + 1 },
            new() { QiYuanGID = 3, QiYuanID = drink + 3 },
            new() { QiYuanGID = 4, QiYuanID = umbrella + 1 },
            new() { QiYuanGID = 5, QiYuanID = umbrella + 1 },
        ];
        TianFuDataMgr.Instance.UpdateQiYuanBagData(new() { QiYuanCnt = (uint)all.Length, QiYuanList = all });
        Assert.Equal([3u, 4u], TianFuDataMgr.Instance.GetBetterInfos().Order());
        GameRun.Leave();
    }

    [Fact]
    public void The_tip_of_a_random_box_asks_once_for_its_chances()
    {
        Enter("hero-box");
        Take(Goods(Box, 5));
        Page.OnClickBagItem(Box, 0);
        GameRun.Until<EquipPropertyTipsUI>();
        GameRun.Until(() => Tip.m_curTipsWidget.m_desItems.Count > 0, "the chances");
        Assert.All(Tip.m_curTipsWidget.m_desItems, row => Assert.NotEqual("", row.m_textName.Content));
        Ui.Close<EquipPropertyTipsUI>();
        GameRun.Leave();
    }

    /// <summary>Stones into their holes, boxes by the dozen, materials to where they are used.</summary>
    [Fact]
    public void A_tip_leads_to_what_can_be_done_with_a_thing()
    {
        const uint Stone = 210101,
            Whetstone = 210501;
        Enter("hero-things");
        FuncOpenMgr.Instance.CheckOpenList([2, (uint)FuncType.FUNC_TYPE_DUANZAO, (uint)FuncType.FUNC_TYPE_STONE_COMPOUND]);
        Take(Goods(Box, 5), Goods(Stone, 3), Goods(Whetstone, 1));
        string Offers(uint item)
        {
            Page.OnClickBagItem(item, 0);
            GameRun.Until<EquipPropertyTipsUI>();
            var tip = Tip.m_curTipsWidget;
            return string.Join(
                ' ',
                new[] { ("use", tip.m_btnUse), ("merge", tip.m_btnCompound), ("inlay", tip.m_btnStoneSet), ("go", tip.m_btnUseJump) }
                    .Where(button => button.Item2.Node.Active)
                    .Select(button => button.Item1)
            );
        }
        Assert.Equal("merge inlay", Offers(Stone));
        Dev.Click("m_btnStoneSet");
        GameRun.Until<EquipForgeUI>();
        Ui.Close<EquipForgeUI>();
        Assert.Equal("go", Offers(Whetstone));
        Dev.Click("m_btnUseJump");
        GameRun.Until<EquipForgeUI>();
        Ui.Close<EquipForgeUI>();
        Assert.Equal("use", Offers(Box));
        Dev.Click("m_btnUse");
        GameRun.Until<UseGoodsUI>();
        Assert.Equal(5, UISys.Mgr.GetWindow<UseGoodsUI>()!.m_count.Value);
        Ui.Close<UseGoodsUI>();
        GameRun.Leave();
    }

    /// <summary>Letters and shops bring things of all kinds, whatever is open.</summary>
    [Fact]
    public void All_that_can_lie_in_the_bag_has_a_tip_from_the_first_day()
    {
        Enter("hero-tips");
        uint[] all = [.. ItemConfigMgr.Instance.GetAllGoosdCfg().Select(goods => goods.ItemID)];
        Take([.. all.Select(item => Goods(item, 1))]);
        Assert.All(all.Where(item => Bag.GetItemDataByGID(item, false) != null), item =>
        {
            Page.OnClickBagItem(item, 0);
            Dev.Step(3);
            UISys.Mgr.CloseWindow(
                Assert.Single(UISys.Mgr.GetAllWindowList(), window => window is EquipPropertyTipsUI or FirstLookWindow or HeadItemTipsUI)
            );
        });
        GameRun.Leave();
    }

    [Fact]
    public void Things_with_a_page_of_their_own_lead_to_it()
    {
        Enter("hero-ways");
        FuncOpenMgr.Instance.CheckOpenList([2, .. Enum.GetValues<FuncType>().Select(func => (uint)func)]);
        const uint Soul = 233111;
        // for each page something that is used there
        (uint Item, Type Page)[] things =
        [
            (222101, typeof(HuntDanYaoPage)),
            (222001, typeof(HuntCompoundPage)),
            (216101, typeof(HorseMainUIBaseInfoPage)),
            (216201, typeof(HorseMainUISkillPage)),
            (217111, typeof(WingMainUISoulPage)),
            (211011, typeof(BianShenBasePageUI)),
            (211012, typeof(BianShenBreakPageUI)),
            (211013, typeof(BianShenSkillPageUI)),
            (212011, typeof(BianShenStampPage)),
            (215101, typeof(PetLevelPage)),
            (215102, typeof(PetCompoundPage)),
            (215201, typeof(PetSkillsPage)),
            (218102, typeof(FaBaoSmeltPageUI)),
            (218104, typeof(FaBaoWakeUpPageUI)),
            (218105, typeof(FaBaoQiHunPageUI)),
            (218201, typeof(FaBaoSkillPageUI)),
            (219102, typeof(SpiritBreakPageUI)),
            (219104, typeof(SpiritSkillPageUI)),
            (220102, typeof(SummonUIWakeUpPage)),
            (220201, typeof(SummonUISkillPage)),
            (220301, typeof(SummonUIFairyFurnacePage)),
            (227101, typeof(LingChiPage)),
            (227111, typeof(LingGenPage)),
            (228102, typeof(LongHunUIBagPage)),
            (228111, typeof(LongHunUIBagPage)),
            (228201, typeof(LongHunUISkillPage)),
            (230102, typeof(TianGongSublimationPageUI)),
            (230201, typeof(TianGongJinJiePageUI)),
            (233102, typeof(SacredBeastRealmPage)),
            (Soul, typeof(SacredBeastWakeUpPage)),
            (Soul + 3, typeof(SacredBeastWakeUpPage)),
            (234103, typeof(ElvesPromotionPageUI)),
            (234201, typeof(ElvesEvolutionPageUI)),
        ];
        foreach (var (item, page) in things)
        {
            Take(Goods(item, 1));
            Page.OnClickBagItem(item, 0);
            GameRun.Until<EquipPropertyTipsUI>();
            GameRun.Until(() => Dev.Click("m_btnUseJump") == null || Dev.Click("m_btnStoneSet") == null, "a way to use it");
            GameRun.Until(
                () =>
                    UISys.Mgr.GetWindowInUse() is SceneWindow { Pages: { } pages }
                    && pages.GetChildPageByName(page.Name) is { Visible: true },
                $"{page.Name} for {item}"
            );
            if (page == typeof(SacredBeastWakeUpPage))
                Assert.Equal(item - Soul + 1, (uint)UISys.Mgr.GetWindow<SacredBeastMainUI>()!.Beast);
            UISys.Mgr.CloseWindow(UISys.Mgr.GetWindowInUse());
        }
        // what an event has brought is used there, and nowhere else
        const uint firstOfEvents = 240000;
        Assert.All(ItemConfigMgr.Instance.GetAllGoosdCfg().Where(goods => goods.ItemID >= firstOfEvents), goods =>
            Assert.Null(ItemConfigMgr.Instance.GetUseWay(goods))
        );
        // its button bears the name of the page
        var ways = ItemConfigMgr.Instance.GetAllGoosdCfg().Where(goods => goods.UseJumpPanel == 0).Select(ItemConfigMgr.Instance.GetUseWay);
        Assert.All(ways.OfType<GetGoodsWayConfig>(), way =>
            Assert.Equal(FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)way.FuncID)?.FuncName, way.WayName)
        );
        GameRun.Leave();
    }

    /// <summary>Whoever extends the game hears which window is wanted, and may open his own.</summary>
    [Fact]
    public void Ways_into_windows_of_companions_are_told()
    {
        Enter("hero-heard");
        (UiWindowIdEnum Window, EventId Told)[] ways =
        [
            (UiWindowIdEnum.FaBaoUI, IFaBaoUI_Event.ShowFaBaoUI),
            (UiWindowIdEnum.ElvesMainUI, IElvesUI_Event.ShowElvesMainUI),
            (UiWindowIdEnum.SpiritUI, ISpiritUI_Event.ShowSpiritUI),
            (UiWindowIdEnum.TianGongUI, ITianGongUI_Event.ShowTianGongUI),
            (UiWindowIdEnum.BianShenUI, IBianShenUI_Event.ShowBianShenUI),
            (UiWindowIdEnum.LongHunUI, ILongHunUI_Event.ShowLongHunUI),
        ];
        List<UiWindowIdEnum> heard = [];
        foreach (var (window, told) in ways)
            using (GameRun.Listen(told, () => heard.Add(window)))
                UIJumpMsg.Instance.JumpUI([(uint)window, 1]);
        Assert.Equal(ways.Select(way => way.Window), heard);
        GameRun.Leave();
    }

    /// <summary>The smallest give a few hundredths of a percent.</summary>
    [Fact]
    public void The_words_of_a_stone_name_what_its_tip_counts()
    {
        Enter("hero-stones");
        foreach (
            var stone in ItemConfigMgr.Instance.GetAllGoosdCfg().Where(goods => ItemConfigMgr.Instance.GetStoneCfg(goods.ItemID) != null)
        )
        {
            Take(Goods(stone.ItemID, 1));
            Page.OnClickBagItem(stone.ItemID, 0);
            GameRun.Until<EquipPropertyTipsUI>();
            Assert.All(Tip.m_curTipsWidget.m_basePros, row => Assert.Contains("+" + row.m_textValue.Content, stone.FuncDesc));
            Ui.Close<EquipPropertyTipsUI>();
        }
        GameRun.Leave();
    }

    [Fact]
    public void A_thousand_pieces_are_there_within_a_frame_and_take_no_memory_while_they_lie_there()
    {
        const double Frame = 1000.0 / 60;
        Enter("hero-hoard");
        uint[] kinds = [WickSword, Ring, 110003, 120002, 120003];
        Take([.. Enumerable.Range(100, 1000).Select(i => Piece((uint)i, kinds[i % kinds.Length], (byte)(1 + i % 5)))]);
        Assert.True(Bag.GetItemListByTapType(EquipPageTapType.Equip).Count >= 1000);
        double fastest = double.MaxValue;
        for (int i = 0; i < 12 || i < 200 && fastest > Frame; i++) // a busy machine lets few of them run undisturbed
        {
            Page.ShowChooseTapTypeItems(EquipPageTapType.Material);
            Dev.Step(2);
            long begun = Stopwatch.GetTimestamp();
            Page.ShowChooseTapTypeItems(EquipPageTapType.All);
            Dev.Step(1);
            fastest = Math.Min(fastest, Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
        }
        Dev.Step(120);
        long taken = MemoryTests.Least(20);
        GameRun.Leave();
        Assert.True(fastest < Frame, $"{fastest:0.0} ms");
        Assert.Equal(0, taken);
    }
}
