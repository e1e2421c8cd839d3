global using static LocalServer.Features.Answers;
global using net;
global using ProtoBase;
global using ResDef;
