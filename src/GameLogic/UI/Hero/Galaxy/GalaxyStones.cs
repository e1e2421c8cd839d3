using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Holes of a constellation, and what is set into them.</summary>
public sealed partial class GalaxyStonePage : ChildPageBase
{
    static GalaxyDataMgr D => GalaxyDataMgr.Instance;

    public override void Refresh()
    {
        if (((GalaxyBaseUI)OwnerWindow!).Shown is not { } info)
            return;
        m_textTitle.Set(ID_LABEL_GALAXY_RULE_STARSTONE);
        m_holes.Fill((int)GalaxyDataMgr.Holes, (cell, i) =>
        {
            uint hole = (uint)i + 1,
                inside = info.StoneIn(hole);
            bool open = D.IsHoleOpen(info.GalaxyID, hole);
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
                else if (!Ui.Refuse(D.StonesFor(info.GalaxyID).Count == 0, ID_LABEL_GALAXY_NO_STARSTONE))
                    Ui.Open<GalaxyChooseStoneUI>(w => w.Init(info.GalaxyID, hole));
            });
            cell.m_dot.Show(D.IsCanInlayStarStone(info.GalaxyID, hole));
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
            row.m_cell.InitItem(stone.GalaxyStoneID, (int)Ui.Have(stone.GalaxyStoneID), BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            row.m_textName.Set(ItemConfigDataMgr.Instance.GetItemConfig(stone.GalaxyStoneID)?.ItemName ?? "");
            row.m_textGives.Set(StoneWords.Effect(stone.GalaxyStoneID));
            row.m_btnInlay.Click(() =>
            {
                GalaxyNetMgr.Instance.GalaxyMosaicStoneReq(m_galaxyID, stone.GalaxyStoneID, m_hole);
                Dismiss();
            });
        });
}

/// <summary>Star stones in the bag: a tap blends three into one.</summary>
public sealed partial class GalaxyBlendPage : ChildPageBase
{
    public override void Refresh()
    {
        if (Ui.Me is not { } me)
            return;
        var stones = me.EquipData.GetAllStarStoneInfos();
        m_goEmpty.Show(stones.Count == 0);
        m_rows.Fill(stones, (cell, stone) =>
        {
            bool can = me.EquipData.CheckCanCompoundByData(stone, false);
            cell.m_imgQuality.Set(UICommonCfg.GetItemQualityImgName((ColorQuality)(stone.ConfigData?.Quality ?? 1)));
            cell.m_imgIcon.Set(stone.ConfigData?.IconName ?? "");
            cell.m_textCount.Set(stone.ItemNum);
            cell.m_goCan.Show(can);
            cell.Click(() =>
            {
                if (can)
                    GalaxyNetMgr.Instance.ItemComposeReq(stone.ItemID, 1);
                else
                    Ui.ShowItem(stone.ItemID);
            });
            cell.Hold(held =>
            {
                if (held)
                    Ui.ShowItem(stone.ItemID);
            });
        });
        m_dot.Show(GalaxyDataMgr.Instance.IsCanBlend());
    }

    void OnClickAllBtn() => GameEvent.Get<IGalaxyUI>().ShowCopoundTipsUI((uint)ComposeType.StarStoneCompose);
}

/// <summary>All stacks of a kind that can be put together; those that are ticked are, with one press.</summary>
public sealed partial class ItemCompoundTipsUI : PanelWindow
{
    readonly HashSet<uint> m_left = [];
    ComposeType m_type;

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public void Init(ComposeType type)
    {
        m_type = type;
        m_left.Clear();
        RefreshLater();
    }

    List<(uint Item, ItemComposeConfig Row, int Times)> Stacks()
    {
        if (Ui.Me?.EquipData is not { } bag)
            return [];
        var all = m_type switch
        {
            ComposeType.StarStoneCompose => bag.GetAllStarStoneInfos(),
            ComposeType.MagicStoneCompose => bag.GetAllSacredStoneInfos(),
            ComposeType.StoneCompose => bag.GetAllStoneInfos(),
            _ => [],
        };
        return
        [
            .. all.Select(item => item.ItemID)
                .Distinct()
                .Select(id => (id, ItemConfigMgr.Instance.GetItemComposCfg(id)!))
                .Where(pair => pair.Item2 is { SrcItemCount: > 0 })
                .Select(pair => (pair.id, pair.Item2, (int)(Ui.Have(pair.id) / pair.Item2.SrcItemCount)))
                .Where(stack => stack.Item3 > 0),
        ];
    }

    public override void Refresh()
    {
        var stacks = Stacks();
        m_goEmpty.Show(stacks.Count == 0);
        m_rows.Fill(stacks, (row, stack) =>
        {
            row.m_goOn.Show(!m_left.Contains(stack.Item));
            row.m_from.InitItem(stack.Item, (int)stack.Row.SrcItemCount * stack.Times, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            row.m_to.InitItem(stack.Row.DstItemID, stack.Times, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            row.m_textName.Set(ItemConfigDataMgr.Instance.GetItemConfig(stack.Row.DstItemID)?.ItemName ?? "");
            row.Click(() =>
            {
                if (!m_left.Remove(stack.Item))
                    m_left.Add(stack.Item);
                RefreshLater();
            });
        });
    }

    void OnClickGoBtn()
    {
        List<CSMultiItemComposeEntry> chosen =
        [
            .. Stacks()
                .Where(stack => !m_left.Contains(stack.Item))
                .Select(stack => new CSMultiItemComposeEntry { ItemID = stack.Item, ItemCnt = stack.Times }),
        ];
        if (chosen.Count == 0)
            UISys.Mgr.ShowTipMsg(Translate("没有能合成的|Nothing to merge"));
        else
            GalaxyNetMgr.Instance.MultiItemComposeReq(chosen);
    }
}
