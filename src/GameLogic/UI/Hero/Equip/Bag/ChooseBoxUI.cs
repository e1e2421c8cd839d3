namespace GameLogic;

/// <summary>A box that gives what the player picks from it.</summary>
public sealed partial class ChooseBoxUI() : StallWindow(Mood.Sunrise, new(5833))
{
    List<BootyConfig> m_holds = [];
    GoodsInfo? m_goodsInfo;

    public override Button? MainButton => m_btnOK;

    public void Init(GoodsInfo itemData, int bootyId)
    {
        (m_goodsInfo, m_holds) = (itemData, BootyConfigMgr.Instance.GetBootyConfigByBootyID(bootyId) ?? []);
        SetTitle(Ui.GetText(ID_LABEL_CHOOSE_BOX_FASHION));
        Say(UiCaptions.Translate("一只手进去。\n一只手出来。|One hand goes in.\nOne hand comes out."));
        m_count.Set(1, (int)Math.Max(1, itemData.ItemNum), 1);
        RefreshLater();
    }

    public override void Refresh()
    {
        m_items.Fill(m_holds, (item, row) =>
        {
            if (BootyHelper.GetBaseShowData(row) is not { } shown)
                return;
            item.m_card.Set(shown);
            item.m_btnInfo.Click(() => EquipItem.ClickItemFunc(row, null, 0, true, false));
            item.m_textTip.Set(
                ItemConfigMgr.Instance.GetGoodsConfig(shown.ItemId) is { ActiveFashionID: not 0 and var look }
                && Game.Me?.FashionData?.GetFashionInfoByFashionId(look) is { IsActive: true }
                    ? Ui.GetText(ID_LABEL_CHOOSE_BOX_FASHION_ACTIVE_TIP)
                    : ""
            );
        });
        m_items.OnChoose(_ => { });
    }

    void OnClickOKBtn()
    {
        if (
            Ui.Refuse(m_items.Chosen < 0, ID_LABEL_CHOOSE_BOX_CHOOSE_USE_BOX)
            || m_goodsInfo is not { } box
            || BootyHelper.GetBaseShowData(m_holds[m_items.Chosen]) is not { } picked
        )
            return;
        ShopNetMsgMgr.Instance.ItemUseReq(box.ItemGID, (uint)m_count.Value, box.ItemID, 1, [picked.ItemId]);
        Close();
    }
}
