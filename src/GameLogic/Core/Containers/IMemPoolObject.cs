namespace GameLogic;

/// <summary>An object that a pool hands out again and again.</summary>
public interface IMemPoolObject
{
    /// <summary>Makes it ready for its next use.</summary>
    void InitFromPool();

    /// <summary>Lets go of what it holds, on its return.</summary>
    void Destroy();
}
