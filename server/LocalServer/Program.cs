using LocalServer;

// The first line tells the address. Each line that comes in is a fault for tests, and is said again once it holds; the server ends with its input.
using var server = new Server(Options.Read(args));
server.Start();
Console.WriteLine(server.Address);
while (Console.ReadLine() is { } line)
{
    server.Faults.Do(line);
    Console.WriteLine(line);
}
