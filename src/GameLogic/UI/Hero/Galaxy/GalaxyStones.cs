using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Holes of a constellation, and what is set into them.</summary>
public sealed partial class GalaxyStonePage : ChildPageBase
{
    static GalaxyDataMgr Data => GalaxyDataMgr.Instance;

    public override void Refresh()
    {
        if (((GalaxyBaseUI)OwnerWindow!).Shown is not { } info)
            return;
        m_textTitle.Set(ID_LABEL_GALAXY_RULE_STARSTONE);
        m_holes.Fill((int)GalaxyDataMgr.Holes, (cell, i) =>
        {
            uint hole = (uint)i + 1,
                inside = info.StoneIn(hole);
            bool open = Data.IsHoleOpen(info.GalaxyID, hole);
            var item = ItemConfigDataMgr.Instance.GetItemConfig(inside);
            cell.m_imgOrb.SetQuality("orb", (ColorQuality)(item?.Quality ?? 1));
            cell.m_imgIcon.Set(!open ? "lock" : item?.IconName ?? "plus");
            cell.m_textName.Set(
                item?.ItemName
                    ?? (
                        open
                            ? Translate("空着|Free")
                            : string.Format(
                                Translate("{0}阶开启|Opens at stage {0}"),
                                GalaxyConfigMgr.Instance.GetGalaxyStoneMosaicConfig(info.GalaxyID, hole)?.MinGalaxyStage
                            )
                    )
            );
            cell.m_textGives.Set(StoneWords.Effect(inside));
            cell.m_btnGo.Show(open);
            cell.m_btnGo.SetLabel(Translate(inside != 0 ? "取下|Take out" : "镶嵌|Set"));
            cell.m_btnGo.Click(() =>
            {
                if (inside != 0)
                    GalaxyNetMgr.Instance.GalaxyMoveStoneReq((int)info.GalaxyID, hole);
                else if (!Ui.Refuse(Data.StonesFor(info.GalaxyID).Count == 0, ID_LABEL_GALAXY_NO_STARSTONE))
                    Ui.Open<GalaxyChooseStoneUI>(w => w.Init(info.GalaxyID, hole));
            });
            cell.m_dot.Show(Data.IsCanInlayStarStone(info.GalaxyID, hole));
        });
    }
}

/// <summary>Which stone goes into a hole.</summary>
public sealed partial class GalaxyChooseStoneUI : PanelWindow
{
    uint m_galaxyID,
        m_hole;

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public void Init(uint galaxyID, uint hole)
    {
        (m_galaxyID, m_hole) = (galaxyID, hole);
        RefreshLater();
    }

    public override void Refresh() => m_rows.Fill(GalaxyDataMgr.Instance.StonesFor(m_galaxyID), (row, stone) =>
        {
            row.m_cell.InitItem(stone.GalaxyStoneID, (int)Game.Have(stone.GalaxyStoneID), BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            row.m_cell.Click(() => Ui.ShowItem(stone.GalaxyStoneID));
            row.m_textName.Set(ItemConfigDataMgr.Instance.GetItemConfig(stone.GalaxyStoneID)?.ItemName ?? "");
            row.m_textGives.Set(StoneWords.Effect(stone.GalaxyStoneID));
            row.m_btnInlay.Click(() =>
            {
                if (Game.Me!.EquipData.GetBagItemByItemID(stone.GalaxyStoneID) is [var stack, ..])
                    GalaxyNetMgr.Instance.GalaxyMosaicStoneReq(m_galaxyID, stack.ItemGID, m_hole);
                Dismiss();
            });
        });
}

/// <summary>Star stones in the bag. Those that are tapped are laid into places; only the button makes one of them.</summary>
public sealed partial class GalaxyBlendPage : ChildPageBase
{
    const int Places = 3;

    uint m_stone;
    int m_laid;

    static PlayerEquipData? Bag => Game.Me?.EquipData;

    protected override void RegisterEvent() => On(IEquipUI_Event.OnItemComboundSuccess, (from, to) =>
        {
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundStoneCombound);
            Ui.Open<StoneCompoundResultUI>(window => window.Init(from, to));
            Lay(0, 0);
        });

