/*
 * Feeds JSON texts to a DataSet as if they were files and checks the objects or the problems that
 * come out. The nested classes are the tables: the set is given this assembly, and a key such as
 * Fruit in a text names the class its rows become. Rows are found by their Name and may refer to
 * one another by it, also across files.
 */
using System.Text;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Tests;

public sealed class DataSetTests
{
    public sealed class Fruit : DataAsset
    {
        /// <summary>
        /// The default stays when a row doesn't mention the price, as with the apple below.
        /// </summary>
        public int Price { get; set; } = 3;
        public Fruit? Next { get; set; }
        public List<Portion> Recipe { get; set; } = [];
    }

    /// <summary>
    /// Not a DataAsset, so it has no name and is written out within its fruit. It has fields where
    /// Fruit has properties; both must be filled.
    /// </summary>
    public sealed class Portion
    {
        public Fruit? Of;
        public int Count = 1;
    }

    public sealed class Basket : DataAsset
    {
        /// <summary>
        /// Left null by a row, the list gets all fruits; a row that names some keeps just those.
        /// </summary>
        [AllRows]
        public List<Fruit>? Fruits { get; set; }
    }

    public enum Taste { Sweet, Sour }

    public sealed class Stall : DataAsset
    {
        public Taste[]? Tastes { get; set; }
        public List<Slot> Slots { get; set; } = [];
        public Rgba? Awning { get; set; }
        public Dictionary<string, int> Stock { get; set; } = [];

        /// <summary>Does more than store.</summary>
        public float Share { get; set => field = Math.Clamp(value, 0, 1); }
    }

    /// <summary>
    /// A struct with a property, an init-only property and a field, so the reader must not lose
    /// what it sets on a copy.
    /// </summary>
    public struct Slot
    {
        public Vector2 Place { get; set; }
        public Taste? Only { get; init; }
        public AssetReference Sign;
    }

    private static DataSet Read(params string[] files)
    {
        var set = new DataSet(typeof(DataSetTests).Assembly);
        // The texts are named 0.json, 1.json and so on in the order given.
        set.Read(files.Select((text, i) => ($"{i}.json", Encoding.UTF8.GetBytes(text))));
        return set;
    }

    [Fact]
    public void Rows_refer_to_each_other_across_files_and_cycles()
    {
        // The apple names a pear that comes only in the second file, and the pear points back. So
        // names can be resolved only once the files have been read.
        DataSet set = Read(
            """{ "Fruit": [ { "Name": "apple", "Next": "pear", "Recipe": [ { "Of": "pear", "Count": 2 } ] } ] }""",
            """{ "Fruit": [ { "Name": "pear", "Price": 5, "Next": "apple" } ] }""");
        Assert.Empty(set.Problems);
        Fruit apple = set.Find<Fruit>("apple")!, pear = set.Find<Fruit>("pear")!;
        Assert.Same(pear, apple.Next);
        Assert.Same(apple, pear.Next);
        Assert.Same(pear, apple.Recipe[0].Of);
        Assert.Equal(3, apple.Price);
    }

    [Fact]
    public void A_table_without_a_list_holds_all_rows()
    {
        DataSet set = Read(
            """{ "Basket": [ { "Name": "full" }, { "Name": "chosen", "Fruits": [ "pear" ] } ], "Fruit": [ { "Name": "apple" } ] }""",
            """{ "Fruit": [ { "Name": "pear" } ] }""");
        // The rows come in the order of the files, though the basket was read before any fruit.
        Assert.Equal(["apple", "pear"], set.Find<Basket>("full")!.Fruits!.Select(fruit => fruit.Name));
        Assert.Equal(["pear"], set.Find<Basket>("chosen")!.Fruits!.Select(fruit => fruit.Name));
    }

    [Fact]
    public void Values_of_all_kinds_are_read()
    {
        // Share is 3 but must arrive as 1, which shows that the setter runs. The text also has an
        // enum name in lower case, a null for an optional value and a comma after the last slot,
        // and none of these is a problem.
        DataSet set = Read("""
            { "Stall": [ { "Name": "corner", "Share": 3, "Awning": "102030", "Tastes": [ "sour", "Sweet" ], "Stock": { "apple": 4 },
              "Slots": [ { "Place": [ 1.5, -2 ], "Only": "Sour", "Sign": "ui/sign" }, { "Only": null }, ] } ] }
            """);
        Assert.Empty(set.Problems);
        Stall stall = set.Find<Stall>("corner")!;
        Assert.Equal([Taste.Sour, Taste.Sweet], stall.Tastes!);
        Assert.Equal([new Slot { Place = new Vector2(1.5f, -2), Only = Taste.Sour, Sign = new AssetReference("ui/sign") }, default], stall.Slots);
        Assert.Equal((1, 4, Rgba.Hex("102030")), (stall.Share, stall.Stock["apple"], stall.Awning));
    }

    [Theory]
    [InlineData("{ \"Fruit\": [\n{ \"Name\": \"a\",\n\"Next\": \"kiwi\" } ] }", 3, "kiwi")]
    [InlineData("{ \"Fruit\": [\n{ \"Name\": \"a\", \"Prise\": 4 } ] }", 2, "Prise")]
    [InlineData("{ \"Fruit\": [\n{ \"Name\": \"a\", \"Price\": \"four\" } ] }", 2, "Price")]
    [InlineData("{ \"Fruit\": [\n{ \"Name\": \"a\", \"Recipe\": [ { \"Off\": \"a\" } ] } ] }", 2, "Off")]
    [InlineData("{ \"Stall\": [\n{ \"Name\": \"a\", \"Slots\": [ { \"Place\": [ 1, \"up\" ] } ] } ] }", 2, "Slots")]
    [InlineData("{ \"Fruit\": [ { \"Name\": \"a\" },\n\n{ \"Name\": \"a\" } ] }", 3, "second")]
    [InlineData("{ \"Fruit\": [ { \"Price\": 1 } ] }", 1, "no Name")]
    [InlineData("{ \"Fruits\": [] }", 1, "Fruits")]
    [InlineData("{ \"Fruit\": [\n{ \"Name\": ", 2, "")]
    public void Faults_are_told_with_their_line(string text, int line, string about)
    {
        // Exactly one problem: a fault must not bring others after it.
        DataProblem problem = Assert.Single(Read(text).Problems);
        Assert.Equal(line, problem.Line);
        Assert.Contains(about, problem.Text, StringComparison.Ordinal);
    }
}
