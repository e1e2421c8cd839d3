using static GameLogic.UiCaptions;

namespace GameLogic;

public enum StampListType
{
    Base = 1,
    DeCompose = 2,
    Inlay = 3,
}

static class Stamps
{
    public static BianShenStoneAttrConfig? Row(uint stamp) => BianShenConfigMgr.Instance.GetBianShenStoneAttrCfg(stamp);

    public static IEnumerable<ResAttrImpactData> Gives(uint stamp) =>
        Row(stamp) is { } row ? row.AttrList.Concat(row.SpecialAttrList).Where(attr => attr.DataType != 0) : [];

    /// <summary>Special attributes with their grade.</summary>
    public static string Words(uint stamp) =>
        Row(stamp) is { } row
            ? string.Join(
                " · ",
                row.SpecialAttrList.Where(AttrHelper.IsSomething)
                    .Select(attr => $"{Ui.AttrWords([attr])} ({BianShenConfigMgr.Instance.GetStampSpecAttrGrade((uint)attr.DataType)})")
                    .Prepend(Ui.AttrWords(row.AttrList))
            )
            : "";

    public static ItemConfigData? Item(uint stamp) => ItemConfigDataMgr.Instance.GetItemConfig(stamp);
}

/// <summary>A place for a stamp of each element beside the form; stars open them.</summary>
public sealed class BianShenStampPage() : SkillsPage("还没有盖过印，点旁边的空位|No stamp yet: tap a free place")
{
    static BianShenData Mine => Game.Me!.BianShenData;

    BianShenInfo Info => ((BianShenUI)OwnerWindow!).Chosen;
    BianShenStoneMosaicConfig[] Rows =>
        [
            .. BianShenConfigMgr
                .Instance.GetBianShenStoneMosaicCfgLst()
                .Where(row => row.BianShenType == Info.BianShenType)
                .OrderBy(row => row.SlotID),
        ];

    uint In(uint slot) => Mine.GetStampInlayData(Mine.GetStampInlayListByType(Info.BianShenType), slot)?.StoneID ?? 0;

    protected override IReadOnlyList<SkillPlace> Places =>
        [
            .. Rows.Select(row =>
            {
                uint stamp = In(row.SlotID);
                bool open = Info.IsActive && Info.StarLv >= row.MinLevel;
                return new SkillPlace(
                    stamp == 0 ? "plus" : Stamps.Item(stamp)?.IconName ?? "",
                    (ColorQuality)(Stamps.Item(stamp)?.Quality ?? 1),
                    !Info.IsActive ? ""
                        : !open ? $"{row.MinLevel}{Translate("星|-star")}"
                        : stamp == 0 ? Translate("空位|Free")
                        : $"Lv.{Stamps.Row(stamp)?.StoneLevel}",
                    stamp != 0,
                    !open,
                    open && Mine.CheckCanInlayStampBySlotID(Info, row.SlotID)
                );
            }),
        ];

    protected override string None => Info.IsActive ? base.None : Ui.GetText(ID_LABEL_TIANGONG_LIANXIE_NOACTIVE, Info.BianShenName);

    protected override void Learn(int i)
    {
        Mine.SetBianshenSelectStampSlotID(Rows[i].SlotID);
        GameEvent.Get<IBianShenUI>().ShowBianShenStampListUI((uint)StampListType.Inlay);
    }

    protected override void Forget(int i) => BianShenNetMgr.Instance.BianShenMoveStampReq(Info.BianShenType, Rows[i].SlotID);

    protected override void DrawSkill(int i)
    {
        uint stamp = In(Rows[i].SlotID);
        uint[] all = [.. Rows.Select(row => In(row.SlotID)).Where(one => one != 0)];
        Draw(
            Stamps.Item(stamp)?.IconName ?? "",
            Stamps.Item(stamp)?.ItemName ?? "",
            (ColorQuality)(Stamps.Item(stamp)?.Quality ?? 1),
            $"Lv.{Stamps.Row(stamp)?.StoneLevel}",
            all.Length < 2
                ? ""
                : Translate("全部神印 |All stamps ") + Ui.AttrWords(AttrSum.Of([.. all.Select(one => Stamps.Gives(one).ToArray())]))
        );
        m_btnForget.Show(true);
        m_btnForget.SetLabel(Translate("卸下|Take off"));
        m_attrs.FillAttrs([.. Stamps.Gives(stamp)]);
        m_foot.Set(0, 0, 0, 0, () => Learn(i), red: Mine.CheckCanInlayStampBySlotID(Info, Rows[i].SlotID));
        m_foot.SetVerb(Translate("更换|Replace"));
    }
}

