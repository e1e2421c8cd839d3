namespace net;

/// <summary>Draws at the telescope.</summary>
public enum AstrologyDrawType
{
    Single = 1,
    Multiple = 2,
}
