/*
 * Stores boxes in a binary tree whose leaves carry user data and whose inner nodes enclose their
 * two children, so that casts can skip whole branches. Nodes live in one array and are named by
 * index; unused ones form a list through ParentOrNext. Adding, removing or moving a leaf changes
 * the links near it, then RefreshUpwards restores balance, heights and boxes up to the root. Casts
 * walk down with a shared stack and hand the leaves they reach to a visitor.
 */
namespace BattleCore.Physics2D;

public struct TreeNode<T>
{
    public AABB AABB;
    public int Child1;
    public int Child2;

    /// <summary>0 for a leaf, -1 for a free node.</summary>
    public int Height;

    /// <summary>
    /// The parent's index while the node is in the tree, NullNode at the root; the next free index
    /// while it is on the free list.
    /// </summary>
    public int ParentOrNext;
    public T UserData;

    public readonly bool IsLeaf() => Child1 == DynamicTree<T>.NullNode;
}

/// <summary>
/// A binary tree of boxes, balanced as it grows. Its shape decides in which order candidates are tested, and so which of
/// two equally near hits a query reports: no rule here may change.
/// </summary>
public sealed class DynamicTree<T>
{
    public const int NullNode = -1;

    private TreeNode<T>[] _nodes = new TreeNode<T>[16];
    /// <summary>
    /// Shared by all casts on this tree, each starting at the bottom, so a visitor must not begin
    /// another cast on the same tree.
    /// </summary>
    private int[] _stack = new int[256];
    private int _freeList;
    private int _root = NullNode;

    public DynamicTree() => ChainFreeNodes(0);

    /// <summary>Tests one leaf; see <see cref="RayCast{TVisitor}"/> for what the result does.</summary>
    public interface IRayVisitor
    {
        FP Visit(in RayCastInput input, int nodeId);
    }

    public interface ICircleVisitor
    {
        FP Visit(int nodeId);
    }

    /// <summary>
    /// The returned id stays valid until RemoveProxy, through moves and growth of the array. The
    /// stored box is larger than the given one, so small moves need no change to the tree.
    /// </summary>
    public int AddProxy(in AABB aabb, T userData)
    {
        int id = AllocateNode();
        ref TreeNode<T> node = ref _nodes[id];
        node.AABB = aabb.Grown(Settings.AABBExtension);
        node.UserData = userData;
        // This may replace _nodes with a larger array, after which node would still point into the
        // old one.
        InsertLeaf(id);
        return id;
    }

    public void RemoveProxy(int id)
    {
        RemoveLeaf(id);
        FreeNode(id);
    }

    /// <summary>False while the box stays within the larger one of the tree.</summary>
    public bool MoveProxy(int id, in AABB aabb, TSVector2 displacement)
    {
        if (_nodes[id].AABB.Contains(aabb))
            return false;
        // The leaf is unlinked but not freed, so it keeps its id and user data when it is inserted
        // again.
        RemoveLeaf(id);
        AABB box = aabb.Grown(Settings.AABBExtension);
        // The box is stretched only on the side the move goes to. With a multiplier of 2, a
        // displacement of -3 in x lowers LowerBound.x by 6 and leaves UpperBound.x alone.
        TSVector2 ahead = Settings.AABBMultiplier * displacement;
        if (ahead.x < FP.Zero)
            box.LowerBound.x += ahead.x;
        else
            box.UpperBound.x += ahead.x;
        if (ahead.y < FP.Zero)
            box.LowerBound.y += ahead.y;
        else
            box.UpperBound.y += ahead.y;
        _nodes[id].AABB = box;
        InsertLeaf(id);
        return true;
    }

    /// <summary>
    /// The reference points into the node array; once AddProxy has grown the array, it still shows
    /// the old one.
    /// </summary>
    public ref readonly T GetUserData(int id) => ref _nodes[id].UserData;

    /// <summary>A visitor's 0 ends the cast, a positive value shortens the ray to it, a negative one changes nothing.</summary>
    public void RayCast<TVisitor>(ref TVisitor visitor, RayCastInput input)
        where TVisitor : struct, IRayVisitor
    {
        TSVector2 p1 = input.Point1;
        TSVector2 ray = input.Point2 - p1;
        TSVector2 direction = ray.normalized;
        var across = new TSVector2(-direction.y, direction.x);
        TSVector2 absAcross = MathUtils.Abs(across);
        AABB segment = SegmentBox(p1, ray, input.MaxFraction);

        int count = 0;
        Push(ref count, _root);
        while (count > 0)
        {
            int id = _stack[--count];
            if (id == NullNode)
                continue;
            ref TreeNode<T> node = ref _nodes[id];
            if (!AABB.TestOverlap(node.AABB, segment))
                continue;
            // The box test alone passes boxes beside a slanting ray. This measures along the
            // perpendicular of the ray: if the centre is farther from the line than the box
            // reaches, the line misses the box.
            FP separation = FP.Abs(TSVector2.Dot(across, p1 - node.AABB.Center)) - TSVector2.Dot(absAcross, node.AABB.Extents);
            if (separation > FP.Zero)
                continue;
            if (!node.IsLeaf())
            {
                // The last one pushed is taken first, so Child2's branch is searched before
                // Child1's.
                Push(ref count, node.Child1);
                Push(ref count, node.Child2);
                continue;
            }

            FP result = visitor.Visit(input, id);
            if (result == FP.Zero)
                return;
            if (result > FP.Zero)
            {
                // input is a copy, so the caller's ray stays as it was. After a result of 0.4,
                // nodes still on the stack must touch the first 40 percent of the ray, and later
                // visits get the shorter limit.
                input.MaxFraction = result;
                segment = SegmentBox(p1, ray, result);
            }
        }
    }

