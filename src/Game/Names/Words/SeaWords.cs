/*
 * Keeps the parts of Thai, Vietnamese and Indonesian names as arrays, with the same six themes for
 * each language under Th, Vi and Id, and one set of endings for all three in EnSeaTag. Words makes
 * one entry of whatever stands between white space, so a phrase of several words is written closed
 * up. The tables have 12 entries each except ThCute with 15, which means that a place that suits
 * ThCute need not suit its neighbours.
 */
using static HammerHatch.Names.WordTable;

namespace HammerHatch.Names;

/// <summary>
/// Words of the Thai, Vietnamese and Indonesian names. Adjectives follow their noun there, so animals bring theirs along. Names are
/// picked by place: a word may be mended, but no table may ever change its length or order.
/// </summary>
internal static class SeaWords
{
    /// <summary>
    /// Places 12 to 14 exist only here; on ViCute or IdCute they would throw. Vowel and tone marks
    /// count as characters of their own: มะลิ has a Length of 4 though it fills three columns, so
    /// Length overstates the width of a name.
    /// </summary>
    public static readonly string[] ThCute = Words("""
        ปุยฝ้าย มะลิ ข้าวหอม ใบบัว ปุ๊กปิ๊ก ตุ้ยนุ้ย ดุ๊กดิ๊ก จิ๋วแจ๋ว ต้นหอม กระดุม กระดิ่ง ลูกปัด ใบตอง ก้อนเมฆ ขวัญข้าว
        """);

    public static readonly string[] ThNature = Words("""
        สายลม สายฝน สายรุ้ง แสงดาว ท้องฟ้า ต้นกล้า ใบไม้ ทะเล หมอกเช้า น้ำค้าง ลำธาร ภูผา
        """);

    public static readonly string[] ThAnimal = Words("""
        แมวเหมียว กวางน้อย กระต่าย แมวน้ำ นากน้อย นกฮูก แพนด้า กระรอก บีเวอร์ ชิบะ ผึ้งน้อย แกะน้อย
        """);

    public static readonly string[] ThFood = Words("""
        ชาเย็น โกโก้ ขนมครก โรตี ข้าวเหนียว ไอติม ขนมปัง บัวลอย ขนมชั้น ฟักทอง ข้าวโพด ทองม้วน
        """);

    public static readonly string[] ThGamer = Words("""
        กัปตัน ลูกพี่ จอมยุทธ์ พ่อมด นักธนู นินจา ฮีโร่ นักดาบ จอมเวท ช่างตีเหล็ก ช่างซ่อม โค้ช
        """);

    public static readonly string[] ThHumor = Words("""
        ง่วงนอน หิวข้าว ตื่นสาย ลืมกุญแจ ถุงเท้าหาย กาน้ำเดือด ฝนตกอีกแล้ว แมวเป็นคนทำ ขอนอนต่อ อีกห้านาที ขอชงชาก่อน ถังน้ำรั่ว
        """);

    /// <summary>
    /// A capital marks where each inner word begins, since there is no space to show it: KẹoDẻo is
    /// one entry, while Kẹo Dẻo would be two.
    /// </summary>
    public static readonly string[] ViCute = Words("""
        Bông Cốm Bơ Mít KẹoDẻo HạtTiêu CuộnLen CúcÁo TungTăng MũmMĩm TíHon TíTách
        """);

    public static readonly string[] ViNature = Words("""
        Mây Nắng Gió SươngMai MưaRào CầuVồng TrăngNon SaoMai SuốiNhỏ NắngSớm GióMùa ĐồiThông
        """);

    public static readonly string[] ViAnimal = Words("""
        MèoLười GấuTrúc VịtCon ThỏBông NhímXù SócNâu RùaChậm RáiCá NgỗngBéo ỐcSên CánhCụt CừuBông
        """);

    public static readonly string[] ViFood = Words("""
        BánhMì TràĐá TràSữa CàPhê ChèĐậu KemDừa BánhRán CơmNắm KhoaiLang BánhDẻo MứtGừng BỏngNgô
        """);

    public static readonly string[] ViGamer = Words("""
        ThợRèn ThợMộc ThợGốm ĐạiHiệp CaoThủ HiệpSĩ PhápSư CungThủ TayMơ LínhMới ĐộiTrưởng BếpTrưởng
        """);

    /// <summary>
    /// Whole remarks that stand as a name by themselves. They are the longest Vietnamese entries,
    /// so a mended one needs its length watched most.
    /// </summary>
    public static readonly string[] ViHumor = Words("""
        BuồnNgủQuá ĐóiBụngRồi NgủThêmTí TấtĐâuRồi QuênChìaKhóa ẤmNướcSôi TạiConMèo LạcMấtMũRồi DậyMuộn ĐểMaiTính ChờTíNhé XôThủngRồi
        """);

    public static readonly string[] IdCute = Words("""
        Riri Lulu Momo Piko Ciko Ucil Tutu Bimbim Bulbul Gembul Gendis Bintik
        """);

    public static readonly string[] IdNature = Words("""
        Langit Hujan Gerimis Pelangi Embun Halimun Angin Senja Fajar Ombak Guntur Purnama
        """);

    public static readonly string[] IdAnimal = Words("""
        Kucing Kelinci Panda Penguin Tupai Bebek Angsa Landak Siput Kodok Marmut Lebah
        """);

    public static readonly string[] IdFood = Words("""
        Donat Cendol Bakwan Cireng Jagung Mangga Rujak Ketupat Lumpia Roti Kerupuk Nastar
        """);

    /// <summary>
    /// PandaiBesi and TukangKayu are closed up for the same reason as the Vietnamese compounds;
    /// apart, they would make the table 14 long.
    /// </summary>
    public static readonly string[] IdGamer = Words("""
        PandaiBesi TukangKayu Jagoan Kapten Pendekar Penyihir Pemanah Juragan Pawang Petualang Pelaut Ninja
        """);

    public static readonly string[] IdHumor = Words("""
        Mager Ngantuk Kenyang LaparLagi TelatBangun LupaKunci SandalHilang UlahKucing SantaiDulu EmberBocor LimaMenitLagi SalahJalan
        """);

    /// <summary>
    /// Case differs from entry to entry and is kept, so GG stays in capitals and Zzz does not.
    /// </summary>
    public static readonly string[] EnSeaTag = Words("""
        GG Pro TV Jr Fan Club Cafe Team Zzz Duo Plus Lab
        """);
}
