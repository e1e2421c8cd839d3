namespace GameLogic;

/// <summary>The battle core's host in the client: its clock stands still when the game does.</summary>
public sealed class BattleCoreDriver(string contentFolder) : BattleCore.BattleFileDriver(contentFolder)
{
    public override double GetEngineTime() => Engine.Time.Now;

    public override int GetEngineFrameCount() => (int)Engine.Time.Frame;

    /// <summary>In bundles tables lie with the other resources.</summary>
    protected override byte[]? ReadFile(string file)
    {
        const string tables = "StreamingAssets/",
            resources = "Resources/";
        return base.ReadFile(file)
            ?? Assets.Bytes(
                file.StartsWith(tables, StringComparison.Ordinal) ? "Config/" + file[tables.Length..] : file[resources.Length..]
            );
    }

    public override void ReportException(string exception, string message) =>
        DBugly.ReportException(exception, message, Environment.StackTrace);
}
