namespace GameLogic;

public sealed partial class UIManager
{
    public void ShowTipMsg(string tex) => ShowWindowAsync<TipUI>(tip => tip.ShowNewTip(tex));

    public void ShowTipMsg(int textId, params object[] texParam) => ShowTipMsg((TextDefine)textId, texParam);

    public void ShowTipMsg(TextDefine textId, params object[] texParam) => ShowTipMsg(Ui.GetText(textId, texParam));

    /// <summary>Why the server refused; a success shows nothing.</summary>
    public void ShowTipMsg(ProtoResult result)
    {
        if (result.Ret == 0)
            return;
        UiSounds.Refuse();
        ShowTipMsg(TextConfigMgr.Instance.GetText(result));
    }

    /// <summary>For developers.</summary>
    public void ShowErrTips(string tex, params object[] args)
    {
        if (GameRuntime.IsDeveloper)
            ShowTipMsg(string.Format(tex, args));
    }

    public void ShowLogUI(string msg)
    {
        if (GameRuntime.IsDeveloper)
            ShowWindowAsync<LogUI>(window => window.Init(msg));
    }
}
