using ContentBuilder.Core;
using ContentBuilder.Sounds;

if (args.Length < 2)
{
    Console.Error.WriteLine("usage: ContentBuilder ROOT OUT [ROOM ...]    makes the game's files from content/");
    return 2;
}

IRoom[] rooms = [new SoundRoom()];
var wanted = args.Skip(2).ToHashSet();
var build = new Build(new Sources(args[0]), args[1], Console.Out);
return build.Run([.. rooms.Where(r => wanted.Count == 0 || wanted.Contains(r.Name))]) ? 0 : 1;
