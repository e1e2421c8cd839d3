using static ResDef.ActivityType;
using static ResDef.FuncType;

namespace GameLogic;

/// <summary>The wings of the role.</summary>
public sealed class WingDataMgr()
    : ClimberSys<WingDataMgr>(
        new(
            FUNC_TYPE_WING,
            FUNC_TYPE_WING_AWAKE,
            FUNC_TYPE_WING_SOUL,
            FUNC_TYPE_WING_FASION,
            FashionType.WingFashionType,
            ResSoulType.SOUL_RES_WING,
            (FUNC_TYPE_SYS_PRIVILEGE_CARD_FASHION, ACTIVITY_TYPE_SYS_PRIVILEGE_CARD_FASHION, RedNodeType.RedNodeTypeSysPrivilegeRoleWing)
        )
    )
{
    static WingNetMgr Asks => WingNetMgr.Instance;

    public override Ladder Ladder => WingCfgMgr.Instance.Ladder;
    public bool IsWearWing => InUse;

    internal void HandWingData(CSWingData data)
    {
        Take(data.Level, data.Stage, data.AwakeLevel, data.FightVal);
        GameEvent.Get<IWingUI>().OnWingDataChange();
    }

    internal void HandWingIsEquip(CSNotifyHorseIsEquip data)
    {
        InUse = data.IsEquip == 1;
        GameEvent.Get<IWingUI>().OnWingStateChange();
    }

    public override void LevelUp(Action grown) => Asks.SendWingLevelUpReq(grown);

    public override void Break(Action grown) => Asks.SendWingStageUpReq(grown);

    public override void Awaken(Action grown) => Asks.WingAwakeLevelUpReq(grown);

    public override void Use(bool wear)
    {
        if (wear)
            Asks.SendWingEquipReq();
        else
            Asks.SendWingEquipUnloadReq();
    }
}