    public override void Refresh()
    {
        if (Bag is not { } bag)
            return;
        var stones = bag.GetAllStarStoneInfos();
        m_laid = (int)Math.Min(m_laid, Game.Have(m_stone));
        m_goEmpty.Show(stones.Count == 0);
        m_places.Fill(Places, (place, i) =>
        {
            bool filled = i < m_laid;
            place.m_cell.Show(filled);
            if (filled)
                place.m_cell.RefreshDataByItemId(m_stone, 0, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            place.m_imgEmpty.Show(!filled);
            place.Click(filled ? () => Lay(m_stone, m_laid - 1) : null);
        });
        uint result = m_laid == 0 ? 0 : ItemConfigMgr.Instance.GetItemComposCfg(m_stone)?.DstItemID ?? 0;
        m_result.Show(result != 0);
        if (result != 0)
            m_result.RefreshDataByItemId(result, 0, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        m_textGives.Set(result != 0 ? StoneWords.Effect(result) : Ui.GetText(ID_LABEL_EQUIP_SELECT_STONE));
        m_rows.Fill(stones, (cell, stone) =>
        {
            bool laid = m_laid > 0 && stone.ItemID == m_stone;
            cell.Selected = laid;
            cell.m_imgQuality.Set(UICommonCfg.GetItemQualityImgName((ColorQuality)(stone.ConfigData?.Quality ?? 1)));
            cell.m_imgIcon.Set(stone.ConfigData?.IconName ?? "");
            cell.m_textCount.Set(stone.ItemNum - (laid ? m_laid : 0));
            cell.m_goLock.Show(m_laid == 0 ? stone.ConfigData?.CanCompose != true : !laid);
            cell.m_goCan.Show(m_laid == 0 && bag.CheckCanCompoundByData(stone, false));
            cell.Click(() => Add(stone));
            cell.Hold(held =>
            {
                if (held)
                    Ui.ShowItem(stone.ItemID);
            });
        });
        m_dot.Show(m_laid == Places);
    }

    void Lay(uint stone, int count)
    {
        (m_stone, m_laid) = (stone, count);
        RefreshLater();
    }

    /// <summary>The first tap fills all places, if there are enough.</summary>
    void Add(GoodsInfo stone)
    {
        if (
            Ui.Refuse(stone.ConfigData?.CanCompose != true, ID_LABEL_EQUIP_MAX_QUALITY)
            || Ui.Refuse(m_laid > 0 && stone.ItemID != m_stone, ID_LABEL_EQUIP_CAN_NOT_COMBOUND)
        )
            return;
        Lay(stone.ItemID, (int)Math.Min(Game.Have(stone.ItemID), m_laid == 0 ? Places : Math.Min(Places, m_laid + 1)));
    }

    void OnClickBlendBtn()
    {
        if (!Ui.Refuse(m_laid < Places, ID_LABEL_GALAXY_NOENOUGH_STONE))
            GalaxyNetMgr.Instance.ItemComposeReq(m_stone, 1);
    }

    void OnClickAllBtn() => GameEvent.Get<IGalaxyUI>().ShowCopoundTipsUI((uint)ComposeType.StarStoneCompose);
}

/// <summary>All stacks of a kind that can be put together; those that are ticked are, with one press.</summary>
public sealed partial class ItemCompoundTipsUI : PanelWindow
{
    /// <summary>Where he wants it otherwise than it was.</summary>
    readonly HashSet<uint> m_turned = [];
    ComposeType m_type;

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public void Init(ComposeType type)
    {
        m_type = type;
        m_turned.Clear();
        RefreshLater();
    }

    /// <summary>What luck may take waits for his tick.</summary>
    bool IsTicked(Stack stack) => stack.Chance == 0 != m_turned.Contains(stack.Item);

    /// <param name="Chance">In ten-thousandths; what comes of books is luck.</param>
    readonly record struct Stack(uint Item, uint Result, uint Needs, uint Chance = 0)
    {
        public int Times => Needs == 0 ? 0 : (int)(Game.Have(Item) / Needs);
    }

    IEnumerable<Stack> Stacks()
    {
        if (Game.Me?.EquipData is not { } bag)
            return [];
        var all = m_type switch
        {
            ComposeType.StarStoneCompose => bag.GetAllStarStoneInfos(),
            ComposeType.MagicStoneCompose => bag.GetAllSacredStoneInfos(),
            ComposeType.StoneCompose => bag.GetAllStoneInfos(),
            ComposeType.HorseSkillCompose => bag.GetAllHorseSkillItemInfos(true),
            _ => [],
        };
        return all.Select(item => item.ItemID).Distinct().Select(Of).Where(stack => stack.Times > 0);
    }

    static Stack Of(uint item)
    {
        if (ItemConfigMgr.Instance.GetItemComposCfg(item) is { } row)
            return new(item, row.DstItemID, row.SrcItemCount);
        if (HorseCfgMgr.Instance.GetHorseSkillComposeConfigByItemID(item) is { } books)
            return new(item, books.ShowComposeItem, books.NeedSkillNum, books.SuccRate);
        return default;
    }

    public override void Refresh()
    {
        var stacks = Stacks().ToList();
        m_goEmpty.Show(stacks.Count == 0);
        m_rows.Fill(stacks, (row, stack) =>
        {
            row.m_goOn.Show(IsTicked(stack));
            row.m_from.InitItem(stack.Item, (int)stack.Needs * stack.Times, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            row.m_to.InitItem(stack.Result, stack.Times, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            row.m_textName.Set(
                stack.Chance == 0
                    ? ItemConfigDataMgr.Instance.GetItemConfig(stack.Result)?.ItemName ?? ""
                    : Ui.GetText(ID_LABEL_HORSE_SKILL_COMPOSE_RATE, stack.Chance / 100f)
            );
            row.Click(() =>
            {
                if (!m_turned.Remove(stack.Item))
                    m_turned.Add(stack.Item);
                RefreshLater();
            });
        });
    }

    void OnClickGoBtn()
    {
        List<CSMultiItemComposeEntry> chosen =
        [
            .. Stacks()
                .Where(IsTicked)
                .Select(stack => new CSMultiItemComposeEntry { ItemID = stack.Item, ItemCnt = (int)Game.Have(stack.Item) }),
        ];
        if (chosen.Count == 0)
            UISys.Mgr.ShowTipMsg(Translate("没有能合成的|Nothing to merge"));
        else
            GalaxyNetMgr.Instance.MultiItemComposeReq(chosen);
    }
}
