/*
 * Cuts literal text into the arrays that English names draw their parts from, and keeps three
 * lists of numbers beside them. WordTable.Words cuts at any run of white space, so line breaks and
 * indentation mean nothing and each word is one entry. Only EnMemeFull goes through Phrases, which
 * cuts at commas. The arrays are built once and shared by all who read them; readonly guards the
 * fields but not their entries, so a caller that writes to one changes it for everybody. Case and
 * spelling stay just as written.
 */
using static HammerHatch.Names.WordTable;

namespace HammerHatch.Names;

/// <summary>
/// Words of the English names. Names are picked by place: a word may be changed only before players have met it, and the number of
/// words in a table never.
/// </summary>
internal static class EnglishWords
{
    /// <summary>
    /// A word taken out moves those behind it one place forward: without Hazel at place 1, that
    /// place would give Rowan, and old numbers would lead to other names. Carter, Mason, Sawyer,
    /// Tanner, Taylor, Brook and Gale also stand in EnLastCommon, at places of their own, so a
    /// change here does not reach them there.
    /// </summary>
    public static readonly string[] EnFirstCommon = Words("""
        Wren Hazel Rowan Robin Ivy Rose Lily Daisy Iris Olive Fern Holly Heather Ruby Pearl Opal Amber Jasper Clay Reed Heath Cliff
        Glen Dale Brook Jay Basil Sage Poppy Violet Willow Laurel Linden Ash Aspen June May April Skye Gale Misty Sunny Sandy Rusty
        Mason Tanner Tucker Parker Carter Hunter Archer Sawyer Taylor Flora Dawn Summer Autumn Clara Emma Nora Ella Lucy Anna Ben Sam
        Leo Finn Theo Oscar Felix
        """);

    public static readonly string[] EnLastCommon = Words("""
        Baker Bowyer Brewer Carter Chandler Cook Cooper Cutler Draper Dyer Fisher Fletcher Fuller Gardner Glover Harper Hooper Joiner
        Mason Mercer Miller Naylor Piper Potter Sadler Sawyer Shepherd Slater Smith Spicer Tanner Taylor Tiler Tinker Turner Tyler
        Walker Weaver Webster Wheeler Wright Bell Brook Field Frost Gale Green Hill Lake Marsh Meadows Moor Rivers Snow Stone Storms
        Winter Woods Barrow Bridges Dawes Fairweather Garland Kettle Latch Locke Rains Reeve Sparks Wells
        """);

    public static readonly string[] EnFirstRare = Words("""
        Alder Ambrose Anselm Barnaby Bertram Bryony Calla Cedric Celeste Clover Cosima Cyprian Delphine Edwin Elowen Fabian Fenella
        Gideon Hester Isolde Juniper Kester Lark Linnet Lorcan Mabel Marigold Merrick Minna Odette Orson Ottilie Percival Petra Quentin
        Rosalind Sorrel Tamsin Thistle Winifred
        """);

    public static readonly string[] EnLastRare = Words("""
        Appleyard Arkwright Bellwether Birdwhistle Bramble Brightwater Candlewick Coppersmith Drystone Featherstone Fennimore
        Goldbeater Hawthorne Honeycutt Ironmonger Kilnworth Larkspur Lightfoot Merryweather Millward Nettlefold Oakhurst Pennyworth
        Quickfall Rainbird Sandpiper Silversmith Summerhay Thistledown Tidewell Underhill Wheelwright Windmere
        """);

    /// <summary>
    /// Entries here and in EnNoun begin with a capital, so a pair such as Tidy and Anvil stays
    /// readable even when joined as TidyAnvil. A changed word needs its capital too, since Words
    /// does not add one.
    /// </summary>
    public static readonly string[] EnAdj = Words("""
        Tidy Brisk Sunny Misty Rainy Windy Frosty Cloudy Dusty Sooty Rusty Mossy Breezy Cosy Merry Jolly Gentle Steady Handy Nimble
        Patient Quiet Humble Happy Lucky Clever Bright Brave Sturdy Sleepy Snug Warm Mellow Golden Copper Silver Wooden Woolly Drowsy
        Thrifty
        """);

    public static readonly string[] EnNoun = Words("""
        Anvil Bellows Bucket Button Candle Chisel Cloud Cobble Drizzle Forge Frost Hammer Kettle Kite Ladder Lantern Magnet Mallet
        Needle Paddle Pebble Pulley Puddle Rainbow Ribbon Saddle Shovel Spanner Sparrow Spindle Spoon Teapot Thimble Thunder Tinker
        Trowel Umbrella Weaver Wheel Whistle
        """);

    public static readonly string[] EnMythic = Words("""
        Aeolus Alvis Arachne Aurora Boreas Brigid Brokkr Castor Ceres Daedalus Dagr Demeter Echo Eitri Eos Eurus Flora Freyr Goibniu
        Gofannon Helios Hestia Hora Hyades Idun Ilmarinen Iris Lugh Luna Nimbus Notus Oberon Pandora Perun Pomona Puck Regin Selene
        Sindri Sol Sylvan Titania Vulcan Wayland Zephyr
        """);

