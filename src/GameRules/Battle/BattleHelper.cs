using BattleCore;
using net;
using ProtoBase;
using ZylFixLib;

namespace BattleReplay;

/// <summary>Turns the server's words for a battle into the battle core's, and a player's build back.</summary>
public static class BattleHelper
{
    public const int MostPlayers = 6;
    const int MoveSlots = 2;

    /// <summary>The same battle that this start record came from.</summary>
    public static StartLevelParam CreateBattleParam(CSBattleLevelStartParam cs) =>
        CreateBattleParam(cs, cs.PlayerData.Take(Math.Min(cs.PlayerCount, MostPlayers)).Select(GetPlayerCreateParamFromCSPlayerData));

    /// <param name="players">They take the place of those in the record.</param>
    public static StartLevelParam CreateBattleParam(CSBattleLevelStartParam cs, IEnumerable<PlayerCreateParam> players)
    {
        var param = new StartLevelParam
        {
            LevelType = (LevelLogicType)cs.BattleType,
            m_mapID = cs.MapID,
            m_levelID = cs.LevelID,
            m_progress = cs.Progress,
            m_isAutoFinish = cs.IsAutoFin == 1,
        };
        BattleModes.Read(cs, param);
        foreach (var player in players)
            param.AddPlayerCreateParam(player);
        return param;
    }

    public static PlayerCreateParam GetPlayerCreateParamFromCSPlayerData(CSBattleLevelPlayData cs)
    {
        var (body, run) = (cs.BaseData, cs.ActorRunData);
        var player = new PlayerCreateParam
        {
            roleId = body.RoleID,
            roleName = body.RoleName,
            playerLv = body.PlayerLevel,
            clothID = body.ClothID,
            weaponID = body.WeaponID,
            LeagueID = body.LeagueID,
            TitleID = body.Title,
            bodyType = body.BodyType,
            equipSuitStar = body.EquipSuitStarLv,
            horse = new() { HorseID = body.Horse.HorseID, FashionStar = (byte)body.Horse.FashionStar },
            wingData = new() { WingID = body.WingData.WingID, FashionStar = (byte)body.WingData.FashionStar },
            AutoReliveNum = run.AutoReliveNum,
            AutoReliveHpPercent = FP.FromFloat(run.AutoReliveHpRate),
            Shield = run.Shield,
            ShieldNew = run.ShieldNew,
            NoDeathCount = run.NoDeathCount,
            NoDeathCountNew = run.NoDeathCountNew,
            NeedLearnBuffID = run.NeedLearnBuffID,
            HP = run.Hp,
            MP = run.Mp,
            TotalUseZhaoShiNum = run.ZhaoShiTotalUseCount,
            m_curLongHunSkillIndex = run.LongHunSkillUseIndex,
            m_curSummonUseIndex = run.SummonUseIndex,
            m_curSummonUseTime = run.SummonUseTime,
            m_curSummonFightTime = run.SummonFightTime,
            SacredBeastStage = run.SacredBeastStage,
            SelectSkillList = [.. cs.SkillList.Take(cs.SkillCount)],
            EquipBuffList = [.. body.EquipBuffList.Take(body.EquipBuffCount)],
            m_fabaoList = [.. body.WearFaBaoList.Take(body.WearFaBaoCount)],
            m_learnBianShenSkillIdList = [.. run.BianShenSkillList.Take(run.BianShenSkillCount).Where(id => id != 0).Distinct()],
            m_activeFiveElemSkillIdList =
            [
                .. run.FiveElemActiveSkillList.Take(run.FiveElemActiveSkillCount).Where(id => id != 0).Distinct(),
            ],
            m_allLongHunSkillList =
            [
                .. body
                    .LongHunSkillList.Take(body.LongHunSkillCnt)
                    .Select(skill => new LongHunSkillEntry { m_skillID = (int)skill.SkillID, m_skillLevel = (uint)skill.Level }),
            ],
            SacredBeastData = new()
            {
                SacredBeastSkillList =
                [
                    .. body.SacredBeastData.SacredBeastSkillList.Take((int)body.SacredBeastData.SacredBeastSkillCnt).Select(id => (uint)id),
                ],
            },
            BuffRecordList =
            [
                .. run
                    .BuffRecordList.Take(run.BuffRecordCnt)
                    .Select(buff => new BuffRecordData
                    {
                        m_buffId = buff.BuffId,
                        m_stackNum = buff.stackNum,
                        m_fromRandomSkill = buff.FromRandomSkill != 0,
                    }),
            ],
        };
        player.TianGongData.CurTianGongEntry.TianGongID = body.TianGongData.CurTianGongData.TianGongID;
        BattleAttrUtil.CSAttrToBattleAttr(cs.AttrData, player.m_baseAttrData);
        ReadMoves(body, player);
        ReadRealm(run.MiJingData, player.MiJingData);
        ReadForms(body, run, player);
        ReadCompanions(body, player);
        return player;
    }

    static ZhaoShiEntry Move(ZhaoShiSkillEntry cs) =>
        new()
        {
            m_id = cs.ZhaoShiID,
            m_level = cs.Level,
            m_skillID = (uint)cs.SkillID,
        };

    static void ReadMoves(CSLevelActorBaseData body, PlayerCreateParam player)
    {
        foreach (var move in body.ZhaoShiTotalList.Take(body.ZhaoShiTotalCount))
            player.AddZhaoShiData(move.ZhaoShiID, move.Level, move.SkillID);
        foreach (var move in body.ZhaoShiSkillList.Take(body.ZhaoShiSkillCount))
            Place(move, player.m_zhaoShiList);
    }

