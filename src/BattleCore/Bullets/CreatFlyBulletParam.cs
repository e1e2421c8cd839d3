namespace BattleCore;

public struct CreatFlyBulletParam
{
    public SkillElemBullet elemData;
    public TSVector initPos;
    public TSVector initForward;
    public bool hasDestPos;
    public TSVector destPos;
    public ActorEntity? target;
    public FP damageRatio;
    public FP fiveEleDamageRatio;
    public FP rangeRatio;

    /// <summary>The actor whose hit fired the bullet: it leaves him unharmed.</summary>
    public ActorEntity? firstIgnorActor;

    /// <summary>Fired by a cast: the first test begins at the caster, so that nobody stands too close to be hit.</summary>
    public bool fromCastBullet;

    public static CreatFlyBulletParam CreateParam(SkillElemBullet elem) =>
        new()
        {
            elemData = elem,
            initPos = TSVector.one,
            initForward = TSVector.one,
            destPos = TSVector.one,
            damageRatio = FP.One,
            fiveEleDamageRatio = FP.One,
            rangeRatio = FP.One,
            fromCastBullet = true,
        };
}
