"""The Caulis event: the tower with its ordeal rooms, and the beast that lives there (sheets 118 to 161).

Two turns of the events' calendar belong to it. The second replays the first, with sheets of its own id.
"""
import random

from events import KEYS_OPEN, event_of
from tables import Mistake
from world import SHARED_COLUMNS, Item, check_numbers

EVENT, REPLAY = EVENTS = 110, 114

HERO = BEAST = 2  # beasts have their characters' ids
HERO_FORM = 20  # an SSR form, and what contacts show beside the beast
HERO_TRAIT = 13  # animals like her
COMMON_KEY, BALL, TREAT = 14000, 14003, 14004
KEYS = {EVENT: 14002, REPLAY: 14005}  # they look the same, and end with their event
FOODS = range(14011, 14016)
ITEM, CARD, BACKGROUND = 1, 2, 7  # kinds of rewards
ROOMS = range(1, 5)

GLOBALS = {
    6: ("交換できる鍵", COMMON_KEY), 7: ("交換でもらえる数", 10), 8: ("触れ合いポイントの上限", 10), 9: ("ポイントの回復分数", 20),
    10: ("満腹度の回復分数", 60), 11: ("満腹度の上限", 5), 12: ("ごはんに使う数", 1), 13: ("特効の上限", 100),
    14: ("フレンド特効の上限", 20), 15: ("コンティニューのマナ石", 20), 17: ("回復の部屋", 30), 18: ("復活の回復率", 50),
    19: ("全員復活の回復率", 50), 20: ("宝箱の確率", 75), 21: ("魔獣の回復率", 30), 22: ("特性が効く厄災の数", 6),
    23: ("基礎攻撃力", 100), 24: ("スコアの係数", 10), 25: ("先制N", 2), 26: ("先制R", 3), 27: ("先制SR", 4), 28: ("先制SSR", 5),
    29: ("先制の除数", 2), 30: ("奇襲の除数", 3)}

STORIES = {1: "塔の扉", 2: "まっくろな部屋", 3: "ネンネの落としもの", 4: "いちばん上の窓", 5: "また、風の吹く日に"}  # by their ids, as they are read
TALKS = {2: "足あとのひみつ", 3: "なまえを呼んで", 4: "ふたりの特等席"}

# name, key cost, the room whose clears open it, how many, jewels, sympathy, league points, clears a day, boss
DUNGEONS = {
    1: ("はじまりの間", 10, 0, 0, 200, 20, 20, 0),
    2: ("霧の間", 15, 1, 2, 350, 35, 35, 0),
    3: ("星くずの間", 20, 2, 3, 550, 50, 55, 0),
    4: ("今日の間", 10, 0, 0, 400, 40, 40, 3)}
KEY_RATES = {1: (1, 0), 2: (2, 0), 3: (3, 0), 4: (5, 1)}  # the last opens on the second day

# The columns of a map's rooms repeat; a step goes one column aside, so each room can be reached in one way.
COLUMNS = (1, 5, 9), (2, 4, 6, 8), (3, 7), (2, 4, 6, 8), (3, 7), (2, 4, 6, 8)
NARROW = {1: (5,), 2: (4, 6), 24: (4, 6), 25: (5,)}
PHASES = range(1, 26)
MAPS = range(1, 5)
START_ROOM, REST, BATTLE, HEAL, REVIVAL, CONTACT, TREASURE, SKILL, BLESSING = range(1, 10)
KINDS = {BATTLE: 34, TREASURE: 18, SKILL: 16, HEAL: 9, REST: 6, REVIVAL: 3, CONTACT: 10, BLESSING: 4}  # with their weights

# What a room's disasters have, by its number: a multiple of the first room's.
HARDNESS = {1: 1, 2: 2.1, 3: 3.1, 4: 1.6}
DISASTERS = {1: ("影くい", 1), 2: ("火わたり", 2), 3: ("霜ふみ", 3)}  # by model
RANKS = {  # name, HP, least and greatest power, treasures, jewels, sympathy, league points
    1: ("ちいさな{}", 450, 50, 90, 1, 1, 15, 2, 2), 2: ("{}", 700, 75, 125, 1, 2, 25, 3, 3),
    3: ("おおきな{}", 950, 100, 165, 1, 2, 40, 5, 5), 4: ("塔の主・{}", 3000, 150, 240, 3, 4, 120, 15, 20)}
