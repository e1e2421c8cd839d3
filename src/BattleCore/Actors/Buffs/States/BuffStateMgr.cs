/*
 * Keeps one BuffState object per state id for a single actor and passes set and clear requests to
 * it by array index. Init has to run first: until then the slots are null and requests do nothing.
 */
namespace BattleCore;

public sealed class BuffStateMgr
{
    private readonly BuffState?[] m_allState = new BuffState?[(int)BuffStateID.BUFF_STATE_MAX];

    public void Init(ActorEntity actor) => InitAllState(actor);

    public void InitAllState(ActorEntity actor)
    {
        m_allState[(int)BuffStateID.BUFF_STATE_STUN] = new BuffStateStun(actor, (int)BuffStateID.BUFF_STATE_STUN);
        m_allState[(int)BuffStateID.BUFF_STATE_INVISIBLE] = new BuffStateInvisible(actor, (int)BuffStateID.BUFF_STATE_INVISIBLE);
        m_allState[(int)BuffStateID.BUFF_STATE_BIGGER] = new BuffStateBigger(actor, (int)BuffStateID.BUFF_STATE_BIGGER);
        m_allState[(int)BuffStateID.BUFF_STATE_SUPER_ARMOR] = new BuffStateSuperArmor(actor, (int)BuffStateID.BUFF_STATE_SUPER_ARMOR);
        // Same class as the invisible state, but a separate object with its own m_running, so the
        // two ids are entered and left independently.
        m_allState[(int)BuffStateID.BUFF_STATE_VIRTUAL_SPIRIT] = new BuffStateInvisible(actor, (int)BuffStateID.BUFF_STATE_VIRTUAL_SPIRIT);
    }

    public void SetState(int stateId, FP param) => m_allState[stateId]?.Enter(param);

    public void ClrState(int stateId) => m_allState[stateId]?.Leave();

    public void Destroy()
    {
        // All states leave before any is destroyed, because leaving can start new work, such as
        // the timer of BuffStateBigger, which OnDestroy then stops.
        foreach (BuffState? state in m_allState)
            state?.Leave();
        foreach (BuffState? state in m_allState)
            state?.Destroy();
    }

    public bool GetStateParamFromVisual(int stateId, out float param)
    {
        // The cast to uint turns a negative id into a huge number, so one comparison rejects both
        // ends: -1 gives false and a param of 0. SetState and ClrState index directly and need an
        // id inside the array.
        BuffState? state = (uint)stateId < (uint)m_allState.Length ? m_allState[stateId] : null;
        bool running = state is { m_running: true };
        param = running ? (float)state!.m_param : 0;
        return running;
    }
}
