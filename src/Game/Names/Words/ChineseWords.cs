/*
 * Holds the word tables that ChineseScript sorts into its two instances, along with a few that
 * belong to neither. Words turns each text block into an array; blanks and line breaks part the
 * entries, so an entry cannot contain a space, and where a line wraps has no meaning. Tables of
 * the same kind carry the same name behind Cn or Tw. Their entries are independent, so a change to
 * one script has to be made in the other by hand, if it is wanted there at all.
 */
using static HammerHatch.Names.WordTable;

namespace HammerHatch.Names;

/// <summary>
/// Words of the Chinese names: for simplified letters, for traditional ones, and a few English ones for both. The two were written
/// apart, not converted: mainland and Taiwan tell different jokes. Names are picked by place: a word may be mended, but no table
/// may ever change its length or order.
/// </summary>
internal static class ChineseWords
{
    /// <summary>
    /// Some entries, such as 谷雨, 白露 and 霜降, are solar terms of the calendar as well as weather.
    /// </summary>
    public static readonly string[] CnNature = Words("""
        晚风 晴空 细雨 初雪 微风 薄雾 朝露 晨曦 彩虹 春雷 流云 星河 月光 溪流 松涛 落叶 青苔 稻浪 炊烟 暖阳 晚霞 竹影 麦田 谷雨 白露
        小满 霜降 雨滴 云朵 春芽
        """);

    public static readonly string[] CnCute = Words("""
        圆圆 糯糯 绵绵 软软 呼呼 咕咕 嘟嘟 果果 泡泡 蹦蹦 叮叮 咚咚 豆豆 朵朵 悠悠 慢慢
        """);

    public static readonly string[] CnAnimal = Words("""
        橘猫 柴犬 企鹅 海獭 刺猬 松鼠 蜜蜂 树懒 熊猫 鲸鱼 海豚 小鹿 白鹅 鸽子 喜鹊 蜗牛 河狸 水豚 海豹 仓鼠
        """);

    public static readonly string[] CnFood = Words("""
        汤圆 饺子 馄饨 烧饼 豆花 年糕 糍粑 花卷 栗子 芋圆 橘子 柚子 南瓜 煎饼 糖葫芦 粽子 月饼 桂花糕 布丁 锅巴
        """);

    /// <summary>
    /// Entries are four letters long, like the set phrases they stand among: 飞檐走壁 is a real one,
    /// while 轻功收衣 uses the art of weightless leaping to fetch the washing.
    /// </summary>
    public static readonly string[] CnWuxiaFull = Words("""
        踏雪寻梅 仗剑天涯 御风而行 煮茶论剑 雪夜打铁 内力煮茶 飞檐走壁 轻功收衣 剑气切瓜 闭关补觉 以柔克刚 拳打棉花 江湖路远
        """);

    public static readonly string[] CnWuxiaWord = Words("""
        大侠 少侠 掌门 掌柜 剑客 刀客 书生 渔翁 铁匠 樵夫 郎中 镖师 捕快 琴师 船夫 店小二
        """);

    /// <summary>
    /// Invented halls, peaks and schools. They end in a word for a place or sect, so a trade can
    /// follow directly: 听雨楼 and 掌柜 give the keeper of the Rain-Listening Tower.
    /// </summary>
    public static readonly string[] CnWuxiaPlace = Words("""
        听雨楼 磨剑坊 打铁山 茶壶峰 炊烟谷 晚风阁 竹篮派 落霞渡
        """);