TRAITS = {1: (11, 12, 13, 14, 15), 2: (16, 17, 18, 19, 20), 3: (21, 22, 23, 24, 25)}  # by rank; the highest has none

# Drops: item, weight, least and greatest number.
DROPS = {
    1: ((305, 30, 1, 3), (101, 20, 1, 2), (FOODS[0], 25, 1, 2), (FOODS[1], 25, 1, 2)),
    2: ((306, 25, 1, 2), (103, 15, 1, 1), (FOODS[2], 25, 1, 2), (FOODS[3], 20, 1, 2), (BALL, 10, 1, 1)),
    3: ((307, 20, 1, 1), (6, 20, 1, 1), (FOODS[4], 25, 1, 2), (TREAT, 20, 1, 1), (COMMON_KEY, 10, 1, 1)),
    4: ((308, 4, 1, 1), (18, 10, 1, 1), (Item.stones, 20, 10, 20), (4, 10, 1, 1), (22, 20, 1, 1)),
    5: ((FOODS[0], 30, 1, 1), (FOODS[1], 30, 1, 1), (FOODS[2], 20, 1, 1), (305, 20, 1, 2)),  # what the beast brings
    6: ((306, 30, 1, 2), (FOODS[3], 25, 1, 2), (TREAT, 15, 1, 1), (BALL, 15, 1, 1), (6, 15, 1, 1))}  # of explorations
# Each group's rows: rarity (2: rare), drops, weight.
NORMAL, RARE = 1, 2
DROP_GROUPS = {
    1: ((NORMAL, 1, 80), (RARE, 3, 20)), 2: ((NORMAL, 2, 75), (RARE, 3, 25)), 3: ((NORMAL, 2, 60), (RARE, 3, 40)),
    4: ((NORMAL, 3, 60), (RARE, 4, 40)), 5: ((NORMAL, 1, 70), (RARE, 2, 30)), 6: ((NORMAL, 5, 90), (RARE, 6, 10)),
    7: ((NORMAL, 6, 85), (RARE, 3, 15)), 8: ((NORMAL, 7, 50), (RARE, 7, 50))}
# Kind, id, how many a turn. None lies in a usual chest, too: the list of rewards leaves out what a turn has given up.
SPECIAL_DROPS = ((BACKGROUND, 21, 1), (ITEM, 23, 2), (ITEM, 208, 2), (CARD, 44, 1))
ROOM_DROPS, EXPLORE_DROPS, CONTACT_DROPS, SPECIAL = 5, 7, 6, 8

BLESSINGS = {1: (10, 5), 2: (10, 5), 3: (5, 5)}  # by type: per cent at level 1, and more for each further level
BLESSING_LEVELS = range(1, 6)

BEASTS = {1: ("コルン", 2, 2, 2), 2: ("フルル", 2, 2, 2), 3: ("シズク", 2, 2, 2), 4: ("ロロ", 2, 2, 2), 5: ("モクバ", 1, 1, 1)}
STAGES = range(1, 5)
# name, contact points, level that opens it, the reaction at each stage, then what the beast does at each stage
COMMANDS = (
    ("なでる", 1, 0, (1, 2, 2, 3), "手のにおいを、ひとしきり確かめている。 耳のうしろなら、いいらしい。 目をほそめて、ひざに頭をのせてきた。 もっと、と前足で手をひきよせた。"),
    ("話しかける", 1, 0, (1, 1, 2, 3), "長い耳が、こちらへ向いた。 首をかしげて、続きを待っている。 返事のように、小さく鼻を鳴らした。 名前を呼ぶと、まっさきに駆けてきた。"),
    ("毛をとかす", 2, 4, (1, 2, 3, 3), "くしを、じっと見つめている。 からまった毛がほどけて、ほっとしている。 ごろんと、おなかを見せた。 つやつやの毛なみを、得意げに見せている。"),
    ("かけっこ", 2, 8, (1, 2, 3, 3), "三歩だけ、ついてきた。 いつのまにか、先を走っている。 回廊をひと回り、ごきげんな足音だ。 勝っても負けても、とびついてくる。"),
    ("ひるね", 3, 12, (1, 1, 3, 3), "少し離れて、まるくなった。 背中合わせに、ちょこんとすわった。 あたたかい寝息が、すぐそばで聞こえる。 ふかふかの毛にうもれて、同じ夢を見た。"),
    ("ごはん", 0, 0, (2, 2, 3, 3), "お皿ごと、すみっこへ運んでいった。 おかわりを、目でねだっている。 しっぽをゆらして、きれいにたいらげた。 いちばんおいしいひと口を、分けてくれた。"))
