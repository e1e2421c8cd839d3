namespace GameLogic;

/// <summary>Whoever beats a guardian takes his place in the treasure arena.</summary>
public sealed partial class MHZBBattleResultUI : BattleResultUI
{
    protected override bool IsWon(CSFinChapterRes resData) => resData.Rank < resData.LastRank;

    protected override void OnInit(CSFinChapterRes resData)
    {
        m_stages.Root.Show(false);
        bool rose = IsWon(resData);
        m_textRank.Set(MHZBDataMgr.RankText(resData.LastRank));
        m_textRankChanged.Set(resData.Rank);
        m_goRisen.Show(rose);
        m_textKept.Show(!rose);
    }
}
