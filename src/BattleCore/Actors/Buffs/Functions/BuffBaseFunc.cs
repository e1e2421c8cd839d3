namespace BattleCore;

/// <summary>What a buff does beyond attributes, states and ticks, for as long as it lasts.</summary>
public abstract class BuffBaseFunc
{
    protected BufferItem m_buffItem = null!;
    protected BuffFuncData m_config = null!;
    protected ActorEntity m_owner = null!;

    public virtual BattleContext Context => m_owner.Context;

    public virtual void OnCreate() { }

    public virtual void OnDestroy() { }

    /// <summary>No function reads its parameters again.</summary>
    public virtual void OnStackChanged() { }

    public void Create(BufferItem item, ActorEntity ownActor, BuffFuncData funcConfig)
    {
        m_buffItem = item;
        m_config = funcConfig;
        m_owner = ownActor;
        OnCreate();
    }

    public void Destroy() => OnDestroy();

    public void UpdateAttrOnStackChanged(BuffFuncData funcConfig)
    {
        m_config = funcConfig;
        OnStackChanged();
    }

    protected uint Param(int index) => m_config.FuncParam[index];

    /// <summary>Shares are given in ten-thousandths.</summary>
    protected FP Share(int index) => (FP)(long)Param(index) / 10000;

    protected FP Seconds(int index) => (FP)(long)Param(index);

    protected void AddOwnerBuff(int buffId)
    {
        if (m_owner != null)
            m_owner.BuffMgr?.AddBuff(buffId, null, false, 0);
    }
}