MOTIONS = {  # by stage
    1: "question surprise nocomment cloudy question surprise", 2: "surprise question sweat enjoy nocomment music",
    3: "heart music glitter enjoy heart enjoy", 4: "manyhearts heart glitter enjoy manyhearts manyhearts"}
REACTIONS = {1: 8, 2: 12, 3: 18}  # their sympathy, to which each stage adds

MEETINGS = (  # sympathy, chance that it finds a treasure, weight, text
    (5, 10, 40, "フルルが、しっぽで道をはらってくれた。"), (8, 30, 35, "フルルが、床のにおいをたどっていく。"),
    (12, 50, 20, "フルルが、とっておきの近道を教えてくれた。"), (20, 100, 5, "フルルが、かくしていた宝物を見せてくれた。"))

TOWER = (("ふたりの小道", 1, 10), ("風の回廊", 0, 6), ("星の階段", 0, 4))  # its slots: name, type, rewards a day
# minutes, TP, MP for the boost, keys, rank experience, sympathy, least and most boxes
TIMES = (10, 5, 1, 5, 20, 10, 1, 1), (60, 10, 1, 12, 45, 20, 1, 2), (240, 20, 1, 28, 100, 35, 2, 3), (480, 30, 1, 45, 160, 50, 3, 4)
BOOST = 1.5
if len(TIMES) > 4 or len(COMMANDS) > 6:
    raise Mistake("content/generate/caulis.py: TIMES, COMMANDS: the windows have buttons for four lengths, and for five commands and ごはん")

LEVELS = range(1, 21)

CLEAR, DISASTER, MEET, EXPLORE, SYMPATHY, TRAINING = range(1, 7)
ALL_DAILY = 14
DAILY, LASTING = 1, 2  # tabs
TASKS = (  # number, tab, type, title, text, then for each step: how many, the reward, the story that it opens
    (1, DAILY, TRAINING, "塔の前の支度", "育成を{}回完了", ((1, ("key", 20), 0),)),
    (2, DAILY, MEET, "今日のごあいさつ", "魔獣とのふれあい{}回", ((3, ("key", 10), 0),)),
    (3, DAILY, CLEAR, "今日の試練", "試練の間を{}回クリア", ((1, (TREAT, 1), 0),)),
    (4, DAILY, ALL_DAILY, "今日のごほうび", "ほかのデイリー報酬すべて", ((3, (COMMON_KEY, 2), 0),)),
    (5, LASTING, CLEAR, "試練の間の常連", "試練の間を{}回クリア", ((1, (FOODS[0], 5), 0), (5, (Item.stones, 30), 0), (15, (18, 1), 0))),
    (6, LASTING, DISASTER, "厄災の討伐者", "試練の間で厄災を{}体討伐", ((5, (306, 5), 0), (30, (307, 2), 0), (100, (Item.stones, 50), 0))),
    (7, LASTING, MEET, "なかよしの手", "魔獣とのふれあい{}回", ((5, (FOODS[2], 5), 3), (30, (BALL, 3), 0), (80, (22, 2), 0))),
    (8, LASTING, EXPLORE, "塔の探検家", "塔の探索を{}回完了", ((1, (COMMON_KEY, 1), 0), (10, (TREAT, 3), 0))),
    (9, LASTING, SYMPATHY, "ひびきあう心", "共鳴度レベル{}", ((3, (COMMON_KEY, 1), 0), (8, (Item.stones, 30), 0), (14, (21, 1), 0), (20, (20, 1), 0))),
    (10, LASTING, TRAINING, "強くなる仲間", "育成を{}回完了", ((3, ("key", 30), 0),)))

