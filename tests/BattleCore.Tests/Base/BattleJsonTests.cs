/*
 * Checks that BattleJson reads level and collider data in the forms their JSON takes, and that
 * what it writes reads back the same. Read turns a literal into UTF-8 bytes for BattleJson.Read.
 * Positions are compared as exact fixed-point values, so a change in rounding fails here.
 */
using System.Text;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Base;

public class BattleJsonTests
{
    [Fact]
    public void LevelsAndColliders()
    {
        LevelData level = Read<LevelData>(
            """{"m_LevelId":101,"m_Monsters":[{"m_Id":102,"m_Position":[4,17],"m_Wave":2}],"m_Obstacles":[]}"""
        );
        Assert.Equal(
            (102u, new TSVector2(4, 17), 2),
            (level.m_Monsters[0].m_Id, level.m_Monsters[0].m_Position, level.m_Monsters[0].m_Wave)
        );

        // A vector may be an array or an object with its keys in either order, and a coordinate
        // may be a plain number or a raw value. One is 2^32 raw, so -4294967296 is -1, and 0.1
        // becomes 429496729.6 cut to 429496729.
        LevelColliderData walls = Read<LevelColliderData>(
            """
            {"m_levelId":1101,"m_collider":[{"name":"GateClose","center":{"x":0.1,"y":{"_serializedValue":-4294967296}},
             "m_listVertex":[[-0.5,0],{"y":2,"x":1}],"m_loop":true,"layer":2}]}
            """
        );
        LevelCollider gate = walls.m_collider[0];
        Assert.Equal(new TSVector2(FP.FromRaw(429496729), -1), gate.center);
        Assert.Equal([new TSVector2(-FP.Half, 0), new TSVector2(1, 2)], gate.m_listVertex);
        Assert.Equal(("GateClose", true, 2), (gate.name, gate.m_loop, gate.layer));
    }

    [Fact]
    public void WhatIsWrittenReadsBack()
    {
        var level = new LevelData { m_Obstacles = [new ObstacleData { m_Id = 3, m_Position = new TSVector2(FP.EN9, -7) }] };
        byte[] json = System.Text.Json.JsonSerializer.SerializeToUtf8Bytes(level, BattleJson.Options);
        Assert.Equal(level.m_Obstacles[0].m_Position, BattleJson.Read<LevelData>(json)!.m_Obstacles[0].m_Position);
    }

    private static T Read<T>(string json)
        where T : class => BattleJson.Read<T>(Encoding.UTF8.GetBytes(json))!;
}
