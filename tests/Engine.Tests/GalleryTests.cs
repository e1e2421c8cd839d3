using Desktop.Gallery;

namespace Engine.Tests;

/// <summary>The same pages that people look at, pressed by hands that nobody sees.</summary>
public class GalleryTests : EngineTest
{
    public GalleryTests() => GalleryScreen.Open();

    static void Open(string page) => Assert.Null(Dev.Click("tab " + page));

    static string Reads(string part) => Scenes.Find("UI")!.AllBelow<Text>().First(t => t.Node.Shown && t.Content.Contains(part)).Content;

    [Fact]
    public void Every_page_opens_and_runs()
    {
        foreach (var page in new[] { "文字", "列表", "图片", "世界", "声音", "控件" })
        {
            Open(page);
            Dev.Step(20);
            Assert.Single(Scenes.Find("row")!.Children, c => c.Active);
        }
        Assert.Empty(Dev.Faults);
    }

    [Fact]
    public void Widgets_answer()
    {
        Assert.Null(Dev.Click("确定 danger"));
        Reads("clicked: danger");
        Assert.Null(Dev.Click("停用 danger"));
        Reads("clicked: danger");
        Assert.Null(Dev.Click("勾选 check"));
        Reads("check: True");
        Assert.Null(Dev.Drag("slider", new(200, 0)));
        Reads("slider: 9");
        Assert.Null(Dev.Click("输入名字 Enter a name"));
        Dev.Type("青禾");
        Dev.Press(Key.Enter);
        Reads("青禾 (Enter)");
        Assert.Null(Dev.Drag("strip/content/ring", new(-120, 0)));
        Reads("青禾 (Enter)");
        Dev.Step(120);
        Assert.Null(Dev.Click("content/pill"));
        Reads("pill");
        Assert.Null(Dev.Click("choice"));
        Assert.Null(Dev.Click("\"夏 summer\""));
        Reads("option 2");
        Assert.Empty(Dev.Faults);
    }

    [Fact]
    public void The_long_list_scrolls_jumps_and_picks()
    {
        Open("列表");
        Assert.Null(Dev.Drag("list", new(0, 300)));
        Dev.Step(120);
        Assert.Null(Dev.Click("跳转 5000"));
        Dev.Step(5);
        Assert.Null(Dev.Click("\"第 5000 行  row 5000\""));
        Reads("第 5000 行 row 5000");
        Assert.Empty(Dev.Faults);
    }
}
