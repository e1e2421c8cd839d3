namespace GameLogic;

/// <summary>Islands with something on each. A light looks for one of those left.</summary>
public sealed partial class IslandGiftUI()
    : ActivityPage(ActivityType.ACTIVITY_TYPE_ISLAND_GIFT, ID_LABEL_WELFARE_RULE_CONTENT, TimeLeft.Chinese, Mood.Ferry, new(5842))
{
    const int Laps = 2;

    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    bool m_isTurning;

    protected override string Sub => UiCaptions.Translate("每次必得，得过的不再出现|Each search finds something new");

    protected override void RegisterEvent()
    {
        RefreshOn(IWelfareUI_Event.UpdateIslandGiftData, IWelfareUI_Event.RefreshIslandGiftRed);
        On(IWelfareUI_Event.SendTruningGiftData, found => RunSteps(Turn(found)));
    }

    public override void Refresh()
    {
        if (m_isTurning)
            return;
        Fill(m_first, 1);
        Fill(m_second, 2);
        Fill(m_third, 3);
        m_textCnt.Set(
            ID_LABEL_WELFARE_REAMIN_NUM,
            Data.IslandGiftCells.Count() - Data.GetIslandGiftTotalDrawCnt(),
            Data.IslandGiftCells.Count()
        );
        var price = Data.IslandGiftPrice;
        m_btnGet.Show(price != null);
        m_goGone.Show(price == null);
        if (price == null)
            return;
        m_imgCost.Set(UICommonCfg.GetCurrencyIconName((CurrencyType)price.CurrencyType));
        m_textCost.Set(price.CurrencyNum);
    }

    static void Fill(Rows<IslandFind> cells, uint grade) =>
        cells.Fill(Data.IslandGiftCells.Where(cell => cell.DangWei == grade), (cell, find) => cell.Draw(find));

    void OnClickGetBtn()
    {
        if (!m_isTurning && Data.IslandGiftPrice is { } price && !Ui.Lacks((CurrencyType)price.CurrencyType, price.CurrencyNum))
            WelfareNetMgr.Instance.IslandGiftDrawReq();
    }

    IEnumerable<float> Turn(CSIslandGiftDrawRes found)
    {
        using var quiet = Ui.HoldTopEffects();
        m_isTurning = true;
        try
        {
            IslandFind[] left = [.. m_third.Concat(m_second).Concat(m_first).Where(cell => !cell.IsFound)];
            int hit = Math.Max(0, Array.FindIndex(left, cell => cell.Id == found.HitCellID));
            if (left.Length > 0)
                foreach (float wait in Wheel.Turn(left.Length, Laps, hit, i =>
                    {
                        for (int at = 0; at < left.Length; at++)
                            left[at].m_prize.Selected = at == i;
                    }))
                    yield return wait;
            yield return 0.4f;
        }
        finally
        {
            m_isTurning = false;
            Ui.ShowAwards(found.BootyAwardList);
            RefreshLater();
        }
    }
}

public sealed partial class IslandFind : UIWindowWidget
{
    const int Plain = 3;

    public uint Id { get; private set; }
    public bool IsFound { get; private set; }

    internal void Draw(CSIslandGiftCellCfgEntry cell)
    {
        (Id, IsFound, m_prize.Selected) = (cell.CellID, WelfareDataMgr.Instance.IsIslandGiftFound(cell.CellID), false);
        // the best things lie where somebody lives, the others on islands of all kinds
        m_imgIsle.Set($"isle-{(cell.DangWei < Plain ? 2 * Plain - cell.DangWei : 1 + cell.CellID % Plain)}");
        if (cell.BootyList.AwardItem is not [var award, ..])
            return;
        m_prize.Set(BootyHelper.GetBaseShowData(award)!);
        m_prize.Root.Need<Group>().Alpha = IsFound ? 0.4f : 1;
        m_goHasGet.Show(IsFound);
        Click(() => Ui.ShowItem(award));
    }
}
