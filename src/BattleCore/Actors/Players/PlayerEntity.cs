namespace BattleCore;

/// <summary>A player, steered by his frame commands while his behaviour attacks by itself.</summary>
public sealed class PlayerEntity(BattleContext context) : ActorEntity(context)
{
    private readonly List<PetEntity> m_petList = [];
    private readonly List<ShadowPlayerEntity> m_shadowPlayerList = [];
    private readonly List<SummonPetEntity> m_summonPetList = [];
    private WeaponAttack m_curAttack;
    private WeaponAttack m_originAttack;
    private uint m_titleID;

    public ulong m_roleId;
    public WeaponType m_weaponType { get; set; }

    public uint NormalSkillId => m_curAttack.SkillId;
    public override ActorEntityType ActorType => ActorEntityType.eGamePlayer;
    private PlayerCreateParam PlayerParam => CreateData.m_playerParam!;

    public override int GetTypeId() => (int)EntityTypeDefine.EntityHero;

    public override uint GetSkillByIdx(uint idx) => m_curAttack.SkillId;

    public override uint GetAITaskID() => (uint)ParamConfigMgr.Instance.GetIntParam(m_context.Kind.PlayerAI);

    public void AddPetEntity(PetEntity pet) => m_petList.Add(pet);

    public void AddShadowPlayerEntity(ShadowPlayerEntity shadow) => m_shadowPlayerList.Add(shadow);

    public void AddSummonPetEntity(SummonPetEntity summonPet) => m_summonPetList.Add(summonPet);

    public int GetShadowPlayerCnt() => m_shadowPlayerList.Count;

    public ShadowPlayerEntity GetShadowPlayerByIdx(int idx) => m_shadowPlayerList[idx];

    public PlayerSacredBeastData GetSacredBeastData() => PlayerParam.SacredBeastData;

    public uint GetPlayerTitleID() => m_titleID;

    public override bool OnCreate(ActorEntityCreateData createData)
    {
        if (createData.m_playerParam is not { } param)
            return false;
        m_roleId = param.roleId;
        if (!PlayerBuild.TryReadWeapon(param.weaponID, out m_originAttack))
            return false;
        m_curAttack = m_originAttack;
        m_actorName = param.roleName;
        m_titleID = param.TitleID;
        return true;
    }

    public override bool OnInitActorAttr()
    {
        PlayerCreateParam param = PlayerParam;
        if (param.m_baseAttrData != null)
            ActorData.m_baseData.Set(param.m_baseAttrData);
        ActorData.RefreshAttr();
        PlayerBuild.CopyRunData(this, param);
        ActorData.NeedLearnBuffID = param.NeedLearnBuffID;
        InitBianShenEntrys(param);
        InitLongHunSkillEntrys(param);
        PlayerBuild.DieIfWithoutHp(this);
        if (!PlayerBuild.InitBody(this, param, out WeaponType weaponType))
            return false;
        m_weaponType = weaponType;
        return true;
    }

    public override bool OnEnterMap()
    {
        MoveCmpt = AddCmpt<ActorMoveCmpt>();
        if (!m_context.IsSkillEditor)
            AddBattleCmpts();
        PlayerBuild.AddSkillCaster(this, m_curAttack);
        AddCmpt<SkillEntityImpactCmpt>()!.InitPlayer();
        PlayerBuild.SetMoveAgentParam(MoveCmpt!);
        AddCmpt<ColliderDamageCmpt>();
        AddCmpt<YuanShenSkillCmpt>();
        AddCmpt<SummonPetCmpt>();
        return true;
    }

    public override void AfterCreated()
    {
        if (m_context.IsSkillEditor)
            return;
        PlayerCreateParam param = PlayerParam;
        if (param.SelectSkillList is { Count: > 0 })
        {
            foreach (uint skillId in param.SelectSkillList)
                LearnSkill(skillId);
            ApplySubSkills();
        }
        foreach (int buffId in param.EquipBuffList)
            BuffMgr.AddBuff(buffId, this, false, 0);
        PlayHorseSkills(param.horse);
        foreach (uint skillId in ActorData.m_activeFiveElemSkillIdList.Union(param.m_activeFiveElemSkillIdList).ToList())
        {
            if (skillId != 0)
                LearnFiveElemSkill(skillId, true, true);
        }
        foreach (BuffRecordData record in param.BuffRecordList)
        {
            if (record.m_buffId > 0)
                BuffMgr.AddBuff(record.m_buffId, this, record.m_fromRandomSkill, record.m_stackNum);
        }
        if (!m_context.IsPvpBattle)
        {
            foreach (uint skillId in param.m_learnBianShenSkillIdList)
            {
                if (skillId != 0)
                    LearnBianShenSkill(skillId, true, true);
            }
        }
        m_context.input.CreatePlayerCmdMgr(ActorID);
    }

    /// <summary>Some entries are for the pets, and nobody learns them without pets.</summary>
    public void LearnSkill(uint libSkillId)
    {
        RandomSkillLibraryConfig? row = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(libSkillId);
        if (row == null)
        {
            BLogger.Warning("no skill {0} to learn", libSkillId);
            return;
        }
        if (row.IsPetUse == 1)
            TeachPets(libSkillId);
        else if (PlayerBuild.MayLearn(m_context, row))
            ProcessLibrarySkill(libSkillId, false);
    }

