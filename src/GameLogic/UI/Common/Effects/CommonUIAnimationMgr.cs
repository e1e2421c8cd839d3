namespace GameLogic;

/// <summary>The way that items come.</summary>
public enum UIANIMATIONTYPE
{
    ANIMAT_TOLEFT = 0,
    ANIMAT_TORIGHT = 1,
    ANIMAT_TODOWN = 2,
    ANIMAT_TOUP = 3,
    ANIMAT_NONE = 4,
}

/// <summary>
/// Lets the items of a window glide to their places, all at once
/// or one group after the other, and tells when they are there.
/// </summary>
public sealed class CommonUIAnimationMgr(UIWindowBase window, Action? done)
{
    readonly List<CommonUIAnimationItem> animationList = [];
    bool m_isSortAnimation;
    float m_Distance;
    int m_LimitNum,
        m_singeLimitNum = 1,
        curIndexTime;

    /// <param name="distance">From which each item comes.</param>
    /// <param name="singeLimitNum">Items in a group, when they come in sequence.</param>
    /// <param name="LimitNum">No more items than this.</param>
    public void SetAnimationData(float distance, bool isSequence, int singeLimitNum, int LimitNum)
    {
        m_Distance = distance;
        m_isSortAnimation = isSequence;
        m_singeLimitNum = Math.Max(1, singeLimitNum);
        m_LimitNum = LimitNum;
    }

    /// <summary>Once the layout has placed it. It jumps to where it comes from.</summary>
    /// <param name="islastOne">It counts as there when it stands still, others when they are close.</param>
    public void SetAnimatioinItem(Node? node, UIANIMATIONTYPE type, bool islastOne)
    {
        if (animationList.Count >= m_LimitNum || window.CreateWidget<CommonUIAnimationItem>(node) is not { } item)
            return;
        animationList.Add(item);
        var at = node!.LocalPosition;
        item.SetValue(at - Way(type) * m_Distance, at, islastOne, CallBack, animationList.Count);
    }

    static Vector3 Way(UIANIMATIONTYPE type) =>
        type switch
        {
            UIANIMATIONTYPE.ANIMAT_TOLEFT => -Vector3.UnitX,
            UIANIMATIONTYPE.ANIMAT_TORIGHT => Vector3.UnitX,
            UIANIMATIONTYPE.ANIMAT_TODOWN => -Vector3.UnitY,
            UIANIMATIONTYPE.ANIMAT_TOUP => Vector3.UnitY,
            _ => default,
        };

    public void StartAnimation()
    {
        curIndexTime = 1;
        StartSortAnimation(0, m_isSortAnimation ? m_singeLimitNum : animationList.Count);
    }

    void StartSortAnimation(int index, int count)
    {
        foreach (var item in animationList.Skip(index).Take(count).ToArray())
            if (!item.IsDestroyed)
                item.StartAnimation();
    }

    void CallBack(int index)
    {
        if (index == animationList.Count || curIndexTime >= m_LimitNum)
        {
            animationList.Clear();
            done?.Invoke();
        }
        else if (m_isSortAnimation && index == curIndexTime * m_singeLimitNum)
        {
            curIndexTime++;
            StartSortAnimation(index, m_singeLimitNum);
        }
    }
}
