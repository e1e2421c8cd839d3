namespace GameLogic;

/// <summary>What a defeated player could do to grow stronger.</summary>
public sealed class PowerBoostGuideDataMgr : BaseLogicSys<PowerBoostGuideDataMgr>
{
    const int Suggestions = 3;

    sealed class State
    {
        public readonly Dictionary<uint, bool> Boosts = [];
    }

    static State Current => PerRole<State>.Now;

    /// <summary>Whoever checks a function's red point says here whether it has something to offer.</summary>
    public void SetFuncPowerBoostState(FuncType type, bool state) => Current.Boosts[(uint)type] = state;

    public bool GetFuncPowerBoostState(uint funcId) => Current.Boosts.GetValueOrDefault(funcId);

    /// <summary>Functions with something to offer first, then other open ones. A place may stay empty.</summary>
    public PowerBoostGuide?[] GetPowerBoostGuideLst()
    {
        var result = new PowerBoostGuide?[Suggestions];
        PowerBoostConfigMgr
            .Instance.GetPowerBoostGuideLst()
            .Where(row => Game.IsOpen((FuncType)row.FuncID))
            .OrderByDescending(row => GetFuncPowerBoostState(row.FuncID))
            .Take(Suggestions)
            .ToArray()
            .CopyTo(result, 0);
        return result;
    }
}
