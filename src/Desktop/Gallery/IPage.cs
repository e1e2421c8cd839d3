using Engine;

namespace Desktop.Gallery;

/// <summary>One look at a family of components, every one of them alive.</summary>
interface IPage
{
    string Name { get; }
    void Build(Node page);
}
