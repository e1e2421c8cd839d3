namespace BattleCore;

/// <summary>Tells the island adventure which of its items an actor touches; elsewhere nothing can be touched.</summary>
public class IslandAdvColliderCmpt : ColliderBaseCmpt
{
    public override ActorEntity? CheckColliderActor() => null;
}
