namespace GameLogic;

/// <summary>Other looks for the mount; a tap tries one on.</summary>
public sealed partial class HorseMainUIFashionPage : ChildPageBase
{
    uint m_tried;

    protected override void RegisterEvent() => RefreshOn(IFashionUI_Event.UpdateFashionData, IActorLogicEvent_Event.OnMainPlayerEquipChange);
    protected override void OnHidden() => Try(0);

    public override void Refresh() => m_rows.Fill(Ui.Me?.FashionData.GetFashionInfosByFashionType(FashionType.HorseFashionType).Where(IsListed)
        .OrderBy(look => (!look.IsActive, !look.CanActive(), look.FashionCfgData?.FashionQuality ?? 0, look.FashionID)), (row, look) =>
    {
        row.UpdateUI(look);
        row.SetSelectState(m_tried == look.FashionID);
        row.Click(() => Try(m_tried == look.FashionID ? 0 : look.FashionID));
    });

    static bool IsListed(FashionInfo look) => look.FashionCfgData is { } cfg
        && (cfg.ShowType == 0 || look.IsActive || look.IsWearing || look.CanActive() || ActorHelper.GetItemNum((uint)(cfg.ActiveData?.ConditionParam1 ?? 0)) > 0);

    void Try(uint look)
    {
        m_tried = look;
        (OwnerWindow as HorseMainUI)?.TryOnFashion(look);
        RefreshLater();
    }
}

/// <summary>One fashion of a kind that is worn alone: a mount's or a wing's.</summary>
public sealed partial class HorseMainUIFashionPageItem : UIWindowWidget
{
    const int MostStars = 5;

    public uint FashionId { get; private set; }

    static FashionNetMgr Net => FashionNetMgr.Instance;

    public void SetSelectState(bool selected) => Selected = selected;

    public void UpdateUI(FashionInfo? look)
    {
        if (look?.FashionCfgData is not { } cfg) return;
        FashionId = look.FashionID;
        var quality = (ColorQuality)cfg.FashionQuality;
        m_imgIcon.Set(cfg.FashionIcon);
        m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(quality));
        SetEffect(m_imgQuality.Node, UICommonCfg.CheckCreateQualityEffect(quality) ? UICommonCfg.GetCommonEffectIDByQuality(quality) : 0);
        m_textName.Set(cfg.FashionName);
        UICommonCfg.SetFashionStar((int)look.FashionStar, MostStars, m_stars, 0);
        m_attrs.Fill(cfg.ImpactData?.Where(attr => attr.DataType != 0), (cell, attr) => cell.SetData(attr));
        m_speed.SetData(new AttrDisplayInfo { attrName = AttrDataConfigMgr.Instance.GetAttributeNameByAttrId((int)ActorAttrDataType.MoveSpeed), strVal = HorseMainUIBaseInfoPage.Percent(cfg.FashionUpQualityConfig?.AddSpeed ?? 0) });

        bool can = look.CanActive();
        m_btnRideOn.Show(look is { IsActive: true, IsWearing: false });
        m_btnRideOff.Show(look is { IsActive: true, IsWearing: true });
        m_btnUpStar.Show(look.IsActive && look.IsCanUpStarType() && !look.IsMaxStar());
        m_starDot.Show(look.IsCanUpStar());
        m_btnActive.Show(!look.IsActive && can);
        m_textTips.SetOrHide(look.IsActive || can ? null : cfg.Description);
    }

    void OnClickRideOnBtn() => Net.WearFashionReq(FashionId);
    void OnClickRideOffBtn() => Net.UnWearFashionReq(FashionId);
    void OnClickUpStarBtn() => GameEvent.Get<IFashionUI>().ShowFashionUpStarUI(FashionId);

    void OnClickActiveBtn()
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundPopFashionActiveUI);
        Net.ActiveFashionReq(FashionId);
    }
}