/// <summary>The stamps of the bag: to set one, to recast one, or to break up many.</summary>
public sealed partial class BianShenStampListUI : PanelWindow
{
    const int Most = 64,
        Elements = 5;

    // by stack and piece: whatever the filters show, only what was marked goes
    readonly HashSet<(uint Stack, int Piece)> m_marked = [];
    StampListType m_type = StampListType.Base;

    static BianShenData? Mine => Game.Me?.BianShenData;

    protected override void RegisterEvent()
    {
        RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange, IBianShenUI_Event.UpdateBianShenData);
        On(IBianShenUI_Event.BianShenStoneDecomposeRes, m_marked.Clear);
    }

    protected override void OnCreate()
    {
        var cfg = BianShenConfigMgr.Instance;
        m_elements.Set([.. Enumerable.Range(0, Elements).Select(i => cfg.GetStampEleTypeName((StampEleType)i))], 0, _ => RefreshLater());
        m_levels.Set(
            [
                Ui.GetText(ID_LABEL_BIANSHEN_ALL),
                .. Enumerable.Range(1, cfg.GetIntParam(BianShenFuncID.StampMaxLevel)).Select(i => Ui.GetText(ID_LABEL_BIANSHEN_LV1, i)),
            ],
            0,
            _ => RefreshLater()
        );
    }

    public void Init(StampListType type)
    {
        m_type = type;
        m_marked.Clear();
        RefreshLater();
    }

    IEnumerable<(GoodsInfo Stack, int Piece)> Pieces()
    {
        if (Game.Me is not { } me)
            return [];
        var stacks = me.EquipData.GetAllStampInfos(
            (uint)m_elements.Value,
            (uint)m_levels.Value,
            m_type == StampListType.Inlay ? Mine!.GetFilterStampType() : null
        );
        return m_type == StampListType.DeCompose
            ? stacks
                .OrderBy(stack => (Stamps.Row(stack.ItemID)?.StoneLevel, Stamps.Row(stack.ItemID)?.StoneEleType, stack.ItemID))
                .SelectMany(stack => Enumerable.Range(0, (int)stack.ItemNum).Select(piece => (stack, piece)))
            : stacks
                .OrderBy(stack =>
                    Stamps.Row(stack.ItemID) is { } row ? (-(int)row.StoneLevel, row.StoneEleType, stack.ItemID) : (0, 0, stack.ItemID)
                )
                .Select(stack => (stack, 0));
    }

    public override void Refresh()
    {
        (GoodsInfo Stack, int Piece)[] all = [.. Pieces()];
        bool breaks = m_type == StampListType.DeCompose;
        SetTitle(
            Ui.GetText(
                m_type switch
                {
                    StampListType.DeCompose => ID_LABEL_BIANSHEN_STAMP_DECOMPOSE,
                    StampListType.Inlay => ID_LABEL_BIANSHEN_STAMP_INLAY,
                    _ => ID_LABEL_BIANSHEN_STAMP_PAGE,
                }
            )
        );
        m_textNone.Show(all.Length == 0);
        m_goBreak.Show(breaks);
        m_goWays.Show(!breaks);
        m_btnToBreak.Show(m_type == StampListType.Base);
        bool taken = Mine?.GetCurStampInlayData(Mine.GetBianshenSelectStampSlotID()) != null;
        m_btnAll.SetLabel(
            Ui.GetText(m_marked.Count > 0 ? ID_LABEL_BIANSHEN_STAMEP_BTN_UNSELECTALL : ID_LABEL_BIANSHEN_STAMEP_BTN_SELECTALL)
        );
        m_stamps.Fill(all, (row, one) =>
        {
            uint stamp = one.Stack.ItemID;
            row.m_cell.InitItem(stamp, breaks ? 1 : (int)one.Stack.ItemNum, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            row.m_textName.Set(one.Stack.ItemName);
            row.m_textName.SetQuality((ColorQuality)(one.Stack.ConfigData?.Quality ?? 1));
            row.m_textValue.Set(Stamps.Words(stamp));
            row.m_goIn.Show(!breaks && Mine?.CheckStampIsEquiped(stamp) == true);
            row.m_btnPlace.Show(m_type == StampListType.Inlay);
            row.m_btnPlace.SetLabel(Translate(taken ? "更换|Replace" : "盖上|Set"));
            row.m_dot.Show(Mine?.CheckStampCanInlayBySlotID(Mine.GetCurBianshenType(), Mine.GetBianshenSelectStampSlotID(), stamp) == true);
            row.m_btnPlace.Click(() => Place(one.Stack));
            row.m_btnRecast.Show(m_type == StampListType.Base);
            row.m_btnRecast.Click(() => GameEvent.Get<IBianShenUI>().ShowBianShenStampRecastUI((int)stamp));
            row.m_imgMark.Show(breaks);
            row.m_imgMark.Set(m_marked.Contains((one.Stack.ItemGID, one.Piece)) ? "check-on" : "check-off");
            row.Click(breaks ? () => Mark(one.Stack.ItemGID, one.Piece) : null);
        });
        m_imgDust.Set(UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_BIAN_SHEN_STONE));
        m_textGain.Set($"{Game.Me?.GetMoney(CurrencyType.CURRENCY_BIAN_SHEN_STONE)} +{Dust}");
    }

    /// <summary>What the marked ones would leave.</summary>
    long Dust =>
        m_marked.Sum(one => Stamps.Row(Game.Me?.EquipData.GetItemDataByGID(one.Stack, false)?.ItemID ?? 0)?.DecomposeMoneyCnt ?? 0);

    void Place(GoodsInfo stack)
    {
        BianShenNetMgr.Instance.BianShenMosaicStampReq(Mine!.GetCurBianshenType(), stack.ItemGID, Mine.GetBianshenSelectStampSlotID());
        Dismiss();
    }

    void Mark(uint stack, int piece)
    {
        if (!m_marked.Remove((stack, piece)) && !Ui.Refuse(m_marked.Count >= Most, ID_LABEL_BIANSHEN_STAMEP_CANT_SELECT_STAMP))
            m_marked.Add((stack, piece));
        RefreshLater();
    }

    void OnClickToBreakBtn() => Init(StampListType.DeCompose);

    void OnClickToMergeBtn()
    {
        UISys.Mgr.GetWindow<BianShenUI>()?.ShowPage(BianShenUI.MergePage);
        Dismiss();
    }

    void OnClickAllBtn()
    {
        if (m_marked.Count > 0)
        {
            m_marked.Clear();
            RefreshLater();
            return;
        }
        foreach (var (stack, piece) in Pieces())
            if (m_marked.Count < Most)
                m_marked.Add((stack.ItemGID, piece));
        RefreshLater();
    }

    void OnClickBreakBtn()
    {
        if (!Ui.Refuse(m_marked.Count == 0, ID_LABEL_BIANSHEN_STAMEP_TIPS_NOSELEXT_STAMP))
            Ui.Confirm(
                $"{Ui.GetText(ID_LABEL_BIANSHEN_STAMEP_TIPS_DECOMPOSE)}\n+{Dust} "
                    + $"{UICommonCfg.GetCurrencyName(CurrencyType.CURRENCY_BIAN_SHEN_STONE)}",
                () => BianShenNetMgr.Instance.BianShenStoneDecomposeReq(m_marked.Count, [.. m_marked.Select(one => (int)one.Stack)])
            );
    }
}

