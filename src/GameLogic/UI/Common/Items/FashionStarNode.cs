namespace GameLogic;

/// <summary>Stars in a row, some of them lit.</summary>
public sealed partial class FashionStarNode : UIWindowWidget
{
    string m_lit = "Com_img_010",
        m_unlit = "Com_img_011";
    int m_count,
        m_most;
    float m_space;

    /// <param name="tempCurStar">For callers that count on; the row itself does not.</param>
    public void SetStar(int curNum, int maxNum, int tempCurStar)
    {
        (m_count, m_most) = (curNum, maxNum);
        Draw();
    }

    public void SetCurImage(string spriteName, bool nativeSize = false)
    {
        m_lit = spriteName;
        Draw();
    }

    public void SetDefaultImage(string spriteName, bool nativeSize = false)
    {
        m_unlit = spriteName;
        Draw();
    }

    public void SetSpacing(float space)
    {
        m_space = space;
        Draw();
    }

    public void SetScale(float scale) => Root.LocalScale = new(scale, scale, 1);

    void Draw() => m_stars.Fill(m_most, (star, i) =>
        {
            star.m_imgStar.Set(i < m_count ? m_lit : m_unlit);
            star.Root.Get<UiBox>()!.After = new(m_space, 0);
        });
}
