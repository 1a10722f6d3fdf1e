"""Training runs: spots with their parts and commus, episodes, the partners' skills and gifts, looks and rests."""
from collections import namedtuple
from types import SimpleNamespace

from modes import MODES
from places import place_in, written
from tables import Mistake
from world import MAIN_CAST, PARAMETERS, R, SKILL_LEVELS, SR, TWINS, characteristic, check_numbers, cycle, own_lines

# ---- spots

MAIN, EVENT, GARDEN = 1, 2, 5
INSPIRATION, PLAIN = 7, 22
MODE_NAMES = {INSPIRATION: "ひらめき", PLAIN: ""} | {mode.command: mode.name for mode in MODES}
MODE_SLIDES = {INSPIRATION: 2, PLAIN: 0} | {mode.command: len(mode.slide) for mode in MODES}
COMMU, SPECIAL, REST, SAGE_BOOK = 1, 2, 3, 4
COURTYARD = 24  # the tutorials' spot
NIGHT_MARKET = 30
PARTS, TURNS, SUB_TURN = range(1, 5), range(1, 13), (3, 6)
DROPS, HIGH_SCORES = 2010, 1  # reward groups: normal drops, and with 1 more the rare ones; the group of sheet 27
COURTYARD_COUNTRY, EVENT_DROPS = 7, 6

# Parts show the places in turn. The commus are those for Passion to Pride; six letters fit on a button.
# Barred characters can't come along as partners.
# Lessons: what a commu adds to its own parameter and to another, and how easily it fails when stamina is low.
USUAL_LESSONS = SimpleNamespace(gain=11, side_gain=4, miss_factor=55)
Spot = namedtuple("Spot", "id name country type mode chara coord places commus rank finish barred lessons",
                  defaults=(1, None, (), USUAL_LESSONS))
SPOTS = [
    Spot(3, "灯台の岬", 1, MAIN, INSPIRATION, 1, (-98, 155), "lighthouse harbour market lighthouse",
         "階段かけっこ 港のお茶会 潮風の散歩 航海日誌 点灯式の練習"),
    Spot(4, "雪あかりの町", 2, MAIN, INSPIRATION, 5, (-98, 155), "snow market library snow",
         "雪かき競争 雪だるま 編みもの 時計の修理 氷の彫刻"),
    Spot(5, "風鈴の川べり", 3, MAIN, INSPIRATION, 10, (-98, 155), "river market forest festival",
         "舟こぎ 屋台めぐり 夕涼み 風鈴選び 提灯の絵付け"),
    Spot(6, "旅する遊園地", 4, MAIN, INSPIRATION, 14, (-98, 155), "fair garden sky fair",
         "テント張り 回転木馬 気球で遊覧 手品の研究 舞台げいこ"),
    Spot(7, "星砂の浜", 5, MAIN, INSPIRATION, 18, (-98, 155), "beach orchard desert beach",
         "遠泳 すいか割り 木かげの昼寝 星砂の選別 記念撮影"),
    Spot(16, "北の天文台", 2, MAIN, INSPIRATION, 9, (98, 155), "snow library sky sky",
         "望遠鏡運び 星座の物語 夜のお茶会 軌道の計算 観測の発表", rank=10, barred=(19,)),
    Spot(23, "古い魔法舎", 1, MAIN, PLAIN, 23, (98, -45), "hall library garden room",
         "ほうきの特訓 お菓子づくり 干したて毛布 日記 魔法の発表会"),
    Spot(COURTYARD, "魔法舎中庭", 7, GARDEN, PLAIN, 23, (0, 10), "garden room hall garden",
         "薪割り おやつの時間 花の水やり 読書 あいさつ回り"),
    Spot(NIGHT_MARKET, "星まつりの夜市", 0, EVENT, INSPIRATION, 27, (0, 40), "festival market river festival",
         "みこしかつぎ 金魚すくい 灯籠流し 射的 星おどり", finish="2099/1/1 3:59:59"),
]
# Those of the other modes.
SPOTS += [Spot(mode.spot_id, mode.spot, mode.country, MAIN if mode.country else EVENT, mode.command, mode.host, mode.coord,
               " ".join(mode.places), written(place_in(mode.commus), " ".join(mode.commus)), mode.rank, mode.last, lessons=mode.lessons or USUAL_LESSONS)
          for mode in MODES]
