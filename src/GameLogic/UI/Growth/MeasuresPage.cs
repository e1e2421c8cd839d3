namespace GameLogic;

/// <summary>An attribute that fills step by step.</summary>
/// <param name="Part">How full its bar is.</param>
/// <param name="HasGrown">It flashes.</param>
public sealed record Measure(int DataType, int AddType, float Now, float Most, float Part, bool HasGrown = false);

/// <summary>Measures fill; when all are full, the next step lifts them.</summary>
/// <param name="all">On the button that uses up the material.</param>
public abstract partial class MeasuresPage(string all) : ChildPageBase
{
    protected override void OnCreate() => m_textAll.Set(UiCaptions.Translate(all));

    protected void Draw(string name, string note, IEnumerable<Measure> measures)
    {
        m_textName.Set(name);
        m_textNote.Set(note);
        m_measures.Fill(measures, (bar, measure) =>
        {
            var now = AttrHelper.Data(measure.DataType, measure.AddType, measure.Now);
            bar.m_textName.Set(AttrHelper.GetAttrDisplayInfo(now)?.attrName ?? "");
            bar.m_textNow.Set($"{Ui.AttrValue(now)} / {Ui.AttrValue(AttrHelper.Data(measure.DataType, measure.AddType, measure.Most))}");
            bar.m_imgFill.Fill = measure.Part;
            if (measure.HasGrown)
                bar.Flash();
        });
    }

    /// <param name="mayAll">As many steps as the material allows.</param>
    protected void DrawStep(Step step, Action ask, string verb, string why = "", string? end = null, bool mayAll = false)
    {
        m_foot.Set(step, ask, verb, why, end);
        m_btnAll.Show(mayAll && step is { Exists: true, May: true });
    }

    protected void Flash()
    {
        foreach (var measure in m_measures)
            measure.Flash();
    }

    protected abstract void TakeAll();

    void OnClickAllBtn() => TakeAll();
}

public sealed partial class MeasureBar : UIWindowWidget
{
    public void Flash()
    {
        SetEffect(m_tfHit, 0u);
        SetEffect(m_tfHit, CommonEffectID.EffectEquipUpStarWishVal);
    }
}
