namespace BattleCore;

/// <summary>The presentation's callbacks for an actor's buffs.</summary>
public sealed class BuffMangerVisualInter
{
    public Action<BufferItem>? OnBuffAdd;
    public Action<int>? OnBuffRmv;
    public Action<BufferItem>? OnBuffTriggerEffect;
    public Action<bool>? OnVisibleChange;
}
