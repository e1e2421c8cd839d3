namespace net;

/// <summary>Sections of the bliss store.</summary>
public enum BlissStoreType
{
    BLISS_STORE_TYPE_RARE = 1,
    BLISS_STORE_TYPE_SENIOR = 2,
    BLISS_STORE_TYPE_NORMAL = 3,
}