    public static readonly string[] EnAnimal = Words("""
        Badger Beaver Beetle Bunny Donkey Duck Falcon Ferret Finch Fox Frog Goat Goose Hare Hedgehog Heron Kitten Lamb Magpie Marten
        Mole Moth Mouse Newt Otter Owl Pony Puffin Puppy Robin Snail Squirrel Swallow Toad Turtle
        """);

    public static readonly string[] EnFood = Words("""
        Apple Bagel Berry Biscuit Bread Butter Carrot Cheese Cherry Cookie Crumble Dumpling Honey Jam Muffin Mustard Noodle Nutmeg
        Oatcake Pancake Parsnip Peach Pepper Pickle Plum Porridge Pretzel Pudding Pumpkin Radish Scone Toast Toffee Turnip Waffle
        """);

    public static readonly string[] EnTag = Words("""
        Ace Bee Bud Co Dot Esq Fan Guy HQ II Jr Kit Mix One Pal Pip Pro Sr Up Zip
        """);

    public static readonly string[] EnNetPrefix = Words("""
        almost big extra hey its just lil mega mini mostly my oh only semi super the tiny ultra
        """);

    /// <summary>
    /// Compounds such as finalboss are written as one because a space would cut them: "final boss"
    /// would make two entries, lengthen the table and push respawn back a place.
    /// </summary>
    public static readonly string[] EnNetWord = Words("""
        quest loot combo bonus boss level raid party guild healer tank ranger mage bard scout rogue pixel sprite arcade joystick button
        turbo dash dodge jump crit buff armor shield potion chest coin gem rune scroll spawn save retry replay ping lag afk brb ggwp
        glhf woot epic newbie rookie veteran champ player sidekick speedrun sandbox puzzle highscore checkpoint powerup extralife
        easymode hardmode finalboss respawn
        """);

    public static readonly string[] EnNetSuffix = Words("""
        bud camp club crew day den desk fan hub lab land life mode nest pal shed time town yard zone
        """);

    /// <summary>
    /// Spaces belong to the entries here, so commas do the cutting; Words would make two entries of
    /// "tea first". Trimming drops the line break after the comma that ends a row, which leaves
    /// "lost my hammer" clean at place 8. A phrase must not run over two rows, since a break in its
    /// middle would stay in the name.
    /// </summary>
    public static readonly string[] EnMemeFull = Phrases("""
        tea first, mind the kettle, oops again, bucket list, one more level, where is my hat, not a bucket, two left gloves,
        lost my hammer, soup of the day, rain check, send biscuits, hold my teapot, ask the goose, just resting, goose on duty,
        still loading, nap champion, odd socks, left on shelf, sorry wrong egg, five more naps, plan b again, potato in charge,
        spoon collector, error 404 hat, my cat did it, no thoughts tea, hat on backwards, snack pending, bread winner, kettle is on,
        who moved my egg, moss appreciator, tiny wheelbarrow, on a tea break
        """);

    /// <summary>
    /// Entries run from three letters, as in ash, to five in quill; a longer word would stretch the
    /// names built on them.
    /// </summary>
    public static readonly string[] EnShort = Words("""
        ash bee bix dot elm fen fern finn ivy jem jot kit lark moss nim oak pip pim quill reed rook rue sky sol tam tib tuft wisp wren
        zed
        """);

    public static readonly string[] EnKeyboard = Words("""
        asdf qwer zxcv asdfgh qwerty zxcvbn hjkl fghj dfgdfg uiop lkjh mnbvc poiuy wasdwasd asdasd qweqwe zxzxzx ghjghj jkljkl
        """);

    /// <summary>
    /// Two letters each, so the length of a repeat is easy to foresee: ha three times gives hahaha,
    /// six letters.
    /// </summary>
    public static readonly string[] EnRepeatBase = Words("""
        ba ha he ho la li lo lu mi mo na ni no ri ro ta to wo yo zu
        """);

    /// <summary>
    /// The entries im and its go without an apostrophe. Words strips no punctuation, so one written
    /// here would end up in the name.
    /// </summary>
    public static readonly string[] EnHandlePrefix = Words("""
        ask call dear dj dr hey hi im its just lil mr ms ol sir the yo
        """);

    public static readonly string[] EnHandleSuffix = Words("""
        bakes barn builds craft forge hq knits loft makes mends plays shop tools works yard zone
        """);

    /// <summary>Small numbers that people like.</summary>
    public static readonly int[] LuckyNums = [3, 5, 7, 8, 9, 12, 13, 21, 42];

    /// <summary>
    /// These are numbers, not text, so the last entry prints as 0 and cannot hold 00.
    /// </summary>
    public static readonly int[] RepeatedNums = [11, 22, 33, 44, 55, 66, 77, 88, 99, 0];

    /// <summary>
    /// The second argument of Range is a count, not an end: 21 years from 1990 run to 1990 + 21 - 1
    /// = 2010.
    /// </summary>
    public static readonly int[] BirthYears = [.. Enumerable.Range(1990, 21)];
}
