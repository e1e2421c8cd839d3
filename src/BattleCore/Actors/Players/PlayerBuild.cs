namespace BattleCore;

/// <summary>The attack that a weapon gives, and how it looks.</summary>
internal readonly record struct WeaponAttack(uint SkillId, string? BulletPath, string? HitPath);

/// <summary>What players, their shadows and puppets are built alike from.</summary>
internal static class PlayerBuild
{
    private const int FemaleBody = 2;

    /// <summary>Weapon 0 is none, and fine; one that the tables lack is not.</summary>
    public static bool TryReadWeapon(uint weaponID, out WeaponAttack attack)
    {
        attack = default;
        if (weaponID == 0)
            return true;
        EquipConfig? equip = ItemConfigMgr.Instance.GetEquipCfg(weaponID);
        if (equip == null)
        {
            BLogger.Warning("no equipment {0} for the weapon of a player", weaponID);
            return false;
        }
        WeaponConfig? weapon = ItemConfigMgr.Instance.GetWeaponConfig((WeaponType)equip.WeaponType);
        if (weapon == null)
        {
            BLogger.EditorFatal("invalid weapon confg, weapon type: {0}, WeaponId:{1}", equip.WeaponType, weaponID);
            return false;
        }
        WeaponClothModelConfig? model = ModelConfigMgr.Instance.GetWeaponModelConfig(equip.EquipModelID);
        attack = new WeaponAttack(weapon.AttackSkillID, model?.WeaponBullet, model?.WeaponHitPath);
        return true;
    }

    /// <summary>False when the weapon is not in the tables.</summary>
    public static bool InitBody(ActorEntity actor, PlayerCreateParam param, out WeaponType weaponType)
    {
        EquipConfig? equip = ItemConfigMgr.Instance.GetEquipCfg(param.weaponID);
        weaponType = (WeaponType)(equip?.WeaponType ?? 0);
        if (equip == null)
        {
            BLogger.Warning("no equipment {0} for the weapon of a player", param.weaponID);
            return false;
        }
        FuncIdDef body = param.bodyType == FemaleBody ? FuncIdDef.FemaleDefaultBodyID : FuncIdDef.MaleDefaultBodyID;
        actor.InitModelAttr((uint)ParamConfigMgr.Instance.GetIntParam(body));
        return true;
    }

    public static void CopyRunData(ActorEntity actor, PlayerCreateParam param)
    {
        ActorData data = actor.ActorData;
        data.HP = param.HP;
        data.HpCount = 1;
        data.MP = param.MP;
        data.AutoReliveCnt = param.AutoReliveNum;
        data.ReliveHpPercent = param.AutoReliveHpPercent;
        data.Shield = param.Shield;
        data.ShieldNew = param.ShieldNew;
        data.NoDeathCount = param.NoDeathCount;
        data.NoDeathCountNew = param.NoDeathCountNew;
        data.TotalUseZhaoShiNum = param.TotalUseZhaoShiNum;
        data.CurLongHunSkillIndex = param.m_curLongHunSkillIndex;
        data.CurSummonIndex = param.m_curSummonUseIndex;
        data.SetSummonTime(param.m_curSummonUseTime, param.m_curSummonFightTime);
    }

    public static void DieIfWithoutHp(ActorEntity actor)
    {
        if (actor.ActorData.HP == 0)
            ActorEntityEventHelper.SendStateEvent(actor, ActorStateEvent.Actor_Die, null);
    }

    /// <summary>In most modes the server counts the buffs that change attributes only.</summary>
    public static bool MayLearn(BattleContext context, RandomSkillLibraryConfig row) =>
        (RandomSkillType)row.Type != RandomSkillType.BuffIDType || row.IsBuffFunc != 0 || context.Kind.CountsAllBuffs;

    public static void SetMoveAgentParam(ActorMoveCmpt moveCmpt)
    {
        moveCmpt.Agent.m_needFlockWithEnemy = true;
        moveCmpt.Agent.m_pushOtherEnemyScale = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.PlayerPushMonsterSpeedScale);
        moveCmpt.CanPushOtherEnemy = true;
        moveCmpt.CanBlockOther = true;
        moveCmpt.NeedFlockWithSelfSide = false;
    }

    public static void AddSkillCaster(ActorEntity actor, in WeaponAttack attack)
    {
        actor.AddSkillCaster();
        actor.SkillCaster!.CreateSubSkillMgr();
        SetMainSkill(actor, attack);
    }

    public static void SetMainSkill(ActorEntity actor, in WeaponAttack attack)
    {
        if (actor.SkillCaster is not { } caster)
            return;
        caster.m_subSkillMgr?.SetMainSkillId(attack.SkillId, attack.BulletPath, attack.HitPath);
        caster.MainSkillId = attack.SkillId;
    }
}
