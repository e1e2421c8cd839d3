using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// What spirits can do besides: skills of the role in places that are free
/// or lit up first, and formations that pass on something to their master.
/// </summary>
static class SpiritSkills
{
    public static void Register(Game game)
    {
        game.Entered += Tell;
        game.Changed += player =>
        {
            if (player.Role!.HasNewSpiritSkill)
                Tell(player);
        };
        var rules = new Growth(game, FuncType.FUNC_TYPE_SPIRIT, Tell);
        rules.On<CSSpiritEquipSkillReq, CSSpiritEquipSkillRes>(
            (tables, role, q, _) =>
            {
                uint skill = (uint)q.SkillID;
                if (
                    Slot(tables, q.SkillSlot) is not { } slot
                    || role.SpiritSlots.ContainsKey(q.SkillSlot)
                    || !role.SpiritSkills.ContainsKey(skill)
                    || role.SpiritSlots.ContainsValue(skill)
                )
                    return Refusal.WrongState;
                if (!IsLit(role, slot))
                    return Refusal.Locked;
                role.SpiritSlots[q.SkillSlot] = skill;
                return Refusal.None;
            }
        );
        rules.On<CSSpiritUnEquipSkillReq, CSSpiritUnEquipSkillRes>(
            (_, role, q, _) => role.SpiritSlots.Remove(q.SkillSlot) ? Refusal.None : Refusal.WrongState
        );
        rules.On<CSSpiritSkillUpLvReq, CSSpiritSkillUpLvRes>(
            (tables, role, q, _) =>
            {
                uint skill = (uint)q.SkillID,
                    level = role.SpiritSkills.GetValueOrDefault(skill);
                return Growth.Take(
                    role,
                    new(level > 0 && Row(tables, skill, level + 1) != null, true, Row(tables, skill, level)?.Price ?? default),
                    () => role.SpiritSkills[skill]++
                );
            }
        );
        rules.On<CSSpiritUnlockSkillSlotReq, CSSpiritUnlockSkillSlotRes>(
            (tables, role, q, _) =>
            {
                if (
                    Slot(tables, q.SkillSlot) is not { } slot
                    || IsLit(role, slot)
                    || tables.Find<SpiritSkillSlotUnlockConfig>(q.ItemID) is not { } light
                )
                    return Refusal.WrongState;
                if (!role.Pay(light.ItemID, 1))
                    return Refusal.NotEnough;
                role.SpiritLights[q.SkillSlot] = Math.Min(
                    slot.NeedUnlockProgress,
                    role.SpiritLights.GetValueOrDefault(q.SkillSlot) + light.Progress
                );
                return Refusal.None;
            }
        );
        rules.On<CSSpiritAddFormatReq, CSSpiritAddFormatRes>(
            (tables, role, q, _) => Place(tables, role, q.FormatID, q.SpiritID, q.ReplaceSpiritID)
        );
    }

    static SpiritSkillLvUpConfig? Row(Tables tables, uint skill, uint level) => tables.Find<SpiritSkillLvUpConfig>(skill, level);

    static SpiritSkillSlotConfig? Slot(Tables tables, int slot) => tables.Find<SpiritSkillSlotConfig>(slot);

    static bool IsLit(Role role, SpiritSkillSlotConfig slot) =>
        slot.IsNeedUnlock == 0 || role.SpiritLights.GetValueOrDefault(slot.SkillSlot) >= slot.NeedUnlockProgress;

    /// <summary>Who knows it already keeps what it would have taken to raise it.</summary>
    public static void Learn(Role role, Tables tables, int skill)
    {
        if (role.SpiritSkills.TryAdd((uint)skill, 1))
            role.HasNewSpiritSkill = true;
        else if (Row(tables, (uint)skill, 1) is { } row)
            role.Add(row.NeedItemID, (int)row.NeedItemCnt);
    }

    /// <summary>As they arrive: a skill that he knows by then is paper.</summary>
    public static IEnumerable<CSBootyAwardItem> Arrive(Role role, Tables tables, IEnumerable<CSBootyAwardItem> awards)
    {
        HashSet<uint> known = [.. role.SpiritSkills.Keys];
        return awards.Select(award =>
            award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_SPIRIT_SKILL
            && !known.Add((uint)award.AwardItemID)
            && Row(tables, (uint)award.AwardItemID, 1) is { } row
                ? new()
                {
                    AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                    AwardItemID = (int)row.NeedItemID,
                    AwardItemCnt = (int)row.NeedItemCnt,
                }
                : award
        );
    }

