namespace GameLogic;

/// <summary>Things round a middle: what each looks like, and the light that feeds it.</summary>
/// <param name="Rest">Round the orb; 0: none.</param>
/// <param name="Fly">From the middle to the one that grows, turned by the angle.</param>
public sealed record RingLook(
    string Icon,
    ColorQuality Orb,
    CommonEffectID Rest = 0,
    CommonEffectID Fly = 0,
    CommonEffectID Hit = 0,
    float Angle = 0
);

public sealed partial class RingStage : UIWindowWidget
{
    const float Flight = 1;

    /// <param name="effect">Lives in the middle; 0: none.</param>
    public void SetMiddle(string picture, CommonEffectID effect = 0)
    {
        m_imgMiddle.Set(picture);
        SetEffect(m_tfMiddle, effect);
    }

    /// <summary>Light flies from the middle to the one that has grown.</summary>
    public void Feed(int i, RingLook look) => RunSteps(Fly(i, look));

    IEnumerable<float> Fly(int i, RingLook look)
    {
        m_tfFly.LocalEuler = new(0, 0, look.Angle);
        SetEffect(m_tfFly, 0u);
        SetEffect(m_tfFly, look.Fly);
        yield return Flight;
        if (i < m_ring.Count)
            m_ring[i].Hit(look.Hit);
    }
}

public sealed partial class RingCell : UIWindowWidget
{
    /// <param name="lines">What it gives, and what it wants.</param>
    public void Set(RingLook look, string grade, IEnumerable<string> lines, bool red, Action click)
    {
        m_imgQuality.SetQuality("orb", look.Orb);
        m_imgIcon.Set(look.Icon);
        m_textGrade.Set(grade);
        m_lines.Fill(lines, (line, text) => line.m_text.Set(text));
        m_dot.Show(red);
        SetEffect(m_tfEffect, look.Rest);
        Click(click);
    }

    internal void Hit(CommonEffectID effect)
    {
        SetEffect(m_tfHit, 0u);
        SetEffect(m_tfHit, effect);
    }
}
