using System.Globalization;

namespace GameLogic;

/// <summary>A name and a value in the colour of a quality.</summary>
public sealed partial class EquipDesItem : UIWindowWidget
{
    public void Init(ResAttrImpactData? attr)
    {
        if (attr == null)
            return;
        var row = AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID((int)attr.DataType);
        Init(row?.AttrName ?? "", attr.Value, attr.AddType != (int)ActorAttrAddType.ABSOLUTE_VAL || row?.IsShowPercent is > 0, true);
    }

    public void Init(string name, double value, bool showPercent, bool isIntType) =>
        Init(
            name,
            showPercent
                ? value.ToString("P", CultureInfo.InvariantCulture)
                : value.ToString(isIntType ? "0" : "G15", CultureInfo.InvariantCulture)
        );

    public void Init(string name, string value)
    {
        m_textName.Set(name);
        m_textValue.Set(value);
    }

    public void SetColor(ColorQuality quality)
    {
        foreach (var label in (Text[])[m_textName, m_textValue])
            UICommonCfg.SetQualityColor(label, quality);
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

    static GetGoodsWayConfig Tasks =>
        new()
        {
            FuncID = (uint)FuncType.FUNC_TYPE_DAILY_TASK,
            WayName = UiCaptions.Translate("每日任务|Tasks"),
            Icon = "daily-tasks",
            EventType = Jump,
            ParameterList = [(uint)UiWindowIdEnum.SignInUI, (uint)SignInType.DailyTask],
        };
    static GetGoodsWayConfig Shop =>
        new()
        {
            FuncID = (uint)FuncType.FUNC_TYPE_MAIN_SHOP,
            WayName = UiCaptions.Translate("购买|Buy"),
            Icon = "shop",
            EventType = Buy,
        };

    /// <summary>What the tables name, a task of the day that pays in it, and the shop where it has it in stock.</summary>
    public static List<GetGoodsWayConfig> Of(uint item)
    {
        var cfg = ItemConfigMgr.Instance;
        List<GetGoodsWayConfig> ways =
        [
            .. cfg.GetGoodsWayIdList((int)item)
                .Select(cfg.GetGetGoodsWayConfig)
                .OfType<GetGoodsWayConfig>()
                .Where(way => way.EventType != Buy),
        ];
        if (
            BraveRoadDataMgr
                .Instance.GetDailyTaskCfgList()
                ?.Exists(task => task.TaskAward.BootyList.AwardItem.Any(award => ItemOf(award) == item)) == true
        )
            ways.Add(Tasks);
        if (ShopDataMgr.Instance.GetQuickBuyItemData(item) is { } offer && Game.Me?.Level >= offer.m_requiredLevel)
            ways.Add(Shop);
        return ways;
    }

    static uint ItemOf(CSBootyAwardItem award) =>
        award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS
            ? (uint)award.AwardItemID
            : ItemConfigMgr.Instance.GetItemIdByBootyItemType((BootyItemType)award.AwardItemType);

    /// <summary>Tells what is short, and shows where it comes from.</summary>
    public static void TellShort(uint item, string name)
    {
        if (Of(item).Count > 0)
            Ui.ShowItem(item);
        Ui.Tip(ID_LABEL_CURRENCY_NOT_ENOUGH, name);
    }

    public void Init(GetGoodsWayConfig way, uint itemId)
    {
        m_imgIcon.Set(way.Icon);
        m_textWay.Set(way.WayName);
        Click(() => OnItemClick(way, itemId));
    }

    static void OnItemClick(GetGoodsWayConfig way, uint itemId)
    {
        if (!Game.IsOpen((FuncType)way.FuncID, tip: true))
            return;
        if (way.EventType == Jump)
            UIJumpMsg.Instance.JumpUI(way.ParameterList);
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
