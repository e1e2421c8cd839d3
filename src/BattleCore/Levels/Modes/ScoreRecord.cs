namespace BattleCore;

/// <summary>How far a player has come in a battle with levels of its own.</summary>
public class ScoreRecord
{
    public int Level = 1;

    /// <summary>Within the level.</summary>
    public int Exp;

    public int TotalExp;
}

/// <summary>It also keeps what he has picked up.</summary>
public class GatherRecord : ScoreRecord
{
    /// <summary>Moves to be used once; a free place has no id.</summary>
    public readonly ZhaoShiEntry[] CurEquipZhaoShi = [new(), new()];

    public readonly List<PlayerCollectItemRecore> CollectItemRecore = [];

    public int GetEmptyZhaoShiIdx() => Array.FindIndex(CurEquipZhaoShi, entry => entry.m_id == 0);

    /// <summary>Asked each frame while somebody stands on a thing.</summary>
    public PlayerCollectItemRecore? GetCollectItemRecore(uint itemId)
    {
        foreach (PlayerCollectItemRecore item in CollectItemRecore)
        {
            if (item.ItemId == itemId)
                return item;
        }
        return null;
    }
}
