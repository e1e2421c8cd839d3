namespace GameLogic;

/// <summary>What something on the water is good for: the sum on a gate, what a guardian guards.</summary>
public sealed class IslandMark : ActorCmpt
{
    static readonly Color s_more = UICommonCfg.ParseColor("2fa866e0"),
        s_less = UICommonCfg.ParseColor("d8443ae0");

    HeadView? m_view;

    protected override void OnAttach()
    {
        if (
            OwnActor.BindEntity.CreateData.m_monsterParam is not { m_haveIslandAdvData: true, m_islandAdvExtraData: var extra }
            || (m_view = HeadView.Create("IslandSign", "HpBarRoot", true)) is not { } view
        )
            return;
        var type = (IslandAdvItemType)extra.ItemType;
        var calc = type == IslandAdvItemType.IA_ITEMTYPE_CALC ? IslandAdventureCfgMgr.Instance.GetCalcLibCfg(extra.CalcId) : null;
        bool isGoal = type == IslandAdvItemType.IA_ITEMTYPE_JIESUAN;
        view.Part("m_goGate")?.Show(calc != null || isGoal);
        if (isGoal)
        {
            if (view.Part<Image>("m_imgGate") is { } flag)
                flag.Color = s_more;
            view.Part<Text>("m_textCalc")?.Set(ID_LABEL_ISLAND_ADVENTURE_LEVEL_WIN_TIPS);
        }
        if (calc != null)
        {
            var kind = (IslandAdvCalcType)calc.CalcType;
            if (view.Part<Image>("m_imgGate") is { } gate)
                gate.Color = kind is IslandAdvCalcType.IA_CACLTYPE_ADD or IslandAdvCalcType.IA_CACLTYPE_MUL ? s_more : s_less;
            view.Part<Text>("m_textCalc")
                ?.Set(
                    kind switch
                    {
                        IslandAdvCalcType.IA_CACLTYPE_ADD => "+",
                        IslandAdvCalcType.IA_CACLTYPE_SUB => "-",
                        IslandAdvCalcType.IA_CACLTYPE_MUL => "×",
                        _ => "÷",
                    } + calc.CalcValue
                );
        }
        string icon = type switch
        {
            IslandAdvItemType.IA_ITEMTYPE_SKILL => SkillConfigMgr.Instance.GetRandomSkillLibIconName(extra.LinkSkillLibId),
            IslandAdvItemType.IA_ITEMTYPE_WEAPON => IslandAdventureCfgMgr.Instance.GetWeaponLibCfg(extra.WeaponId)?.WeaponIcon ?? "",
            _ => "",
        };
        view.Part("m_goGuarded")?.Show(icon != "");
        if (icon != "")
            view.Part<Image>("m_imgIcon")?.Set(icon);
        RequestLoopLateUpdate();
    }

    protected override void OnDetach() => m_view?.Destroy();

    protected override void OnLateTick()
    {
        if (m_view is not { Alive: true } view)
            return;
        view.Show(!OwnActor.BindEntity.IsDied);
        view.Follow(OwnActor, 0.6f);
    }
}
