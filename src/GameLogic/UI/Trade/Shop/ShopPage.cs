using static GameLogic.ShopGroupType;

namespace GameLogic;

/// <summary>Everything that is for sale, one kind below the other.</summary>
public sealed partial class ShopPage : HomeChildPage
{
    readonly Dictionary<ShopGroupType, List<ShopGroupItemBase>> m_dicAllGroup = new()
    {
        [TYPE_GIFT_BAG] = [],
        [TYPE_BOX] = [],
        [TYPE_DIAMOND] = [],
        [TYPE_GOLD] = [],
    };

    GameTimer? m_onceGameTimer;
    ShopGroupType m_targetType;

    static ShopDataMgr Goods => ShopDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IShopLogicEvent_Event.OnShopDataChange,
            IShopLogicEvent_Event.OnBuyBoxSrvDataChange,
            IShopLogicEvent_Event.OnChargeDataChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ICommUI_Event.UpdataGuaJiData,
            ICommUI_Event.OnActivityOpenChg
        );

    public override void OnCenterOn(bool isSelf)
    {
        if (!isSelf)
            return;
        MakeDataDirty();
    }

    /// <summary>Scrolls there as soon as the goods are known.</summary>
    public void CenterOn(ShopGroupType targetGroupType)
    {
        if (targetGroupType != TYPE_NONE)
            m_targetType = targetGroupType;
        MakeDataDirty();
    }

    /// <summary>One question to the server, however often it is asked for in a frame.</summary>
    void MakeDataDirty() => m_onceGameTimer ??= GameTimerMgr.Instance.CreateOnceFrameTimer("ShopPageOnce.", () =>
        {
            m_onceGameTimer = null;
            Goods.UpdateDataFromSrv();
        });

    protected override void OnCreate()
    {
        new Who(3221).Stand(m_keeper, 96, 96, Who.ToTheRight);
        m_textHello.Set(
            UiCaptions.Translate("随便看，看一眼不收钱。\n看两眼，就当是熟客了。|Looking is free.\nLook twice, and you are a regular.")
        );
    }

    void OnClickVouchersBtn() => GameEvent.Get<IShopUI>().ShowQuickBuyUI(false);

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_onceGameTimer);

    public override void Refresh()
    {
        if (Game.Me is not { } me)
            return;
        Fill<ShopGroupGiftBagUI, GiftBagData>(TYPE_GIFT_BAG, Goods.GetCurGiftBagDatas(), (group, gift) => group.UpdateUI(gift));
        if (Goods.IsBoxSystemOpen())
            FillOne<ShopGroupBoxUI, BuyBoxConfig>(TYPE_BOX, ShopConfigMgr.Instance.GetAllBoxConfigsByLv(me.Level), (group, boxes) =>
                group.UpdateUI(boxes)
            );
        FillOne<ShopGroupDiamondUI, DiamondGoodsData>(TYPE_DIAMOND, Goods.GetCurDiamondGoodsDatas(), (group, _) => group.RefreshLater());
        Fill<ShopGroupGoldUI, int>(TYPE_GOLD, [0], (group, _) => group.RefreshLater());
        m_btnVouchers.Show(Game.IsOpen(ActivityType.ACTIVITY_TYPE_COUPON));
        m_imgVoucher.Set(ShopCards.VoucherIcon);
        m_textVouchers.Set(Game.Have(ShopCards.Voucher));
        Sort();
        JustCenterOnChild(m_targetType);
        m_targetType = TYPE_NONE;
    }

    /// <summary>Groups that are too many are kept for later.</summary>
    void Fill<G, D>(ShopGroupType type, IReadOnlyList<D> items, Action<G, D> fill)
        where G : ShopGroupItemBase, new()
    {
        var groups = m_dicAllGroup[type];
        for (int i = groups.Count; i < items.Count; i++)
            if (CreateWidgetByType<G>(m_rectGroupRoot) is { } made)
                groups.Add(made);
        for (int i = 0; i < groups.Count; i++)
        {
            groups[i].Show(i < items.Count);
            if (i < items.Count)
                fill((G)groups[i], items[i]);
        }
    }

    void FillOne<G, D>(ShopGroupType type, List<D> goods, Action<G, List<D>> fill)
        where G : ShopGroupItemBase, new() => Fill(type, goods.Count == 0 ? [] : new[] { goods }, fill);

    void Sort()
    {
        int at = 0;
        for (var type = TYPE_GIFT_BAG; type < TYPE_MAX; type++)
            foreach (var group in m_dicAllGroup[type])
                group.Root.Index = at++;
        Engine.Layout.Now(Root);
    }

    void JustCenterOnChild(ShopGroupType type)
    {
        if (type == TYPE_NONE || m_dicAllGroup[type] is not [{ Visible: true }, ..] || m_scrollItem.Content is not { } content)
            return;
        float above = m_dicAllGroup
            .Where(groups => groups.Key < type)
            .SelectMany(groups => groups.Value)
            .Where(group => group.Visible)
            .Sum(group => group.Root.Rect.H + Gap);
        float range = Math.Max(0, content.Rect.H - m_scrollItem.Node.Rect.H);
        m_scrollItem.Stop();
        content.Anchored = new(content.Anchored.X, Math.Min(above, range));
    }

    /// <summary>Between the groups, as the layout has it.</summary>
    float Gap => m_rectGroupRoot.Get<UiBox>()!.Style.Gap;
}
