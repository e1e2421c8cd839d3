namespace GameLogic;

/// <summary>Three equal stones, or three books of a kind, become one better thing.</summary>
public sealed partial class StoneCompoundUI() : SceneWindow(Mood.Stars, GoldAndDiamonds)
{
    const float SlotTime = 0.45f,
        LineTime = 0.5f,
        MainTime = 0.9f;

    static readonly float[] s_turns = [-57, 0, 57];

    readonly List<uint> m_chosen = []; // stacks, one entry for each piece taken
    List<GoodsInfo> m_all = [];
    ComposeType[] m_types = [];
    ComposeType m_type;
    bool m_joins;

    static PlayerEquipData? Bag => Game.Me?.EquipData;
    static int Needed => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.StoneCompoundNeedNum) is > 0 and var count ? count : 3;

    protected override void RegisterEvent()
    {
        On(IEquipUI_Event.OnItemComboundSuccess, (from, to) =>
            RunSteps(Join(() => Ui.Open<StoneCompoundResultUI>(window => window.Init(from, to))), m_goMask)
        );
        On(IHorseLogic_Event.OnSkillCompoundResult, (success, item) =>
            RunSteps(Join(() => GameEvent.Get<IHorseUI>().ShowComposeResultUI(success, item)), m_goMask)
        );
        On(IDanYaoUI_Event.OnDanYaoCompoundSuccess, OnStewed);
        On(IEquipUI_Event.OnUpdateBagItemData, () =>
        {
            if (m_joins)
                return;
            m_chosen.Clear();
            RefreshLater();
        });
    }

    protected override void OnCreate()
    {
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
        List<(ComposeType Type, TextDefine Name)> tabs = [(ComposeType.StoneCompose, ID_LABEL_EQUIP_STONE_COMPOSE)];
        if (Game.IsOpen(FuncType.FUNC_TYPE_EQUIP_DANYAO_COMPOSE))
            tabs.Add((ComposeType.DanYaoCompose, ID_LABEL_EQUIP_DANYAO_COMPOSE));
        tabs.Add((ComposeType.HorseSkillCompose, ID_LABEL_EQUIP_HORSESKILL_COMPOSE));
        if (Game.IsOpen(FuncType.FUNC_TYPE_SACRED_STONE))
            tabs.Add((ComposeType.MagicStoneCompose, ID_LABEL_EQUIP_MAGIC_STONE_COMPOSE));
        m_types = [.. tabs.Select(tab => tab.Type)];
        m_type = m_types[0];
        m_tabs.SetTabs(
            [.. tabs.Select(tab => Ui.GetText(tab.Name))],
            i => Init(m_types[i]),
            i => IsOpen(m_types[i]) && Bag?.CheckCanCompoundByType(m_types[i]) == true
        );
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    /// <summary>Books wait for their level; their tab tells which.</summary>
    static bool IsOpen(ComposeType type, bool tip = false) =>
        type != ComposeType.HorseSkillCompose || Game.IsOpen(FuncType.FUNC_TYPE_EQUIP_HORSESKILL_COMPOSE, tip);

    public void Init(ComposeType type)
    {
        if (!m_types.Contains(type))
            return;
        if (!IsOpen(type, tip: true))
        {
            m_tabs.Chosen = Array.IndexOf(m_types, m_type);
            return;
        }
        m_type = type;
        m_tabs.Chosen = Array.IndexOf(m_types, type);
        m_chosen.Clear();
        RefreshLater();
    }

    GoodsInfo? First => m_chosen.Count == 0 ? null : Bag?.GetItemDataByGID(m_chosen[0], false);

    public override void Refresh()
    {
        if (Bag is not { } bag)
            return;
        if (m_type == ComposeType.DanYaoCompose)
        {
            DrawElixirs();
            return;
        }
        m_all = m_type switch
        {
            ComposeType.HorseSkillCompose => bag.GetAllHorseSkillItemInfos(true),
            ComposeType.MagicStoneCompose => bag.GetAllSacredStoneInfos(),
            _ => bag.GetAllStoneInfos(),
        };
        if (m_type == ComposeType.HorseSkillCompose)
            bag.SortByQuality(m_all);
        else
            bag.SortByCanCombound(m_all);
        m_goods.FillPlaces(
            m_all,
            (cell, item, _) =>
            {
                cell.m_equipItem.Show(true);
                int taken = m_chosen.Count(gid => gid == item.ItemGID);
                cell.m_equipItem.RefreshData(item);
                cell.m_equipItem.SetTextNumString($"{item.ItemNum - taken}");
                cell.m_equipItem.SetGray(First is { } first && !Fits(first, item));
                cell.Selected = taken > 0;
                cell.m_goCan.Show(
                    m_chosen.Count == 0
                        && (
                            m_type == ComposeType.HorseSkillCompose
                                ? bag.CheckCanComboundHorseSkill(item)
                                : bag.CheckCanCompoundByData(item, false)
                        )
                );
                cell.Click(() => Add(item));
                cell.Hold(held =>
                {
                    if (held)
                        EquipItem.CommonClickFunc(item, yOffset: -100);
                });
            },
            Free
        );
        m_slots.Fill(Needed, (slot, i) =>
        {
            var item = i < m_chosen.Count ? bag.GetItemDataByGID(m_chosen[i], false) : null;
            slot.m_cell.RefreshData(item);
            slot.m_cell.SetTextNumString("");
            slot.m_imgEmpty.Show(item == null);
            slot.Click(item == null ? null : () => TakeBack(i));
        });
        ShowResult();
        m_btnCompound2.Show(true);
        m_dot.Show(m_chosen.Count == Needed);
    }

    static void Free(ComposeItem cell)
    {
        cell.m_equipItem.Show(false);
        cell.m_goCan.Show(false);
    }

    /// <summary>Books only have to be of one kind.</summary>
    bool Fits(GoodsInfo first, GoodsInfo item) =>
        m_type == ComposeType.HorseSkillCompose
            ? HorseCfgMgr.Instance.GetHorseGroupID(first.ItemID) == HorseCfgMgr.Instance.GetHorseGroupID(item.ItemID)
            : first.ItemID == item.ItemID;

    void ShowResult()
    {
        var first = First;
        var book =
            first == null || m_type != ComposeType.HorseSkillCompose
                ? null
                : HorseCfgMgr.Instance.GetHorseSkillComposeConfigByItemID(first.ItemID);
        uint result = book?.ShowComposeItem ?? (first == null ? 0 : ItemConfigMgr.Instance.GetItemComposCfg(first.ItemID)?.DstItemID ?? 0);
        ShowResult(
            result,
            book != null ? Ui.GetText(ID_LABEL_HORSE_SKILL_COMPOSE_RATE, book.SuccRate / 100f)
                : result != 0 ? StoneWords.Effect(result)
                : m_type == ComposeType.HorseSkillCompose ? UiCaptions.Translate("放上三本同类的书|Add three books of a kind")
                : Ui.GetText(ID_LABEL_EQUIP_SELECT_STONE)
        );
    }

    void ShowResult(uint result, string words)
    {
        var goods = ItemConfigDataMgr.Instance.GetItemConfig(result);
        m_imgMain.Show(result != 0);
        m_imgMain.Set(goods?.IconName ?? "");
        m_imgOrb.SetQuality("orb", (ColorQuality)(goods?.Quality ?? 1));
        m_textName.Set(goods?.ItemName ?? "");
        m_textDes.Set(words);
    }

    void Add(GoodsInfo item)
    {
        bool stone = m_type != ComposeType.HorseSkillCompose;
        if (stone && Ui.Refuse(item.ConfigData?.CanCompose != true, ID_LABEL_EQUIP_MAX_QUALITY))
            return;
        if (First is { } first && !Fits(first, item))
        {
            if (stone)
                Ui.Tip(ID_LABEL_EQUIP_CAN_NOT_COMBOUND);
            return;
        }
        if (m_chosen.Count >= Needed || m_chosen.Count(gid => gid == item.ItemGID) >= item.ItemNum)
            return;
        // a tap on what can be joined fills all places at once
        int more = m_chosen.Count == 0 && stone ? (int)Math.Min((uint)Needed, item.ItemNum) : 1;
        for (int i = 0; i < more; i++)
            m_chosen.Add(item.ItemGID);
        RefreshLater();
    }

    void TakeBack(int slot)
    {
        m_chosen.RemoveAt(slot);
        RefreshLater();
    }

    void OnClickCompoundBtn()
    {
        if (Bag is not { } bag)
            return;
        if (m_type == ComposeType.DanYaoCompose)
        {
            Stew(most: 1);
            return;
        }
        bool books = m_type == ComposeType.HorseSkillCompose;
        if (!bag.CheckCanCompoundByType(m_type))
        {
            StoneShop.Offer(books ? ID_LABEL_EQUIP_NOSKILLBOOK_TO_COMPOSE : ID_LABEL_EQUIP_NOSTONE_TO_COMPOSE, m_type);
            return;
        }
        if (m_chosen.Count == 0 && !books && m_all.Find(item => bag.CheckCanCompoundByData(item, false)) is { } best)
        {
            Add(best); // he sees what will be joined before he presses again
            return;
        }
        if (
            Ui.Refuse(m_chosen.Count != Needed, books ? ID_LABEL_EQUIP_SELECT_SKILLBOOK : ID_LABEL_EQUIP_SELECT_STONE)
            || First is not { } first
        )
            return;
        if (books)
            HorseNetMsgMgr.Instance.HorseSkillComposeReq(m_chosen);
        else
            EquipNetMgr.Instance.ItemComboundReq(first.ItemID, 1, ItemComposeType.ITEM_COMPOSE_TYPE_NORMAL);
    }

    /// <summary>All kinds that can be joined, to be ticked.</summary>
    void OnClickCompound2Btn()
    {
        if (m_type == ComposeType.DanYaoCompose)
        {
            Stew(int.MaxValue);
            return;
        }
        if (Bag?.CheckCanCompoundByType(m_type) == true)
            GameEvent.Get<IGalaxyUI>().ShowCopoundTipsUI((uint)m_type);
        else
            StoneShop.Offer(ID_LABEL_EQUIP_NOSTONE_TO_COMPOSE, m_type);
    }

    /// <summary>The places shine, light runs to the middle, and there it is.</summary>
    IEnumerable<float> Join(Action show)
    {
        m_joins = true;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundStoneCombound);
        Node[] sides = [m_goLeftNode, m_goMiddleNode, m_goRightNode];
        try
        {
            foreach (var slot in m_slots)
                SetEffect(slot.m_tfShine, CommonEffectID.EffectSubIconShine);
            yield return SlotTime;
            for (int i = 0; i < sides.Length; i++)
            {
                sides[i].LocalEuler = new(0, 0, s_turns[i]);
                SetEffect(sides[i], CommonEffectID.EffectCompoundLine);
            }
            yield return LineTime;
            SetEffect(m_tfMainSlot, CommonEffectID.EffectMainIconShine);
            SetEffect(m_tfMainBgSlot, CommonEffectID.EffectMainIconGlow);
            yield return MainTime;
            show();
        }
        finally
        {
            foreach (var node in (Node[])[.. sides, .. m_slots.Select(slot => slot.m_tfShine), m_tfMainSlot, m_tfMainBgSlot])
                SetEffect(node, 0u);
            m_joins = false;
            m_chosen.Clear();
            RefreshLater();
        }
    }
}

/// <summary>What came out, and by how much it is better.</summary>
public sealed partial class StoneCompoundResultUI : UIWindow
{
    protected override void OnFirstVisible() => UiMotion.Rise(m_panel);

    /// <param name="headline">null: it has succeeded.</param>
    public void Init(uint from, uint to, string? headline = null)
    {
        if (headline != null)
            m_textHeadline.Set(headline);
        m_source.RefreshDataByItemId(from, 0, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        m_result.RefreshDataByItemId(to, 0, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        var quality = (ColorQuality)(ItemConfigDataMgr.Instance.GetItemConfig(to)?.Quality ?? 1);
        m_textEquipName.Set(ItemConfigDataMgr.Instance.GetItemConfig(to)?.ItemName ?? "");
        m_textEquipQuality.Set(UICommonCfg.GetEquipQualityName(quality));
        m_textEquipName.SetQuality(quality);
        m_textEquipQuality.SetQuality(quality);
        m_attrs.FillAttrs(StoneWords.Attributes(from), StoneWords.Attributes(to));
    }

    void OnClickCloseBtn() => Dismiss();
}
