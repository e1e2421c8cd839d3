using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// The rules of a timed activity. While it does not run, they refuse. What a role does in it is counted anew in each run.
/// After a success the activity's own state arrives before the answer.
/// </summary>
sealed class Activity(Game game, ActivityType type, Action<Player> tell)
{
    /// <param name="lingers">Allowed, too, while what was won can still be spent.</param>
    public void On<Q, R>(Func<Player, Tally, Q, R, Refusal> rule, bool lingers = false)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() =>
        game.Rule<Q, R>(
            (player, role, q, reply) =>
                Calendar.RunOf(role, player.Server, type, lingers) is { } run
                    ? rule(player, role.CountsIn(run), q, reply)
                    : Calendar.WhyClosed(role, player.Server, type),
            tell
        );

    /// <summary>Awards for what was reached in this run. Those that nobody has asked for come by letter when it is over.</summary>
    /// <param name="isAsked">Whether this one is meant; several may be.</param>
    public void Claim<Q, R, T>(Func<Player, IEnumerable<T>> all, Func<Q, T, bool> isAsked, Func<Player, Tally, T, Claim> claim)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, IAwards, new()
    {
        On<Q, R>(
            (player, counts, q, reply) =>
                Features.Claim.Take(
                    player,
                    counts,
                    all(player).Where(one => isAsked(q, one)).Select(one => claim(player, counts, one)),
                    reply
                ),
            lingers: true
        );
        game.Owe(type, (player, counts) => Features.Claim.TakeRest(counts, all(player).Select(one => claim(player, counts, one))));
    }
}
