namespace Engine;

/// <summary>Beside an animator: hears the marks of its clips.</summary>
public interface IAnimEvents
{
    void OnAnimEvent(int id);
}
