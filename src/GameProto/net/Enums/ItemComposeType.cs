namespace net;

/// <summary>Kinds of composing.</summary>
public enum ItemComposeType
{
    ITEM_COMPOSE_TYPE_NORMAL = 0, // items made into another
    ITEM_COMPOSE_TYPE_SPLIT = 1, // item opened for its awards
}
