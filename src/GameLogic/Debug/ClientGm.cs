using System.Globalization;

namespace GameLogic;

/// <summary>The developers' console. A line with "$" before it is for this program, any other for the server.</summary>
public sealed partial class ClientGm : Singleton<ClientGm>
{
    readonly Dictionary<string, Action<IReadOnlyList<string>>> m_commands = [];
    readonly List<string> m_history = [];

    public bool debugNotchScreen,
        debugWXScreen;

    /// <summary>Developers find each of their fights as a file.</summary>
    public static bool SaveBattleRecord => GameRuntime.IsDeveloper && ZylPlatform.IsPcOrEditorPlatform() && !GameRuntime.IsSkillEditor;

    public void Init()
    {
        if (!GameRuntime.IsDeveloper || ZylPlatform.IsSDKVersion())
            return;
        RegisterAll();
        Net.On<CSGMRes>(m => ShowText(m.msg));
    }

    /// <summary>The first one of a name stays.</summary>
    public void RegGmCmd(string cmd, Action<IReadOnlyList<string>> handle) => m_commands.TryAdd(cmd, handle);

    public static void ExcuteGM(string line)
    {
        if (!GameRuntime.IsDeveloper || line == "")
            return;
        if (line[0] == '$')
            Instance.HandleClientGM(line[1..]);
        else
            Net.Send(new CSGMReq { input = line });
    }

    /// <summary>An unknown word does nothing, nor does one with an argument that is no number.</summary>
    public void HandleClientGM(string gmText)
    {
        string[] words = gmText.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (words.Length == 0 || !m_commands.TryGetValue(words[0], out var run))
            return;
        try
        {
            run(words[1..]);
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentOutOfRangeException)
        {
            ShowText($"{words[0]}: {e.Message}");
        }
    }

    /// <summary>Into the panel, if that is open.</summary>
    public static void ShowText(string text) => UISys.Mgr.GetWindow<GMPanel>()?.ShowText(text);

    // ---- what was typed, the newest first
    public void AddCommend(string commend) => m_history.Insert(0, commend);

    /// <summary>False beyond the oldest one: the caller begins again from the newest.</summary>
    public bool GetCommendByIndex(int index, out string commend)
    {
        bool known = index >= 0 && index < m_history.Count;
        commend =
            known ? m_history[index]
            : index >= 0 && m_history.Count > 0 ? m_history[0]
            : "";
        return known;
    }

    static int Whole(string word) => int.Parse(word, CultureInfo.InvariantCulture);
}
