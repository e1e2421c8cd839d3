using BattleCore;
using net;
using ProtoBase;

namespace BattleReplay;

/// <summary>A recorded battle: start data, inputs and checksum, enough to replay and verify it elsewhere.</summary>
public static class BattleRecord
{
    const int Gold = 4;

    /// <summary>A packet holds 64 KiB, and the start and the end of the battle need room in it, too.</summary>
    const int LongestRecord = 60_000;

    /// <summary>False when the record of commands is too long to travel.</summary>
    public static bool Fill(Battle battle, StartLevelParam start, CSLevelFinStageClientData data, bool isForFile = false)
    {
        FillStart(start, battle.Context, data.StartParam);
        var buffer = new PbWriteBuf();
        if (data.InputData.Data.Length == 0)
            data.InputData.Data = new byte[204800];
        buffer.set(data.InputData.Data, data.InputData.Data.Length);
        if (!battle.InputSet.ToSerilizeData(buffer, out _) || !isForFile && buffer.getUsedSize() > LongestRecord)
            return false;
        data.InputData.DataSize = buffer.getUsedSize();
        FillEnd(battle.GetCurrSnap(), data.PlayerRunCheckData);
        return true;
    }

    /// <summary>The commands as they travelled; null when they are damaged.</summary>
    public static InputCmdDataSet? Commands(CSBattlePackData data)
    {
        var commands = new InputCmdDataSet();
        return data.DataSize >= 0 && data.DataSize <= data.Data.Length && commands.FromSerilizeData(new PbReadBuf(data.Data, data.DataSize))
            ? commands
            : null;
    }

    // ---- the start
    public static void FillStart(StartLevelParam start, BattleContext context, CSBattleLevelStartParam cs)
    {
        cs.MapID = start.m_mapID;
        cs.LevelID = start.m_levelID;
        cs.Progress = start.m_progress;
        cs.RandomSeed = context.randomSeed;
        cs.MonsterHpWeakenRatio = context.monsterWeakHpRatio.RawValue;
        cs.Fps = context.fps;
        cs.IsAutoFin = (byte)(start.m_isAutoFinish ? 1 : 0);
        cs.BattleType = (int)start.LevelType;
        BattleModes.Write(start, cs);
        cs.PlayerCount = Math.Min(start.GetPlayerCnt(), BattleHelper.MostPlayers);
        for (int i = 0; i < cs.PlayerCount; i++)
            FillPlayer(start.GetPlayerParam(i), cs.PlayerData[i]);
    }

