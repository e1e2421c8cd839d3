namespace GameLogic;

/// <summary>A new level of the role, with the rewards of every level passed.</summary>
public sealed partial class LevelUpUI : UIWindow
{
    const float Seconds = 3,
        SecondsPerAward = 0.8f;

    uint m_loopSoundId;

    public override bool HoldsNews => true;
    public override Mood Mood => Mood.Sunrise;

    protected override void OnFirstVisible()
    {
        UiMotion.Rise(m_goCard);
        RunSteps(LeaveLater());
    }

    /// <summary>Nobody has to tap it away: more windows may follow.</summary>
    IEnumerable<float> LeaveLater()
    {
        yield return Seconds + m_awards.Count * SecondsPerAward;
        Close();
    }

    public void InitUI(uint oldLv, uint newLv)
    {
        m_textLevel.Set(newLv);
        var sums = new Dictionary<int, CSBootyAwardItem>();
        for (uint level = oldLv; level < newLv; level++)
            foreach (
                var row in BootyConfigMgr.Instance.GetBootyConfigByBootyID(
                    (int)(PlayerExpConfigMgr.Instance.GetPlayerExpConfig(level)?.BootyAward ?? 0)
                ) ?? []
            )
            {
                int item = row.ItemID != 0 ? row.ItemID : BootyHelper.GetItemIdByBootyItemType((BootyItemType)row.ItemType);
                if (!sums.TryGetValue(item, out var sum))
                    sums.Add(item, sum = new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS, AwardItemID = item });
                sum.AwardItemCnt += row.ItemCnt;
            }
        m_awards.FillAwards(new CSBootyAwardList { AwardItemCnt = sums.Count, AwardItem = [.. sums.Values] });
        SetEffect(m_tfEffectNode1, CommonEffectID.EffectLevelUp1);
        SetEffect(m_tfEffectNode2, CommonEffectID.EffectLevelUp2);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundLevelUp1);
        m_loopSoundId = AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundLevelUp2);
    }

    protected override void OnDestroy() => UiSounds.Stop(ref m_loopSoundId);
}
