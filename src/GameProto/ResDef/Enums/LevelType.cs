namespace ResDef;

/// <summary>Kinds of levels.</summary>
public enum LevelType : byte
{
    Normal = 1,
    Boss = 2,
}
