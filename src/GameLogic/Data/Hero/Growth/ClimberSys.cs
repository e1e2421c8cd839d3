namespace GameLogic;

/// <summary>What the server last said of a climber, and what could be done for it.</summary>
public abstract class ClimberSys<T>(ClimberKind kind) : BaseLogicSys<T>, IClimber
    where T : ClimberSys<T>, new()
{
    sealed class State
    {
        public uint Level,
            Stage = 1,
            Awakening;
        public int Fight;
        public bool InUse;
    }

    static State Current => PerRole<State>.Now;
    static int Hero => (int)(Game.Me?.Level ?? 0);

    public ClimberKind Kind => kind;
    public abstract Ladder Ladder { get; }
    public uint Level => Current.Level;
    public uint Stage => Current.Stage;
    public uint Awakening => Current.Awakening;
    public int Fight => Current.Fight;
    public bool InUse
    {
        get => Current.InUse;
        protected set => Current.InUse = value;
    }

    public override bool OnInit()
    {
        SoulSys.Instance.Takers[kind.Soul] = (() => Level, () => Ladder.Awakening(Awakening)?.Souls);
        return true;
    }

    protected static void Take(uint level, uint stage, uint awakening, int fight)
    {
        Current.Level = level;
        Current.Stage = stage;
        Current.Awakening = awakening;
        Current.Fight = fight;
    }

    public abstract void LevelUp(Action grown);
    public abstract void Break(Action grown);
    public abstract void Awaken(Action grown);
    public abstract void Use(bool use);

    // ---- how it looks
    uint Worn => Game.Me?.FashionData.GetWearingWeaponFashion(kind.Looks) ?? 0;
    public uint Look => Worn is not 0 and var worn ? worn : Ladder.Stage(Stage)?.Look ?? 0;
    public string Name => ItemConfigMgr.Instance.GetFashionConfig(Worn)?.Name ?? Ladder.Stage(Stage)?.LookName ?? "";

    public virtual IEnumerable<ResAttrImpactData> Learnt => [];

    // ---- the next steps
    public Step NextLevel => Ladder.LevelUp(Level, Stage, Hero);
    public Step NextStage => Ladder.Break(Level, Stage, Hero);
    public Step NextAwakening => Ladder.Awaken(Level, Awakening);

    public bool IsCanLvUp() => Game.Can(NextLevel);

    public bool IsCanStageUp() => Game.Can(NextStage);

    // ---- red dots
    public virtual bool CheckPageRedPoint(ClimberPage page) =>
        Game.IsOpen(kind.Func)
        && page switch
        {
            ClimberPage.Levels => IsCanLvUp() || IsCanStageUp(),
            ClimberPage.Awakening => Game.IsOpen(kind.AwakenFunc) && Game.Can(NextAwakening),
            ClimberPage.Souls => Game.IsOpen(kind.SoulFunc)
                && SoulCfgMgr.Instance.GetSoulBaseCfgs(kind.Soul).Exists(SoulSys.Instance.CheckSoulCanUp),
            ClimberPage.Looks => Game.IsOpen(kind.LooksFunc)
                && Game.Me?.FashionData is { } looks
                && (looks.CheckCanActiveByFashionType(kind.Looks) || looks.CheckCanUpStarByFashionType(kind.Looks)),
            _ => false,
        };

    public bool CheckAllPageRed() =>
        RedNodeDataMgr.Instance.GetRedDataByType(kind.Privilege.Red) || Enum.GetValues<ClimberPage>().Any(CheckPageRedPoint);
}