    /// <summary>Visits every leaf near the way of the circle; only a visitor's 0 ends it.</summary>
    public void CircleCast<TVisitor>(ref TVisitor visitor, TSVector2 point1, TSVector2 point2, FP radius)
        where TVisitor : struct, ICircleVisitor
    {
        // One box around the whole way, grown by the radius. It can take in leaves the circle
        // never touches, so the visitor has to do the exact test.
        AABB way = SegmentBox(point1, point2 - point1, FP.One).Grown(radius);
        int count = 0;
        Push(ref count, _root);
        while (count > 0)
        {
            int id = _stack[--count];
            if (id == NullNode)
                continue;
            ref TreeNode<T> node = ref _nodes[id];
            if (!AABB.TestOverlap(node.AABB, way))
                continue;
            if (!node.IsLeaf())
            {
                Push(ref count, node.Child1);
                Push(ref count, node.Child2);
            }
            else if (visitor.Visit(id) == FP.Zero)
            {
                return;
            }
        }
    }

    private static AABB SegmentBox(TSVector2 start, TSVector2 ray, FP fraction)
    {
        TSVector2 end = start + fraction * ray;
        return new AABB(TSVector2.Min(start, end), TSVector2.Max(start, end));
    }

    private void Push(ref int count, int id)
    {
        if (count == _stack.Length)
            Array.Resize(ref _stack, 2 * count);
        _stack[count++] = id;
    }

    /// <summary>
    /// Links the nodes from first to the end of the array and makes them the whole free list.
    /// Whatever was on the list before is dropped, so it must be empty when this is called.
    /// </summary>
    private void ChainFreeNodes(int first)
    {
        for (int i = first; i < _nodes.Length; i++)
        {
            _nodes[i].ParentOrNext = i + 1;
            _nodes[i].Height = -1;
        }
        _nodes[^1].ParentOrNext = NullNode;
        _freeList = first;
    }

    /// <summary>
    /// May replace the node array, so a ref into _nodes taken before the call must not be written
    /// through afterwards. The node returned has the links and Height 0 of a leaf.
    /// </summary>
    private int AllocateNode()
    {
        if (_freeList == NullNode)
        {
            int count = _nodes.Length;
            Array.Resize(ref _nodes, 2 * count);
            ChainFreeNodes(count);
        }
        int id = _freeList;
        _freeList = _nodes[id].ParentOrNext;
        _nodes[id] = new TreeNode<T>
        {
            ParentOrNext = NullNode,
            Child1 = NullNode,
            Child2 = NullNode,
        };
        return id;
    }

    private void FreeNode(int id)
    {
        // Writing a whole new node also clears UserData, so the tree no longer holds on to what it
        // referred to.
        _nodes[id] = new TreeNode<T> { ParentOrNext = _freeList, Height = -1 };
        _freeList = id;
    }

    private void InsertLeaf(int leaf)
    {
        if (_root == NullNode)
        {
            _root = leaf;
            _nodes[leaf].ParentOrNext = NullNode;
            return;
        }

        AABB leafBox = _nodes[leaf].AABB;
        int sibling = FindSibling(leafBox);
        int oldParent = _nodes[sibling].ParentOrNext;
        // A new inner node takes the sibling's place and gets the sibling and the leaf as
        // children. The ref below is taken only after this call, because allocating may move the
        // array.
        int parent = AllocateNode();
        ref TreeNode<T> node = ref _nodes[parent];
        node.ParentOrNext = oldParent;
        node.AABB = AABB.Combine(leafBox, _nodes[sibling].AABB);
        node.Height = _nodes[sibling].Height + 1;
        node.Child1 = sibling;
        node.Child2 = leaf;
        ReplaceChild(oldParent, sibling, parent);
        _nodes[sibling].ParentOrNext = parent;
        _nodes[leaf].ParentOrNext = parent;
        RefreshUpwards(parent);
    }

