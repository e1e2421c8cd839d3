using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>The player says what lies in each bag, and nothing lies in two. It is told on every way out.</summary>
public sealed partial class DiyTreasurySelectUI() : StallWindow(Mood.BagHall, new(5833, 1.2f))
{
    static readonly TextDefine[] s_names = [ID_LABEL_TIME_LUCK_TXT11, ID_LABEL_TIME_LUCK_TXT12, ID_LABEL_TIME_LUCK_TXT13];

    readonly Dictionary<uint, uint> m_filled = [];
    uint m_bag;

    static TimeLuckDataMgr Data => TimeLuckDataMgr.Instance;

    public override Button? MainButton => m_btnSure;

    protected override void OnCreate()
    {
        Say(Translate("想吃什么馅，自己包。|You choose the filling."));
        foreach (var (bag, filling) in Data.Filled)
            m_filled[bag] = filling;
        m_tabs.SetTabs([.. s_names.Select(name => Ui.GetText(name))], kind =>
            Look(Data.Bags.FirstOrDefault(bag => bag.AwardType == kind + 1)?.GridID ?? 0)
        );
        m_bag = Data.Bags.FirstOrDefault()?.GridID ?? 0;
    }

    void Look(uint bag)
    {
        m_bag = bag;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Data.Bags.FirstOrDefault(bag => bag.GridID == m_bag) is not { } now)
            return;
        m_slots.Fill(Data.Bags.Where(bag => bag.AwardType == now.AwardType), (cell, bag) =>
        {
            var prize = Data.Prize(bag, m_filled);
            cell.InitItem(prize == null ? new() { Icon = "plus" } : BootyHelper.GetBaseShowData(prize), false, prize?.AwardItemCnt > 1);
            cell.Selected = bag.GridID == m_bag;
            cell.Click(() => Look(bag.GridID));
        });
        m_options.Fill(Data.Fillings(now), (cell, filling) =>
        {
            cell.SetAward(filling.BootyAwardList.AwardItem.FirstOrDefault());
            cell.ShowHideSelect(m_filled.ContainsValue(filling.BootyID));
            cell.Click(() => Fill(now, filling.BootyID));
            cell.Hold(held =>
            {
                if (held && filling.BootyAwardList.AwardItem is [var award, ..])
                    Ui.ShowItem(award);
            });
        });
    }

    /// <summary>What lies in another bag stays there. Then the next bag of the kind waits.</summary>
    void Fill(CSTimeLuckActBaseCfgEntry bag, uint filling)
    {
        if (m_filled.ContainsValue(filling))
            return;
        m_filled[bag.GridID] = filling;
        var same = Data.Bags.Where(other => other.AwardType == bag.AwardType).Select(other => other.GridID).ToList();
        Look(same[(same.IndexOf(bag.GridID) + 1) % same.Count]);
    }

    void OnClickSureBtn() => Dismiss();

    public override void Dismiss()
    {
        if (m_filled.Any(bag => Data.Filled.GetValueOrDefault(bag.Key) != bag.Value))
            TimeLuckNetMgr.Instance.TimeLuckChooseAwardReq(m_filled);
        base.Dismiss();
    }
}
