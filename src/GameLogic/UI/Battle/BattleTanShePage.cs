namespace GameLogic;

/// <summary>The slingshot: shots left. One flies whenever the stick is let go.</summary>
public sealed partial class BattleTanShePage : UIWindowWidget
{
    protected override void RegisterEvent() => On(IBattleUI_Event.RefreshTanSheShootCnt, shots => m_textTanSheShootCnt.Set(shots));

    public static void Shoot()
    {
        if (BattleSys.Instance.GetMainPlayerEntity()?.GetSkillByIdx(0) is { } skill and not 0)
            BattleCoreSys.Instance.UseSkill(skill);
    }
}
