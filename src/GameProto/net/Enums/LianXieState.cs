namespace net;

/// <summary>How far a link between works of heavenly craft has come.</summary>
public enum LianXieState : byte
{
    Closed = 0,
    Ready = 1,
    Active = 2,
}
