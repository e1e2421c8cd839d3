using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>The piece's level. Its cap depends on grade and quality.</summary>
public sealed partial class EquipForgeLevelPage : ForgePage
{
    const int ManyLevels = 10;

    static ItemConfigMgr Tables => ItemConfigMgr.Instance;

    protected override void Refresh(GoodsInfo piece)
    {
        uint cap = Tables.GetEquipMaxUpLevelConfig(piece.Grade, (uint)piece.EquipQuality)?.MaxLevel ?? 0,
            level = Math.Min(piece.Level, cap);
        m_textLevel.Set(
            piece.Level > cap
                ? Ui.GetText(ID_LABEL_CHOOSE_BOX_DES_COLOR, "ff8a7a", $"{Ui.GetText(ID_LABEL_EQUIP_LEVEL, piece.Level)} / {cap}")
                : $"{Ui.GetText(ID_LABEL_EQUIP_LEVEL, piece.Level)} / {cap}"
        );
        m_textPinjie.Set(ID_LABEL_EQUIP_PRO_PINJIE, UICommonCfg.GetEquipPinJieName(piece.Grade));
        m_imgLevel.Fill = Ui.Ratio(piece.Level, cap);
        var (now, next) = (
            Tables.GetEquipUpLevelCfg((uint)piece.EquipPos, level),
            piece.Level < cap ? Tables.GetEquipUpLevelCfg((uint)piece.EquipPos, level + 1) : null
        );
        m_stats.FillAttrs(Own(piece, now), next == null ? null : Own(piece, next));
        m_road.Fill(piece.ConfigData?.EquipCfg?.OpenHoleList.Where(hole => hole.StoneType != 0), (step, hole) =>
        {
            step.m_imgStep.Set(piece.Level >= hole.OpenLevel ? "milestone-lit" : "milestone");
            step.m_textStep.Set(hole.OpenLevel);
        });

        var (money, sum) = (
            (CurrencyType)(piece.GetEquipUpLevelConfig?.MoneyType ?? (byte)CurrencyType.CURRENCY_GOLD),
            piece.GetEquipUpLevelConfig?.MoneyNum ?? 0
        );
        m_one.Set(
            Ui.GetText(ID_LABEL_EQUIP_LEVELUP),
            money,
            sum,
            () => Raise(piece, money, sum, false),
            piece.Level < cap ? null : Ui.GetText(ID_LABEL_LEVEL_UP_MAX)
        );
        m_ten.Show(piece.Level < cap);
        (int levels, var price) = Game.PriceOf(ManyLevels, i => LevelUp(piece, piece.Level + (uint)i, cap));
        m_ten.Set($"{Ui.GetText(ID_LABEL_EQUIP_LEVELUP)} x{levels}", money, price.Sum, () => Raise(piece, money, sum, true), quiet: true);
    }

    static Step LevelUp(GoodsInfo piece, uint level, uint cap)
    {
        var row = Tables.GetEquipUpLevelCfg((uint)piece.EquipPos, level);
        return new(row != null, level < cap, new(0, 0, (CurrencyType)(row?.MoneyType ?? 0), row?.MoneyNum ?? 0));
    }

    /// <summary>What the level adds to the attributes that the piece has.</summary>
    static List<ResAttrImpactData> Own(GoodsInfo piece, EquipUpLevelConfig? row) =>
        [
            .. piece
                .ConfigData!.EquipCfg!.ImpactData.Where(own => own.DataType != 0)
                .Select(own =>
                    GearWords.Attribute(
                        own.DataType,
                        own.AddType,
                        row?.ImpactData.LastOrDefault(bonus => bonus.DataType == own.DataType)?.Value ?? 0
                    )
                ),
        ];

    static void Raise(GoodsInfo piece, CurrencyType money, int sum, bool ten)
    {
        if (
            Ui.Refuse(
                piece.IsMaxEquipLv || piece.Level >= Tables.GetEquipMaxUpLevelConfig(piece.Grade, (uint)piece.EquipQuality)?.MaxLevel,
                ID_LABEL_LEVEL_UP_MAX
            ) || Ui.Lacks(money, sum)
        )
            return;
        EquipNetMgr.Instance.RequestLevelUp(piece.ItemGID, ten);
    }
}

/// <summary>A better prefix, then a better quality; refining draws the extra attributes anew.</summary>
public sealed partial class EquipForgeReforgePage : ForgePage
{
    const int Prefixes = 4;

    static ItemConfigMgr Tables => ItemConfigMgr.Instance;

