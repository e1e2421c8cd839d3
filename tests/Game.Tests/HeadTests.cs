namespace Game.Tests;

/// <summary>Whose face is shown, and what it can be changed to.</summary>
[Collection("game")]
public class HeadTests
{
    static string Picture(string name, string of)
    {
        string file = Path.Combine(Files.Data, name);
        File.WriteAllBytes(file, Convert.FromBase64String(of));
        return new Uri(file).AbsoluteUri;
    }

    // one pixel each
    const string Red = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAIAAACQd1PeAAAADElEQVR4nGP4z8AAAAMBAQDJ/pLvAAAAAElFTkSuQmCC";

    // 2049 x 1
    const string Wide = "iVBORw0KGgoAAAANSUhEUgAACAEAAAABAQAAAACNrRhhAAAADElEQVR42mNgGOkAAAECAAEW4NUqAAAAAElFTkSuQmCC";

    [Fact]
    public void Pictures_come_one_after_the_other_and_only_to_who_still_wants_them()
    {
        GameRun.Enter("painter");
        var (loader, got) = (ImageLoaderMgr.Instance, new List<string>());
        string good = Picture("a.png", Red),
            broken = Picture("b.png", "bm8gcGljdHVyZQ==");
        loader.AddImagePath(good, _ => got.Add("first"), true);
        loader.AddImagePath(good, _ => got.Add("gone"), true).Dispose();
        loader.AddImagePath(broken, _ => got.Add("broken"), true);
        loader.AddImagePath(Picture("wide.png", Wide), _ => got.Add("too wide"), true);
        loader.AddImagePath(Path.GetFileName(good), _ => got.Add("no address"), false);
        loader.AddImagePath(good, _ => got.Add("last"), true);
        GameRun.Until(() => got.Contains("last"), "the last picture");
        Assert.Equal(["first", "last"], got);

        File.Delete(Path.Combine(Files.Data, "a.png"));
        loader.ClearData();
        loader.AddImagePath(good, _ => got.Add("from the disk"), true);
        Assert.Equal("from the disk", got[^1]);
        GameRun.Leave();
    }

    [Theory]
    [InlineData("""{"ret":0,"data":{"file":"a/b.png"}}""", "a/b.png"), InlineData("""{"ret":1,"data":{"file":"a/b.png"}}""", null)]
    [
        InlineData("""{"data":{"file":"a/b.png"}}""", null),
        InlineData("""{"ret":0,"data":"b.png"}""", null),
        InlineData("<html>", null),
        InlineData("", null)
    ]
    public void The_service_that_copies_a_picture_says_where_it_lies(string answer, string? file) =>
        Assert.Equal(file, WXHeadImageMgr.StoredAs(answer));

    [Fact]
    public void A_face_is_never_that_of_whom_the_cell_showed_before()
    {
        GameRun.Enter("sitter");
        Ui.Open<PersonSettingUI>();
        Dev.Step(3);
        var head = UISys.Mgr.GetWindow<PersonSettingUI>()!.m_head;
        var own = head.m_imgIcon.Sprite;
        foreach (
            var (role, face, frame, level) in new (net.CSRoleBaseShowData, string, string, string?)[]
            {
                (
                    new()
                    {
                        Head = 1002,
                        HeadSex = 1,
                        BodyType = 1,
                        HeadFrame = 2003,
                        Level = 7,
                    },
                    "head_1002",
                    "frame_2003",
                    "Lv.7"
                ),
                (
                    new()
                    {
                        Head = 999,
                        HeadSex = 1,
                        BodyType = 1,
                        HeadFrame = 999,
                        Level = 0,
                    },
                    "head_1001_m",
                    "frame_2001",
                    null
                ),
                (
                    new()
                    {
                        Head = 0,
                        HeadURL = "https://elsewhere/x.png",
                        BodyType = 2,
                        HeadFrame = 2002,
                        Level = 1,
                    },
                    "head_1001_f",
                    "frame_2002",
                    "Lv.1"
                ),
            }
        )
        {
            head.SetValue(role, true);
            Assert.Equal((UiSprite(face), UiSprite(frame)), (head.m_imgIcon.Sprite, head.m_imgbiankuang.Sprite));
            Assert.Equal(level, head.m_goLv.Active ? head.m_textLv.Content : null);
        }
        head.SetSelfValue();
        Assert.Same(own, head.m_imgIcon.Sprite);
        Ui.Close<PersonSettingUI>();
        GameRun.Leave();
    }

    static Sprite? UiSprite(string name)
    {
        var image = new Node("probe").Add<Image>();
        UISpriteHelper.Instance.SetSprite(image, name, false);
        var sprite = image.Sprite;
        EngineObject.Destroy(image.Node);
        return sprite;
    }

    [Fact]
    public void A_title_is_worn_until_it_is_taken_off()
    {
        GameRun.Enter("guest of honour");
        Ui.Open<PersonSettingUI>();
        Dev.Step(3);
        var window = UISys.Mgr.GetWindow<PersonSettingUI>()!;
        Assert.Equal((false, true), (window.m_title.Visible, window.m_textNoTitle.Node.Active));
        GameRun.Push(
            new net.CSNotifyTitleData
            {
                WearTitleID = 4001,
                TitleCnt = 1,
                TitleList = [new() { TitleID = 4001, ExpireTime = -1 }],
            }
        );
        Dev.Step(3);
        Assert.Equal(
            (true, false, "渡口来客"),
            (window.m_title.Visible, window.m_textNoTitle.Node.Active, window.m_title.m_textTitle.Content)
        );
        GameRun.Push(new net.CSNotifyTitleData { TitleCnt = 1, TitleList = [new() { TitleID = 4001, ExpireTime = -1 }] });
        Dev.Step(3);
        Assert.False(window.m_title.Visible);
        Ui.Close<PersonSettingUI>();
        GameRun.Leave();
    }

    [Fact]
    public void Settings_keep_what_the_player_has_moved_and_nothing_else()
    {
        GameRun.Enter("tuner");
        var saved = ClientSaveData.Instance.GetSaveData<SystemSaveData>();
        saved[SystemSetting.SoundVolume] = 53;
        Ui.Open<PersonSettingUI>();
        Dev.Step(3);
        var window = UISys.Mgr.GetWindow<PersonSettingUI>()!;
        foreach (var (at, percent) in new[] { (0.337f, 33), (0.29f, 29), (0.58f, 58), (0.5f, 50) })
        {
            window.m_sliderMusic.Value = at;
            Assert.Equal(percent, saved[SystemSetting.MusicVolume]);
        }
        window.m_toggleNormalDamage.Value = true;
        Assert.False(BattleSys.Instance.IsNormalDamageTips);
        window.m_toggleNormalDamage.Value = false;
        Assert.True(BattleSys.Instance.IsNormalDamageTips);
        window.m_toggleTeamInvite.Value = true;
        GameRun.Settle();
        Assert.True(TeamSys.Instance.NotAcceptInvite);
        Ui.Close<PersonSettingUI>();
        Dev.Step(2);
        Assert.Equal(53, saved[SystemSetting.SoundVolume]);
        saved[SystemSetting.SoundVolume] = 50;
        GameRun.Leave();
    }
}
