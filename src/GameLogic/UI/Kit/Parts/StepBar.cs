namespace GameLogic;

/// <param name="Icon">Without one it is a chest, the last a royal one.</param>
public sealed record StepBox(long At, CSBootyAwardList Awards, bool Taken, Action Claim, string Icon = "");

/// <summary>A bar with boxes on its way: those reached can be taken, the others show what they hold.</summary>
public sealed partial class StepBar : UIWindowWidget
{
    public void Set(IReadOnlyList<StepBox> boxes, long value)
    {
        m_imgFill.Fill = Reached(boxes, value);
        m_textValue.Set(value);
        m_boxes.Fill(boxes, (cell, box, i) =>
        {
            bool ready = value >= box.At && !box.Taken;
            cell.m_textAt.Set(box.At);
            string chest = i == boxes.Count - 1 ? "chest-royal" : "chest";
            cell.m_imgBox.Gray(box.Taken);
            Show(open: box.Taken);
            cell.m_btnBox.Click(() =>
            {
                if (ready)
                {
                    Show(open: true); // before its prize flies out
                    box.Claim();
                }
                else
                    Ui.Open<AwardTipUI>(tip => tip.Init(box.Awards));
            });

            void Show(bool open)
            {
                cell.m_imgBox.Set(
                    box.Icon != "" ? box.Icon
                    : open ? $"{chest}-open"
                    : chest
                );
                cell.m_goTaken.Show(box.Taken);
                cell.m_goReady.Show(ready && !open);
                cell.m_dot.Show(ready && !open);
            }
        });
    }

    /// <summary>The boxes stand evenly, whatever lies between them.</summary>
    internal static float Reached(IReadOnlyList<StepBox> boxes, long value)
    {
        long from = 0;
        for (int i = 0; i < boxes.Count; from = boxes[i++].At)
            if (value < boxes[i].At)
                return (i == 0 ? 0.5f * Ui.Ratio(value, boxes[i].At) : i - 0.5f + Ui.Ratio(value - from, boxes[i].At - from)) / boxes.Count;
        return boxes.Count == 0 ? 0 : 1;
    }
}
