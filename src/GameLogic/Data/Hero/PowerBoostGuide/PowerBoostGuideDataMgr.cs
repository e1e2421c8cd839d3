namespace GameLogic;

/// <summary>What a defeated player could do to grow stronger.</summary>
public sealed class PowerBoostGuideDataMgr : BaseLogicSys<PowerBoostGuideDataMgr>
{
    const int Suggestions = 3;

    sealed class State
    {
        public readonly Dictionary<uint, bool> Boosts = [];
        public List<PowerBoostGuide>? Rows;
    }
    static State S => PerRole<State>.Now;

    /// <summary>Whoever checks a function's red point says here whether it has something to offer.</summary>
    public void SetFuncPowerBoostState(FuncType type, bool state) => S.Boosts[(uint)type] = state;
    public bool GetFuncPowerBoostState(uint funcId) => S.Boosts.GetValueOrDefault(funcId);
    public bool CanBoostPower(uint funcId) => GetFuncPowerBoostState(funcId);

    /// <summary>Functions with something to offer first, then other open ones. A place may stay empty.</summary>
    public PowerBoostGuide?[] GetPowerBoostGuideLst()
    {
        if (S.Rows == null)
        {
            S.Rows = PowerBoostConfigMgr.Instance.GetPowerBoostGuideOpenLst();
            foreach (var row in S.Rows) S.Boosts[row.FuncID] = false;
        }
        var result = new PowerBoostGuide?[Suggestions];
        S.Rows.Where(row => Ui.IsOpen((FuncType)row.FuncID)).OrderByDescending(row => CanBoostPower(row.FuncID)).Take(Suggestions).ToArray().CopyTo(result, 0);
        return result;
    }
}
