namespace GameLogic;

/// <summary>A page of the hub, behind one of its seven tabs.</summary>
public abstract class HomeChildPage : UIWindowWidget
{
    public GameMainButton m_type;
    public int m_idx;

    /// <summary>This page wants a red dot on its tab.</summary>
    public virtual bool CheckRedNote() => false;

    /// <summary>Some page came into view; true for that page itself.</summary>
    public virtual void OnCenterOn(bool isSelf) { }
}
