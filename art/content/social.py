"""What people tell each other in the chat, in letters and in a guild's log. The server sends it by id, with what is filled in: <CHAT_TALK01,*PTN001*>."""
from world import from_
from writer import link, says

# Players in the world's chat; <VE1> is a creature
TALK = (
    "我的<VE1>今天又不肯洗澡。|My <VE1> refuses its bath again.",
    "有人看見一隻<VE1>嗎？牠追著蝴蝶跑了。|Has anyone seen a <VE1>? It ran after a butterfly.",
    "剛孵出一隻<VE1>，牠一直看著我！|My <VE1> has just hatched. It won't stop looking at me!",
    "<VE1>會喜歡烤蘑菇嗎？|Would a <VE1> like roast mushrooms?",
    "今晚星星好亮，連<VE1>都不肯睡。|The stars are so bright that even my <VE1> stays up.",
    "<VE1>把我的拖鞋藏起來了。|My <VE1> has hidden my slippers.",
    "我夢見自己是一隻<VE1>，真不想醒來。|I dreamt I was a <VE1>. I didn't want to wake up.",
    "下雨了！帶著<VE1>去找蛋正好。|Rain! Just right for an egg hunt with my <VE1>.",
    "誰家的<VE1>在噴水池裡游泳？|Whose <VE1> is swimming in the fountain?",
    "<VE1>學會了新技能，鄰居的柵欄沒了。|My <VE1> has a new skill. The neighbours have no fence.",
    "鐘一敲三下，<VE1>就知道該吃點心了。|When the bell strikes three, my <VE1> wants its snack.",
    "阿寶的餅乾又被<VE1>吃光了。|A <VE1> has eaten all of Bao's cookies again.",
)
# To somebody who has just written; <VE1> is his name
REPLIES = (
    "嗨，<VE1>！今天也要去找蛋嗎？|Hi, <VE1>! Off to hunt eggs today?",
    "哈哈，<VE1>說得對！|Ha, <VE1> is right!",
    "<VE1>，待會廣場見！|See you in the square, <VE1>!",
    "真的嗎，<VE1>？快說來聽聽！|Really, <VE1>? Tell us more!",
    "<VE1>，先喝杯溫牛奶吧。|Have some warm milk first, <VE1>.",
    "我也這麼想，<VE1>。|I think so, too, <VE1>.",
)
# In a guild, to somebody who has come or written
AMONG_FRIENDS = (
    "歡迎<VE1>！大廳的爐火正暖。|Welcome, <VE1>! The fire in the hall is warm.",
    "<VE1>，今晚一起挑戰世界首領嗎？|Shall we face a great boss tonight, <VE1>?",
    "<VE1>來了，人都到齊了！|<VE1> is here. Now we're complete!",
    "多虧了<VE1>，我們的排名又往前了。|Thanks to <VE1>, we've climbed in the ranking.",
)
# For everyone: who, and what or whom
NEWS = {
    "HATCH": "<VE1>孵出了<VE2>！|<VE1> has hatched a <VE2>!",
    "WISH": "泉水亮了！<VE1>遇見了<VE2>。|The spring is glowing! <VE1> has met a <VE2>.",
    "AWAKEN": "<VE1>的<VE2>覺醒到 <VE3> 星！|<VE1>'s <VE2> has awakened to <VE3> stars!",
    "TOWER": "<VE1>登上了<VE2>的頂端！|<VE1> has reached the top: <VE2>!",
    "BOSS": "<VE1>現身了！大家快來！|<VE1> is here! Everyone, come!",
    "CUP": "本季的彩虹王者是<VE1>！|This season's Rainbow Champion is <VE1>!",
}
GUILD_LOG = {
    "FOUND": "<VE1>建立了公會|<VE1> founded the guild",
    "JOIN": "<VE1>加入了公會|<VE1> joined",
    "LEAVE": "<VE1>踏上了別的旅程|<VE1> left for another journey",
    "KICK": "<VE1>被請離公會|<VE1> was asked to leave",
    "RANK": "<VE1>的新職位：<VE2>|New post for <VE1>: <VE2>",
    "NOTICE": "<VE1>寫了新公告|<VE1> wrote a new notice",
    "WEEK": "上週排名第 <VE1>，辛苦大家了！|Rank <VE1> last week. Well done, everyone!",
}

# Letters: the title, and what stands in them. Their text ids are MAIL_T1 and MAIL_C1.
HATCHERY = "4_" + from_("hatchery")
LETTERS = (
    ("歡迎來信|Welcome", "<VE1>，歡迎來到風鈴村。祝你旅途愉快！|Welcome to Windbell, <VE1>. Enjoy your journey!"),
    (
        "蛋們想認識你|The Eggs Say Hello",
        f"<VE1>，{link(HATCHERY, '孵化屋')}的蛋一直在敲，我猜是在問你什麼時候來。點心先給你，路上吃。\n——米娜"
        f"|Dear <VE1>, the eggs in {link(HATCHERY, 'the hatchery')} keep knocking. I think they're asking when you'll come. Here are some snacks for the way.\nMina",
    ),
    (
        "你的新帽子|Your New Hat",
        "我縫了一頂帽子，怎麼看都像是你的。戴上它，到廣場走走吧！\n——薇薇|I made a hat, and however I look at it, it's yours. Put it on and take a stroll in the square!\nVivi",
    ),
    (
        "歡迎加入<VE1>|Welcome to <VE1>",
        "一個人走得快，一群人走得遠。<VE1>從今天起，就是你的另一個家。\n——雷恩|Alone you go fast, together you go far. From today <VE1> is your other home.\nRein",
    ),
    (
        "<VE1>的獎勵|Reward: <VE1>",
        "你在<VE1>得到第 <VE2> 名。好好休息，下次再一起加油！\n——達可|You came in at rank <VE2>: <VE1>. Have a good rest, and on to the next one!\nDako",
    ),
    (
        "謝謝你一起來玩|Thank You for Coming",
        "<VE1>結束了，燈籠也收好了。這份紀念給你，明年見！\n——阿寶|It's over, and the lanterns are packed away: <VE1>. Here is a keepsake. See you next year!\nBao",
    ),
    (
        "背包放不下的東西|What Your Bag Couldn't Hold",
        "你的背包滿了，這些我先幫你收著。別忘了整理喔！\n——凱伊|Your bag was full, so I kept these for you. Do tidy up some day!\nKai",
    ),
    (
        "讓你久等了|Sorry for the Wait",
        "村子剛剛整修了一會兒。謝謝你的耐心，一點心意請收下。\n——索倫|The village was closed for repairs. Thank you for your patience, and please accept this.\nSolan",
    ),
    (
        "彩虹島的明信片|A Card from Rainbow Island",
        "今天又出彩虹了！帶上你最強的幻獸，船在碼頭等你。\n——巴洛|Another rainbow today! Bring your strongest creatures. The boat is waiting.\nBarlo",
    ),
)


def write():
    for prefix, lines in (("CHAT_TALK", TALK), ("CHAT_REPLY", REPLIES), ("CHAT_GUILD", AMONG_FRIENDS)):
        says(prefix, dict(enumerate(lines, 1)), 2)
    says("NEWS_", NEWS)
    says("GUILD_LOG_", GUILD_LOG)
    for number, (title, text) in enumerate(LETTERS, 1):
        says("MAIL_", {f"T{number}": title, f"C{number}": text})
