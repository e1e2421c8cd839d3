using GameLogic;
using net;
using Xunit;

public class HeadTests : RoleTest
{
    static HeadDataMgr Heads => HeadDataMgr.Instance;

    [Fact]
    public void A_title_lasts_for_ever_or_to_its_last_second_and_the_worn_one_comes_first()
    {
        TimeUtil.SetServerTime(1000, 0);
        Heads.NotifyRoleTitleData(
            new()
            {
                WearTitleID = 9,
                TitleCnt = 4,
                TitleList =
                [
                    new() { TitleID = 7, ExpireTime = -1 },
                    new() { TitleID = 6, ExpireTime = 1000 },
                    new() { TitleID = 5, ExpireTime = 999 },
                    new() { TitleID = 9, ExpireTime = 1 },
                ],
            }
        );
        Assert.Equal([9ul, 6, 7, 5], Heads.GetRoleTitleDataLst().Select(title => title.m_id).Where(id => id < 10));
        Assert.Equal(
            [false, true, true, false],
            Heads.GetRoleTitleDataLst().Where(title => title.m_id < 10).Select(title => title.IsActive)
        );
    }

    [Fact]
    public void What_is_worn_is_known_from_the_first_answer_on()
    {
        Heads.OnLoginData();
        Assert.Null(Heads.GetCurUseHeadParamByType(HeadUIType.head_BorderPage));
        Heads.UpdataPlayerHeadInfo(
            new()
            {
                HeadFrameID = 2001,
                HeadFrameCnt = 2,
                HeadFrameList = [new() { HeadFrameID = 2001, IsActive = 1 }, new() { HeadFrameID = 77, IsActive = 1 }],
                PhotoCnt = 1,
                PhotoList = [new() { GID = 5 }],
                CurrPhotoGID = 5,
            }
        );
        var frame = Heads.GetCurUseHeadParamByType(HeadUIType.head_BorderPage)!;
        Assert.Equal((2001ul, true, true), (frame.m_id, frame.IsActive, Heads.IsCurUseHeadIcon(frame)));
        Assert.True(Heads.GetCurUseHeadParamByType(HeadUIType.Head_IconPage) is { m_isCustom: true, m_id: 5, IsActive: false });
        Assert.Equal([77ul, 2001], Heads.ListHeadFrame.Take(2).Select(own => own.m_id));
        Assert.DoesNotContain(Heads.ListChatFrame, bubble => bubble.m_id == 3002); // it is around the words of others
        PerRole.Drop();
        Assert.Empty(Heads.ListHeadFrame);
    }
}