    static void FillPlayer(PlayerCreateParam p, CSBattleLevelPlayData cs)
    {
        var (body, run) = (cs.BaseData, cs.ActorRunData);
        body.RoleID = p.roleId;
        body.RoleName = p.roleName;
        body.PlayerLevel = p.playerLv;
        body.ClothID = p.clothID;
        body.WeaponID = p.weaponID;
        body.LeagueID = p.LeagueID;
        body.Title = p.TitleID;
        body.BodyType = (byte)p.bodyType;
        body.EquipSuitStarLv = p.equipSuitStar;
        (body.Horse.HorseID, body.Horse.FashionStar) = (p.horse.HorseID, p.horse.FashionStar);
        (body.WingData.WingID, body.WingData.FashionStar) = (p.wingData.WingID, p.wingData.FashionStar);
        run.AutoReliveNum = p.AutoReliveNum;
        run.AutoReliveHpRate = p.AutoReliveHpPercent.AsFloat();
        run.Shield = p.Shield;
        run.ShieldNew = p.ShieldNew;
        run.NoDeathCount = p.NoDeathCount;
        run.NoDeathCountNew = p.NoDeathCountNew;
        run.Hp = p.HP;
        run.Mp = p.MP;
        (run.ZhaoShiTotalUseCount, run.NeedLearnBuffID, run.SacredBeastStage) = (
            p.TotalUseZhaoShiNum,
            p.NeedLearnBuffID,
            p.SacredBeastStage
        );
        run.LongHunSkillUseIndex = p.m_curLongHunSkillIndex;
        run.SummonUseIndex = p.m_curSummonUseIndex;
        run.SummonUseTime = p.m_curSummonUseTime;
        run.SummonFightTime = p.m_curSummonFightTime;
        BattleAttrUtil.BattleAttrToCSAttr(p.m_baseAttrData, cs.AttrData);

        (cs.SkillList, cs.SkillCount) = ([.. p.SelectSkillList], p.SelectSkillList.Count);
        body.EquipBuffList = [.. p.EquipBuffList.Take(6)];
        body.EquipBuffCount = body.EquipBuffList.Length;
        (body.WearFaBaoList, body.WearFaBaoCount) = ([.. p.m_fabaoList], p.m_fabaoList.Count);
        (run.BianShenSkillList, run.BianShenSkillCount) = ([.. p.m_learnBianShenSkillIdList], p.m_learnBianShenSkillIdList.Count);
        (run.FiveElemActiveSkillList, run.FiveElemActiveSkillCount) = (
            [.. p.m_activeFiveElemSkillIdList],
            p.m_activeFiveElemSkillIdList.Count
        );
        for (int slot = 0; slot < p.m_zhaoShiList.Length; slot++)
            if (p.m_zhaoShiList[slot] is { m_id: not 0 } move)
                body.ZhaoShiSkillList[body.ZhaoShiSkillCount++] = Move(move, slot + 1);
        foreach (var move in p.m_allZhaoShiList.Where(move => move.m_id != 0))
            body.ZhaoShiTotalList[body.ZhaoShiTotalCount++] = Move(move, 0);
        foreach (var skill in p.m_allLongHunSkillList.Where(skill => skill is { m_skillID: not 0, m_skillLevel: not 0 }))
        {
            var entry = body.LongHunSkillList[body.LongHunSkillCnt++];
            (entry.SkillID, entry.Level) = (Wire(entry.SkillID, skill.m_skillID), Wire(entry.Level, skill.m_skillLevel));
        }
        body.TianGongData.CurTianGongData.TianGongID = p.TianGongData.CurTianGongEntry.TianGongID;
        FillForms(p, body, run);
        FillCompanions(p, body);
        FillRealm(p.MiJingData, run.MiJingData);
        run.BuffRecordCnt = FillBuffs(p.BuffRecordList, run.BuffRecordList);
    }

    /// <summary>Numbers are counted with and without a sign on the two sides.</summary>
    static T Wire<T>(T like, long value)
        where T : struct => (T)Convert.ChangeType(value, typeof(T), System.Globalization.CultureInfo.InvariantCulture);

    static ZhaoShiSkillEntry Move(ZhaoShiEntry move, int pos) =>
        new()
        {
            Pos = pos,
            ZhaoShiID = move.m_id,
            Level = move.m_level,
            SkillID = (int)move.m_skillID,
        };

    static void FillForms(PlayerCreateParam p, CSLevelActorBaseData body, CSLevelActorRunData run)
    {
        foreach (var form in p.m_allBianShenList.Where(form => form.m_bianShenType != 0))
        {
            var cs = body.BianShenList[body.BianShenCount++];
            (cs.BianShenType, cs.StarLevel) = (Wire(cs.BianShenType, form.m_bianShenType), Wire(cs.StarLevel, form.m_bianShenStarLv));
            cs.BianShenSkillList = [.. form.m_allSkillIdList.Select(id => Wire(cs.BianShenSkillList.FirstOrDefault(), id))];
            cs.BianShenSkillCount = Wire(cs.BianShenSkillCount, form.m_allSkillIdList.Count);
        }
        foreach (var form in p.GetFightingBianShenData())
            run.BianShenList[run.BianShenCount++] = new()
            {
                BianShenType = form.m_bianShenType,
                LeftBianShenCount = form.m_leftBianShenCount,
                AddBianShenCount = form.m_addBianShenCount,
            };
    }

