namespace Engine;

/// <summary>Whatever a routine can wait for.</summary>
public interface IWait
{
    bool Done { get; }
}
