namespace GameLogic;

/// <summary>An attach point, with an offset in its own frame.</summary>
public sealed class EffectVisualDummyParam
{
    public DummyPoint m_pos = DummyPoint.DM_ACTOR_S_BREAST;
    public Vector3 m_posOffset;

    public EffectVisualDummyParam() { }

    public EffectVisualDummyParam(BattleCore.SkillDummyParam? param)
    {
        if (param != null)
            (m_pos, m_posOffset) = (param.m_pos, BattleCoreUtil.TsToVec(param.m_posOffset));
    }
}

/// <summary>Where an effect clings: to an attach point of an actor.</summary>
public sealed class EffectPos
{
    GameActor? m_target;
    EffectVisualDummyParam? m_dmParam;

    public EffectPos() { }

    public EffectPos(GameActor actor, DummyPoint dummy) => Init(actor, new EffectVisualDummyParam { m_pos = dummy });

    public EffectPos Init(GameActor actor, BattleCore.SkillDummyParam? dummyParam) => Init(actor, new EffectVisualDummyParam(dummyParam));

    public EffectPos Init(GameActor actor, EffectVisualDummyParam dummyParam)
    {
        (m_target, m_dmParam) = (actor, dummyParam);
        return this;
    }

    /// <summary>An unknown name leaves the place empty: what stands there stays hidden.</summary>
    public EffectPos Init(GameActor actor, string dummyName, float offsetX, float offsetY, float offsetZ)
    {
        var point = AvatarDefine.GetDummyPointByName(dummyName);
        if (point != DummyPoint.DM_NONE)
            return Init(actor, new EffectVisualDummyParam { m_pos = point, m_posOffset = new(offsetX, offsetY, offsetZ) });
        DLogger.EditorFatal("Invalid dummy name: {0}", dummyName);
        (m_target, m_dmParam) = (null, null);
        return this;
    }

    public bool GetWorldPosRot(out Vector3 pos, out Quaternion rot)
    {
        (pos, rot) = (default, Quaternion.Identity);
        if (m_target == null || m_dmParam == null || EffectUtil.GetDummyPointTransform(m_target, m_dmParam.m_pos) is not { } point)
            return false;
        (pos, rot) = (EffectUtil.GetEffectPos(point, m_dmParam), point.Rotation);
        return true;
    }
}

public static class EffectUtil
{
    public static Node? GetDummyPointTransform(GameActor? actor, DummyPoint point) =>
        actor == null ? null : actor.Display?.ActorDummy.GetDummyPoint(point);

    public static Node? GetDummyPointTransform(GameActor? actor, string name) =>
        actor == null ? null : actor.Display?.ActorDummy.GetDummyPoint(name);

    /// <summary>The actor's own place when it has no such point.</summary>
    public static Vector3 GetDummyPointPosition(GameActor actor, string name) =>
        GetDummyPointTransform(actor, name)?.Position ?? actor.Position;

    public static Vector3 GetDummyPointPosition(GameActor actor, DummyPoint point) =>
        GetDummyPointTransform(actor, point)?.Position ?? actor.Position;

    public static Vector3 GetEffectPos(Node point, EffectVisualDummyParam param) =>
        param.m_posOffset == default ? point.Position : point.Position + point.DirToWorld(param.m_posOffset);
}
