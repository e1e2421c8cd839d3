namespace ResDef;

/// <summary>War-token parameters, sent by the server.</summary>
public enum WarTokenParam
{
    WAR_TOKEN_PARAM_BUY_EXP_MONEY_TYPE = 1,
    WAR_TOKEN_PARAM_BUY_EXP_MONEY_NUM = 2,
    WAR_TOKEN_PARAM_BUY_EXP_ADD_VALUE = 3,
    WAR_TOKEN_PARAM_BUY_TOKEN_UP_LEVEL = 4,
    WAR_TOKEN_PARAM_BUY_TOKEN_GOODID = 5,
    WAR_TOKEN_PARAM_PRIVILEGE = 6,
    WAR_TOKEN_PARAM_AWARD = 7,
    WAR_TOKEN_PARAM_PREVIEW_LEVEL = 8,
}
