global using ProtoBase;
global using Xunit;
global using ErrorType = ProtoBase.PbError.ErrorType;
