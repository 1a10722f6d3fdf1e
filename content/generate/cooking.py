"""The kitchen: dishes (sheets 61 to 63), cookware (67), ingredients (4, 68), party cooking (128), lines (12, 66), drops."""
from enum import IntEnum

from house import help_pictures
from levels import start_of
from output import typed_rows
from places import written
from plans import Own, colour, one_of, part, parts, read
from world import MAIN_CAST, SHARED_COLUMNS, Country, N, R, Rarity, SR, cycle, names_of_cast, own_lines
from yearly import PARTY_BACKGROUND, every_year

Taste = IntEnum("Taste", "sweet salty bitter sour delicious basic")
SWEET, SALTY, BITTER, SOUR, DELICIOUS, BASIC = Taste
Cookware = IntEnum("Cookware", "pan pot oven")
NORMAL, EVENT_DAY, BIRTHDAY, OTHER = 1, 2, 3, 4
MARKET = 6  # besides the countries 1 to 5: the event's spots
CAULDRON = 28
COOK, PORK, CANDLE, STARS = 11, 3036, 3100, 3017  # the item type; items, and the candle of character c is 3100 + c
FESTIVAL = 101  # an event
FIRST_DISHES = 1, 5, 9  # one for each piece of cookware
FAIR_DISH, CAKE, CHARCOAL, PARTY_DISH = 13, 200, 90, 91
NEVER = 999  # a key level
# Who eats where, by background: all others in the dining room, and at New Year everybody in the festive hall.
TABLES = {1: (1, 21), 2: (3, 4, 20), 3: (2, 9), 4: (16, 18)}
COMMON_DROPS, RARE_DROPS = 2010, 2011  # what every spot drops; each country has groups of its own that hold it, too
DISASTER_DROPS = 2080  # of an event's disasters

INGREDIENTS = read("ingredients.csv", id=int, name=Own(str), taste=Taste, second=(Taste, None),
                   home=one_of({**Country.__members__, "market": MARKET}), rarity=Rarity, looks=part("stuff"), colour=colour,
                   text=str)
NAMES = {one.name: one.id for one in INGREDIENTS}


def mistakes_in(dish):
    if dish.level <= 1 and dish.id not in FIRST_DISHES:
        yield "level", "a newcomer is told of three dishes, which are there: others begin with level 2"
    if str(dish.id) not in parts("food"):
        yield "id", f"cast/pictures/ has no part food_{dish.id}"


DISHES = read("dishes.csv", mistakes_in, id=int, name=str, cookware=Cookware, level=int, needs=[one_of(NAMES)],
              refuses=([one_of(NAMES)], []), text=str)

TASTE_WORDS = {SWEET: "甘めの", SALTY: "塩味の", BITTER: "ほろ苦い", SOUR: "すっぱい", DELICIOUS: "旨めの", BASIC: ""}
HINTS = {
    SWEET: "「{0}」と、\n寝言で言っていたらしい。", SALTY: "「{0}」と\n書いた紙が、ポケットから落ちた。",
    BITTER: "「{0}」は\n大人の味だと、力説している。", SOUR: "「{0}」と\n聞いただけで、口をすぼめて笑った。",
    DELICIOUS: "「{0}」の\n話を、さっきから三回している。", BASIC: "「{0}」は\nまだかと、キッチンをのぞいている。"}

# The cue in lines/cooking.csv: the type and number of the line, and with which body, face and blush it is spoken.
FAVORITE, SATISFIED, THANKS, DISPLEASED, SPECIAL = 54, 55, 56, 57, 58
JOY = "ac_joy01", "exp_smile02", ""
LINES = dict(
    favorite=(FAVORITE, 1, ("ac_joy01", "exp_smile02", "tere_hoppe_on")),
    feeling=(FAVORITE, 2, ("ac_surprise01", "exp_surprise01", ""), JOY), hungry=(FAVORITE, 3, JOY),
    satisfied=(SATISFIED, 1, ("ac_relax01", "exp_smile02", "")), thanks=(THANKS, 1, ("ac_koutei01", "exp_smile01", "")),
    displeased=(DISPLEASED, 1, ("ac_hitei01", "exp_trouble01", "")))
GIFT_LOOKS = [("ac_jushin02", "exp_shy01", "tere_hoppe_on")]
LOOK_STARTS = 0, 1.2  # seconds

HELP = """kitchen cooking_pot 料理 材料を選んで料理を作り 魔法使いに振る舞いましょう
    kitchen cooking_basket 材料 育成スポットで手に入ります 長押しで味と入手先がわかります
    kitchen cooking_book レシピ 必要な材料がそろうと作れます 調理器具を育てると増えます
    kitchen cooking_salt 味つけ 材料を足すと味が変わります 合わない材料では消し炭に……
    kitchen cooking_needle フライパン タップで針を止めます ピンクの場所なら大成功です
    kitchen cooking_roulette なべ タップで針を止めます ピンクの場所なら大成功です
    kitchen cooking_tracing オーブン 10秒のあいだに魔法陣を はみ出さないようになぞりましょう
    room friend 振る舞う 料理を魔法使いまで運びます 好物だと親愛度が大きく上がります
    room heart 親愛度 上がると報酬やストーリーが 手に入ります
    kitchen cooking_cup 自分で食べる 自分で食べるとTPが回復します できばえが良いほど増えます"""
