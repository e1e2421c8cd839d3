namespace GameLogic;

/// <summary>A dialog with a title and up to three buttons, from left to right.</summary>
public sealed partial class ButtonTipTitleConfirmUIParam
{
    const int MostButtons = 3;

    public string?[] m_arrBtnName = new string?[MostButtons],
        m_arrBtnOutLineColor = new string?[MostButtons],
        m_arrBtnIcon = new string?[MostButtons];
    public string?[] m_arrBtnCostIcon = new string?[MostButtons],
        m_arrExtraImg = new string?[MostButtons],
        m_arrExtraText = new string?[MostButtons],
        m_arrBtnTip = new string?[MostButtons];
    public bool[] m_clickNoClose = new bool[MostButtons],
        m_isGray = new bool[MostButtons];
    public Action?[] m_arrBtnAction = new Action?[MostButtons];
    public string? m_content,
        m_title;
    public int m_btnNum = 2;
    public Engine.Align m_pivotType = Engine.Align.MiddleCenter;

    /// <summary>With a key, the dialog offers not to be shown again.</summary>
    public string? m_showOnceTag,
        m_showOnceText;
    public bool m_defaultIsOn = true;

    public void SetButtonInfo(int btnIdx, string btnName, string btnTip, string btnIcon, Action clickAction)
    {
        if ((uint)btnIdx >= MostButtons)
            return;
        SetButtonInfo(btnIdx, btnName, btnIcon, clickAction);
        m_arrBtnTip[btnIdx] = btnTip;
    }

    public void SetButtonInfo(int btnIdx, string btnName, string btnIcon, Action clickAction)
    {
        if ((uint)btnIdx >= MostButtons)
            return;
        (m_arrBtnName[btnIdx], m_arrBtnCostIcon[btnIdx], m_arrBtnAction[btnIdx]) = (btnName, btnIcon, clickAction);
    }

    public void SetClickAction(int btnIndex, Action clickAction)
    {
        if (btnIndex >= 0 && btnIndex < m_btnNum)
            m_arrBtnAction[btnIndex] = clickAction;
        else
            DLogger.EditorFatal("invalid btn index: {0},  btn count: {1}", btnIndex, m_btnNum);
    }

    public void SetAllButtonHide(bool isHide)
    {
        if (isHide)
            m_btnNum = 0;
    }
}
