namespace BattleCore;

/// <summary>
/// Fights a battle without a screen, as fast as the machine can: live with commands given frame by frame, or as the replay
/// of a record, which is how a result is checked.
/// </summary>
public sealed class BattleRunner : IDisposable
{
    private const int NormalFps = 30;

    private readonly Battle m_battle;
    private readonly BattleStep m_step = new();

    private BattleRunner(Battle battle) => m_battle = battle;

    public Battle Battle => m_battle;

    /// <summary>Takes the commands of a live battle; null in a replay.</summary>
    public BattleRuntimeInput? Input { get; private set; }

    public uint Frame => m_step.CurrFrameId;
    public bool IsFinished => m_battle.Context.IsBattleFinish;
    public ulong Hash => BattleStateHash.Of(m_battle);

    /// <summary>Null when the level cannot be started.</summary>
    /// <param name="monsterWeakenHpRatio">The raw value of a fixed-point number.</param>
    /// <param name="prepare">Called before the level starts, to attach listeners.</param>
    public static BattleRunner? Start(
        StartLevelParam param,
        int seed,
        int fps = NormalFps,
        long monsterWeakenHpRatio = 0,
        Action<BattleContext>? prepare = null
    )
    {
        var input = new BattleRuntimeInput();
        BattleRunner? runner = Start(param, input, seed, fps, monsterWeakenHpRatio, prepare);
        if (runner != null)
            runner.Input = input;
        return runner;
    }

    /// <summary>The record is used up by the replay.</summary>
    public static BattleRunner? StartReplay(
        StartLevelParam param,
        InputCmdDataSet record,
        int seed,
        int fps = NormalFps,
        long monsterWeakenHpRatio = 0
    )
    {
        var input = new BattleSimulateInput();
        input.BindRelayData(record);
        return Start(param, input, seed, fps, monsterWeakenHpRatio);
    }

    /// <summary>With commands from elsewhere.</summary>
    public static BattleRunner? Start(
        StartLevelParam param,
        BattleInput input,
        int seed,
        int fps = NormalFps,
        long monsterWeakenHpRatio = 0,
        Action<BattleContext>? prepare = null
    )
    {
        BattleCoreMgr.ClearLevelCache();
        Battle? battle = BattleCoreMgr.CreateBattle(BattleCoreMgr.CreateContext(fps, seed, monsterWeakenHpRatio));
        if (battle == null)
            return null;
        prepare?.Invoke(battle.Context);
        var runner = new BattleRunner(battle);
        if (battle.StartLevel(param, input, runner.m_step))
            return runner;
        runner.Dispose();
        return null;
    }

    public void RunFrame() => m_step.StepNext();

    /// <summary>Up to the end of the battle, but no further than the given frame.</summary>
    public void RunTo(uint lastFrame)
    {
        while (Frame < lastFrame && !IsFinished)
            RunFrame();
    }

    public void Dispose() => BattleCoreMgr.DestroyBattle(m_battle);
}
