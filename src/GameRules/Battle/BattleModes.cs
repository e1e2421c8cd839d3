using BattleCore;
using net;
using ZylFixLib;

namespace BattleReplay;

/// <summary>What the special modes add to a battle's start, in both directions.</summary>
public static class BattleModes
{
    public static void FromCs(CSBattleLevelStartParam cs, StartLevelParam param)
    {
        if (cs.HasWorldBossData != 0 && cs.WorldBossData is var world)
            param.m_worldBossParam = new()
            {
                m_currHP = world.HP,
                m_maxHP = world.MaxHP,
                m_damage = world.Damage,
                m_curHPCount = world.HpMaxRecordCnt,
                m_maxHPCount = world.MaxHpMaxRecordCnt,
                m_damageReduce = FP.FromRaw(world.DamageReduce),
            };
        if (cs.HasCustomBossData != 0 && cs.CustomBossData is var custom)
            param.m_customBossParam = new()
            {
                BossID = custom.BossID,
                IsWeak = custom.IsWeak,
                WeakRatio = FP.FromFloat(custom.WeakRatio),
                BuffCnt = custom.BuffCnt,
                BuffList = custom.BuffList,
            };
        if (cs.HasHellMonsterExtAddData != 0)
            param.m_hellMonsterExtAddParam = new()
            {
                HpAddRatio = FP.FromRaw(cs.HellMonsterExtAddData.HpAddRatio),
                CurHellLevelType = cs.HellMonsterExtAddData.CurHellLevelType,
            };
        if (cs.HasWuXingDungeonData != 0 && cs.WuXingDungeonData is var dungeon)
        {
            param.m_wuxingBossParam = new()
            {
                BuffCnt = dungeon.BuffCnt,
                BuffList = dungeon.BuffList,
                SpiritBuffCnt = dungeon.SpiritBuffCnt,
                SpiritBuffList = dungeon.SpiritBuffList,
            };
            BattleAttrUtil.CSAttrToBattleAttr(dungeon.AttrData, param.m_wuxingBossParam.m_attrData[0]);
        }
        if (cs.HasGuardBlitzData != 0)
            param.m_guardBlitzParam = new() { Difficult = cs.GuardBlitzData.Difficult };
        if (cs.HasXianYuanData != 0 && cs.XianYuanData is var bond)
            param.m_xianYuanStartParam = new()
            {
                XianYuanID = bond.XianYuanID,
                XianYuanRank = bond.XianYuanRank,
                MonsterID = bond.MonsterID,
                m_attrData = [.. bond.Attr.Take((int)bond.AttrCnt).Select(attr => Inherit((uint)attr.AttrID, attr.AttrVal))],
            };
        if (cs.HasMHZBData != 0 && cs.MHZBData is var arena)
            param.m_mhzbStartParam = new()
            {
                AtkRank = arena.AtkRank,
                DefRank = arena.DefRank,
                MonsterID = arena.GuardBeastID,
                GenieIDCnt = arena.GenieCnt,
                GenieIDs = arena.GenieList,
                m_attrData = [.. arena.Attr.Take((int)arena.AttrCnt).Select(attr => Inherit((uint)attr.AttrID, attr.AttrVal))],
            };
        if (cs.HasLeagueData != 0)
            param.m_leagueBossStartParam = new() { MonsterID = cs.LeagueData.MonsterID };
    }

    static InheritAttrData Inherit(uint id, long raw) => new() { AttrID = id, AttrVal = FP.FromRaw(raw) };

    public static void ToCs(StartLevelParam param, CSBattleLevelStartParam cs)
    {
        if (param.m_worldBossParam is { } world)
        {
            cs.HasWorldBossData = 1;
            cs.WorldBossData = new()
            {
                HP = world.m_currHP,
                MaxHP = world.m_maxHP,
                Damage = world.m_damage,
                HpMaxRecordCnt = world.m_curHPCount,
                MaxHpMaxRecordCnt = world.m_maxHPCount,
                DamageReduce = world.m_damageReduce.RawValue,
            };
        }
        if (param.m_customBossParam is { } custom)
        {
            cs.HasCustomBossData = 1;
            cs.CustomBossData = new()
            {
                BossID = custom.BossID,
                IsWeak = custom.IsWeak,
                WeakRatio = custom.WeakRatio.AsFloat(),
                BuffCnt = custom.BuffCnt,
                BuffList = custom.BuffList,
            };
        }
        if (param.m_hellMonsterExtAddParam is { } hell)
        {
            cs.HasHellMonsterExtAddData = 1;
            cs.HellMonsterExtAddData = new() { HpAddRatio = hell.HpAddRatio.RawValue, CurHellLevelType = hell.CurHellLevelType };
        }
        if (param.m_wuxingBossParam is { } dungeon)
        {
            cs.HasWuXingDungeonData = 1;
            cs.WuXingDungeonData = new()
            {
                BuffCnt = dungeon.BuffCnt,
                BuffList = dungeon.BuffList,
                SpiritBuffCnt = dungeon.SpiritBuffCnt,
                SpiritBuffList = dungeon.SpiritBuffList,
            };
            BattleAttrUtil.BattleAttrToCSAttr(dungeon.m_attrData[0], cs.WuXingDungeonData.AttrData);
        }
        if (param.m_guardBlitzParam is { } guard)
            (cs.HasGuardBlitzData, cs.GuardBlitzData) = (1, new() { Difficult = guard.Difficult });
        if (param.m_xianYuanStartParam is { } bond)
        {
            cs.HasXianYuanData = 1;
            cs.XianYuanData = new()
            {
                XianYuanID = bond.XianYuanID,
                XianYuanRank = bond.XianYuanRank,
                MonsterID = bond.MonsterID,
            };
            foreach (var attr in bond.m_attrData.Take(cs.XianYuanData.Attr.Capacity))
                cs.XianYuanData.Attr[(int)cs.XianYuanData.AttrCnt++] = new() { AttrID = attr.AttrID, AttrVal = attr.AttrVal.RawValue };
        }
        if (param.m_mhzbStartParam is { } arena)
        {
            cs.HasMHZBData = 1;
            cs.MHZBData = new()
            {
                AtkRank = arena.AtkRank,
                DefRank = arena.DefRank,
                GuardBeastID = arena.MonsterID,
                GenieCnt = arena.GenieIDCnt,
                GenieList = arena.GenieIDs,
            };
            foreach (var attr in arena.m_attrData.Take(cs.MHZBData.Attr.Capacity))
                cs.MHZBData.Attr[(int)cs.MHZBData.AttrCnt++] = new() { AttrID = attr.AttrID, AttrVal = attr.AttrVal.RawValue };
        }
        if (param.m_leagueBossStartParam is { } league)
            (cs.HasLeagueData, cs.LeagueData) = (1, new() { MonsterID = league.MonsterID });
    }
}