    public void LearnBianShenSkill(uint libSkillId, bool needRecord, bool forceCalcByClient)
    {
        ProcessLibrarySkill(libSkillId, forceCalcByClient);
        if (needRecord)
            ActorData.AddLearnBianShenSkillId(libSkillId);
    }

    public void LearnFiveElemSkill(uint libSkillId, bool needRecord, bool forceCalcByClient)
    {
        ProcessLibrarySkill(libSkillId, forceCalcByClient);
        if (needRecord)
            ActorData.AddLearnFiveElemSkillId(libSkillId);
    }

    /// <param name="bulletPath">Null for that of the weapon.</param>
    /// <param name="hitPath">Null for that of the weapon.</param>
    public void ChangeMainSkill(uint skillId, string? bulletPath, string? hitPath)
    {
        m_curAttack = new WeaponAttack(skillId, bulletPath ?? m_originAttack.BulletPath, hitPath ?? m_originAttack.HitPath);
        PlayerBuild.SetMainSkill(this, m_curAttack);
    }

    public void RecoveryMainSkill() => ChangeMainSkill(m_originAttack.SkillId, m_originAttack.BulletPath, m_originAttack.HitPath);

    /// <summary>For pets that came after the skills.</summary>
    public void RefreshPetSkill()
    {
        if (PlayerParam.SelectSkillList is not { Count: > 0 } skills)
            return;
        foreach (uint skillId in skills)
        {
            RandomSkillLibraryConfig? row = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(skillId);
            if (row == null)
                return;
            if (row.IsPetUse == 1)
                TeachPets(skillId);
        }
        ApplyPetSubSkills();
    }

    private void AddBattleCmpts()
    {
        AddCmpt<SelectTargetCmpt>();
        AddCmpt<AICmpt>();
        AddCmpt<ActorBootyCmpt>();
        AddCmpt<ActorAddMpCmpt>();
        if (!m_context.IsPvpBattle)
            AddCmpt<BianShenCmpt>();
        AddCmpt<PlayerActionRelayCmpt>();
        if (m_context.IsHellLevel)
            AddCmpt<ActorAddFiveElemAtkAndDefCmpt>();
        if (m_context.IsIslandAdventure)
            AddCmpt<ActorRelayEventCmpt>();
        if (m_context.IsYiJieShouChao)
            AddCmpt<ActorBeastTideCollectCmpt>();
    }

    private void InitBianShenEntrys(PlayerCreateParam param)
    {
        List<BianShenEntry> fighting = param.GetFightingBianShenData();
        for (int i = 0; i < ActorData.EntryCount; i++)
        {
            var entry = new BianShenEntry();
            ActorData.BianShenEntrys[i] = entry;
            if (i >= fighting.Count)
                continue;
            entry.m_bianShenType = fighting[i].m_bianShenType;
            entry.m_leftBianShenCount = fighting[i].m_leftBianShenCount;
            entry.m_addBianShenCount = fighting[i].m_addBianShenCount;
            entry.m_bianShenStarLv = fighting[i].m_bianShenStarLv;
            entry.m_allSkillIdList.AddRange(fighting[i].m_allSkillIdList);
        }
    }

    private void InitLongHunSkillEntrys(PlayerCreateParam param)
    {
        for (int i = 0; i < ActorData.EntryCount; i++)
        {
            var entry = new LongHunSkillEntry();
            ActorData.LongHunSkillEntrys[i] = entry;
            if (i >= param.m_allLongHunSkillList.Count)
                continue;
            entry.m_skillID = param.m_allLongHunSkillList[i].m_skillID;
            entry.m_skillLevel = param.m_allLongHunSkillList[i].m_skillLevel;
        }
    }

    private void PlayHorseSkills(PlayerHorseData? horse)
    {
        if (horse is not { HorseID: not 0, FashionStar: not 0 })
            return;
        FashionUpQualityConfig? row = ItemConfigMgr.Instance.GetFashionUpQualityConfig(horse.HorseID, horse.FashionStar);
        foreach (int skillId in row?.PassiveSkillID ?? [])
        {
            if (skillId == 0)
                return;
            BLogger.Info("start learn horse skill, horseId:{0}, fashionStar:{1}, Skill:{2}", horse.HorseID, horse.FashionStar, skillId);
            SkillCaster?.PlaySkill((uint)skillId);
        }
    }

    private void TeachPets(uint libSkillId)
    {
        foreach (PetEntity pet in m_petList)
            pet.ProcessLibrarySkill(libSkillId, false);
    }

    /// <summary>What he has learnt changes his attack, and those of his pets, from now on.</summary>
    public void ApplySubSkills()
    {
        SkillCaster?.m_subSkillMgr?.ApplyAllSubSkill();
        ApplyPetSubSkills();
    }

    private void ApplyPetSubSkills()
    {
        foreach (PetEntity pet in m_petList)
            pet.SkillCaster?.m_subSkillMgr?.ApplyAllSubSkill();
    }
}
