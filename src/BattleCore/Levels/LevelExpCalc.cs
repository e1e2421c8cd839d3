namespace BattleCore;

/// <summary>
/// Levels within a battle, in the modes that have them. It only counts and reports; the rules of the mode take over what
/// has changed.
/// </summary>
public sealed class LevelExpCalc(BattleLevelLogic logic)
{
    private Action<ActorEntity, ExpParam>? m_expChangeCallBack;

    public void Init(Action<ActorEntity, ExpParam>? callback) => m_expChangeCallBack = callback;

    /// <summary>For players and their shadows.</summary>
    public void AddExp(ActorEntity actor, int exp)
    {
        if (actor.CreateData.m_playerParam is not { } param)
            return;
        BattleLogicData data = logic.GetBattleLogicData();
        if (data.HavePvpLevelData && data.m_battlePvpLevelData.GetPlayerBattleInfo(param.roleId) is { } pvp)
            Gain(actor, param.roleId, pvp.Level, pvp.Exp, exp, 0, level => PvpConfigMgr.Instance.GetPvpLevelUpCfg(level)?.Exp);
        if (data.HaveMiJingLevelData && data.m_battleMiJingLevelData.BattleMiJingPlayerInfo is { } realm)
            Gain(actor, param.roleId, realm.Level, realm.Exp, exp, realm.TotalExp += exp, level =>
                MiJingConfigMgr.Instance.GetMiJingLevelUpCfg(level)?.Score
            );
        if (data.HavForeverLevelData && data.m_battleForeverLevelData.BattleMiJingPlayerInfo is { } forever)
            Gain(actor, param.roleId, forever.Level, forever.Exp, exp, forever.TotalExp += exp, level =>
                ForeverConfigMgr.Instance.GetForeverLevelUpCfg(level)?.Score
            );
        if (data.HaveGuardBlitzLevelData && data.m_battlGuardBlitzLevelData.BattleGuardBlitzPlayerInfo is { } guard)
        {
            int difficult = logic.Context.start.m_guardBlitzParam?.Difficult ?? 1;
            Gain(actor, param.roleId, guard.Level, guard.Exp, exp, guard.TotalExp += exp, level =>
                GuardBlitzConfigMgr.Instance.GetGuardBlitzLevelUpCfg(difficult, level)?.Score
            );
        }
        if (data.HavePPTTLevelData && data.m_battlePPTTLevelData.BattlePPTTPlayerInfo is { } totem)
            Gain(actor, param.roleId, totem.Level, totem.Exp, exp, totem.TotalExp += exp, level =>
                PengPengTuTengCfgMgr.Instance.GetPPTTLevelUpCfg(level)?.Score
            );
        if (
            data.HaveYiJieShouChao
            && data.m_battleBeastTideLevelData.BattleBeastTidePlayerInfo.TryGetValue(param.roleId, out BattleBeastTideInfo? horde)
        )
            Gain(
                actor,
                param.roleId,
                horde.Level,
                horde.Exp,
                exp,
                horde.TotalExp += exp,
                level => BeastTideConfigMgr.Instance.GetLvUpCfgByLv(level)?.NeedExp,
                true
            );
    }

    /// <summary>What is left of the level goes first; who has nothing left drops a level, but not below the protected ones.</summary>
    public void PvpActorDie(ActorEntity actor)
    {
        BattleLogicData data = logic.GetBattleLogicData();
        if (
            !data.HavePvpLevelData
            || data.m_battlePvpLevelData.GetPlayerBattleInfo(actor.CreateData.m_playerParam?.roleId ?? 0) is not { } info
        )
            return;
        var change = new ExpParam
        {
            roleId = info.RoleId,
            oldLv = info.Level,
            oldExp = info.Exp,
            newLv = info.Level,
        };
        if (info.Exp >= 1)
        {
            change.loseExpVal = info.Exp;
            m_expChangeCallBack?.Invoke(actor, change);
            return;
        }
        bool drops = info.Level > PvpConfigMgr.Instance.GetIntParam(PvpFuncID.PvpLvProtect);
        if (PvpConfigMgr.Instance.GetPvpLevelUpCfg(drops ? info.Level - 1 : info.Level) is not { } row)
            return;
        change.loseExpVal = row.Exp / 2;
        if (drops)
        {
            change.newLv = info.Level - 1;
            change.newExp = row.Exp - row.Exp / 2;
        }
        m_expChangeCallBack?.Invoke(actor, change);
    }

    /// <param name="need">From a level to the next; null at the top, where nobody keeps experience.</param>
    /// <param name="tellsNeed">Whether the report says what the new level needs.</param>
    private void Gain(
        ActorEntity actor,
        ulong roleId,
        int level,
        int exp,
        int gained,
        int total,
        Func<int, int?> need,
        bool tellsNeed = false
    )
    {
        var change = new ExpParam
        {
            roleId = roleId,
            oldLv = level,
            oldExp = exp,
            newLv = level,
            newExp = exp + gained,
            totalExp = total,
        };
        while (need(change.newLv) is { } step)
        {
            if (change.newExp < step)
            {
                change.curLevelExp = tellsNeed ? step : 0;
                m_expChangeCallBack?.Invoke(actor, change);
                return;
            }
            change.newLv++;
            change.newExp -= step;
        }
        change.newExp = 0;
        m_expChangeCallBack?.Invoke(actor, change);
    }
}
