namespace GameLogic;

/// <summary>In a host's browser a button of the host lies over the portrait, until the player has shown his profile there once.</summary>
sealed class HostProfileButton : IDisposable
{
    const int Size = 84;

    readonly Node m_over;
    GameTimer? m_timer;
    bool m_isCreated,
        m_isShown;

    static ActorSaveData Saved => ClientSaveData.Instance.GetSaveData<ActorSaveData>();

    public HostProfileButton(Node over)
    {
        m_over = over;
        // a frame later the portrait has its place
        if (MiniGameLib.IsMiniGame() && DataCenterSys.Instance.DirMgr.IsOpenHeadfunc)
            m_timer = GameTimerMgr.Instance.CreateOnceFrameTimer("WXCreateUserInfoButton", Create);
    }

    void Create()
    {
        m_timer = null;
        if (Saved.IsCreateUserInfoButton != 0 || WXHeadImageMgr.Instance.AuthorizeUserInfoState)
            return;
        m_isCreated = true;
        var at = UISys.Mgr.Camera.ToScreen(m_over.Position);
        MiniGameLib.CreateUserInfoButton(OnTap, (int)at.X - Size / 2, Screen.Height - (int)at.Y - Size / 2, Size, Size, "zh_CN", false);
    }

    static void OnTap(bool shown, string name, string picture)
    {
        var saved = Saved;
        saved.IsCreateUserInfoButton = 1;
        saved.Save();
        if (shown)
            WXHeadImageMgr.Instance.WXImageUrlUpload(picture);
        Ui.Open<PersonSettingUI>();
    }

    /// <summary>Windows of the game do not cover it.</summary>
    public void Show(bool show)
    {
        if (!m_isCreated || m_isShown == show)
            return;
        m_isShown = show;
        if (show)
            MiniGameLib.ShowUserInfoButton();
        else
            MiniGameLib.HideUserInfoButton();
    }

    public void Dispose()
    {
        GameTimerMgr.Instance.DestroyTimer(m_timer);
        if (m_isCreated)
            MiniGameLib.DestroyUserInfoButton();
        m_isCreated = false;
    }
}
