using System.Text.Json.Serialization;

namespace LocalServer.Players;

// The pets of the role, and the two that go along.
sealed partial class Role
{
    public List<Pet> Pets { get; set; } = [];
    public uint LastPet { get; set; }

    /// <summary>By slot, from 1 on; 0: nobody.</summary>
    public uint[] FightingPets { get; set; } = new uint[3];

    [JsonIgnore]
    public bool HasNewPet { get; set; }

    public Pet? PetOf(uint gid) => Pets.Find(pet => pet.Gid == gid);

    public Pet AddPet(uint id, byte quality, bool varied = false)
    {
        var pet = new Pet
        {
            Gid = ++LastPet,
            Id = id,
            Quality = quality,
            InitQuality = quality,
            IsVaried = varied,
        };
        Pets.Add(pet);
        HasNewPet = true;
        return pet;
    }

    public uint TamingLevel { get; set; } = 1;
}

sealed class Pet
{
    public uint Gid { get; set; }
    public uint Id { get; set; }
    public ushort Level { get; set; } = 1;
    public byte Quality { get; set; }
    public byte InitQuality { get; set; }
    public byte Prefix { get; set; } = 1;

    /// <summary>On the way to the next prefix.</summary>
    public uint Score { get; set; }

    /// <summary>All that it has ever eaten.</summary>
    public uint Eaten { get; set; }
    public bool IsLocked { get; set; }

    /// <summary>One of the rare ones that look like no other.</summary>
    public bool IsVaried { get; set; }

    /// <summary>What it has learnt, by slot from 0 on.</summary>
    public SortedDictionary<uint, uint> Skills { get; set; } = [];

    /// <summary>What it was born with, or found on its way up.</summary>
    public List<PetGift> Gifts { get; set; } = [];

    /// <summary>Where it sits; 0: on none.</summary>
    public uint Altar { get; set; }
}

readonly record struct PetGift(ActorAttrDataType Attr, float Value);