# Jewels that bring a reward, and the story that they open beside it.
STEPS = ((200, (Item.en, 5000), 0), (500, (FOODS[0], 5), 2), (900, (Item.stones, 30), 0), (1400, (COMMON_KEY, 2), 0), (2000, (22, 1), 4),
         (2800, (Item.stones, 50), 0), (3800, ("card", 1), 0), (5000, (18, 1), 0), (6500, (307, 3), 0), (8000, (Item.stones, 100), 0),
         (10000, ("card", 1), 0), (12500, (20, 1), 0))
CARD_REWARD = 44
FIRST_REWARD = 14101  # of its groups

BONUS_CARDS = {44: 3, 45: 3, 23: 2, 24: 2, 2: 1, 3: 1}  # cards by how much their bonus is
BONUS = {1: (100, 150, 200, 250, 300), 2: (200, 300, 400, 500, 600), 3: (500, 700, 900, 1100, 1500)}


def end_of_keys(event):
    """The event's own, hours before its turn is over: what is left of them turns into money then."""
    turn = event_of(event)
    return turn.end(turn.last_day)


def for_events(rows):
    """Each row once for both events."""
    rows = list(rows)
    return [dict(event_id=event) | row for event in EVENTS for row in rows]


def make_event(out):
    out.sheet("004_caulis_keys", SHARED_COLUMNS[4],
              (dict(id=KEYS[event], name="カウリスの鍵", description="塔の扉にだけ合う、重い鍵です。", effect_description="試練の間に挑める",
                    type=32, rarity=3, end=end_of_keys(event), max_num=9999, trade_en=20) for event in EVENTS))
    out.sheet("131_caulis_bonuses", "event_id enabled key_id type effect_type effect_key effect_id effect_value_id",
              for_events(dict(key_id=card, type=1, effect_type=11, effect_key=0, effect_value_id=value) for card, value in BONUS_CARDS.items()))
    out.sheet("132_caulis_bonus_values", "effect_value_id limit_break_count enabled value",
              (dict(effect_value_id=id, limit_break_count=count, value=value) for id, values in BONUS.items() for count, value in enumerate(values)))
    out.sheet("133_caulis_constants", "id enabled name value", (dict(id=id, name=name, value=value) for id, (name, value) in GLOBALS.items()))
    out.sheet("134_caulis_events", "event_id enabled character_id beast_id caulis_key_id prologue_id epilogue_ids epilogue_window_end "
              "event_characteristic_id drop_group_dungeon drop_group_explore drop_group_contact mission_character_id key_rate_open_time",
              (dict(event_id=event, character_id=HERO, beast_id=BEAST, caulis_key_id=KEYS[event], prologue_id=1, epilogue_ids=list(STORIES)[-1],
                    epilogue_window_end=event_of(event).end(), event_characteristic_id=HERO_TRAIT, drop_group_dungeon=ROOM_DROPS,
                    drop_group_explore=EXPLORE_DROPS, drop_group_contact=CONTACT_DROPS, mission_character_id=HERO_FORM,
                    key_rate_open_time=event_of(event).start(day=2)) for event in EVENTS))
    out.sheet("124_caulis_stories", "id enabled sub_title event_id need_key_count no key_open_date",
              (dict(id=id, sub_title=title, event_id=EVENT, need_key_count=1, no=no, key_open_date=KEYS_OPEN)
               for no, (id, title) in enumerate(STORIES.items(), 1)))
    out.sheet("136_caulis_talks", "id enabled sub_title event_id sympathy_stage unlock_key_count key_open_date",
              (dict(id=stage - 1, sub_title=title, event_id=EVENT, sympathy_stage=stage, unlock_key_count=1,
                    key_open_date=KEYS_OPEN) for stage, title in TALKS.items()))


