using System.Globalization;

namespace GameLogic;

/// <summary>A name and a value in the colour of a quality.</summary>
public sealed partial class EquipDesItem : UIWindowWidget
{
    public void Init(ResAttrImpactData? attr)
    {
        if (attr == null) return;
        var row = AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID((int)attr.DataType);
        Init(row?.AttrName ?? "", attr.Value, attr.AddType != 1 || row?.IsShowPercent is > 0, true);
    }

    public void Init(string name, double value, bool showPercent, bool isIntType)
        => Init(name, showPercent ? value.ToString("P", CultureInfo.InvariantCulture) : value.ToString(isIntType ? "0" : "G15", CultureInfo.InvariantCulture));

    public void Init(string name, string value)
    {
        m_textName.Set(name);
        m_textValue.Set(value);
    }

    public void SetColor(ColorQuality quality)
    {
        foreach (var label in (Text[])[m_textName, m_textValue]) UICommonCfg.SetQualityColor(label, quality);
    }
}

/// <summary>A line about an attribute.</summary>
public sealed partial class EquipProperty : UIWindowWidget
{
    public void ShowProperty(string text) => m_textProperty.Set(text);
    public void SetColor(Color color) => m_textProperty.Color = color;
}

/// <summary>The cell at the head of a tip.</summary>
public sealed partial class PropertyEquipItem : UIWindowWidget
{
    public void Init(GoodsInfo info)
    {
        m_equipItem.RefreshData(info);
        m_equipItem.ShowType(EquipItemShowType.Tips);
        m_goHasEquip.Show(false);
    }

    public void SetTextNumState(bool shown) => m_equipItem.SetTextNumState(shown);
    public void SetLockState(bool locked) => m_equipItem.SetLockState(locked);
}

/// <summary>Where an item comes from; a tap leads there.</summary>
public sealed partial class GeGoodsWayItem : UIWindowWidget
{
    const int Jump = 1;
    public const int Buy = 2;

    /// <summary>The way to everything that the shop has in stock.</summary>
    public static GetGoodsWayConfig Shop => new() { FuncID = (uint)FuncType.FUNC_TYPE_MAIN_SHOP, WayName = UiCaptions.Translate("购买|Buy"), Icon = "shop", EventType = Buy };

    public void Init(GetGoodsWayConfig way, uint itemId)
    {
        m_imgIcon.Set(way.Icon);
        m_textWay.Set(way.WayName);
        Click(() => OnItemClick(way, itemId));
    }

    static void OnItemClick(GetGoodsWayConfig way, uint itemId)
    {
        if (!Ui.IsOpen((FuncType)way.FuncID, tip: true)) return;
        if (way.EventType == Jump) UIJumpMsg.Instance.JumpUI(way.ParameterList);
        else if (way.EventType == Buy && ShopDataMgr.Instance.GetQuickBuyItemData(itemId) is { } offer)
        {
            GameEvent.Get<IShopUI>().ShowShopNewBuyGoddsUIById((int)itemId, (int)offer.m_limitCnt, 1);
            Ui.Close<EquipPropertyTipsUI>();
        }
    }
}

/// <summary>What taking something apart brings.</summary>
public sealed partial class EquipDecomposeItem : UIWindowWidget
{
    public void Init(string icon, int num, int returnNum, string returnText, bool isTipUI)
    {
        m_imgIcon.Set(icon);
        m_textNum.Set(TextConfigMgr.Instance.GetThousandFormatStr((ulong)num));
        m_textReturn.SetOrHide(isTipUI && returnNum > 0 ? returnText : null);
    }
}
