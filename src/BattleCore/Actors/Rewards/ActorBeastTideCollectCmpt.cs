namespace BattleCore;

/// <summary>Picks up what lies around the player while hordes come.</summary>
public sealed class ActorBeastTideCollectCmpt : ActorEntityCmpt;