def make_rewards(out):
    tasks, rewards = [], []

    def reward(item, count):
        group = FIRST_REWARD + len(rewards)
        kind = dict(type=CARD, card_id=CARD_REWARD) if item == "card" else dict(type=ITEM, item_id=item)
        rewards.append(dict(id=group, group_id=group, count=count) | kind)
        return group

    check_numbers(TASKS, "caulis")
    for event in EVENTS:
        for number, tab, kind, title, text, steps in TASKS:
            tasks += [dict(id=100 * event + number, no=no, title=title, description=text.format(count), tab=tab, type=kind, value_1=0, value_2=0,
                           num=count, reward_group_id=reward(KEYS[event] if item == "key" else item, amount), caulis_scenario_id=story,
                           event_id=event) for no, (count, (item, amount), story) in enumerate(steps, 1)]
    out.sheet("135_caulis_tasks", "id no enabled title description tab type value_1 value_2 num reward_group_id caulis_scenario_id event_id",
              tasks)
    steps = [(points, reward(*what), story) for points, what, story in STEPS]
    out.sheet("351_caulis_steps", SHARED_COLUMNS[351],
              for_events(dict(points=points, reward_group_id=group, caulis_scenario_id=story) for points, group, story in steps))
    out.sheet("009_rewards_of_caulis", SHARED_COLUMNS[9], rewards)


def make_maps(out):
    chance = random.Random(110)
    rooms = []
    for number in MAPS:
        for phase in PHASES:
            for column in NARROW.get(phase, COLUMNS[(phase - 1) % len(COLUMNS)]):
                kind = chance.choices(list(KINDS), KINDS.values())[0]
                if phase == PHASES[0]:
                    kind = START_ROOM
                is_boss = phase == PHASES[-1]
                if is_boss:
                    kind = BATTLE
                ranks = (4,) if is_boss else (1,) if phase < 9 else (1, 2) if phase < 17 else (2, 3)
                rooms.append(dict(map_id=number, phase_id=phase, space_no=column, quest_type=kind, boss_flag=is_boss,
                                  disaster_ranks=ranks if kind == BATTLE else 0))
    out.sheet("139_caulis_maps", "map_id phase_id space_no enabled quest_type boss_flag disaster_ranks", rooms)
    out.sheet("141_caulis_map_groups", "map_group_id map_id enabled lottery_rate",
              (dict(map_group_id=room, map_id=number, lottery_rate=10 if number == room else 5) for room in ROOMS for number in MAPS))


def make_dungeons(out):
    rows = []
    for room, (name, cost, key, clears, jewels, sympathy, league, limit) in DUNGEONS.items():
        hard = HARDNESS[room]
        rows.append(dict(id=room, name=name, key_cost=cost, key_dungeon=key, key_clear_count=clears, map_group_id=room, event_point=jewels,
                         sympathy_exp=sympathy, sage_league_exp=league, clear_count_limit_per_day=limit, special_drop_prob=5 * room,
                         trap_damage_min=int(40 * hard), trap_damage_max=int(90 * hard), floor_count=1, recommend_min_param=int(600 * hard),
                         boss_disaster_id=100 * room + 40 + (room - 1) % 3 + 1, key_rate_ids=list(KEY_RATES)))
    out.sheet("137_caulis_dungeons", "id enabled name key_cost key_dungeon key_clear_count map_group_id event_point sympathy_exp sage_league_exp "
              "clear_count_limit_per_day special_drop_prob trap_damage_min trap_damage_max floor_count recommend_min_param boss_disaster_id "
              "key_rate_ids", rows)
    out.sheet("138_caulis_key_rates", "id enabled key_rate timed_open_flag",
              (dict(id=id, key_rate=rate, timed_open_flag=timed) for id, (rate, timed) in KEY_RATES.items()))
    out.sheet("140_caulis_quests", "id enabled name icon",
              (dict(id=id, name=name, icon=f"dungeon_room_{id}") for id, name in enumerate("入口 休憩 厄災 回復 復活 魔獣 宝箱 修練 祝福".split(), 1)))
    out.sheet("142_caulis_skills", "dungeon_id type enabled value",
              (dict(dungeon_id=room, type=kind, value=10 if kind <= 2 else 5) for room in ROOMS for kind in range(1, 5)))


