namespace ORV.StageGenerator;

/// <summary>Rearranges the bits of the bytes that describe a tile's sides.</summary>
public static class BitShiftingTool
{
    public static byte ReverseBitOrderInByte(byte inByte)
    {
        int reversed = 0;
        for (int bit = 0; bit < 8; bit++)
            reversed = reversed << 1 | inByte >> bit & 1;
        return (byte)reversed;
    }

    /// <summary>The low halves of both, that of <paramref name="a"/> below.</summary>
    public static byte PackTwoBytesInOne(byte a, byte b) => (byte)(a & 0x0F | b << 4);
}
