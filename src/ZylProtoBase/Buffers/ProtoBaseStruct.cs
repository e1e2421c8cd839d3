namespace ProtoBase;

/// <summary>A record that can be read from a buffer.</summary>
public interface BProtoBaseStruct
{
    PbError.ErrorType unpack(PbReadBuf srcBuf, uint cutVer, PbStack stack);
}

/// <summary>A record that travels both ways: its fields back to back, in the order of its class.</summary>
public interface ProtoBaseStruct : BProtoBaseStruct
{
    PbError.ErrorType pack(PbWriteBuf destBuf, uint cutVer, PbStack stack);
}