def make_disasters(out):
    by_rank, groups, disasters = [], [], []
    for room in ROOMS:
        for rank, (name, hp, least, most, drop_min, drop_max, jewels, sympathy, league) in RANKS.items():
            group = 10 * room + rank
            by_rank.append(dict(dungeon_id=room, rank=rank, disaster_group_id=group, drop_min=drop_min, drop_max=drop_max,
                                event_point=jewels, sympathy_exp=sympathy, sage_league_exp=league))
            models = [(room - 1) % 3 + 1] if rank == 4 else list(DISASTERS)
            for model in models:
                kind, _ = DISASTERS[model]
                hard = HARDNESS[room]
                disasters.append(dict(id=10 * group + model, name=name.format(kind), model_no=model, hp=int(hp * hard), power_min=int(least * hard),
                                      power_max=int(most * hard), evasion_rate=90, hit_rate=90))
                groups.append(dict(disaster_group_id=group, disaster_id=10 * group + model, lottery_rate=10))
    out.sheet("146_caulis_ranks", "dungeon_id rank enabled disaster_group_id drop_min drop_max event_point sympathy_exp sage_league_exp", by_rank)
    out.sheet("147_caulis_disaster_groups", "disaster_group_id disaster_id enabled lottery_rate", groups)
    out.sheet("148_caulis_disasters", "id enabled name model_no hp power_min power_max evasion_rate hit_rate", disasters)
    out.sheet("149_caulis_disaster_ranks", "event_id rank enabled characteristic_group_id characteristic_prob",
              for_events(dict(rank=number, characteristic_group_id=min(number, 3), characteristic_prob=50) for number in ROOMS))
    out.sheet("150_caulis_traits", "characteristic_group_id no enabled characteristic_id",
              (dict(characteristic_group_id=group, no=no, characteristic_id=id) for group, ids in TRAITS.items() for no, id in enumerate(ids, 1)))


def make_drops(out):
    columns = {ITEM: "item_id", CARD: "character_card_id", BACKGROUND: "background_id"}
    drops = [dict(drop_group_id=group, reward_type=ITEM, item_id=item, lottery_rate=weight, drop_num_min=least, drop_num_max=most)
             for group, rows in DROPS.items() for item, weight, least, most in rows]
    drops += [{"drop_group_id": len(DROPS) + 1, "reward_type": kind, columns[kind]: id, "lottery_rate": 10, "drop_num_min": 1, "drop_num_max": 1}
              for kind, id, _ in SPECIAL_DROPS]
    out.numbered_sheet("152_caulis_drops", "id enabled drop_group_id reward_type item_id character_card_id mission_character_id background_id "
                       "lottery_rate drop_num_min drop_num_max", drops)
    out.sheet("151_caulis_drop_groups", "caulis_drop_group_id rarity drop_group_id enabled lottery_rate",
              (dict(caulis_drop_group_id=group, rarity=rarity, drop_group_id=drops, lottery_rate=weight)
               for group, rows in DROP_GROUPS.items() for rarity, drops, weight in rows))
    out.sheet("153_caulis_dungeon_drops", "event_id dungeon_id enabled special disaster_1 disaster_2 disaster_3 disaster_4",
              for_events(dict(dungeon_id=room, special=SPECIAL, disaster_1=1, disaster_2=2, disaster_3=3, disaster_4=4) for room in ROOMS))
    out.sheet("145_caulis_drop_limits", "event_id no enabled type item_id drop_limit_num",
              for_events(dict(no=no, type=kind, item_id=id, drop_limit_num=limit) for no, (kind, id, limit) in enumerate(SPECIAL_DROPS, 1)))


