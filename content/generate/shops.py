"""What the item shops (plans/shops.csv and products.csv), the archive and the special-voice shop sell, with their banners."""
import re
from datetime import timedelta
from types import SimpleNamespace

from events import CALENDAR, EVENTS, ROUND, ROUND_DAYS, event_of, period
from output import typed_rows
from phonograph import shop_voice
from places import place_in, written
from plans import amount, card, colour, day, id_in, item, last_day, one_of, read
from special_voices import OPENING, SERIES
from world import SHARED_COLUMNS, TWINS, Item, cast_ids, names_of_cast, own_lines

ITEM, CARD, BACKGROUND, TITLE, VOICE, MUSIC, ILLUSTRATION, SPECIAL_VOICE = 1, 2, 7, 8, 9, 10, 11, 12
ID_COLUMN = {ITEM: "item_id", CARD: "card_id", BACKGROUND: "background_id", TITLE: "title_id", MUSIC: "bgm_id",
             VOICE: "phonograph_id", ILLUSTRATION: "special_illust_id", SPECIAL_VOICE: "special_voice_id"}
# What products give beside items: the type, its sheet, and the column by which plans call it.
GOODS = dict(card=(CARD, 7, "id"), background=(BACKGROUND, 47, "background_name"), title=(TITLE, 48, "name"),
             music=(MUSIC, 163, "bgm_name"), illustration=(ILLUSTRATION, 129, "name"))
