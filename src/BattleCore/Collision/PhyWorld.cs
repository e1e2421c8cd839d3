/*
 * Wraps the physics world: it creates and removes colliders and answers ray and circle casts. A
 * collider is a PhyGameObject whose body carries it as user data, which is how a cast finds its
 * way back from a fixture. Flat casts see only colliders; the casts that take a TSVector start
 * also test the ground at height 0. Casts share one result object, so each copies its hit out
 * before the next one starts.
 */
using BattleCore.Physics2D;

namespace BattleCore;

/// <summary>The battle's only door to its colliders: asked in battle space, answered on the flat ground (x, z).</summary>
public sealed class PhyWorld
{
    private readonly World m_world = new();
    /// <summary>
    /// Has no body and is not in the physics world; it only serves as the object of a ground hit.
    /// </summary>
    private readonly PhyGameObject m_ground;
    private readonly PhyRaycastResultCallback m_castResult = new();

    public PhyWorld(int groundLayer) => m_ground = new PhyGameObject { name = "ground", layer = groundLayer };

    public void Destroy() => m_world.Clear();

    public PhyGameObject AddMergeShape(MergeShape mergeShape)
    {
        Vertices vertices = mergeShape.m_vertex;
        // Closed outlines become solid polygons, a single edge an edge shape, and longer open
        // lines a chain.
        Shape shape =
            mergeShape.m_loop ? new PolygonShape(vertices)
            : mergeShape.EdgeCount == 1 ? new EdgeShape(vertices[0], vertices[1])
            : new ChainShape(vertices);
        return AddShape(
            mergeShape.m_name,
            mergeShape.m_center,
            mergeShape.m_forward,
            shape,
            BodyType.Static,
            mergeShape.m_layer,
            mergeShape.m_tag
        );
    }

    public PhyGameObject AddBoxCollider(
        string name,
        TSVector2 center,
        TSVector2 forward,
        TSVector2 size,
        int layer,
        BodyType bodyType,
        int tag
    )
    {
        // CreateRectangle takes half sizes, while size is the full width and length.
        var shape = new PolygonShape(PolygonTools.CreateRectangle(size.x * FP.Half, size.y * FP.Half));
        return AddShape(name, center, forward, shape, bodyType, layer, tag);
    }

    public PhyGameObject AddCircleCollider(
        string name,
        TSVector2 center,
        TSVector2 forward,
        FP radius,
        int layer,
        BodyType bodyType,
        int tag
    ) => AddShape(name, center, forward, new CircleShape(radius), bodyType, layer, tag);

    public PhyGameObject AddShape(string name, TSVector2 center, TSVector2 forward, Shape shape, BodyType bodyType, int layer, int tag)
    {
        var go = new PhyGameObject { name = name, layer = layer };
        go.body = m_world.CreateBody(center, forward, go);
        go.body.BodyType = bodyType;
        Fixture fixture = go.body.CreateFixture(shape);
        // The layer becomes one bit that layer masks can select: layer 3 gives 8. Layers 32 apart
        // share a bit.
        fixture.CollisionCategories = (Category)(1 << (layer & 31));
        fixture.CollisionTag = tag;
        // Takes the body into the world now and not at its next step, so that a cast right after
        // this call can find it.
        m_world.ProcessAddedBodies();
        return go;
    }

    public void RemoveGameObject(PhyGameObject? go)
    {
        // The ground and null are ignored, as neither has a body to remove.
        if (go?.body == null)
            return;
        m_world.RemoveBody(go.body);
        m_world.ProcessRemovedBodies();
    }

    /// <param name="dir2">A unit vector, or the distance of the hit is no length.</param>
    public bool Raycast(TSVector2 p1, FP y, TSVector2 dir2, FP dist, int layerMask, out PhyHitInfo hit, int exceptTag = 0)
    {
        m_castResult.Init(y, dist);
        m_world.RayCast(m_castResult.ClosestHit, p1, p1 + dir2 * dist, layerMask, exceptTag);
        hit = m_castResult.m_hit;
        return hit.go != null;
    }

    /// <summary>With the ground, which is hit whatever the layers.</summary>
    public bool Raycast(TSVector point1, TSVector dir, FP dist, int layerMask, out PhyHitInfo hit, int exceptTag = 0)
    {
        TSVector2 flat = new TSVector2(dir.x, dir.z).normalized;
        return Raycast(point1, dir, flat, dist, layerMask, out hit, exceptTag);
    }

    public bool CircleCast(TSVector2 p1, FP y, FP radius, TSVector2 dir, FP dist, int layerMask, out PhyHitInfo hit, int exceptTag = 0)
    {
        m_castResult.Init(y, dist);
        m_world.CircleCast(m_castResult.ClosestHit, p1, dir, dist, radius, layerMask, 0);
        hit = m_castResult.m_hit;
        return hit.go != null;
    }

    /// <summary>Three rays in place of a circle, the outer two always one unit to the sides.</summary>
    public bool CircleCastQuick(
        TSVector position,
        FP radius,
        TSVector inDirNormal,
        out FP dist,
        FP maxDist,
        int layerMask,
        int exceptTag = 0
    )
    {
        // The distance is measured from the centre, so the reach includes the radius. With radius
        // 1 and maxDist 5 it starts at 6; a first hit at 4 leaves only 4 for the next ray.
        FP limit = radius + maxDist;
        bool anyHit = CutByRay(position, inDirNormal, ref limit, layerMask);
        // The operator does not short-circuit, so all three rays run and limit ends at the nearest
        // hit.
        anyHit |= CutByRay(position + TSQuaternion.Left90Rotate * inDirNormal, inDirNormal, ref limit, layerMask);
        anyHit |= CutByRay(position + TSQuaternion.Right90Rotate * inDirNormal, inDirNormal, ref limit, layerMask);
        dist = anyHit ? limit : FP.Zero;
        return anyHit;
    }

    internal bool Raycast(TSVector point1, TSVector dir, TSVector2 flat, FP dist, int layerMask, out PhyHitInfo hit, int exceptTag)
    {
        bool wall = Raycast(new TSVector2(point1.x, point1.z), point1.y, flat, dist, layerMask, out hit, exceptTag);
        FP down = -dir.y;
        // Level and rising rays cannot reach the ground, and neither can one that loses too little
        // height: from height 2 with down 0.5, a length of 3 loses only 1.5.
        if (down <= FP.EN5 || point1.y >= down * dist)
            return wall;
        // From height 2 with down 0.5 the ground is 4 away. A start below the ground gives 0, a
        // hit at the start itself.
        FP toGround = TSMath.Max(point1.y / down, FP.Zero);
        // A wall at the same distance wins over the ground.
        if (wall && hit.distance <= toGround)
            return true;
        hit = new PhyHitInfo
        {
            go = m_ground,
            distance = toGround,
            point = point1 + dir * toGround,
            normal = TSVector.up,
        };
        return true;
    }

    /// <summary>
    /// Shortens limit to the hit; without a hit limit stays as it was.
    /// </summary>
    private bool CutByRay(TSVector from, TSVector dir, ref FP limit, int layerMask)
    {
        if (!Raycast(from, dir, limit, layerMask, out PhyHitInfo hit))
            return false;
        limit = hit.distance;
        return true;
    }
}
