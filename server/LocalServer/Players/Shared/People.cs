namespace LocalServer.Players;

/// <summary>All characters of the world and their relations: players' roles and residents (NPCs).</summary>
sealed class People(Accounts accounts, IReadOnlyList<Role> residents)
{
    readonly Dictionary<ulong, Contacts> m_contacts = [];
    uint m_greetedAt;
    int m_day;

    /// <summary>The last words in each channel. Leagues have one of their own, all others belong to league 0.</summary>
    public Dictionary<(CS_CHAT_TYPE Channel, ulong League), Queue<CSChatItemData>> Said { get; } = [];

    /// <summary>Held while relations are read or changed: a friendship lies on two sides.</summary>
    public Lock Lock { get; } = new();

    public IReadOnlyList<Role> Residents => residents;
    public Leaders Leaders { get; } = new(accounts, residents);
    public IEnumerable<Role> All => residents.Concat(accounts.Roles());

    public Role? Find(ulong id) => residents.FirstOrDefault(role => role.Id == id) ?? accounts.RoleById(id);

    /// <summary>A role of which others may read everything.</summary>
    public Role? Seen(ulong id) => residents.FirstOrDefault(role => role.Id == id) ?? accounts.Seen(id);

    /// <summary>All of them, as others may read them.</summary>
    public IEnumerable<Role> AllSeen => residents.Concat(accounts.Roles().Select(role => accounts.Seen(role.Id) ?? role));

    /// <summary>Of many who say hello at once, one is answered.</summary>
    public bool MayGreet()
    {
        const uint pause = 10;
        lock (Lock)
        {
            if (m_greetedAt <= Clock.Now && Clock.Now < m_greetedAt + pause)
                return false;
            m_greetedAt = Clock.Now;
            return true;
        }
    }

    /// <summary>Whether nobody has asked on this day.</summary>
    public bool IsFirstToday()
    {
        lock (Lock)
        {
            if (m_day == Clock.Day)
                return false;
            m_day = Clock.Day;
            return true;
        }
    }

    public bool IsResident(ulong id) => residents.Any(role => role.Id == id);

    public Contacts Of(ulong role)
    {
        if (!m_contacts.TryGetValue(role, out var contacts))
            m_contacts[role] = contacts = accounts.ContactsOf(role) ?? new();
        contacts.StartDay(Clock.Day);
        return contacts;
    }

    /// <param name="isAlone">Nothing else has changed with them.</param>
    public void Save(ulong role, bool isAlone = false)
    {
        if (!IsResident(role))
            accounts.Save(role, m_contacts[role], isAlone);
    }
}
