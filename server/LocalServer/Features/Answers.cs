namespace LocalServer.Features;

/// <summary>How an answer says that a request was granted, or why not.</summary>
static class Answers
{
    public static ProtoResult Is(Refusal refusal) => new() { Ret = (int)refusal };

    public static ProtoResult Is(bool granted) => Is(granted ? Refusal.None : Refusal.WrongState);
}
