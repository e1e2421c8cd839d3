namespace BattleCore;

/// <summary>Of shadows, which are placed where their owner was and never walk by themselves.</summary>
public sealed class ShadowPlayerMoveCmpt : ActorMoveCmpt
{
    public override void FixedUpdate(FP deltaTime) { }

    public void SetPos(TSVector pos) => m_actor.Position = pos;

    public void SetForward(TSVector forward) => m_actor.Forward = forward;
}