PARTY_HELP = """kitchen cauldron パーティ料理 大鍋で一度にたくさん作り みんなに振る舞いましょう
    kitchen cooking_basket 材料 材料の価値100で1人前です 珍しい材料ほど価値があります
    library hourglass 調理時間 1人前ごとに時間がかかります 待つあいだは料理もできます
    room cauldron 大鍋の耐久値 1人前ごとに1ずつ減ります 0になったら買いましょう"""


def grown(country, rare=False):
    """What a country brings forth."""
    return [ingredient.id for ingredient in INGREDIENTS if ingredient.home == country and (ingredient.rarity > N) == rare]


def ingredients(out):
    rows = [dict(id=one.id, name=one.name, rarity=one.rarity, description=one.text, taste=one.taste, second=one.second,
                 event_id=FESTIVAL if one.id == STARS else None) for one in INGREDIENTS]
    names = names_of_cast(out)
    rows += [dict(id=CANDLE + c, name=f"{names[c]}のキャンドル", rarity=SR, taste=SWEET, second=None, birthday=c,
                  description=f"{names[c]}の誕生日のケーキにだけ、火がともります。") for c in MAIN_CAST]
    words = {SWEET: "甘味", SALTY: "塩味", BITTER: "苦味", SOUR: "酸味", DELICIOUS: "旨味", BASIC: "基本"}
    cauldron = dict(id=CAULDRON, name="大鍋", description="パーティ料理が作れる、とびきり大きなお鍋です。", rarity=R, max_num=99, trade_en=0,
                    type=28, effect_description="20人前まで作れる")
    out.sheet("004_ingredients", SHARED_COLUMNS[4],
              [cauldron] + [dict(id=row["id"], name=row["name"], description=row["description"], type=COOK, rarity=row["rarity"], max_num=999,
                    trade_en=10 * 2 ** row["rarity"],
                    effect_description=f"<1={words[row['taste']]}>" + (f"と<2={words[row['second']]}>" if row["second"] else ""))
                            for row in rows])
    out.sheet("068_ingredients", """item_id enabled taste second_taste unused4 unused5 unused6 unused7 unused8 event_id
              birthday_chara_id back_color ingredient_no""",
              (dict(item_id=row["id"], taste=row["taste"], second_taste=row["second"], event_id=row.get("event_id"),
                    birthday_chara_id=row.get("birthday"), back_color=1 if row.get("event_id") else None,
                    ingredient_no=1 if row["id"] == PORK else n) for n, row in enumerate(rows, 2)))


def tastes(id, name, only=None):
    """Who loves, likes and dislikes a dish in each taste: everybody has some of each."""
    for taste in Taste:
        first = cycle(id * 6 + taste * 5, 21)
        others = [] if only else [cycle(first + step, 21) for step in (4, 9, 15)]
        prefix = TASTE_WORDS[taste]
        yield dict(id=id, taste=taste, name=f"{prefix}\n{name}" if prefix else name, favorite=only or [first], like=others,
                   dislike=None if only else [cycle(first + 12, 21)], hint_text=HINTS[taste].format(prefix + name))


def dishes(out):
    names = names_of_cast(out)
    basic, tasted, terms = [], [], []
    def add(id, name, tool, level, day, text, needs=(), refuses=(), only=None):
        basic.append(dict(food_id=id, name=name, description=text, tool=tool, key_level=level, day=day, order=len(basic) + 1))
        tasted.extend(tastes(id, name, only))
        terms.extend(dict(id=id, request=1, item_id=item) for item in needs)
        terms.extend(dict(id=id, request=0, item_id=item) for item in refuses)
    for dish in DISHES:
        add(dish.id, dish.name, dish.cookware, dish.level, NORMAL, dish.text, dish.needs, dish.refuses)
    add(FAIR_DISH, "星のりんごあめ", Cookware.pot, 2, EVENT_DAY, "ひとくちかじると、ぱちぱちと星がはじけます。", [STARS, NAMES["りんご"]])
    for c in MAIN_CAST:  # a candle comes once a year, so its cake needs no practised oven
        add(CAKE + c, f"{names[c]}のケーキ", Cookware.oven, 1, BIRTHDAY, f"{names[c]}の生まれた日を、みんなでお祝いするケーキです。",
            [CANDLE + c, NAMES["小麦粉"]], only=[c])
    add(CHARCOAL, "消し炭", 0, NEVER, OTHER, "……食べものでした。レシピにない組み合わせか、料理に合わない材料が入ったようです。")
    add(PARTY_DISH, "パーティプレート", 0, NEVER, OTHER, "みんなの好きなものを、ぜんぶのせた大皿です。")
    for row in tasted:  # no character likes or dislikes these two
        if row["id"] in (CHARCOAL, PARTY_DISH):
            row |= dict(favorite=None, like=None, dislike=None)
        if row["id"] == CHARCOAL:
            row["name"] = "消し炭"
    out.sheet("061_dishes", "food_id enabled name description tool key_level start end unused day order", basic)
    out.sheet("062_dish_tastes", "id enabled taste name favorite like dislike hint_text", tasted)
    out.sheet("063_dish_ingredients", "id enabled request item_id", terms)


