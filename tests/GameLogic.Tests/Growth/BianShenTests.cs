using GameLogic;
using net;
using Xunit;

public class BianShenTests : RoleTest
{
    static CSBianShenEntry Entry(uint type, uint level = 1, bool worn = false, params (uint pos, uint level)[] skills) =>
        new()
        {
            BianShenType = type,
            Level = level,
            StarLevel = 1,
            IsWear = (byte)(worn ? 1 : 0),
            BianShenSkillCnt = skills.Length,
            BianShenSkillList = [.. skills.Select(skill => new CSBianShenSkillEntry { SkillPos = skill.pos, Level = skill.level })],
        };

    static BianShenData With(params CSBianShenEntry[] entries)
    {
        var forms = new BianShenData();
        Tell(forms, true, entries);
        return forms;
    }

    static void Tell(BianShenData forms, bool all, params CSBianShenEntry[] entries) =>
        forms.UpdateBianShenData(
            new()
            {
                IsTotal = (byte)(all ? 1 : 0),
                BianShenCount = entries.Length,
                BianShenList = [.. entries],
            }
        );

    [Fact]
    public void A_form_that_is_won_stays_where_it_stood_in_the_list()
    {
        var forms = With();
        uint[] known = [.. forms.GetBianShenInfos().Select(form => form.BianShenType)];
        Assert.Equal<uint>([1, 2, 3, 4, 5, 6], known.Order().ToArray());
        forms.UpdateBianShenFightData(new() { FightCnt = 1, FightList = [2] });
        Tell(forms, false, Entry(2, 4, true), Entry(77));
        var won = forms.GetBianShenInfo(2)!;
        Assert.Equal([.. known, 77], forms.GetBianShenInfos().Select(form => form.BianShenType));
        Assert.Equal((true, 4u, 1, 1), (won.IsActive, won.Level, forms.GetFightingBianShenNum(), forms.BianShenFightList.Count));
        Tell(forms, true);
        Assert.False(forms.GetBianShenInfo(2)!.IsActive || forms.GetBianShenInfo(77) != null || forms.BianShenFightList.Count > 0);
    }

    [Fact]
    public void Worn_forms_come_first_then_owned_ones()
    {
        var forms = With(Entry(3), Entry(2, worn: true));
        List<BianShenInfo> list = [.. forms.GetBianShenInfos()];
        forms.SortBianShenUI(list);
        Assert.Equal([2u, 3, 1, 4, 5, 6], list.Select(form => form.BianShenType));
    }

    [Fact]
    public void A_form_is_worth_its_level_its_stars_and_its_stamps()
    {
        // level 1 of the crow: 60 health and 6 attack; a star: 10 attack; health weighs a tenth
        Assert.Equal((22, 0), (With(Entry(1)).GetFight(), With().GetFight()));
        var stamped = Entry(1);
        (stamped.StoneCnt, stamped.StoneList) = (1, [new() { SlotID = 1, StoneID = 212011 }]);
        Assert.Equal(28, With(stamped).GetFight());
        Assert.True(With(Entry(1, 60)).GetBianShenInfo(1)!.IsMaxLv);
    }

    [Fact]
    public void A_skill_that_is_not_learnt_counts_as_the_first_level()
    {
        var form = With(Entry(1, 1, false, (2, 3))).GetBianShenInfo(1);
        var forms = new BianShenData();
        Assert.Equal(
            (3u, 1u, 1u),
            (forms.GetBianShenSkillLv(form, 2), forms.GetBianShenSkillLv(form, 1), forms.GetBianShenSkillLv(null, 1))
        );
        Assert.Equal(
            (true, false, false),
            (forms.CheckBianShenSkillActive(form, 2), forms.CheckBianShenSkillActive(form, 1), forms.CheckSkillCanLvUp(form, 2))
        );
    }

    [Fact]
    public void A_skill_that_the_stars_have_opened_calls_until_it_is_learnt()
    {
        var forms = With(Entry(1), Entry(2, 1, false, (1, 1)));
        bool Calls(uint type, uint place) => forms.CheckSkillCanActive(forms.GetBianShenInfo(type), place);
        Assert.Equal((true, false, false, false), (Calls(1, 1), Calls(1, 2), Calls(2, 1), Calls(3, 1)));
    }
}
