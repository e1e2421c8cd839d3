namespace ProtoBase;

/// <summary>Names of the nested fields being packed or unpacked, outermost first, for failure messages.</summary>
public sealed class PbStack
{
    public readonly List<string> m_stack = [];

    public string TrackStack() => string.Join(".", m_stack);
}