BY_ID = {}
for spot in SPOTS:
    if (other := BY_ID.setdefault(spot.id, spot)) is not spot:
        raise Mistake(f"{spot.id.written_at}: spot_id: {spot.id} is that of {other.name}")
    if others := [other for other in BY_ID.values() if (other.country, [*other.coord]) == (spot.country, [*spot.coord])][:-1]:
        raise Mistake(f"{place_in(spot.coord)}: coord: {others[0].name} is there")

# What a commu raises beside its own parameter. The tutorial's script names the courtyard's pairs.
TUTORIAL_PAIRS = dict(zip(PARAMETERS, (5, 3, 4, 2, 1)))
STAMINA_COSTS = dict(zip(PARAMETERS, (22, 20, 17, 19, 21)))
REPORTS = {  # success, great success, failure; "ネンネと" may stand before each
    1: ("いい汗をかいた。", "最後までやりぬいて、拍手をもらった！", "張りきりすぎて空回りした……"),
    2: ("たくさん笑いあった。", "忘れられない一日をすごした！", "はしゃぎすぎて疲れてしまった……"),
    3: ("ゆったりとすごした。", "時間を忘れるほどくつろいだ！", "そわそわして、落ちつかなかった……"),
    4: ("じっくり取り組んだ。", "おどろくほど集中できた！", "考えこんで、手が止まった……"),
    5: ("堂々とやりとげた。", "胸をはれる出来ばえに仕上げた！", "緊張して固まってしまった……"),
}


def drops_of(spot):
    """Countries have groups of their own (cooking.py), and so have the events' spots."""
    return DROPS if spot.country == COURTYARD_COUNTRY else DROPS + 10 * (spot.country or EVENT_DROPS)


def spots():
    for spot in SPOTS:
        is_courtyard = spot.id == COURTYARD
        guest_main, guest_sub = ([7051], [7052]) if spot.id == NIGHT_MARKET else ([], [])  # of 033_episodes_of_events.csv
        yield dict(
            id=spot.id, name=spot.name, country=spot.country, type=spot.type, tp_cost=20 if is_courtyard else 10,
            bg_name=f"bg_{spot.places.split()[0]}_3" if spot.type == EVENT else "",
            finish=spot.finish, heal_iku_stamina=0 if is_courtyard else 2,
            heal_iku_hurt=100, drop_group_id=drops_of(spot), prob_n=12, prob_r=3, reward_group_id=HIGH_SCORES,
            special_command_id=spot.mode, ban_chara=spot.barred, main_epi=[SPOT_MAIN + spot.id, *guest_main],
            sub_epi=[*SPOT_SUBS, TUTORIAL_EPISODE] if is_courtyard else [*SPOT_SUBS, *local_episodes(spot.id), *guest_sub],
            coord=spot.coord, chara_id=spot.chara, key_rank=spot.rank, special_command_hint=MODE_SLIDES[spot.mode],
            special_command_name=MODE_NAMES[spot.mode], auto_training_available=not is_courtyard)


def turns():
    """A part's id is 100 × spot + its number. Day turns to evening and to night."""
    for spot in SPOTS:
        commands = [COMMU, REST, SAGE_BOOK] if spot.mode == PLAIN else [COMMU, SPECIAL, REST, SAGE_BOOK]
        for part, place in zip(PARTS, spot.places.split()):
            for turn in TURNS:
                yield dict(no=1000 * spot.id + 100 * part + turn, part_id=100 * spot.id + part, turn_no=turn,
                           command=commands,
                           turn_bg=f"bg_{place}_{turn // 4 + 1}" if turn % 4 == 1 else "",
                           sub_command=[COMMU, REST, SAGE_BOOK] if (part, turn) == SUB_TURN else [])


def commus():
    for spot in SPOTS:
        for parameter, subject in zip(PARAMETERS, spot.commus.split()):
            pair = TUTORIAL_PAIRS[parameter] if spot.id == COURTYARD else cycle(parameter + 1)
            raised = {parameter: spot.lessons.gain, pair: spot.lessons.side_gain}
            gains = {f"param{p}": raised.get(p, 0) for p in PARAMETERS}
            yield dict(id=10 * spot.id + parameter, resin_id=spot.id, type=parameter, subject=subject, love=0,
                       stamina=-STAMINA_COSTS[parameter], miss_factor=spot.lessons.miss_factor, injury_factor=30,
                       support_love=6, **gains,
                       **dict(zip(("success_report", "big_success_report", "failure_report"), REPORTS[parameter])))


