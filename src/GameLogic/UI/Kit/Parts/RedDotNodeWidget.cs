namespace GameLogic;

/// <summary>A red dot that follows the tree of red dots. Its window may have a reason of its own to light it.</summary>
sealed partial class RedDotNodeWidget : RedDot
{
    RedDotNode? m_redDotNode;
    bool m_historyState;

    public void Init(RedDotDefine redDot)
    {
        m_redDotNode?.RemoveListener(ValueChangeCallBack);
        m_redDotNode = RedDotDataMgr.Instance.AddListener((ushort)redDot, ValueChangeCallBack);
        SetActive();
    }

    public void CompatibleHistory(bool historyState)
    {
        m_historyState = historyState;
        SetActive();
    }

    public void SetActive() => ValueChangeCallBack(m_redDotNode?.Value ?? 0);

    /// <summary>The player has seen what it stands for.</summary>
    public void ClearRedDot() => m_redDotNode?.ChangeValue(0);

    /// <summary>The tree knows of news only.</summary>
    void ValueChangeCallBack(int value)
    {
        Selected = !m_historyState;
        Show(value > 0 || m_historyState);
    }

    protected override void OnDestroy() => m_redDotNode?.RemoveListener(ValueChangeCallBack);
}
