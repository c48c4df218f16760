using static HammerHatch.Names.WordTable;

namespace HammerHatch.Names;

/// <summary>
/// Words of the Russian and Ukrainian names. Prefixes and tags serve both: they are spelled the same in both languages. Names are
/// picked by place: a word may be mended, but no table may ever change its length or order.
/// </summary>
internal static class CyrillicWords
{
    public static readonly string[] RuFirst = Words("""
        Аня Варя Ваня Глеб Гриша Даша Егор Женя Захар Зоя Катя Кеша Кира Лёва Лёша Лиза Люба Майя Матвей Мила Митя Нина Оля Паша
        Рита Соня Стёпа Тася Федя Яша
        """);

    public static readonly string[] RuLast = Words("""
        Бондарь Гончар Кузнец Маляр Мельник Пекарь Печник Столяр Токарь Ткач Швец Ветер Зима Иней Листопад Метель Мороз Туман
        """);

    public static readonly string[] RuWord = Words("""
        Барсук Бублик Валенок Варежка Ветерок Ёжик Енот Компот Кузнечик Молоток Напёрсток Облачко Пирожок Пряник Пуговка Самовар
        Сверчок Снегирь Сугроб Сырник Тапок Фонарик Чайник Шуруп
        """);

    public static readonly string[] RuPrefix = Words("""
        Супер Мега Турбо Ретро Нано Ультра
        """);

    public static readonly string[] UkFirst = Words("""
        Галя Гнат Данило Дарина Зоряна Катря Левко Леся Марічка Матвій Мирон Назар Одарка Оленка Орися Остап Панас Софійка Тарас
        Уляна Юрко Ярина
        """);

    public static readonly string[] UkLast = Words("""
        Бондар Гончар Коваль Кравець Мельник Пекар Столяр Ткач Вітер Зима Мороз Туман
        """);

    public static readonly string[] UkWord = Words("""
        Вареник Вітерець Глечик Горщик Ґудзик Джміль Дзвіночок Їжачок Клубочок Кошик Ліхтарик Пампушка Равлик Снігур Хмаринка
        """);

    public static readonly string[] CyrillicTag = Words("""
        про топ шоу фан бро лайф гг тв плюс клуб мен ленд бум
        """);

    public static readonly string[] RuMemeNumber = Words("""
        42 99 365 555 777 1337 100500
        """);
}