def commu_gifts():
    for commu in commus():
        for step, weight in enumerate((40, 30, 15, 10, 5)):
            yield dict(no=10 * commu["id"] + step, commu_id=commu["id"], characteristic_id=characteristic(commu["type"], step), grant_rate=weight)


# ---- episodes; their scripts are in content/stories/training

CHARA_MAIN, CHARA_SUB, SPOT_MAIN_TYPE, SPOT_SUB, CARD, REST_EPISODE = range(1, 7)
BEFORE, AFTER = 1, 2
SPOT_MAIN = 5000  # and the spot's id
TUTORIAL_EPISODE, INSPIRATION_TUTORIAL_EPISODE = 100108, 11424
INVESTIGATION_SPOT = 51  # where inspections lead to an episode each time
TIRED, SHELTERED, BELOVED, RESTED, SKILLED, ALL_WELL, WELL = range(1, 8)  # key groups

# A character's id is the number here followed by the character's: 201 and 3 make 2013.
OF_EACH = {
    201: dict(type=CHARA_MAIN, title="はじまりの栞", open_turn=1, close_turn=1, frame=BEFORE),
    202: dict(type=CHARA_MAIN, title="白いページ", open_turn=24, close_turn=24, frame=AFTER),
    203: dict(type=CHARA_MAIN, title="なりたい姿", open_turn=39, close_turn=39, frame=AFTER),
    204: dict(type=CHARA_MAIN, title="目ざめの前夜", open_turn=57, close_turn=57, frame=AFTER),
    211: dict(type=CHARA_SUB, title="おやつの相談"),
    212: dict(type=CHARA_SUB, title="水たまりの近道", get_cold=15),
    213: dict(type=CHARA_SUB, title="ひと息いれて", key_group_id=TIRED),
    214: dict(type=CHARA_SUB, title="仲間の手紙", key_group_id=BELOVED),
    215: dict(type=CHARA_SUB, title="腕だめし", key_group_id=SKILLED),
    216: dict(type=CHARA_SUB, title="視察のおみやげ", limit_num=99, key_resin=INVESTIGATION_SPOT, frame=AFTER),
    221: dict(type=CARD, title="とっておきの一着", open_turn=18, close_turn=18, frame=BEFORE),
    231: dict(type=REST_EPISODE, title="うたたねの夢"),
}
SPOT_TITLES = {3: "岬の灯り", 4: "雪あかりの道", 5: "川風と風鈴", 6: "開園のベル", 7: "星砂の小びん", 16: "いちばん近い星",
               23: "きしむ階段", COURTYARD: "中庭のベンチ", NIGHT_MARKET: "迷子の流れ星"}
SPOT_TITLES |= {mode.spot_id: mode.episode for mode in MODES}
LOCAL_TITLES = {3: "かもめの落としもの 霧の朝の鐘", 4: "雪合戦の助っ人 暖炉の番", 5: "笹舟の競争 蛍の通り道",
                6: "鏡の迷路 代役は突然に", 7: "びんの手紙 やしの実落とし", 16: "名前のない星 百年前の観測日誌"}
FIRST_SUBS = 6  # each card makes one of these likelier, in turn
SPOT_SUBS = {
    6001: dict(title="通り雨", get_cold=20),
    6002: dict(title="船長の腕ずもう", key_group_id=WELL),
    6003: dict(title="傘のお礼", key_group_id=SHELTERED, lottery_rate=60),
    6004: dict(title="寮母さんの差し入れ", key_group_id=ALL_WELL),
    6005: dict(title="怪盗の予告状", open_turn=16),
    6006: dict(title="早起きの書記官", key_group_id=RESTED, frame=BEFORE),
}
KEYS = [  # group, target, kind, codes, least, most
    (TIRED, 1, 4, [], [0], [40]),
    (SHELTERED, 1, 6, [6001], [], []),
    (SHELTERED, 1, 7, [6001], [1], [1]),
    (BELOVED, 2, 1, [], [120], [500]),
    (RESTED, 1, 8, [8], [2], [99]),
    (SKILLED, 1, 1, PARAMETERS, [150] * 5, [9999] * 5),
    (ALL_WELL, 2, 2, [2], [0], [0]),
    (WELL, 1, 3, [1, 2, 3], [], []),
]


