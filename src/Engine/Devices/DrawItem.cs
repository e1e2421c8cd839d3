namespace Engine;

/// <param name="Layer">0 MapBackground, 1 Default.</param>
/// <param name="Place">Hierarchy order of canvas pictures; renderers have int.MaxValue.</param>
/// <param name="Depth">Distance from the camera.</param>
public record struct DrawItem(
    int Layer,
    int Order,
    int Queue,
    int Place,
    float Depth,
    Mesh Mesh,
    Material? Material,
    Texture? Picture,
    Matrix4x4 World,
    Rect? Clip,
    EngineObject Source
);

public interface IDrawn
{
    void Draw(Camera camera, List<DrawItem> into);
}

/// <summary>Animators move in phase 6; particles and trails are late, in phase 9.</summary>
public interface IMoved
{
    void Advance(float seconds);
    bool Late { get; }
}
