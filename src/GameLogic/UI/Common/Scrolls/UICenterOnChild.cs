namespace GameLogic;

/// <summary>Lets a list that moves sideways rest with one child in the middle of the view; a swipe goes on to its neighbour.</summary>
public sealed class UICenterOnChild
{
    const float Slowest = 1;

    ScrollView m_scrollRect = null!;
    Node m_view = null!,
        m_content = null!;
    Action<int>? m_callback,
        m_onDragCallback;
    Action? m_onStartDragCallback;
    int m_targetIdx;
    bool m_isMoving,
        m_isDragged;
    float m_elasticity = 0.1f,
        m_xCheckThreshold,
        m_startX,
        m_width;
    Vector2 m_velocity;

    /// <param name="checkTheshold">How far a drag must move the list to leave
    /// its child; 0: the end of any drag takes the nearest one.</param>
    public void Init(ScrollView scrollRect, float checkTheshold)
    {
        (m_scrollRect, m_xCheckThreshold) = (scrollRect, checkTheshold);
        m_content = scrollRect.Content!;
        m_view = scrollRect.Viewport is { } view ? view : scrollRect.Node;
        (scrollRect.Way, scrollRect.Inertia) = (ScrollWay.Free, false);
        var events = scrollRect.Node.Need<PointerEvents>();
        events.Add(PointerKind.Drag, _ => OnDrag());
        events.Add(PointerKind.DragEnd, _ => OnEndDrag());
        events.Add(PointerKind.DragStart, _ => OnStartDrag());
    }

    /// <summary>Told of each new target, before the list moves there.</summary>
    public void SetCallback(Action<int> callback) => m_callback = callback;

    public void SetOnStartDragCallback(Action callback) => m_onStartDragCallback = callback;

    /// <summary>Told of the target whenever the list has moved.</summary>
    public void SetOnDragCallBack(Action<int> callback) => m_onDragCallback = callback;

    /// <summary>Seconds in which a move comes to rest, about.</summary>
    public void SetElasticity(float seconds) => m_elasticity = seconds;

    public void CenterOnChild(int childIndex, bool isImmediately)
    {
        if (childIndex < 0 || childIndex >= m_content.Children.Count)
            return;
        Engine.Layout.Now(m_content);
        m_targetIdx = childIndex;
        if (isImmediately)
            Jump();
        else
            m_isMoving = true;
        m_callback?.Invoke(childIndex);
    }

    void Jump()
    {
        m_isMoving = false;
        m_width = m_view.Rect.W;
        m_content.Anchored -= OffCenter(m_targetIdx);
    }

    /// <summary>How far the child's middle lies from the middle of the view.</summary>
    Vector2 OffCenter(int child)
    {
        var off = GetCenter(m_content.Children[child]) - GetCenter(m_view);
        return new(m_scrollRect.Horizontal ? off.X : 0, m_scrollRect.Vertical ? off.Y : 0);
    }

    /// <summary>The middle of a rectangle, as the view sees it.</summary>
    public Vector2 GetCenter(Node rect)
    {
        var r = rect.Rect;
        var at = m_view.ToLocal(rect.ToWorld(new(r.X + r.W / 2, r.Y + r.H / 2, 0)));
        return new(at.X, at.Y);
    }

    void OnStartDrag()
    {
        (m_startX, m_isDragged) = (m_content.Anchored.X, true);
        m_onStartDragCallback?.Invoke();
    }

    void OnDrag()
    {
        (m_isMoving, m_velocity) = (false, default);
        m_onDragCallback?.Invoke(m_targetIdx);
    }

    void OnEndDrag()
    {
        m_isDragged = false;
        if (m_xCheckThreshold == 0)
        {
            FindClosest();
            return;
        }
        float moved = m_content.Anchored.X - m_startX;
        int next =
            m_targetIdx
            + (
                moved > m_xCheckThreshold ? -1
                : moved < -m_xCheckThreshold ? 1
                : 0
            );
        m_isMoving = true;
        if (next == m_targetIdx || next < 0 || next >= m_content.Children.Count)
            return;
        m_targetIdx = next;
        m_callback?.Invoke(next);
    }

    public void FindClosest()
    {
        if (m_content.Children.Count == 0)
            return;
        m_targetIdx = Enumerable.Range(0, m_content.Children.Count).MinBy(i => OffCenter(i).LengthSquared());
        m_callback?.Invoke(m_targetIdx);
        m_isMoving = true;
    }

    /// <summary>Each frame, by the owner.</summary>
    public void Update()
    {
        if (m_targetIdx >= m_content.Children.Count)
        {
            m_isMoving = false;
            return;
        }
        if (!m_isMoving)
        {
            if (m_isDragged || m_width == m_view.Rect.W)
                return;
            Jump(); // the window has another size now
            m_onDragCallback?.Invoke(m_targetIdx);
            return;
        }
        m_content.Anchored = Calc.SmoothDamp(
            m_content.Anchored,
            m_content.Anchored - OffCenter(m_targetIdx),
            ref m_velocity,
            m_elasticity,
            GameTime.deltaTime
        );
        m_onDragCallback?.Invoke(m_targetIdx);
        if (m_velocity.Length() < Slowest)
            Jump(); // exactly, so that texts stay crisp
    }
}
