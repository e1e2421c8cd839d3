namespace GameLogic;

/// <summary>What a player shows of himself; also the tabs of its window.</summary>
public enum HeadUIType
{
    Head_IconPage = 0, // portrait or own photo
    head_BorderPage = 1, // frame of the portrait
    Chat_IconPage = 2, // bubble around chat messages
    Head_TitlePage = 3, // title
}
