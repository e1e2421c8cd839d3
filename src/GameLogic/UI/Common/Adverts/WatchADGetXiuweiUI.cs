namespace GameLogic;

/// <summary>Cultivation for the hunt, in return for an advert.</summary>
public sealed partial class WatchADGetXiuweiUI : PanelWindow
{
    const AdType Kind = AdType.AD_TYPE_HUNT;

    public override Button? MainButton => m_btnAD;

    protected override void RegisterEvent() => On(IADLogic_Event.OnADDataChange, Init);

    public void Init()
    {
        if (AdDataMgr.Instance.GetAdConfigDataEntry(Kind) is not { } config)
        {
            Close();
            return;
        }
        uint item = ItemConfigMgr.Instance.GetItemIdByCurrencyType(CurrencyType.CURRENCY_HUNT_EXP);
        m_rewardItem.InitItem(BootyHelper.GetBaseShowData(item, 1, BootyItemType.BOOTY_ITEM_TYPE_GOODS), false, isShowNum: false);
        m_rewardItem.SetDefalutCB(item);
        m_textAward.Set(ID_LABEL_AD_XIUWEI, config.BootyParam[0]);
        m_textLeftCnt.Set(ID_LABEL_AD_LEFT_TIME_TODAY, config.DailyMaxWatchNum - (AdDataMgr.Instance.GetAdData(Kind)?.DailyWatchNum ?? 0));
    }

    void OnClickADBtn() => Adverts.Watch(Kind);
}
