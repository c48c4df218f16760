/*
 * Supplies the adjective and the noun of names such as "TidyCooper4821". ShownName takes such a
 * name apart again by its capitals, so the two sides are bound together: an entry must be one
 * capital A to Z followed by at least one small letter a to z. "Tidy" ends where the capital of
 * "Cooper" begins, and the digits make up the rest. An entry with a hyphen, an accent or a second
 * capital would not match, and its names would be shown unsplit.
 */
using static HammerHatch.Names.WordTable;

namespace HammerHatch.Names;

/// <summary>Words of the names that the game gives by itself, from crafts and weather. As with the others, their places never change.</summary>
internal static class DefaultWords
{
    /// <summary>
    /// Dawn, Hazel, Maple and Stable are among the nouns as well, so an adjective and a noun can be
    /// the same word; ShownName still splits such a pair at the second capital.
    /// </summary>
    public static readonly string[] Adjectives = Words("""
        Able Agile Airy Amber Ample Autumn Awake Azure Balmy Beige Bold Bonny Brave Breezy Bright Brisk Bronze Bubbly Busy Buttery Calm
        Candid Caring Chalky Cheery Chilly Chirpy Clean Clear Clever Cloudy Coastal Cobalt Cool Copper Coral Cosy Crafty Cream Crisp
        Curious Curly Dainty Dapper Daring Dawn Deft Dewy Dotted Dreamy Droll Drowsy Dusky Dusty Eager Early Earthy Elder Fancy Fawn
        Feisty Fine Firm Fleet Floral Fluffy Foggy Fond Forest Fresh Frosty Funny Fuzzy Gentle Giddy Gifted Gilded Glad Gleeful Glossy
        Golden Good Grand Green Hale Handy Happy Hardy Hasty Hazel Hazy Hearty Honest Humble Icy Ideal Indigo Ivory Jaunty Jolly Jovial
        Joyful Keen Kind Knitted Leafy Light Lilac Lively Local Lofty Loyal Lucid Lucky Lunar Maple Mellow Merry Mighty Mild Minty
        Misty Modest Moony Mossy Muddy Neat Nifty Nimble Noble Noisy Novel Nutty Oaken Olive Open Orderly Patient Peachy Perky Plucky
        Plum Polite Posh Prime Proud Quaint Quick Quiet Quilted Rainy Rapid Ready Regal Rosy Ruby Rustic Rusty Sandy Savvy Scarlet
        Serene Sharp Shiny Silent Silky Silver Sleek Sleepy Smart Smooth Snowy Snug Soft Solar Sooty Spruce Spry Stable Starry Steady
        Stormy Sturdy Sunny Sure Sweet Swift Tall Tangy Tender Thrifty Tidy Tiny Trim True Trusty Velvet Warm Wavy Waxy Windy Winter
        Wise Witty Wooden Woolly Woven Young Zany Zesty
        """);

    /// <summary>
    /// Looks alphabetical but is not quite: Wick stands behind Wind. Sorting the table would move
    /// Willow, Wind and Wick to other places and change the names picked from them.
    /// </summary>
    public static readonly string[] Nouns = Words("""
        Anvil Apple Apron Archer Arrow Awl Axle Badger Baker Barrel Basket Beacon Beaver Bell Bellows Birch Bobbin Bolt Bonnet Boot
        Bowyer Bramble Brewer Brick Bridge Brook Brush Bucket Button Candle Carter Cedar Chisel Cinder Clamp Clasp Cloak Clock Cloud
        Clover Cobbler Cog Compass Cook Cooper Crane Crate Cutler Dawn Dew Dial Draper Drizzle Drum Ember Farrier Feather Fern Fiddle
        Finch Fisher Flask Flint Flute Forge Fox Frost Fuller Gale Gate Gear Glazier Glove Glover Goose Gust Hail Hammer Harper Hatter
        Hazel Heath Hedge Heron Hinge Hook Hooper Inkpot Jacket Joiner Kettle Kiln Kite Knot Ladder Ladle Lantern Lark Latch Lathe
        Lever Loom Magpie Mallet Maple Mason Meadow Mender Mercer Miller Mist Mitten Mortar Moss Nail Needle Newt Oak Otter Oven Owl
        Paddle Painter Pebble Pedlar Piper Plane Planter Plough Pocket Porter Potter Puddle Pulley Quill Quilter Rain Rainbow Raven
        Reed Ribbon Ridge Rivet Roofer Rope Rowan Saddler Sail Sailor Sawyer Scarf Shovel Sickle Skipper Slater Sleet Smith Snow Solder
        Spade Spanner Spark Sparrow Spindle Spinner Spoon Spring Squall Stable Stitch Stone Storm Stove Swallow Tailor Tanner Teapot
        Thaw Thimble Thistle Thread Thunder Tiler Tinker Torch Trowel Tuner Turner Valley Wagon Walnut Weaver Wheel Whistle Willow Wind
        Wick Wool Wren Yarn
        """);
}
