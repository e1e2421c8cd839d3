using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Network;

/// <summary>Routes each request to the handler of its feature. What follows from it is kept, or undone.</summary>
sealed class Router(Server server)
{
    static readonly string[] s_questions =
    [
        "DataReq",
        "CfgReq",
        "InfoReq",
        "DetailReq",
        "RecordReq",
        "RefreshLeagueListReq",
        "RefreshMazeRoomListReq",
    ];

    /// <summary>Half of the processors stay free for answers.</summary>
    readonly SemaphoreSlim m_arrivals = new(Math.Max(1, Environment.ProcessorCount / 2));

    /// <summary>False ends the connection.</summary>
    public bool Handle(Connection connection, IMessage request, uint echo)
    {
        if (request is CSActLoginReq login)
        {
            Login.Enter(server, connection, login, echo);
            return true;
        }
        if (connection.Player is not { } player)
            return false;
        lock (player.Lock)
        {
            if (!player.IsAt(connection))
                return false;
            if (player.AnswerTo(echo) is { } before)
            {
                connection.Send(before, echo);
                return true;
            }
            player.Asking = echo;
            player.Role?.ForgetFuture(Clock.Now, Clock.Day);
            bool wasIn = player.Role != null;
            int day = player.Day;
            IMessage? answer = null;
            using var outbox = Outbox.Open(player);
            try
            {
                Login.KeepDay(player);
                Answer(player, request, reply =>
                {
                    player.Remember(echo, answer = reply);
                    connection.Send(reply, echo);
                });
                if (!player.IsArriving)
                    server.Game.AfterAnswer(player);
            }
            catch (Exception e) when (e is not OutOfMemoryException)
            {
                // one faulty rule must not take the world with it; the client's request runs out of time
                Console.Error.WriteLine($"{request.GetType().Name}: {e}");
            }
            var kept = outbox.Close(isPromise: true);
            if (kept != null || player.IsArriving)
                connection.Settling = Settle(kept);

            async Task Settle(Task<bool>? kept)
            {
                if (kept == null || await kept)
                {
                    if (player.IsArriving)
                        await Arrive(player, connection);
                    return;
                }
                lock (player.Lock)
                {
                    player.Undo(wasIn);
                    player.Day = day; // its midnight is undone, too
                    player.ForgetAnswers();
                    if (answer != null)
                        connection.Send(Refused(request, answer), echo);
                }
            }
        }
        player.EmptyInbox();
        return true;
    }

    /// <summary>
    /// The second half of a login: the client loads its hub meanwhile, and its next request waits.
    /// When hundreds come together, all have their answers before most of them are told the rest.
    /// </summary>
    async Task Arrive(Player player, Connection connection)
    {
        Task<bool>? kept;
        await m_arrivals.WaitAsync();
        try
        {
            await Task.Yield();
            kept = TellAll(player, connection);
        }
        finally
        {
            m_arrivals.Release();
        }
        player.EmptyInbox();
        if (kept == null || await kept)
            return;
        // nothing was told: the client begins anew once the disk writes again
        lock (player.Lock)
            if (player.IsAt(connection))
                player.Undo(wasIn: false);
        connection.Close();
    }

    /// <returns>The transaction that it waits for, if any.</returns>
    Task<bool>? TellAll(Player player, Connection connection)
    {
        lock (player.Lock)
        {
            if (!player.IsArriving || !player.IsAt(connection))
                return null; // a later connection is told instead
            using var outbox = Outbox.Open(player);
            try
            {
                server.Game.Enter(player);
                Chapters.TellOpenChapter(player);
                server.Game.AfterAnswer(player);
            }
            catch (Exception e) when (e is not OutOfMemoryException)
            {
                Console.Error.WriteLine($"login: {e}");
            }
            return outbox.Close(isPromise: true);
        }
    }

    /// <summary>What was granted is taken back. Answers that cannot refuse promise nothing, either.</summary>
    static IMessage Refused(IMessage request, IMessage answer)
    {
        if (answer is CSMailGetAllAttachRes)
            return Mail.RefuseAll();
        if (answer is not IResult { Result.Ret: 0 } || request is not IRequest asks)
            return answer;
        var refusal = asks.NewReply();
        refusal.create();
        ((IResult)refusal).Result.Ret = (int)Refusal.NotKept;
        return refusal;
    }

    static bool OnlyAsks(IMessage request) => s_questions.Any(request.GetType().Name.EndsWith);

    void Answer(Player player, IMessage request, Action<IMessage> reply)
    {
        if (server.Game.Handlers.TryGetValue(request.GetType(), out var handler))
        {
            handler(player, request, reply);
            return;
        }
        if (request is not IRequest asks)
            return;
        var answer = asks.NewReply();
        answer.create();
        // a command without a handler must fail, or the client would book a prize or a price; a query gets an empty answer
        if (answer is IResult granted && !OnlyAsks(request))
            granted.Result.Ret = (int)Refusal.NobodyThere;
        reply(answer);
    }
}
