namespace BattleCore;

/// <summary>
/// Handles that wait for one kind of event, in the order in which they were armed. An event can forget a skill or arm
/// another while it runs: a walk sees the handles that were there when it began and that still live.
/// </summary>
public sealed class RepeatHandleList
{
    private readonly List<SkillElementRepeatHandle?> m_list = [];
    private int m_walks;
    private bool m_hasGaps;

    public int Count => m_list.Count;

    public void Add(SkillElementRepeatHandle handle) => m_list.Add(handle);

    public void Remove(SkillElementRepeatHandle handle)
    {
        int index = m_list.IndexOf(handle);
        if (index < 0)
            return;
        if (m_walks == 0)
            m_list.RemoveAt(index);
        else
        {
            m_list[index] = null;
            m_hasGaps = true;
        }
    }

    public void Clear()
    {
        if (m_walks == 0)
            m_list.Clear();
        else
        {
            for (int i = 0; i < m_list.Count; i++)
                m_list[i] = null;
            m_hasGaps = true;
        }
    }

    public Walk GetEnumerator() => new(this);

    public ref struct Walk
    {
        private readonly RepeatHandleList m_owner;
        private readonly int m_count;
        private int m_index = -1;

        internal Walk(RepeatHandleList owner)
        {
            m_owner = owner;
            m_count = owner.m_list.Count;
            owner.m_walks++;
        }

        public readonly SkillElementRepeatHandle Current => m_owner.m_list[m_index]!;

        public bool MoveNext()
        {
            while (++m_index < m_count)
                if (m_owner.m_list[m_index] is { IsDestroyed: false })
                    return true;
            return false;
        }

        public readonly void Dispose()
        {
            if (--m_owner.m_walks > 0 || !m_owner.m_hasGaps)
                return;
            m_owner.m_list.RemoveAll(static handle => handle == null);
            m_owner.m_hasGaps = false;
        }
    }
}
