namespace GameLogic;

/// <summary>Fashions of a kind that is worn alone, a mount's or wings'; a tap tries one on.</summary>
public abstract partial class LooksPage(FashionType kind) : ChildPageBase
{
    uint m_tried;

    protected override void RegisterEvent()
    {
        RefreshOn(IFashionUI_Event.UpdateFashionData, IActorLogicEvent_Event.OnMainPlayerEquipChange);
        // what has just been put on is seen, not what was tried on before
        On(IFashionUI_Event.WearFashionSuccessResult, id =>
        {
            if (ItemConfigMgr.Instance.GetFashionConfig(id)?.FashionType == (byte)kind)
                Try(0);
        });
        On(IFashionUI_Event.UnWearFashionSuccessResult, id =>
        {
            if (id == m_tried)
                Try(0);
        });
    }

    protected override void OnVisible() => Try(m_tried);

    /// <summary>In the wardrobe the next page adds to what was tried on here.</summary>
    protected override void OnHidden()
    {
        if (OwnerWindow is not FashionUI)
            Try(0);
    }

    public override void Refresh()
    {
        List<FashionInfo> looks = [.. Game.Me?.FashionData.GetFashionInfosByFashionType(kind).Where(IsListed) ?? []];
        Game.Me?.FashionData.SortFashionList(looks);
        m_rows.Fill(looks, (row, look) =>
        {
            row.Set(look, Gives(look));
            row.Selected = m_tried == look.FashionID;
            row.Click(() => Try(m_tried == look.FashionID ? 0 : look.FashionID));
        });
    }

    /// <summary>What it adds to its wearer.</summary>
    protected virtual IEnumerable<ResAttrImpactData> Gives(FashionInfo look) => LookRow.Gives(look);

    static bool IsListed(FashionInfo look) =>
        look.FashionCfgData is { } cfg
        && (
            cfg.ShowType == 0
            || look.IsActive
            || look.IsWearing
            || look.CanActive()
            || ActorHelper.GetItemNum((uint)(cfg.ActiveData?.ConditionParam1 ?? 0)) > 0
        );

    void Try(uint look)
    {
        m_tried = look;
        (OwnerWindow as GrowthWindow)?.TryOn(look);
        RefreshLater();
    }
}

/// <summary>One fashion: worn, owned, or what it takes to own it.</summary>
public sealed partial class LookRow : UIWindowWidget, IAmongOthers
{
    const int High = 112;
    const float Large = 1.25f,
        TwoAttributes = 1.1f; // beside each other they take the whole width

    static readonly Color s_enough = UICommonCfg.ParseColor("fffef4"),
        s_short = UICommonCfg.ParseColor("ffb0a0");

    FashionInfo? m_look;

    int m_rows;

    static FashionNetMgr Requests => FashionNetMgr.Instance;

    void IAmongOthers.Count(int rows, bool snug) => m_rows = rows;

    internal static IEnumerable<ResAttrImpactData> Gives(FashionInfo look) =>
        look.FashionCfgData?.ImpactData?.Where(attr => attr.DataType != 0) ?? [];

    /// <param name="gives">What it adds, if that is more than its table says.</param>
    internal void Set(FashionInfo look, IEnumerable<ResAttrImpactData>? gives = null)
    {
        m_look = look;
        if (look.FashionCfgData is not { } cfg)
            return;
        var quality = (ColorQuality)cfg.FashionQuality;
        m_imgIcon.Set(cfg.FashionIcon);
        m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(quality));
        SetEffect(m_imgQuality.Node, UICommonCfg.CheckCreateQualityEffect(quality) ? UICommonCfg.GetCommonEffectIDByQuality(quality) : 0);
        m_textName.Set(cfg.FashionName);
        UICommonCfg.SetFashionStar((int)look.FashionStar, look.MostStars, m_stars, 0);
        m_stars.Show(look.IsCanUpStarType());
        m_attrs.Fill(look.FashionActiveType == FashionActiveType.UnrealActiveType ? [] : gives ?? Gives(look), (words, attr) =>
            words.Set(attr)
        );
        this.Share(m_rows, High, m_goAll, most: m_attrs.Count > 1 ? TwoAttributes : Large);

