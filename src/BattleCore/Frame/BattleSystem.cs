namespace BattleCore;

/// <summary>A manager of one battle that runs once in every logic frame.</summary>
public abstract class BattleSystem
{
    protected Battle m_ownBattle = null!;

    public virtual BattleContext Context => m_ownBattle.Context;

    public bool Init(Battle battle)
    {
        m_ownBattle = battle;
        return OnInit();
    }

    public void CallFixedUpdate() => FixedUpdate();

    public void Destroy() => OnDestroy();

    /// <summary>Called when all systems of the battle exist; false refuses the battle.</summary>
    public virtual bool OnInit() => true;

    public virtual void FixedUpdate() { }

    public virtual void OnDestroy() { }
}
