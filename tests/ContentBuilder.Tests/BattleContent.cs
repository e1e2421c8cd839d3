using BattleCore;
using ContentBuilder.Core;
using ContentBuilder.Levels;
using ContentBuilder.Skills;
using ContentBuilder.Tables;

namespace ContentBuilder.Tests;

/// <summary>All that battles need, compiled once. Host and tables of battles belong to the process, so these tests take turns.</summary>
[CollectionDefinition(nameof(BattleContent))]
public sealed class BattleContent : IDisposable, ICollectionFixture<BattleContent>
{
    public readonly string Folder = Directory.CreateTempSubdirectory("chapters").FullName;

    public BattleContent()
    {
        var log = new StringWriter();
        Assert.True(new Build(new Sources(Root()), Folder, log).Run([new TableRoom(), new SkillRoom(), new LevelRoom()]), log.ToString());
        new BattleFileDriver(Folder).Register();
    }

    public static string Root()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Game.slnx")))
            folder = folder.Parent!;
        return folder.FullName;
    }

    public void Dispose() => Directory.Delete(Folder, true);
}
