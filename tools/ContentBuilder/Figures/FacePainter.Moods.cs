using SkiaSharp;

namespace ContentBuilder.Figures;

/// <summary>Looks that tell how somebody feels, and what the years leave on a face.</summary>
sealed partial class FacePainter
{
    void Look(int side)
    {
        switch (m_eyes)
        {
            case "happy":
            case "wink" when side > 0:
                Line("M-23 8Q0 -20 25 6", m_ink, 8);
                return;
            case "sleepy":
                canvas.Save();
                canvas.ClipRect(new(-44, 0, 48, 44));
                Eye(side);
                canvas.Restore();
                Line("M-26 -1Q4 -5 29 6", m_ink, 9);
                return;
        }
        Eye(side);
    }

    /// <summary>Freckles, soot, and lines beside the eyes.</summary>
    void Skin()
    {
        var freckle = new SKColor(190, 100, 70, 190);
        var soot = new SKColor(60, 50, 70, 150);
        bool freckles = face.Has("freckles"),
            isOld = face.Has("lines"),
            isSooty = face.Has("soot");
        foreach (int side in (int[])[-1, 1])
        {
            if (freckles)
                for (int i = 0; i < 4; i++)
                    Oval(side * (46 + i * 12), m_y + 32 + (i % 2) * 9, 3.4f, 3.2f, freckle);
            if (!isOld)
                continue;
            Line(
                FormattableString.Invariant($"M{side * 84} {m_y + 2}L{side * 98} {m_y - 3}M{side * 84} {m_y + 10}L{side * 98} {m_y + 11}"),
                new(120, 70, 60, 170),
                4
            );
            Line(
                FormattableString.Invariant($"M{side * 34} {m_y + 30}Q{side * 46} {m_y + 36} {side * 60} {m_y + 30}"),
                new(120, 70, 60, 120),
                4
            );
        }
        if (!isSooty)
            return;
        Oval(58, m_y + 34, 17, 9, soot);
        Oval(-34, m_y - 48, 13, 7, soot);
        Oval(4, m_y + 28, 9, 6, soot);
    }

    bool Lips(string mouth, SKColor lip)
    {
        switch (mouth)
        {
            case "grin":
                Fill("M-28 -8Q0 2 28 -8Q24 22 0 22Q-24 22 -28 -8Z", new(120, 30, 50));
                Fill("M-24 -5Q0 4 24 -5L22 4Q0 11 -22 4Z", SKColors.White);
                break;
            case "tooth":
                Fill("M-22 -6Q0 2 22 -6Q18 18 0 18Q-18 18 -22 -6Z", new(120, 30, 50));
                Fill("M3 -2L13 -4L12 7L4 8Z", SKColors.White);
                break;
            case "o":
                Oval(0, 4, 8, 10, new(120, 30, 50));
                break;
            case "smirk":
                Line("M-12 3Q4 6 16 -6", lip, 6);
                break;
            case "pout":
                Line("M-10 5Q0 -4 10 5", lip, 6);
                break;
            default:
                return false;
        }
        return true;
    }
}
