namespace GameLogic;

/// <summary>So much of so much, as a bar and in numbers.</summary>
public sealed partial class ProgressBarUI : UIWindowWidget
{
    public void SetVale(float curVal, float maxVal)
    {
        m_textProgress.Set(FormattableString.Invariant($"{curVal:G7}/{maxVal:G7}"));
        m_imgProgress.Fill = Ui.Ratio(curVal, maxVal == 0 ? curVal : maxVal);
    }
}
