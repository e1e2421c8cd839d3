namespace Engine;

/// <summary>What lies on the graphics device for whom. It goes when its asset is forgotten, or gone because nobody holds it.</summary>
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
