namespace HammerHatch.Rivals;

/// <summary>Makes up opponents from what the player himself has.</summary>
public static partial class PlunderOpponentGenerator
{
    /// <summary>A fresh seed for an opponent that nobody has met.</summary>
    public static int CreateSeed() => System.Buffers.Binary.BinaryPrimitives.ReadInt32LittleEndian(Guid.NewGuid().ToByteArray());
}
