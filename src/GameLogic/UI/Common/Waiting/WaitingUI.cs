namespace GameLogic;

/// <summary>A request, a connection or something of the platform is under way.</summary>
public sealed partial class WaitingUI : WaitWindow
{
    const uint RelayBattle = 1000007;

    uint m_funcID;

    protected override Node Sign => m_goContainer;
    protected override Node Wheel => m_imgSpin.Node;
    protected override bool Patient => m_funcID == RelayBattle;

    public void ShowWaitUI(uint funcID, string tip) => m_funcID = funcID;

    /// <summary>Only the latest wait counts; 0 ends any.</summary>
    public bool FinWaitUI(uint funcID)
    {
        if (funcID != 0 && funcID != m_funcID)
            return false;
        m_funcID = 0;
        return true;
    }
}

/// <summary>Windows are loading, or a login goes on by itself.</summary>
public sealed partial class AsyncWaitingUI : WaitWindow
{
    readonly List<string> m_recordNameList = [];

    protected override Node Sign => m_goTips;
    protected override Node Wheel => m_goImage;

    public void RecordAsyncUI(string className, string showTip)
    {
        if (m_recordNameList.Contains(className))
            return;
        m_recordNameList.Add(className);
        m_textShowTip.SetOrHide(string.IsNullOrEmpty(showTip) ? null : showTip);
    }

    public void RemoveRecordName(string className)
    {
        m_recordNameList.Remove(className);
        if (m_recordNameList.Count == 0)
            UISys.Mgr.CloseWindow(this);
    }
}

public sealed class WaittingUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ICommUI_Event.ShowWaitUI, id => Wait(id, ""));
        On(ICommUI_Event.ShowWaitUITip, Wait);
        On(ICommUI_Event.FinWaitUI, id => UISys.Mgr.GetWindowAsync<WaitingUI>(window =>
            {
                if (window.FinWaitUI(id))
                    UISys.Mgr.CloseWindow(window);
            }));
        On(ICommUI_Event.ShowAsyncWaitUI, name => Record(name, ""));
        On(ICommUI_Event.ShowAsyncWaitUITip, Record);
        On(ICommUI_Event.RemoveAsyncWaitRecord, name => UISys.Mgr.GetWindowAsync<AsyncWaitingUI>(window => window.RemoveRecordName(name)));
    }

    static void Wait(uint id, string tip) => Ui.Open<WaitingUI>(window => window.ShowWaitUI(id, tip));

    static void Record(string name, string tip) => Ui.Open<AsyncWaitingUI>(window => window.RecordAsyncUI(name, tip));
}
