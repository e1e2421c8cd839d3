namespace BattleCore;

/// <summary>Lets the team of the island adventure follow the player's steering.</summary>
public sealed class ActorRelayEventCmpt : ActorEntityCmpt
{
    public override void Awake() => AddEventListener<bool, TSVector2>(ActorEntityEventType.ActorCtrlMoveDir, OnCtrlMoveDir);

    private void OnCtrlMoveDir(bool move, TSVector2 moveDir)
    {
        if (Context.IsIslandAdventure && Context.logic is BattleIslandAdventureLevelLogic logic)
            logic.OnCtrlMoveDir(move, moveDir);
    }
}
