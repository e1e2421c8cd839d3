namespace LocalServer.Players;

// How far the role has come in the trial vale.
sealed partial class Role
{
    /// <summary>The farthest stage of each of the last days. Replaced, never changed.</summary>
    public Dictionary<int, uint> ValeStages { get; set; } = [];

    /// <summary>When it was won.</summary>
    public Dictionary<int, uint> ValeWonAt { get; set; } = [];

    public void KeepValeStage(uint stage) => (ValeStages, ValeWonAt) = Best(ValeStages, ValeWonAt, stage);
}
