using LocalServer;
using LocalServer.Players;

// The first line that comes in is the secret that the world shares with its game; each later one is a fault for tests, and is said again
// once it holds. The first line that goes out tells the address, and behind a tab what players should know; without an address the world
// stays shut. The server ends with its input.
using var heard = new StreamReader(Console.OpenStandardInput());
using var said = new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true };
Console.SetError(new CalmErrors(Console.Error));

// nobody awaits what outlives its request, such as a resident's answer
TaskScheduler.UnobservedTaskException += (_, fault) => Console.Error.WriteLine($"unobserved task: {fault.Exception}");
if (heard.ReadLine() is not { } word)
    return 0;
var options = Options.Read(args) with { Word = word };
try
{
    using var server = new Server(options);
    server.Start();
    string mended = options.English
        ? "The save was damaged. What could be read of it goes on; the rest is as it was at the last start. The damaged file has been kept."
        : "存档损坏了。能读出的内容都保留了下来，其余回到上次启动时的样子。损坏的文件没有删除。";
    said.WriteLine($"{server.Address}\t{(server.Accounts.IsMended ? mended : "")}");
    while (heard.ReadLine() is { } line)
    {
        server.Faults.Do(line);
        said.WriteLine(line);
    }
    return 0;
}
catch (Exception e) when (ShutException.Of(e, options.Data) is { } shut)
{
    Console.Error.WriteLine($"the world stays shut: {e.Message}");
    said.WriteLine($"\t{shut.Words(options.English)}");
    return 1;
}
