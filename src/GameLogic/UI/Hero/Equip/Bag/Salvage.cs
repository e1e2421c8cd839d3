namespace GameLogic;

/// <summary>What comes back from gear that is taken apart.</summary>
static class Salvage
{
    static PlayerEquipData? Gear => Game.Me?.EquipData;

    public static OrderedDictionary<CurrencyType, int> Returns(IEnumerable<GoodsInfo> pieces)
    {
        OrderedDictionary<CurrencyType, int> sum = [];
        void Add(CurrencyType type, int count) => sum[type] = sum.GetValueOrDefault(type) + count;
        foreach (var piece in pieces)
        {
            if (piece.GetEquipUpLevelConfig is { } level)
                Add((CurrencyType)level.MoneyType, level.DecomposeMoneyNum);
            if (piece.GetInitEquipReforgeConfig is not { } reforge)
                continue;
            Add((CurrencyType)reforge.MoneyType, reforge.DecomposeMoneyNum);
            Add(CurrencyType.CURRENCY_GOLD, reforge.DecomposeGoldNum);
        }
        return sum;
    }

    /// <summary>Souls end with the day's measure; what reforging has cost comes back beyond it.</summary>
    public static void Fill(Rows<EquipDecomposeItem> rows, IReadOnlyCollection<GoodsInfo> pieces, bool tip) =>
        rows.Fill(Returns(pieces), (row, gain) =>
        {
            bool souls = gain.Key == CurrencyType.CURRENCY_EQUIP_QIHUN;
            int amount = souls ? (int)Math.Min(gain.Value, Left) : gain.Value,
                back = souls ? pieces.Sum(piece => piece.ReforgeReturnQiHun) : 0;
            row.Init(
                UICommonCfg.GetCurrencyIconName(gain.Key),
                amount,
                back,
                Ui.GetText(ID_LABEL_EQUIP_REFORGE_RETURN2, TextConfigMgr.Instance.GetThousandFormatStr((ulong)back)),
                tip
            );
        });

    static long Left => Gear == null ? 0 : Math.Max(0, (long)Gear.GetDailyDecomposeQiHun() - Gear.GetDailyQiHunNum());

    /// <summary>Asks first when the day's souls would be wasted.</summary>
    public static void Ask(IReadOnlyCollection<GoodsInfo> pieces, string onceTag, Action yes)
    {
        if (Returns(pieces).GetValueOrDefault(CurrencyType.CURRENCY_EQUIP_QIHUN) <= Left)
            yes();
        else
            Ui.Confirm(Ui.GetText(ID_LABEL_EQUIP_DAILY_MAX_QIHUN_COUNT), yes, onceTag);
    }
}

/// <summary>One piece, from its tip.</summary>
public sealed partial class EquipSingleDecomposeUI : PanelWindow
{
    GoodsInfo? m_piece;
    Action? m_take;

    /// <summary>Where in the bag it lay; the bag stays there.</summary>
    public int LoopItemBagIndex { get; set; } = -1;

    protected override void RegisterEvent() => On(IEquipUI_Event.OnEquipDecomposeSuccess, () =>
        {
            if (LoopItemBagIndex >= 0)
                (UISys.Mgr.GetWindow<GameMainUI>()?.GetChildPage(GameMainButton.BtnRole) as EquipPage)?.RefreshListToTargetItemIndex(
                    Math.Max(0, LoopItemBagIndex - 1)
                );
            Close();
        });

    public void Init(GoodsInfo? piece)
    {
        if (piece == null)
        {
            Close();
            return;
        }
        m_piece = piece;
        m_cell.RefreshData(piece);
        m_textName.Set(piece.ItemName);
        m_textName.SetQuality((ColorQuality)piece.EquipQuality);
        Salvage.Fill(m_returns, [piece], true);
    }

    /// <summary>Gear of another kind, and what it leaves.</summary>
    public void Init(string icon, string name, ColorQuality quality, IEnumerable<(string Icon, long Sum)> leaves, Action take)
    {
        m_take = take;
        m_textNote.SetOrHide(Ui.GetText(ID_LABEL_SACRED_EQUIP_REFORGE_RETURN_TIP));
        m_cell.Picture(icon, quality, "");
        m_textName.Set(name);
        m_textName.SetQuality(quality);
        m_returns.Fill(leaves.Where(gain => gain.Sum > 0), (row, gain) => row.Init(gain.Icon, (int)gain.Sum, 0, "", true));
    }

    void OnClickDecomposeBtn()
    {
        if (m_take != null)
        {
            m_take();
            Dismiss();
            return;
        }
        if (
            Ui.Refuse(m_piece == null, ID_LABEL_EQUIP_CHOOSE_DECOMPOSE_EQUIP)
            || Ui.Refuse(m_piece!.EquipLockState, ID_LABEL_EQUIP_CAN_NOT_DEC_LOCK_ITEM)
        )
            return;
        Salvage.Ask([m_piece], "EquipDecomposeTipUI", () => EquipNetMgr.Instance.EquipDecomposeReq(1, [m_piece.ItemGID]));
    }
}
