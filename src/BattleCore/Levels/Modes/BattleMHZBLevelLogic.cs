namespace BattleCore;

/// <summary>
/// The treasure arena: the guardian of a place waits there. Nobody brings a sacred beast, and nothing helps against bosses.
/// </summary>
public class BattleMHZBLevelLogic : NormalLevelLogic
{
    public BattleMHZBLevelLogic(BattleContext context)
        : base(context) => m_levelLogicType = LevelLogicType.MHZBType;

    protected override void Enter(PlayerEntity player) => Appear(player);
}
