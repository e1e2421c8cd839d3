using System.Globalization;

namespace GameLogic;

/// <summary>What a player tells the operator, redeems, and says of himself.</summary>
public sealed class SettingNetMgr : NetModule<SettingNetMgr>
{
    /// <summary>It travels in the address of a request.</summary>
    public const int LongestFeedback = 400;

    /// <summary>A motto may be looked at by people, and refused later.</summary>
    public void RegCmdHandle() => On<CSNotifyCheckResult>(m => Net.Refuses(m));

    /// <summary>To the operator's own service. An edition without one drops it.</summary>
    public void SendReflectionReq(string content)
    {
        if (PlatformConfigMgr.Instance.FeedBackUrl is not { Length: > 0 } address || Game.Me is not { } me)
            return;
        var url = new HttpRequestUrl(address);
        url.AddParam("Uin", DataCenterSys.Instance.AuthMgr.CurrAuthAccount?.uin.ToString(CultureInfo.InvariantCulture) ?? "");
        url.AddParam("RoleName", me.roleName);
        url.AddParam("ChannelName", DZylLib.GetChannelName());
        url.AddParam("Content", content.Length > LongestFeedback ? content[..LongestFeedback] : content);
        url.AddParam("worldid", DataCenterSys.Instance.DirMgr.SelectWorldId.ToString(CultureInfo.InvariantCulture));
        url.AddParam("roleid", me.roleid.ToString(CultureInfo.InvariantCulture));
        string plain = url.GetParams();
        url.SetParams(RSAHelper.Wrap(plain));
        if (url.GetParams() == plain && !AccountAuthMgr.IsSafe(address))
        {
            SendReflectionReq(CSMsgResult.InternalError, "");
            return;
        }
        DHttpRequest.Request(url.UrlFullPath, SendReflectionReq, 0, false);
    }

    static void SendReflectionReq(CSMsgResult result, string response)
    {
        if (result == CSMsgResult.NoError)
            Ui.Tip(ID_LABEL_SETTING_FEEDBACK_SUCCESS);
        else
            Ui.Tip(ID_LABEL_SETTING_FEEDBACK_FAIL, result);
    }

    public void ExchangeGiftReq(string code) => Ask(new CSGetChannelGiftReq { Seq = code }, reply => Ui.ShowAwards(reply.BootyAwardList));

    public void SetPersonalSignReq(string sign) => Ask(new CSSetPersonalSignReq { Sign = sign });

    /// <summary>Here the player is told how the line failed.</summary>
    static void Ask<R>(IRequest<R> request, Action<R>? ok = null)
        where R : class, IMessage<R>, new() =>
        GameClient.Instance.SendCSMsg(
            ProtoUtil.BuildCSMsg(request),
            R.Id,
            (result, pkg) =>
            {
                if (result != CSMsgResult.NoError || pkg?.Body.Message is not R reply)
                    Ui.Tip(ID_EXCHANGE_GIFT_ERROR, result);
                else if (!Net.Refuses(reply))
                    ok?.Invoke((R)reply.Keep());
            },
            true
        );

    public void RoleModifyBodyTypeReq(uint BodyType, uint isUseFreeCount) =>
        Request(new CSRoleModifyBodyTypeReq { BodyType = (byte)BodyType, IsUseFreeTime = (byte)isUseFreeCount }, _ =>
        {
            GameEvent.Get<ICommUI>().CloseChangeSexUI();
            Ui.Tip(ID_TIPS_CHANGE_SEX_SUCC);
        });
}
