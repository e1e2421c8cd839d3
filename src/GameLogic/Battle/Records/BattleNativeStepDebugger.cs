using BattleCore;

namespace GameLogic;

/// <summary>Fights a battle a second time beside the first, from what a record would hold, and stops at the first difference.</summary>
public sealed class BattleNativeStepDebugger
{
    const int LongestFrame = 1024;

    readonly BattleStepInput m_stepInput = new();
    readonly BattleStep m_step = new();
    readonly byte[] m_stepInputBuff = new byte[LongestFrame];
    readonly PbWriteBuf m_write = new();
    readonly PbReadBuf m_read = new();
    Battle? m_debugBattle;
    bool m_stepLastFrame;

    /// <summary>The first difference; none so far: CheckOK.</summary>
    public BattleDebugerCheckResult Difference { get; private set; }

    /// <summary>False: what a record holds of the start is not the whole start.</summary>
    public bool Init(Battle battle, StartLevelParam start)
    {
        var told = new CSBattleLevelStartParam();
        BattleRecord.FillStart(start, battle.Context, told);
        var again = BattleHelper.CreateBattleParam(told);
        again.m_needRecordInputSet = true;
        var stack = new PbStack();
        if (!ZylObjectCompare.Compare(start, again, stack, out string error))
            DLogger.Warning("start param copy failed: {0}, err:{1}", stack.TrackStack(), error);
        again.m_needRecordInputSet = false;
        var context = BattleCoreMgr.CreateContext(told.Fps, told.RandomSeed, told.MonsterHpWeakenRatio);
        context.isStepDebugBattle = true;
        m_debugBattle = BattleCoreMgr.CreateBattle(context);
        bool runs = m_debugBattle?.StartLevel(again, m_stepInput, m_step) == true;
        if (!runs)
            Destroy();
        battle.Context.pools.MakeCurrent();
        return runs;
    }

    /// <summary>After each frame of the first battle.</summary>
    public void StepNext(Battle mainBattle, uint frameId)
    {
        if (m_stepLastFrame || m_debugBattle == null || frameId != m_step.CurrFrameId + 1)
            return;
        m_stepLastFrame = mainBattle.Context.IsBattleFinish;
        m_write.set(m_stepInputBuff, LongestFrame);
        mainBattle.InputSet.GetCurrStepSerilizeData(frameId, m_write);
        m_read.set(m_stepInputBuff, m_write.getUsedSize());
        m_stepInput.SetFrameInputData(m_read);
        m_step.StepNext();
        var difference = BattleDebugerCheck.CheckBattleSync(mainBattle, m_debugBattle);
        mainBattle.Context.pools.MakeCurrent();
        if (difference == BattleDebugerCheckResult.CheckOK || Difference != BattleDebugerCheckResult.CheckOK)
            return;
        Difference = difference;
        DLogger.Warning("check battle failed: {0} in frame {1}, record {2}", difference, frameId, BattleSys.Instance.SaveRecord());
    }

    public void Destroy()
    {
        if (m_debugBattle != null)
            BattleCoreMgr.DestroyBattle(m_debugBattle);
        m_debugBattle = null;
    }
}
