namespace GameLogic;

/// <summary>Pages of the sign-in.</summary>
public enum SignInType
{
    InVaild = 0,
    SignInWelfare = 1,
    SuperValueFund = 2,
    GrowFund = 3,
    DailyTask = 4,
    WarToken = 5,
    SuperSignIn = 6,
    GalaWarToken = 7,
    Max = 8,
}