    static void FillCompanions(PlayerCreateParam p, CSLevelActorBaseData body)
    {
        foreach (var pet in p.m_petList)
        {
            var cs = body.PetData[body.PetCount++];
            cs.PetID = pet.m_petID;
            cs.Quality = pet.m_quality;
            cs.Prefix = pet.m_prefix;
            cs.Level = pet.m_level;
            cs.IsVaried = (byte)(pet.m_isVaried ? 1 : 0);
            cs.NormalSkillID = pet.m_normalSkillID;
            (cs.SubSkillList, cs.SubSkillCount) = (pet.GetSubSkillArray(), pet.m_subSkillList.Count);
            BattleAttrUtil.BattleAttrToCSAttr(pet.m_attrData, cs.AttrData);
        }
        var (shadow, spirit) = (p.ShadowData, body.SpiritData);
        spirit.IsWear = (byte)(shadow.IsWear ? 1 : 0);
        (spirit.Spirit.SpiritID, spirit.Spirit.Level, spirit.Spirit.StarLevel) = (
            Wire(spirit.Spirit.SpiritID, shadow.CurShadowEntry.SpiritID),
            Wire(spirit.Spirit.Level, shadow.CurShadowEntry.SpiritLevel),
            Wire(spirit.Spirit.StarLevel, shadow.CurShadowEntry.StarLevel)
        );
        BattleAttrUtil.BattleAttrToCSAttr(shadow.CurShadowEntry.m_attrData, spirit.Spirit.AttrData);
        foreach (var skill in shadow.SkillList.Where(skill => skill.SkillID != 0))
        {
            var cs = spirit.SkillList[(int)spirit.SkillCnt++];
            (cs.SkillID, cs.Level) = (Wire(cs.SkillID, skill.SkillID), Wire(cs.Level, skill.SkillLevel));
        }
        spirit.FormatIdList = [.. shadow.FormatIdList.Where(id => id != 0).Select(id => Wire(spirit.FormatIdList.FirstOrDefault(), id))];
        spirit.FormatCnt = Wire(spirit.FormatCnt, spirit.FormatIdList.Length);
        body.SummonData.StoveLevel = p.summonData.StoveLevel;
        foreach (var summon in p.summonData.m_elemDatas)
        {
            var cs = body.SummonData.FightList[(int)body.SummonData.FightCnt++];
            cs.SummonID = summon.SummonID;
            cs.SummonLevel = summon.SummonLevel;
            cs.AwakeType = summon.AwakeType;
            cs.AwakeLevel = summon.AwakeLevel;
            foreach (var skill in summon.SummonSkillElemDatas)
            {
                var entry = cs.SkillList[(int)cs.SkillCount++];
                (entry.Level, entry.SkillType) = (Wire(entry.Level, skill.Level), Wire(entry.SkillType, skill.SkillType));
            }
            BattleAttrUtil.BattleAttrToCSAttr(summon.AttrData, cs.AttrData);
        }
        foreach (var piece in p.SacredEquipData.SacredList)
        {
            var cs = body.SacredEquipData.SacredEquipList[(int)body.SacredEquipData.SacredEquipCnt++];
            cs.Quality = Wire(cs.Quality, piece.Quality);
            cs.Type = Wire(cs.Type, piece.Type);
            cs.PinJie = Wire(cs.PinJie, piece.PinJie);
            cs.SerialNumber = Wire(cs.SerialNumber, piece.SerialNumber);
        }
        var beast = body.SacredBeastData;
        beast.SacredBeastSkillList =
        [
            .. p.SacredBeastData.SacredBeastSkillList.Select(id => Wire(beast.SacredBeastSkillList.FirstOrDefault(), id)),
        ];
        beast.SacredBeastSkillCnt = Wire(beast.SacredBeastSkillCnt, beast.SacredBeastSkillList.Length);
    }

    static void FillRealm(PlayerMiJIngData realm, CSLevelActorMiJingData cs)
    {
        cs.MiJingCurScore = realm.MiJingCurScore;
        cs.MiJingScore = realm.MiJingScore;
        cs.MiJingPlayerLevel = realm.MiJingPlayerLevel;
        cs.MiJingMaxWave = realm.MiJingCurWave;
        cs.UseNoDeathCount = realm.UseNoDeathCount;
        FillGathered(realm.CurEquipZhaoShi.Take(realm.ZhaoShiSkillCount), realm.CollectItemRecord, realm.SkillList, cs);
    }

