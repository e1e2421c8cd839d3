namespace BattleCore;

/// <summary>A floor of a spirit tower: an ordinary stage, and the tower lends everybody its strength.</summary>
public class ElementTeamLevellLogic : NormalLevelLogic
{
    public ElementTeamLevellLogic(BattleContext context)
        : base(context) => m_levelLogicType = LevelLogicType.ElementTeamType;

    protected override void Enter(PlayerEntity player)
    {
        if (ElementTeamCfgMgr.Instance.GetTowerConfigByChapter(m_curLevelBaseCfg?.ChapterID ?? 0) is { BuffID: not 0 } tower)
            player.BuffMgr.AddBuff(tower.BuffID, null, false, 0);
        m_beastCtrl.OnSacredBeastCtrlInit(player, m_startParam.m_progress);
    }
}
