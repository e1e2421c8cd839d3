using GameLogic;

/// <summary>Starts with a role of which nothing is known yet.</summary>
public abstract class RoleTest
{
    protected RoleTest()
    {
        Senders.Ready();
        PerRole.Drop();
    }
}
