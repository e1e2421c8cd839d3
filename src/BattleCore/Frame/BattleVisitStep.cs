namespace BattleCore;

/// <summary>Replays a record, one frame a call, up to the frame where it ends.</summary>
public sealed class BattleVisitStep : BattleStep
{
    private InputCmdDataSet? m_cmdSet;

    public void BindSource(InputCmdDataSet source) => m_cmdSet = source;

    public override void UpdateStep()
    {
        if (m_cmdSet != null && m_currFrame < m_cmdSet.TotalRunFrameCount)
            StepNext();
    }
}
