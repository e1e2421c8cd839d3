namespace LocalServer.Players;

/// <summary>
/// The most that players had reached by each of the last days. The ablest residents are a week behind: whoever grows fast leaves them
/// behind, and whoever stands still is overtaken.
/// </summary>
sealed class Leaders
{
    const string Key = "leaders";
    const int Behind = 7,
        MostKept = 3 * Behind,
        Able = 11;

    readonly Accounts m_accounts;
    readonly IReadOnlyList<Role> m_residents;

    /// <summary>The last one last. Replaced, never changed.</summary>
    List<Mark> m_marks;

    public Leaders(Accounts accounts, IReadOnlyList<Role> residents)
    {
        (m_accounts, m_marks) = (accounts, accounts.Shared<List<Mark>>(Key) ?? []);
        // the others stay as they are: company for whoever has just come
        m_residents = [.. residents.Where(resident => resident.Level >= Able)];
        foreach (var resident in m_residents)
            resident.Leaders = this;
    }

    /// <param name="Blow">In one fight of the league trial.</param>
    public sealed record Mark(int Day, int Level = 0, ulong Power = 0, uint Realm = 0, int Floor = 0, int Ladder = 0, ulong Blow = 0);

    /// <summary>What players have reached by now, once a day.</summary>
    public void Keep(Func<Mark, Mark> now)
    {
        int today = Clock.Day;
        if (m_marks.Exists(mark => mark.Day == today))
            return;
        // a clock that was ahead has left marks of days to come
        var before = m_marks.FindAll(mark => mark.Day < today);
        m_marks = [.. before.TakeLast(MostKept), now((before.LastOrDefault() ?? new(0)) with { Day = today })];
        m_accounts.Share(Key, m_marks);
        foreach (var resident in m_residents)
            resident.Picture = null;
    }

    public Mark? Known(int day) => m_marks.LastOrDefault(mark => mark.Day <= day - Behind);
}
