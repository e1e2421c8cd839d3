using System.Text.RegularExpressions;
using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>
/// All events of a week among different people: some have always been here, some begin to play on its third day, and all come back weeks
/// later. Of two who do the same, one takes his awards at once and the other none: in the end they have the same, and nobody has changed
/// what somebody else has. No event is known by name here.
/// </summary>
public partial class EventCompanyTests
{
    const int Week = 7,
        Month = 28,
        MostRefused = 12;

    /// <summary>What is left of them is drawn by lot, or paid by place.</summary>
    static readonly ActivityType[] s_byLuck =
    [
        ActivityType.ACTIVITY_TYPE_HARVEST_ALTAR,
        ActivityType.ACTIVITY_TYPE_TRIBAL_CARNIVAL_ACT,
        ActivityType.ACTIVITY_TYPE_TURNTABLE,
        ActivityType.ACTIVITY_TYPE_CONSUM_RANK,
        ActivityType.ACTIVITY_TYPE_CROSS_SVR_CONSUM_RANK,
    ];

    /// <summary>For who comes and asks on that day: free draws and packs, and signing in.</summary>
    [GeneratedRegex("Lottery|TurnReq|DrawReq|LevelLimitGiftBuy|XianYuanBuy|SuperValueFree|Daily.*Sign|JieActSign|YearActSign|SignTotal")]
    private static partial Regex Lapses();

    sealed class Guest(World world, Client client, Type[] requests, bool takes)
    {
        readonly Dictionary<string, long> m_got = [];

        public Role Role => world.RoleOf(client);

        /// <summary>Whatever there is to do and to buy.</summary>
        public void Play()
        {
            const uint voucher = 200301;
            world.EnterAgain(Role);
            foreach (var deed in Enum.GetValues<Deed>())
                Role.Did(deed, 1000);
            foreach (var goods in world.Server.Authored.List<CSGoodsInfoEntry>("Goods").Where(goods => goods.Coupon > 0))
            {
                Role.Items[voucher] = goods.Coupon;
                client.Ask<IMessage>(new CSUseCouponBuyGoodsReq { GoodsID = goods.GoodsID });
            }
            if (takes)
                Take();
        }

        /// <summary>Everything that costs nothing, for he has nothing.</summary>
        public void Take()
        {
            world.EnterAgain(Role);
            var names = Asked.Names(client);
            foreach (var request in requests)
            {
                int refused = 0;
                foreach (var one in Asked.With(request, names).TakeWhile(_ => refused < MostRefused))
                {
                    (Role.Diamond, Role.Gold, Role.Stamina) = (0, 0, 0);
                    Role.Purse.Clear();
                    Role.Items.Clear();
                    client.Talk.Clear();
                    var answer = client.Ask<IMessage>(one);
                    if (answer is not IResult { Result.Ret: 0 })
                        refused++;
                    else if (!Lapses().IsMatch(request.Name))
                        Note(
                            // an answer has room for 64 kinds of things, the others are told beside it
                            client
                                .Talk.OfType<CSBootyNotifyRes>()
                                .Select(more => more.BootyList)
                                .Append(((IAwards)answer).Awards)
                                .SelectMany(given => given.AwardItem)
                        );
                }
            }
        }

        /// <returns>How many letters with what he has earned have come.</returns>
        public int Read()
        {
            world.EnterAgain(Role);
            var letters = Role.Letters.Where(letter => letter.Value.Gifts.Count > 0).ToList();
            foreach (var (id, letter) in letters)
            {
                Note(letter.Gifts);
                Role.Letters.Remove(id);
            }
            return letters.Count;
        }

        void Note(IEnumerable<CSBootyAwardItem> awards)
        {
            foreach (var award in awards)
            {
                string what = $"{award.AwardItemType}.{award.AwardItemID}";
                m_got[what] = m_got.GetValueOrDefault(what) + award.AwardItemCnt;
            }
        }

        public IEnumerable<string> Differences(Guest other) =>
            from what in m_got.Keys.Union(other.m_got.Keys)
            let both = (Own: m_got.GetValueOrDefault(what), Others: other.m_got.GetValueOrDefault(what))
            where both.Own != both.Others
            select $"{what}: {both.Own} or {both.Others}";
    }

    [Theory, InlineData(0), InlineData(1), InlineData(2), InlineData(3)]
    public async Task Everybody_gets_what_he_has_earned_once(int week)
    {
        CycleDay.Begin(week * Week);
        using var world = new World();
        world.Server.Game.Activities.ExceptWith(s_byLuck);
        Type[] requests = [.. Requests(world.Server.Game)];
        var witness = await Begin("witness", days: 60, takes: true);
        string had = World.Kept(witness.Role);
        List<Guest> guests = [await Begin("prompt", days: 60, takes: true), await Begin("late", days: 60, takes: false)];
        Clock.Ahead += 2 * Clock.DaySeconds;
        guests.AddRange([await Begin("young prompt", days: 1, takes: true), await Begin("young late", days: 1, takes: false)]);
        Clock.Ahead += (Week - 3) * Clock.DaySeconds;
        guests.ForEach(guest => guest.Play());
        Clock.Ahead += (Month + 1) * Clock.DaySeconds;
        foreach (var guest in guests)
        {
            guest.Read();
            Assert.Equal(0, guest.Read());
            guest.Take(); // some things never lapse
        }
        Assert.Equal(had, World.Kept(witness.Role));
        Assert.Empty(guests[0].Differences(guests[1]));
        Assert.Empty(guests[2].Differences(guests[3]));

        async Task<Guest> Begin(string name, int days, bool takes)
        {
            var guest = new Guest(world, await world.Enter(name), requests, takes);
            Features.Plan.Bring(guest.Role, world.Server.Tables, 60);
            guest.Role.CreateTime = Clock.BeginOf(Clock.Day - days + 1);
            guest.Role.HasEverything = true;
            guest.Play();
            return guest;
        }
    }

    /// <summary>Those that bring awards, of all features with an activity that runs here and is no fight.</summary>
    static IEnumerable<Type> Requests(Game game) =>
        Features
            .Feature.All.Select(feature =>
            {
                var own = new Game();
                feature(own);
                return own;
            })
            .Where(own => own.Activities.Overlaps(game.Activities) && own.Modes.Count == 0)
            .SelectMany(Asked.Answered)
            .Where(type => Activator.CreateInstance(type) is IRequest request && request.NewReply() is IAwards and IResult);
}
