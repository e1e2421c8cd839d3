namespace BattleCore;

/// <summary>One table, read from its file when it is first asked for; a table that fails stays empty and is not tried again.</summary>
public abstract class ResDataBase<T> where T : class, BProtoBaseStruct, new()
{
    protected string m_fileName = "";
    private List<T> m_rawList = [];
    private bool m_loaded;

    public virtual List<T> RawList
    {
        get
        {
            CheckLoad();
            return m_rawList;
        }
    }

    protected string FileName => m_fileName.Length == 0 ? typeof(T).Name : m_fileName;

    protected abstract List<T>? LoadFromFile(string fileName);

    protected void CheckLoad()
    {
        if (m_loaded)
            return;
        m_loaded = true;
        m_rawList = LoadFromFile(FileName) ?? [];
    }

    protected void Unload()
    {
        m_rawList = [];
        m_loaded = false;
    }
}
