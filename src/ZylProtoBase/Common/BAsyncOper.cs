namespace ProtoBase;

/// <summary>Tells an owner of asynchronous loads whether a late result is still wanted.</summary>
public sealed class BAsyncOper
{
    uint m_sessId;

    public uint CurrOperId => m_sessId;

    public void Begin() => m_sessId++;

    public void Cancel() => m_sessId++;

    public bool IsCurrOperValid(uint operId) => operId == m_sessId;
}