def make_beast(out):
    out.sheet("143_caulis_blessings", "type unused enabled value level",
              (dict(type=kind, value=10000 * (first + more * (level - 1)), level=level) for kind, (first, more) in BLESSINGS.items() for level in BLESSING_LEVELS))
    out.sheet("144_caulis_meetings", "event_id no enabled sympathy_exp drop_prob lottery_rate text",
              for_events(dict(no=no, sympathy_exp=exp, drop_prob=drop, lottery_rate=weight, text=text) for no, (exp, drop, weight, text) in enumerate(MEETINGS, 1)))
    out.sheet("156_caulis_beasts", "id name shadow_size height effect_size shadow_position",
              (dict(id=id, name=name, shadow_size=shadow, height=height, effect_size=size, shadow_position=0)
               for id, (name, shadow, height, size) in BEASTS.items()))
    commands, responses = [], []
    for event in EVENTS:
        for number, (name, cost, level, reactions, texts) in enumerate(COMMANDS):
            command = 10 * event + number
            low, middle, high, highest = reactions
            commands.append(dict(id=command, event_id=event, command_name=name, type=number == len(COMMANDS) - 1, cost_point=cost, key_level=level or "",
                                 low=low, middle=middle, high=high, highest=highest))
            responses += [dict(id=10 * command + stage, interaction_command_id=command, sympathy_stage=stage, lottery_rate=10,
                               motion_name=f"caulis_beast_reaction_{MOTIONS[stage].split()[number]}", text=text)
                          for stage, text in zip(STAGES, texts.split())]
    out.sheet("157_caulis_commands", "id enabled event_id command_name type cost_point key_level low middle high highest", commands)
    out.sheet("158_caulis_responses", "id enabled interaction_command_id sympathy_stage lottery_rate motion_name text", responses)
    out.sheet("159_caulis_foods", "event_id enabled food_id", for_events(dict(food_id=food) for food in FOODS))
    out.sheet("160_caulis_reactions", "sympathy_stage reaction enabled get_sympathy_exp drop_rate",
              (dict(sympathy_stage=stage, reaction=reaction, get_sympathy_exp=exp + 2 * stage, drop_rate=5 * stage + 5 * reaction)
               for stage in STAGES for reaction, exp in REACTIONS.items()))
    total, levels = 0, []
    for level in LEVELS:
        step = 20 * (level - 1)
        total += step
        levels.append(dict(level=level, next_level_exp=step, sum_exp=total, sympathy_stage=(level - 1) // 5 + 1, attack_prob=5 + 2 * level,
                           drop_prob=5 + level, heal_prob=20 + 2 * level, heal_count_limit=1 + level // 5))
    out.sheet("161_caulis_sympathy", "level enabled next_level_exp sum_exp sympathy_stage attack_prob drop_prob heal_prob heal_count_limit", levels)


def make_tower(out):
    out.sheet("154_caulis_slots", "id enabled slot_type slot_name reward_count_limit",
              (dict(id=id, slot_type=kind, slot_name=name, reward_count_limit=limit) for id, (name, kind, limit) in enumerate(TOWER, 1)))
    out.sheet("155_caulis_times", "slot_id slot_time_no enabled minutes consume_tp consume_mp mp_factor keys user_exp sympathy_exp drop_min drop_max",
              (dict(slot_id=slot, slot_time_no=no, minutes=minutes, consume_tp=tp, consume_mp=mp, mp_factor=BOOST, keys=keys, user_exp=exp,
                    sympathy_exp=sympathy, drop_min=least, drop_max=most)
               for slot in range(1, len(TOWER) + 1) for no, (minutes, tp, mp, keys, exp, sympathy, least, most) in enumerate(TIMES, 1)))


def make(out):
    make_event(out)
    make_rewards(out)
    make_maps(out)
    make_dungeons(out)
    make_disasters(out)
    make_drops(out)
    make_beast(out)
    make_tower(out)
