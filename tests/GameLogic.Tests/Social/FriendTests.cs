using GameLogic;
using net;
using ResDef;
using Xunit;

public class FriendTests : RoleTest
{
    static FriendMgr Friends => FriendMgr.Instance;

    static CSOneFriendData One(ulong id, bool online = false, ulong fight = 0, uint level = 1, ushort sent = 0) =>
        new()
        {
            IsOnline = (byte)(online ? 1 : 0),
            SendCnt = sent,
            RoleBaseData = new()
            {
                RoleID = id,
                RoleName = $"name {id}",
                FightVal = fight,
                Level = level,
            },
        };

    static void Tell(bool all, params CSOneFriendData[] friends) =>
        Friends.UpdateFriendData(
            new CSFriendDataRes
            {
                IsAll = (byte)(all ? 1 : 0),
                SendTotalCnt = 3,
                GetTiLiVal = 4,
                FriendCnt = (ushort)friends.Length,
                FriendData = [.. friends],
            }
        );

    static ulong[] Ids(FriendUITabType tab) => [.. Friends.GetFriendData(tab).Select(contact => contact.roleId)];

    [Fact]
    public void Friends_stand_online_first_then_by_strength_and_level()
    {
        Tell(
            true,
            One(1, fight: ulong.MaxValue),
            One(2, true, 5_000_000_000, 3),
            One(3, true, 5_000_000_000, 9),
            One(4, true, 5_000_000_001)
        );
        Assert.Equal([4, 3, 2, 1], Ids(FriendUITabType.MyFriend));
        Tell(false, One(2, true, 6_000_000_000, sent: 1), One(5, true));
        Assert.Equal([2, 4, 3, 5, 1], Ids(FriendUITabType.MyFriend));
        Assert.Equal((3u, 4u, 4), (Friends.todaySendCount, Friends.todayGetLitiVal, Friends.CanSendTiLiCnt()));
        Assert.Equal(("name 3", ""), (Friends.DelFriendData(3), Friends.DelFriendData(3)));
        Assert.False(Friends.IsFriend(3));
    }

    static CSFriendTiLiData Gift(ulong id, ushort count) =>
        new()
        {
            RecvCnt = count,
            RoleBaseData = new() { RoleID = id },
        };

    static void Gifts(params CSFriendTiLiData[] gifts) =>
        Friends.UpdateFriendTiLiList(new() { PlayerCnt = (byte)gifts.Length, FriendList = [.. gifts] });

    [Fact]
    public void A_friend_waits_with_one_gift_entry_and_all_at_once_removes_none()
    {
        Gifts(Gift(1, 2), Gift(2, 1));
        Gifts(Gift(2, 5));
        Assert.Equal([1, 2], Ids(FriendUITabType.GetTili));
        Assert.True(Friends.CheckGetTiLiRedNote());
        Friends.DelFriendTiList(0);
        Assert.Equal(2, Ids(FriendUITabType.GetTili).Length);
        Friends.DelFriendTiList(1);
        Assert.Equal([2], Ids(FriendUITabType.GetTili));
        Friends.todayGetLitiVal = FriendCfgMgr.Instance.GetMaxGetTiLi();
        Assert.False(Friends.CheckAllRedNote(false));
    }

    [Fact]
    public void Logout_forgets_everybody()
    {
        Tell(true, One(1));
        Friends.UpdateFriendApplyList(new() { ApplyCnt = 1, ApplyList = [One(2)] });
        Friends.UpdateFriendBlackList(new() { BlackListCnt = 1, BlackList = [One(3)] });
        Assert.True(Friends.CheckAllRedNote(false) && Friends.IsInBlackList(3));
        PerRole.Drop();
        Assert.All(Enum.GetValues<FriendUITabType>(), tab => Assert.Empty(Friends.GetFriendData(tab)));
        Assert.False(Friends.CheckAllRedNote(false));
        Assert.Equal(0u, Friends.todaySendCount);
    }

    [Theory]
    [InlineData(-5, "离线")]
    [InlineData(600, "刚刚在线")]
    [InlineData(601, "10分钟前在线")]
    [InlineData(3600, "60分钟前在线")]
    [InlineData(3601, "1小时前在线")]
    [InlineData(864000, "10天前在线")]
    [InlineData(864001, "很久没来了")]
    public void How_long_somebody_is_away_is_said_roughly(int seconds, string words)
    {
        TimeUtil.SetServerTime(1_800_000_000, 0);
        Assert.Equal(words, FriendItem.DisplayOffLineTime((uint)(TimeUtil.GetServerSeconds() - seconds)));
    }
}
