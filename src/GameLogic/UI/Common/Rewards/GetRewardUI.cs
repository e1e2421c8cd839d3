namespace GameLogic;

/// <summary>Shows what the player has just been given, the best first.</summary>
public partial class GetRewardUI : UIWindow
{
    const int LongList = 16;

    readonly BootyBaseShowDataList m_all = new();
    uint m_loopSoundId;
    bool m_haveGoldOrDiamond;
    AdType m_advert;

    protected virtual bool NeedAudio() => true;

    protected override void OnCreate()
    {
        SetEffect(m_tfEffect, CommonEffectID.EffectGetRewardUI);
        if (NeedAudio())
            m_loopSoundId = RewardSounds.Open();
    }

    protected override void OnFirstVisible() => UiMotion.Rise(m_goCard);

    protected override void OnDestroy() => UiSounds.Stop(ref m_loopSoundId);

    /// <summary>Some rewards can be had once more for watching an advert.</summary>
    public void InitAd(bool hasAdFun, AdType adType)
    {
        m_advert = adType;
        m_btnPlayAd.Show(hasAdFun && Adverts.Offered(adType));
    }

    void OnClickPlayAdBtn()
    {
        Adverts.Watch(m_advert);
        Close();
    }

    void OnClickShareToGameClubBtn()
    {
        string failed = Ui.GetText(ID_LABEL_GAME_CLUB_SHARE_EEROR);
        GameClubDataMgr.Instance.ShareCanvasToGameCenter(0, 0, Screen.Width, Screen.Height, Screen.Width, Screen.Height, failed, failed);
    }

    public void Init(CSBootyAwardList awardList, bool bShowExp)
    {
        m_haveGoldOrDiamond |= awardList
            .AwardItem.Take(awardList.AwardItemCnt)
            .Any(award =>
                (BootyItemType)award.AwardItemType is BootyItemType.BOOTY_ITEM_TYPE_DIAMOND or BootyItemType.BOOTY_ITEM_TYPE_GOLD
            );
        m_all.List.AddRange(BootyHelper.GetBootyBaseShowDataList(awardList, bShowExp).List); // what came before is still being read
        Init(m_all);
        AudioSys.GameMgr.PlayUISoundEffect(
            m_haveGoldOrDiamond ? SysEffectSoundID.SysSoundGetRewardUI : SysEffectSoundID.SysSoundItemDiaoluo
        );
        m_btnShareToGameClub.Show(GameClubDataMgr.Instance.CanShowShareBtn());
        m_goMore.Show(m_btnPlayAd.Node.Active || m_btnShareToGameClub.Node.Active);
    }

    public void Init(BootyBaseShowDataList dataList)
    {
        var best = dataList
            .List.OrderByDescending(shown => ItemConfigDataMgr.Instance.GetItemConfig((uint)shown.ItemId)?.Quality ?? -1)
            .ToList();
        bool grid = best.Count >= LongList;
        m_row.Root.Show(!grid);
        m_grid.Root.Show(grid);
        (grid ? m_grid : m_row).Fill(best, (cell, shown) =>
        {
            cell.SetShown(shown);
            cell.ActiveName(true);
        });
    }
}

/// <summary>The prize that has led up to a better wheel or drum has a window of its own.</summary>
public sealed partial class GetBigPrizeUI : UIWindow
{
    uint m_loopSoundId;

    protected override void OnCreate()
    {
        SetEffect(m_tfEffect, CommonEffectID.EffectGetRewardUI);
        m_loopSoundId = RewardSounds.Open();
    }

    protected override void OnFirstVisible() => UiMotion.Rise(m_goCard);

    protected override void OnDestroy() => UiSounds.Stop(ref m_loopSoundId);

    public void SetData(CSBootyAwardItem data)
    {
        var shown = BootyHelper.GetBaseShowData(data);
        m_prize.SetShown(shown);
        m_prize.ShowEffect(true);
        m_textName.Set(shown.ItemName);
        m_textDes.SetOrHide(shown.Des == "" ? null : shown.Des);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundGetRewardUI);
    }
}

/// <summary>Names what was picked up while the battle goes on.</summary>
public sealed partial class GetRewardUIInBattle : UIWindow
{
    protected override void OnCreate() => Root.LetTouchesThrough();

    public void Init(int librarySkillId)
    {
        m_skillItem.RefreshData(librarySkillId, true);
        var entry = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((uint)librarySkillId);
        m_textName.Set(entry?.Name ?? "");
        m_textDes.Set(entry?.Desc ?? "");
    }
}

/// <summary>A flourish, and a shimmer for as long as the window stands.</summary>
static class RewardSounds
{
    public static uint Open()
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundPopWindow);
        return AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundPopWindowLoop);
    }
}
