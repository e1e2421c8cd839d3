using static GameLogic.PageDemos;
using static ResDef.ColorQuality;

namespace GameLogic;

sealed record Form(string Figure, ColorQuality Quality, bool Locked = false, bool Red = false, bool InUse = false);

/// <summary>What one model page of growth shows.</summary>
sealed record Growth(
    Form[] Forms,
    string Stage,
    int Stars,
    string Extra,
    ResAttrImpactData[] Now,
    ResAttrImpactData[] Next,
    uint Item,
    long Count
);

/// <summary>A window whose page asks it what to show.</summary>
public abstract class GrowthDemoUI(Mood mood) : SceneWindow(mood, GoldAndDiamonds)
{
    internal abstract Growth Growth { get; }
    internal abstract void Raise();

    private protected static Tab<GrowthDemoPage> Page(int id, string icon, string zh, string en, bool red = false) =>
        new(id, Red: () => red, Icon: icon) { Name = Say(zh, en) };
}

public sealed partial class GrowthDemoPage : ChildPageBase
{
    public override void Refresh()
    {
        var window = (GrowthDemoUI)OwnerWindow!;
        var shown = window.Growth;
        m_forms.Set(shown.Forms.Select(form => new FormView(form.Figure, form.Quality, form.InUse, form.Locked, form.InUse, form.Red)));
        m_growth.m_textStage.Set(shown.Stage);
        m_growth.m_stars.SetStar(shown.Stars, 10, 1);
        m_growth.m_textExtra.Set(shown.Extra);
        m_growth.m_stats.FillAttrs(shown.Now, shown.Next);
        m_growth.m_foot.Set(shown.Item, shown.Count, CurrencyType.CURRENCY_GOLD, 20000, window.Raise, red: true);
    }
}

/// <summary>A mount: its growth, and its skills round the same figure.</summary>
public sealed partial class MountDemoUI() : GrowthDemoUI(Mood.Dusk)
{
    const int Skills = 4;

    sealed record Skill(string Icon, string Frame, string Level, bool Locked = false, bool Red = false);

    int m_chosen,
        m_lit = 7;

    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            0,
            Page(0, "mount", "坐骑", "Mount", true),
            Page(1, "urn", "觉醒", "Awaken"),
            Page(2, "soul-red", "御魂", "Souls", true),
            Page(3, "robe", "幻化", "Looks"),
            new Tab<SkillDemoPage>(Skills, Red: () => true, Icon: "scroll") { Name = Say("技能", "Skills") }
        );

    internal override Growth Growth =>
        new(
            [
                new("h301", COLOR_LV),
                new("h302", COLOR_LAN),
                new("h323", COLOR_ZI, Red: true),
                new("h321", COLOR_CHEN, InUse: true),
                new("h322", COLOR_HONG, true),
                new("h324", COLOR_GOLD, true),
                new("h303", COLOR_HONG, true),
            ],
            Say($"三阶·{"零一二三四五六七八九十"[m_lit]}星", $"Stage 3-{m_lit}"),
            m_lit,
            Say("移速 +30%", "Speed +30%"),
            Stats(m_lit),
            Stats(m_lit + 1),
            211011,
            20
        );

    static ResAttrImpactData[] Stats(int star) =>
        Attrs(
            (2, 10240 + 320 * star),
            (1, 152600 + 4800 * star),
            (5, 5820 + 160 * star),
            (3, 0.15f + 0.005f * star),
            (15, 0.092f),
            (4, 1.5f + 0.02f * star)
        );

    internal override void Raise()
    {
        m_lit = Math.Min(m_lit + 1, 10);
        m_stage.Cheer();
        RefreshLater();
        Pages!.RefreshCurrentChildPage();
    }

    public override void Refresh()
    {
        bool skills = Pages?.GetCurShowType() == Skills;
        m_stage.Set(3321, Say("焰风麒麟", "Emberwind Qilin"), Say("传说", "Legendary"), COLOR_CHEN, 128460 + 1280 * (m_lit - 7));
        m_stage.SetWays(
            skills
                ? []
                :
                [
                    new("charm-bell", Say("配饰", "Gear"), () => Ui.Open<CompareDemoUI>(), true),
                    new("lucky-cat", Say("抚养", "Care"), Nothing),
                    new("knot", Say("缘分", "Bonds"), Nothing),
                    new("crown", Say("特权", "Pass"), Nothing, true),
                ]
        );
        m_stage.m_goPower.Show(!skills);
        m_goSkills.Show(skills);
        if (skills)
            ShowSkills();
    }

    void ShowSkills()
    {
        Skill[] skills =
        [
            new("fire", "yellow", Say("9重", "Lv. 9"), Red: true),
            new("claw", "purple", Say("7重", "Lv. 7")),
            new("piercing-wind", "bule", Say("4重", "Lv. 4"), Red: true),
            new("tide", "bule", Say("3重", "Lv. 3")),
            new("plus", "white", Say("可学习", "Learn"), Red: true),
            new("calm-breath", "white", Say("五阶解锁", "Stage 5"), true),
        ];
        m_left.Fill(skills[..3], (disc, skill, i) => Fill(disc, skill, i));
        m_right.Fill(skills[3..], (disc, skill, i) => Fill(disc, skill, i + 3));
    }

    void Fill(SkillDisc disc, Skill skill, int i)
    {
        disc.Selected = i == m_chosen;
        disc.m_imgFrame.Set("Com_frame_skill_" + skill.Frame);
        disc.m_imgIcon.Set(skill.Icon);
        disc.m_goLocked.Show(skill.Locked);
        disc.m_textLevel.Set(skill.Level);
        disc.m_dot.Show(skill.Red);
        disc.Click(() =>
        {
            m_chosen = i;
            RefreshLater();
        });
    }
}

