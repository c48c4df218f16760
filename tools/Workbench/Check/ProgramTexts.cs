using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace HammerHatch.Workbench.Check;

/// <summary>The texts that stand in the game's code, read from the built program: those that it uses, and those that it only gives a name.</summary>
internal static class ProgramTexts
{
    private static readonly Lazy<string[]> Game = new(static () => [.. Of(typeof(GameTables).Assembly)]);
    private static readonly Lazy<string[]> All = new(static () =>
    [
        .. new[] { typeof(EngineRuntime), typeof(GameTables), typeof(Sdk.KVOPStrategy), typeof(DevTools.DevToolsModule), typeof(Program.DesktopGame) }.SelectMany(static type => Of(type.Assembly)),
    ]);

    public static IReadOnlyList<string> OfGame() => Game.Value;

    /// <summary>Those of the engine, the publisher's SDK, the developer's tools and the window too.</summary>
    public static IReadOnlyList<string> OfAll() => All.Value;

    private static IEnumerable<string> Of(Assembly assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly.Location));
        MetadataReader reader = file.GetMetadataReader();
        for (UserStringHandle at = MetadataTokens.UserStringHandle(1); !at.IsNil; at = reader.GetNextHandle(at))
            if (reader.GetUserString(at) is { Length: > 0 } text) yield return text;
        for (int row = 1; row <= reader.GetTableRowCount(TableIndex.Constant); row++)
        {
            Constant constant = reader.GetConstant(MetadataTokens.ConstantHandle(row));
            if (constant.TypeCode == ConstantTypeCode.String && reader.GetBlobReader(constant.Value) is { Length: > 0 } text) yield return text.ReadUTF16(text.Length);
        }
    }
}
