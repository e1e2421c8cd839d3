namespace GameLogic;

/// <summary>One entrance on the level page. It is there while its function is open, its window exists and its own reason holds.</summary>
/// <param name="Name">Of its node.</param>
sealed record LevelPageButton(string Name, FuncType Func, Door Opens)
{
    /// <summary>Where the function's own name is too long.</summary>
    public string? Caption { get; init; }
    public Func<bool>? ShowIf { get; init; }

    /// <summary>Something can be taken there that costs nothing. What is only new, or for sale, does not call.</summary>
    public Func<bool>? RedIf { get; init; }

    /// <summary>Not looked at yet: a quiet mark until he opens it.</summary>
    public News? News { get; init; }

    /// <summary>What may change the answers.</summary>
    public AnyEvent[] Hears { get; init; } = [];

    /// <summary>Offers that stand for several functions, or for none.</summary>
    public bool WithoutFunc { get; init; }

    /// <summary>What a click does besides opening.</summary>
    public Action? Clicked { get; init; }

    public SysEffectSoundID Sound { get; init; } = SysEffectSoundID.SysSoundBtnClick;
    public bool Chimes
    {
        init => Sound = value ? SysEffectSoundID.SysSoundActivityBtn : SysEffectSoundID.SysSoundBtnClick;
    }

    public bool GoldName { get; init; }
    public bool Highlight { get; init; }

    /// <summary>Its class, where it has something of its own.</summary>
    public Func<UIWindowBase, Node, MainLevelPageBtnBase?> Make { get; init; } = As<MainLevelPageBtnBase>;

    public static MainLevelPageBtnBase? As<T>(UIWindowBase page, Node area)
        where T : MainLevelPageBtnBase, new() => page.CreateWidgetByType<T>(area);
}
