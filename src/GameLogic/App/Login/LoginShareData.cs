using System.Globalization;

namespace GameLogic;

/// <summary>The requests about roles: a random name, a new role, entering with one.</summary>
public sealed class LoginShareData : Singleton<LoginShareData>
{
    static uint AccountId => DataCenterSys.Instance.GetUserLoginId();

    /// <param name="cb">Error (0: none) and name. Not called when there is no answer.</param>
    public void ReqRandomName(byte bodyType, Action<int, string>? cb)
    {
        var request = new CSQueryRandNameReq { BodyType = bodyType };
        GameClient.Instance.SendCSMsg(
            ProtoUtil.BuildCSMsg(request),
            Net.Id<CSQueryRandNameRes>(),
            (result, pkg) =>
            {
                if (ZylUtil.CheckHaveError(result, pkg, typeof(CSQueryRandNameRes)))
                    return;
                var reply = (CSQueryRandNameRes)pkg!.Body.Message!;
                if (reply.Result.Ret != 0)
                {
                    cb?.Invoke(1, "");
                    UISys.Mgr.ShowTipMsg(reply.Result);
                    return;
                }
                cb?.Invoke(0, reply.Name);
                GameEvent.Get<ILoginUI>().UpdateRandomName(reply.Name);
            },
            true
        );
    }

    public void RequestCreate(byte bodyType, string roleName)
    {
        var request = new CSRoleCreateReq { BodyType = bodyType, RoleName = roleName };
        GameClient.Instance.SendCSMsg(ProtoUtil.BuildCSMsg(request), Net.Id<CSRoleCreateRes>(), OnRoleCreated, true);
    }

    void OnRoleCreated(CSMsgResult result, CSPkg? pkg)
    {
        if (ZylUtil.CheckHaveError(result, pkg, typeof(CSRoleCreateRes)))
            return;
        var reply = (CSRoleCreateRes)pkg!.Body.Message!;
        if (reply.Result.Ret != 0)
        {
            UISys.Mgr.ShowTipMsg(reply.Result);
            if (Game.Me == null && UISys.Mgr.GetWindow<InputRoleNameUI>() == null)
                GameEvent.Get<ILoginUI>().ShowCreateRoleUI();
            return;
        }
        DZylLib.DealMessage(4, reply.RoleName);
        DZylLib.DealMessage(15, reply.CreateTime.ToString(CultureInfo.InvariantCulture));
        DZylLib.DealMessage(3, reply.RoleID.ToString(CultureInfo.InvariantCulture));
        DZylLib.DealMessage(11, "");
        DEventLogReport.EndCreateRole(AccountId);
        ReqRoleLogin(reply.RoleID);
    }

    /// <summary>The reply reaches the data center, which hears every role login. Until then nothing else can be pressed.</summary>
    public void ReqRoleLogin(ulong roleID)
    {
        DEventLogReport.StartEnterGameScene(AccountId);
        GameClient.Instance.SendCSMsg(
            ProtoUtil.BuildCSMsg(new CSRoleLoginReq { RoleID = roleID }),
            Net.Id<CSRoleLoginRes>(),
            static (_, _) => { },
            true
        );
    }
}
