using GameLogic;
using net;
using ResDef;
using Xunit;

public class AttributeTests
{
    [Fact]
    public void Each_attribute_takes_the_value_of_its_own_kind()
    {
        var role = new PlayerData();
        role.SetAttrData(
            new()
            {
                MaxHP = 1000,
                MaxMP = 70,
                MoveSpeed = 4,
            }
        );
        role.UpdateAttrData(
            new()
            {
                AttrItemNum = 1,
                AttrItem = [new() { AttrID = 7, Value = 12 }],
                AttrFloatItemNum = 1,
                AttrFloatItem = [new() { AttrID = 16, Value = 1.5f }],
                AttrBigItemNum = 2,
                AttrBigItem = [new() { AttrID = 2, Value = 5_000_000_000 }, new() { AttrID = 41, Value = 3 }],
            }
        );
        Assert.Equal(
            (1000L, 5_000_000_000, 12, 1.5f, 70),
            (role.AttrData.MaxHP, role.AttrData.Damage, role.AttrData.CollisionDamageReduce, role.AttrData.AttackSpeed, role.AttrData.MaxMP)
        );
        Assert.Equal(
            (5e9f, 4f, 0f),
            (
                role.GetAttrByType(ActorAttrDataType.Damage),
                role.GetAttrByType(ActorAttrDataType.MoveSpeed),
                role.GetAttrByType((ActorAttrDataType)41)
            )
        );
        role.UpdateAttrData(new() { AttrItemNum = 1, AttrItem = [new() { AttrID = 1, Value = 7 }] });
        Assert.Equal(0, role.AttrData.MaxHP);
    }

    [Fact]
    public void A_shown_bonus_becomes_what_was_sent_last()
    {
        var role = new PlayerData();
        role.UpdateShowAttrData(
            new() { AttrFloatItemNum = 2, AttrFloatItem = [new() { AttrID = 16, Value = 1 }, new() { AttrID = 16, Value = 2.5f }] }
        );
        Assert.Equal(2.5f, Assert.Single(role.AttrImpactMgr.listEffect).m_value);
    }
}
