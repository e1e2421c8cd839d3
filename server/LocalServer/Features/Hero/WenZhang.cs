using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Four seals with levels and stages; talents wake in them one after the other, and all of them ring together.</summary>
static class WenZhang
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SEAL);
        game.Entered += Tell;
        var rules = new Growth(game, FuncType.FUNC_TYPE_SEAL, Tell);
        rules.On<CSSealUpLevelReq, CSSealUpLevelRes>(
            (tables, role, q, _) =>
                On(tables, role, q.SealID, (id, seal) =>
                    Growth.Take(
                        role,
                        WenZhangSteps.Level(LevelRow(tables, id, seal.Level), LevelRow(tables, id, seal.Level + 1), seal.Stage, role.Level),
                        () => seal.Level++
                    )
                )
        );
        rules.On<CSSealUpStageReq, CSSealUpStageRes>(
            (tables, role, q, _) =>
                On(tables, role, q.SealID, (id, seal) =>
                    Growth.Take(
                        role,
                        WenZhangSteps.Stage(StageRow(tables, id, seal.Stage), StageRow(tables, id, seal.Stage + 1), seal.Level, role.Level),
                        () => seal.Stage++
                    )
                )
        );
        rules.On<CSSealActiveTalentReq, CSSealActiveTalentRes>((tables, role, q, _) => On(tables, role, q.SealID, (id, seal) =>
                {
                    var group = Group(tables, id, seal.Awakening);
                    var row = group.Find(talent => talent.TalentID == q.TalentID);
                    return Growth.Take(
                        role,
                        WenZhangSteps.Talent(
                            row,
                            seal.Talents.Contains((uint)q.TalentID),
                            group.TrueForAll(other => other == row || seal.Talents.Contains(other.TalentID))
                        ),
                        () => seal.Talents.Add((uint)q.TalentID)
                    );
                }));
        rules.On<CSSealAwakeReq, CSSealAwakeRes>((tables, role, q, _) => On(tables, role, q.SealID, (id, seal) =>
                {
                    var group = Group(tables, id, seal.Awakening);
                    if (group.Count <= 1)
                        return Refusal.WrongState;
                    if (!group.TrueForAll(talent => seal.Talents.Contains(talent.TalentID)))
                        return Refusal.NotAllowed;
                    (seal.Awakening, seal.Talents) = (seal.Awakening + 1, []);
                    return Refusal.None;
                }));
        rules.On<CSSealActiveResonanceReq, CSSealActiveResonanceRes>(
            (tables, role, q, _) =>
            {
                if (
                    tables.Find<SealResonanceConfig>(q.ResonanceID) is not { } row
                    || Owned(tables, role).Count(own => own.Seal.Stage >= row.NeedSealStage) < row.NeedSealCnt
                )
                    return Refusal.NotAllowed;
                return role.SealResonances.Add(row.ResonanceID) ? Refusal.None : Refusal.TakenAlready;
            }
        );
    }

    static SealLevelConfig? LevelRow(Tables tables, uint id, uint level) =>
        tables.Rows<SealLevelConfig>().FirstOrDefault(row => row.SealID == id && row.Level == level);

    static SealStageConfig? StageRow(Tables tables, uint id, uint stage) =>
        tables.Rows<SealStageConfig>().FirstOrDefault(row => row.SealID == id && row.Stage == stage);

    static List<SealAwakeConfig> Group(Tables tables, uint id, uint awakening) =>
        [.. tables.Rows<SealAwakeConfig>().Where(row => row.SealID == id && row.AwakeLevel == awakening)];

    /// <summary>Everybody has all of them.</summary>
    static IEnumerable<(uint Id, SealOwned Seal)> Owned(Tables tables, Role role) =>
        tables.Rows<SealBaseConfig>().Select(row => (row.SealID, role.Seals.GetValueOrDefault(row.SealID) ?? new()));

    static Refusal On(Tables tables, Role role, int id, Func<uint, SealOwned, Refusal> rule)
    {
        var (known, seal) = Owned(tables, role).FirstOrDefault(own => own.Id == id);
        if (seal == null)
            return Refusal.Failed;
        var refusal = rule(known, seal);
        if (refusal == Refusal.None)
            role.Seals[known] = seal;
        return refusal;
    }

    static void Tell(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        List<CSSealEntry> all =
        [
            .. Owned(tables, role)
                .Select(own => new CSSealEntry
                {
                    SealID = (int)own.Id,
                    Level = (int)own.Seal.Level,
                    Stage = (int)own.Seal.Stage,
                    AwakeLevel = (int)own.Seal.Awakening,
                    FightVal = (uint)Attributes.Worth(tables, Gives(tables, own.Id, own.Seal)),
                    TalentList = [.. own.Seal.Talents.Select(talent => (int)talent)],
                }),
        ];
        player.Push(
            new CSNotifySealData
            {
                IsAll = 1,
                SealList = all,
                ResonanceList = [.. role.SealResonances.Select(id => (int)id)],
            }
        );
    }

    static IEnumerable<ResAttrImpactData> Gives(Tables tables, uint id, SealOwned seal) =>
        (LevelRow(tables, id, seal.Level)?.AttrList ?? [])
            .Concat(StageRow(tables, id, seal.Stage)?.AttrList ?? [])
            .Concat(Woken(tables, id, seal).SelectMany(row => row.AttrList))
            .Where(attr => attr.DataType != 0);

    static IEnumerable<SealAwakeConfig> Woken(Tables tables, uint id, SealOwned seal) =>
        tables
            .Rows<SealAwakeConfig>()
            .Where(row =>
                row.SealID == id
                && (row.AwakeLevel < seal.Awakening || row.AwakeLevel == seal.Awakening && seal.Talents.Contains(row.TalentID))
            );

    /// <summary>What some talents bring into a battle.</summary>
    public static IEnumerable<uint> BattleSkills(Role role, Tables tables) =>
        role.Seals.SelectMany(own => Woken(tables, own.Key, own.Value)).Select(row => row.SkillID).Where(skill => skill != 0);

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Seals.Count + role.SealResonances.Count == 0
            ? []
            : role
                .Seals.SelectMany(own => Gives(tables, own.Key, own.Value))
                .Concat(
                    tables
                        .Rows<SealResonanceConfig>()
                        .Where(row => role.SealResonances.Contains(row.ResonanceID))
                        .SelectMany(row => row.AttrList)
                        .Where(attr => attr.DataType != 0)
                );
}
