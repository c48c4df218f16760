/*
 * Supplies the parts of names in five languages, with a first-name, last-name, word, myth and meme
 * table for each, marked Fr, De, Es, Pt or It. LatinTag, LatinAdj and the three lists of numbers
 * carry no such mark and serve the languages in common. The tables of one kind are not all equally
 * long: the Italian ones are often shorter. A place must therefore be worked out from the length
 * of the very table it is used on, or it may fall outside and throw.
 */
using static HammerHatch.Names.WordTable;

namespace HammerHatch.Names;

/// <summary>
/// Words of the French, German, Spanish, Portuguese and Italian names. The adjectives are prefixes, which suit nouns of either
/// gender in all five languages. Names are picked by place: a word may be mended, but no table may ever change its length or order.
/// </summary>
internal static class LatinWords
{
    /// <summary>
    /// The words run by alphabet, but their places count for more: a mended entry stays where the
    /// old one stood, even if that breaks the alphabet. Sorting the table again would change the
    /// names that old numbers lead to.
    /// </summary>
    public static readonly string[] FrFirst = Words("""
        Agathe Anaïs Basile Camille Chloé Clément Colin Élise Félix Fleur Gaspard Hugo Inès Iris Jules Léa Lison Lucie Maël Margot
        Marius Mathis Maud Nina Noé Perrine Rose Sylvain Théo Zoé
        """);

    /// <summary>
    /// The last-name tables have 20 entries in each of the five languages, so places 0 to 19 hold
    /// for them all.
    /// </summary>
    public static readonly string[] FrLast = Words("""
        Boisvert Chapelier Cloutier Cordier Couturier Delaforge Delorme Duchêne Dumoulin Lalouette Meunier Pinson Poirier Potier
        Rivière Ruisseau Sellier Tuilier Vannier Verrier
        """);

    /// <summary>
    /// Nouns stand without an article, which lets an entry of LatinAdj go straight before them:
    /// Mini and Hibou give MiniHibou, with no gender to match.
    /// </summary>
    public static readonly string[] FrWord = Words("""
        Aiguille Biscuit Bobine Bougie Boussole Brioche Bruine Brume Carillon Castor Enclume Givre Hérisson Hibou Lanterne Loutre
        Marteau Moulin Nuage Orage Panier Sabot Théière Tonneau
        """);

    /// <summary>
    /// The myth tables differ most in length: 21 entries in French, 20 in German, 18 in Spanish and
    /// Portuguese, 16 in Italian.
    /// </summary>
    public static readonly string[] FrMyth = Words("""
        Aurore Basilic Cérès Dédale Éole Farfadet Hélios Korrigan Licorne Mélusine Merlin Morgane Ondine Pégase Phénix Pomone Séléné
        Vesta Viviane Vulcain Zéphyr
        """);

    /// <summary>
    /// The meme tables have 15 entries in each language.
    /// </summary>
    public static readonly string[] FrMeme = Words("""
        Bidule Coucou Dodo Flemme Goûter Miam Oups Pantoufle Patate Pouet Raclette Ronron Sieste Tartine Youpi
        """);

    public static readonly string[] DeFirst = Words("""
        Arne Clara Enno Fiete Finn Frieda Hanne Ida Jette Jonas Jule Kai Karla Lars Lene Lina Lotte Malte Mara Mats Mila Nele Nils
        Ole Pia Ronja Tilda Till Timo Wanda
        """);

    public static readonly string[] DeLast = Words("""
        Amsel Birnbaum Böttcher Drechsler Färber Frost Glaser Küfer Kürschner Lenz Lerche Sattler Schreiner Seiler Sommer Tischler
        Töpfer Winter Zeidler Zeisig
        """);

    /// <summary>
    /// Accents and umlauts are part of the entry and Words leaves them alone, so Knödel reaches the
    /// name with its ö. Whatever shows or checks the name has to cope with letters beyond plain
    /// ASCII.
    /// </summary>
    public static readonly string[] DeWord = Words("""
        Amboss Brezel Dachs Eimer Faden Funke Glocke Hammer Hobel Igel Kanne Keks Kelle Kerze Knödel Kompass Laterne Löffel Nadel
        Otter Pfütze Säge Spaten Wolke
        """);

    public static readonly string[] DeMyth = Words("""
        Aurora Däumling Drache Einhorn Elfe Gnom Heinzel Holle Irrlicht Klabauter Kobold Lorelei Melusine Nixe Phönix Rübezahl
        Undine Wichtel Wieland Zwerg
        """);

    public static readonly string[] DeMeme = Words("""
        Gähn Hoppla Huch Kaffee Keksdose Krümel Mahlzeit Moin Naja Pantoffel Pyjama Quatsch Servus Sofa Tja
        """);

    public static readonly string[] EsFirst = Words("""
        Alba Alma Bruno Candela Celia Clara Darío Diego Elena Estela Gael Hugo Inés Iván Jimena Julia Leo Lola Lucas Lucía Marina
        Martina Mateo Nico Noa Nora Teo Tomás Vera Violeta
        """);

    public static readonly string[] EsLast = Words("""
        Alfarero Almendro Avellano Campanero Cantero Carretero Centeno Encina Herrero Laguna Manzano Molinero Olmedo Panadero Robles
        Rosales Solís Tejedor Tonelero Tornero
        """);

