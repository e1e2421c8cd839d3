using System.Numerics;
using GameLogic;
using Xunit;

/// <summary>The camera with which skills are looked at.</summary>
public class SkillEditorTests
{
    const float Frame = 1 / 60f;

    [Theory]
    // drag, wheel; then where it turns to, and how far away it stands
    [InlineData(10, 0, 0, 4, 0, 5)]
    [InlineData(0, 10, 0, 0, -2.4f, 5)]
    [InlineData(0, 1000, 0, 0, -30, 5)]
    [InlineData(0, -1000, 0, 0, 60, 5)]
    [InlineData(0, 0, -40, 0, 0, 30)]
    [InlineData(0, 0, 10, 0, 0, 2.8f)]
    public void The_camera_turns_and_comes_nearer(float x, float y, float wheel, float yaw, float pitch, float distance)
    {
        var orbit = New();
        orbit.Turn(new(x, y), wheel, false, Frame);
        Near((yaw, pitch, distance), (orbit.Yaw, orbit.Pitch, orbit.Distance));
    }

    [Fact]
    public void On_the_ground_it_sinks_no_deeper_but_rises()
    {
        var orbit = New();
        orbit.Turn(new(0, 10), 0, true, Frame);
        Assert.Equal(0, orbit.Pitch);
        orbit.Turn(new(0, -10), 0, true, Frame);
        Assert.Equal(2.4f, orbit.Pitch, 1e-4f);
    }

    [Fact]
    public void After_a_full_round_it_counts_anew_and_stands_where_it_did()
    {
        var orbit = New();
        orbit.Turn(new(1000, 0), 0, false, 0);
        Near((40, 40, 5), (orbit.Yaw, orbit.YawNow, orbit.Distance));

        var behind = New().Place(new(1, 1.5f, 2)); // in front of it lies what it looks at
        Assert.True(Vector3.Distance(new(1, 1.5f, -3), behind) < 1e-4f);
    }

    static EditorOrbit New()
    {
        var orbit = new EditorOrbit();
        orbit.Reset();
        return orbit;
    }

    static void Near((float, float, float) wanted, (float, float, float) got) =>
        Assert.True(
            Vector3.Distance(new(wanted.Item1, wanted.Item2, wanted.Item3), new(got.Item1, got.Item2, got.Item3)) < 1e-3f,
            $"{wanted} {got}"
        );
}