    protected override void Refresh(GoodsInfo piece)
    {
        var (quality, prefix) = piece.EquipPrefix < Prefixes ? (piece.EquipQuality, piece.EquipPrefix + 1) : (piece.EquipQuality + 1, 1);
        var (now, next, cost) = (
            piece.GetEquipPrefixParamConfig,
            Tables.GetEquipPrefixParamCfg((uint)quality, (uint)prefix),
            piece.GetEquipReforgeConfig
        );
        m_textNow.Set(GearWords.Rank(piece));
        m_imgWay.Show(next != null);
        m_textNext.SetOrHide(next == null ? null : GearWords.Rank(quality, next));
        uint cap = Tables.GetEquipMaxUpLevelConfig(piece.Grade, (uint)piece.EquipQuality)?.MaxLevel ?? 0,
            later = Tables.GetEquipMaxUpLevelConfig(piece.Grade, (uint)quality)?.MaxLevel ?? cap;
        m_textCap.Set($"{Translate("等级上限|Level cap")} {cap}{(next != null && later > cap ? $" → {later}" : "")}");
        m_textParam.Set(Share(now) + (next == null ? "" : $" → {Share(next)}"));

        List<ResAttrImpactData> With(EquipPrefixParamConfig? row) =>
            [
                .. piece
                    .ConfigData!.EquipCfg!.ImpactData.Where(own => own.DataType != 0)
                    .Select(own => GearWords.Attribute(own.DataType, own.AddType, own.Value * (1 + (row?.LevelParam ?? 0)))),
            ];
        m_stats.FillAttrs(With(now), next == null ? null : With(next));
        List<ResAttrImpactData> Extra(EquipPrefixParamConfig? row) =>
            [
                .. Extras(piece.ExtraAttrData)
                    .Select(extra => GearWords.Attribute(extra.AttrID, extra.AddType, extra.AttrValue * (1 + (row?.AttachAttrParam ?? 0)))),
            ];
        m_extras.FillAttrs(Extra(now), next == null ? null : Extra(next));
        m_textReforged.Set(piece.ReforgeReturnQiHun >= 1 ? ID_LABEL_EQUIP_HAS_REFOREGE : ID_LABEL_EQUIP_NOT_REFORGE);

        var (money, sum) = ((CurrencyType)(cost?.XiLianMoneyType ?? (byte)CurrencyType.CURRENCY_GOLD), cost?.XiLianMoneyNum ?? 0);
        m_refine.Set(
            Translate("洗练|Refine"),
            money,
            sum,
            () => Refine(piece, money, sum),
            piece.EquipQuality > 1 ? null : Ui.GetText(ID_LABEL_EQUIP_QUALITY_NOT_ENOUGH_XILIAN),
            quiet: true
        );
        m_reforge.Set(
            Ui.GetText(ID_LABEL_EQUIP_REFORGE),
            (CurrencyType)(cost?.MoneyType ?? (byte)CurrencyType.CURRENCY_EQUIP_QIHUN),
            cost?.MoneyNum ?? 0,
            () => Reforge(piece, next != null),
            next != null ? null : Ui.GetText(ID_LABEL_EQUIP_REFORE_MAX)
        );
    }

    static string Share(EquipPrefixParamConfig? row) => FormattableString.Invariant($"+{(row?.LevelParam ?? 0) * 100:0.#}%");

    internal static IEnumerable<CSExtraAttrEntry> Extras(CSExtraAttrData? data) =>
        data?.ExtraAttrList.Take(data.ExtraAttrCount).Where(extra => extra.AttrID != 0) ?? [];

    static void Reforge(GoodsInfo piece, bool exists)
    {
        if (
            !Ui.Refuse(!exists, ID_LABEL_EQUIP_REFORE_MAX)
            && !Ui.Refuse((Game.Me?.QiHun ?? 0) < (piece.GetEquipReforgeConfig?.MoneyNum ?? 0), ID_LABEL_EQUIP_QIHUN_NOT_ENOUGH_REFORGE)
        )
            EquipNetMgr.Instance.EquipReforgeReq(piece.ItemGID);
    }

    static void Refine(GoodsInfo piece, CurrencyType money, int sum)
    {
        if (
            Ui.Refuse(piece.EquipQuality < (int)ColorQuality.COLOR_LV, ID_LABEL_EQUIP_QUALITY_NOT_ENOUGH_XILIAN)
            || Ui.Refuse(money == CurrencyType.CURRENCY_EQUIP_QIHUN && Game.Me?.QiHun < sum, ID_LABEL_EQUIP_CAN_NOT_XILIAN)
            || Ui.Lacks(money, sum)
        )
            return;
        EquipNetMgr.Instance.EquipXiLianReq(piece.ItemGID);
    }
}

/// <summary>Frames of light round the piece, worn like clothes.</summary>
public sealed partial class EquipForgeFramePage : ForgePage
{
    uint Tried => ((EquipForgeUI)OwnerWindow!).Tried;

    protected override void Refresh(GoodsInfo piece)
    {
        List<FashionInfo> frames =
        [
            .. Game.Me?.FashionData.GetFashionInfosByFashionType(GoodsInfo.GetEquipRangeFashionType(piece.EquipPos)) ?? [],
        ];
        Game.Me?.FashionData.SortFashionList(frames);
        m_textNone.Show(frames.Count == 0);
        m_rows.Fill(frames, (row, look) =>
        {
            row.Set(look);
            row.SetPiece(piece.ConfigData?.IconName ?? "");
            row.Selected = look.FashionID == Tried;
            row.Click(() => Try(look.FashionID == Tried ? 0 : look.FashionID));
        });
    }

    protected override void OnHidden() => Try(0);

    void Try(uint frame)
    {
        (OwnerWindow as EquipForgeUI)?.TryOn(frame);
        RefreshLater();
    }
}
