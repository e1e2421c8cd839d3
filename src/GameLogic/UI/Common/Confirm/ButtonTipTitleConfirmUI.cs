namespace GameLogic;

/// <summary>Asks the player to confirm something: up to three answers, and perhaps never again.</summary>
public sealed partial class ButtonTipTitleConfirmUI : PanelWindow
{
    ButtonTipTitleConfirmUIParam m_uiParam = new();

    public int Answers => m_buttons.Count;

    /// <summary>The last one says yes.</summary>
    public override Button? MainButton => m_buttons.Count > 0 ? m_buttons[m_buttons.Count - 1].m_btnSelf : null;

    public void Init(ButtonTipTitleConfirmUIParam uiParam)
    {
        m_uiParam = uiParam;
        SetTitle(string.IsNullOrEmpty(uiParam.m_title) ? Ui.GetText(ID_LABEL_COMM_TIP) : uiParam.m_title);
        m_richTextContent.SetOrHide(uiParam.m_content);
        m_richTextContent.Align = uiParam.m_pivotType;
        m_goSkipNode.Show(!string.IsNullOrEmpty(uiParam.m_showOnceTag));
        m_textSkip.Set(string.IsNullOrEmpty(uiParam.m_showOnceText) ? Ui.GetText(ID_COLOR_COMM_CONFIRM_SHOW_ONCE) : uiParam.m_showOnceText);
        m_toggleSkip.Value = uiParam.m_defaultIsOn;
        m_buttons.Fill(uiParam.m_btnNum, Draw);
    }

    void Draw(ConfirmButton button, int i)
    {
        var param = m_uiParam;
        button.m_textName.Set(
            string.IsNullOrEmpty(param.m_arrBtnName[i])
                ? Ui.GetText(i == 1 || param.m_btnNum == 1 ? ID_LABEL_COMM_CONFIRM : ID_LABEL_COMM_CANCEL)
                : param.m_arrBtnName[i]!
        );
        var style = i == 1 || param.m_btnNum == 1 ? ConfirmUIBtnIconType.Confirm : ConfirmUIBtnIconType.Cancle;
        string sprite = UICommonCfg.GetConfirmUIBtnIcon(style, out string outline);
        button.m_btnSelf.Set(string.IsNullOrEmpty(param.m_arrBtnIcon[i]) ? sprite : param.m_arrBtnIcon[i]!);
        button.m_textName.Node.Need<TextOutline>().Color = UICommonCfg.ParseColor(
            string.IsNullOrEmpty(param.m_arrBtnOutLineColor[i]) ? outline : param.m_arrBtnOutLineColor[i]!
        );
        Picture(button.m_imgCost, param.m_arrBtnCostIcon[i]);
        Picture(button.m_imgExtra, param.m_arrExtraImg[i]);
        button.m_textTip.SetOrHide(param.m_arrBtnTip[i]);
        button.m_textExtra.SetOrHide(string.IsNullOrEmpty(param.m_arrExtraText[i]) ? null : param.m_arrExtraText[i]);
        button.m_btnSelf.Gray(param.m_isGray[i]);
        button.m_btnSelf.Click(() => ClickButton(i));
    }

    static void Picture(Image image, string? sprite)
    {
        image.Show(!string.IsNullOrEmpty(sprite));
        image.Set(sprite ?? "");
    }

    /// <summary>Closed before the action runs: that may ask the next question.</summary>
    void ClickButton(int i)
    {
        var param = m_uiParam;
        bool skip = i != 0 && !string.IsNullOrEmpty(param.m_showOnceTag) && m_toggleSkip.Value;
        if (!param.m_clickNoClose[i])
            Close();
        if (skip)
            ButtonConfirmUIMgr.Instance.AddSkip(param.m_showOnceTag!);
        param.m_arrBtnAction[i]?.Invoke();
    }
}
