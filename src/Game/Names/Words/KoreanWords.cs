/*
 * Splits literal text at white space into the parts and the ready-made jokes of Korean names. Some
 * tables are meant to be paired, such as KoAdj with KoAnimal or KoHumorTopic with KoHumorRole,
 * while KoHumorFull and KoParody hold whole phrases. The two words of a pair are picked from
 * tables of different lengths, so each needs a place within its own table.
 */
using static HammerHatch.Names.WordTable;

namespace HammerHatch.Names;

/// <summary>
/// Words of the Korean names. Adjectives stand before nouns, foods beside animals. Names are picked by place: a word may be mended,
/// but no table may ever change its length or order.
/// </summary>
internal static class KoreanWords
{
    public static readonly string[] KoCute = Words("""
        몽실이 몽글이 동글이 포동이 토실이 뽀송이 보들이 복실이 살랑이 소복이 생글이 초롱이 꼬물이 데굴이 꾸벅이 깜빡이 나풀이
        조물이 도담이 아롱이 다롱이 솜이 콩이 송이 별이 봄이 밤톨이 방울이 솔방울 단추 솜뭉치 솜사탕 조약돌 털장갑 꽃신 콧노래
        실뭉치 복주머니 새싹이 또박이
        """);

    public static readonly string[] KoNature = Words("""
        구름 바람 햇살 노을 이슬 별빛 봄비 소나기 가랑비 첫눈 함박눈 눈송이 서리 안개 무지개 천둥 산들바람 시냇물 단풍 솔잎 들꽃
        민들레 호수 언덕 파도 보름달 초승달 아지랑이 은하수 이끼
        """);

    /// <summary>
    /// Each entry is in the form that stands before a noun, so it needs no ending added: 졸린 and 고양이
    /// give 졸린고양이. A dictionary form such as 졸리다 would not fit.
    /// </summary>
    public static readonly string[] KoAdj = Words("""
        졸린 느긋한 포근한 따뜻한 씩씩한 부지런한 수줍은 엉뚱한 배고픈 배부른 신난 용감한 다정한 동그란 조그만 커다란 심심한 궁금한
        낮잠자는 노래하는 춤추는 길잃은 멍때리는 반짝이는 폭신한 잘웃는
        """);

    public static readonly string[] KoAnimal = Words("""
        고양이 강아지 토끼 다람쥐 수달 고슴도치 펭귄 판다 거북이 달팽이 오리 거위 병아리 참새 두루미 까치 물범 돌고래 비버 꽃사슴
        염소 당나귀 두더지 나무늘보 꿀벌 카피바라
        """);

    public static readonly string[] KoFood = Words("""
        호떡 붕어빵 찐빵 크림빵 단팥빵 소금빵 떡볶이 김밥 주먹밥 군밤 고구마 옥수수 단호박 감귤 딸기 복숭아 푸딩 쿠키 도넛 와플
        인절미 송편 꿀떡 약과 찰떡 팥빙수 달고나 뻥튀기 누룽지 식혜
        """);

    /// <summary>
    /// Two syllables said twice, so each entry takes four characters before anything is added.
    /// </summary>
    public static readonly string[] KoRepeat = Words("""
        말랑말랑 폭신폭신 뒹굴뒹굴 살랑살랑 몽글몽글 반짝반짝 꾸벅꾸벅 아장아장 방긋방긋 보들보들 오물오물 도란도란 뚝딱뚝딱
        쓱싹쓱싹
        """);

    public static readonly string[] KoGamerWord = Words("""
        대장장이 모험가 궁수 마법사 기사 탐험가 길잡이 요리사 연금술사 음유시인 나무꾼 정원사 항해사 목수 수리공 장인 용사 검객 고수
        챔피언 대장 파수꾼 광부 낚시꾼 발명가 등대지기
        """);

    public static readonly string[] KoGamerAdj = Words("""
        전설의 무적의 불굴의 재야의 뜻밖의 돌아온 떠돌이 만렙 번개 강철 황금 폭풍 최강 느림보
        """);

    /// <summary>
    /// Whole sentences written without their usual spaces, because Words would cut at each one: 밥
    /// 먹고 또 배고파 would become four entries and shift those behind it by three places.
    /// </summary>
    public static readonly string[] KoHumorFull = Words("""
        이불이날안놔줘 양말한짝어디갔지 라면물조절실패 밥먹고또배고파 오분만더잘게요 알람은들었어요 냉장고문연이유 다이어트는내일
        안경쓰고안경찾기 엄마밥이최고 비오면파전 우산두고왔네 눈사람은추워요 고양이가시켰어요 거위한테쫓기는중 주전자가화났어요
        양동이가도망갔다 망치어디뒀더라 나사하나남았는데 설명서안읽는편 버스방금떠났다 내릴역지나쳤다 길치의지름길 느려도도착함
        귤한상자순삭 붕어빵은머리부터 부먹찍먹다환영 하품하다눈물 구름이부러워 바람이범인 햇볕에널린빨래 이겨도배고프다
        져도간식은먹자 할머니손은크다 김칫국먼저한입 커피는세잔째 장갑한짝수집가 오늘도무사히 생각하다잠듦 계획은있었어요 국자든용사
        냄비뚜껑방패
        """);

    public static readonly string[] KoParody = Words("""
        티끌모아티끌 고생끝에낮잠 시작이반찬 천리길도한숨부터 등잔밑이따뜻하다 공든탑도쉬어간다 누워서떡흘리기 식은죽남기기
        콩심은데콩나물 급할수록돌아눕기 병주고간식주고 빈수레가신난다 돌다리두드리다지각 우물안낮잠왕 바늘도둑의바느질
        말한마디로간식값 하늘이무너져도꿀잠 콩쥐팥빙수 토끼와거북목 선녀와나무늘보 브레멘낮잠대 장화벗은고양이 미운아기붕어빵
        빨간망토거위 잠자는숲속의곰
        """);

    /// <summary>
    /// Bare nouns, so that a role can follow directly: 낮잠 and 전문가 give 낮잠전문가, five characters, and
    /// 멍때리기 with 국가대표 gives eight.
    /// </summary>
    public static readonly string[] KoHumorTopic = Words("""
        낮잠 늦잠 간식 야식 산책 수다 빨래 설거지 하품 기지개 멍때리기 귤까기 이불정리 양말찾기 길찾기 알람끄기 구름구경 뜨개질
        못박기 방청소
        """);

    public static readonly string[] KoHumorRole = Words("""
        전문가 장인 박사 협회장 챔피언 꿈나무 국가대표 수습생 애호가 달인 담당 반장 9단 홍보대사
        """);

    public static readonly string[] KoPrefix = Words("""
        꼬마 아기 초보 동네 옆집 시골 말랑 반짝 새벽 주말 골목 우리집 미니
        """);

    public static readonly string[] KoEnTag = Words("""
        GG TV OK Hi Go Yo Jr Pro Mini Club Team Lab Day Zzz Cafe
        """);
}