/// <summary>Three of one level in, one out; with luck it is better.</summary>
public sealed partial class BianShenStampComposePageUI : ChildPageBase
{
    readonly List<uint> m_chosen = [];

    protected override void RegisterEvent() => On(IEquipUI_Event.OnUpdateBagItemData, () =>
        {
            m_chosen.Clear();
            RefreshLater();
        });

    static int Needed => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.StoneCompoundNeedNum) is > 0 and var count ? count : 3;

    public override void Refresh()
    {
        if (Game.Me?.EquipData is not { } bag)
            return;
        uint level = m_chosen.Count == 0 ? 0 : Level(m_chosen[0]);
        var recipe =
            m_chosen.Count == 0 ? null : BianShenConfigMgr.Instance.GetStampRecipe(bag.GetItemDataByGID(m_chosen[0], false)?.ItemID ?? 0);
        m_inputs.Fill(Needed, (slot, i) =>
        {
            var stamp = i < m_chosen.Count ? bag.GetItemDataByGID(m_chosen[i], false) : null;
            slot.m_cell.RefreshData(stamp);
            slot.m_cell.SetTextNumString("");
            slot.m_imgEmpty.Show(stamp == null);
            slot.Click(stamp == null ? null : () => TakeBack(i));
        });
        m_textRate.Set(
            level == 0
                ? Translate("放入三枚同级神印|Add three of one level")
                : Translate($"{recipe?.SuccRate / 100}%得到{level + 1}阶神印|{recipe?.SuccRate / 100}% for a stamp of level {level + 1}")
        );
        m_cost.Set((CurrencyType)(recipe?.ConsumeMoneyType ?? 0), recipe?.ConsumeMoneyNum ?? 0);
        m_textRule.Set(ID_LABEL_BIANSHEN_STAMEP_COMPOSE_RULE);
        m_stamps.Fill(
            bag.GetAllStampInfos(0, 0, null)
                .Where(stamp => Stamps.Row(stamp.ItemID)?.StoneLevel < BianShenConfigMgr.Instance.GetIntParam(BianShenFuncID.StampMaxLevel))
                .OrderBy(stamp => (-(int)(Stamps.Row(stamp.ItemID)?.StoneLevel ?? 0), stamp.ItemID)),
            (cell, stamp) =>
            {
                int taken = m_chosen.Count(gid => gid == stamp.ItemGID);
                cell.m_equipItem.RefreshData(stamp);
                cell.m_equipItem.SetTextNumString($"{stamp.ItemNum - taken}");
                cell.m_equipItem.SetGray(level != 0 && Stamps.Row(stamp.ItemID)?.StoneLevel != level);
                cell.m_equipItem.m_textPinJie.SetOrHide($"Lv.{Stamps.Row(stamp.ItemID)?.StoneLevel}");
                cell.Selected = taken > 0;
                cell.m_goCan.Show(level == 0 && stamp.ItemNum >= Needed);
                cell.Click(() => Add(stamp, level));
                cell.Hold(held =>
                {
                    if (held)
                        Ui.ShowItem(stamp.ItemID);
                });
            }
        );
    }

    static uint Level(uint gid) => Stamps.Row(Game.Me?.EquipData.GetItemDataByGID(gid, false)?.ItemID ?? 0)?.StoneLevel ?? 0;

    void Add(GoodsInfo stamp, uint level)
    {
        if (
            Ui.Refuse(level != 0 && Stamps.Row(stamp.ItemID)?.StoneLevel != level, ID_LABEL_BIANSHEN_STAMEP_CANT_COMPOSE)
            || m_chosen.Count >= Needed
            || m_chosen.Count(gid => gid == stamp.ItemGID) >= stamp.ItemNum
        )
            return;
        m_chosen.Add(stamp.ItemGID);
        RefreshLater();
    }

    void TakeBack(int i)
    {
        m_chosen.RemoveAt(i);
        RefreshLater();
    }

    void OnClickDecomposeBtn() => GameEvent.Get<IBianShenUI>().ShowBianShenStampListUI((uint)StampListType.DeCompose);

    void OnClickCompoundBtn()
    {
        if (!Ui.Refuse(m_chosen.Count != Needed, ID_LABEL_BIANSHEN_STAMEP_TIPS_NOSELEXT_STAMP))
            BianShenNetMgr.Instance.BianShenStoneComposeReq(
                (uint)m_chosen.Count,
                [.. m_chosen],
                Game.Me?.EquipData.GetItemDataByGID(m_chosen[0], false)?.ItemID ?? 0
            );
    }
}