def own(number, chara):
    return int(f"{number}{chara}")


def local_episodes(spot):
    """The titles of those that happen only there, by id: 8031 is spot 3's first."""
    return dict(enumerate(LOCAL_TITLES.get(spot, "").split(), 8000 + 10 * spot + 1))


def owns(chara, *types):
    return [own(number, chara) for number, episode in OF_EACH.items() if episode["type"] in types]


def episodes():
    rows = [dict(id=own(number, chara), chara_id=chara, order=order, **episode)
            for chara in MAIN_CAST for order, (number, episode) in enumerate(OF_EACH.items(), 1)]
    hosts = {spot.id: spot.chara for spot in SPOTS if spot.chara in MAIN_CAST}  # who lists the spot's episode
    rows += [dict(id=SPOT_MAIN + spot, type=SPOT_MAIN_TYPE, title=title, open_turn=3, close_turn=3, frame=AFTER,
                  key_resin=spot, key_part_id=100 * spot + 1, chara_id=hosts.get(spot, 0)) for spot, title in SPOT_TITLES.items()]
    rows += [dict(id=id, type=SPOT_SUB, **episode) for id, episode in SPOT_SUBS.items()]
    rows += [dict(id=id, type=SPOT_SUB, title=title, lottery_rate=40)
             for spot in SPOTS for id, title in local_episodes(spot.id).items()]
    rows += [dict(id=id, type=SPOT_SUB, title="おひさまの匂い") for id in (TUTORIAL_EPISODE, INSPIRATION_TUTORIAL_EPISODE)]
    usual = dict(lottery_rate=20, open_turn=1, close_turn=60, limit_num=1, get_cold=0, key_part_id=0, key_resin=0,
                 key_group_id=0, chara_id=0, event_id=0)
    return (usual | row for row in rows)


def scenarios(cards):
    for card in cards:
        if (chara := int(card["chara_id"])) in MAIN_CAST:
            main = owns(chara, CHARA_MAIN, CARD) if int(card["rarity"]) >= SR else owns(chara, CHARA_MAIN)
            yield dict(card_id=card["id"], main_epi=main, sub_epi=owns(chara, CHARA_SUB), sub_epi_prob=6,
                       spot_sub_epi_prob=6)


# ---- partners


def card_gifts(cards):
    """Two of the card's own colour, by its rarity, and a common one of the next."""
    for card in cards:
        colour, step = int(card["attribute"]), max(int(card["rarity"]) - R, 0)
        for gift, chance in ((characteristic(colour, step), 10), (characteristic(colour, step + 2), 4),
                             (characteristic(cycle(colour + 1), 1), 6)):
            yield dict(card_id=card["id"], characteristic_id=gift, probability=chance)


ACTIVE, PASSIVE = 1, 2
PART_START, TURN_START, FIRST_TURN, BEFORE_CHOICE, ACTION, AFTER_ACTION, AFTER_EPISODES = -1, 0, 1, 2, 4, 5, 6
TURN_END, PART_END, RUN_END, RUN_START = 7, 8, 9, 10

# An effect is its type and two values; a term its type, kind, codes, least and most. A pair of numbers is a value at
# level 1 and what each further level adds.
Skill = namedtuple("Skill", "id name description kind activation timing chance effects terms turns limit",
                   defaults=((), 1, 0))
