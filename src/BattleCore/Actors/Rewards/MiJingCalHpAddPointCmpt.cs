namespace BattleCore;

/// <summary>Turns the lost hit points of a boss of the secret realm into experience.</summary>
public sealed class MiJingCalHpAddPointCmpt : ActorEntityCmpt;
