namespace BattleCore;

public delegate void HandleGM(List<string> param);

/// <summary>What a running line of a game master acts on.</summary>
public sealed class BattleGmHandle
{
    public ActorEntity? m_currActor;

    public ActorEntity? CurrActor
    {
        set => m_currActor = value;
    }

    public void Init(BattleGmMgr gmMgr) { }
}

/// <summary>
/// Runs lines of game masters by their first word. Any client of a relay room can send such lines, so the table stays
/// empty unless a developer's host fills it.
/// </summary>
public sealed class BattleGmMgr : BattleSystem
{
    private readonly Dictionary<string, HandleGM> m_dictCmd = [];
    private BattleGmHandle m_cmdHandle = null!;

    public override bool OnInit()
    {
        m_cmdHandle = new BattleGmHandle();
        m_cmdHandle.Init(this);
        return true;
    }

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
