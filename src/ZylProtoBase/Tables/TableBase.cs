namespace ProtoBase;

/// <summary>
/// A table that is read when it is first asked for, and only once, also when that fails: then it is empty. Each side derives
/// its own containers, which say where its tables come from.
/// </summary>
public abstract class TableBase<T>(TableSource source, string fileName)
    where T : class, BProtoBaseStruct, new()
{
    List<T> m_rawList = [];
    bool m_loaded;

    protected TableSource Source => source;
    protected string FileName { get; set; } = fileName;

    /// <summary>All rows in file order.</summary>
    public List<T> RawList
    {
        get
        {
            CheckLoad();
            return m_rawList;
        }
    }

    protected abstract List<T>? LoadFromFile();

    protected void CheckLoad()
    {
        if (m_loaded)
            return;
        m_loaded = true;
        m_rawList = LoadFromFile() ?? [];
    }

    /// <summary>The next access reads the file again.</summary>
    public virtual void Clear() => (m_loaded, m_rawList) = (false, []);
}
