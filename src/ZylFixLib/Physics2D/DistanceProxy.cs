/*
 * Flattens a shape's child into a plain list of points in the shape's own frame, so that the
 * distance search needs no knowledge of shape types. Set must run first; GetSupport then picks
 * indices, and the indexer turns them back into points.
 */
namespace BattleCore.Physics2D;

/// <summary>The points and the radius of one child of a shape, as the distance search sees them.</summary>
public sealed class DistanceProxy
{
    /// <summary>
    /// Kept from one Set to the next and grown when needed. Entries from _count on are leftovers,
    /// and the indexer does not check for them.
    /// </summary>
    private TSVector2[] _vertices = new TSVector2[Settings.MaxPolygonVertices];
    private int _count;

    public FP Radius { get; private set; }

    public TSVector2 this[int index] => _vertices[index];

    public void Set(Shape shape, int index)
    {
        Radius = shape.Radius;
        _count = 0;
        switch (shape)
        {
            case CircleShape circle:
                Add(circle.Position);
                break;
            case EdgeShape edge:
                Add(edge.Vertex1);
                Add(edge.Vertex2);
                break;
            case PolygonShape polygon:
                for (int i = 0; i < polygon.Vertices.Count; i++)
                    Add(polygon.Vertices[i]);
                break;
            // One child of a chain is a single edge, from the vertex at index to the next one.
            case ChainShape chain:
                Add(chain.Vertices[index]);
                Add(chain.Vertices[chain.Vertices.NextIndex(index)]);
                break;
        }
    }

    /// <summary>The vertex farthest along a direction, the first of equals.</summary>
    public int GetSupport(TSVector2 direction)
    {
        int best = 0;
        if (_count == 1)
            return best;
        FP bestValue = TSVector2.Dot(_vertices[0], direction);
        for (int i = 1; i < _count; i++)
        {
            FP value = TSVector2.Dot(_vertices[i], direction);
            // Equal values keep the earlier index, so the choice among ties depends on vertex
            // order alone.
            if (value <= bestValue)
                continue;
            best = i;
            bestValue = value;
        }
        return best;
    }

    private void Add(TSVector2 vertex)
    {
        if (_count == _vertices.Length)
            Array.Resize(ref _vertices, 2 * _count);
        _vertices[_count++] = vertex;
    }
}
