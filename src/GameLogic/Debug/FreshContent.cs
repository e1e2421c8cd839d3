using System.Diagnostics;
using System.Text;

namespace GameLogic;

/// <summary>F9: makes what has changed in the checkout that this program was built from, and lets the running game go on with it.</summary>
static class FreshContent
{
    static bool s_isMaking;
    static DateTime s_since = Process.GetCurrentProcess().StartTime.ToUniversalTime();

    /// <summary>Above the program's own folder; null for a game that was installed.</summary>
    public static string? Checkout { get; } = Find();

    static FreshContent() => Dev.Await(() => s_isMaking);

    static string? Find()
    {
        string? root = AppContext.BaseDirectory;
        while (root != null && !Directory.Exists(Path.Combine(root, "src", "GameLogic", "UI")))
            root = Path.GetDirectoryName(root);
        return root;
    }

    /// <param name="then">Gets what is wrong, by file and line; "": nothing. Then everything on the disk is as it was.</param>
    public static void Make(Action<string> then)
    {
        if (s_isMaking)
            return;
        string builder = Path.Combine(Checkout ?? "", "artifacts", "bin", "ContentBuilder", "release", "ContentBuilder.dll");
        if (Checkout == null || !File.Exists(builder) || !IsMadeHere)
        {
            then("");
            return;
        }
        s_isMaking = true;
        Task.Run(() =>
        {
            string said;
            try
            {
                said = Run(builder, Checkout);
            }
            catch (Exception e)
            {
                said = e.Message;
            }
            App.Post(() =>
            {
                s_isMaking = false;
                then(said);
            });
        });
    }

    /// <summary>Another folder may hold bundles, or what somebody wants to keep.</summary>
    static bool IsMadeHere => Path.GetFullPath(Files.Content).TrimEnd('/', '\\') == Path.Combine(Checkout!, "artifacts", "content");

    static string Run(string builder, string checkout)
    {
        using var process = Process.Start(
            new ProcessStartInfo("dotnet", [builder, checkout, Files.Content])
            {
                RedirectStandardOutput = true,
                StandardOutputEncoding = Encoding.UTF8,
                CreateNoWindow = true,
            }
        )!;
        string[] said = process
            .StandardOutput.ReadToEnd()
            .Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        process.WaitForExit();
        return process.ExitCode == 0 ? "" : string.Join('\n', said.Where(line => !line.StartsWith("content: ", StringComparison.Ordinal)));
    }

    /// <summary>Whoever works on a skill wants to see that one; null: none was saved since the last time.</summary>
    static int? SavedSkill()
    {
        if (Checkout == null)
            return null;
        var last = new DirectoryInfo(Path.Combine(Checkout, "content", "skills")).GetFiles("*.json").MaxBy(file => file.LastWriteTimeUtc);
        if (last == null || last.LastWriteTimeUtc < s_since || !int.TryParse(Path.GetFileNameWithoutExtension(last.Name), out int skill))
            return null;
        s_since = DateTime.UtcNow;
        return skill;
    }

    /// <summary>Tables, texts and skills are read anew by whoever asks next; a fight goes on with them, here and on the server.</summary>
    public static void Take()
    {
        foreach (var type in typeof(FreshContent).Assembly.GetTypes())
            if (
                (type.Name.EndsWith("CfgMgr", StringComparison.Ordinal) || type.Name.EndsWith("ConfigMgr", StringComparison.Ordinal))
                && type.BaseType is { IsGenericType: true } parent
                && parent.GetGenericTypeDefinition() == typeof(Singleton<>)
            )
                parent.GetMethod(nameof(Singleton<object>.ForgetInstance))!.Invoke(null, null);
        BattleCoreMgr.ForgetTables(BattleCoreUtil.CurrBattle);
        if (GameRuntime.IsSkillEditor)
            SkillEditorBattle.Renew(SavedSkill());
        else if (Game.Me != null)
            ClientGm.ExcuteGM("reread");
    }
}

/// <summary>Each fault with its file and line, until the next try or a tap.</summary>
public sealed partial class ContentFaultsUI : UIWindow
{
    const int Most = 8;

    public override bool IsOnlySeen => true;

    public static void Show(string faults) =>
        Ui.Open<ContentFaultsUI>(window => window.m_textFaults.Set(string.Join('\n', faults.Split('\n').Take(Most))));

    protected override void OnCreate() => m_panel.Click(Close);
}
