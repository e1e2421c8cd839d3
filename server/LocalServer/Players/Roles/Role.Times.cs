namespace LocalServer.Players;

sealed partial class Role
{
    /// <summary>
    /// The system's clock may have been ahead for a moment. What counts from a time that has not come yet counts from now, so that nobody
    /// waits until the clock gets there again.
    /// </summary>
    public void ForgetFuture(uint now, int today)
    {
        CreateTime = Math.Min(CreateTime, now);
        LastLogoutTime = Math.Min(LastLogoutTime, now);
        LastStaminaTime = Math.Min(LastStaminaTime, now);
        IdleSince = Math.Min(IdleSince, now);
        IdleThingsSince = Math.Min(IdleThingsSince, now);
        SeatSince = Math.Min(SeatSince, now);
        SectTaskSince = Math.Min(SectTaskSince, now);
        TrainingSince = Math.Min(TrainingSince, now);
        Arena.PaidAt = Math.Min(Arena.PaidAt, now);
        Arena.Since = Math.Min(Arena.Since, now);
        Furnace.LitAt = Math.Min(Furnace.LitAt, now);
        Roots.FlowedAt = Math.Min(Roots.FlowedAt, now);
        Land.MetAt = Math.Min(Land.MetAt, now);
        Tower.LastFree = Math.Min(Tower.LastFree, Features.Fee.UsedToday); // may lie ahead on a day of 25 hours
        if (Ladder.BarredUntil > now + Clock.DaySeconds)
            Ladder.BarredUntil = 0; // nobody is barred for a day
        LastFreeWish = Math.Min(LastFreeWish, now);
        ForgetFuture(FreeBoxes, now);
        ForgetFuture(FreeWine, now);
        ForgetFuture(Watched, now);
        foreach (var known in Acquaintances.Values)
            known.LastTraining = Math.Min(known.LastTraining, now);
        foreach (var haul in Land.Hauls)
            haul.Since = Math.Min(haul.Since, now);
        foreach (var (item, stew) in Stove.Where(one => one.Value.Since > now).ToArray())
            Stove[item] = stew with { Since = now };
        if (Errands.Any(errand => errand.Since > now))
            Errands = [.. Errands.Select(errand => errand with { Since = Math.Min(errand.Since, now) })];
        foreach (var (list, place) in Places)
            if (place.Day >= today)
                Places.Remove(list);
        Counts.ForgetFuture(today);
        foreach (var run in Runs.Values)
            run.ForgetFuture(today);
    }

    static void ForgetFuture<T>(Dictionary<T, uint> times, uint now)
        where T : notnull
    {
        foreach (var (what, time) in times)
            if (time > now)
                times[what] = now;
    }
}
