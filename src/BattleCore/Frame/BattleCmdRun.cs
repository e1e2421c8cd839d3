namespace BattleCore;

/// <summary>The effect of one command in the frame in which it runs.</summary>
public abstract class BattleCmdRun : FMemPoolObject
{
    protected BattleContext m_context = null!;

    public virtual BattleContext Context => m_context;
    public abstract byte CmdType { get; }

    public virtual void InitFromPool() => OnInit();

    public virtual void Destroy() => OnDestroy();

    public void BindActor(BattleContext context) => m_context = context;

    public void Run(ActorEntity? entity) => OnRun(entity);

    public void Clear() => OnClear();

    /// <summary>Copies the command into the given one.</summary>
    public abstract void PackData(BattleFrameCmd cmdData);

    /// <summary>Returns the runner to the pool of its own type.</summary>
    public abstract void SelfDestroy();

    protected virtual void OnRun(ActorEntity? entity) { }

    protected virtual void OnClear() { }

    protected virtual void OnInit() { }

    protected virtual void OnDestroy() { }
}
