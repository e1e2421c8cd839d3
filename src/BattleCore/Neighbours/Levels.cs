namespace BattleCore;

// Names that the base of the core refers to, until the real classes land: each is deleted from here when it does.

public sealed class PlayerCollectItemRecore;

public class BattleLevelLogic(BattleContext context)
{
    public BattleContext Context => context;

    public virtual bool IgnoreAimToTarget() => false;
    public virtual bool CheckPosIsValid(FP x, FP z) => true;
    public virtual bool Init(Battle battle) => false;
    public virtual bool Start(int mapID, StartLevelParam startParam) => false;

    public virtual void Update()
    {
    }

    public virtual void OnAfterBattleWin()
    {
    }

    public virtual void Destroy()
    {
    }
}

public class NormalLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleSkillEditorLogic(BattleContext context) : BattleLevelLogic(context);

public class BattlePvpLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleMiJingLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleGuardBlitzLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattlePengPengTuTengLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class ElementTeamLevellLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleIslandAdventureLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleForeverLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleTanSheLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleBeastTideLevelLogic(BattleContext context) : BattleLevelLogic(context);

public class BattleMHZBLevelLogic(BattleContext context) : BattleLevelLogic(context);
