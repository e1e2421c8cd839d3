namespace GameLogic;

/// <summary>One of the forms above a page of growth.</summary>
/// <param name="Picture">Its figure's head.</param>
public sealed record FormView(
    string Picture,
    ColorQuality Quality,
    bool Chosen = false,
    bool Locked = false,
    bool InUse = false,
    bool Red = false,
    Action? Choose = null
);

public sealed partial class FormCell : UIWindowWidget
{
    public void Set(FormView form)
    {
        m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(form.Quality));
        m_imgFigure.Set(form.Picture);
        m_goLocked.Show(form.Locked);
        m_goInUse.Show(form.InUse);
        m_dot.Show(form.Red);
        Selected = form.Chosen;
        this.Click(form.Choose);
    }
}
