using static GameLogic.PageDemos;

namespace GameLogic;

/// <summary>What looks different on paper and on dark ground, without a word about it.</summary>
public sealed partial class GroundsDemoUI() : FullWindow(SceneWindow.GoldAndDiamonds);

public sealed partial class GroundDemo : UIWindowWidget
{
    protected override void OnCreate() =>
        m_ways.Set(
            LevelPageButtons
                .Left.Take(9)
                .Select(row => row with { Opens = new(() => true, Nothing), WithoutFunc = true, ShowIf = null, Clicked = null })
        );

    public override void Refresh()
    {
        m_names.Fill(Enumerable.Range(1, 7).Select(i => (ColorQuality)i), (cell, quality) =>
        {
            cell.m_textName.Set(UICommonCfg.GetColorName(quality));
            cell.m_textName.SetQuality(quality);
        });
        var level = Attrs((2, 12480), (15, 0.092f));
        m_attrs.FillAttrs(AttrSum.Of(level, Attrs((1, 186200))), AttrSum.Of(level, Attrs((1, 191000), (3, 0.02f))));
        m_none.FillAwards(null);
        m_cost.Set(200101, 5, CurrencyType.CURRENCY_GOLD, 300);
    }

    void OnClickRaiseBtn() => m_cost.Spend(Nothing);
}
