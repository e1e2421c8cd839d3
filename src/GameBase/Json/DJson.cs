namespace GameBase;

public interface IJson
{
    DJsonData? Deserialize(string json) => null;
    string? Serialize(DJsonData jsonData) => "";
}

public sealed class DJson : BaseClsTemplate<IJson, DJson.None>
{
    public sealed class None : IJson;

    /// <summary>Null when the text is no JSON, or its top is neither object nor array.</summary>
    public static DJsonData? Deserialize(string json) => Imp.Deserialize(json);

    public static string? Serialize(DJsonData jsonData) => Imp.Serialize(jsonData);
}
