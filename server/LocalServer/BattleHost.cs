namespace LocalServer;

/// <summary>Battles on the server read the content that its tables come from.</summary>
sealed class BattleHost(ContentFiles content) : BattleCore.BattleFileDriver("")
{
    protected override byte[]? ReadFile(string file) => content.Read(file);
}