SKILLS = [
    Skill(1, "あたたかいお茶", "スタミナが少ないとき、ときどきスタミナが<1=#1>回復する", 1, ACTIVE, TURN_START, 20,
          [(1, (10, 2), 0)], [(2, 4, [0], [0], [50])], limit=3),
    Skill(2, "はげましの声", "体調が普通のとき、ときどき<1=良好>になる", 4, ACTIVE, TURN_START, (6, 1), [(2, 1, 2)], limit=3),
    Skill(3, "朝の走りこみ", "各パートの最初に、ときどきパッションが<1=#2>上がる", 2, ACTIVE, FIRST_TURN, 60, [(3, 1, (5, 2))]),
    Skill(4, "朝の鼻歌", "各パートの最初に、ときどきハッピーが<1=#2>、リラックスが<1=#4>上がる", 2, ACTIVE, FIRST_TURN, 60,
          [(3, 2, (3, 1)), (3, 3, (2, 1))]),
    Skill(5, "旅じたく", "育成の最初に、すべてのパラメータが<1=#2>上がる", 2, ACTIVE, RUN_START, 100, [(3, 7, (3, 2))]),
    Skill(6, "緑のおすそわけ", "パートの終わりに、ときどき<1=緑の特性>を獲得する", 3, ACTIVE, PART_END, (20, 4), [(4, 3, -1)], limit=1),
    Skill(7, "青い栞", "好感度が30以上のとき、ときどき<1=青の特性>を獲得する", 3, ACTIVE, AFTER_EPISODES, (4, 1), [(5, 3, 4)],
          [(4, 0, [], [30], [100])], limit=1),
    Skill(8, "燃える応援", "ときどき、パッションの交流の効果が<1=#2％>上がる。続けて交流するあいだ、3ターンまで", 6, ACTIVE, ACTION, 20,
          [(6, 1, (20, 5))], turns=3),
    Skill(9, "お誘い上手", "ハッピーの交流に、パートナーが<1=#2％>参加しやすくなる", 9, PASSIVE, TURN_START, 100, [(7, 2, (8, 2))]),
    Skill(10, "おちつく香り", "体調の効果が<1=#1％>上がる", 8, PASSIVE, TURN_START, 100, [(8, (5, 2), 0)]),
    Skill(11, "荷物もち", "いっしょに交流すると、消費するスタミナが<1=#1>減る", 1, PASSIVE, ACTION, 100, [(9, (4, 1), 0)]),
    Skill(12, "なかよしの輪", "いっしょに交流すると、上がる好感度が<1=#1>増える", 10, PASSIVE, ACTION, 100, [(10, (2, 1), 0)]),
    Skill(13, "幸運のおまじない", "いっしょに交流すると、<1=#1％>の確率で大成功になる", 8, ACTIVE, ACTION, 100, [(11, (12, 3), 0)]),
    Skill(14, "転ばぬ先の杖", "いっしょに交流すると、ハプニング率が<1=#1％>下がる", 8, PASSIVE, ACTION, 100, [(12, (10, 3), 0)]),
    Skill(15, "息ぴったり", "いっしょに交流すると、ときどき効果が<1=#2％>上がる", 6, ACTIVE, ACTION, 40, [(13, 7, (20, 5))]),
    Skill(16, "教え上手", "いっしょに交流すると、自分の特性を<1=#2％>渡しやすくなる", 3, PASSIVE, ACTION, 100, [(14, 2, (3, 1))]),
    Skill(17, "うわさ好き", "ときどき2ターンのあいだ、スポットのエピソードが<1=#2％>起きやすくなる", 7, ACTIVE, AFTER_ACTION, 8,
          [(15, 4, (15, 5))], turns=2),
    Skill(18, "雨の予感", "「通り雨」に出会うまで、そのエピソードが起きやすくなる", 7, PASSIVE, TURN_START, 100,
          [(16, 6001, (30, 10))], [(3, 6, [6001], [0], [0])]),
    Skill(19, "子守歌", "ときどき、休憩で大きく回復する確率が<1=#1％>上がる", 5, ACTIVE, ACTION, 50, [(17, (20, 5), 0)]),
    Skill(20, "お手本", "ときどき、クールの上昇量が<1=#2％>増える", 2, PASSIVE, ACTION, 50, [(18, 4, (15, 5))]),
    Skill(21, "早寝早起き", "ときどき、ターンの最初に回復するスタミナが<1=#1>増える", 1, PASSIVE, TURN_START, 60, [(19, (1, 1), 0)]),
    Skill(22, "みんなでひと休み", "ときどきスタミナが回復する。交流に参加した人数が多いほど、回復しやすい", 1, ACTIVE, ACTION, [30, 45, 60],
          [(23, [(4, 1), (7, 1), (10, 2)], 0)], [(7, 0, [1, 2, 3], [], [])]),
    Skill(23, "橋わたし", "体調が良好のときにいっしょに交流すると、ほかの人が特性を<1=#2％>渡しやすくなる", 3, PASSIVE, ACTION, 100,
          [(27, 1, (3, 1))], [(2, 3, [2], [0], [0])]),
    Skill(24, "三日に一度の稽古", "3ターンごとに、ときどきプライドが<1=#2>上がる", 2, ACTIVE, BEFORE_CHOICE, 30,
          [(3, 5, (4, 1))], [(1, 0, [3], [60], [1])]),
    Skill(25, "看病", "風邪のとき、ときどき<1=治す>", 4, ACTIVE, TURN_END, (40, 10), [(2, 4, 1)], [(2, 3, [4], [0], [0])]),
    Skill(26, "岬の土地勘", "灯台の岬と古い魔法舎で、各パートの最初に、リラックスが<1=#2>上がる", 2, ACTIVE, PART_START, 100,
          [(3, 3, (4, 2))], [(5, 0, [3, 23], [], [])]),
    Skill(27, "最後のひと押し", "4つ目のパートを終えると、すべてのパラメータが<1=#2>上がる", 2, ACTIVE, RUN_END, 100, [(3, 7, (4, 2))]),
    Skill(28, "本の貸し借り", "ときどき特性「<1=本の虫>」を獲得する", 3, ACTIVE, AFTER_EPISODES, (3, 1), [(4, 0, 9)], limit=2),
    Skill(29, "星のめぐり", "ときどき、すべての上昇量が<1=#2％>増える。上がり続けるあいだ、3ターンまで", 2, ACTIVE, ACTION, 8, [(18, 7, (15, 5))],
          turns=3, limit=2),
    Skill(30, "思い出話", "ときどき2ターンのあいだ、キャラクターのエピソードが<1=#2％>起きやすくなる", 7, ACTIVE, AFTER_ACTION, 8,
          [(15, 2, (15, 5))], turns=2),
]


