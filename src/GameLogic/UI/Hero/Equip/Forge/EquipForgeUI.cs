using static GameLogic.EquipForgeType;
using static GameLogic.UiCaptions;
using static ResDef.FuncType;

namespace GameLogic;

public enum EquipForgeType
{
    LevelUp = 0,
    ReForge = 1,
    Inlay = 2,
    Soul = 3,
    UpStar = 4,
    Max = 5,
}

/// <summary>The smith's fire: one worn piece in it, and all that makes it better.</summary>
public sealed partial class EquipForgeUI() : SceneWindow(Mood.Forge, GoldAndDiamonds | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_QIHUN)
{
    const int PerSide = 3;

    static readonly EquipPosDefine[] s_places =
    [
        EquipPosDefine.EquipWeapon,
        EquipPosDefine.EquipCloth,
        EquipPosDefine.EquipTrousers,
        EquipPosDefine.EquipRing,
        EquipPosDefine.EquipNecklace,
        EquipPosDefine.EquipShoe,
    ];

    EquipPosDefine m_place = EquipPosDefine.EquipWeapon;

    static PlayerEquipData? Gear => Game.Me?.EquipData;

    /// <summary>The piece in the fire; null: nothing is worn.</summary>
    internal GoodsInfo? Piece => Gear?.GetEquippedEquipDataByPos(m_place) is { } piece && GoodsInfo.IsEquip(piece) ? piece : null;

    protected override void RegisterEvent()
    {
        RefreshOn(
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange,
            IActorLogicEvent_Event.OnMainPlayerGoldChange,
            IFashionUI_Event.UpdateFashionData
        );
        On(IEquipUI_Event.OnEquipLevelUpResult, (_, success) =>
            Answer(success ? SysEffectSoundID.SysSoundEquipLvUp : SysEffectSoundID.SysSoundClick, success)
        );
        On(IEquipUI_Event.OnEquipReforgeSuccess, () => Answer(SysEffectSoundID.SysSoundEquipReforge));
        On(IEquipUI_Event.OnEquipInlaySuccess, () => Answer(SysEffectSoundID.SysSoundStoneInstall));
        On(IEquipUI_Event.OnEquipRemoveSuccess, () => Answer(SysEffectSoundID.SysSoundStoneInstall, false));
        On(IEquipUI_Event.UpStarResult, Cheer);
        On(IEquipUI_Event.ShowNoStoneTips, () => StoneShop.Offer(ID_LABEL_EQUIP_NOSTONE_TO_INLAY));
    }

    protected override void OnCreate()
    {
        Func<bool> Waits(Func<GoodsInfo, bool> red) => () => Piece is { } piece && red(piece);
        SetTabs(
            m_goPages,
            (int)LevelUp,
            new Tab<EquipForgeLevelPage>((int)LevelUp, ID_LABEL_EQUIP_LEVELUP, Icon: "whetstone"),
            new Tab<EquipForgeReforgePage>((int)ReForge, ID_LABEL_EQUIP_REFORGE, Icon: "fire"),
            new Tab<EquipForgeInlayPage>(
                (int)Inlay,
                ID_LABEL_EQUIP_INLAY,
                Red: Waits(piece => Gear!.CheckCanInlayByData(piece)),
                Icon: "gem"
            )
            {
                Mask = FuncMaskIdDef.GemInlay,
            },
            new Tab<EquipForgeFramePage>(
                (int)Soul,
                ID_LABEL_EQUIP_FORGE_TAB_SOUL,
                FUNC_TYPE_EQUIP_FARAME_FASHION,
                Waits(FrameWaits),
                "frame_5001"
            ),
            new Tab<EquipForgeStarPage>(
                (int)UpStar,
                ID_LABEL_EQUIP_UPSTAR,
                FUNC_TYPE_EQUIP_REFINEMENT,
                Waits(piece => Gear!.CheckCanUpStarByData(piece)),
                "star"
            )
            {
                Waits = true,
            }
        );
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    static bool FrameWaits(GoodsInfo piece) =>
        Game.IsOpen(FUNC_TYPE_EQUIP_FARAME_FASHION)
        && Game.Me?.FashionData is { } looks
        && GoodsInfo.GetEquipRangeFashionType(piece.EquipPos) is var kind
        && (looks.CheckCanActiveByFashionType(kind) || looks.CheckCanUpStarByFashionType(kind));

    /// <summary>Something waits for this piece on one of the pages.</summary>
    internal static bool Calls(GoodsInfo? piece) =>
        GoodsInfo.IsEquip(piece)
        && (
            Gear!.CheckCanInlayByData(piece)
            || FrameWaits(piece)
            || Game.IsOpen(FUNC_TYPE_EQUIP_REFINEMENT) && Gear.CheckCanUpStarByData(piece)
        );

    public void Init(GoodsInfo? piece)
    {
        if (GoodsInfo.IsWearing(piece))
            Choose(piece!.EquipPos);
        ShowPage((int)LevelUp);
    }

    public void Init(EquipForgeType page) => ShowPage((int)page);

    /// <summary>A frame round the piece, before it is bought; 0: the one it has.</summary>
    internal uint Tried { get; private set; }

    internal void TryOn(uint frame)
    {
        Tried = frame;
        RefreshLater();
    }

    void Choose(EquipPosDefine place)
    {
        if (place != m_place)
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundShowEquipProTipsUI);
        (m_place, Tried) = (place, 0);
        RefreshLater();
        Pages?.RefreshCurrentChildPage();
    }

