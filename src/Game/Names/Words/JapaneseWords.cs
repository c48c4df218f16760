/*
 * Holds the parts of Japanese names as arrays, split by script and by the part each plays, such as
 * core, prefix or suffix. Words cuts the literals at white space and changes nothing else, so
 * particles, digits and letter case reach the name as they stand here. Each table has a length and
 * order of its own, and a place found for one means nothing in another. When a word is mended, its
 * length counts as much as its sense, with small kana and the long mark taking one character each.
 */
using static HammerHatch.Names.WordTable;

namespace HammerHatch.Names;

/// <summary>
/// Words of the Japanese names. Two names in five have room for five letters, so the short ones matter most. Names are picked by
/// place: a word may be mended, but no table may ever change its length or order.
/// </summary>
internal static class JapaneseWords
{
    public static readonly string[] KataCool = Words("""
        ハンマー ランタン コンパス スパーク サンダー ギア ボルト リベット アンビル ベル クロック キルン オーロラ コメット ルナ
        ノヴァ ステラ ミスト フロスト ゼファー ストーム ブリーズ レイン クラウド スノウ プリズム クォーツ コバルト カッパー ブロンズ
        シルバー ルビー オパール アンバー ラピス ロケット ターボ コンボ クエスト ナイト スカウト マイスター パイロット エース ソナタ
        ロンド ポルカ ワルツ リズム ビート ギルド フレア シグナル マーチ
        """);

    /// <summary>
    /// The length of this part decides what still fits behind it: ミニ with ネコ takes four characters,
    /// while スリーピー with ペンギン takes nine.
    /// </summary>
    public static readonly string[] KataAdj = Words("""
        ミニ メガ スーパー ネオ レトロ ラッキー ハッピー レイジー スロー クイック ワイルド マイルド クール シャイ ソフト タイニー
        ビッグ リトル ジャンボ レア スマート サニー ブレイブ スリーピー コージー
        """);

    /// <summary>
    /// HiraAnimal starts with the same animals in the other script, but the two do not stay in
    /// step: place 7 is パンダ here and かるがも there. A place must not be carried from one to the other.
    /// </summary>
    public static readonly string[] KataAnimal = Words("""
        ネコ イヌ ウサギ キツネ タヌキ リス クマ パンダ ペンギン フクロウ カモメ ツバメ アヒル ガチョウ ヒツジ ヤギ ラッコ カワウソ
        アザラシ カメ モグラ ビーバー アナグマ カピバラ ミツバチ
        """);

    public static readonly string[] KataFood = Words("""
        プリン クッキー ドーナツ ワッフル パンケーキ スコーン マフィン マシュマロ キャラメル メロンパン コロッケ オムレツ ラムネ
        ココア ソーダ ポテト トマト タルト グミ ゼリー
        """);

    public static readonly string[] HiraNature = Words("""
        あおぞら よぞら かぜ あめ ゆき きり ゆうだち ほし つき うみ もり いずみ つらら こさめ きりさめ みぞれ こなゆき かざはな
        かすみ おぼろ ひだまり こもれび ゆうやけ あさやけ そよかぜ はるかぜ すずかぜ さざなみ なぎさ わかば もみじ こけ たんぽぽ
        すみれ れんげ つゆくさ ほたる いなほ しもばしら いなずま
        """);

    /// <summary>
    /// Each entry is two kana said twice, so four characters. In a name of five that leaves room
    /// for one more, which among the entries of HiraSuffix only ぴ can fill: ふわふわぴ.
    /// </summary>
    public static readonly string[] HiraDouble = Words("""
        ふわふわ もちもち ぽかぽか すやすや ころころ きらきら ぴかぴか ぷるぷる ほわほわ うとうと とことこ てくてく ぬくぬく
        ほくほく ぽてぽて ことこと とんとん ちくちく くるくる ゆらゆら そよそよ しとしと さくさく こつこつ ほかほか
        """);

    public static readonly string[] HiraAnimal = Words("""
        ねこ いぬ うさぎ きつね たぬき りす こぐま かるがも あひる かもめ つばめ すずめ ふくろう かわうそ らっこ あざらし ひつじ
        こやぎ こじか もぐら かめ かえる みつばち とんぼ やまね
        """);

    public static readonly string[] HiraFood = Words("""
        おにぎり だいふく だんご おもち あんみつ おはぎ ようかん せんべい おこわ うどん やきいも おこげ みかん うめぼし たいやき
        きなこ くずもち かぼちゃ だいこん ごぼう れんこん しいたけ とうふ おあげ なっとう
        """);

    public static readonly string[] HiraSuffix = Words("""
        さん くん ちゃん まる ぽん すけ たろう べえ ぼう もち びより やさん ぴ
        """);

    /// <summary>
    /// One character each, yet the spaces between them matter: 空風 written together would be a
    /// single entry and leave the table one short.
    /// </summary>
    public static readonly string[] KanjiSingle = Words("""
        空 風 雪 雨 雲 霧 霜 露 雷 虹 星 月 光 灯 鈴 鐘 槌 糸 紙 森 林 泉 川 湖 石 砂 苔 葉 芽 花 麦 豆 茶 鳥 猫 狐 狸 亀 音 笛
        """);