    /// <summary>
    /// Complete as they stand, so unlike the topics and roles below they need no second word. A
    /// replacement has to make sense alone.
    /// </summary>
    public static readonly string[] CnHumorFull = Words("""
        再睡五分钟 闹钟说了不算 被子不让我走 今天也没早起 数羊数到饿 梦里正在上菜 哈欠会传染 枕头是我老师 月亮请假了 彩虹在加班
        今晚月亮值班 太阳还没起床 雪人怕热 晾衣服必下雨 预报说没雨的 雷声大胆子小 风筝挂树上了 被风吹来的 云朵搬运工 雨天不出摊
        水桶又漏了 茶壶有脾气 板凳先坐下了 扫帚不会飞 冰箱在哼歌 梯子少一格 螺丝多出三颗 钉子歪了一点 说明书在哪 能用就别修
        修好又坏了 胶带能修一切 袜子只剩一只 拿着钥匙找钥匙 眼镜在头顶上 地图拿反了 坐过站了 排队排错了 公交等等我 铁匠铺学徒
        差点学会做饭 粥又煮糊了 盐放多了别怪我 面里多加根葱 豆腐切不齐 刚出锅别碰我 不急先喝口汤 洋葱先哭了 饺子露馅了 汤圆不想下锅
        烧饼掉芝麻 西瓜中间那勺 最后一块归我 减肥明天开始 肚子先发言 吃饱了才困 白菜有点紧张 土豆正在站岗 萝卜已就位 猫说它没吃饭
        鸽子今天准时 蜗牛快递员 树懒催我快点 蚂蚁搬我家 大鹅见我绕路 青蛙跳错池塘 毛衣织成围巾 手套只织了一只 奶奶织的帽子
        外婆的小板凳 爷爷的收音机 隔壁锅铲响了 妈妈喊我吃饭 我去收衣服了 出门打酱油 瓜子准备好了 输了请我喝汤 赢了也想睡
        慢慢来比较快 烦恼暂停营业 快乐不用排队 普通但好用 怕高的风筝 怕水的水桶 晕船的小船 迷路的指南针 失眠的闹钟 有礼貌的扫帚
        不倒翁倒了 算盘打错了 作业被鹅叼走
        """);

    public static readonly string[] CnHumorTopic = Words("""
        午睡 发呆 赖床 摸鱼 晒太阳 数星星 听雨 泡茶 散步 嗑瓜子 剥橘子 叠纸船 修水桶 打哈欠 伸懒腰 喂猫 找袜子 找钥匙 晾被子 翻冰箱
        看月亮 煮面条 等公交 逛菜场
        """);

    public static readonly string[] CnHumorRole = Words("""
        课代表 冠军 专家 教练 爱好者 种子选手 协会会长 实习生 十级学者 传承人 总教头 博士后
        """);

    /// <summary>
    /// Entries end in 着, "while doing", and are unfinished without a thing after them; a mended
    /// verb has to keep that ending.
    /// </summary>
    public static readonly string[] CnAbsurdVerb = Words("""
        骑着 扛着 抱着 推着 牵着 背着 顶着 拎着
        """);

    public static readonly string[] CnAbsurdThing = Words("""
        水桶 茶壶 冰箱 板凳 扫帚 浴缸 枕头 闹钟 梯子 风箱 铁锅 沙发 灯笼 棉被
        """);

    public static readonly string[] CnAbsurdGoal = Words("""
        去上班 去旅行 看日出 逛菜场 闯江湖 赶火车 去面试 买豆腐 追晚霞 去春游 学游泳 下江南
        """);

    /// <summary>
    /// Two kinds share the table: 我是, 叫我 and 不是 open a sentence, while the four in 的 describe
    /// whoever comes next. Both need a word behind them.
    /// </summary>
    public static readonly string[] CnSocialPrefix = Words("""
        我是 叫我 不是 路过的 迷路的 隔壁的 爱笑的
        """);

    public static readonly string[] CnSocialSuffix = Words("""
        同学 师傅 本人 学徒 二号 君 呀 酱
        """);

    public static readonly string[] CnInfluencerPrefix = Words("""
        野生 宝藏 硬核 慢半拍 三分钟 深夜 周末 街角 山里 村口 退休 兼职
        """);

    public static readonly string[] CnInfluencerCore = Words("""
        木匠 铁匠 裁缝 花匠 修表匠 补锅匠 养蜂人 陶艺师 面点师 竹编师 钓鱼佬 点灯人
        """);

    /// <summary>
    /// Entries have to follow a noun: 的一天, "a day of", cannot begin a name, and 营业中 or 开张了 say
    /// something about the word before them.
    /// </summary>
    public static readonly string[] CnInfluencerSuffix = Words("""
        日记 手记 小课堂 工作室 杂货铺 碎碎念 小剧场 营业中 不打烊 在路上 的一天 开张了
        """);

    public static readonly string[] CnPrefix = Words("""
        小 淡定 快乐 迷你 呆萌 勤快 认真 慢热
        """);

    /// <summary>
    /// Real places, unlike those of CnWuxiaPlace, and several are known for a craft, as 景德镇 is for
    /// porcelain and 潍坊 for kites.
    /// </summary>
    public static readonly string[] CnPlace = Words("""
        景德镇 宜兴 潍坊 自贡 苏州 扬州 绍兴 徽州 湖州 宣城 泉州 平遥 大理 桂林 洛阳 哈尔滨 海宁 安溪 杭州 醴陵
        """);

