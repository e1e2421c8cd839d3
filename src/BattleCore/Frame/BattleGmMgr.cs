namespace BattleCore;

public delegate void HandleGM(List<string> param);

/// <summary>
/// Runs lines of game masters by their first word. Any client of a relay room can send such lines, and each side that
/// fights a battle again must obey the same ones: so only a host whose players are all developers opens the table.
/// </summary>
public sealed class BattleGmMgr : BattleSystem
{
    private readonly Dictionary<string, HandleGM> m_dictCmd = [];
    private BattleGmHandle m_cmdHandle = null!;

    /// <summary>Set once, by the host.</summary>
    public static bool IsOpen { get; set; }

    /// <summary>Hears what each line has come to.</summary>
    public Action<string>? Said { get; set; }

    public override bool OnInit()
    {
        m_cmdHandle = new BattleGmHandle();
        if (IsOpen)
            m_cmdHandle.Init(this);
        return true;
    }

    public void RegGmCmd(string cmd, HandleGM handle) => m_dictCmd.TryAdd(cmd, handle);

    internal void Say(string text) => Said?.Invoke(text);

    public void HandleClientGM(string gmText, ActorEntity? bindActor)
    {
        string[] words = gmText.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (words.Length == 0 || !m_dictCmd.TryGetValue(words[0], out HandleGM? handler))
            return;
        m_cmdHandle.CurrActor = bindActor;
        handler(words[1..].ToList());
        m_cmdHandle.CurrActor = null;
    }
}
