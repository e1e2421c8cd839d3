using ProtoBase;
using ErrorType = ProtoBase.PbError.ErrorType;

namespace net;

/// <summary>
/// The one message of a packet, offered under the name of each of its possible classes. It is made when its id is first
/// asked for and then reused: copy what you keep of a received message.
/// </summary>
public sealed partial class CSPkgBody
{
    public IMessage? Message { get; set; }

    public void create(int select) => Select(select)?.create();

    public ErrorType pack(int select, PbWriteBuf destBuf, uint cutVer, PbStack stack)
    {
        if (Message?.MsgId == select)
            return Message.pack(destBuf, cutVer, stack);
        return Array.BinarySearch(Ids, select) < 0 ? 0 : ErrorType.PB_ERR_ARG_IS_NULL;
    }

    public ErrorType unpack(int select, PbReadBuf srcBuf, uint cutVer, PbStack stack) => Select(select)?.unpack(srcBuf, cutVer, stack) ?? 0;

    IMessage? Select(int id)
    {
        if (Message?.MsgId == id)
            return Message;
        if (Make(id) is not { } made)
            return null;
        return Message = made;
    }

    /// <summary>Null where the packet carries another message; callers check the head first.</summary>
    T As<T>()
        where T : class => (Message as T)!;
}
