namespace BattleCore;

/// <summary>Turns the lost hit points of a boss of the secret realm into experience, in whole steps.</summary>
public sealed class MiJingCalHpAddPointCmpt : ActorEntityCmpt
{
    /// <summary>Paid for down to here.</summary>
    private FP m_lastHpPercent = FP.One;

    public override void Awake() => AddEventListener<FP, bool>(ActorEntityEventType.ActorHpChg, OnHpChg);

    private void OnHpChg(FP hpPercent, bool isDecrease)
    {
        if (
            m_actor.Context.logic is not BattleMiJingLevelLogic { SelfBattleData.BattleMiJingPlayerInfo: { } realm } logic
            || m_actor.CreateData.m_monsterParam is not { m_isBoss: true }
            || hpPercent >= m_lastHpPercent
        )
            return;
        FP rate = MiJingConfigMgr.Instance.GetMiJingMonsterCfg((uint)realm.MaxWave)?.HpAddRateValue ?? FP.Zero;
        FP step = MiJingConfigMgr.Instance.GetFloatParam(MiJingFuncID.MiJingHpAddRate);
        if (rate == FP.Zero || step <= FP.Zero)
            return;
        int steps = ((m_lastHpPercent - hpPercent) / step).AsInt();
        // What is left when he dies is paid as a whole step.
        int exp = m_lastHpPercent < step && hpPercent == FP.Zero ? rate.AsInt() : (rate * steps).AsInt();
        m_lastHpPercent -= step * steps;
        if (exp > 0 && m_actor.Context.actorMgr.GetPlayerEntityList().Find(player => !player.IsDied) is { } player)
            logic.GetExpCalc()!.AddExp(player, exp);
    }
}
