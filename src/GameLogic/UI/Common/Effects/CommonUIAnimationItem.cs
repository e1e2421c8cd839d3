using System.Collections;

namespace GameLogic;

/// <summary>Something in a window that glides to its place, or pops up there.</summary>
public sealed class CommonUIAnimationItem : UIWindowWidget
{
    const float Step = 1 / 60f,
        First = 0.5f,
        Last = 0.1f,
        Close = 0.12f,
        There = 0.5f;
    const float PopAfter = 0.015f,
        Grow = 0.2f,
        Shrink = 0.08f,
        Large = 1.2f;

    Vector3 m_origin,
        m_end;
    Action<int>? m_call;
    bool m_isLastOne,
        m_move;
    int m_index;

    public void SetValue(Vector3 origin, Vector3 end, bool isLastOne, Action<int>? callback, int index)
    {
        m_origin = origin;
        m_end = end;
        m_isLastOne = isLastOne;
        m_call = callback;
        m_index = index;
        Root.LocalPosition = origin;
    }

    public void StartAnimation()
    {
        m_move = true;
        CoroutineMgr.Instance.StartGlobalCoroutine("PlayAniomation", Glide());
    }

    /// <summary>In equal steps of time: as fast on a slow screen as on a quick one.</summary>
    IEnumerator Glide()
    {
        float share = First,
            time = 0;
        while (m_move && !IsDestroyed)
        {
            for (time += GameTime.deltaTime; time >= Step && m_move && !IsDestroyed; time -= Step)
            {
                share += (Last - share) * Last;
                Root.LocalPosition += (m_end - Root.LocalPosition) * share;
                Look(Vector3.Distance(Root.LocalPosition, m_end));
            }
            yield return null;
        }
    }

    void Look(float left)
    {
        m_move = left >= There;
        // one that has no way to go is there at once
        if (m_move && (m_isLastOne || left >= Close * Vector3.Distance(m_origin, m_end)))
            return;
        var call = m_call;
        m_call = null;
        call?.Invoke(m_index);
    }

    public void PlayScaleAnimation()
    {
        Tween
            .Run(Root, PopAfter, _ => { })
            .Then(() =>
            {
                Root.LocalScale = Vector3.Zero;
                Tween.Value(Root, 0, Large, Grow, Size).Then(() => Tween.Value(Root, Large, 1, Shrink, Size));
            });
    }

    void Size(float scale) => Root.LocalScale = new(scale);
}
