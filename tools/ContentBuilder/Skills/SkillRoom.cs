using ContentBuilder.Core;

namespace ContentBuilder.Skills;

/// <summary>What skills do in battle: content/skills/ID.json becomes SkillDisp/ID.</summary>
sealed class SkillRoom : IRoom
{
    public string Name => "Skills";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        foreach (string file in sources.Find("content/skills", "*.json"))
        {
            string id = Path.GetFileNameWithoutExtension(file);
            // The records are the schema, so a change there makes all skills anew.
            yield return new Job($"Skills {id}", [file, "src/BattleCore/Skills/Display"], output =>
            {
                var source = new SkillSource(file, sources.Bytes(file));
                if (source.Faults.Count == 0)
                    new SkillChecker(source).Check();
                var faults = source.Faults.ToList();
                if (faults.Count == 0 && source.Id.ToString() != id)
                    faults.Add(new ContentException(file, 1, $"m_skillDispId is {source.Id}, the file says {id}"));
                if (faults.Count > 0)
                    throw new ContentFaults(faults);
                output.Write($"Resources/SkillDisp/{id}.json", SkillWriter.Write(source.Id, source.Data));
            });
        }
    }
}
