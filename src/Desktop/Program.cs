using Desktop.Gallery;
using Desktop.Game;
using Engine;

if (SystemPackages.Missing is { Length: > 0 } missing)
{
    Console.Error.WriteLine($"The game needs more of your system. On Debian: apt install {string.Join(' ', missing)}");
    return 3;
}
var beside = Path.Combine(AppContext.BaseDirectory, "content");
var content = Path.GetFullPath(Directory.Exists(beside) ? beside : Path.Combine(AppContext.BaseDirectory, "../../../content"));
var data = Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
    "JadeAndInk"
);
var options = new AppOptions(
    "Jade and Ink",
    AppMode.Window,
    content,
    data,
    Widest: 9 / 16f, // all windows of the game are arranged for an upright screen
    Components: [typeof(GameMain).Assembly, typeof(GameBase.SpriteSaveInfo).Assembly, typeof(GameLogic.UISys).Assembly]
);
if (args.Contains("--gallery"))
    return App.Run(options, GalleryScreen.Open);
using var start = new GameStart(args, content, data);
return App.Run(options, start.Open);
