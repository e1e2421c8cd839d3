namespace GameLogic;

/// <summary>What the window lists from which qualities are ticked.</summary>
public enum CommonChooseType
{
    NoneType = 0,
    ChoosePet = 1,
    ChooseQiYuan = 2,
    ChooseFaBaoHunLing = 3,
}

/// <summary>A window in which the player ticks qualities.</summary>
public sealed partial class CommonChooseParam
{
    public string? m_textName,
        m_textTip;
    public bool m_saveChoose;
    public CommonChooseType m_ChooseType;
    public Action<List<int>>? OkBtnCb;
    public TextDefine m_notChooseTips = ID_LABEL_CHOOSE_BOX_CHOOSE_USE_BOX;
}
