namespace GameLogic;

/// <summary>What an item is and what can be done with it, beside the one worn in its place.</summary>
public sealed partial class EquipPropertyTipsUI : UIWindow
{
    protected override void RegisterEvent()
    {
        On(IShopUI_Event.UseItemSuccessRes, Close);
        On(IEquipUI_Event.RefreshEquipTips, ForceFresh);
    }

    protected override void OnCreate() => AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundShowEquipProTipsUI);

    protected override void OnFirstVisible() => UiMotion.Rise(m_rectContainer);

    public void Init(GoodsInfo info, bool showBtn, bool isOtherPlayer)
    {
        m_otherTipsWidget.Show(false);
        m_curTipsWidget.Init(info, showBtn, isOtherPlayer);
    }

    /// <summary>Stands to the left; the item shows where it differs.</summary>
    public void SetOtherInfo(GoodsInfo? info, bool needShowBtn)
    {
        if (info == null)
            return;
        m_otherTipsWidget.Show(true);
        m_otherTipsWidget.Init(info, needShowBtn, false);
        m_curTipsWidget.SetOtherGoodInfo(info);
    }

    public void SetLoopItemIndex(int loopItemIndex) => m_curTipsWidget.LoopBagItemIndex = loopItemIndex;

    public void SetPosY(float y) => m_rectContainer.MoveTo(0, y);

    public void SetIconNumActive(bool isShow) => m_curTipsWidget.SetIconNumActive(isShow);

    public void SetShowNum(bool isShow) => m_curTipsWidget.SetShowNum(isShow);

    public void SetCloseBtnState(bool state) => m_btnClose.Show(state);

    public void SetLockState(bool state) => m_curTipsWidget.SetEquipLockState(state);

    public void ForceFresh() => m_curTipsWidget.ForceFresh();

    void OnClickCloseBtn() => Close();
}
