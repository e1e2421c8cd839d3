namespace Engine.Tests;

public class TextTests : EngineTest
{
    static Text NewText(string content, float width = 640, int size = 22)
    {
        var text = new Node("text", NewCanvas().Node) { ExtraSize = new(width, 100) }.Add<Text>();
        text.Size = size;
        text.Content = content;
        return text;
    }

    static List<Corner> Corners(Text text)
    {
        var seen = new Spy();
        text.Node.Add<Watcher>().Spy = seen;
        text.Rebuild();
        Dev.Step();
        return seen.Corners;
    }

    sealed class Spy
    {
        public List<Corner> Corners = [];
    }

    sealed class Watcher : Component, IMeshEffect
    {
        public Spy Spy = new();

        public void Modify(Quads quads) => Spy.Corners = [.. quads.Corners];
    }

    [Theory]
    [InlineData("江湖夜雨", 88)]
    [InlineData("<color=#FF0000>江湖夜雨</color>", 88)]
    [InlineData("江湖\n夜雨十年灯", 110)]
    [InlineData("<b>江", 22 + 3)] // unknown marks are plain text
    public void Its_size_is_known_at_once(string content, float least)
    {
        var text = NewText(content);
        if (content.StartsWith("<b>"))
            Assert.InRange(text.PreferredWidth, least, 88);
        else
            Assert.Equal(least, text.PreferredWidth, 0.01f);
    }

    [Fact]
    public void Tags_are_a_stack_over_the_whole_text_and_give_no_quads()
    {
        var corners = Corners(NewText("天<color=#FF0000>地<color=#00FF00>玄</color>黄</color></color> 宇<color=#0000FF>宙"));
        Assert.Equal(7 * 4, corners.Count);
        Color white = new(1, 1, 1),
            red = new(1, 0, 0),
            green = new(0, 1, 0),
            blue = new(0, 0, 1);
        Assert.Equal([white, red, green, red, white, white, blue], corners.Where((_, i) => i % 4 == 0).Select(c => c.Color));
        Assert.Equal(corners[16].Position, corners[18].Position); // the blank is there, and empty
    }

    [Fact]
    public void Lines_break_between_characters_and_at_blanks_and_cut_longer_words()
    {
        Assert.Equal([0, 4], NewText("天地玄黄宇宙", 88).Lines.FirstChar);
        Assert.Equal([0, 3], NewText("天地玄黄，宇宙", 88).Lines.FirstChar); // no comma at the start of a line
        Assert.Equal([0, 3], NewText("天地玄黄宇", 88).Lines.FirstChar); // nor a character alone at the end
        Assert.Equal([0, 3], NewText("天地玄黄宇。", 88).Lines.FirstChar);
        Assert.Equal([0, 3, 6, 9], NewText("天地玄黄宇\n天地玄黄宇", 88).Lines.FirstChar);
        Assert.Equal([0, 1], NewText("天地", 24).Lines.FirstChar);
        Assert.Equal([0, 6], NewText("Hello World", 80).Lines.FirstChar);
        Assert.True(NewText("Incomprehensibilities", 60).Lines.FirstChar.Count > 2);
        var text = NewText("天地玄黄宇宙", 88);
        var two = text.PreferredHeight;
        text.Wrap = false;
        Assert.Equal(two / 2, text.PreferredHeight, 0.01f);
    }

    [Fact]
    public void A_text_that_fits_itself_stays_in_its_rectangle()
    {
        var text = NewText("天地玄黄宇宙洪荒日月盈昃", 120);
        text.Wrap = false;
        (text.FitMin, text.FitMax) = (8, 30);
        var corners = Corners(text);
        Assert.True(corners.Max(c => c.Position.X) <= 60.5f && corners.Min(c => c.Position.X) >= -60.5f);
        Assert.True(corners[1].Position.X - corners[0].Position.X > 7);
        bool spilled = text.Spills;
        text.FitMin = 20;
        Assert.Equal((false, true), (spilled, text.Spills));
    }

