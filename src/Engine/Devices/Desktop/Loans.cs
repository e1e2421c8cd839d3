namespace Engine;

/// <summary>Device resources by their asset. They are freed when the asset is released or garbage-collected.</summary>
sealed class Loans
{
    readonly List<(WeakReference<Asset> To, Action GiveBack)> all = [];

    /// <param name="giveBack">Must not hold the asset.</param>
    public void Add(Asset to, Action giveBack) => all.Add((new(to), giveBack));

    public void End(Asset? forgotten = null) =>
        all.RemoveAll(loan =>
        {
            if (loan.To.TryGetTarget(out var asset) && asset != forgotten)
                return false;
            loan.GiveBack();
            return true;
        });
}
