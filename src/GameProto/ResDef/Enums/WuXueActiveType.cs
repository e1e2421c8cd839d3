namespace ResDef;

/// <summary>How a martial art is learned.</summary>
public enum WuXueActiveType
{
    WuXueActiveNone = 0,
    MenPaiActive = 1,
    SuiPianActive = 2,
    DianCangActive = 3,
    LevelItemActiveOM = 4,
    LevelActiveOM = 5,
    ItemActiveOM = 6,
}
