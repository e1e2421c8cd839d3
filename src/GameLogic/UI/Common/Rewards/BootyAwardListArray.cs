namespace GameLogic;

/// <summary>Several sets of awards to choose from.</summary>
public sealed class BootyAwardListArray
{
    public List<CSBootyAwardList> BootyAwardListArr = [];

    public int AwardCnt => BootyAwardListArr.Count;

    public void Clear() => BootyAwardListArr.Clear();

    public void Copy(BootyAwardListArray? other)
    {
        if (other == null || other.BootyAwardListArr == BootyAwardListArr)
            return;
        Clear();
        BootyAwardListArr.AddRange(other.BootyAwardListArr);
    }
}
