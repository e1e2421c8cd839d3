using net;
using ResDef;

namespace Game.Tests;

[Collection("game")]
public class PrivilegeTests
{
    static PrivilegeDataMgr Granted => PrivilegeDataMgr.Instance;

    [Fact]
    public void Half_as_much_again_is_more_for_a_single_one() =>
        Assert.Equal(
            (2, 5, 22, 1, 1),
            (
                PassGrants.Gain(1, 5000),
                PassGrants.Gain(3, 5000),
                PassGrants.Gain(10, 12000),
                PassGrants.Gain(1, 0),
                PassGrants.Gain(1, 2000)
            )
        );

    [Fact]
    public void What_the_server_grants_holds_until_it_says_otherwise()
    {
        GameRun.Enter("favoured");
        Assert.Equal(
            (1f, 0u),
            (
                Granted.GetPrivilegeDiscount(PrivilegeType.PRIVILEGE_LEAVE_MENPAI),
                Granted.GetPrivilegeUIntVal(PrivilegeType.PRIVILEGE_MENPAI_DONATE)
            )
        );
        GameRun.Push(
            new CSNotifyPrivilegeData
            {
                PrivilegeCnt = 3,
                PrivilegeList =
                [
                    new() { PrivilegeType = (byte)PrivilegeType.PRIVILEGE_LEAVE_MENPAI, Val = 2000 },
                    new() { PrivilegeType = (byte)PrivilegeType.PRIVILEGE_MENPAI_DONATE, Val = 19999 },
                    new() { PrivilegeType = (byte)PrivilegeType.PRIVILEGE_TAKE_CARD, Val = 12000 },
                ],
            }
        );
        Dev.Step(2);
        Assert.Equal(
            (0.8f, 1u, 22, 0f),
            (
                Granted.GetPrivilegeDiscount(PrivilegeType.PRIVILEGE_LEAVE_MENPAI),
                Granted.GetPrivilegeUIntVal(PrivilegeType.PRIVILEGE_MENPAI_DONATE),
                Granted.Gain(PrivilegeType.PRIVILEGE_TAKE_CARD, 10),
                Granted.GetPrivilegeDiscount(PrivilegeType.PRIVILEGE_TAKE_CARD)
            )
        );
        GameRun.Push(new CSNotifyPrivilegeData());
        Dev.Step(2);
        Assert.Null(Granted.GetPrivilegeData(PrivilegeType.PRIVILEGE_LEAVE_MENPAI));
        GameRun.Leave();
    }
}
