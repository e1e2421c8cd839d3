global using static LocalServer.Tests.Refused;
global using net;
global using ProtoBase;
global using ResDef;
global using Xunit;
