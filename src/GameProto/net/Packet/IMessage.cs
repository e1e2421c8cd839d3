using ProtoBase;

namespace net;

/// <summary>A record that travels in a packet of its own.</summary>
public interface IMessage : ProtoBaseStruct
{
    int MsgId { get; }

    /// <summary>A deep copy to keep: received packets are overwritten by the next one. Its arrays are as long as their counts.</summary>
    IMessage Keep();

    /// <summary>Makes the members of unions that the selectors pick.</summary>
    void create() { }
}

public interface IMessage<M> : IMessage
    where M : class, IMessage<M>, new()
{
    static abstract int Id { get; }
    int IMessage.MsgId => M.Id;
    IMessage IMessage.Keep() => ProtoCopy.Keep((M)this);
}

/// <summary>A request that the server answers.</summary>
public interface IRequest : IMessage
{
    int ReplyId { get; }

    /// <summary>An empty reply: granted, nothing gained.</summary>
    IMessage NewReply();
}

/// <summary>A request that the server answers with R.</summary>
public interface IRequest<R> : IRequest
    where R : class, IMessage<R>, new()
{
    int IRequest.ReplyId => R.Id;
    IMessage IRequest.NewReply() => new R();
}

/// <summary>A reply that says whether the request was granted.</summary>
public interface IResult
{
    ProtoResult Result { get; }
}

/// <summary>A message that brings awards.</summary>
public interface IAwards
{
    CSBootyAwardList Awards { get; }
}
