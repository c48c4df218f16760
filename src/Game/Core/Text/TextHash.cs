namespace HammerHatch.Core;

/// <summary>A number for a text that is the same on every machine and in every version, unlike the runtime's own hash.</summary>
public static class TextHash
{
    public static uint Of(string? text)
    {
        uint hash = 0x811C9DC5;
        foreach (char unit in text ?? "") hash = unchecked((hash ^ unit) * 16777619);
        return hash;
    }
}