        bool can = look.CanActive();
        m_btnWear.Show(look.IsActive);
        m_btnWear.SetLabel(UiCaptions.Translate(look.IsWearing ? "卸下|Take off" : "使用|Use"));
        m_btnUpStar.Show(look.IsActive && look.IsCanUpStarType() && !look.IsMaxStar());
        m_starDot.Show(look.IsCanUpStar());
        m_btnActive.Show(!look.IsActive && can);
        m_activeDot.Show(Game.Me?.FashionData.CheckCanActiveByGood(look) == true);
        var (money, sum) = look.Price;
        m_goPrice.Show(sum > 0);
        m_btnActive.SetLabel(sum > 0 ? "" : UiCaptions.Translate("激活|Activate"));
        m_imgMoney.Set(sum > 0 ? UICommonCfg.GetCurrencyIconName(money) : "");
        m_textPrice.Set(sum);
        m_textPrice.Color = Game.Me?.GetMoney(money) >= sum ? s_enough : s_short;
        m_btnSource.Show(!look.IsActive && !can);
        m_textTips.SetOrHide(
            look.FashionActiveType == FashionActiveType.PvpAwardType ? Lent(look)
            : look.IsActive && m_rows > 1 ? null
            : !look.IsActive && !(can && sum > 0) && Price(cfg) is { } price ? price // else the button says it
            : cfg.Description
        );
    }

    /// <summary>What the look goes round.</summary>
    internal void SetPiece(string icon)
    {
        m_imgPiece.Show(true);
        m_imgPiece.Set(icon);
    }

    /// <summary>The prize of a season, and for how many days.</summary>
    static string? Lent(FashionInfo look)
    {
        long left = look.IsActive ? (long)look.FashionEndTime - (long)TimeUtil.GetServerSeconds() : look.FashionCfgData!.FashionDuration;
        string? days = left > 0 ? Ui.GetText(ID_TIPS_FASHION_PVP_AWARD_DESC, left / TimeUtil.DaySeconds) : null;
        return look.IsActive ? days : $"{look.FashionCfgData!.Description}\n{days}";
    }

    /// <summary>What activating it takes.</summary>
    internal static string? Price(FashionConfigData cfg) =>
        cfg.ActiveData is not { } need
            ? null
            : cfg.FashionActiveType switch
            {
                FashionActiveType.GoodActiveType when ItemConfigDataMgr.Instance.GetItemConfig((uint)need.ConditionParam1) is { } item =>
                    $"{item.ItemName} {Game.Have(item.ItemID)}/{Math.Max(1, need.ConditionParam2)}",
                FashionActiveType.MoneyActiveType =>
                    $"{UICommonCfg.GetCurrencyName((CurrencyType)need.ConditionParam2)} {need.ConditionParam3}",
                _ => null,
            };

    void OnClickWearBtn()
    {
        if (m_look is not { } look)
            return;
        if (look.IsWearing)
            Requests.UnWearFashionReq(look.FashionID);
        else
            Requests.WearFashionReq(look.FashionID);
    }

    /// <summary>All about it, and where that is found which it takes.</summary>
    void OnClickSourceBtn() => Ui.Open<FashionItemTipsUI>(window => window.Init(m_look == null ? null : Preview.Of(m_look)));

    void OnClickUpStarBtn() => GameEvent.Get<IFashionUI>().ShowFashionUpStarUI(m_look?.FashionID ?? 0);

    void OnClickActiveBtn()
    {
        if (m_look != null)
            Activate(m_look);
    }

    /// <summary>What costs money is asked for first.</summary>
    internal static void Activate(FashionInfo look)
    {
        var (money, sum) = look.Price;
        if (sum > 0)
            Ui.ConfirmPurchase(look.FashionCfgData?.FashionName ?? "", money, sum, () => Ui.Spend(0, 0, money, sum, Ask));
        else
            Ask();

        void Ask() => Requests.ActiveFashionReq(look.FashionID);
    }
}