    [Fact]
    public void An_equal_text_costs_nothing()
    {
        var text = NewText("一剑霜寒十四州");
        Dev.Step(3);
        var same = new string("一剑霜寒十四州".AsSpan());
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
            text.Content = same;
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void A_hidden_text_comes_back_on_its_page_unless_that_was_given_up()
    {
        var text = NewText("天");
        Dev.Step();
        var page = text.CurrentPicture;
        GlyphAtlas.Open();
        void Hide(Action meanwhile)
        {
            text.Node.Active = false;
            meanwhile();
            text.Node.Active = true;
            Dev.Step();
        }
        Hide(() => { });
        Assert.Same(page, text.CurrentPicture);
        Hide(GlyphAtlas.Reset);
        Assert.Same(GlyphAtlas.Newest.Texture, text.CurrentPicture);
    }

    [Fact]
    public void What_is_shown_larger_is_drawn_larger()
    {
        static float Drawn(float scale)
        {
            var text = NewText("江");
            text.Node.LocalScale = new(scale, scale, 1);
            var corners = Corners(text);
            return corners[1].Uv.X - corners[0].Uv.X;
        }
        float one = Drawn(1);
        Assert.Equal(one, Drawn(0.7f), one * 0.1f);
        Assert.Equal(one * 2, Drawn(2), one * 0.1f);
    }

    [Fact]
    public void A_gradient_runs_down_each_line_and_an_outline_lies_below_all_letters()
    {
        var text = NewText("天");
        text.Bottom = new(0, 0, 0);
        text.Node.Add<TextOutline>().Color = new(1, 0, 0);
        var corners = Corners(text);
        Assert.Equal(2 * 4, corners.Count);
        Assert.All(corners.Take(4), c => Assert.Equal((1, 0, 0), (c.Color.R, c.Color.G, c.Color.B)));
        Assert.True(corners[0].Position.X < corners[4].Position.X && corners[2].Position.Y < corners[6].Position.Y);
        Assert.True(corners[4].Color.R > 0.8f && corners[6].Color.R < 0.2f);
    }

    [Fact]
    public void A_gradient_runs_over_the_whole_text_or_over_each_character()
    {
        var text = NewText("天地");
        var tint = text.Node.Add<GradientColor>();
        (tint.Top, tint.Right) = (new(1, 0, 1), new(1, 1, 0)); // upper corners lose their green, those at the right their blue
        var whole = Corners(text);
        Assert.Equal((0, 1), (whole.Min(corner => corner.Color.G), whole.Max(corner => corner.Color.G)));
        Assert.True(whole[0].Color.G < 0.2f && whole[3].Color.G > 0.8f);
        Assert.Equal((1, 0), (whole[0].Color.B, whole[5].Color.B));
        Assert.InRange(whole[1].Color.B, 0.3f, 0.7f);
        tint.Split = true;
        var each = Corners(text);
        Assert.Equal((0, 1), (each[1].Color.B, each[4].Color.B));
        tint.Enabled = false;
        Assert.All(Corners(text), corner => Assert.Equal(Color.White, corner.Color));
    }

    [Fact]
    public void Words_written_over_others_are_found_unless_something_lies_between()
    {
        var root = NewCanvas().Node;
        var below = Write("江湖");
        var sheet = Box(root, "sheet", 0, 0, 200, 100).Get<Image>()!;
        var above = Write("夜雨");
        sheet.Enabled = false;
        Dev.Step();
        Assert.Equal([(below, above)], Dev.Crowded(root));
        above.Node.Anchored = new(44, 0);
        Dev.Step();
        Assert.Empty(Dev.Crowded(root)); // side by side
        above.Node.Anchored = default;
        sheet.Enabled = true;
        Dev.Step();
        Assert.Empty(Dev.Crowded(root));

        Text Write(string content)
        {
            var text = new Node(content, root) { ExtraSize = new(100, 30) }.Add<Text>();
            text.Size = 22;
            text.Content = content;
            return text;
        }
    }
}
