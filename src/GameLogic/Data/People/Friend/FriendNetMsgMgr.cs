namespace GameLogic;

/// <summary>What friends ask of the server, and what it tells about them.</summary>
public sealed class FriendNetMsgMgr : Singleton<FriendNetMsgMgr>
{
    static FriendMgr Friends => FriendMgr.Instance;

    public void Init()
    {
        Net.On<CSFriendDataRes>(Friends.UpdateFriendData);
        Net.On<CSFriendRecommendRes>(Friends.UpdateFriendReCommend);
        Net.On<CSFriendTiLiListRes>(Friends.UpdateFriendTiLiList);
        Net.On<CSFriendApplyListRes>(Friends.UpdateFriendApplyList);
        Net.On<CSQueryBlackListDataRes>(Friends.UpdateFriendBlackList);
        Net.On<CSFriendDelRes>(Deleted);
        Net.On<CSSetNotAcceptInviteRes>(reply =>
        {
            if (!Net.Refuses(reply))
                TeamSys.Instance.NotAcceptInvite = reply.IsNotAccept != 0;
            GameEvent.Get<ITeamUI>().UpdateNotAcceptInvite(TeamSys.Instance.NotAcceptInvite); // also after a refusal: the switch goes back
        });
        Net.On<CSRefreshOnlineListRes>(reply =>
        {
            Net.Refuses(reply);
            Friends.UpdateOnlinePlayerList(reply);
        });
        Net.On<CSFriendInviteDataRes>(reply =>
        {
            Net.Refuses(reply);
            GameEvent.Get<ITeamLogic>().UpdateFriendInviteData(reply);
        });
    }

    static void Deleted(CSFriendDelRes reply)
    {
        if (Net.Refuses(reply))
            return;
        string name = Friends.DelFriendData(reply.DelFriendID);
        if (name == "")
            return;
        if (reply.IsPassive == 1)
            UISys.Mgr.ShowTipMsg(string.Format(UiCaptions.Translate("{0}不再是你的好友了|{0} is no longer your friend"), name));
        else
            Ui.Tip(ID_LABEL_FRIEND_DELETE_SUCC, name);
    }

    // ---- answered by the lists above

    public void FriendDataReq() => Net.Send(new CSFriendDataReq());

    public void FriendReCommendReq() => Net.Send(new CSFriendRecommendReq());

    public void FriendTiLiListReq() => Net.Send(new CSFriendTiLiListReq());

    public void FriendApplyListReq() => Net.Send(new CSFriendApplyListReq());

    public void FriendBlackListReq() => Net.Send(new CSQueryBlackListDataReq());

    public void FriendDelReq(ulong roleId, uint worldID) => Net.Send(new CSFriendDelReq { DelRoleID = roleId, DelWorldID = worldID });

    public void FriendOnlineListReq(net.ChapterInfo chapter) => Net.Send(new CSRefreshOnlineListReq { Chapter = chapter });

    public void FriendInviteDataReq(net.ChapterInfo chapter) => Net.Send(new CSFriendInviteDataReq { Chapter = chapter });

    public void SetNotAcceptInviteReq(bool notAccept) => Net.Send(new CSSetNotAcceptInviteReq { IsSetAccept = (byte)(notAccept ? 0 : 1) });

    // ---- with an answer of their own

    /// <param name="yijian">To all friends; then the ids are 0.</param>
    public void FriendSendTiliReq(ulong roleID, bool yijian, uint worldID) =>
        Net.Request(
            new CSFriendSendTiLiReq
            {
                RoleID = roleID,
                IsOneClick = (byte)(yijian ? 1 : 0),
                WorldID = worldID,
            },
            _ => Ui.Tip(ID_TIPS_FRIEND_SENDSTMA_SUCC)
        );

    public void FriendGetTiliReq(ulong roleId, bool onekey, uint worldID) =>
        Net.Request(
            new CSFriendGetTiLiReq
            {
                RoleID = roleId,
                IsOneClick = (byte)(onekey ? 1 : 0),
                WorldID = worldID,
            },
            reply =>
            {
                Friends.DelFriendTiList(reply.GetedRoleID);
                Ui.Tip(ID_TIPS_FRIEND_GETSTMA_SUCC);
            }
        );

    /// <summary>Whom the last search found is gone, also when this one finds nobody.</summary>
    public void FriendSearchReq(string serchName) =>
        Net.Request(new CSFriendSearchReq { Name = serchName }, Friends.UpdateSearchData, refused: () => Friends.UpdateSearchData(new()));

    public void FriendAddReq(ulong roleId, uint worldID) =>
        Net.Request(new CSFriendApplyReq { ApplyRoleID = roleId, ApplyWorldID = worldID }, _ =>
            Ui.Tip(ID_LABEL_FRIEND_ADD_FRIEND_REQUEST_SUCC)
        );

    /// <summary>Answers an application. It is off the table even when the server refuses.</summary>
    public void HandleFriendAddReq(ulong roleId, ApplyProcEnum proType, uint worldID) =>
        Net.Request(
            new CSFriendApplyProcReq
            {
                RoleID = roleId,
                Proc = (byte)proType,
                WorldID = worldID,
            },
            reply => Friends.DelFriendApplyList(reply.RoleID),
            refused: () => Friends.DelFriendApplyList(roleId)
        );

    public void SetFriendBlackReq(ulong roleID, uint worldID) => Net.Request(new CSAddBlackListReq { RoleID = roleID, WorldID = worldID });

    public void FriendDelBlackReq(ulong roleId, uint worldID) => Net.Request(new CSDelBlackListReq { RoleID = roleId, WorldID = worldID });

    // ---- gifts by links of a mini-game host

    public void WXSendTiLiCheckReq() => Net.Request(new CSWXSendTiLiCheckReq(), _ => GameEvent.Get<ITeamUI>().WXSendTiLiCheck());

    public void WXRecvTiLiCheckReq(ulong SendRoleID, int SendWorldID, int serverSeconds) =>
        Net.Request(
            new CSWXRecvTiLiCheckReq
            {
                SendRoleID = SendRoleID,
                SendWorldID = SendWorldID,
                SendTime = serverSeconds,
            },
            _ => WXShareMgr.Instance.ClearWXInviteData()
        );
}
