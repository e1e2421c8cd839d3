namespace GameLogic;

/// <summary>Souls that something has been fed, and how many more it takes.</summary>
public abstract partial class SoulPage(ResSoulType kind) : ChildPageBase
{
    protected virtual ResSoulType Kind => kind;

    /// <summary>What its rows share, above the button.</summary>
    internal virtual int Room => 250;

    protected override void RegisterEvent() => RefreshOn(ISoulLogic_Event.OnSoulDataChange, IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public override void Refresh() => m_rows.Fill(SoulCfgMgr.Instance.GetSoulBaseCfgs(Kind), (row, soul) =>
        {
            uint item = (uint)soul.ItemID;
            int fed = SoulSys.Instance.GetDataMgr().GetSoulUsedItemCnt(soul.SoulID);
            row.m_reward.InitItem(item, (int)Game.Have(item), BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            row.m_reward.Click(() => Ui.ShowItem(item));
            row.m_dot.Show(SoulSys.Instance.CheckSoulCanUp(soul));
            row.m_textName.Set(ItemConfigDataMgr.Instance.GetItemConfig(item)?.ItemName ?? "");
            row.m_attrs.Fill(soul.SoulAttrList.Where(attr => attr.DataType != 0), (words, attr) =>
                words.Set(AttrHelper.Data(attr.DataType, attr.AddType, attr.Value * fed))
            );
            row.m_progress.SetVale(fed, SoulSys.Instance.GetLimit(soul));
            row.Click(() =>
            {
                if (!Ui.Refuse(fed >= SoulSys.Instance.GetLimit(soul), ID_LABEL_MAX_LEVEL))
                    Ui.Spend(item, 1, 0, 0, () => SoulNetMsgMgr.Instance.SoulUseItemReq(soul.SoulID, 1));
            });
        });

    /// <summary>Who has nothing to feed is told where to find it.</summary>
    void OnClickUpAllBtn()
    {
        var souls = SoulCfgMgr.Instance.GetSoulBaseCfgs(Kind);
        if (souls.Exists(SoulSys.Instance.CheckSoulCanUp))
            SoulNetMsgMgr.Instance.SoulUseAllReq(Kind);
        else if (
            souls.Find(soul => SoulSys.Instance.GetDataMgr().GetSoulUsedItemCnt(soul.SoulID) < SoulSys.Instance.GetLimit(soul)) is
            { } hungry
        )
            Ui.Spend((uint)hungry.ItemID, 1, 0, 0, () => { });
        else
            Ui.Tip(ID_LABEL_MAX_LEVEL);
    }
}

public sealed partial class SoulRow : UIWindowWidget, IAmongOthers
{
    const int High = 80;
    const float Wide = 1.2f;

    void IAmongOthers.Count(int rows, bool snug) => this.Share(rows, High, m_goAll, ((SoulPage)Parent!).Room, Wide);
}

/// <summary>One attribute in words and numbers.</summary>
public sealed partial class AttrWords : UIWindowWidget
{
    public void Set(ResAttrImpactData attr)
    {
        var shown = AttrHelper.GetAttrDisplayInfo(attr);
        m_textName.Set(shown?.attrName ?? "");
        m_textValue.Set(shown?.strVal ?? "");
    }
}
