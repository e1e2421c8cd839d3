using System.Collections;

namespace Engine.Tests;

public class RoutineTests : EngineTest
{
    string told = "";

    [Fact]
    public void A_routine_outlives_hiding_but_not_its_host()
    {
        var host = new Node();
        var routine = Routine.Start(host, Steps());
        Assert.Equal("a", told);
        Routine.Start(null, Waiter());
        host.Active = false;
        Dev.Step(3);
        Assert.StartsWith("abb", told);
        EngineObject.Destroy(host);
        Assert.EndsWith("f", told);
        Assert.True(routine.Done);
        Dev.Step();
        Assert.EndsWith("fw", told);

        IEnumerator Steps()
        {
            told += "a";
            try
            {
                while (true)
                {
                    yield return null;
                    told += "b";
                }
            }
            finally
            {
                told += "f";
            }
        }

        IEnumerator Waiter()
        {
            yield return routine;
            told += "w";
        }
    }

    [Fact]
    public void Waits_keep_their_own_clock()
    {
        Time.Scale = 0;
        Routine.Start(null, Wait(Later.Seconds(0.01f), "s"));
        Routine.Start(null, Wait(Later.RealSeconds(0.01f), "r"));
        Routine.Start(null, Wait(Later.EndOfFrame, "e"));
        Routine.Start(null, Wait(Wait(null, "i"), "o"));
        Later.Call(null, 0, () => told += "c", real: true);
        Dev.Step();
        Assert.Equal("ricoe".Order(), told.Order());
        Assert.Equal('e', told[^1]);
        Time.Scale = 1;
        Dev.Step();
        Assert.EndsWith("s", told);

        IEnumerator Wait(object? what, string word)
        {
            yield return what;
            told += word;
        }
    }

    [Fact]
    public void A_fault_inside_ends_all_levels_cleanly()
    {
        var routine = Routine.Start(null, Outer());
        Dev.Step(2);
        Assert.True(routine.Done);
        Assert.Equal("f", told);
        Assert.Single(Dev.Faults);

        IEnumerator Outer()
        {
            try
            {
                yield return Inner();
            }
            finally
            {
                told += "f";
            }
        }

        static IEnumerator Inner()
        {
            yield return null;
            throw new InvalidOperationException();
        }
    }

    [Fact]
    public void Empty_tweens_chain_one_a_frame()
    {
        var owner = new Node();
        var (values, ends) = (0, 0);
        Chain();
        Assert.Equal((1, 0), (values, ends));
        for (var i = 1; i <= 30; i++)
        {
            Dev.Step();
            Assert.Equal(i, ends);
        }
        Dev.Step(5);
        Assert.Equal((30, 30), (values, ends));

        void Chain() =>
            Tween
                .Value(owner, 0, 5, 0, v => values += v == 5 ? 1 : 100)
                .Then(() =>
                {
                    if (++ends < 30)
                        Chain();
                });
    }

    [Fact]
    public void A_tween_ends_on_its_exact_value()
    {
        var node = new Node();
        var done = 0;
        var tween = Tween.Move(node, new(0.1f, 7, 0), 0.1f).Ease(Ease.OutQuart).Then(() => done++);
        Dev.Step(3);
        Assert.InRange(node.LocalPosition.Y, 0.1f, 6.99f);
        Dev.Step(4);
        Assert.Equal(new Vector3(0.1f, 7, 0), node.LocalPosition);
        Assert.Equal((1, true), (done, tween.Done));
        Tween.Scale(node, new(3), 1).Then(() => done++);
        Tween.StopAll(node, runThen: true);
        Assert.Equal(2, done);
        Assert.Equal(Vector3.One, node.LocalScale);
        Tween.Value(node, 0, 1, 0.05f, v => done = 10).Then(() => done = 99);
        EngineObject.Destroy(node);
        Dev.Step(10);
        Assert.Equal(2, done);
    }

    [Fact]
    public void A_refresh_runs_once_however_often_asked()
    {
        var node = new Node();
        var runs = 0;
        void Refresh()
        {
            if (++runs == 1)
                Later.Once(node, Refresh);
        }
        Later.Once(node, Refresh);
        Later.Once(node, Refresh);
        Dev.Step();
        Assert.Equal(1, runs);
        Dev.Step(3);
        Assert.Equal(2, runs);
    }
}
