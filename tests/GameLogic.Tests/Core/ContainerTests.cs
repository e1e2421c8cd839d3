using GameLogic;
using Xunit;

public class ContainerTests
{
    [Fact]
    public void A_dictionary_keeps_the_order_of_its_keys()
    {
        var entries = new ZylDictionary<int, string>
        {
            [5] = "five",
            [1] = "one",
            [3] = "three",
        };
        entries[1] = "uno";
        Assert.Equal([5, 1, 3], entries.Keys);
        Assert.Equal("uno", entries.GetValue(1));
        Assert.Throws<ArgumentException>(() => entries.Add(5, "again"));
        Assert.True(entries.Remove(1));
        Assert.False(entries.Remove(1));
        Assert.Equal("three", entries.GetValue(1));
        Assert.Equal(2, entries.Count);
    }

    sealed class Link : ZylLinkNode<Link>;

    [Fact]
    public void A_linked_list_closes_over_a_removed_node()
    {
        var list = new ZylLinkList<Link>();
        Link a = new(),
            b = new(),
            c = new();
        foreach (var node in new[] { a, b, c })
            list.AddTail(node);
        list.Remove(b);
        Assert.Same(c, a.m_next);
        list.Remove(a);
        list.Remove(c);
        Assert.Null(list.m_head);
        Assert.Null(list.m_tail);
    }

    sealed class Pooled : IMemPoolObject
    {
        public string Steps = "";

        public void InitFromPool() => Steps += "+";

        public void Destroy() => Steps += "-";
    }

    [Fact]
    public void A_pool_hands_out_what_came_back_last()
    {
        var pool = GameMemPool<Pooled>.Instance;
        var first = pool.Alloc();
        pool.Free(first);
        Assert.Equal(1, pool.GetPoolCount());
        Assert.Same(first, pool.Alloc());
        Assert.Equal("+-+", first.Steps);
        pool.Free(null);
    }

    [Fact]
    public void Texts_get_small_numbers()
    {
        int a = StringId.StringToHash("ContainerTests.a"),
            b = StringId.StringToHash("ContainerTests.b");
        Assert.NotEqual(a, b);
        Assert.Equal(a, StringId.StringToHash("ContainerTests.a"));
        Assert.Equal("ContainerTests.b", StringId.HashToString(b));
        Assert.Equal("", StringId.HashToString(0));
        Assert.Equal("", StringId.HashToString(int.MaxValue));
    }
}
