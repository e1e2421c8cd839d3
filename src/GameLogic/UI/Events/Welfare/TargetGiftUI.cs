using static GameLogic.UiCaptions;
using static ResDef.TargetGiftType;

namespace GameLogic;

/// <summary>A gift for a goal. Where several wait, each has a sign at the side.</summary>
public sealed partial class TargetGiftUI() : GiftOffer(Mood.Dawn)
{
    internal static LevelPageButton EntranceOf(string name, FuncType func, TargetGiftType type) =>
        new(name, func, Door.Ask(IWelfareUI_Event.ShowTargetGiftUI, type))
        {
            ShowIf = () => WelfareDataMgr.Instance.CheckTargetGiftOpen(type),
            Hears = [IWelfareUI_Event.TargetGiftDataChange],
            Chimes = true,
        };

    /// <param name="Says">{0}: the level or the chapter that was reached.</param>
    sealed record Look(TargetGiftType Type, string Icon, string Place, string Says, Who Who);

    static readonly Look[] s_looks =
    [
        new(TARGET_GIFT_TYPE_ROLE_LEVEL, "gift-level", "stage-dawn", "你到{0}级了|You have reached level {0}", new(Size: 0.92f)),
        new(TARGET_GIFT_TYPE_CHAPTER, "gift-road", "stage-moon", "第{0}章过去了|Chapter {0} lies behind you", new(5812, 0.86f)),
        new(
            TARGET_GIFT_TYPE_LOSE_CHAPTER,
            "gift-comfort",
            "stage-dusk",
            "第{0}章不急，吃饱再去|Chapter {0} can wait until you have eaten",
            new(5834, 0.92f)
        ),
        new(
            TARGET_GIFT_TYPE_NEWBIE_FASHION,
            "robe-new",
            "moonrise",
            "线够缝这一身|Thread for all that you see here",
            new(Size: 0.86f, Weapon: 5202, Cloth: 5102)
        ),
        new(TARGET_GIFT_TYPE_GROWTH, "sprout", "stage-jade", "坐骑{0}级，胃口也{0}级|At level {0} it eats for {0}", new(5103, 0.78f)),
        new(TARGET_GIFT_TYPE_RANK, "crown", "dawn", "天梯又上一段|Another part of the ladder", new(3225, 0.72f)),
    ];

    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    TargetGiftType m_type;

    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.TargetGiftDataChange, IShopLogicEvent_Event.OnShopDataChange);

    protected override void OnCreate() => ShopDataMgr.Instance.UpdateDataFromSrv();

    public void UpdateGift(TargetGiftType type)
    {
        m_type = type;
        RefreshLater();
    }

    public override void Refresh()
    {
        var open = s_looks.Where(look => Data.CheckTargetGiftOpen(look.Type)).ToList();
        if (
            (open.Find(look => look.Type == m_type) ?? open.FirstOrDefault()) is not { } shown
            || Data.GetTargetGiftEntry(shown.Type) is not { } gift
        )
        {
            Close();
            return;
        }
        m_type = shown.Type;
        m_kinds.Fill(open.Count > 1 ? open : [], (sign, look) =>
        {
            sign.Selected = look == shown;
            sign.m_imgIcon.Set(look.Icon);
            sign.Click(() => UpdateGift(look.Type));
        });
        m_imgPlace.Set(shown.Place);
        m_textTitle.Set(gift.Name);
        Draw(
            shown.Who,
            $"{gift.DiscountRate}%",
            gift.BootyList,
            string.Format(Translate(shown.Says), gift.TargetParam),
            new(Ui.PriceText(gift.GoodID, 0), () => ShopNetMsgMgr.Instance.ChargeCheckReq(gift.GoodID, true)),
            (long)gift.ReachTime + gift.DelayTime
        );
    }

    protected override void OnDestroy() => GameEvent.Get<ILevelUI>().OnTargetGiftUIClose();
}

/// <summary>What was just reached brings its gift by itself, once for each kind. It is there for a day or two.</summary>
public sealed class TargetGiftProgress : UnlockProgress
{
    public override bool IsPatient => true;

    public override bool ComesAlone => true;

    public override bool IsShown => UISys.Mgr.IsRegistered<TargetGiftUI>();

    public override void Init() => GameEvent.AddListener(ILevelUI_Event.OnTargetGiftUIClose, EndProgress);

    public override void StartProgress()
    {
        // the first evening belongs to the story
        var news = WelfareDataMgr.Instance.ForceHideFirstTime ? 0 : WelfareDataMgr.Instance.GetToBeShowTargetGiftType();
        if (WelfareDataMgr.Instance.CheckTargetGiftOpen(news))
            GameEvent.Get<IWelfareUI>().ShowTargetGiftUI(news);
        else
            EndProgress();
    }
}
