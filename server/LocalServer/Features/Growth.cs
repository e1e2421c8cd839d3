using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// The rules of a feature that makes the hero stronger. While its function is closed, they refuse. After a success his strength
/// is counted anew, and the feature's own state arrives before the answer.
/// </summary>
/// <param name="function">0: always open.</param>
sealed class Growth(Router router, FuncType function, Action<Player> tell)
{
    public void On<Q, R>(Func<Tables, Role, Q, R, Refusal> rule) where Q : class, IRequest<R> where R : class, IMessage<R>, IResult, new()
        => router.Rule<Q, R>((player, role, q, reply) => function == 0 || Functions.IsOpen(role, player.Server, function) ? rule(player.Server.Tables, role, q, reply) : Refusal.Locked, player =>
        {
            player.Role!.HasGearChanged = true;
            tell(player);
        });

    /// <summary>One step up: there is one, the role may take it, and pays.</summary>
    public static Refusal Take(Role role, Step step, Action take)
    {
        if (!step.Exists) return Refusal.WrongState;
        if (!step.May) return Refusal.NotAllowed;
        if (!role.Pay(step.Price)) return Refusal.NotEnough;
        take();
        return Refusal.None;
    }
}
