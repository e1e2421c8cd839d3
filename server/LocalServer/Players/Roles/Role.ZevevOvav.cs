namespace LocalServer.Players;

// How far the role has come in the trial vale.
sealed partial class Role
{
    /// <summary>The farthest stage of each of the last days. Replaced, never changed.</summary>
    public Dictionary<int, uint> ValeStages { get; set; } = [];

    public void KeepValeStage(uint stage) => ValeStages = Best(ValeStages, stage);
}
