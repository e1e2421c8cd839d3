namespace GameLogic;

/// <summary>A player's portrait in the frame that he wears.</summary>
public sealed partial class PlayerHeadItem
{
    protected override void OnCreate() => UISpriteHelper.Instance.SetCircle(m_imgHead, false);

    public void SetSelfValue()
    {
        if (Ui.Me is { } me) SetValue(me.HeadInfo, me.BodyType, me.Level);
    }

    /// <summary>Who has chosen no portrait is shown as he looks.</summary>
    public void SetValue(PlayerHeadInfo head, RoleBodyType body, uint level)
    {
        m_imgHead.Set(HeadConfigMgr.Instance.GetHeadCfg(head.HeadID) is { ActiveType: not 0 } portrait ? portrait.Icon : UICommonCfg.GetRolePicture(body));
        if (HeadConfigMgr.Instance.GetHeadFrameCfg(head.HeadFrameiD) is { } frame) m_imgFrame.Set(frame.Icon);
        m_textLevel.Set($"Lv {level}");
    }

    public void HideLevel() => m_goLv.Show(false);
    public void ShowRed(bool show) => m_dot.Show(show);
}
