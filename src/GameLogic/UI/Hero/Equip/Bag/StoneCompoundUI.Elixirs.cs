namespace GameLogic;

// Elixirs are made of herbs, not of each other: the places show what goes in.
public sealed partial class StoneCompoundUI
{
    uint m_elixir;
    bool m_stews;

    void DrawElixirs()
    {
        var all = DanYaoDataMgr.Stewed;
        var chosen = all.Find(row => row.DanYaoItemID == m_elixir) ?? all.MaxBy(DanYaoDataMgr.CanStew);
        m_elixir = chosen?.DanYaoItemID ?? 0;
        m_goods.FillPlaces(
            all,
            (cell, row, _) =>
            {
                cell.m_equipItem.Show(true);
                cell.m_equipItem.RefreshDataByItemId(row.DanYaoItemID, 0, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
                cell.m_equipItem.SetTextNumString("");
                cell.m_equipItem.SetGray(false);
                cell.Selected = row == chosen;
                cell.m_goCan.Show(DanYaoDataMgr.CanStew(row) > 0);
                cell.Click(() =>
                {
                    m_elixir = row.DanYaoItemID;
                    RefreshLater();
                });
                cell.Hold(held =>
                {
                    if (held)
                        Ui.ShowItem(row.DanYaoItemID);
                });
            },
            Free
        );
        m_slots.Fill(chosen?.DanYaoComposeItemList.Where(herb => herb.ItemID != 0), (slot, herb) =>
        {
            slot.m_cell.Show(true); // an empty place for stones hides it
            slot.m_cell.RefreshDataByItemId(herb.ItemID, 0, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            slot.m_cell.SetTextNumString($"{Game.Have(herb.ItemID)}/{herb.ItemCnt}");
            slot.m_imgEmpty.Show(false);
            slot.Click(() => Ui.ShowItem(herb.ItemID));
        });
        var goods = ItemConfigDataMgr.Instance.GetItemConfig(m_elixir);
        ShowResult(m_elixir, goods?.Desc ?? "");
        m_btnCompound2.Show(true);
        m_dot.Show(chosen != null && DanYaoDataMgr.CanStew(chosen) > 0);
    }

    void Stew(int most)
    {
        if (DanYaoConfigMgr.Instance.GetDanYaoCfg(m_elixir) is { } row)
            m_stews = DanYaoNetMgr.Instance.Stew(row, most);
    }

    void OnStewed(CSBootyAwardList made)
    {
        if (!m_stews)
            return;
        m_stews = false;
        RunSteps(Join(() => Ui.ShowAwards(made)), m_goMask);
    }
}
