using GameLogic;
using net;
using Xunit;

public class ElvesTests : RoleTest
{
    static ElvesData With(params CSElfEntry[] elves)
    {
        var data = new ElvesData();
        data.UpdateElvesData(
            new()
            {
                ElfCnt = elves.Length,
                ElfList = elves,
                ElfPlaceCnt = 2,
                ElfPlaceList = [new() { SlotID = 3, ElfID = 5 }, new() { SlotID = 0, ElfID = 2 }],
                ElfHelpCnt = 2,
                ElfHelpList =
                [
                    new()
                    {
                        HelpID = 3,
                        ElfCnt = 2,
                        ElfList = [2, 1],
                    },
                    new()
                    {
                        HelpID = 1,
                        ElfCnt = 1,
                        ElfList = [2, 5],
                    },
                ],
            }
        );
        return data;
    }

    static CSElfEntry Elf(uint id, uint level = 1, params CSElfAttrEntry[] trained) =>
        new()
        {
            ID = id,
            Level = level,
            EvolutionLevel = 1,
            PromotionLevel = 1,
            PromotionAttrCnt = (uint)trained.Length,
            PromotionAttrList = trained,
        };

    [Fact]
    public void Fighters_come_first_and_each_elf_sits_in_one_group_only()
    {
        var elves = With(Elf(2), Elf(5));
        Assert.Equal([5u, 2, 1, 3, 4, 6], elves.Listed().Select(elf => elf.ElvesId));
        Assert.Equal(
            (3u, 0u, 3u, 0u, 1u),
            (
                elves.GetElvesInfo(5)!.SlotId,
                elves.GetElvesInfo(2)!.SlotId,
                elves.GetElvesInfo(2)!.HelpId,
                elves.GetElvesInfo(5)!.HelpId,
                elves.AidAddSkillLevel()
            )
        );
    }

    [Fact]
    public void The_base_of_a_promotion_counts_twice_once_it_is_trained()
    {
        // level 2: 26 attack, 214 health; the promotion's base: 10 and 100; health weighs a tenth
        Assert.Equal(
            (67, 82, 0),
            (
                Worth(Elf(1, 2)),
                Worth(
                    Elf(
                        1,
                        2,
                        new CSElfAttrEntry
                        {
                            AttrID = 2,
                            AddType = 1,
                            AttrVal = 5,
                        }
                    )
                ),
                With().GetElvesInfo(1)!.GetFight
            )
        );
        static int Worth(CSElfEntry elf) => With(elf).GetElvesInfo(1)!.GetFight;
    }
}