/// <summary>Another stamp of the same level is offered; he may take it or ask again.</summary>
public sealed partial class BianShenStampRecastUI : PanelWindow
{
    uint m_stamp,
        m_offered;

    protected override void RegisterEvent()
    {
        On(IBianShenUI_Event.BianShenStoneReforgeRes, offered =>
        {
            m_offered = (uint)offered;
            RefreshLater();
        });
        RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange);
    }

    public void Init(uint stamp)
    {
        (m_stamp, m_offered) = (stamp, 0);
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Stamps.Row(m_stamp) is not { } row)
            return;
        m_old.InitItem(m_stamp, 1, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        m_textOld.Set(Named(m_stamp));
        m_new.Show(m_offered != 0);
        if (m_offered != 0)
            m_new.InitItem(m_offered, 1, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        m_textNew.Set(m_offered == 0 ? "?" : Named(m_offered));
        m_cost.Set(0, 0, (CurrencyType)row.ReforgeMoneyType, row.ReforgeMoneyCnt);
        m_btnConfirm.Show(m_offered != 0);
    }

    static string Named(uint stamp) => $"{ItemConfigDataMgr.Instance.GetItemConfig(stamp)?.ItemName}\n{Stamps.Words(stamp)}";

    void OnClickRecastBtn()
    {
        if (Game.Me?.EquipData.GetBagItemByItemID(m_stamp) is [var stack, ..])
            m_cost.Spend(() => BianShenNetMgr.Instance.BianShenStoneReforgeReq((int)stack.ItemGID));
        else
            Close(); // the last one has gone
    }

    void OnClickConfirmBtn()
    {
        BianShenNetMgr.Instance.BianShenVerifyStoneReforgeReq((int)m_offered);
        Dismiss();
    }
}