def at(level, value):
    if isinstance(value, list):
        return [at(level, one) for one in value]
    return value[0] + (level - 1) * value[1] if isinstance(value, tuple) else value


def told(skill):
    return skill.description + (f"。育成中に{skill.limit}回まで" if skill.limit else "")


def check_skills():
    """Tells those that would never work."""
    by_code, one_kind, all_kinds = (1, 2, 3), 6, 7
    for skill in SKILLS:
        place = f"content/generate/training.py: skill {skill.id}"
        if any(type in by_code and not len(codes) == len(least) == len(most) for type, _, codes, least, most in skill.terms):
            raise Mistake(f"{place}: a term has a code for each least and most, such as [0]")
        if any(type == one_kind and kind == all_kinds for type, kind, _ in skill.effects):
            raise Mistake(f"{place}: the effect 6 is for one kind of interaction, 13 also for all")


def make_skills(out):
    check_numbers(SKILLS, "training")
    check_skills()
    levels = [(dict(skill_id=skill.id, level=level), level, skill) for skill in SKILLS
              for level in SKILL_LEVELS]
    out.sheet("039_training_skills", "skill_id level enabled name description type activate_type trigger_time "
              "probability turn limit",
              (key | dict(name=skill.name, description=told(skill), type=skill.kind, trigger_time=skill.timing,
                          activate_type=skill.activation, probability=at(level, skill.chance), turn=skill.turns,
                          limit=skill.limit) for key, level, skill in levels))
    out.numbered_sheet("040_training_skill_effects", "no enabled skill_id level effect_type value1 value2",
                       (key | dict(effect_type=type, value1=at(level, first), value2=at(level, second))
                        for key, level, skill in levels for type, first, second in skill.effects))
    columns = "term_type param_type code value_min value_max"
    out.numbered_sheet("041_training_skill_terms", f"no enabled skill_id level {columns}",
                       (key | dict(zip(columns.split(), term)) for key, _, skill in levels for term in skill.terms))


# ---- looks and rests

# By condition, for a stamina below 30, below 80 and above.
FACES = {1: "trouble01 normal01 normal01", 2: "normal01 smile01 smile01", 3: "smile01 smile02 smile02",
         4: "cry01 trouble02 trouble01", 5: "cry01 trouble02 trouble02"}
