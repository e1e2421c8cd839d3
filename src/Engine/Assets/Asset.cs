namespace Engine;

public abstract class Asset : EngineObject
{
    public string Path { get; internal set; } = "";
}
