namespace GameLogic;

/// <summary>One attribute in words and numbers.</summary>
public sealed partial class HorseMainUISoulPageItemAttr : UIWindowWidget
{
    public void SetData(AttrDisplayInfo? info)
    {
        m_textAttrName.Set(info?.attrName ?? "");
        m_textAttrVal.Set(info?.strVal ?? "");
    }

    public void SetData(ResAttrImpactData attr) => SetData(AttrHelper.GetAttrDisplayInfo(attr));
}

/// <summary>Souls that the mount, or something else, has been fed, and how many more it takes.</summary>
public partial class HorseMainUISoulPage : ChildPageBase
{
    protected virtual ResSoulType Kind => ResSoulType.SOUL_RES_HORSE;

    static SoulNetMsgMgr Net => SoulNetMsgMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ISoulLogic_Event.OnSoulDataChange, IHorseLogic_Event.OnHorseDataChange, IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public override void Refresh() => m_rows.Fill(SoulCfgMgr.Instance.GetSoulBaseCfgs(Kind), (row, soul) =>
    {
        uint item = (uint)soul.ItemID;
        int fed = SoulSys.Instance.GetDataMgr().GetSoulUsedItemCnt(soul.SoulID);
        row.m_reward.InitItem(item, (int)Ui.Have(item), BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        row.m_reward.Click(() => Ui.ShowItem(item));
        row.m_dot.Show(SoulSys.Instance.CheckSoulCanUp(soul));
        row.m_textName.Set(ItemConfigDataMgr.Instance.GetItemConfig(item)?.ItemName ?? "");
        row.m_attrs.Fill(soul.SoulAttrList.Where(attr => attr.DataType != 0), (cell, attr) => cell.SetData(AttrHelper.Data(attr.DataType, attr.AddType, attr.Value * fed)));
        row.m_progress.SetVale(fed, SoulSys.Instance.GetLimit(soul));
        row.Click(() => Feed(soul.SoulID, item));
    });

    static void Feed(int soul, uint item)
    {
        if (ActorHelper.CheckItemEnough(item, 1, true, false)) Net.SoulUseItemReq(soul, 1);
        else if (ShopDataMgr.Instance.ShopItemSoldOut((int)item)) Ui.ShowItem(item);
        else Ui.Tip(ID_TIPS_HORSE_NOT_ENOUGH_ITEM);
    }

    void OnClickUpAllBtn() => Net.SoulUseAllReq(Kind);
}
