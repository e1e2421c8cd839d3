using SkillEffectDir = BattleCore.SkillEffectDir;
using SkillEffectInfo = BattleCore.SkillEffectInfo;
using SkillElemEffect = BattleCore.SkillElemEffect;

namespace GameLogic;

/// <summary>Where an effect of a skill appears, how it is turned, and which one of several it is.</summary>
public sealed class SkillEffectHandleComm(SkillElemEffect elemData, float mustLifeTime)
{
    readonly List<SkillEffectInfo> m_listEffectInfo = Present(elemData);
    readonly EffectVisualDummyParam m_posDummyParam = new(elemData.m_position.m_dummyParam);

    BattleCore.SkillEffectPosition Place => elemData.m_position;

    static List<SkillEffectInfo> Present(SkillElemEffect elem) =>
        new List<SkillEffectInfo>
        {
            elem.m_effectInfo,
            elem.m_effectInfo2,
            elem.m_effectInfo3,
            elem.m_effectInfo4,
            elem.m_effectInfo5,
        }.FindAll(info => !string.IsNullOrEmpty(info.m_prefabPath));

    internal SkillEffectInfo? SelectEffectInfo() =>
        m_listEffectInfo.Count == 0 ? null : m_listEffectInfo[m_listEffectInfo.Count == 1 ? 0 : Calc.Random(0, m_listEffectInfo.Count)];

    float GetEffectTime(SkillEffectInfo info) => info.m_lifeTime > 0 ? info.m_lifeTime.AsFloat() : mustLifeTime;

    /// <summary>A skill's effects are masked by the player's settings, but never those of monsters.</summary>
    public static bool MaskEffect(uint skillId, bool casterIsMonster) =>
        !casterIsMonster
        && SkillConfigMgr.Instance.GetSkillBaseConfig(skillId) is { EffectMaskID: not 0 and var mask }
        && EffectMaskSettingCfgMgr.Instance.CheckBattleEffectMask((EffectMaskTypeDef)mask);

    ulong CreateWorldPosEffect(Vector3 pos, Quaternion rot, bool forceCreate) =>
        SelectEffectInfo() is not { } info
            ? 0
            : EffectSys.Instance.CreateWorldPosEffect(
                info.m_prefabPath,
                pos,
                rot,
                info.m_scale.AsFloat(),
                GetEffectTime(info),
                info.m_delayDestroyTime.AsFloat(),
                info.m_delayShowTime.AsFloat(),
                new(EffectNumLimitType.SkillEffect, forceCreate),
                info.m_isPlaySkillAni ? (int)info.m_aniIdx : -1
            );

    ulong CreateActorFollowEffect(GameActor actor, Quaternion rotate) =>
        SelectEffectInfo() is not { } info
            ? 0
            : EffectSys.Instance.CreateFollowingEffect(
                info.m_prefabPath,
                new EffectPos().Init(actor, m_posDummyParam),
                rotate,
                info.m_scale.AsFloat(),
                GetEffectTime(info),
                info.m_delayDestroyTime.AsFloat(),
                Place.m_syncRotateWithDummy,
                new(EffectNumLimitType.SkillEffect, actor.IsCtrlActor)
            );

    static Quaternion FlatLook(Vector3 way) => Calc.Look(way with { Y = 0 });

    Quaternion CasterRotation(GameActor caster) => Place.m_dirType == SkillEffectDir.DIR_AS_CASTER ? caster.Rotation : Quaternion.Identity;

    Quaternion TargetRotation(GameActor? caster, GameActor target) =>
        Place.m_dirType switch
        {
            SkillEffectDir.DIR_AS_TARGET => target.Rotation,
            SkillEffectDir.DIR_CASTER_TO_TARGET when caster != null => FlatLook(target.Position - caster.Position),
            _ => Quaternion.Identity,
        };

    // ---- by the caster
    public ulong CreateCasterWorldEffect(GameActor caster) =>
        EffectUtil.GetDummyPointTransform(caster, m_posDummyParam.m_pos) is not { } point
            ? 0
            : CreateWorldPosEffect(EffectUtil.GetEffectPos(point, m_posDummyParam), CasterRotation(caster), caster.IsBoss());

    public ulong CreateCasterFollowEffect(GameActor caster) =>
        EffectUtil.GetDummyPointTransform(caster, m_posDummyParam.m_pos) == null
            ? 0
            : CreateActorFollowEffect(caster, CasterRotation(caster));

    public ulong CreateCasterCenterEffect(GameActor caster) =>
        caster == null ? 0 : CreateWorldPosEffect(caster.Position with { X = 0 }, Quaternion.Identity, caster.IsBoss());

    public ulong CreateMapCenterEffect(GameActor caster) =>
        caster == null ? 0 : CreateWorldPosEffect(new(0, caster.Position.Y, 0), Quaternion.Identity, caster.IsBoss());

    public ulong CreateTranslatePosEffect(GameActor caster) =>
        caster == null
            ? 0
            : CreateWorldPosEffect(BattleCoreUtil.TsToVec(caster.BindEntity.TranslatePos), Quaternion.Identity, caster.IsBoss());

    // ---- where it hits
    public void CreateTargetEffect(GameActor? caster, GameActor? target, bool follow)
    {
        if (Place.m_dirType == SkillEffectDir.DIR_CASTER_TO_TARGET && caster == null)
            return;
        if (EffectUtil.GetDummyPointTransform(target, m_posDummyParam.m_pos) is not { } point)
            return;
        var rotation = TargetRotation(caster, target!);
        if (follow)
            CreateActorFollowEffect(target!, rotation);
        else
            CreateWorldPosEffect(EffectUtil.GetEffectPos(point, m_posDummyParam), rotation, caster != null && caster.IsBoss());
    }

    public void CreateHitEffect(GameActor? caster, Vector3 hitPos, Vector3 normalDir)
    {
        var pos = hitPos + m_posDummyParam.m_posOffset;
        var rotation = Place.m_dirType switch
        {
            SkillEffectDir.DIR_HIT_NORMAL => Calc.Look(normalDir),
            SkillEffectDir.DIR_CASTER_TO_TARGET when caster != null => FlatLook(pos - caster.Position),
            _ => Quaternion.Identity,
        };
        CreateWorldPosEffect(pos, rotation, caster != null && caster.IsBoss());
    }
}
