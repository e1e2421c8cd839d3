namespace BattleCore;

/// <summary>A mode whose rules are still to be written: its levels do not start. The real class takes the place of its line here.</summary>
public abstract class MissingLevelLogic : BattleLevelLogic
{
    protected MissingLevelLogic(BattleContext context, LevelLogicType type) : base(context) => m_levelLogicType = type;

    public override bool OnInit()
    {
        BLogger.Warning("there are no rules yet for levels of type {0}", m_levelLogicType);
        return false;
    }
}

public class BattleGuardBlitzLevelLogic(BattleContext context) : MissingLevelLogic(context, LevelLogicType.GuardBlitzLevelType);

public class BattlePengPengTuTengLevelLogic(BattleContext context) : MissingLevelLogic(context, LevelLogicType.PengPengTuTengType);

public class BattleTanSheLevelLogic(BattleContext context) : MissingLevelLogic(context, LevelLogicType.TanSheType);
