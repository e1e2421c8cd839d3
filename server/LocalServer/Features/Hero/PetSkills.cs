using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Tricks that pets learn from books: each pet has room for some, and three books make a better one.</summary>
static class PetSkills
{
    public static void Register(Game game)
    {
        game.Entered += Tell;
        game.Changed += player =>
        {
            if (
                player.Role!.HasNews(
                    "pet books",
                    [.. Books(player.Server.Tables, player.Role).SelectMany(book => (long[])[book.Row.PetSkillID, book.Count])]
                )
            )
                Tell(player);
        };
        var rules = new Growth(game, FuncType.FUNC_TYPE_PET, Pets.Tell);
        rules.On<CSPetEquipSkillReq, CSPetEquipSkillRes>((tables, role, q, _) => Learn(tables, role, role.PetOf(q.PetGID), q));
        rules.On<CSPetUnEquipSkillReq, CSPetUnEquipSkillRes>(
            (tables, role, q, _) =>
                role.PetOf(q.PetGID) is { } pet && Forget(tables, role, pet, q.SlotID) ? Refusal.None : Refusal.WrongState
        );
        rules.On<CSPetSkillComposeReq, CSPetSkillComposeRes>(Merge);
    }

    static PetSkillConfig? Row(Tables tables, uint skill) => tables.Find<PetSkillConfig>(skill);

    static IEnumerable<(PetSkillConfig Row, int Count)> Books(Tables tables, Role role) =>
        tables.Rows<PetSkillConfig>().Select(row => (row, role.Items.GetValueOrDefault(row.ItemID))).Where(book => book.Item2 > 0);

    /// <summary>What a pet has learnt.</summary>
    public static IEnumerable<PetSkillConfig> Of(Tables tables, Pet pet) =>
        pet.Skills.Values.Select(skill => Row(tables, skill)).OfType<PetSkillConfig>();

    static void Tell(Player player)
    {
        CSPetSkillEntry[] all =
        [
            .. Books(player.Server.Tables, player.Role!)
                .Select(book => new CSPetSkillEntry
                {
                    SkillGID = book.Row.PetSkillID,
                    SkillID = book.Row.PetSkillID,
                    SkillCnt = (uint)book.Count,
                }),
        ];
        player.Push(new CSNotifyPetSkillBagData { SkillGridList = all });
    }

    static Refusal Learn(Tables tables, Role role, Pet? pet, CSPetEquipSkillReq q)
    {
        if (
            pet == null
            || Pets.Kind(tables, pet) is not { } kind
            || Row(tables, q.SkillID) is not { } skill
            || pet.Skills.ContainsKey(q.SlotID)
        )
            return Refusal.WrongState;
        if (q.SlotID >= (pet.IsVaried ? kind.VariedSkillSlotCnt : kind.SkillSlotCnt) || pet.Level < kind.OpenSkillSlotLev[q.SlotID])
            return Refusal.Locked;
        int alike = Of(tables, pet).Count(own => own.SkillType == skill.SkillType);
        if (alike >= tables.Find<PetSkillTypeLimitConfig>(skill.SkillType)?.MaxEquipCnt)
            return Refusal.NotAllowed;
        if (!role.Pay(skill.ItemID, 1))
            return Refusal.NotEnough;
        pet.Skills[q.SlotID] = skill.PetSkillID;
        return Refusal.None;
    }

    /// <summary>The book is back in the bag.</summary>
    public static bool Forget(Tables tables, Role role, Pet pet, uint slot)
    {
        if (!pet.Skills.Remove(slot, out uint skill))
            return false;
        if (Row(tables, skill) is { } row)
            role.Add(row.ItemID, 1);
        return true;
    }

    static Refusal Merge(Tables tables, Role role, CSPetSkillComposeReq q, CSPetSkillComposeRes reply)
    {
        var rows = tables.Rows<PetSkillConfig>();
        uint[] books = [.. q.SkillList.Take(q.SkillNum).Select(skill => Row(tables, skill)?.ItemID ?? 0)];
        var refusal = Merging.Merge(
            role,
            books,
            [.. rows.Select(row => (row.ItemID, row.ComposeGroupID != 0 ? row.ComposeGroupID : row.PetSkillLev, 1u))],
            group =>
                tables.Find<PetSkillComposeConfig>(group) is { } how
                    ? new(
                        how.NeedSkillNum,
                        how.MinRoleLv,
                        how.ConsumeMoneyType,
                        how.ConsumeMoneyNum,
                        how.SuccRate,
                        how.SuccSkillGroupID,
                        how.FailSkillGroupID
                    )
                    : null,
            out bool succeeds,
            out uint made
        );
        (reply.Ret, reply.SkillID) = ((byte)(succeeds ? 1 : 0), rows.FirstOrDefault(row => row.ItemID == made)?.PetSkillID ?? 0);
        return refusal;
    }
}
