using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// The rules of a feature that makes the hero stronger. While its function is closed, they refuse. After a success his strength
/// is counted anew, and the feature's own state arrives before the answer.
/// </summary>
/// <param name="function">0: always open.</param>
sealed class Growth(Game game, FuncType function, Action<Player> tell)
{
    public void On<Q, R>(Func<Tables, Role, Q, R, Refusal> rule)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() => On<Q, R>((player, q, reply) => rule(player.Server.Tables, player.Role!, q, reply));

    public void On<Q, R>(Func<Player, Q, R, Refusal> rule)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() =>
        game.Rule<Q, R>(
            (player, role, q, reply) =>
                function == 0 || FuncOpen.IsOpen(role, player.Server, function) ? rule(player, q, reply) : Refusal.Locked,
            player =>
            {
                player.Role!.HasGearChanged = true;
                tell(player);
            }
        );

    /// <summary>One step up: there is one, the role may take it, and pays.</summary>
    public static Refusal Take(Role role, Step step, Action take)
    {
        if (!step.Exists)
            return Refusal.WrongState;
        if (!step.May)
            return Refusal.NotAllowed;
        if (!role.Pay(step.Price))
            return Refusal.NotEnough;
        take();
        return Refusal.None;
    }

    /// <summary>So many steps, or as many as can be taken.</summary>
    public static Refusal Times(int times, Func<Refusal> step)
    {
        for (int done = 0; done < times; done++)
            if (step() is var refusal and not Refusal.None)
                return done > 0 ? Refusal.None : refusal;
        return Refusal.None;
    }

    /// <summary>A change that costs nothing.</summary>
    public static Refusal Set(bool may, Action change)
    {
        if (!may)
            return Refusal.WrongState;
        change();
        return Refusal.None;
    }
}
