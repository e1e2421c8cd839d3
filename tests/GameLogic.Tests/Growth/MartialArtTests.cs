using GameLogic;
using net;
using ResDef;
using Xunit;

public class MartialArtTests : RoleTest
{
    const uint Breath = 1,
        Slash = 2,
        Thrust = 3,
        Collection = 4;

    readonly PlayerWuXueData m_arts = new();

    void Learn(params (uint id, uint level)[] arts) =>
        m_arts.UpdateWuXueData(
            new()
            {
                WuXueCnt = (uint)arts.Length,
                WuXueList = [.. arts.Select(art => new CSWuXueEntry { WuXueID = art.id, WuXueLevel = art.level })],
            }
        );

    void Wear(params (WuXueInstallPos pos, uint id)[] arts) =>
        m_arts.UpdateWuXueData(
            new()
            {
                HaveInstallData = 1,
                WuXuePosData = new()
                {
                    WuXueInstallCnt = (uint)arts.Length,
                    WuXuePosList = [.. arts.Select(art => new CSWuXuePosEntry { Pos = (byte)art.pos, WuXueID = art.id })],
                },
            }
        );

    [Fact]
    public void Nothing_is_known_before_the_first_news()
    {
        Assert.Null(m_arts.GetWuXueInfosByWuXueType(WuXueConfigType.GongFa, true));
        Assert.False(m_arts.CheckAllCanOperate());
        Learn();
        Assert.Equal(4, m_arts.DictWuXueInfoMaps.Count);
        Assert.Empty(m_arts.GetWuXueInfosByWuXueType(WuXueConfigType.ZhaoShi, true)!);
    }

    [Fact]
    public void Moves_sit_in_two_places_until_news_of_all_places()
    {
        Learn((Slash, 1), (Thrust, 1));
        Assert.True(m_arts.CheckCanOperateByWuXueType(WuXueConfigType.ZhaoShi));
        Wear((WuXueInstallPos.WUXUE_INSTALL_POS_LEFT, Slash));
        Assert.Equal(
            (false, true),
            (m_arts.CheckCanEquipSkill(WuXueConfigType.ZhaoShi, 1), m_arts.CheckCanEquipSkill(WuXueConfigType.ZhaoShi, 2))
        );
        Learn((Slash, 2));
        Assert.Equal(Slash, m_arts.GetCurEquipZhaoShiWuXueInfo(WuXueInstallPos.WUXUE_INSTALL_POS_LEFT)!.WuXueID);
        Wear((WuXueInstallPos.WUXUE_INSTALL_POS_RIGHT, Thrust));
        Assert.Null(m_arts.GetCurEquipZhaoShiWuXueInfo(WuXueInstallPos.WUXUE_INSTALL_POS_LEFT));
        Assert.Null(m_arts.GetCurEquipZhaoShiWuXueInfo(WuXueInstallPos.WUXUE_INSTALL_POS_NONE));
    }

    [Fact]
    public void A_collection_asks_for_its_arts_and_a_complete_art_stands_last()
    {
        Learn((Breath, 1), (Slash, 1));
        Assert.False(m_arts.CheckDianCangCanActive(m_arts.GetWuXueInfoByWuXueID(Collection)));
        Learn((Thrust, 2));
        Assert.True(m_arts.CheckDianCangCanActive(m_arts.GetWuXueInfoByWuXueID(Collection)));
        Assert.Equal(
            (10, 60),
            (m_arts.GetPriority(m_arts.GetWuXueInfoByWuXueID(Thrust)!), m_arts.GetPriority(m_arts.GetWuXueInfoByWuXueID(Collection)!))
        );
        List<WuXueInfo> all = [.. m_arts.DictWuXueInfoMaps.Values];
        m_arts.SortWuxueListNew(all, WuXueConfigType.GongFa);
        Assert.Equal([Collection, Slash, Breath, Thrust], all.Select(art => art.WuXueID));
    }

    [Fact]
    public void A_new_art_brings_back_the_hints_that_were_seen()
    {
        Learn((Breath, 1));
        m_arts.SetCheckLevelUpRed(WuXueConfigType.ZhaoShi, false);
        m_arts.SetCheckLevelUpRed(WuXueConfigType.WuXueNone, false);
        Learn((Breath, 2));
        Assert.Equal(
            (false, false),
            (m_arts.GetCheckLevelUpRed(WuXueConfigType.ZhaoShi), m_arts.GetCheckLevelUpRed(WuXueConfigType.WuXueNone))
        );
        Learn((Slash, 1));
        Assert.Equal(
            (true, true),
            (m_arts.GetCheckLevelUpRed(WuXueConfigType.ZhaoShi), m_arts.GetCheckLevelUpRed(WuXueConfigType.WuXueNone))
        );
    }

    [Fact]
    public void Only_learned_inner_arts_add_attributes()
    {
        Learn((Breath, 2), (Slash, 1));
        Assert.Equal(20, Assert.Single(m_arts.GetAllGongFaAttrs().listEffect).m_value);
    }
}
