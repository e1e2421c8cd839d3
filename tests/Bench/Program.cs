if (args.Length == 0 || args.Contains("messages"))
{
    MessagesBench.Run(Console.WriteLine);
    TablesBench.Run(Console.WriteLine);
}
return 0;
