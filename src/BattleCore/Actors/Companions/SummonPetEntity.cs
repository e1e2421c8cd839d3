/*
 * Runs a summoned pet from its summon data until its time is up. OnCreate stores the data, looks
 * up the skills and starts a one-time timer; the later steps and the getters rely on that data.
 * When the timer fires, the pet gets the die event, and OnDestroy stops the timer if the pet goes
 * earlier.
 */
namespace BattleCore;

/// <summary>A creature that a player has called for some time.</summary>
public sealed class SummonPetEntity(BattleContext context) : ActorEntity(context)
{
    private readonly List<uint> m_skillIDList = [];
    private PlayerEntity? m_ownerEntity;
    private FTimer? m_summonTimer;
    private PlayerSummonElemData m_data = null!;

    public override ActorEntityType ActorType => ActorEntityType.eSummonPet;

    public override int GetTypeId() => (int)EntityTypeDefine.EntitySummonPet;

    /// <summary>
    /// Skills keep the order of the summon data; an index past the end gives 0.
    /// </summary>
    public override uint GetSkillByIdx(uint idx) => idx < m_skillIDList.Count ? m_skillIDList[(int)idx] : 0;

    /// <summary>
    /// The number of skills picks the AI: three skills give index 2, one skill or none gives 0.
    /// </summary>
    public override uint GetAITaskID() => SummonConfigMgr.Instance.GetSummonAI(m_data.SummonID, Math.Max(m_skillIDList.Count - 1, 0));

    public override ActorEntity? GetOwnerEntity() => m_ownerEntity;

    public override bool CanIgnoreBox() => false;

    public override bool CanIgnoreWater() => false;

    public void SetOwnerEntity(PlayerEntity owner)
    {
        owner.AddSummonPetEntity(this);
        m_ownerEntity = owner;
    }

    public uint GetModelID()
    {
        // An awakened model takes precedence; 0 means that there is none for this type and level,
        // and the base model is used.
        uint awakened = SummonConfigMgr.Instance.GetAwakeModelID(m_data.SummonID, m_data.AwakeType, m_data.AwakeLevel);
        return awakened != 0 ? awakened : SummonConfigMgr.Instance.GetBaseModelID(m_data.SummonID);
    }

    public override bool OnCreate(ActorEntityCreateData createData)
    {
        if (createData.m_summonData is not { } data)
            return false;
        m_data = data;
        // Cleared first, so that a repeated OnCreate does not append the skills a second time.
        m_skillIDList.Clear();
        foreach (PlayerSummonSkillElemData skill in data.SummonSkillElemDatas)
            m_skillIDList.Add(SummonConfigMgr.Instance.GetSummonSkillID(data.SummonID, skill.SkillType, skill.Level));
        // The stay counts from creation, not from entering the map, and lasts m_summonCanShowTime,
        // which is only the remainder for a summon that was brought back.
        m_summonTimer = m_context.timerMgr.CreateOnceTimer(
            "SummonPetEntity SummonTimer",
            (FP)(long)createData.m_summonCanShowTime,
            OnTimeOut
        );
        return true;
    }

    public override bool OnInitActorAttr()
    {
        ActorData.m_baseData.Set(m_data.AttrData);
        InitModelAttr(GetModelID());
        ConfigData.m_baseMoveSpeed = SummonConfigMgr.Instance.GetSummonSpeed(m_data.SummonID);
        ConfigData.m_defaultNoCollider = true;
        ConfigData.m_noPushMoved = true;
        return true;
    }

    public override bool OnEnterMap()
    {
        PetEntity.AddPetCmpts(this);
        return true;
    }

    /// <summary>
    /// Without this the timer could still fire and send the die event to a destroyed pet.
    /// </summary>
    public override void OnDestroy() => StopTimer();

    public void StopTimer()
    {
        m_context.timerMgr.DestroyTimer(ref m_summonTimer);
    }

    private void OnTimeOut()
    {
        // After the battle has finished, the pet no longer dies when its time runs out.
        if (m_context.IsBattleFinish)
            return;
        ActorEntityEventHelper.SendStateEvent(this, ActorStateEvent.Actor_Die, null);
        StopTimer();
    }
}
