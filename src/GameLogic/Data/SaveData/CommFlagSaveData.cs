namespace GameLogic;

/// <summary>Flags that all roles of the device share.</summary>
public sealed class CommFlagSaveData : BaseClientData
{
    [Saved("Login_IsFirstOpenUserPrivacy")]
    public int Login_IsFirstOpenUserPrivacy;

    [Saved("Login_SetAgreeUserPrivacy")]
    public int Login_SetAgreeUserPrivacy;

    [Saved("Equip_DecomposePinJie")]
    public int Equip_DecomposePinJie = -1;

    [Saved("Equip_DecomposeQuality")]
    public int Equip_DecomposeQuality = -1;

    [Saved("Select_Language_Type")]
    public int Select_Language_Type;

    [Saved("DLogger_IsCloseLog2")]
    public int DLogger_IsCloseLog2;

    [Saved("Login_IsConsentAgreement")]
    public int Login_IsConsentAgreement;

    [Saved("SacredEquip_DecomposePinJie")]
    public int SacredEquip_DecomposePinJie = -1;

    [Saved("SacredEquip_DecomposeQuality")]
    public int SacredEquip_DecomposeQuality = -1;

    /// <summary>The newest notice at the last login.</summary>
    [Saved("Login_LastNotice")]
    public string Login_LastNotice = "";

    [Saved("IsAccessVoiceIM")]
    public int IsAccessVoiceIM;
}
