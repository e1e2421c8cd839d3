namespace Engine;

/// <summary>
/// Whether a canvas must be built again. Nodes keep this, not the canvas: in a pool they may outlive it and all its window.
/// </summary>
sealed class Freshness
{
    public bool IsStale = true;

    public void Touch() => IsStale = true;
}
