namespace GameLogic;

/// <summary>The faces that the role can pull in battles: which it owns, and where they lie on its wheel.</summary>
public sealed class LevelEmojiDataMgr : BaseLogicSys<LevelEmojiDataMgr>
{
    readonly HashSet<int> m_unlocked = [];
    readonly Dictionary<int, int> m_slots = []; // by slot

    static int Slots => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.EquipEmojiMax);

    /// <summary>The player wants to see none.</summary>
    public bool bHide { get; private set; }

    public void SetHide(bool hide) => bHide = hide;

    /// <summary>Faces that are not named stay as they are.</summary>
    public void UpdataEmjioList(CSNotifyGifData data)
    {
        bHide = data.Hidden == 1;
        foreach (var face in data.GifList.Take((int)data.GifCnt))
        {
            int id = (int)face.GifID;
            if (face.IsActive == 1)
                m_unlocked.Add(id);
            foreach (var (slot, _) in m_slots.Where(known => known.Value == id).ToArray())
                m_slots.Remove(slot);
            if (face is { IsActive: 1, IsEquip: 1 })
                m_slots[face.Location] = id;
        }
        GameEvent.Get<IBattleUI>().UpdateLevelEmjioData();
    }

    public bool IsUnLockEmojio(MultiplayerExpressionConfig emjio) => m_unlocked.Contains(emjio.GifID);

    public bool IsUnLockEmojio(int emojiID) => ChatConfigMgr.Instance.GetBattleEmoji(emojiID) is { } row && IsUnLockEmojio(row);

    public bool IsEquipEmoji(int gifID) => m_slots.ContainsValue(gifID);

    public int GetEquipedEmojiCount() => m_slots.Count;

    /// <summary>One for each slot; 0: empty.</summary>
    public List<int> GetEquipedEmjioList() => [.. Enumerable.Range(0, Slots).Select(slot => m_slots.GetValueOrDefault(slot))];

    public override void OnRoleLogout()
    {
        m_unlocked.Clear();
        m_slots.Clear();
        bHide = false;
    }
}
