namespace net;

/// <summary>What a chat message carries.</summary>
public enum ChatTextType : byte
{
    Text = 0,
    TeamCard = 1,
}
