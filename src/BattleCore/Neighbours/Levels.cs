namespace BattleCore;

// Names that the base of the core refers to, until the real classes land: each is deleted from here when it does.

public class CollectItemEntity;

public class BattlePvpLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleMiJingLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleGuardBlitzLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattlePengPengTuTengLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class ElementTeamLevellLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleIslandAdventureLevelLogic(BattleContext context) : BattleLevelLogic(context)
{
    public void OnCtrlMoveDir(uint actorId, bool move, TSVector2 moveDir)
    {
    }
}

public class BattleForeverLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleTanSheLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleBeastTideLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleMHZBLevelLogic(BattleContext context) : BattleLevelLogic(context);