    /// <summary>With it the next stage begins.</summary>
    static void FillRealm(BattleMiJingExtraData realm, CSLevelActorMiJingData cs)
    {
        cs.MiJingCurScore = realm.MiJingCurScore;
        cs.MiJingScore = realm.MiJingScore;
        cs.MiJingPlayerLevel = realm.MiJingPlayerLevel;
        cs.MiJingMaxWave = realm.MiJingMaxWave;
        cs.UseNoDeathCount = realm.UseNoDeathCount;
        FillGathered(realm.CurEquipZhaoShi.Take(realm.ZhaoShiSkillCount), realm.CollectItemRecord, realm.SkillList, cs);
    }

    const int MostRealmSkills = 32;

    static void FillGathered(
        IEnumerable<ZhaoShiEntry?> moves,
        List<PlayerCollectItemRecore> items,
        List<int> skills,
        CSLevelActorMiJingData cs
    )
    {
        foreach (var move in moves.OfType<ZhaoShiEntry>().Where(move => move.m_id != 0))
            cs.ZhaoShiSkillList[cs.ZhaoShiSkillCount] = Move(move, ++cs.ZhaoShiSkillCount);
        foreach (var item in items.Where(item => item.ItemId != 0).Take(cs.CollectItemRecordList.Capacity))
            cs.CollectItemRecordList[cs.CollectItemRecordCount++] = new()
            {
                ItemId = item.ItemId,
                TimesLimit = item.TimesLimit,
                CollectTimes = item.CollectTimes,
            };
        cs.SubSkillList = [.. skills.Where(id => id != 0).Take(MostRealmSkills)];
        cs.SubSkillCount = cs.SubSkillList.Length;
    }

    /// <returns>How many there are.</returns>
    static int FillBuffs(List<BuffRecordData> buffs, ProtoList<CSLevelActorBuffData> cs)
    {
        int count = Math.Min(buffs.Count, cs.Capacity);
        for (int i = 0; i < count; i++)
            cs[i] = new()
            {
                BuffId = buffs[i].m_buffId,
                stackNum = buffs[i].m_stackNum,
                FromRandomSkill = (byte)(buffs[i].m_fromRandomSkill ? 1 : 0),
            };
        return count;
    }

    // ---- the end
    public static void FillEnd(BattleRuntimeCheckSnap snap, CSBattlePlayerRunCheckData cs)
    {
        (cs.MonsterCount, cs.PlayerCount) = (snap.m_monsterCount, snap.m_playerCount);
        for (int i = 0; i < cs.PlayerCount; i++)
            FillPlayerEnd(snap.m_playerData[i], cs.PlayerRunData[i]);
    }

    /// <summary>For who asks what was paid for: revivals that a skill has given are left out.</summary>
    public static void CountPaid(BattleRuntimeCheckSnap snap, CSBattlePlayerRunCheckData end)
    {
        for (int i = 0; i < end.PlayerCount; i++)
            end.PlayerRunData[i].TotalReliveNum -= snap.m_playerData[i].m_freeReliveNum;
    }

