using GameLogic;
using Xunit;

public class EventTests
{
    static readonly Type[] s_types = typeof(GameEvent).Assembly.GetTypes();
    static readonly EventId s_bare = new("Test.Bare");
    static readonly EventId<uint> s_number = new("Test.Number");

    [Fact]
    public void Every_declared_event_has_its_own_id_and_a_sender()
    {
        var interfaces = s_types.Where(t => t.IsInterface && t.IsDefined(typeof(DEventInterface), false)).ToList();
        var ids = s_types
            .Where(t => t.Name.EndsWith("_Event") && t is { IsAbstract: true, IsSealed: true })
            .SelectMany(t => t.GetFields())
            .Select(f => (AnyEvent)f.GetValue(null)!)
            .ToList();
        var named = ids.Select(e => e.Name).ToHashSet();
        Assert.All(interfaces.SelectMany(i => i.GetMethods().Select(m => $"{i.Name}.{m.Name}")), name => Assert.Contains(name, named));
        Assert.Equal(ids.Count, ids.Select(e => e.Id).Distinct().Count());
        Assert.DoesNotContain(ids, e => e.Id == 0 || StringId.HashToString(e.Id) != e.Name);
    }

    [Fact]
    public void A_sender_reaches_listeners_with_its_arguments()
    {
        Senders.Ready();
        var heard = new List<string>();
        Action<ulong, ulong> handler = (before, now) => heard.Add($"{before}>{now}");
        Assert.True(GameEvent.AddListener(IBattleUI_Event.OnShowFigthChange, handler));
        GameEvent.Get<IBattleUI>().OnShowFigthChange(5, 7);
        GameEvent.RemoveListener(IBattleUI_Event.OnShowFigthChange, handler);
        GameEvent.Get<IBattleUI>().OnShowFigthChange(7, 8);
        Assert.Equal(["5>7"], heard);
    }

    [Fact]
    public void A_send_calls_the_handlers_that_were_there_when_it_began()
    {
        var bus = new DEventDispatcher();
        var heard = new List<string>();
        Action last = () => heard.Add("last"),
            late = () => heard.Add("late");
        Action first = () =>
        {
            heard.Add("first");
            bus.RemoveListener(s_bare, last);
            bus.AddListener(s_bare, late);
        };
        Assert.True(bus.AddListener(s_bare, first));
        Assert.True(bus.AddListener(s_bare, last));
        Assert.False(bus.AddListener(s_bare, first));
        bus.Send(s_bare);
        Assert.Equal(["first", "last"], heard);
        heard.Clear();
        bus.RemoveListener(s_bare, first);
        bus.Send(s_bare);
        Assert.Equal(["late"], heard);
    }

    [Fact]
    public void A_send_with_other_arguments_calls_nobody()
    {
        var bus = new DEventDispatcher();
        int heard = 0;
        bus.AddListener(s_number, (uint _) =>
        {
            heard++;
        });
        Assert.Throws<ArgumentException>(() => bus.AddListener(s_number, (string _) =>
            {
                heard++;
            }));
        bus.Send(s_number, 1);
        Assert.Equal(0, heard);
        bus.Send(s_number, 1u);
        Assert.Equal(1, heard);
    }

    [Fact]
    public void A_handler_that_raises_stops_those_after_it()
    {
        var bus = new DEventDispatcher();
        int heard = 0;
        bus.AddListener(s_bare, () =>
        {
            heard++;
        });
        bus.AddListener(s_bare, (Action)(() => throw new InvalidOperationException("stop")));
        bus.AddListener(s_bare, () =>
        {
            heard += 10;
        });
        Assert.Throws<InvalidOperationException>(() => bus.Send(s_bare));
        Assert.Equal(1, heard);
    }
}
