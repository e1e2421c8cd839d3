namespace GameLogic;

/// <summary>What a search for players found.</summary>
public sealed class FriendSearchResultData
{
    readonly List<ContactsData> m_dataList = [];

    public List<ContactsData> DataList => m_dataList;
}