    /// <summary>
    /// Walks down from the root to the node that the new leaf will be paired with, weighing the
    /// perimeter that each choice would add. Pairing here costs twice the combined perimeter; going
    /// down costs the child's own growth plus twice the growth of this node. The root must exist.
    /// </summary>
    private int FindSibling(in AABB leafBox)
    {
        int index = _root;
        while (!_nodes[index].IsLeaf())
        {
            ref TreeNode<T> node = ref _nodes[index];
            FP area = node.AABB.Perimeter;
            FP combined = AABB.Combine(node.AABB, leafBox).Perimeter;
            FP cost = 2 * combined;
            FP inherited = 2 * (combined - area);
            FP cost1 = CostOfChild(node.Child1, leafBox) + inherited;
            FP cost2 = CostOfChild(node.Child2, leafBox) + inherited;
            // One would expect cost < cost2 here, but results that others replay rest on this comparison.
            if (cost < cost1 && cost1 < cost2)
                break;
            index = cost1 < cost2 ? node.Child1 : node.Child2;
        }
        return index;
    }

    private FP CostOfChild(int child, in AABB leafBox)
    {
        ref TreeNode<T> node = ref _nodes[child];
        FP combined = AABB.Combine(leafBox, node.AABB).Perimeter;
        // A leaf would need a new parent as large as the combined box, so all of that counts; an
        // inner node only grows, so just the increase counts.
        return node.IsLeaf() ? combined : combined - node.AABB.Perimeter;
    }

    /// <summary>
    /// Takes the leaf's parent out as well, since an inner node must have two children, and puts
    /// the sibling in its place. The leaf itself stays allocated: RemoveProxy frees it, MoveProxy
    /// inserts it again.
    /// </summary>
    private void RemoveLeaf(int leaf)
    {
        if (leaf == _root)
        {
            _root = NullNode;
            return;
        }
        int parent = _nodes[leaf].ParentOrNext;
        int grandParent = _nodes[parent].ParentOrNext;
        int sibling = _nodes[parent].Child1 == leaf ? _nodes[parent].Child2 : _nodes[parent].Child1;
        ReplaceChild(grandParent, parent, sibling);
        _nodes[sibling].ParentOrNext = grandParent;
        FreeNode(parent);
        RefreshUpwards(grandParent);
    }

    /// <summary>
    /// Changes only the link downwards, or the root if there is no parent. The caller must set the
    /// ParentOrNext of the node put in.
    /// </summary>
    private void ReplaceChild(int parent, int child, int by)
    {
        if (parent == NullNode)
            _root = by;
        else if (_nodes[parent].Child1 == child)
            _nodes[parent].Child1 = by;
        else
            _nodes[parent].Child2 = by;
    }

    private void RefreshUpwards(int index)
    {
        while (index != NullNode)
        {
            // Balancing can put another node in this place, so the refresh and the step upwards go
            // on from the index it returns.
            index = Balance(index);
            Refresh(index);
            index = _nodes[index].ParentOrNext;
        }
    }

    /// <summary>
    /// For inner nodes only: a leaf has no children to read. Both children must be up to date
    /// already.
    /// </summary>
    private void Refresh(int index)
    {
        ref TreeNode<T> node = ref _nodes[index];
        ref TreeNode<T> child1 = ref _nodes[node.Child1];
        ref TreeNode<T> child2 = ref _nodes[node.Child2];
        node.Height = 1 + Math.Max(child1.Height, child2.Height);
        node.AABB = AABB.Combine(child1.AABB, child2.AABB);
    }

    private int Balance(int index)
    {
        ref TreeNode<T> node = ref _nodes[index];
        if (node.IsLeaf() || node.Height < 2)
            return index;
        // Heights may differ by one. With Child1 at 0 and Child2 at 2 the difference is 2, and
        // Child2 is lifted.
        int balance = _nodes[node.Child2].Height - _nodes[node.Child1].Height;
        if (balance > 1)
            return LiftChild(index, node.Child2);
        return balance < -1 ? LiftChild(index, node.Child1) : index;
    }

    /// <summary>The taller child takes its parent's place and keeps its own taller child; the parent gets the other one.</summary>
    private int LiftChild(int index, int lifted)
    {
        ref TreeNode<T> node = ref _nodes[index];
        ref TreeNode<T> top = ref _nodes[lifted];
        int first = top.Child1;
        int second = top.Child2;
        // Say the parent's other child has height 0 and the lifted one has children of heights 1
        // and 0. The 1 stays, the 0 goes to the parent, and the lifted node ends at height 2 where
        // the parent would have had 3. Of equal children the second is kept.
        bool firstTaller = _nodes[first].Height > _nodes[second].Height;
        int kept = firstTaller ? first : second;
        int moved = firstTaller ? second : first;

        ReplaceChild(node.ParentOrNext, index, lifted);
        top.ParentOrNext = node.ParentOrNext;
        node.ParentOrNext = lifted;
        if (node.Child1 == lifted)
            node.Child1 = moved;
        else
            node.Child2 = moved;
        _nodes[moved].ParentOrNext = index;
        top.Child1 = index;
        top.Child2 = kept;
        // The old parent is now a child of the lifted node, so it must be refreshed first.
        Refresh(index);
        Refresh(lifted);
        return lifted;
    }
}
