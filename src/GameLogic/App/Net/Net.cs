namespace GameLogic;

/// <summary>How modules and systems talk with the game server.</summary>
public static class Net
{
    public static int Id<M>()
        where M : class, IMessage<M>, new() => M.Id;

    /// <summary>Hands over every message of this class, checked, as a copy that may be kept.</summary>
    public static void On<M>(Action<M> apply)
        where M : class, IMessage<M>, new() => GameClient.Instance.RegCmdHandle(M.Id, (result, pkg) =>
        {
            if (!ZylUtil.CheckHaveError(result, pkg, typeof(M)) && pkg!.Body.Message is M message)
                apply((M)message.Keep());
        });

    public static void Send(IMessage message) => GameClient.Instance.SendCSMsg(ProtoUtil.BuildCSMsg(message));

    /// <summary>
    /// Sends and waits. A refusal shows its text; on success comes `ok`, then the reward window if the reply carries
    /// awards. `refused` follows a refusal's text; `done` is called last, in every case.
    /// </summary>
    public static void Request<R>(
        IRequest<R> request,
        Action<R>? ok = null,
        Action<bool>? done = null,
        bool awards = true,
        bool wait = true,
        Action? refused = null
    )
        where R : class, IMessage<R>, new() => Request(ProtoUtil.BuildCSMsg(request), ok, done, awards, wait, refused);

    /// <summary>A packet that is sent again keeps its number, and the server does nothing twice.</summary>
    public static void Request<R>(
        CSPkg packet,
        Action<R>? ok = null,
        Action<bool>? done = null,
        bool awards = true,
        bool wait = true,
        Action? refused = null
    )
        where R : class, IMessage<R>, new()
    {
        bool answered = false;
        var asker = Game.Me;
        bool sent = GameClient.Instance.SendCSMsg(
            packet,
            R.Id,
            (result, pkg) =>
            {
                answered = true;
                bool granted = false;
                try
                {
                    // answers to a session that has logged out are dropped
                    if (asker != null && asker != Game.Me)
                        return;
                    if (Granted<R>(result, pkg, refused) is not { } reply)
                        return;
                    granted = true;
                    ok?.Invoke(reply);
                    if (awards && reply is IAwards { Awards.AwardItemCnt: > 0 } gain)
                        GameEvent.Get<ICommUI>().ShowGetRewardUI(gain.Awards, false, false, AdType.AD_TYPE_SIGN);
                }
                finally
                {
                    done?.Invoke(granted);
                }
            },
            wait
        );
        if (!sent && !answered)
            done?.Invoke(false);
    }

    /// <summary>True for a refusal, whose reason the player is shown.</summary>
    public static bool Refuses(IMessage reply)
    {
        if (reply is not IResult { Result.Ret: not 0 } refused)
            return false;
        UISys.Mgr.ShowTipMsg(refused.Result);
        return true;
    }

    /// <summary>A copy of the reply; null, and the player knows why, when there is none or it refuses.</summary>
    static R? Granted<R>(CSMsgResult result, CSPkg? pkg, Action? refused)
        where R : class, IMessage<R>, new()
    {
        if (ZylUtil.CheckHaveError(result, pkg, typeof(R)) || pkg!.Body.Message is not R reply)
            return null;
        if (!Refuses(reply))
            return (R)reply.Keep();
        refused?.Invoke();
        return null;
    }
}
