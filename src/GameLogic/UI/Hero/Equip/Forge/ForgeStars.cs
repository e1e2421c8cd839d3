using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Stars: each try fills the wish, and a full wish never fails.</summary>
public sealed partial class EquipForgeStarPage : ForgePage
{
    const int Materials = 3;
    const float Percent = 100;

    uint m_material;

    protected override void Refresh(GoodsInfo piece)
    {
        var (now, next) = (piece.GetEquipUpStarLvConfig, piece.GetNextEquipUpStarLvConfig);
        UICommonCfg.SetEquipStar(piece, m_stars);
        m_textRaise.Set(
            $"{Ui.GetText(ID_LABEL_EQUIP_UPSTAR_UP_RATIO_CHANGE)} {Percents(now)}{(next == null ? "" : $" → {Percents(next)}")}"
        );
        m_stats.FillAttrs(With(piece, now), next == null ? null : With(piece, next));
        m_imgWish.Fill = next == null ? 1 : Ui.Ratio(piece.EquipWishVal, next.FullWishVal);
        m_textWish.Set(
            next == null ? Ui.GetText(ID_LABEL_EQUIP_MAX_UPSTAR) : $"{Translate("祝福|Blessing")} {piece.EquipWishVal}/{next.FullWishVal}"
        );
        ShowSuit(next == null);

        // what was chosen for another piece may not serve this one
        EquipUpStarCostItemCfg[] costs = [.. next?.EquipUpStarCostList.Take(Materials).Where(cost => cost.ItemID != 0) ?? []];
        var use = costs.FirstOrDefault(cost => cost.ItemID == m_material) ?? costs.FirstOrDefault();
        m_material = use?.ItemID ?? 0;
        m_materials.Fill(costs, (cell, cost) =>
        {
            cell.m_cell.InitItem(cost.ItemID, 1, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            cell.m_cell.ActiveNum(false);
            cell.m_textHave.SetNeed(Game.Have(cost.ItemID), cost.ItemCnt);
            cell.Selected = cost == use;
            cell.m_cell.Click(() => Choose(cost.ItemID));
            cell.m_cell.Hold(held =>
            {
                if (held)
                    Ui.ShowItem(cost.ItemID);
            });
        });
        m_textRate.SetOrHide(use == null ? null : FormattableString.Invariant($"{use.SuccRate / Percent}%"));
        m_textRateName.Show(use != null);

        var money = (CurrencyType)(next?.CostMoneyType ?? (byte)CurrencyType.CURRENCY_GOLD);
        long sum = next?.CostMoneyCnt ?? 0;
        m_auto.Set(Translate("一键升星|Until it holds"), money, 0, () => Raise(piece, next, use, true), quiet: true);
        m_auto.Show(next != null);
        m_star.Set(
            Ui.GetText(ID_LABEL_EQUIP_UPSTAR),
            money,
            sum,
            () => Raise(piece, next, use, false),
            next != null ? null : Ui.GetText(ID_LABEL_EQUIP_MAX_UPSTAR)
        );
    }

    /// <summary>By how much a star raises the piece's own values.</summary>
    static string Percents(EquipUpStarLvConfig? star) => FormattableString.Invariant($"+{(star?.AttrAddRate ?? 0) * Percent:0.#}%");

    void Choose(uint material)
    {
        m_material = material;
        RefreshLater();
    }

    /// <summary>A star adds a part of the piece's own values, and something of its own.</summary>
    static List<ResAttrImpactData> With(GoodsInfo piece, EquipUpStarLvConfig? star) =>
        [
            .. piece
                .ConfigData!.EquipCfg!.ImpactData.Where(own => own.DataType != 0)
                .Select(own =>
                    GearWords.Attribute(
                        own.DataType,
                        own.AddType,
                        own.Value * (1 + (piece.GetEquipPrefixParamConfig?.LevelParam ?? 0)) * (star?.AttrAddRate ?? 0)
                            + (star?.ImpactData.Where(bonus => bonus.DataType == own.DataType).Sum(bonus => bonus.Value) ?? 0)
                    )
                ),
        ];

    /// <param name="most">The piece itself has all its stars, and says so.</param>
    void ShowSuit(bool most)
    {
        var suit =
            Game.Me is { } me && me.EquipData.GetEquipSuitStarLv() is > 0 and var star
                ? ItemConfigMgr.Instance.GetEquipStarLvSuitConfig(star)
                : null;
        m_textSuit.Set(suit?.SuitName ?? Ui.GetText(ID_LABEL_EQUIP_WAKEUP_SUIT));
        var lowest = Game.Me?.EquipData.GetMinStarLvInfo();
        m_textNextSuit.Set(
            lowest != null
            && lowest.EquipNextWakeUpStarLv != lowest.EquipWakeUpStarLv
            && ItemConfigMgr.Instance.GetEquipStarLvSuitConfig(lowest.EquipNextWakeUpStarLv) is { } beyond
                ? beyond.SuitStarDesc
            : most ? ""
            : Ui.GetText(ID_LABEL_STAR_MAX)
        );
    }

    void OnClickDetailBtn() => Ui.Open<EquipQualitySuitUI>(window => window.SwitchTab(EnumSuitUITabType.TYPE_CUILIAN));

    static void Raise(GoodsInfo piece, EquipUpStarLvConfig? next, EquipUpStarCostItemCfg? use, bool auto)
    {
        if (Ui.Refuse(next == null, ID_LABEL_EQUIP_MAX_UPSTAR) || Ui.Refuse(use == null, ID_LABEL_EQUIP_CHOOSE_UPSTAR_MATERIAL))
            return;
        Ui.Spend(use!.ItemID, use.ItemCnt, (CurrencyType)next!.CostMoneyType, next.CostMoneyCnt, () =>
            EquipNetMgr.Instance.EquipUpStarLvReq(piece.ItemGID, auto, use.ItemID)
        );
    }
}
