namespace Engine;

public interface ISized
{
    /// <summary>width: the room there is, or infinity.</summary>
    Vector2 Preferred(float width);
}

/// <summary>Places its node's children itself; called where the engine lays out its own groups.</summary>
public interface IPlaces : ISized
{
    void Place();
}