    static void Place(ZhaoShiSkillEntry move, ZhaoShiEntry?[] slots)
    {
        if (move.Pos is >= 1 and <= MoveSlots)
            slots[move.Pos - 1] = Move(move);
        else
            BLogger.Warning("invalid zhaoshi data {0} {1}", move.Pos, move.ZhaoShiID);
    }

    static void ReadRealm(CSLevelActorMiJingData cs, PlayerMiJIngData realm)
    {
        (realm.MiJingCurWave, realm.MiJingScore, realm.MiJingPlayerLevel) = (cs.MiJingMaxWave, cs.MiJingScore, cs.MiJingPlayerLevel);
        (realm.MiJingCurScore, realm.ZhaoShiSkillCount, realm.UseNoDeathCount) = (
            cs.MiJingCurScore,
            cs.ZhaoShiSkillCount,
            cs.UseNoDeathCount
        );
        foreach (var move in cs.ZhaoShiSkillList.Take(cs.ZhaoShiSkillCount))
            Place(move, realm.CurEquipZhaoShi);
        realm.CollectItemRecord =
        [
            .. cs
                .CollectItemRecordList.Take(cs.CollectItemRecordCount)
                .Select(item => new PlayerCollectItemRecore((uint)item.ItemId, (uint)item.TimesLimit) { CollectTimes = item.CollectTimes }),
        ];
        realm.SkillList = [.. cs.SubSkillList.Take(cs.SubSkillCount).Select(id => (int)id).Where(id => id != 0)];
    }

    static void ReadForms(CSLevelActorBaseData body, CSLevelActorRunData run, PlayerCreateParam player)
    {
        foreach (var form in body.BianShenList.Take(body.BianShenCount))
            player.AddBianShenData(
                new()
                {
                    m_bianShenType = (int)form.BianShenType,
                    m_bianShenStarLv = (uint)form.StarLevel,
                    m_allSkillIdList =
                    [
                        .. form.BianShenSkillList.Take((int)form.BianShenSkillCount).Select(id => (uint)id).Where(id => id != 0),
                    ],
                }
            );
        foreach (var used in run.BianShenList.Take(run.BianShenCount))
            if (player.GetBianShenEntry((uint)used.BianShenType) is { } form)
                (form.m_leftBianShenCount, form.m_addBianShenCount, form.m_isFighting) = (
                    used.LeftBianShenCount,
                    used.AddBianShenCount,
                    true
                );
    }

    static void ReadCompanions(CSLevelActorBaseData body, PlayerCreateParam player)
    {
        foreach (var cs in body.PetData.Take(body.PetCount))
        {
            var pet = new PetCreateParam
            {
                m_petID = cs.PetID,
                m_quality = cs.Quality,
                m_prefix = cs.Prefix,
                m_level = cs.Level,
                m_isVaried = cs.IsVaried == 1,
                m_normalSkillID = cs.NormalSkillID,
                m_subSkillList = [.. cs.SubSkillList.Take(cs.SubSkillCount)],
            };
            BattleAttrUtil.CSAttrToBattleAttr(cs.AttrData, pet.m_attrData);
            player.AddPetParam(pet);
        }
        var (spirit, shadow) = (body.SpiritData, player.ShadowData);
        shadow.IsWear = spirit.IsWear != 0;
        (shadow.CurShadowEntry.SpiritID, shadow.CurShadowEntry.SpiritLevel, shadow.CurShadowEntry.StarLevel) = (
            (uint)spirit.Spirit.SpiritID,
            (uint)spirit.Spirit.Level,
            (uint)spirit.Spirit.StarLevel
        );
        BattleAttrUtil.CSAttrToBattleAttr(spirit.Spirit.AttrData, shadow.CurShadowEntry.m_attrData);
        shadow.SkillList =
        [
            .. spirit
                .SkillList.Take((int)spirit.SkillCnt)
                .Where(skill => skill.SkillID != 0)
                .Select(skill => new ShadowSkillEntry { SkillID = (uint)skill.SkillID, SkillLevel = (uint)skill.Level }),
        ];
        shadow.FormatIdList = [.. spirit.FormatIdList.Take((int)spirit.FormatCnt).Select(id => (int)id).Where(id => id != 0)];
        player.SacredEquipData.SacredList =
        [
            .. body
                .SacredEquipData.SacredEquipList.Take((int)body.SacredEquipData.SacredEquipCnt)
                .Select(piece => new SacredEquipEntry
                {
                    Quality = (int)piece.Quality,
                    Type = (int)piece.Type,
                    PinJie = (int)piece.PinJie,
                    SerialNumber = (int)piece.SerialNumber,
                }),
        ];
        player.summonData.StoveLevel = body.SummonData.StoveLevel;
        foreach (var cs in body.SummonData.FightList.Take((int)body.SummonData.FightCnt))
        {
            var summon = new PlayerSummonElemData
            {
                SummonID = cs.SummonID,
                SummonLevel = cs.SummonLevel,
                AwakeType = cs.AwakeType,
                AwakeLevel = cs.AwakeLevel,
                SummonSkillElemDatas =
                [
                    .. cs
                        .SkillList.Take((int)cs.SkillCount)
                        .Select(skill => new PlayerSummonSkillElemData { Level = (uint)skill.Level, SkillType = (uint)skill.SkillType }),
                ],
            };
            BattleAttrUtil.CSAttrToBattleAttr(cs.AttrData, summon.AttrData);
            player.summonData.m_elemDatas.Add(summon);
        }
    }
}
