namespace ResDef;

/// <summary>Spirit-tower parameters.</summary>
public enum ElementTeamParam
{
    BattlePriceID = 102, // steps of prices for one more battle
    ReRandPriceID = 103, // and for other skills
    FreeBattles = 104, // a day
    MostBattlesBought = 105, // a day
    FloorsApart = 106, // between the best of two who climb together
    FloorsBelowBest = 107, // where the next climb begins
    SkillSeconds = 108, // to choose in a team
}
