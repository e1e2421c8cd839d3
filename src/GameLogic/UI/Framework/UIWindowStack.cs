namespace GameLogic;

public enum WindowStackIndex
{
    StackNormal = 0,
    StackTop = 1,
    StackMax = 2,
}

/// <summary>Windows from bottom to top; their place decides who lies over whom.</summary>
public sealed class UIWindowStack(WindowStackIndex stackIndex, int baseOrder)
{
    public readonly WindowStackIndex m_stackIndex = stackIndex;
    public readonly int m_baseOrder = baseOrder;
    public readonly List<UIWindow> m_windowList = [];

    /// <summary>Returns where the window was, -1 if nowhere.</summary>
    public int Remove(UIWindow window)
    {
        int at = m_windowList.IndexOf(window);
        if (at >= 0)
            m_windowList.RemoveAt(at);
        return at;
    }

    public void Resort(int start)
    {
        for (int i = start < 0 ? Math.Max(0, m_windowList.Count - 1) : start; i < m_windowList.Count; i++)
            m_windowList[i].SortingOrder = m_baseOrder + UIManager.OrderStep * i;
    }

    /// <summary>Everything is seen down to the first window that fills the screen.</summary>
    public void ShowTop()
    {
        bool covered = false;
        foreach (var window in m_windowList.AsEnumerable().Reverse().ToArray())
        {
            if (window.IgnoreStackTopShow())
                continue;
            window.Show(!covered);
            covered |= window.IsFullScreen;
        }
    }
}