    /// <summary>
    /// Mock stars made of a homely thing or craft and a title or family word: 茶壶歌王 is the teapot
    /// king of song.
    /// </summary>
    public static readonly string[] CnCeleb = Words("""
        茶壶歌王 汤圆公主 板凳影帝 扫帚诗人 算盘小王子 水桶鼓王 风筝六爷 补锅四叔 糖画大叔 剪纸七姨 泥人八哥 竹篮阿婆 灯笼五伯
        磨刀老铁 馄饨队长 铜锣老七 木梳大姐 豆花先生 雨靴舞王 栗子姑姑
        """);

    /// <summary>
    /// Words written alike in both scripts, such as 青苔, occur in CnNature too, but as separate
    /// entries: mending one leaves the other.
    /// </summary>
    public static readonly string[] TwNature = Words("""
        晨霧 夕照 海風 山嵐 星空 月色 梅雨 春雨 露珠 浪花 稻穗 螢火 溪水 青苔 暖陽 雲海 落葉 桐花 芒草 竹林 北風 雷雨 初霜 楓紅 潮聲
        湖光 晚霞 細雪 松濤 彩雲
        """);

    public static readonly string[] TwCute = Words("""
        軟軟 圓圓 啾啾 嘟嘟 胖胖 綿綿 叮叮 咚咚 皮皮 糖糖 點點 蹦蹦 懶懶 捲捲 嗡嗡 咩咩
        """);

    /// <summary>
    /// Uses Taiwan's animals and its words for them: 石虎 is the local leopard cat, and a koala is
    /// 無尾熊.
    /// </summary>
    public static readonly string[] TwAnimal = Words("""
        花貓 柴犬 水獺 山羌 石虎 穿山甲 梅花鹿 貓頭鷹 倉鼠 水豚 企鵝 無尾熊 樹懶 海豹 浣熊 土撥鼠 綿羊 兔子 蝸牛 鯨魚
        """);

    public static readonly string[] TwFood = Words("""
        麻糬 仙草 愛玉 豆花 芋圓 地瓜球 蔥油餅 車輪餅 飯糰 湯圓 碗粿 蛋捲 鬆餅 泡芙 布丁 冬瓜茶 太陽餅 花生糖 米苔目 蓮霧
        """);

    /// <summary>
    /// Several entries twist a known phrase: 金盆洗碗 washes dishes in the golden basin where a
    /// retiring fighter would wash his hands, and 聞雞賴床 stays in bed at cockcrow instead of rising
    /// to practise.
    /// </summary>
    public static readonly string[] TwWuxiaFull = Words("""
        夜觀星象 掌風熄燈 輕功送餐 笑看江湖 隱居山林 一掌拍蚊 金盆洗碗 鐵鍋護體 聞雞賴床 劍氣開罐 快意江湖 雲遊四海 踏浪而來
        """);

    public static readonly string[] TwWuxiaWord = Words("""
        俠客 劍俠 刀客 鏢頭 鐵匠 藥師 掌櫃 說書人 茶博士 更夫 船老大 廚娘 小師弟 大師姐 獨行俠 樂師
        """);

    public static readonly string[] TwWuxiaPlace = Words("""
        聽濤閣 觀雲峰 鐵鍋門 麻糬幫 茶香嶺 落雨坪 竹影莊 銅鈴寨
        """);

