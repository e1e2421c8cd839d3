namespace BattleCore;

/// <summary>A runner with its own copy of the command, kept while it waits in the pool.</summary>
public abstract class BattleCmdRunTemplate<TRun, TData> : BattleCmdRun
    where TRun : BattleCmdRunTemplate<TRun, TData>, new()
    where TData : class
{
    private readonly BattleFrameCmd m_cmdData = new();

    protected TData m_data = null!;

    public BattleFrameCmd CmdData => m_cmdData;
    public override byte CmdType => m_cmdData.Type;

    public static TRun Take(BattleFrameCmd cmd)
    {
        TRun run = FMemPool<TRun>.Instance.Alloc();
        cmd.CopyTo(run.CmdData);
        run.m_data = run.MemberOf(run.CmdData.Data);
        return run;
    }

    public override void PackData(BattleFrameCmd cmdData) => m_cmdData.CopyTo(cmdData);

    public override void SelfDestroy() => FMemPool<TRun>.Instance.Free((TRun)this);

    protected abstract TData MemberOf(BattleFrameData data);
}