# A product's reward group is its id in a range of its kind.
SETS, ARCHIVE_SETS, SPECIAL_VOICES = 400_000, 500_000, 600_000
# Times of sale that come again with the calendar of events: an event's turn, the half of a round in which a troupe visits,
# and a whole round.
TIMES = {str(event.id): period([event]) for event in CALENDAR}
TIMES |= dict(second_half=period(CALENDAR[len(CALENDAR) // 2:]), whole_round=period(CALENDAR))
ALWAYS = (None, None)
TABS = {0: 3, 1: 1, 2: 5, 3: 2, 1000: 7, 10000: 4}  # by shop: the game's ItemShopTab
SUGAR_SHOP, VOICE_SHOP = 3, 1000
SPECIAL_SHOP = SimpleNamespace(id=10000, name="特別ショップ", pays=[Item.stones], open=ALWAYS)  # it has a button at Home


class Goods:
    def __init__(self):
        self.rewards, self.pictures = [], []

    def group(self, id, rewards):
        self.rewards += [{"group_id": id, "type": type, ID_COLUMN[type]: thing, "count": count}
                         for type, thing, count in rewards]
        return id

    def banner(self, name, card, colour, above, below, look="shop_banner"):
        look = f"{look} card={card} c={colour} above={above} below={below} round=16"
        self.pictures.append((name, 640, 180, written(place_in(below), look)))
        return name

    def parcel(self, name, colour, mark):
        self.pictures.append((name, 120, 120, f"item thing=parcel c={colour} mark={mark}"))
        return name


def reward(out):
    """A type for plans: 焼きたてのパン*2, or card=22 for what isn't an item. It makes a list of type, id and count."""
    goods = {word: (type, id_in(out.rows(sheet), called)) for word, (type, sheet, called) in GOODS.items()}
    lines = own_lines("phonograph")
    goods["voice"] = VOICE, one_of({key: shop_voice(id) for key, id in cast_ids().items() if "shop" in lines.get(id, ())})

    def value(text):
        word, sign, thing = text.partition("=")
        if sign:
            type, id = one_of(goods)(word)
            return [type, id(thing), 1]
        name, count = re.fullmatch(r"(.+?)(?:\*(\d+))?", text).groups()
        return [ITEM, item(name), amount(count or "1")]
    return value


def time_of_sale(text):
    """Its start and its end: one that comes again, or 2027/4/1-2027/4/30."""
    if text in TIMES:
        return TIMES[text]
    first, dash, last = text.partition("-")
    if not dash:
        raise ValueError(f"there is no {text}, only days like 2027/4/1-2027/4/30, {', '.join(TIMES)}")
    start, end = day(first), last_day(last)
    if end < start:
        raise ValueError(f"{last} comes before {first}")
    return start, end


def mistakes_in_pays(shop, currencies):
    if len(currencies) > 1 and shop != SUGAR_SHOP:
        yield "pays", "only シュガーショップ lets players choose what they pay with: name one"


def mistakes_of(product):
    if len(product.gives) > 1 and {type for type, *_ in product.gives} not in ({ITEM}, {CARD}):
        yield "gives", "a set holds only items, or only cards: its window shows nothing beside them"
    lines = 8 if Item.stones in (product.pays or product.shop.pays) else 11
    if product.gives[0][0] == ITEM and len(product.gives) > lines:
        yield "gives", f"its purchase window has room for {lines} items: sell them in two sets"
    most = {int(row["id"]): int(row["max_num"]) for row in typed_rows(4)}
    for too_many in [count for type, id, count in product.gives if type == ITEM and count > most[id]]:
        yield "gives", f"nobody has room for {too_many} of this item"
    promised = re.search(r"(\d+)[個枚]$", product.name)
    if promised and len(product.gives) == 1 and int(promised[1]) != product.gives[0][2]:
        yield "gives", f"{product.name} gives {product.gives[0][2]}"
    if product.shop.id == VOICE_SHOP and product.gives[0][0] != VOICE:
        yield "gives", f"{product.shop.name} sells only voices, such as voice=miori: another shop can sell this"
    yield from mistakes_in_pays(product.shop.id, product.pays or [])
    if not product.says and (len(product.gives) > 1 or product.gives[0][0] != ITEM):
        yield "says", "this is missing. Only a single item has words of its own"


def item_shops(out, goods):
    sets, items = [], {int(row["id"]): row["description"] for row in typed_rows(4)}
    shops = read("shops.csv", lambda shop: mistakes_in_pays(shop.id, shop.pays), id=int, name=str, above=str, card=card,
                 colour=colour, pays=([item], []), open=(time_of_sale, ALWAYS))
    with_products = one_of({shop.name: shop for shop in [*shops, SPECIAL_SHOP] if shop.pays})
    for product in read("products.csv", mistakes_of, id=int, shop=with_products, name=str, text=str, gives=[reward(out)],
                        price=int, limit=(amount, None), says=(str, None), pays=([item], None), open=(time_of_sale, None)):
        id, shop, (_, first, _) = product.id, product.shop, product.gives[0]
        start, end = product.open or shop.open
        if len(product.gives) > 1:
            goods.parcel(f"item_shop_set_icon_{id}", ["#f08ca8", "#6cc4a0", "#7ca8e8"][id % 3], "star")
        sets.append({"id": id, "tab": TABS.get(shop.id, 0), "reward_group_id": goods.group(SETS + id, product.gives),
                     "cost_items": product.pays or shop.pays, "price": product.price, "name": product.name,
                     "mini_description": product.text, "description": f"{product.says or items[first]}\n{product.text}",
                     "limit": product.limit, "start_time": start, "end_time": end, "shop_id": shop.id})
    out.sheet("046_item_shop_sets", "id enabled tab reward_group_id cost_items price name mini_description description "
              "limit start_time end_time unused shop_id", sets)
    renewal_of_winners_goods = {"id": 3, "date": ROUND + timedelta(days=ROUND_DAYS)}
    out.sheet("222_dates_of_shops", "id enabled date", [renewal_of_winners_goods])
    banners = [{"id": shop.id, "no": no, "special_shop": 0, "days_left_color": "#ffe9a8",
                "thumb": goods.banner(f"item_shop_banner_{shop.id}", shop.card, shop.colour, shop.above, shop.name)}
               for no, shop in enumerate(shops, 1)]
    out.sheet("075_shop_banners", "id enabled no thumb special_shop days_left_color multiple_event_id",
              banners + [{"id": SPECIAL_SHOP.id, "no": 99, "special_shop": 1}])


def archive_shops(out, goods):
    """Of past events: those from before the calendar, and those that come no more."""
    told, shops, items = {row["event_id"] for row in out.rows(24)}, [], []
    chapters = [dict(id=event.chapter, title=event.name, event_id=str(event.id)) for event in EVENTS if event.retired]
    chapters = {int(row["id"]): row for row in typed_rows(23) + chapters if row["event_id"] in told}
    for archive in read("archives.csv", chapter=id_in(chapters.values(), "title"),
                        card=card, colour=colour):
        id, chapter = archive.chapter, chapters[archive.chapter]
        title = chapter["title"]
        shops.append({"id": id, "event_id": chapter["event_id"], "start_time": OPENING, "order": id, "thumbnail": goods.banner(
            f"archive_shop_banner_{id}", archive.card, archive.colour, *event_of(int(chapter["event_id"])).title, "archive_banner")})
        common = {"shop_id": id, "consume_item_id": Item.memories, "limit": 1, "event_id": chapter["event_id"]}
        items.append(common | {"id": 100 * id, "price": 0, "name": f"{title} 全話", "chapter_id": id,
                               "mini_description": "未開放のお話をまとめて開放",
                               "description": "まだ開放していないお話を\nすべて読めるようになります。"})
        items += [common | {"id": 100 * id + int(story["no"]), "price": 5, "name": f"{title} 第{story['no']}話",
                            "mini_description": story["title"], "chapter_id": id, "story_id": story["id"],
                            "description": f"「{story['title']}」を\n読めるようになります。"}
                  for story in out.rows(24) if story["event_id"] == chapter["event_id"]]
        items.append(common | {"id": 100 * id + 50, "price": 4, "limit": 15, "name": "大きな結晶",
                               "reward_group_id": goods.group(ARCHIVE_SETS + id, [(ITEM, 307, 1)]),
                               "mini_description": "カードの経験値が2000増える", "description": "イベントの報酬だった結晶です。"})
    out.sheet("114_archive_shops", "id enabled event_id start_time end_time thumbnail order", shops)
    out.sheet("115_archive_items", "id enabled shop_id reward_group_id consume_item_id price name mini_description "
              "description limit chapter_id story_id event_id", items)


def voice_shop(out, goods):
    names = names_of_cast(out)
    banners, rows, products = [], [], []
    for age, series in enumerate(SERIES, 1):
        id, name, voices = series.id, series.name, series.voices
        banners.append({"id": id, "no": age, "name": name, "banner_image": goods.banner(
            f"special_voice_series_{id}", series.card, series.colour, "スペシャルボイス", name)})
        sale = {"cost_item_id": Item.paid_stones, "start_time": OPENING}
        if len(voices) > 1:
            group = goods.group(SPECIAL_VOICES + 100 * id, [(SPECIAL_VOICE, voice.id, 1) for voice in voices])
            products.append(sale | {"id": 100 * id, "no": 0, "name": f"{name} セット", "cost_count": 25 * len(voices),
                                    "reward_group_id": group, "description": "シリーズのボイスをすべて収めました。",
                                    "icon": goods.parcel(f"special_voice_set_{id}", series.colour, "note"),
                                    "mini_description": f"ボイス{len(voices)}本のお得なセット"})
        for voice in voices:
            id, speaker = voice.id, voice.who[0]
            speakers, icon = "・".join(names[one] for one in voice.who), f"item_shop_voice_icon_{speaker}"
            name = f"{series.name} {voice.called or speakers}"
            rows.append({"id": id, "priority": 100 * age + speaker, "name": name, "character_ids": voice.who,
                         "adult_flags": [voice.grown_up and one in TWINS for one in voice.who],
                         "voice_text": voice.trial, "icon": icon,
                         "scenario": None if voice.says else f"special_voice_{id}", "motion_id": id if voice.says else -1,
                         "background_id": voice.background, "series_id": series.id,
                         "trial_voices": f"special_voice_trial_{id}", "shop_icon": icon})
            products.append(sale | {"id": id, "no": speaker, "name": name, "cost_count": 30, "mini_description": voice.trial,
                                    "reward_group_id": goods.group(SPECIAL_VOICES + id, [(SPECIAL_VOICE, id, 1)]),
                                    "description": f"{speakers}があなただけに語りかける、\n少し長めのボイスです。"})
    out.sheet("179_special_voices", "id priority enabled name character_ids adult_flags voice_text icon scenario "
              "motion_id background_id series_id trial_voices shop_icon", rows)
    out.sheet("180_special_voice_shop", "id enabled no name reward_group_id cost_item_id cost_count "
              "priority_cost_item_id start_time end_time icon description mini_description", products)
    out.sheet("181_special_voice_series", "id enabled no name banner_image", banners)


def make(out):
    goods = Goods()
    item_shops(out, goods)
    archive_shops(out, goods)
    voice_shop(out, goods)
    out.numbered_sheet("009_rewards_of_shops", SHARED_COLUMNS[9], goods.rewards)
    out.list("shops.pictures", goods.pictures)