public sealed partial class SkillDemoPage : ChildPageBase
{
    public override void Refresh()
    {
        m_imgFrame.Set("Com_frame_skill_yellow");
        m_imgIcon.Set("fire");
        m_textName.Set(Say("焚天踏浪", "Skyfire Stampede"));
        m_textKind.Set(Say("主动 · 火", "Active · Fire"));
        m_textLevel.Set(Say("9重", "Lv. 9"));
        m_textLevelNext.Set(Say("10重", "Lv. 10"));
        m_textDoes.Set(
            Say(
                "麒麟踏火冲锋，对前方敌人造成攻击 <color=#ffd27a>286%</color> 的火伤，并点燃 <color=#ffd27a>4 秒</color>。"
                    + "被点燃的敌人受到的暴击伤害提高 <color=#ffd27a>12%</color>，倒下时把火传给近旁的敌人。",
                "Charges through the enemies ahead for <color=#ffd27a>286%</color> of "
                    + "attack as fire damage and sets them alight for <color=#ffd27a>4 s</color>. "
                    + "Burning enemies take <color=#ffd27a>12%</color> more critical damage."
            )
        );
        m_textNext.Set(Say("火伤 286% → 310%，点燃 4 → 5 秒", "Damage 286% → 310%, burns 4 → 5 s"));
        m_foot.Set(211013, 4, CurrencyType.CURRENCY_GOLD, 12000, Nothing);
    }

    void OnClickForgetBtn() { }
}

public sealed partial class PetDemoUI() : GrowthDemoUI(Mood.Moon)
{
    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            0,
            Page(0, "pet", "灵宠", "Pet", true),
            Page(1, "fetch", "驯养", "Train"),
            Page(2, "gem-water", "元素", "Element"),
            Page(3, "egg", "孵化", "Hatch", true),
            Page(4, "squad", "共鸣", "Resonance")
        );

    internal override Growth Growth =>
        new(
            [
                new("p403", COLOR_LAN),
                new("p402", COLOR_ZI, Red: true),
                new("p401", COLOR_HONG, InUse: true),
                new("h323", COLOR_CHEN, true),
                new("h322", COLOR_HONG, true),
                new("h324", COLOR_GOLD, true),
            ],
            Say("42级·五星", "Lv. 42"),
            5,
            Say("亲密 86%", "Bond 86%"),
            Attrs((2, 8260), (1, 124800), (23, 0.12f), (16, 0.14f), (3, 0.11f), (21, 0.25f)),
            Attrs((2, 8480), (1, 127600), (23, 0.125f), (16, 0.14f), (3, 0.115f), (21, 0.26f)),
            210503,
            15
        );

    internal override void Raise() => m_stage.Cheer();

    public override void Refresh()
    {
        m_stage.Set(3401, Say("九尾月狐", "Nine-Tailed Moonfox"), Say("稀世", "Mythic"), COLOR_HONG, 96320);
        m_stage.SetWays(
            new("scroll", Say("图鉴", "Album"), Nothing, true),
            new("fan", Say("玩耍", "Play"), Nothing),
            new("knot", Say("缘分", "Bonds"), Nothing),
            new("home", Say("小窝", "Den"), Nothing)
        );
    }
}

