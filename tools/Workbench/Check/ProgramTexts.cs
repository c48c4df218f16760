using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace HammerHatch.Workbench.Check;

/// <summary>The texts that stand in the game's code, read from the built program.</summary>
internal static class ProgramTexts
{
    public static IEnumerable<string> OfGame()
    {
        using var file = new PEReader(File.OpenRead(typeof(GameTables).Assembly.Location));
        MetadataReader reader = file.GetMetadataReader();
        for (UserStringHandle at = MetadataTokens.UserStringHandle(1); !at.IsNil; at = reader.GetNextHandle(at))
            if (reader.GetUserString(at) is { Length: > 0 } text) yield return text;
    }
}