    public static readonly string[] KanjiCompound = Words("""
        朝霧 夕凪 風鈴 月影 春雷 初雪 粉雪 時雨 夕立 朝露 星屑 天気雨 陽炎 蛍火 花吹雪 三日月 灯台 鍛冶屋 鉄瓶 茶釜 糸車 水車 風車
        木馬 歯車 金槌 砥石 火鉢 提灯 折鶴 竹馬 独楽 紙風船 桜餅 豆大福 朝寝坊 昼寝 猫舌
        """);

    public static readonly string[] RomajiWord = Words("""
        Sora Kaze Yuki Ame Kumo Tsuki Umi Mori Kawa Hana Kaede Ume Mugi Mochi Neko Hato Tanuki Usagi Kuma Suzu Fune Tori Hotaru Nagi
        Sumi Haru Akari Yume Oto Kajiya Ito Oke Taiko Koma Dango Ramune Matcha Yuzu Tombo Kiri
        """);

    /// <summary>
    /// Each entry brings its own の, which ties it to the noun that follows, as in 漆黒の黒猫. A mended
    /// entry must keep it, or the two nouns run together.
    /// </summary>
    public static readonly string[] ChuPrefix = Words("""
        漆黒の 深淵の 終焉の 紅蓮の 孤高の 禁断の 混沌の 忘却の 月下の 千年の
        """);

    public static readonly string[] ChuCore = Words("""
        闇鍋 黒猫 影法師 黒騎士 雷獣 夜烏 鬼火 竜騎士 炬燵 黒豆 昼行灯 魔導士 氷竜 番犬 大釜
        """);

    public static readonly string[] ChuSuffix = Words("""
        卿 公 将軍 見習い 使い 伝説 番長 改 外伝 同好会
        """);

    public static readonly string[] ChuFlavor = Words("""
        仮 自称 本気 眠い 封印中 修行中 休憩中 冬眠中 第二形態 朝は弱い
        """);

    /// <summary>
    /// Two or three characters each. JaShortRomaji also has 30 entries but another order: place 4
    /// is あめ here and soba there.
    /// </summary>
    public static readonly string[] JaShortKana = Words("""
        むぎ もち ゆず しお あめ そば まめ ごま うめ すず ねむ ゆる もこ ふわ ころ みけ とら こま はち しろ しば かめ つゆ こむぎ
        きなこ あずき もなか ぽてと おいも ぽて
        """);

    public static readonly string[] JaShortRomaji = Words("""
        mugi mochi yuzu shio soba mame goma ume suzu nemu yuru noa moko fuwa pote koro toto nora mike tora koma hachi shiro chai
        shiba kame tsuyu hina riku umi
        """);

    public static readonly string[] JaTag = Words("""
        tv gg jr zoo cafe mini neo san kun maru pon day club farm camp zzz ok
        """);

    public static readonly string[] JaRealPrefix = Words("""
        自称 見習い 野良 週末 元祖 本業 新米 眠い 寝起き 旅する
        """);

    public static readonly string[] JaRealCore = Words("""
        パン屋 桶屋 鍛冶屋 豆腐屋 時計屋 花屋 郵便屋 大工 庭師 船頭 釣り人 鍋奉行 店番 夜回り お茶係 散歩係 皿洗い 雪かき 二度寝
        迷子 湯たんぽ 置き傘
        """);

    public static readonly string[] JaRealSuffix = Words("""
        です だよ かも さん 2号 代理 候補 助手 仲間 日記
        """);

    public static readonly string[] JaOshiTarget = Words("""
        猫 柴犬 おにぎり 味噌汁 焼き芋 麦茶 温泉 昼寝 毛布 雨音 夕焼け 風鈴
        """);

    /// <summary>
    /// Some entries need a noun before them to mean anything: は正義 begins with a particle and reads
    /// only as in 猫は正義.
    /// </summary>
    public static readonly string[] JaOshiPhrase = Words("""
        推し 箱推し しか勝たん 尊い 担当 愛好会 は正義 ガチ勢 応援団 待機
        """);

    /// <summary>
    /// One character each, so with a JaOldSuffix entry the whole has two to four: 麦吉, 麦太郎, 麦左衛門.
    /// </summary>
    public static readonly string[] JaOldCore = Words("""
        麦 栗 鍋 桶 鈴 風 雪 霧
        """);

    public static readonly string[] JaOldSuffix = Words("""
        太郎 次郎 吉 助 之助 兵衛 丸 左衛門
        """);

    public static readonly string[] JaModernCore = Words("""
        ひなた みなと あおい いろは つむぎ こはく なぎ ゆいと
        """);

    /// <summary>
    /// Held as text, not numbers, so that 00 keeps both digits; as an int it would become 0. Code
    /// that wants to count with these has to parse them first.
    /// </summary>
    public static readonly string[] JaLuckyNums = Words("""
        7 3 8 77 88 99 00 11 22 33
        """);
}
