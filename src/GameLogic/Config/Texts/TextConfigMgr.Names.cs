/*
 * Builds the names of players for display, with their world or league post filled in through table
 * texts.
 */
namespace GameLogic;

public sealed partial class TextConfigMgr
{
    /// <summary>Players of other worlds carry the number of theirs; 0: it does not matter.</summary>
    public string SetPlayerNameFormat(string name, uint worldID) =>
        worldID == 0 ? name : GetText(ID_LABEL_COMM_PLAYRT_NAME_FORMAT, name, worldID);

    /// <summary>As a channel shows who speaks.</summary>
    public string SetChatPlayerNameFormat(string name, ulong roleID, uint worldID, CS_CHAT_TYPE chatType)
    {
        // Without an own player there is no world to compare with, so the result is empty.
        if (Game.Me is not { } me)
            return "";
        // Global chat shows the number even for the player's own world; the default passes 0
        // there, which leaves the bare name.
        return chatType switch
        {
            CS_CHAT_TYPE.CS_CHAT_LEAGUE => GetText(
                ID_LABLE_CHAT_LEAGUE_PLAYER_NAME,
                LeagueConfigMgr.Instance.GetPosName(LeagueDataMgr.Instance.GetPosByRoleID(roleID)),
                name
            ),
            CS_CHAT_TYPE.CS_CHAT_GLOBAL => GetText(ID_LABEL_COMM_PLAYRT_NAME_FORMAT, name, worldID),
            CS_CHAT_TYPE.CS_CHAT_WORLD => name,
            _ => SetPlayerNameFormat(name, worldID == me.WorldID ? 0 : worldID),
        };
    }
}
