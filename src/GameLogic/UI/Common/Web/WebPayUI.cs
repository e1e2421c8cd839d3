namespace GameLogic;

/// <summary>Where payments are made on a page outside the game: its address, to be copied.</summary>
public sealed partial class WebPayUI : PanelWindow
{
    string m_url = "";

    public override Button? MainButton => m_btnCopyURL;

    public void Init(string url) => m_textURL.Set(m_url = url);

    void OnClickCopyURLBtn()
    {
        Device.Clipboard = m_url;
        Ui.Tip(ID_DY_WEB_PAY_COPY_SUCCESS);
    }
}
