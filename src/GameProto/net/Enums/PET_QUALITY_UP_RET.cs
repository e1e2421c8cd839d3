namespace net;

/// <summary>Outcome of a quality rise.</summary>
public enum PET_QUALITY_UP_RET
{
    PET_QUALITY_UP_RET_SUCC = 1,
    PET_QUALITY_UP_RET_SUPER_SUCC = 2,
}
