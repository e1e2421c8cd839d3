using System.Numerics;
using Engine;
using GameLogic;
using Xunit;

public class RiderTests
{
    [Fact]
    public void A_rider_stays_in_the_saddle_and_gets_down_to_where_he_was()
    {
        var saddle = new Node("saddle") { Position = new(3, 1, 5) };
        var rider = new Node("rider");
        var agent = ActorBindTransformPool.CreateBindTransform();
        agent.SetBindTransform(new("seat", rider), saddle);
        ActorManager.Instance.OnLateUpdate();
        Assert.Equal(new Vector3(3, 1, 5), rider.Position);

        ActorBindTransformPool.DestroyBindTranform(agent);
        ActorManager.Instance.OnLateUpdate();
        Assert.Equal(default, rider.Position);
    }
}
