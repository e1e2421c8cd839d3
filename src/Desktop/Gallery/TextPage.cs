/*
 * Shows the text features one under another: outlines, colour tags, wrapping, alignment, fitting,
 * sizes, typefaces and rich text. Build places them all at fixed heights. The rich text at the end
 * depends on hooks in the static RichTextCfgHelper, which are set before the content; a link in it
 * is handled by a Told, which writes back to the same label.
 */
using Engine;
using GameBase;

namespace Desktop.Gallery;

sealed class TextPage : IPage
{
    const string Poem =
        "墨色入云, 玉光满山. Ink drifts into the clouds, and jade light fills the hills; <color=#b5332b>a red thread</color> leads home.";

    public string Name => "文字";

    public void Build(Node page)
    {
        Make.Head(page, "描边, 渐变 outline, gradient", 0);
        Make.Title(page, "墨玉行 Jade & Ink", 0, 26, 528, 60, 44);
        var hero = Make.Text(page, "开始 Start", 0, 90, 264, 50, 32, Make.Hex(0xfffef4));
        (hero.Serif, hero.Bottom) = (true, Make.Hex(0xfff0bf));
        Make.Outline(hero, 0x7a3a06, 2);
        var shadow = Make.Text(page, "投影 Shadow", 264, 90, 264, 50, 30, Make.Hex(0x1f7a5f));
        shadow.Node.Add<TextShadow>().Offset = new(2, -2);

        Make.Head(page, "颜色标记 colour tags", 148);
        // Besides three proper colour pairs, this holds a stray closing tag and a pair of b tags,
        // to show how the parser treats what it has no match for.
        Make.Text(
            page,
            "<color=#b5332b>红 red</color>  <color=#1f7a5f>绿 green</color>  <color=#1c4f9c>蓝 blue</color>  </color>墨 ink  <b>no tag</b>",
            0,
            174,
            528,
            30,
            19,
            Make.Ink
        );

        Make.Head(page, "换行 wrapping", 212);
        var wrapped = Make.Text(page, Poem, 0, 240, 528, 90, 19, Make.Ink, Align.UpperLeft);
        wrapped.LineSpacing = 1.1f;

        Make.Head(page, "对齐 nine places", 336);
        foreach (var align in Enum.GetValues<Align>())
        {
            // The enum value gives column and row: 5 is column 2, row 1, so x 356 and y 430. Nine
            // values fill three rows that end at 556, above the next heading at 574.
            var (x, y) = ((int)align % 3 * 178f, 364 + (int)align / 3 * 66f);
            Make.Part(page, "field", x, y, 170, 60);
            Make.Text(page, "字 " + align, x + 10, y + 6, 150, 48, 14, Make.Ink, align);
        }

        Make.Head(page, "缩小以合 shrinks to fit", 574);
        string[] words = ["短 short", "稍长的一行字 a longer line", "很长很长的一行字 a very long line"];
        for (var i = 0; i < words.Length; i++)
        {
            Make.Part(page, "field", i * 178, 602, 170, 44);
            // All three have the same box and the same top size of 22. With wrapping off, a long
            // line can only shrink, down to 8.
            var text = Make.Text(page, words[i], i * 178 + 10, 604, 150, 40, 22, Make.Ink);
            (text.FitMin, text.FitMax, text.Wrap) = (8, 22, false);
        }

        Make.Head(page, "大小 sizes", 660);
        // Runs along the line: size 12 takes 28.8 and a gap of 8, so the next starts at 36.8. The
        // eight sizes end at about 507 of 528. Equal boxes with lower alignment give them a common
        // foot.
        var at = 0f;
        foreach (var size in new[] { 12, 14, 16, 19, 23, 27, 33, 44 })
        {
            Make.Text(page, "玉" + size, at, 688, size * 2.4f, 60, size, Make.Ink, Align.LowerLeft);
            at += size * 2.4f + 8;
        }

        Make.Head(page, "宋体, 黑体 serif, sans", 752);
        Make.Text(page, "千里之行, 始于足下 0123456789", 0, 776, 528, 34, 24, Make.Ink).Serif = true;
        Make.Text(page, "千里之行, 始于足下 0123456789", 0, 808, 528, 34, 24, Make.Ink);

        Make.Head(page, "图文 pictures, faces, links", 846);
        // These hooks are static, so they replace whatever was set before, for other rich texts as
        // well.
        RichTextCfgHelper.SpriteTool = (image, icon) => image.Sprite = Assets.Load<Sprite>("UI/Icons/" + icon);
        RichTextCfgHelper.AddExpressData("[look]", "bell", 1);
        RichTextCfgHelper.AddExpressData("[look]", "chat", 2);
        var rich = Make.Box(page, "rich", 0, 872, 528, 30).Add<RichTextItem>();
        rich.Size = 19;
        rich.Color = Make.Ink;
        rich.Align = Align.MiddleCenter;
        rich.CatchesTouches = false;
        // Makes a new Told at each call, tied to this label.
        RichTextCfgHelper.LinkParamCreator = () => new Told(rich);
        rich.Content = "[look] 看看 look at [1|青锋剑 Green Edge|1|0|0|0] [icon_chest]";
    }

    sealed class Told(RichTextItem label) : IZylLinkParam
    {
        string words = "";

        /// <summary>
        /// Takes the second field between the bars: "1|青锋剑 Green Edge|1|0|0|0" gives "青锋剑 Green
        /// Edge". A string without a bar would throw. The second argument is not used.
        /// </summary>
        public void InitParam(string strFormat, object? parmValue) => words = strFormat.Split('|')[1];

        public string GetText() => $"<color=#1f7a5f>[{words}]</color>";

        /// <summary>
        /// The new content holds no link, so after one click there is nothing left to click in this
        /// label.
        /// </summary>
        public void LinkOnClick() => label.Content = $"[icon_chest] 点击 clicked: {words}";
    }
}
