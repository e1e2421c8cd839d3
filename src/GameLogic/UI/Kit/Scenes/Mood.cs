namespace GameLogic;

/// <summary>What a window feels like. A feature keeps one; windows that open from one another have different ones.</summary>
/// <param name="Place">A picture of content/art/places.</param>
/// <param name="Tint">Of panels, rows and ribbon: a line of content/art/moods.csv; "": as they are drawn.</param>
/// <param name="Air">A common effect that drifts before the picture; 0: none.</param>
/// <param name="Light">The same, behind whoever stands there.</param>
/// <param name="Stage">The same, behind the figure on a stage; the next one flies before it.</param>
/// <param name="Room">It keeps its size on tall screens, so that its things stay where the window needs them.</param>
/// <param name="Song">Feasts, shops and houses have pieces of their own; whoever grows has quiet.</param>
public sealed record Mood(
    string Place,
    string Tint = "",
    uint Air = Mood.Petals,
    uint Light = 0,
    uint Stage = 0,
    bool Room = false,
    SysMusicID Song = SysMusicID.Quiet
)
{
    public const uint Petals = 45,
        Rays = 60,
        GoldDust = 63,
        Breeze = 66,
        Snow = 20001,
        Sparks = 20002,
        Leaves = 20003,
        Rain = 20004;

    public static readonly Mood
        // with a stage: somebody or something that grows
        Dusk = new("stage-dusk", "dusk", 0, Stage: 340),
        Moon = new("stage-moon", "moon", 0, Stage: 342),
        Dawn = new("stage-dawn", "", 0, Stage: 344),
        Jade = new("stage-jade", "jade", 0, Stage: 346),
        // with a moon on the right: events
        Fair = new("fair", Air: Sparks, Song: SysMusicID.Festival),
        Peaks = new("peaks", Air: Snow, Song: SysMusicID.Festival),
        Maples = new("maples", Air: Leaves, Song: SysMusicID.Festival),
        Vale = new("vale", Song: SysMusicID.Festival),
        // feasts with a ground of their own
        Drums = new("drum-ground", "ember", Sparks, Song: SysMusicID.Festival),
        Clay = new("clay-feast", Air: Sparks, Song: SysMusicID.Festival),
        Wheat = new("wheat-field", "jade", Leaves, Song: SysMusicID.Festival),
        WheatEvening = new("wheat-evening", Air: GoldDust, Song: SysMusicID.Festival),
        Blossom = new("blossom-court", "wine", Song: SysMusicID.Market),
        Kitchen = new("steam-kitchen", "ember", Breeze, Song: SysMusicID.Festival),
        Camp = new("camp-night", "frost", GoldDust, Song: SysMusicID.Courtyard),
        Ferry = new("ferry-dawn", Air: Breeze, Stage: 344),
        // with a sun in the middle: offers
        Sunrise = new("dawn", Air: GoldDust),
        Moonrise = new("moonrise", Air: GoldDust),
        // calm in the middle: wheels, boards, shops
        Stars = new("stargaze", "violet", 0),
        Sunset = new("home_bg_002", "wine", 0),
        Lake = new("frost-lake", "frost", Snow),
        Market = new("night-market", "market", Sparks, Room: true, Song: SysMusicID.Market),
        Fireworks = new("firework-night", "violet", 0, Song: SysMusicID.Festival),
        StarHill = new("star-hill", "silver", 0),
        OrbTent = new("orb-tent", "plum", GoldDust),
        BagHall = new("bag-hall", "wine"),
        // somebody stands in them, or houses do
        Fame = new("fame", "night", GoldDust, Rays, Song: SysMusicID.Courtyard),
        Bamboo = new("bamboo", Air: Breeze, Song: SysMusicID.Courtyard),
        Mountain = new("stronghold", Air: Breeze, Song: SysMusicID.Courtyard),
        Lanterns = new("lantern-night", "night", Song: SysMusicID.Courtyard),
        // places of one feature each: light at 320,330, calm ground below it
        Hunt = new("hunt-wood", "dusk", Leaves, Stage: 340),
        Meridians = new("inner-body", "frost", GoldDust, Room: true),
        Dome = new("star-dome", "night", 0),
        Workshop = new("workshop", "ember", GoldDust, Stage: 344, Room: true),
        Tavern = new("wine-house", "ember", GoldDust, Room: true, Song: SysMusicID.Market),
        Fates = new("fate-tree", "violet", Leaves, Room: true),
        Cave = new("dragon-cave", "jade", GoldDust, Stage: 346),
        Court = new("sect-court", "moon", Stage: 344, Song: SysMusicID.Courtyard),
        Arena = new("arena", "wine", Leaves, Stage: 340, Song: SysMusicID.Trial),
        Realm = new("fog-realm", "moon", Breeze, Stage: 342, Song: SysMusicID.Island),
        Island = new("mist-island", Air: Breeze, Stage: 344, Song: SysMusicID.Island),
        Jetties = new("tide-land", "frost", Breeze, Room: true, Song: SysMusicID.Island),
        Garden = new("garden", "jade", Breeze, Stage: 344),
        // machines that draw prizes
        Urns = new("urn-house", "ember", GoldDust, Song: SysMusicID.Market),
        Vault = new("vault-hall", "lacquer", GoldDust, Song: SysMusicID.Market),
        Summit = new("summit", "frost", Snow),
        Shower = new("lucky-rain", "jade", Rain),
        Sky = new("ladder-sky", "night", GoldDust, Stage: 342, Song: SysMusicID.Trial),
        Wheels = new("jade-tower", "jade", GoldDust),
        Dig = new("dig-cave", "ember", GoldDust, Stage: 340),
        Tower = new("tower-inside", "violet", GoldDust, Stage: 344),
        Tide = new("tide-causeway", "frost", 0, Stage: 342),
        Wardrobe = new("dressing-room", "wine", Stage: 344, Room: true),
        Forge = new("forge", "ember", Sparks, Stage: 340, Room: true);
}

/// <summary>Who stands in a picture.</summary>
/// <param name="Model">0: the player, wearing what is sold.</param>
/// <param name="Size">Small creatures need more, big ones less than 1.</param>
/// <param name="Up">For whoever holds something that reaches below his feet.</param>
/// <param name="Frame">It lies round a piece of gear, which stands there instead.</param>
public sealed record Who(uint Model = 0, float Size = 1, uint Weapon = 0, uint Cloth = 0, uint Wings = 0, uint Frame = 0, float Up = 0)
{
    /// <summary>Half turned, as one stands beside one's words.</summary>
    public const float ToTheLeft = -155,
        ToTheRight = -205;

    /// <param name="foot">How far below the middle of its box the figure stands.</param>
    /// <param name="yaw">-180: straight towards the player.</param>
    internal void Stand(UIActorWidget figure, float tall, float foot, float yaw)
    {
        if (Model == 0)
            figure.UpdateMainPlayerModel(Weapon, Cloth, wingID: Wings);
        else
            figure.UpdateMonsterModel(Model);
        figure.ChangeScale(tall * Size);
        figure.ChangeLocalPos(new(0, Up - foot, 300));
        figure.ChangeRotaY(yaw);
        figure.TurnBy(figure.Root);
    }
}
