namespace GameLogic;

/// <summary>One message for developers.</summary>
public sealed partial class LogUI : PanelWindow
{
    public void Init(string text) => m_textLog.Set(text);
}