    static void Tell(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        role.HasNewSpiritSkill = false;
        CSSpiritSkillEntry Known(uint skill) => new() { SkillID = skill, Level = role.SpiritSkills.GetValueOrDefault(skill) };
        CSSpiritSkillSlotEntry[] slots =
        [
            .. tables
                .Rows<SpiritSkillSlotConfig>()
                .Select(slot => new CSSpiritSkillSlotEntry
                {
                    SkillSlot = slot.SkillSlot,
                    UnlockProgress = (int)role.SpiritLights.GetValueOrDefault(slot.SkillSlot),
                    Skill = Known(role.SpiritSlots.GetValueOrDefault(slot.SkillSlot)),
                    State = (byte)(
                        role.SpiritSlots.ContainsKey(slot.SkillSlot) ? SpiritSlotStateGroup.SPIRIT_SLOT_STATE_EQUIP
                        : IsLit(role, slot) ? SpiritSlotStateGroup.SPIRIT_SLOT_STATE_UNEQUIP
                        : SpiritSlotStateGroup.SPIRIT_SLOT_STATE_LOCK
                    ),
                }),
        ];
        CSSpiritSkillEntry[] bag = [.. role.SpiritSkills.Keys.Except(role.SpiritSlots.Values).Order().Select(Known)];
        CSSpiritFormatEntry[] formations =
        [
            .. role.SpiritFormations.Select(own => new CSSpiritFormatEntry { FormatID = own.Key, SpiritIdList = [.. own.Value] }),
        ];
        player.Push(new CSNotifySpiritSkillSlotData { IsAll = 1, SlotList = slots });
        player.Push(new CSNotifySpiritSkillBagData { IsAll = 1, SkillList = bag });
        player.Push(new CSNotifySpiritFormatData { IsAll = 1, FormatList = formations });
    }

    static Refusal Place(Tables tables, Role role, int id, int spirit, int leaves)
    {
        if (tables.Find<SpiritFormatConfig>(id) is not { } formation || !role.Spirits.TryGetValue(spirit, out var own))
            return Refusal.WrongState;
        if (own.Star < formation.RequiredStarLv || tables.Find<SpiritBaseConfig>(spirit)?.Quality < formation.RequiredQuality)
            return Refusal.NotAllowed;
        if (!role.SpiritFormations.TryGetValue(id, out var placed))
            role.SpiritFormations[id] = placed = [];
        if (placed.Contains(spirit))
            return Refusal.TakenAlready;
        int at = placed.IndexOf(leaves);
        if (at >= 0)
            placed[at] = spirit;
        else if (placed.Count < formation.RequiredSpiritCnt)
            placed.Add(spirit);
        else
            return Refusal.NoneLeft;
        return Refusal.None;
    }

    static IEnumerable<SpiritFormatConfig> Complete(Role role, Tables tables) =>
        tables
            .Rows<SpiritFormatConfig>()
            .Where(row => role.SpiritFormations.GetValueOrDefault(row.FormatID)?.Count == row.RequiredSpiritCnt);

    /// <summary>
    /// A complete formation works while a spirit goes along: a share of
    /// what its members give, and some of the master's own strength.
    /// </summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.SpiritBeside == 0
            ? []
            : Complete(role, tables)
                .SelectMany(row =>
                    SpiritSteps.Formation(
                        row,
                        role.SpiritFormations[row.FormatID].Select(id => tables.Find<SpiritLevelConfig>(id, role.Spirits[id].Level))
                    )
                );

    public static void Arm(Role role, Tables tables, CSLevelActorSpiritData spirit)
    {
        spirit.SkillList =
        [
            .. role.SpiritSlots.Values.Select(skill => new CSLevelSpiritSkillEntry
            {
                SkillID = skill,
                Level = role.SpiritSkills.GetValueOrDefault(skill),
            }),
        ];
        spirit.FormatIdList = [.. Complete(role, tables).Select(row => row.FormatID)];
        (spirit.SkillCnt, spirit.FormatCnt) = ((uint)spirit.SkillList.Length, spirit.FormatIdList.Length);
    }
}
