using LocalServer.Players;
using static ResDef.FuncType;

namespace LocalServer.Features;

/// <summary>What pets want every day makes them familiar with their master; with each level of it they give more.</summary>
static class PetTaming
{
    const CurrencyType Familiarity = CurrencyType.CURRENCY_PET_DOMESTICATE;

    public static void Register(Game game)
    {
        game.Open(FUNC_TYPE_PET_DOMESTICATE);
        game.Entered += player => Tell(player);
        game.OweDay(
            (player, day) =>
                FuncOpen.IsOpen(player.Role!, player.Server, FUNC_TYPE_PET_DOMESTICATE)
                    ? Tasks(player.Role!, player.Server.Tables).Select(task => Claim(player.Role!, task, day))
                    : []
        );
        game.Progressed += player =>
        {
            var role = player.Role!;
            bool news = false;
            foreach (var task in Tasks(role, player.Server.Tables))
                news |= role.HasNews($"taming {task.TaskID}", Progress(role, task), Claim(role, task).IsTaken(role.Counts));
            if (news)
                Tell(player);
        };
        game.Changed += player =>
        {
            if (player.Role!.HasNews("taming", player.Role.Held(Familiarity)))
                Tell(player);
        };
        game.Claim<CSReceivePetDomesticateTaskReq, CSReceivePetDomesticateTaskRes>(
            (player, q) =>
                FuncOpen.IsOpen(player.Role!, player.Server, FUNC_TYPE_PET_DOMESTICATE)
                    ? Tasks(player.Role!, player.Server.Tables)
                        .Where(task => task.TaskID == q.TaskID)
                        .Select(task => Claim(player.Role!, task))
                    : [],
            Tell
        );
        new Growth(game, FUNC_TYPE_PET_DOMESTICATE, player =>
        {
            Pets.Tell(player);
            Tell(player);
        }).On<CSPetDomesticateLvUpReq, CSPetDomesticateLvUpRes>(
            (tables, role, _, reply) =>
            {
                var step = TamingSteps.Next(Row(role, tables), tables.Find<DomesticateLevelConfig>(role.TamingLevel + 1), role.Level);
                var refusal = Features.Growth.Take(role, step, () => role.TamingLevel++);
                (reply.DomesticateLevel, reply.DomesticateValue) = (role.TamingLevel, role.Held(Familiarity));
                return refusal;
            }
        );
    }

    public static DomesticateLevelConfig? Row(Role role, Tables tables) => tables.Find<DomesticateLevelConfig>(role.TamingLevel);

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        (Row(role, tables)?.Attr ?? [])
            .Where(attr => attr.DataType != 0 && PetRules.Serves(attr.AddToType, PetFeaturesType.FEATURE_TYPE_OWER))
            .Select(attr => new ResAttrImpactData
            {
                DataType = attr.DataType,
                AddType = attr.AddType,
                Value = attr.Value,
            });

    static IEnumerable<DomesticateTaskConfig> Tasks(Role role, Tables tables) =>
        tables.Rows<DomesticateTaskConfig>().Where(row => row.DomesticateLevel == role.TamingLevel);

    static long Progress(Role role, DomesticateTaskConfig task, int? day = null) =>
        Math.Min(role.Done((Deed)task.Behavior.Type, task.Behavior.Param[0], day ?? Clock.Day), task.MaxProgress);

    /// <summary>Keyed by the goal, not by the level, so that a new level does not pay the same day twice.</summary>
    static Claim Claim(Role role, DomesticateTaskConfig task, int? day = null) =>
        new($"taming {task.SortNO}", Progress(role, task, day) >= task.MaxProgress, Rewards.Of((int)task.BootyID), IsDaily: true);

    static void Tell(Player player)
    {
        var role = player.Role!;
        CSPetDomesticateTaskEntry[] tasks =
        [
            .. Tasks(role, player.Server.Tables)
                .Select(task => new CSPetDomesticateTaskEntry
                {
                    TaskID = task.TaskID,
                    Progress = (int)Progress(role, task),
                    MaxProgress = (int)task.MaxProgress,
                    CompleteTime = Claim(role, task).IsReached ? Clock.Now : 0,
                    HaveReceive = (byte)(Claim(role, task).IsTaken(role.Counts) ? 1 : 0),
                }),
        ];
        player.Push(
            new CSNotifyPetDomesticateData
            {
                IsAll = 1,
                DomesticateLevel = role.TamingLevel,
                DomesticateValue = role.Held(Familiarity),
                DomesticateBaseValue = Row(role, player.Server.Tables)?.DomesticateBaseVal ?? 0,
                TaskDataList = tasks,
            }
        );
    }
}
