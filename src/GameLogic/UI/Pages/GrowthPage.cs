namespace GameLogic;

/// <summary>A tab page that follows the form, treasure or spirit selected in its window.</summary>
public abstract class GrowthPage<T>(EventId<uint> select, params AnyEvent[] data) : ChildPageBase where T : class
{
    uint m_id;
    protected T? m_info;

    protected abstract T? Find(uint id);
    protected abstract void Refresh(T info);

    public sealed override void Refresh()
    {
        if (Find(m_id) is { } info) Refresh(m_info = info);
    }

    void Select(uint id)
    {
        m_id = id;
        RefreshLater();
    }

    protected override void RegisterEvent()
    {
        On(select, Select);
        RefreshOn([.. data, IActorLogicEvent_Event.OnMainPlayerEquipChange, IActorLogicEvent_Event.OnMainPlayerGoldChange]);
    }

    public override void OnPageShowed(int oldShowType, int newShowType)
    {
        if (ShareData1 is uint id) Select(id);
    }
}
