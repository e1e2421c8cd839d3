namespace GameLogic;

/// <summary>A manager that takes part in the frames.</summary>
public abstract class BaseBehaviourSingleton
{
    internal bool m_isStart;

    public virtual void Awake() { }

    /// <summary>Asked once, when the manager starts.</summary>
    public virtual bool IsHaveLateUpdate() => false;

    public virtual void Start() { }

    public virtual void Update() { }

    public virtual void LateUpdate() { }
}
