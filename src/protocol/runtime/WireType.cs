namespace ORV.Proto;

/// <summary>The low three bits of a field's header, which tell how long its value is.</summary>
public enum WireType
{
    Varint = 0,
    Fixed64 = 1,
    LengthDelimited = 2,
    StartGroup = 3,
    EndGroup = 4,
    Fixed32 = 5,
}
