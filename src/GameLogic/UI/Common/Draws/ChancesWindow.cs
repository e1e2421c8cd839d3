namespace GameLogic;

/// <summary>What somebody's machine gives, and how surely; he has a word to say about it.</summary>
public abstract partial class ChancesWindow(Mood mood, Who? who = null) : StallWindow(mood, who)
{
    protected override void BindMemberProperty()
    {
        base.BindMemberProperty();
        SetTitle(Ui.GetText(ID_LABEL_SHOP_CHANCE_TITLE));
    }

    protected void Tell(params IEnumerable<(string Title, string Words)> texts) => m_texts.Fill(texts, (row, text) =>
        {
            row.m_textTitle.SetOrHide(text.Title == "" ? null : text.Title);
            row.m_textContent.Set(text.Words);
        });

    /// <summary>What comes most rarely stands first.</summary>
    protected void Draw(IEnumerable<(BootyBaseShowData What, string Rate)> rates) =>
        m_rates.Fill(rates.OrderBy(rate => RoundPrize.Percent(rate.Rate)), (cell, rate) =>
        {
            cell.m_prize.Set(rate.What, rate.Rate);
            cell.m_textName.Set(rate.What.ItemName);
            cell.m_prize.Click(() => EquipItem.SimpleClickBootyFunc(rate.What));
            cell.m_textRate.Set(rate.Rate);
        });

    protected void Draw(IEnumerable<(CSBootyAwardList Awards, string Rate)> rates) =>
        Draw(
            rates
                .Where(rate => rate.Awards.AwardItemCnt > 0)
                .Select(rate => (BootyHelper.GetBaseShowData(rate.Awards.AwardItem[0])!, rate.Rate))
        );
}
