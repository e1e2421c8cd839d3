namespace BattleCore;

public sealed partial class Battle
{
    /// <summary>Takes the result as it stands from the actors and the level's rules.</summary>
    public void RefreshSnap()
    {
        List<ActorEntity> players = m_context.actorMgr.GetPlayerEntityList();
        m_snap.m_playerCount = Math.Min(players.Count, BattleRuntimeCheckSnap.MaxPlayers);
        for (int i = 0; i < m_snap.m_playerCount; i++)
        {
            var player = (PlayerEntity)players[i];
            BattlePlayRuntimeData record = m_snap.m_playerData[i];
            TakeActor(record, player);
            TakeModes(record);
            TakeBianShen(record, player.ActorData);
            TakeLists(record, player);
        }

        m_snap.m_monsterCount = 0;
        foreach (ActorEntity actor in m_context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef))
        {
            if (!ActorEntityHelper.IsDied(actor) && actor.ActorType == ActorEntityType.eMonster)
                m_snap.m_monsterCount++;
        }
    }

    private static void TakeActor(BattlePlayRuntimeData record, PlayerEntity player)
    {
        ActorData data = player.ActorData;
        record.m_roleID = player.m_roleId;
        record.m_actorID = player.ActorID;
        record.m_HP = data.HP;
        record.m_MP = data.MP;
        record.m_autoReliveNum = data.AutoReliveCnt;
        record.m_autoReliveHpRate = data.ReliveHpPercent;
        record.m_totalReliveNum = data.TotalReliveCnt;
        record.m_freeReliveNum = data.FreeReliveCnt;
        record.Shield = data.Shield;
        record.ShieldNew = data.ShieldNew;
        record.NoDeathCount = data.NoDeathCount;
        record.NoDeathCountNew = data.NoDeathCountNew;
        record.NeedLearnBuffID = data.NeedLearnBuffID;
        record.m_maxDamageCount = player.RealTotalDamageCnt;
        record.m_damage = player.RealTotalDamage;
        record.TotalUseZhaoShiNum = data.TotalUseZhaoShiNum;
        record.CurLongHunSkillIndex = data.CurLongHunSkillIndex;
        record.CurSummonIndex = data.CurSummonIndex;
        record.SummonUseTime = data.GetSummonUseTime();
        record.SummonFightTime = data.GetSummonFightTime();
        record.SacredBeastStage = data.SacredBeastStage;
        if (player.GetBootyMgr() is { } booty)
        {
            record.m_gold = (int)booty.Gold;
            // The list itself: what is picked up after the end still counts.
            record.m_bootAwardCfgs = booty.BootyAwardCfg;
        }
    }

    private void TakeModes(BattlePlayRuntimeData record)
    {
        LevelLogicType type = m_logic?.LogicType ?? LevelLogicType.BaseType;
        BattleLogicData? data = m_logic?.GetBattleLogicData();

        BattlePvpPlayerInfo? pvp =
            type == LevelLogicType.PVPLevelType && data!.HavePvpLevelData
                ? data.m_battlePvpLevelData.GetPlayerBattleInfo(record.m_roleID)
                : null;
        record.HavePvpExtraData = pvp != null;
        if (pvp != null)
            TakePvp(record.m_pvpExtraData, pvp);

        BattleMiJingPlayerInfo? realm = type is LevelLogicType.MiJingLevelType or LevelLogicType.ForeverLevel
            ? data!.GetRecord(record.m_roleID) as BattleMiJingPlayerInfo
            : null;
        record.HaveMiJingleExtraData = realm != null;
        record.Learnt.Clear();
        record.Learnt.AddRange(m_logic?.Learnt ?? []);
        if (realm != null)
            TakeMiJing(record.MiJingExtraData, realm);

        BattleGuardBlitzPlayerInfo? guard =
            type == LevelLogicType.GuardBlitzLevelType && data!.HaveGuardBlitzLevelData
                ? data.m_battlGuardBlitzLevelData.BattleGuardBlitzPlayerInfo
                : null;
        record.HaveGuardBlitzExtraData = guard != null;
        record.m_guardBlitzExtraData.GuardBlitzTotalScore = guard?.TotalExp ?? record.m_guardBlitzExtraData.GuardBlitzTotalScore;

        BattlePPTTPlayerInfo? totem =
            type == LevelLogicType.PengPengTuTengType && data!.HavePPTTLevelData ? data.m_battlePPTTLevelData.BattlePPTTPlayerInfo : null;
        record.HavePPTTExtraData = totem != null;
        record.m_ppttExtraData.PPTTTotalScore = totem?.TotalExp ?? record.m_ppttExtraData.PPTTTotalScore;

        BattleIslandAdvPlayerInfo? island =
            type == LevelLogicType.IslandAdventure && data!.HaveHDMXLevelData ? data.m_battleHDMXLevelData.BattleIslandAdvPlayerInfo : null;
        record.HaveHDMXExtraData = island != null;
        record.m_hdmxExtraData.HDMXTotalScore = island?.TotalScore ?? record.m_hdmxExtraData.HDMXTotalScore;
    }

    private static void TakePvp(BattlePlayRuntimePvpExtraData extra, BattlePvpPlayerInfo info)
    {
        extra.KillCnt = info.BattleRecore.KillCnt;
        extra.DiedCnt = info.BattleRecore.DiedCnt;
        extra.AssistCnt = info.BattleRecore.AssistKillCnt;
        extra.Level = info.Level;
        extra.LastKillTime = (int)(info.BattleRecore.LastKillTime * 1000);
    }

    private static void TakeMiJing(BattleMiJingExtraData extra, BattleMiJingPlayerInfo info)
    {
        extra.MiJingPlayerLevel = info.Level;
        extra.MiJingCurScore = info.Exp;
        extra.MiJingScore = info.TotalExp;
        extra.MiJingMaxWave = info.MaxWave;
        extra.UseNoDeathCount = info.UseNoDeathCount;
        extra.ZhaoShiSkillCount = 0;
        foreach (ZhaoShiEntry entry in info.CurEquipZhaoShi)
        {
            if (entry.m_id != 0)
                (extra.CurEquipZhaoShi[extra.ZhaoShiSkillCount++] ??= new ZhaoShiEntry()).Set(entry);
        }
        Refill(extra.CollectItemRecord, info.CollectItemRecore, item => item.ItemId != 0);
        Refill(extra.SkillList, info.SkillList, skill => skill != 0);
    }

    private void TakeBianShen(BattlePlayRuntimeData record, ActorData data)
    {
        record.HaveBianShenExtraData = m_logic != null && m_logic.LogicType != LevelLogicType.PVPLevelType;
        if (!record.HaveBianShenExtraData)
            return;
        record.BianShenExtraDataCount = 0;
        for (int i = 0; i < data.BianShenEntrys.Length; i++)
        {
            BianShenEntry? entry = data.BianShenEntrys[i];
            if (entry == null || entry.m_bianShenType == 0)
                continue;
            BattleBianShenExtraData extra = record.m_bianShenExtraDatas[i] ??= new BattleBianShenExtraData();
            extra.BianShenType = entry.m_bianShenType;
            extra.LeftBianShenCount = entry.m_leftBianShenCount;
            extra.AddBianShenCount = entry.m_addBianShenCount;
            record.BianShenExtraDataCount++;
        }
        Refill(record.LearnBianShenSkillIdList, data.m_learnBianShenSkillIdList, id => id != 0);
        Refill(record.ActiveFiveElemSkillIdList, data.m_activeFiveElemSkillIdList, id => id != 0);
    }

    private static void TakeLists(BattlePlayRuntimeData record, PlayerEntity player)
    {
        Refill(record.SacredBeastSkillList, player.GetSacredBeastData().SacredBeastSkillList, _ => true);
        record.BuffRecordList.Clear();
        foreach (BufferItem buff in player.BuffMgr.GetNeedRecordBuffList())
        {
            record.BuffRecordList.Add(
                new BuffRecordData
                {
                    m_buffId = buff.BuffID,
                    m_fromRandomSkill = buff.m_fromRandomSkill,
                    m_stackNum = buff.BuffStackNum,
                }
            );
        }
    }

    private static void Refill<T>(List<T> list, List<T> from, Predicate<T> wanted)
    {
        list.Clear();
        foreach (T item in from)
        {
            if (wanted(item))
                list.Add(item);
        }
    }
}