    /// <summary>
    /// Many jokes rest on daily life in Taiwan, such as running after the garbage truck or missing
    /// the receipt lottery by one number, so a word-for-word version of a mainland joke would not
    /// fit in.
    /// </summary>
    public static readonly string[] TwHumorFull = Words("""
        垃圾車等等我 發票又差一號 機車發不動 雨衣穿反了 便當忘了筷子 巷口賣豆花的 去冰半糖謝謝 珍珠卡在吸管 阿嬤說多吃點
        電風扇在搖頭 颱風天泡麵 午後必有雷陣雨 棉被剛曬好 鐵門拉一半 鐵鎚借我一下 水壺在唱歌 水桶離家出走 掃把不想上班 拖鞋左右不合
        螺絲鎖太緊 木工課睡著了 陶土捏成這樣 貓纏在毛線裡 貓叫我起床 狗帶我散步 鵝在後面追 水豚在泡湯 蝸牛搭捷運 企鵝怕冷 麻糬黏住嘴
        火鍋拒絕芋頭 香菜多一點 粽子吃哪一派 蔥油餅加蛋 地瓜球剛起鍋 雞排不要切 湯匙掉進湯裡 消夜當早餐 減肥下週開始 餅乾碎一地
        我媽以為我醒了 鬧鐘響過三次 賴床到中午 週一先不要 星期五快到了 鑰匙在冰箱裡 手機在沙發縫 遙控器離家了 襪子湊不成對
        外套多一顆扣子 路痴帶路中 公車剛開走 搭錯邊的捷運 每次都遇紅燈 夜市裡迷路 套圈圈套到腳 娃娃機夾空氣 撈金魚撈到水 風箏自己飛
        雲借我躺一下 月亮跟著我走 彩虹忘了上色 下雨就想泡茶 天上在打鼓 露水比我早起 雪人沒來過平地 海風有點鹹 山上訊號一格
        唱歌都在忘詞 輸了再來一碗 贏了請大家吃冰 隊友去收衣服 我先去倒垃圾 新手但很有禮貌 認真地放空 努力但想睡 懶得想名字
        名字借我用一下 不小心按到開始 小聲的大鼓 害羞的銅鑼 健忘的日曆 暈車的輪子 迷糊的算盤 念舊的鐵罐 睡過頭的公雞 剛睡醒的枕頭
        會害怕的雷 愛面子的鏡子 沒氣的氣球 開不了的罐頭
        """);

    public static readonly string[] TwHumorTopic = Words("""
        賴床 放空 追垃圾車 對發票 曬棉被 等公車 煮泡麵 逛夜市 吃消夜 挖布丁 澆花 餵魚 逗貓 遛狗 泡溫泉 剝花生 釘椅子 捏陶 打毛線
        聽雨 睡午覺 找遙控器 看雲 疊積木
        """);

    public static readonly string[] TwHumorRole = Words("""
        達人 國手 高手 小隊長 社社長 後援會長 見習生 專業戶 研究員 地下冠軍 榮譽會員 小天才
        """);

    /// <summary>
    /// As with the simplified verbs, the ending, here 著, calls for a thing to follow.
    /// </summary>
    public static readonly string[] TwAbsurdVerb = Words("""
        帶著 推著 揹著 騎著 拖著 舉著 陪著 夾著
        """);

    public static readonly string[] TwAbsurdThing = Words("""
        電鍋 水桶 茶壺 拖把 紙箱 板凳 電風扇 安全帽 榴槤 鐵鎚 雨鞋 棉被 盆栽 鋼琴
        """);

    public static readonly string[] TwAbsurdGoal = Words("""
        去環島 趕高鐵 去賞鳥 去爬山 考駕照 去露營 追公車 看流星 去相親 開演唱會 找工作 跑馬拉松
        """);

    public static readonly string[] TwSocialPrefix = Words("""
        我叫 這位 巷口的 樓下的 想睡的 剛下班的 戴帽子的
        """);

    public static readonly string[] TwSocialSuffix = Words("""
        小編 老師 店長 醬 喔 啦 本尊 夥伴
        """);

    public static readonly string[] TwInfluencerPrefix = Words("""
        斜槓 資深 業餘 半夜 低調 返鄉 頂樓 海邊 車庫 慢吞吞 話多 迷糊
        """);

    public static readonly string[] TwInfluencerCore = Words("""
        木工 裁縫 鎖匠 修鞋匠 陶藝家 甜點師 茶農 蜂農 漁夫 氣象迷 豆花伯 造紙師
        """);

    /// <summary>
    /// Mixes nouns such as 頻道 with endings such as 來了 and 下班了, which turn the words before them
    /// into a small sentence.
    /// </summary>
    public static readonly string[] TwInfluencerSuffix = Words("""
        日常 頻道 廚房 開箱 請客 出沒中 研究室 小天地 來了 說故事 下班了 放暑假
        """);

    public static readonly string[] TwPrefix = Words("""
        小 迷你 愛睏 悠哉 害羞 貪吃 勤勞 溫吞
        """);

    /// <summary>
    /// Each word starts with a capital, which still shows where it begins when it is written
    /// together with others.
    /// </summary>
    public static readonly string[] EnWord = Words("""
        Sunny Lucky Happy Cloudy Rainy Snowy Breezy Sleepy Lazy Honey Cookie Bunny Daisy Maple Star Moon
        """);
}
