"""What the item, archive and special-voice shops sell, with its rewards and banners."""
import pathlib
from datetime import timedelta

from events import CALENDAR, ROUND, ROUND_DAYS, date, event_of, period
from output import Mistake, place_having
from phonograph import shop_voice
from special_voices import OPENING, SERIES
from world import Item

ITEM, CARD, BACKGROUND, TITLE, VOICE, MUSIC, ILLUSTRATION, SPECIAL_VOICE = 1, 2, 7, 8, 9, 10, 11, 12
ID_COLUMN = {ITEM: "item_id", CARD: "card_id", BACKGROUND: "background_id", TITLE: "title_id", MUSIC: "bgm_id",
             VOICE: "phonograph_id", ILLUSTRATION: "special_illust_id", SPECIAL_VOICE: "special_voice_id"}
SUGARS = [10, 11, 12, 13, 14]
ALWAYS = (None, None)
# A product's reward group is its id in a range of its kind.
SETS, ARCHIVE_SETS, SPECIAL_VOICES = 400_000, 500_000, 600_000
# In the calendar of events: the star festival's turn, the half of a round in which a troupe visits, and a whole round.
FESTIVAL = period([event_of(113)])
TROUPE = period(CALENDAR[len(CALENDAR) // 2:])
WHOLE_ROUND = period(CALENDAR)


def item(id, count=1):
    return ITEM, id, count


# id, name, short text, rewards, price, purchases allowed; by shop, with its tab, currencies and period
SHOPS = {
    (1, 1, (Item.en,), ALWAYS): [
        (1, "船長のミルクティー", "TPを50%回復する", [item(5)], 2000, 5),
        (2, "結晶パウダー 5個", "カードの経験値が500増える", [item(305, 5)], 1000, None),
        (4, "はじめての育成セット", "パンとお守りの詰め合わせ", [item(101, 3), item(107), item(201, 2)], 3000, 3),
        (5, "はっかのあめ", "MPを1回復する", [item(9)], 1500, 10),
        (6, "早まわしの砂時計", "アイテム合成をすぐに終わらせる", [item(25)], 2000, 10)],
    (2, 5, (Item.stones,), ALWAYS): [
        (3, "さくらんぼのケーキ", "MPを2回復する", [item(8)], 5, None),
        (15, "長夜の雫", "魔法使いを10回理解できる", [item(22)], 30, None),
        (11, "10000エン", "強化やショップで使える", [item(Item.en, 10000)], 10, None),
        (12, "イベスト開放キー 3個", "イベントストーリーを開放する", [item(Item.key, 3)], 15, 10),
        (16, "ボイス開放チケット 3枚", "蓄声機のボイスを開放できる", [item(Item.voice_ticket, 3)], 10, 10),
        (14, "思い出のドロップ 10個", "思い出の品と交換できる", [item(Item.memories, 10)], 10, None),
        (13, "ひみつの花園", "ホームの背景に設定できる", [(BACKGROUND, 4, 1)], 50, 1)],
    (3, 2, tuple(SUGARS), ALWAYS): [
        (21, "結晶のかけら", "カードの経験値が500増える", [item(306)], 5, 20),
        (22, "成長ポイント 100", "覚醒キャラの成長に使える", [item(17, 100)], 10, None)],
    (3, 2, (11,), ALWAYS): [(23, "北の小びん", "北のカードの経験値が増える", [item(312)], 8, 5)],
    (4, 0, (Item.drops,), ALWAYS): [
        (31, "青い汽船の招待状", "青の招待状ガチャを1回引ける", [item(18)], 10, 5),
        (32, "金の星書", "SR以下の上限を解放する", [item(309)], 40, 2),
        (33, "SRカード ミオリ", "育成カードを1枚獲得する", [(CARD, 22, 1)], 60, 1),
        (34, "風鈴の通り道", "ホームに飾れるイラスト", [(ILLUSTRATION, 2, 1)], 80, 1)],
    (5, 0, (Item.en,), ALWAYS): [
        (41, "旅立ちの応援セット", "回復と強化の詰め合わせ", [item(5, 3), item(306, 5)], 500, 1),
        (42, "金の汽船の招待状", "金の招待状ガチャを10回引ける", [item(20)], 20000, 1),
        (43, "称号「港の顔なじみ」", "プロフィールで設定できる称号", [(TITLE, 9, 1)], 30000, 1)],
    (9, 0, (Item.stones,), ALWAYS): [
        (id, name, "ホームのBGMに設定できる", [(MUSIC, music, 1)], 20, 1)
        for id, music, name in [(53, 3, "雪あかり"), (54, 4, "風鈴の小道"), (55, 5, "まわる遊園地"), (56, 6, "果樹園の風")]],
    (1000, 7, (Item.voice_ticket,), ALWAYS): [
        (id, f"{name}のここだけの言葉", f"聴くには{name}のカードが必要", [(VOICE, shop_voice(chara), 1)], 3, 1)
        for id, chara, name in [(71, 1, "ミオリ"), (72, 2, "ネンネ"), (77, 7, "ハルド")]],
    (0, 3, (Item.event_ticket,), FESTIVAL): [
        (60, "星降る舞台", "ホームに飾れるイラスト", [(ILLUSTRATION, 3, 1)], 300, 1),
        (59, "称号「流れ星を見た人」", "プロフィールで設定できる称号", [(TITLE, 12, 1)], 100, 1),
        (61, "青い汽船の招待状", "青の招待状ガチャを1回引ける", [item(18)], 100, 3),
        (62, "夜市のおみやげ", "パンと結晶の詰め合わせ", [item(101, 2), item(306, 3)], 40, 5),
        (63, "5000エン", "強化やショップで使える", [item(Item.en, 5000)], 40, 5),
        (64, "マナのかけら 5個", "マナ石の代わりにガチャに使える", [item(24, 5)], 60, 5),
        (66, "嵐よびの香", "イベントのスポットで厄災が現れやすくなる", [item(19)], 30, 5),
        (68, "厄災の呼び鈴", "イベントのスポットで厄災がかならず現れる", [item(29)], 60, 3),
        (69, "季節の大嵐の香", "イベントのスポットで超級の厄災が現れやすくなる", [item(27)], 50, 3)],
    (7, 0, (Item.en,), TROUPE): [
        (65, "旅の一座のケーキ", "MPを2回復する", [item(8)], 2500, 3),
        (70, "渡り鳥の羽", "MPを3回復する", [item(7)], 3500, 3),
        (94, "一座のお弁当かご", "お弁当とお守りの詰め合わせ", [item(111), item(107, 2)], 4000, 2),
        (95, "舞台裏の早まわし砂時計", "アイテム合成をすぐに終わらせる", [item(25)], 1800, 5)],
    (11, 0, (Item.en,), WHOLE_ROUND): [
        (67, "大きな結晶", "カードの経験値が2000増える", [item(307)], 4000, 5),
        (96, "成長ポイント 100", "覚醒キャラの成長に使える", [item(17, 100)], 3000, 5),
        (97, "銀の星書", "R以下の上限を解放する", [item(310)], 6000, 2),
        (98, "金の護符", "厄災との戦いを助ける", [item(207)], 2500, 3),
        (99, "五色の実のかご", "能力の上限を上げる実の詰め合わせ", [item(id) for id in (401, 402, 403, 404, 405)], 12000, 1)],
    (10000, 4, (Item.stones,), ALWAYS): [
        (91, "SRカード ネンネ", "育成カードを1枚獲得する", [(CARD, 23, 1)], 30, 1),
        (92, "星の贈りものセット", "招待状と星書の詰め合わせ", [item(18, 2), item(310)], 20, 2),
        (93, "灯台守のランタン", "TPを100%回復する", [item(4)], 8, 5)],
}
# What the big picture says of goods that aren't a single item, which has a description of its own. By the id.
WORDS = {4: "寮母さんが、出発の朝に包んでくれました。", 13: "招かれた人だけが入れる、小さな庭です。", 33: "港でお茶をいれて、待っています。",
         34: "風が通るたび、短冊がいっせいに振りかえります。", 41: "「無理は禁物」と、短い手紙が入っています。", 43: "名乗るだけで、港の人が手をふってくれます。",
         53: "雪の夜、遠くの窓から聞こえてくる曲です。", 54: "川べりを歩く足音に、風鈴が合わせます。", 55: "回転木馬が、もう一周したがる曲です。",
         56: "摘みたての果物を、かごで揺らすような曲です。", 59: "願いごとは、まだだれにも話していません。",
         60: "幕が上がると、客席にも星がふりはじめます。",
         94: "包み紙のすみで、人形がおじぎをしています。", 99: "五つの国の果樹園から、勝者への贈りものです。",
         62: "星まつりの屋台から、できたてが届きました。", 91: "本棚のかげから、そっと栞を差し出します。", 92: "夜空から、リボンをかけて落ちてきました。"}
VOICE_WORDS = "蓄声機のふたをあけて、耳をすませてください。"
# shop, card, colour, the two lines of its picture; from the top of the list
BANNERS = [(5, 45, "#3aa58c", "旅のはじめに", "初心者ショップ"), (1, 46, "#d8962c", "エンでお買いもの", "エンショップ"),
           (2, 51, "#4f86d8", "夜空の結晶で", "マナ石交換所"), (3, 53, "#ee5f8f", "五つの国の甘いもの", "シュガーショップ"),
           (4, 63, "#6c68c8", "星のしずくで", "しずく交換所"), (9, 56, "#c868b8", "ホームに音楽を", "BGMショップ"),
           (8, 50, "#8a6a4c", "あの日の物語を", "思い出のドロップ"), (10, 58, "#d0604a", "あなただけに語る", "スペシャルボイス"),
           (6, 43, "#b8324a", "蓄声機で聴こう", "ボイスパック"), (1000, 49, "#4f86c0", "ここだけの", "限定ボイス"),
           (0, 50, "#6c68c8", "星まつりの夜市", "イベントショップ"), (7, 60, "#3aa58c", "旅の一座と", "コラボショップ"),
           (11, 57, "#d8962c", "訓練のごほうびに", "ウィナーショップ")]
# chapter: the card and colour of its banner
ARCHIVES = {1: (43, "#5b5fc0"), 2: (47, "#4f86c0")}
# name, card, colour, period of its sale, and for each speaker their trial
class Goods:
    def __init__(self):
        self.rewards, self.pictures = [], []

    def group(self, id, rewards):
        self.rewards += [{"group_id": id, "type": type, ID_COLUMN[type]: thing, "count": count}
                         for type, thing, count in rewards]
        return id

    def banner(self, name, card, colour, above, below):
        self.pictures.append(f"{name},640,180,shop_banner card={card} c={colour} above={above} below={below} round=16")
        return name

    def parcel(self, name, colour, mark):
        self.pictures.append(f"{name},120,120,item thing=parcel c={colour} mark={mark}")
        return name


def words_of(id, rewards, items):
    type, thing, *_ = rewards[0]
    if type == VOICE:
        return VOICE_WORDS
    words = WORDS.get(id) or (items.get(thing) if type == ITEM else None)
    if words is None:
        fault = f"there is no item {thing}" if type == ITEM else f"WORDS needs a text for {id}"
        raise Mistake(f"{place_having(f'({id}, ', [pathlib.Path(__file__)])}: {fault}")
    return words


def item_shops(out, goods):
    sets, items = [], {int(row["id"]): row["description"] for row in out.typed_rows(4)}
    for (shop, tab, currencies, (start, end)), rows in SHOPS.items():
        for id, name, text, rewards, price, limit in rows:
            if len(rewards) > 1:
                goods.parcel(f"item_shop_set_icon_{id}", ["#f08ca8", "#6cc4a0", "#7ca8e8"][id % 3], "star")
            sets.append({"id": id, "tab": tab, "reward_group_id": goods.group(SETS + id, rewards),
                         "cost_items": currencies, "price": price, "name": name, "mini_description": text,
                         "description": f"{words_of(id, rewards, items)}\n{text}", "limit": limit,
                         "start_time": start, "end_time": end, "shop_id": shop})
    out.sheet("046_item_shop_sets", "id enabled tab reward_group_id cost_items price name mini_description description "
              "limit start_time end_time unused shop_id", sets)
    renewal_of_winners_goods = {"id": 3, "date": date(ROUND + timedelta(days=ROUND_DAYS))}
    out.sheet("222_dates_of_shops", "id enabled date", [renewal_of_winners_goods])
    banners = [{"id": shop, "no": no, "thumb": goods.banner(f"item_shop_banner_{shop}", *look), "special_shop": 0,
                "days_left_color": "#ffe9a8"} for no, (shop, *look) in enumerate(BANNERS, 1)]
    out.sheet("075_shop_banners", "id enabled no thumb special_shop days_left_color multiple_event_id",
              banners + [{"id": 10000, "no": 99, "special_shop": 1}])


def archive_shops(out, goods):
    shops, items = [], []
    for chapter in out.typed_rows(23):
        id, title = int(chapter["id"]), chapter["title"]
        if id not in ARCHIVES:
            continue
        shops.append({"id": id, "event_id": chapter["event_id"], "start_time": OPENING, "order": id,
                      "thumbnail": goods.banner(f"archive_shop_banner_{id}", *ARCHIVES[id], "イベントアーカイブ", title)})
        common = {"shop_id": id, "consume_item_id": Item.memories, "limit": 1, "event_id": chapter["event_id"]}
        items.append(common | {"id": 100 * id, "price": 0, "name": f"{title} 全話", "chapter_id": id,
                               "mini_description": "未開放のお話をまとめて開放",
                               "description": "まだ開放していないお話を\nすべて読めるようになります。"})
        items += [common | {"id": 100 * id + int(story["no"]), "price": 5, "name": f"{title} 第{story['no']}話",
                            "mini_description": story["title"], "chapter_id": id, "story_id": story["id"],
                            "description": f"「{story['title']}」を\n読めるようになります。"}
                  for story in out.rows(24) if story["event_id"] == chapter["event_id"]]
        items.append(common | {"id": 100 * id + 50, "price": 4, "limit": 15, "name": "大きな結晶",
                               "reward_group_id": goods.group(ARCHIVE_SETS + id, [item(307)]),
                               "mini_description": "カードの経験値が2000増える", "description": "イベントの報酬だった結晶です。"})
    out.sheet("114_archive_shops", "id enabled event_id start_time end_time thumbnail order", shops)
    out.sheet("115_archive_items", "id enabled shop_id reward_group_id consume_item_id price name mini_description "
              "description limit chapter_id story_id event_id", items)


def voice_shop(out, goods):
    names = {int(row["id"]): row["chara_name"] for row in out.rows(2)}
    series, rows, products = [], [], []
    for age, (no, title, card, colour, voices) in enumerate(SERIES, 1):
        series.append({"id": no, "no": age, "name": title,
                       "banner_image": goods.banner(f"special_voice_series_{no}", card, colour, "スペシャルボイス", title)})
        sale = {"cost_item_id": Item.paid_stones, "start_time": OPENING}
        rewards = [(SPECIAL_VOICE, 100 * no + voice.characters[0], 1) for voice in voices]
        products.append(sale | {"id": 100 * no, "no": 0, "name": f"{title} セット", "cost_count": 25 * len(voices),
                                "reward_group_id": goods.group(SPECIAL_VOICES + 100 * no, rewards),
                                "icon": goods.parcel(f"special_voice_set_{no}", colour, "note"),
                                "description": "シリーズのボイスをすべて収めました。",
                                "mini_description": f"ボイス{len(voices)}本のお得なセット"})
        for voice, reward in zip(voices, rewards):
            id, speaker = reward[1], voice.characters[0]
            speakers, icon = "・".join(names[one] for one in voice.characters), f"item_shop_voice_icon_{speaker}"
            name = f"{title} {voice.called or speakers}"
            rows.append({"id": id, "priority": 100 * age + speaker, "name": name, "character_ids": voice.characters,
                         "adult_flags": [voice.grown_up] * len(voice.characters), "voice_text": voice.text, "icon": icon,
                         "scenario": None if voice.lines else f"special_voice_{id}", "motion_id": id if voice.lines else -1,
                         "background_id": voice.background, "series_id": no,
                         "trial_voices": f"special_voice_trial_{id}", "shop_icon": icon})
            products.append(sale | {"id": id, "no": speaker, "name": name, "cost_count": 30,
                                    "mini_description": voice.text, "reward_group_id": goods.group(SPECIAL_VOICES + id, [reward]),
                                    "description": f"{speakers}があなただけに語りかける、\n少し長めのボイスです。"})
    out.sheet("179_special_voices", "id priority enabled name character_ids adult_flags voice_text icon scenario "
              "motion_id background_id series_id trial_voices shop_icon", rows)
    out.sheet("180_special_voice_shop", "id enabled no name reward_group_id cost_item_id cost_count "
              "priority_cost_item_id start_time end_time icon description mini_description", products)
    out.sheet("181_special_voice_series", "id enabled no name banner_image", series)


def make(out):
    goods = Goods()
    item_shops(out, goods)
    archive_shops(out, goods)
    voice_shop(out, goods)
    out.numbered_sheet("009_rewards_of_shops", "id enabled group_id type item_id card_id unused background_id title_id "
                       "count phonograph_id special_illust_id bgm_id special_voice_id", goods.rewards)
    out.file("lists/shops.gen.pictures.csv", "\n".join(["name,width,height,look", *goods.pictures, ""]))
