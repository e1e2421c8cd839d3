namespace GameLogic;

public static class RewardCells
{
    /// <summary>A tap shows what it is, unless `tap` used it.</summary>
    public static void FillAwards<T>(this Rows<T> cells, CSBootyAwardList? awards, Func<bool>? tap = null)
        where T : RewardItem, new() => cells.Fill(awards?.AwardItem.Take(awards.AwardItemCnt), (cell, award) => cell.SetAward(award, tap));

    /// <summary>The same for gifts of a table.</summary>
    public static void FillAwards<T>(this Rows<T> cells, IEnumerable<BootyConfig>? gifts)
        where T : RewardItem, new() => cells.Fill(gifts, (cell, gift) => cell.SetShown(BootyHelper.GetBaseShowData(gift)));

    /// <summary>null hides the cell.</summary>
    public static void SetAward(this RewardItem cell, CSBootyAwardItem? award, Func<bool>? tap = null)
    {
        cell.Show(award != null);
        if (award == null)
            return;
        cell.SetShown(BootyHelper.GetBaseShowData(award), tap);
    }

    /// <summary>One of a kind needs no number.</summary>
    public static void SetShown(this RewardItem cell, BootyBaseShowData shown, Func<bool>? tap = null)
    {
        cell.InitItem(shown, false, shown.Num > 1);
        cell.Click(() =>
        {
            if (tap?.Invoke() != true)
                EquipItem.SimpleClickBootyFunc(shown);
        });
    }
}
