if (args.Length == 0 || args.Contains("messages"))
{
    MessagesBench.Run(Console.WriteLine);
    TablesBench.Run(Console.WriteLine);
}
if (args.Length == 0 || args.Contains("battle"))
{
    NumbersBench.Run(Console.WriteLine);
}
return 0;
