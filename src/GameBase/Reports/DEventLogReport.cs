/*
 * Sends named events to whatever implementation stands behind Imp. The public methods fix the
 * event names, so callers can't misspell them, and most go through one of two private Report
 * helpers: one adds the player's uin, the other sends no parameters. Heartbeat and ping carry a
 * dictionary from the caller and go to Imp directly. Nothing is stored or checked here, so the
 * order of events is simply the order of the calls.
 */
using System.Globalization;

namespace GameBase;

using Params = IReadOnlyDictionary<string, string>;

/// <summary>The steps of a player from the first picture into the game, for the operator's statistics.</summary>
public interface IEventLogReport
{
    void UpdatePlayerInfo(string authUin, string playerName, string serverId) { }
    void UpdateMapId(string curMapId) { }
    void SetClientIP(string clientIP) { }
    /// <summary>
    /// An implementation must accept null for extraParam: events without parameters pass null, not
    /// an empty dictionary.
    /// </summary>
    void Report(string name, Params? extraParam) { }
}

public sealed class DEventLogReport : BaseClsTemplate<IEventLogReport, DEventLogReport.None>
{
    /// <summary>
    /// Overrides nothing, so the interface's empty bodies apply and events sent to it vanish.
    /// </summary>
    public sealed class None : IEventLogReport;

    /// <summary>
    /// Builds a new dictionary for each event, with the number as plain digits whatever the
    /// machine's culture: 12345 becomes "12345" under the key "uin".
    /// </summary>
    static void Report(string name, uint uin) =>
        Imp.Report(name, new Dictionary<string, string> { ["uin"] = uin.ToString(CultureInfo.InvariantCulture) });

    static void Report(string name) => Imp.Report(name, null);

    public static void UpdatePlayerInfo(string authUin, string playerName, string serverId) =>
        Imp.UpdatePlayerInfo(authUin, playerName, serverId);

    public static void UpdateMapId(string curMapId) => Imp.UpdateMapId(curMapId);

    public static void SetClientIP(string clientIP) => Imp.SetClientIP(clientIP);

    /// <summary>
    /// The caller's dictionary is handed on as it is, without a uin being added; a caller that
    /// wants one there has to put it in.
    /// </summary>
    public static void HeartBeat(Params extraParam) => Imp.Report("event_heart_beat", extraParam);

    public static void BattlePing(Params extraParam) => Imp.Report("event_battle_ping", extraParam);

    public static void StartGetServerList(uint uin) => Report("event_start_get_server_list", uin);

    public static void EndGetServerList(uint uin) => Report("event_end_get_server_list", uin);

    public static void EndSelectServer(uint uin) => Report("event_end_select_server", uin);

    public static void StartEnterServer(uint uin) => Report("event_start_enter_server", uin);

    public static void EndEnterServer(uint uin) => Report("event_end_enter_server", uin);

    public static void StartEnterGameScene(uint uin) => Report("event_start_enter_game_scene", uin);

    public static void EndEnterGameScene(uint uin) => Report("event_end_enter_game_scene", uin);

    public static void RoleLoginDir(uint uin) => Report("event_role_login_dir", uin);

    public static void StartCreateRole(uint uin) => Report("event_start_create_role", uin);

    public static void EndCreateRole(uint uin) => Report("event_end_create_role", uin);

    public static void StartLoadingUi(uint uin) => Report("event_start_loading_ui", uin);

    public static void EndLoadingUi(uint uin) => Report("event_end_loading_ui", uin);

    public static void StartLoginSdk() => Report("event_sdk_login");

    /// <summary>
    /// Also raised by SDKCallback.OnLoginCancel, so a login that the player cancels is counted
    /// under this name.
    /// </summary>
    public static void SdkLoginFail() => Report("event_sdk_login_fail");

    public static void StartCheckVersion() => Report("event_start_check_ver");

    public static void EndCheckVersion() => Report("event_end_check_ver");

    public static void ShowCreateRolePage() => Report("event_show_create_role_page");

    public static void ClickChargeBtn() => Report("event_click_charge_btn");

    public static void CloseUseryinsiWindow() => Report("event_close_user_yinsi_window");

    public static void CloseNotice() => Report("event_close_notice");

    public static void ClickUser() => Report("event_click_user_yinsi");

    public static void ClickEnterGame() => Report("event_enter_game");

    public static void ClickCreateRole() => Report("event_click_create_role");
}
