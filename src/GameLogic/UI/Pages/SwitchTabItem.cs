namespace GameLogic;

/// <summary>One tab: two looks, a name, a red dot.</summary>
public partial class SwitchTabItem
{
    public int Type { get; set; }
    public bool IsSelect { get => Selected; set => SetState(value); }

    public virtual void SetState(bool select) => Selected = select;
    public virtual void SetTabImage(int initChildID) { }

    public void UpdateTabName(string tabName)
    {
        m_textName.Set(tabName);
        m_textNameOff.Set(tabName);
    }

    public void SetRedNote(bool show) => m_dot.Show(show);
}