    public override void Refresh()
    {
        if (Piece == null && Gear?.GetEquippedData().FirstOrDefault() is { } first)
            Choose(first.EquipPos);
        m_left.Fill(s_places[..PerSide], Draw);
        m_right.Fill(s_places[PerSide..], Draw);
        m_imgPiece.Show(Piece != null);
        m_imgOrb.Show(Piece != null);
        if (Piece is not { } piece)
            return;
        SetTitle(piece.ItemName);
        m_imgPiece.Set(piece.ConfigData!.IconName);
        m_imgOrb.SetQuality("orb", (ColorQuality)piece.EquipQuality);
        uint frame = Tried != 0 ? Tried : Game.Me!.FashionData.GetWearingWeaponFashion(GoodsInfo.GetEquipRangeFashionType(m_place));
        m_imgFrame.Show(frame != 0);
        m_imgFrame.Set(ItemConfigMgr.Instance.GetFashionRangeCfg(frame)?.Icon ?? "");
        m_textAbout.Set($"{GearWords.Rank(piece)} · {UICommonCfg.GetEquipPinJieName(piece.Grade)}");
        m_textEquipDes.Set(piece.ConfigData!.EquipCfg?.Description ?? "");
        m_textFight.Set((long)(Gear?.GetFightByGoodsInfo(piece, 0, true) ?? 0));
        Pages?.RefreshDots();
    }

    void Draw(ForgePlace cell, EquipPosDefine place)
    {
        var piece = Gear?.GetEquippedEquipDataByPos(place);
        cell.m_place.Init(piece ?? new(), place);
        cell.Selected = place == m_place;
        cell.m_dot.Show(Calls(piece));
        cell.Click(
            GoodsInfo.IsEquip(piece) ? () => Choose(place) : () => UISys.Mgr.ShowTipMsg(Translate("这里还没有穿装备|Nothing is worn there"))
        );
    }

    void Answer(SysEffectSoundID sound, bool cheer = true)
    {
        AudioSys.GameMgr.PlayUISoundEffect(sound);
        if (cheer)
            Cheer(true);
    }

    /// <summary>Sparks fly; a failure only glows.</summary>
    void Cheer(bool success)
    {
        SetEffect(m_tfSparks, 0u);
        SetEffect(m_tfSparks, success ? CommonEffectID.EffectLevelUp2 : CommonEffectID.EffectEquipUpStarWishVal);
        if (success)
            Pop(m_imgPiece.Node);
    }

    static void Pop(Node piece) =>
        Tween.Run(piece, 0.3f, t => piece.LocalScale = new(1.35f - 0.35f * t, 1.35f - 0.35f * t, 1)).Ease(Engine.Ease.OutCubic).Real();

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_EQUIP_FORGE_UI_RULE);
}

/// <summary>One tab of the forge: it shows the piece in the fire.</summary>
public abstract class ForgePage : ChildPageBase
{
    protected GoodsInfo? Piece => (OwnerWindow as EquipForgeUI)?.Piece;

    protected override void RegisterEvent() =>
        RefreshOn(
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange,
            IActorLogicEvent_Event.OnMainPlayerGoldChange,
            IFashionUI_Event.UpdateFashionData
        );

    public sealed override void Refresh()
    {
        if (Piece is { } piece)
            Refresh(piece);
    }

    protected abstract void Refresh(GoodsInfo piece);
}

/// <summary>How pieces are spoken of.</summary>
static class GearWords
{
    const double Tenths = 1000;

    /// <summary>To a tenth of a percent, or whole: the drawn values have many digits.</summary>
    public static ResAttrImpactData Attribute(int type, int how, float value) =>
        AttrHelper.Data(type, how, Math.Abs(value) < 1 ? (float)(Math.Round(value * Tenths) / Tenths) : MathF.Floor(value + 0.001f));

    public static string Rank(GoodsInfo piece) => Rank(piece.EquipQuality, piece.GetEquipPrefixParamConfig);

    public static string Rank(int quality, EquipPrefixParamConfig? prefix) =>
        UICommonCfg.GetColorDesc(
            UICommonCfg.GetEquipQualityName((ColorQuality)quality) + (prefix is { PrefixName: not "" } ? " · " + prefix.PrefixName : ""),
            (ColorQuality)quality
        );
}

/// <summary>Where stones are found, for those who have none: those for gear lie in caskets, all others in the curio shop.</summary>
static class StoneShop
{
    public static void Offer(TextDefine text, ComposeType type = ComposeType.StoneCompose)
    {
        var param = new ButtonTipTitleConfirmUIParam { m_title = Ui.GetText(ID_LABEL_EQUIP_GET_STONE), m_content = Ui.GetText(text) };
        param.SetClickAction(1, () =>
        {
            Ui.Close<EquipForgeUI>();
            Ui.Close<StoneCompoundUI>();
            GameEvent.Get<IEquipUI>().ToShopUI();
            if (type != ComposeType.StoneCompose)
                GameEvent.Get<IShopUI>().ShowShopUI();
        });
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }
}
