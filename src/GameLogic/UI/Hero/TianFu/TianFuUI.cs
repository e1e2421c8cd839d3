namespace GameLogic;

public enum TianFuPageType
{
    QiYuanType = 1,
    TianFuType = 2,
}

public sealed class TianFuUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ITianFuUI_Event.ShowTianFuUI, () => Ui.Open<TianFuUI>(wait: true));
        On(ITianFuUI_Event.ShowTianFuTipsUI, info => Ui.Open<TianFuTipsUI>(w => w.Init(info)));
        On(ITianFuUI_Event.CloseTianFuTipsUI, Ui.Close<TianFuTipsUI>);
        On(ITianFuUI_Event.ShowTianFuSelectEquipUI, pos => Ui.Open<TianFuSelectEquipUI>(w => w.Init(pos)));
        On(ICommUI_Event.ShowPropertyDetailUI, (type, _) =>
        {
            if (type == EquipPropertyDetailUIType.tianfu)
                Ui.Open<EquipPropertyDetailUI>(w => w.Fill(TianFuDataMgr.Instance.GetEquipFight(), TianFuDataMgr.Instance.GetEquipAttrs()));
        });
    }
}

/// <summary>The tree of favours: below it one meets people, in it hangs what came of it.</summary>
public sealed partial class TianFuUI() : SceneWindow(Mood.Fates, Counters)
{
    const int Counters =
        1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_DIAMOND
        | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_QIYUAN_ZHENQI
        | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_QIHUN_ZHENQI;

    const uint Qi = 202403;
    const float FlightTime = 0.6f;

    Tween? m_flight;

    static TianFuDataMgr Data => TianFuDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(
            ITianFuUI_Event.UpdateTianFuData,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange
        );
        On(IActorLogicEvent_Event.OnMainPlayerQiYuanZhenQiChange, (had, has) =>
            Fly(TopDisplayItemType.TOP_DIS_ITEM_TYPE_QIYUAN_ZHENQI, has > had)
        );
        On(IActorLogicEvent_Event.OnMainPlayerQiHunZhenQiChange, (had, has) =>
            Fly(TopDisplayItemType.TOP_DIS_ITEM_TYPE_QIHUN_ZHENQI, has > had)
        );
    }

    /// <summary>True qi has no window of its own: a light runs to its counter, or out of it when it is spent.</summary>
    void Fly(TopDisplayItemType counter, bool comes)
    {
        var (here, there) = (m_goPages.Position, m_counters.GetItemPosByType(counter));
        var (from, to) = comes ? (here, there) : (there, here);
        SetEffect(m_tfQi, 0u);
        SetEffect(m_tfQi, Qi);
        m_flight?.Stop();
        m_flight = Tween.Run(m_tfQi, FlightTime, t => m_tfQi.Position = Vector3.Lerp(from, to, t)).Ease(Engine.Ease.InOutQuad).Real();
    }

    protected override void OnCreate()
    {
        SetRule(ID_LABEL_TIANFU_QIYUAN_RULE);
        SetTabs(
            m_goPages,
            (int)TianFuPageType.QiYuanType,
            new Tab<QiYuanPageUI>((int)TianFuPageType.QiYuanType, ID_LABEL_TIANFU_QIYUAN_NAME, Red: Data.CheckQiYuanPageRed, Icon: "omen"),
            new Tab<TianFuPageUI>((int)TianFuPageType.TianFuType, ID_LABEL_TIANFU_NAME, Red: Data.CheckQiHunPageRed, Icon: "talent-tree")
        );
    }

    public override void Refresh() => Pages!.RefreshDots();

    protected override void OnDestroy()
    {
        Data.ClearRecordTianFuInfo();
        Data.CurChooseQuality = ColorQuality.COLOR_NONE;
    }
}
