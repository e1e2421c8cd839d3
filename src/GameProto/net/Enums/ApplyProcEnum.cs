namespace net;

/// <summary>Answers to applications.</summary>
public enum ApplyProcEnum
{
    APPLY_PROC_ALLREFUSE = 1, // refuse all; other fields 0
    APPLY_PROC_ALLPASS = 2, // accept all; other fields 0
    APPLY_PROC_REFUSE = 3, // refuse one
    APPLY_PROC_PASS = 4, // accept one
}