    public static readonly string[] EsWord = Words("""
        Aguja Botón Brisa Brújula Búho Campana Caracol Cometa Dedal Erizo Escarcha Farol Hilo Hojaldre Linterna Lluvia Martillo
        Molino Niebla Nube Nutria Rocío Tejón Trueno
        """);

    public static readonly string[] EsMyth = Words("""
        Aurora Céfiro Centauro Dédalo Duende Eolo Fénix Gnomo Grifo Hada Helios Merlín Nereida Selene Sirena Trasgo Tritón Vulcano
        """);

    public static readonly string[] EsMeme = Words("""
        Achís Bostezo Calcetín Chancla Croqueta Merienda Ñam Olé Pachorra Pantufla Pijama Siesta Tostada Uy Yupi
        """);

    public static readonly string[] PtFirst = Words("""
        Amélia Artur Bia Breno Caio Cecília Clara Duarte Emília Gael Heitor Helena Inês Íris Júlia Lara Léo Lia Lívia Lucas Marina
        Nuno Olívia Rita Rui Sofia Tiago Tomás Vera Vicente
        """);

    public static readonly string[] PtLast = Words("""
        Amieiro Barqueiro Carreiro Castanho Cesteiro Ferreiro Figueira Macieira Moleiro Neves Oleiro Orvalho Padeiro Ribeira
        Rouxinol Salgueiro Sapateiro Sineiro Sobreiro Tanoeiro
        """);

    public static readonly string[] PtWord = Words("""
        Agulha Balde Bigorna Biscoito Botão Brisa Bule Bússola Capivara Chaleira Chuvisco Coruja Dedal Geada Lanterna Lontra Martelo
        Moinho Neblina Nuvem Ouriço Pudim Sino Trovão
        """);

    public static readonly string[] PtMyth = Words("""
        Aurora Boitatá Centauro Curupira Dédalo Duende Éolo Fada Gnomo Grifo Iara Merlim Nereide Pégaso Saci Selene Vulcano Zéfiro
        """);

    public static readonly string[] PtMeme = Words("""
        Bocejo Cafezinho Cafuné Chinelo Cochilo Eita Gambiarra Migalha Opa Ops Oxente Pijama Preguiça Sesta Uai
        """);

    /// <summary>
    /// The Italian table has 25 entries where the other four first-name tables have 30. Place 27
    /// gives Tilda in German but would throw an IndexOutOfRangeException here.
    /// </summary>
    public static readonly string[] ItFirst = Words("""
        Ada Agnese Alba Anita Berta Cosimo Dario Elia Elio Enea Fabio Gaia Gino Irene Lapo Lidia Livia Marta Milo Nina Olmo Pietro
        Teo Viola Zeno
        """);

    public static readonly string[] ItLast = Words("""
        Bottaro Brina Calderaro Carraro Castagna Cordaro Fiore Fontana Fornari Ginestra Muratori Prati Quercia Ramaio Rondine Sarti
        Selva Tessitori Tintori Valle
        """);

    /// <summary>
    /// Only 20 entries, against 24 in the word tables of the other four languages, so places 20 to
    /// 23 do not exist here.
    /// </summary>
    public static readonly string[] ItWord = Words("""
        Biscotto Bottone Brezza Bussola Candela Ditale Gnocco Gufo Incudine Lanterna Lontra Martello Nebbia Nuvola Riccio Rugiada
        Secchio Talpa Teiera Tuono
        """);

    public static readonly string[] ItMyth = Words("""
        Aurora Centauro Dedalo Driade Eolo Fata Fenice Folletto Gnomo Merlino Nereide Selene Sirena Unicorno Vulcano Zefiro
        """);

    public static readonly string[] ItMeme = Words("""
        Boh Briciola Calzino Ciabatta Etciù Evviva Frittata Gnam Merenda Ops Pigiama Pisolino Polpetta Sbadiglio Uffa
        """);

    /// <summary>
    /// Short endings shared by the languages. Case is kept as written, so GG and Vip come out
    /// differently on purpose of the table, not of the code that reads it.
    /// </summary>
    public static readonly string[] LatinTag = Words("""
        Club Duo Fan GG Go HQ Jr Max Plus Pro Top TV Vip XL
        """);

    /// <summary>
    /// Eight prefixes, places 0 to 7. An adjective that changes with gender has no place here,
    /// since nothing in the table tells which noun will follow.
    /// </summary>
    public static readonly string[] LatinAdj = Words("""
        Extra Giga Maxi Mega Mini Retro Super Turbo
        """);

    /// <summary>
    /// Twenty years counted from 1989, so the last is 1989 + 20 - 1 = 2008. EnglishWords has a list
    /// of the same name that runs from 1990 to 2010; the two are not interchangeable.
    /// </summary>
    public static readonly int[] BirthYears = [.. Enumerable.Range(1989, 20)];

    /// <summary>
    /// The same ten values in the same order as EnglishWords.RepeatedNums, but a separate array: a
    /// change to one does not reach the other.
    /// </summary>
    public static readonly int[] RepeatNums = [11, 22, 33, 44, 55, 66, 77, 88, 99, 0];

    /// <summary>
    /// Eight entries, unlike the nine of EnglishWords.LuckyNums: 1 and 2 are added, while 5, 8 and
    /// 12 are absent. Place 3 gives 7 here and 8 there.
    /// </summary>
    public static readonly int[] LuckyNums = [1, 2, 3, 7, 9, 13, 21, 42];
}
