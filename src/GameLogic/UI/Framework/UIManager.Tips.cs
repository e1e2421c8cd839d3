namespace GameLogic;

public sealed partial class UIManager
{
    /// <summary>A toast.</summary>
    public void ShowTipMsg(string text) => Log.Info(text);
    public void ShowTipMsg(TextDefine id, params object[] args) => ShowTipMsg(TextConfigMgr.Instance.GetText(id, args));

    /// <summary>Why the server refused; a success shows nothing.</summary>
    public void ShowTipMsg(ProtoResult result)
    {
        if (result.Ret != 0) ShowTipMsg(TextConfigMgr.Instance.GetText(result));
    }

    public void ShowLogUI(string text) => Log.Info(text);

    internal void LateUpdate() { }
}
