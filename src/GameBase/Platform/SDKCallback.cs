/*
 * Passes what the platform side reports on to the game through static delegate fields. An entry
 * method invokes the matching field within the same call, so the handler runs on the caller's
 * thread. While a field is null the report is dropped and not kept, so the game has to set its
 * handlers before the platform can answer.
 */
namespace GameBase;

/// <summary>Through these the platform's answers reach the game.</summary>
public static class SDKCallback
{
    /// <summary>The login's parameters as JSON.</summary>
    public static Action<string>? LoginSuccessAction;
    public static Action<string>? LoginCancelAction;
    public static Action? GameLogoutAction;

    /// <summary>True: ask the player first.</summary>
    public static Action<bool>? ExitAction;
    public static Action? BackBtnClickAction;
    public static Action? UpgradeAction,
        UpgradeSucAction;
    public static Action? BindAccountSuccessAction;
    public static Action<string>? FBShareAndThumbUpAction;
    public static Action<bool>? IsShowActEntranceAction;
    public static Action<string>? IphoneSuccessAction;
    public static Action<string>? ShowWebPayUIAction;

    public static void OnLoginSuccess(string msg) => LoginSuccessAction?.Invoke(msg);

    public static void OnLoginCancel(string msg)
    {
        // Reported before the handler runs, so a cancelled login is counted as failed even when no
        // handler is set or the handler throws.
        DEventLogReport.SdkLoginFail();
        LoginCancelAction?.Invoke(msg);
    }

    /// <summary>
    /// The handler takes no argument, so the platform's message ends here.
    /// </summary>
    public static void PlatformToGameLogout(string msg) => GameLogoutAction?.Invoke();

    public static void OnExit(bool showGameExit) => ExitAction?.Invoke(showGameExit);

    public static void OnBackBtnClick() => BackBtnClickAction?.Invoke();

    public static void OnUpgrade() => UpgradeAction?.Invoke();

    public static void OnUpgradeSuc() => UpgradeSucAction?.Invoke();

    public static void OnBindAccountSuccess() => BindAccountSuccessAction?.Invoke();

    public static void OnFBShareAndThumbUp(string msg) => FBShareAndThumbUpAction?.Invoke(msg);

    public static void OnIsShowActEntranceAction(bool showEntrance) => IsShowActEntranceAction?.Invoke(showEntrance);
}
