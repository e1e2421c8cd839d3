using BattleCore;

namespace GameLogic;

/// <summary>A recorded fight on the screen, as fast as it was fought. It can be held and led on frame by frame.</summary>
public sealed class Replay
{
    const int SlowestFps = 1,
        FastestFps = 60;
    const int Endless = -1;

    readonly InputCmdDataSet m_commands;
    readonly CSBattlePlayerRunCheckData m_end;
    readonly BattleVisitStep m_step = new();
    float m_due;
    int m_left = Endless;

    Replay(InputCmdDataSet commands, CSLevelVerifyBattleReq record)
    {
        (m_commands, m_end, Fps) = (commands, record.PlayerRunCheckData, record.StartParam.Fps);
        m_step.BindSource(commands);
    }

    public int Fps { get; }
    public uint Frame => m_step.CurrFrameId;
    public uint Frames => m_commands.TotalRunFrameCount;
    public bool IsHeld => m_left == 0;

    /// <summary>How the fight's end differs from the one that was recorded; null before it.</summary>
    public CSBattleCheckResult? Result { get; private set; }

    /// <summary>A file may come from anywhere, and from another version of the fights.</summary>
    public static CSBattleCheckResult Read(CSLevelVerifyBattleReq record, out Replay? replay)
    {
        replay = null;
        if (record.BattleVersion != BattleCoreMgr.GetBattleVersion())
            return CSBattleCheckResult.CS_BATTLE_CHECK_BATTLE_VERSION_FAIL;
        bool isSound =
            record.StartParam.Fps is >= SlowestFps and <= FastestFps
            && record.StartParam.PlayerCount is > 0 and <= BattleReplay.BattleHelper.MostPlayers;
        if (!isSound || BattleReplay.BattleRecord.Commands(record.InputData) is not { } commands)
            return CSBattleCheckResult.CS_BATTLE_CHECK_INPUT_INVALID;
        replay = new(commands, record);
        return CSBattleCheckResult.CS_BATTLE_CHECK_OK;
    }

    public bool Start(Battle battle, StartLevelParam start)
    {
        var input = new BattleSimulateInput();
        input.BindRelayData(m_commands);
        return battle.StartLevel(start, input, m_step);
    }

    public void Hold(bool hold) => m_left = hold ? 0 : Endless;

    /// <summary>So many frames more, then it is held.</summary>
    public void Lead(int frames) => m_left = Math.Max(0, frames);

    /// <summary>Once for each of the engine's own steps.</summary>
    public void Update(Battle battle)
    {
        if (IsHeld || Result != null)
            return;
        m_due += Engine.Time.FixedStep * Fps;
        if (m_due < 0.999f)
            return;
        m_due -= 1;
        m_step.UpdateStep();
        if (m_left > 0)
            m_left--;
        if (!battle.Context.IsBattleFinish && Frame < Frames)
            return;
        Result = BattleReplay.ReplayCheck.Compare(battle, m_commands, m_end);
        DLogger.Warning("check result ret: {0}", Result);
    }
}
