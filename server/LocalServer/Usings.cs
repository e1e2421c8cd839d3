global using net;
global using ProtoBase;
global using ResDef;
global using static LocalServer.Features.Answers;
