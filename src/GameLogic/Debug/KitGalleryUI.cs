namespace GameLogic;

/// <summary>For developers: the parts that windows are made of, all at once.</summary>
public sealed partial class KitGalleryUI()
    : FullWindow(1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_GOLD | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_DIAMOND)
{
    public override void Refresh()
    {
        m_money.Set(CurrencyType.CURRENCY_GOLD, 300);
        m_item.Set(200101, 5);
        m_count.Set(1, 99, 7);
        m_ready.Set(new(ID_LABEL_ACHIEVE_GET, Dot: true), () => WindowDemos.Give(2));
        m_later.Set(new(ID_LABEL_ACHIEVE_GET, Grey: true), () => { });
        m_taken.Set(null, () => { });
        m_steps.Set(
            [.. Enumerable.Range(1, 5).Select(i => new StepBox(i * i * 10, WindowDemos.Awards(i), i == 1, () => WindowDemos.Give(i)))],
            120
        );
        m_choice.Set(
            Enumerable
                .Range(1, 3)
                .Select(i => new ChoiceBox(
                    (uint)i,
                    [.. Enumerable.Range(1, 4).Select(o => ((uint)o, WindowDemos.Awards(o + 2, o + 1)))],
                    i == 1 ? 2u : 0
                )),
            2
        );
        m_cells.FillAwards(WindowDemos.Awards(12));
    }

    void OnClickTurnBtn() => RunSteps(Turn());

    IEnumerable<float> Turn()
    {
        using var quiet = Ui.HoldTopEffects();
        try
        {
            foreach (float wait in Wheel.Turn(m_cells.Count, 3, 7, i => m_cells.Chosen = i))
                yield return wait;
        }
        finally
        {
            WindowDemos.Give(1);
        }
    }
}