RESULT_LOOKS = [(1, "smile02", "ac_joy01", "tere_on"), (2, "smile01", "ac_koutei01", ""),
                (2, "smile01", "ac_koutei02", ""), (3, "trouble02", "ac_hitei01", "")]
# Face, motion and blush on waking, by the rest's result.
WAKING = {1: ("smile02", "ac_joy01", "tere_on"), 2: ("smile01", "ac_koutei01", ""), 3: ("trouble01", "ac_relax01", "")}
PLAIN_REST, SPOKEN_REST, EPISODE_REST = 1, 2, 3


def make_looks(out):
    forms = [(chara, 0) for chara in MAIN_CAST] + [(chara, 1) for chara in TWINS]
    out.sheet("055_training_looks", "chara_id stamina condition face motion tere motion_type",
              (dict(chara_id=chara, stamina=bracket, condition=condition, face=f"exp_{face}", motion_type=form,
                    motion="idle_pose01",  # "idle_basic" holds the tool where the screen has its buttons
                    tere="tere_hoppe_on" if condition == 4 else "")
               for chara, form in forms for condition, faces in FACES.items()
               for bracket, face in enumerate(faces.split(), 1)))
    out.sheet("059_commu_result_looks", "chara_id cutin_type face motion tere motion_type",
              (dict(chara_id=chara, cutin_type=type, face=f"exp_{face}", motion=motion, tere=tere, motion_type=form)
               for chara, form in forms for type, face, motion, tere in RESULT_LOOKS))


def make_rests(out):
    scenes, lines = [], []
    for chara, says in own_lines("training").items():
        for result, waking in WAKING.items():
            row, text_id = dict(chara_id=chara, adult_flag=0, result=result), 10 * chara + result
            scenes += [row | dict(type=PLAIN_REST, lottery_rate=60),
                       row | dict(type=SPOKEN_REST, text_id=text_id, lottery_rate=30)]
            if result == 1:
                scenes.append(row | dict(type=EPISODE_REST, episode_id=owns(chara, REST_EPISODE)[0], lottery_rate=30))
            said = (says["rest"], "normal01", "ac_relax01", ""), (says[f"woke{result}"], *waking)
            for no, (text, face, motion, tere) in enumerate(said, 1):
                lines.append(dict(id=text_id, no=no, text=text, face=f"exp_{face}", motion=motion,
                                  tere=tere))
    out.sheet("220_rest_lines", "id no text voice_name face motion tere", lines)
    out.numbered_sheet("221_rests", "id chara_id adult_flag result type text_id episode_id lottery_rate resin_ids", scenes)


def make(out):
    cards = out.rows(7)
    out.sheet("034_spots", """id enabled name country type tp_cost bg_name start finish heal_iku_stamina heal_iku_hurt
              drop_group_id prob_n prob_r reward_group_id special_command_id unused1 ban_chara ban_card main_epi sub_epi
              coord chara_id unused2 key_rank special_command_hint special_command_name auto_training_available""", spots())
    out.sheet("035_turns", "no enabled part_id turn_no turn_bg command sub_command", turns())
    out.sheet("028_commus", """id enabled resin_id type subject stamina love param1 param2 param3 param4 param5 miss_factor
              injury_factor support_love success_report big_success_report failure_report""", commus())
    out.sheet("029_commu_characteristics", "no enabled commu_id characteristic_id grant_rate", commu_gifts())

    out.sheet("033_episodes", """id enabled lottery_rate frame open_turn close_turn limit_num get_cold key_part_id
              key_resin key_group_id title type chara_id event_id order""", episodes())
    columns = "group_id target param_type code value_min value_max"
    out.numbered_sheet("032_episode_keys", f"no enabled {columns}", (dict(zip(columns.split(), key)) for key in KEYS))
    out.sheet("031_card_scenarios", "card_id enabled main_epi sub_epi sub_epi_prob spot_sub_epi_prob", scenarios(cards))
    out.numbered_sheet("036_card_sub_episodes", "no enabled card_id epi_id lottery_rate",
                       (dict(card_id=card["id"], epi_id=6000 + cycle(int(card["id"]), FIRST_SUBS), lottery_rate=10)
                        for card in cards))
    out.sheet("037_card_characteristics", "enabled card_id unused characteristic_id probability", card_gifts(cards))
    make_skills(out)
    make_looks(out)
    make_rests(out)
