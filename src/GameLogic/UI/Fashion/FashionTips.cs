using static GameLogic.UiCaptions;
using static ResDef.GoodsFuncType;

namespace GameLogic;

/// <summary>Who or what is seen, what it is called, what it gives.</summary>
/// <param name="Owned">There is nothing to activate any more.</param>
sealed record Preview(Who Who, string Kind, string Name, IEnumerable<ResAttrImpactData> Gives, bool Owned, Action Activate)
{
    /// <summary>In the size that its table names.</summary>
    static Who Figure(uint model) => new(model, ModelConfigMgr.Instance.GetModelConfig(model)?.UIScale ?? 1);

    public static Who Wearing(uint fashion) => (FashionType)(ItemConfigMgr.Instance.GetFashionConfig(fashion)?.FashionType ?? 0) switch
    {
        FashionType.ClothFashionType => new(Cloth: fashion),
        FashionType.WingFashionType => Figure(WingCfgMgr.Instance.GetWingModelCfgByFashionID(fashion)),
        FashionType.HorseFashionType => Figure(HorseCfgMgr.Instance.GetHorseFashionExCfg(fashion)?.ModelID ?? 0),
        FashionType.WeaponFashionSwordType or FashionType.WeaponFashionBowType or FashionType.WeaponFashionFanType or FashionType.WeaponFashionFlyCutterType => new(Weapon: fashion),
        _ => new(),
    };

    /// <summary>null: it has no figure.</summary>
    public static Preview? Of(GoodsInfo info)
    {
        if (Ui.Me is not { } me || info.ConfigData?.GoodsConfig is not { } goods) return null;
        if (goods.ActiveFashionID != 0 && me.FashionData.GetFashionInfoByFashionId(goods.ActiveFashionID) is { FashionCfgData: { } cfg } look)
            return new(Wearing(look.FashionID), cfg.FashionConfig?.FashionTypeName ?? "", cfg.FashionName, LookRow.Gives(look), look.IsActive, () => FashionNetMgr.Instance.ActiveFashionReq(look.FashionID));
        uint id = (uint)goods.Func.ArrFuncParam.FirstOrDefault();
        switch ((GoodsFuncType)goods.Func.FuncValue)
        {
            case GOODS_FUNCTYPE_FABAO when me.FaBaoData.GetFaBaoInfo(id) is { GetFaBaoBaseConfig: { } row } treasure:
                return new(Figure(row.ModelID), Translate("法宝|Magic treasure"), row.FaBaoName, treasure.GetFaBaoLevelConfig?.AttrList ?? [], treasure.IsActive, () => FaBaoNetMgr.Instance.ActivateFaBaoReq(id));
            case GOODS_FUNCTYPE_BIANSHEN when me.BianShenData.GetBianShenInfo(id) is { GetBianShenBaseConfig: { } row } form:
                return new(Figure(row.ModelID), Translate("化形|Transformation"), row.BianShenName, form.GetBianShenLevelConfig?.AttrList ?? [], form.IsActive, () => BianShenNetMgr.Instance.ActivateBianShenReq(id));
            default: return null;
        }
    }
}

/// <summary>Something wearable, seen on the hero before he owns it.</summary>
public sealed partial class FashionItemTipsUI() : OfferWindow(Mood.Moonrise)
{
    Preview? m_shown;
    GoodsInfo? m_goods;

    protected override Who Who => m_shown?.Who ?? new();

    public void Init(GoodsInfo goods)
    {
        (m_goods, m_shown) = (goods, Preview.Of(goods));
        if (m_shown == null) Close();
        else RefreshLater();
    }

    public override void Refresh()
    {
        if (m_shown is not { } shown || m_goods is not { } goods) return;
        base.Refresh();
        m_textTime.Node.Parent?.Show(false);
        m_textTitle.Set(shown.Name);
        m_textKind.Set(shown.Kind);
        m_textHave.Set(Ui.Have(goods.ItemID));
        m_textDesc.Set(goods.ConfigData?.GoodsConfig?.Desc ?? "");
        m_attrs.Fill(shown.Gives.Where(attr => attr.DataType != 0), (words, attr) => words.Set(attr));
        m_goWays.Fill(ItemConfigMgr.Instance.GetGoodsWayIdList((int)goods.ItemID).Select(ItemConfigMgr.Instance.GetGetGoodsWayConfig).OfType<GetGoodsWayConfig>(), (row, way) => row.Init(way, goods.ItemID));
        m_btnUse.Show(!shown.Owned && Ui.Have(goods.ItemID) > 0);
    }

    void OnClickUseBtn()
    {
        m_shown?.Activate();
        Dismiss();
    }
}

/// <summary>A new look, worn for the first time.</summary>
public sealed partial class FashionActiveUI() : OfferWindow(Mood.Sunrise)
{
    uint m_id;

    protected override Who Who => Preview.Wearing(m_id);

    public void Init(uint id)
    {
        m_id = id;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Ui.Me?.FashionData.GetFashionInfoByFashionId(m_id) is not { FashionCfgData: { } cfg } look) return;
        base.Refresh();
        m_textTime.Node.Parent?.Show(false);
        m_textActiveName.Set(cfg.FashionName);
        m_attrs.Fill(LookRow.Gives(look), (words, attr) => words.Set(attr));
        m_btnWear.Show(!look.IsWearing);
    }

    void OnClickWearBtn()
    {
        FashionNetMgr.Instance.WearFashionReq(m_id);
        Dismiss();
    }
}

public sealed class FashionUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ICommUI_Event.ShowFashionYuanFenUI, () => Ui.Open<FashionYuanFenUI>());
        On(IFashionUI_Event.ShowFashionActiveUI, id => Ui.Open<FashionActiveUI>(window => window.Init(id)));
        On(IFashionUI_Event.ShowFashionUpStarUI, id =>
        {
            if (id != 0) Ui.Open<FashionUpStarUI>(window => window.Init(id));
        });
        On(IFashionUI_Event.ShowFashionTipsUI, (goods, count, fromBag) => Ui.Open<FashionItemTipsUI>(window => window.Init(goods)));
    }
}
