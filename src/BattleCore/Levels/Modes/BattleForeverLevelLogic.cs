namespace BattleCore;

/// <summary>The challenge without end: all begin equally strong, and only the points count.</summary>
public class BattleForeverLevelLogic : LibraryRunLogic
{
    public BattleForeverLevelLogic(BattleContext context)
        : base(context) => m_levelLogicType = LevelLogicType.ForeverLevel;

    public BattleMiJingPlayerData SelfBattleData => GetBattleLogicData().m_battleForeverLevelData;
    protected override CollectItemWaveType Items => CollectItemWaveType.ForeverType;

    public override FP GetMonsterSpawnMaxLimit() => ForeverConfigMgr.Instance.GetFloatParam(ForeverFuncID.MonsterNumMaxLimit);

    public override bool OnInit()
    {
        GetBattleLogicData().HavForeverLevelData = true;
        return base.OnInit();
    }

    protected override void Enter(PlayerEntity player, PlayerCreateParam param)
    {
        SelfBattleData.BattleMiJingPlayerInfo = new BattleMiJingPlayerInfo(1);
        if (ForeverConfigMgr.Instance.GetAtrEntryConfig(m_levelID) is not { } row)
            return;
        ActorData data = player.ActorData;
        foreach (ForeverAtrEntry entry in row.Atrrs)
        {
            if (entry.Type != 0)
                data.m_baseData.SetAttr((ActorAttrDataType)entry.Type, entry.Value);
        }
        data.MarkBaseImpactDirty();
        data.HP = data.AttrData.MaxHP;
    }
}