def drops(out):
    """Each country's spots drop its own ingredients beside what all drop."""
    common = typed_rows(9)
    groups = {id: [row for row in common if int(row["group_id"]) == id] for id in (COMMON_DROPS, RARE_DROPS)}
    rows = []
    for country in (*range(1, 6), MARKET):
        for rare, base in enumerate((COMMON_DROPS, RARE_DROPS)):
            group = COMMON_DROPS + 10 * country + rare
            rows += [dict(row, id=group, group_id=group) for row in groups[base]]
            rows += [dict(id=group, group_id=group, type=1, item_id=item, count=2 - rare)
                     for item in grown(country, bool(rare))]
    rows.append(dict(id=DISASTER_DROPS, group_id=DISASTER_DROPS, type=1, item_id=STARS, count=2))
    out.sheet("009_rewards_of_spots", SHARED_COLUMNS[9], rows)


def lines(out):
    spoken = []
    for chara, says in own_lines("cooking").items():
        spoken += [(chara, kind, n, says[cue], looks) for cue, (kind, n, *looks) in LINES.items()]
        spoken += [(chara, SPECIAL, food, says["gift"], GIFT_LOOKS) for food in (FAIR_DISH, CAKE + chara)]
    out.sheet("012_kitchen_lines", SHARED_COLUMNS[12],
              (dict(id=c, type=t, num=n, text=text, adult_flag=False) for c, t, n, text, _ in spoken))
    out.sheet("066_kitchen_motions", SHARED_COLUMNS[66],
              (dict(voice_name=f"voice_{c}_{t}_{n}", start_time=start, motion=body, face=face, tere=tere)
               for c, t, n, _, looks in spoken for start, (body, face, tere) in zip(LOOK_STARTS, looks)))
    voices = [(f"voice_{c}_{t}_{n}", c, text) for c, t, n, text, _ in spoken]
    voices += [(f"before_cooking_{c}", c, says["before"]) for c, says in own_lines("cooking").items()]
    out.list("kitchen.voices", voices)


def pictures(out):
    rows = [(written(one.written_at, f"item_icon-{one.id}"), 120, 120, f"item thing=stuff stuff={one.looks} c={one.colour}") for one in INGREDIENTS]
    rows += [(f"item_icon-{CANDLE + c}", 120, 120, f"item thing=stuff stuff=candle chara={c} c=$colour") for c in MAIN_CAST]
    rows.append((f"item_icon-{CAULDRON}", 120, 120, "item thing=stuff stuff=pot"))
    rows += [(f"cooking_food_{id}", 300, 300, f"food food={id}") for id in (*sorted([FAIR_DISH, *(dish.id for dish in DISHES)]), CHARCOAL, PARTY_DISH)]
    rows += [(f"cooking_food_{CAKE + c}", 300, 300, f"food food=cake chara={c} c=$colour") for c in MAIN_CAST]
    out.list("kitchen.pictures", [*rows, *help_pictures("cooking", HELP, host=5), *help_pictures("cooking_party", PARTY_HELP, host=5)])


def make(out):
    ingredients(out)
    dishes(out)
    drops(out)
    lines(out)
    pictures(out)
    steps = (20, 40, 60, 90, 120, 160, 200, 250, 300, 360, 0)
    out.sheet("067_cookware_levels", "level enabled need_next_exp unused start",
              (dict(level=level, need_next_exp=step, start=start_of(level)) for level, step in enumerate(steps, 1)))
    out.sheet("128_party_cooking", "id enabled value",  # read by position
              (dict(id=n, value=value) for n, value in enumerate((10, 25, 60, 100, 30, 0, 3000, 3, PARTY_DISH), 1)))
    out.numbered_sheet("165_dining_rooms", "id enabled character_id background_id start_time end_time priority_group_no",
                       [dict(character_id=guests, background_id=background, priority_group_no=1)
                        for background, guests in TABLES.items()] +
                       [dict(character_id=list(MAIN_CAST), background_id=PARTY_BACKGROUND, start_time=start, end_time=end,
                             priority_group_no=2) for start, end in every_year("1/1-1/3")])