public sealed partial class WingDemoUI() : GrowthDemoUI(Mood.Dawn)
{
    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            0,
            Page(0, "wing", "羽翼", "Wings", true),
            Page(1, "feather", "翎羽", "Feathers"),
            Page(2, "gem-fire", "羽魂", "Souls"),
            Page(3, "robe", "幻化", "Looks", true)
        );

    internal override Growth Growth =>
        new(
            [
                new("w502", COLOR_LAN),
                new("w503", COLOR_ZI, Red: true),
                new("w501", COLOR_ZI, InUse: true),
                new("w504", COLOR_CHEN, true),
                new("w505", COLOR_HONG, true),
            ],
            Say("二阶·三星", "Stage 2-3"),
            3,
            Say("飞行 +12%", "Flight +12%"),
            Attrs((2, 5120), (1, 68400), (15, 0.065f), (18, 96), (5, 2210), (9, 1480)),
            Attrs((2, 5300), (1, 70200), (15, 0.07f), (18, 96), (5, 2290), (9, 1520)),
            211011,
            30
        );

    internal override void Raise() => m_stage.Cheer();

    public override void Refresh()
    {
        m_stage.Set(3501, Say("曦光羽", "Dawnfeather Wings"), Say("史诗", "Epic"), COLOR_ZI, 74150);
        m_stage.SetWays(new("crown", Say("特权", "Pass"), Nothing), new("knot", Say("缘分", "Bonds"), Nothing, true));
    }
}

public sealed partial class TreasureDemoUI() : GrowthDemoUI(Mood.Jade)
{
    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            0,
            Page(0, "totem", "法宝", "Treasure"),
            Page(1, "urn", "淬炼", "Temper", true),
            Page(2, "gem", "灵纹", "Runes"),
            Page(3, "puzzle", "共鸣", "Resonance")
        );

    internal override Growth Growth =>
        new(
            [
                new("t602", COLOR_LAN),
                new("t603", COLOR_ZI, Red: true),
                new("t601", COLOR_CHEN, InUse: true),
                new("t604", COLOR_HONG, true),
                new("t605", COLOR_GOLD, true),
            ],
            Say("五阶·九星", "Stage 5-9"),
            9,
            Say("距突破 1 星", "1 star to break"),
            Attrs((2, 21460), (1, 302500), (4, 1.92f), (11, 0.18f), (6, 0.085f), (24, 0.03f)),
            Attrs((2, 21900), (1, 308400), (4, 1.95f), (11, 0.185f), (6, 0.085f), (24, 0.032f)),
            211012,
            24
        );

    internal override void Raise() => m_stage.Cheer();

    public override void Refresh()
    {
        m_stage.Set(3601, Say("琉璃星塔", "Starglass Pagoda"), Say("传说", "Legendary"), COLOR_CHEN, 212880);
        m_stage.SetWays(
            new("scroll", Say("图鉴", "Album"), Nothing),
            new("stargazer", Say("占星", "Stars"), Nothing, true),
            new("knot", Say("缘分", "Bonds"), Nothing),
            new("vault", Say("宝库", "Vault"), Nothing, true)
        );
    }
}

/// <summary>What is worn beside what was found, line against line.</summary>
public sealed partial class CompareDemoUI : UIWindow
{
    public override Mood Mood => Mood.Dusk;

    public override void Refresh()
    {
        m_worn.Set(Thing("charm-bell-snow", COLOR_ZI, Say("踏雪云纹铃", "Cloudstep Bell")), Say("已装备", "Worn"), "4,180", null);
        m_found.Set(Thing("charm-bell", COLOR_CHEN, Say("焚霞金缕铃", "Gilded Sunfire Bell")), Say("新获得", "New"), "5,460", "+1,280");
        (int Attr, string Worn, string Found, bool Better)[] rows =
        [
            (2, "1,240", "1,860", true),
            (1, "18,600", "24,300", true),
            (5, "690", "640", false),
            (18, "12%", "15%", true),
            (4, "—", "8%", true),
        ];
        m_rows.Fill(rows, (row, r) =>
        {
            row.m_textName.Set(AttrHelper.GetAttrDisplayInfo(r.Attr, 1, 1)?.attrName ?? "");
            row.m_textWorn.Set(r.Worn);
            row.m_textFound.Set(r.Found);
            row.m_textFound.SetGood(r.Better);
            row.m_imgWay.Set(r.Better ? "arrow-up" : "arrow-down");
        });
        m_textBonus.Set(
            Say(
                "焚霞三件套 2/3：再穿一件，坐骑技能的火伤提高 15%",
                "Sunfire set 2/3: with one more piece mount skills deal 15% more fire damage"
            )
        );
        m_dot.Show(true);
    }

    protected override void OnFirstVisible() => UiMotion.Rise(m_panel);

    void OnClickKeepBtn() => Dismiss();

    void OnClickWearBtn() => Dismiss();

    void OnClickCloseBtn() => Dismiss();
}

public sealed partial class GearCard : UIWindowWidget
{
    public void Set(BootyBaseShowData what, string tag, string fight, string? more)
    {
        m_imgIcon.Set(what.Icon);
        m_imgCard.SetQuality("card", what.Quality);
        m_imgTag.SetQuality("tag", what.Quality);
        m_textTag.Set(tag);
        m_textName.Set(what.ItemName);
        m_textFight.Set(fight);
        m_textMore.SetOrHide(more);
    }
}
