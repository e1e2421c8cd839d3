/*
 * Runs one component through its hooks and keeps the flags that say how far it has come. Its node
 * calls Create and then Sync, which compares the wanted state with Running and fires OnEnable or
 * OnDisable only on a change; switching on also enters it in the passes, which call Start and then
 * Call. At the end SwitchOff, End and Dead follow in that order. An exception from a hook goes to
 * Fault, so the caller carries on with the next component.
 */
namespace Engine;

/// <summary>What a node does: the engine calls the hooks, each guarded by itself.</summary>
public abstract class Component : EngineObject
{
    internal readonly ComponentKind Traits;
    internal bool Created,
        Running,
        Started;
    /// <summary>
    /// The count of pass runs at the last switch on. A component that joins during run 8 holds 8,
    /// which is not below 8, and so gets its first call in run 9.
    /// </summary>
    internal long RunningSince;
    /// <summary>
    /// One bit for each pass whose lists hold this component, so that switching off and on again
    /// does not enter it twice.
    /// </summary>
    internal byte Passes;
    bool enabled = true;

    protected Component() => Traits = ComponentKind.Of(GetType());

    public Node Node { get; internal set; } = null!;
    public override string Name
    {
        get => Node.Name;
        set => Node.Name = value;
    }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            Sync();
        }
    }

    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    protected virtual void OnStart() { }

    protected virtual void OnFixed() { }

    protected virtual void OnUpdate() { }

    protected virtual void OnLate() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>For the engine's own bookkeeping, so that a class below may forget to call the hooks of its base.</summary>
    private protected virtual void Switched(bool on) { }

    /// <summary>Somebody else gets it: what its settings do not tell is forgotten.</summary>
    internal virtual void Renew() { }

    internal void Create()
    {
        if (Created || !Alive)
            return;
        Created = true;
        try
        {
            OnCreate();
        }
        catch (Exception e)
        {
            Fault(e, nameof(OnCreate));
        }
    }

    internal void Sync()
    {
        // Created is asked before Node, so Enabled may be set while Node is still null.
        var on = enabled && Created && Alive && Node.Shown;
        if (on == Running)
            return;
        // Set before the hook: a hook that changes Enabled comes back in here and must find the
        // new state.
        Running = on;
        Switched(on);
        if (on)
            Pass.Join(this);
        try
        {
            if (on)
                OnEnable();
            else
                OnDisable();
        }
        catch (Exception e)
        {
            Fault(e, on ? nameof(OnEnable) : nameof(OnDisable));
        }
    }

    internal void SwitchOff()
    {
        if (!Running)
            return;
        Running = false;
        Switched(false);
        try
        {
            OnDisable();
        }
        catch (Exception e)
        {
            Fault(e, nameof(OnDisable));
        }
    }

    internal void End()
    {
        if (!Created)
            return;
        Created = false;
        try
        {
            OnDestroy();
        }
        catch (Exception e)
        {
            Fault(e, nameof(OnDestroy));
        }
    }

    internal void Start()
    {
        // Switched off before its start, it is dropped here; Started stays false, so the next
        // switch on queues it again.
        if (!Running || Started)
            return;
        Started = true;
        try
        {
            OnStart();
        }
        catch (Exception e)
        {
            Fault(e, nameof(OnStart));
        }
    }

    internal void Call(PassKind pass)
    {
        try
        {
            if (pass == PassKind.Update)
                OnUpdate();
            else if (pass == PassKind.Late)
                OnLate();
            else
                OnFixed();
        }
        catch (Exception e)
        {
            Fault(e, "On" + pass);
        }
    }

    internal override void Die() => Node.Remove(this);

    internal void Dead() => base.Die();

    void Fault(Exception e, string hook) => Log.Fault(e, $"{GetType().Name}.{hook} on '{Node.Path}'");
}
