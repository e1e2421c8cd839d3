namespace ProtoBase;

/// <summary>
/// A table that is read when it is first asked for, and only once, also when that fails: then it is empty. Each side derives
/// its own containers, which say where its tables come from.
/// </summary>
public abstract class TableBase<T>(TableSource source, string fileName)
    where T : class, BProtoBaseStruct, new()
{
    readonly Lock m_loading = new();
    List<T> m_rawList = [];
    volatile bool m_loaded;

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
        if (m_loaded || m_loading.IsHeldByCurrentThread)
            return;
        // the world asks from several threads: nobody may see a table that is half read
        lock (m_loading)
            if (!m_loaded)
                try
                {
                    m_rawList = LoadFromFile() ?? [];
                }
                finally
                {
                    m_loaded = true;
                }
    }

    /// <summary>The next access reads the file again.</summary>
    public virtual void Clear() => (m_loaded, m_rawList) = (false, []);
}
