namespace GameLogic;

/// <summary>A red dot that follows the tree of red dots. Its window may have a reason of its own to light it.</summary>
sealed partial class RedDotNodeWidget : RedDot
{
    RedDotNode? m_redDotNode;
    bool m_historyState,
        m_isNew;

    public void Init(RedDotDefine redDot)
    {
        m_redDotNode?.RemoveListener(ValueChangeCallBack);
        m_redDotNode = RedDotDataMgr.Instance.AddListener((ushort)redDot, ValueChangeCallBack);
        SetActive();
    }

    /// <param name="isNew">The player has not looked yet.</param>
    public void CompatibleHistory(bool historyState, bool isNew = false)
    {
        (m_historyState, m_isNew) = (historyState, isNew);
        SetActive();
    }

    public void SetActive() => ValueChangeCallBack(m_redDotNode?.Value ?? 0);

    /// <summary>The player has seen what it stands for.</summary>
    public void ClearRedDot() => m_redDotNode?.ChangeValue(0);

    /// <summary>The tree knows of news only.</summary>
    void ValueChangeCallBack(int value)
    {
        Selected = !m_historyState;
        Show(value > 0 || m_historyState || m_isNew);
    }

    protected override void OnDestroy() => m_redDotNode?.RemoveListener(ValueChangeCallBack);
}
