namespace GameLogic;

public enum ConfirmUIBtnIconType { Confirm = 0, Cancle = 1 }

/// <summary>Styles that windows share.</summary>
public static class UICommonCfg
{
    public static void Init() { }
    public static string GetConfirmUIBtnIcon(ConfirmUIBtnIconType type) => type == ConfirmUIBtnIconType.Confirm ? "Com_btn_001" : "Com_btn_002";
}