    static void FillPlayerEnd(BattlePlayRuntimeData d, CSBattlePlayerRunData cs)
    {
        cs.RoleID = d.m_roleID;
        cs.HP = d.m_HP;
        cs.MP = d.m_MP;
        cs.Damage = d.m_damage;
        cs.MaxDamageCount = d.m_maxDamageCount;
        (cs.AutoReliveNum, cs.AutoReliveHpRate, cs.TotalReliveNum) = (
            d.m_autoReliveNum,
            d.m_autoReliveHpRate.AsFloat(),
            d.m_totalReliveNum
        );
        cs.Shield = d.Shield;
        cs.ShieldNew = d.ShieldNew;
        cs.NoDeathCount = d.NoDeathCount;
        cs.NoDeathCountNew = d.NoDeathCountNew;
        (cs.ZhaoShiTotalUseCount, cs.LongHunSkillUseIndex, cs.NeedLearnBuffID) = (
            d.TotalUseZhaoShiNum,
            d.CurLongHunSkillIndex,
            d.NeedLearnBuffID
        );
        cs.SummonUseIndex = d.CurSummonIndex;
        cs.SummonUseTime = d.SummonUseTime;
        cs.SummonFightTime = d.SummonFightTime;
        cs.SacredBeastStage = d.SacredBeastStage;
        for (int i = 0; i < d.BianShenExtraDataCount; i++)
            if (d.m_bianShenExtraDatas[i] is { } form)
                cs.BianShenCheckDataList[cs.BianShenCount++] = new()
                {
                    BianShenType = form.BianShenType,
                    LeftBianShenCount = form.LeftBianShenCount,
                    AddBianShenCount = form.AddBianShenCount,
                };
        (cs.BianShenSkillList, cs.BianShenSkillCount) = ([.. d.LearnBianShenSkillIdList], d.LearnBianShenSkillIdList.Count);
        (cs.FiveElemActiveSkillList, cs.FiveElemActiveSkillCount) = ([.. d.ActiveFiveElemSkillIdList], d.ActiveFiveElemSkillIdList.Count);
        (cs.GuardBlitzCheckDataEntry.TotalScore, cs.PPTTCheckDataEntry.TotalScore) = (
            d.m_guardBlitzExtraData.GuardBlitzTotalScore,
            d.m_ppttExtraData.PPTTTotalScore
        );
        cs.HDMXCheckDataEntry.TotalScore = d.m_hdmxExtraData.HDMXTotalScore;
        if (d.HaveMiJingleExtraData)
            FillRealm(d.MiJingExtraData, cs.MiJingData);
        else
            // what was learnt on the way has its place there, in the story, too
            (cs.MiJingData.SubSkillList, cs.MiJingData.SubSkillCount) = ([.. d.Learnt], d.Learnt.Count);
        cs.BuffRecordCnt = FillBuffs(d.BuffRecordList, cs.BuffRecordList);
        SetStageBootyList(d, cs.BootyAwardList);
    }

    /// <summary>How a duel stands, the best first: more beaten, fewer falls, done sooner.</summary>
    public static void FillDuel(BattleRuntimeCheckSnap snap, PvpBattleResult cs)
    {
        cs.PlayerCount = 0;
        foreach (
            var d in snap
                .m_playerData.Take(snap.m_playerCount)
                .OrderByDescending(d => d.m_pvpExtraData.KillCnt)
                .ThenBy(d => d.m_pvpExtraData.DiedCnt)
                .ThenBy(d => d.m_pvpExtraData.LastKillTime)
                .ThenBy(d => d.m_roleID)
        )
            cs.PlayerData[cs.PlayerCount++] = new()
            {
                RoleID = d.m_roleID,
                KillCnt = d.m_pvpExtraData.KillCnt,
                DiedCnt = d.m_pvpExtraData.DiedCnt,
                Level = d.m_pvpExtraData.Level,
                AssistCnt = d.m_pvpExtraData.AssistCnt,
                Damage = (uint)d.m_damage,
            };
    }

    /// <summary>What the player picked up: gold first, then the drops.</summary>
    public static void SetStageBootyList(BattlePlayRuntimeData data, CSBootyAwardList list)
    {
        list.AwardItemCnt = 0;
        if (data.m_gold > 0)
            list.AwardItem[list.AwardItemCnt++] = new() { AwardItemType = Gold, AwardItemCnt = data.m_gold };
        for (int i = 0; i < data.GetBootyCnt() && list.AwardItemCnt < list.AwardItem.Capacity; i++)
            if (data.GetBootyInfo(i, out int id, out int count, out int type, out int[]? param))
                list.AwardItem[list.AwardItemCnt++] = new()
                {
                    AwardItemType = type,
                    AwardItemID = id,
                    AwardItemCnt = count,
                    AwardItemParam = param ?? [0, 0, 0],
                };
    }
}
