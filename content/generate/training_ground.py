"""The training ground: its stages, the computer's parties there, what they drop, and the leagues."""
from datetime import datetime
from enum import IntEnum

from cooking import grown
from plans import day, last_day, one_of, read, tell
from world import PARAMETERS, SHARED_COLUMNS, Item, cycle
from yearly import YEARS

COUNTRIES = (1, 2, 3, 4, 5)
Position = IntEnum("Position", "sky land marine")
SKY, LAND, MARINE = POSITIONS = tuple(Position)
PLACES, WEATHERS = range(1, 9), range(1, 10)
RUINS, CAVE, GRAVES, FOREST, PLAIN, BRIDGE, LAKE, CHURCH = PLACES
CLEAR, SUNNY, CLOUDY, RAIN, WIND, SNOW, THUNDER, STORM, RAINBOW = WEATHERS
FOR_EVER = datetime(2098, 12, 31, 23, 59, 59)

# ---- constraints. The kinds of sheet 198, and how a group uses their values

COUNTRY, CHARACTERS, FORMS, POWER, PARAMETER, SCORE, RARITY, CHARACTERISTICS = range(1, 9)
HELD, NOT_HELD = 1, 2
ALL, ANY = 1, 2
EVERYBODY = 9  # as the number of members who need a characteristic
CONSTRAINTS = {  # group: rows of kind, value1, value2, value3, value4
    1: [(COUNTRY, 1, 1, 0)],
    2: [(SCORE, 1000, 0, 0)],
    3: [(RARITY, 0, 0, 0, [1, 2, 3])],
    4: [(PARAMETER, 150, 0, 2)],
    5: [(CHARACTERISTICS, HELD, 1, ANY, [3, 8, 13, 18, 23, 28])],
    6: [(CHARACTERS, 0, 0, 0, [1])],
    7: [(COUNTRY, 2, 1, 3), (POWER, 1500, 0, 0)],
    8: [(FORMS, 0, 0, 0, [94])],
    9: [(PARAMETER, 1200, 0, 0), (PARAMETER, 200, 0, 4)],
    10: [(CHARACTERISTICS, NOT_HELD, EVERYBODY, ALL, [5, 10]), (COUNTRY, 5, 2, 0)],
    11: [(SCORE, 1200, 0, 0), (COUNTRY, 3, 1, 0)],
    12: [(RARITY, 0, 0, 0, [1, 2]), (POWER, 0, 3800, 0)],
}

# ---- trials: four levels for each country. A stage's id is 4 * country + 1 - level, so that the last one of the first
# country, which asks for a whole party and nothing else, is number 1

LEVELS = (1, 2, 3, 4)
# The rivals' power by level. A newcomer's automatic party has about 1500 on the fourth day and 2000 in the third week.
# To win, it usually needs half as much again as the rivals, whose leaders have good skills.
POWERS = {1: 800, 2: 1300, 3: 1900, 4: 2800}
TRIALS = {  # country: for each level name, place, weather, positions, constraints
    1: (("灯台めぐり", PLAIN, SUNNY, [SKY], 0), ("港の腕くらべ", BRIDGE, CLEAR, [LAND], 1),
        ("広場の模擬戦", CHURCH, CLOUDY, [SKY, LAND], 6), ("星見の塔の試練", RUINS, RAINBOW, POSITIONS, 0)),
    2: (("雪原の足ならし", PLAIN, SNOW, [LAND], 0), ("氷柱の抜け道", CAVE, CLOUDY, [MARINE], 2),
        ("オーロラの見張り", FOREST, CLEAR, [LAND, MARINE], 7), ("冬の王の試練", GRAVES, STORM, POSITIONS, 0)),
    3: (("風鈴通りの手合わせ", BRIDGE, WIND, [MARINE], 0), ("霧の川わたり", LAKE, RAIN, [SKY], 3),
        ("竹林の夜回り", FOREST, CLOUDY, [SKY, MARINE], 8), ("月読みの試練", RUINS, CLEAR, POSITIONS, 0)),
    4: (("楽隊広場の前座", PLAIN, CLEAR, [SKY], 0), ("からくり屋敷の門番", CHURCH, THUNDER, [LAND], 4),
        ("仮面市の大一番", GRAVES, SUNNY, [SKY, LAND], 9), ("祝祭の試練", BRIDGE, RAINBOW, POSITIONS, 0)),
    5: (("浜辺の準備運動", LAKE, SUNNY, [LAND], 0), ("果樹園の番人", FOREST, RAIN, [MARINE], 5),
        ("入り江の舟くらべ", CAVE, WIND, [LAND, MARINE], 10), ("太陽の試練", PLAIN, CLEAR, POSITIONS, 0)),
}

# ---- contests: limited campaigns, some of which have a league of their own. What is over stays: who comes back later gets
# the league's reward

Rivals = IntEnum("Rivals", "computer players")
Choice = IntEnum("Choice", "fixed changing")  # lottery groups: the first place, weather or parameter, or any
FIXED, CHANGING = Choice
MOST_CONTESTS = 5  # for which the stages' list has tabs


def stage_id(text):
    """3 1: the contest's number and the stage's. "3-1" would be a date to a spreadsheet program."""
    contest, _, number = text.partition(" ")
    if contest not in [str(contest.id) for contest in CONTESTS] or not number.isdecimal():
        raise ValueError(f"a stage has the number of its contest and its own, such as {CONTESTS[-1].id} 1, not {text}")
    return text


def unreachable(stage):
    if stage.after and max(stage.after) >= int(stage.stage.partition(" ")[2]):
        yield "after", "only earlier stages can be won before"


CONTESTS = read("contests.csv", id=int, name=str, league=(int, None), first=(day, datetime(2026, 1, 1, 4)),
                last=(last_day, FOR_EVER), text=str)
tell([f"{contest.written_at}: more than {MOST_CONTESTS} contests would be open on its first day, and the others have no tab"
      for contest in CONTESTS if sum(one.first <= contest.first <= one.last for one in CONTESTS) > MOST_CONTESTS])
STAGES = read("contest_stages.csv", unreachable, stage=stage_id, name=str, after=([int], []), against=Rivals, environment=Choice,
              parameter=Choice, constraints=(one_of({str(id): id for id in CONSTRAINTS}), None), positions=[Position])

# ---- drops. Each weekday has an item of its own; the country adds its sugar

WEEKDAYS = {1: (401, "情熱の実"), 2: (402, "幸福の実"), 3: (403, "安らぎの実"), 4: (404, "静けさの実"), 5: (405, "誇りの実"),
            6: (306, "結晶のかけら"), 7: (310, "銀の星書")}
SUMMER = ("8/1", "8/14")
TRIAL_DROPS, LIMITED_DROPS = 100, 200

# ---- leagues: the points at which the ranks begin

SAGE_RANKS = (10, 100, 250, 450, 700, 1000, 1400, 1900, 2500, 3200)
WINNER_RANKS = (10, 50, 120, 220, 350, 520, 740, 1000, 1350, 1800)
EVENT_RANKS = (10, 50, 120, 220, 350)


def forms_by_country(out):
    """The forms of each country that can take a position from the start."""
    forms = {}
    for row in out.rows(10):
        forms.setdefault((int(row["kuni"]), int(row["position1"])), []).append(int(row["id"]))
    return forms


class Npcs:
    """The computer's characters. Their ids count on."""

    def __init__(self, forms):
        self.forms, self.rows = forms, []

    def add(self, country, position, power, skill, place):
        id = len(self.rows) + 1
        forms = self.forms[country, position]
        share = max(40, (power - 350) * 4 // 25)  # of each parameter, as the ratings count
        params = [share * (85 + (id * 7 + param * 11) % 31) // 100 for param in PARAMETERS]
        self.rows.append(dict(npc_id=id, mission_chara_id=forms[(id * 3 + place) % len(forms)], basic_params=params,
                              score=sum(params), forging_leader_skill_lv=skill, forging_member_skill_lv=skill,
                              acquired_characteristics=[cycle(id, 30)]))
        return id

    def party(self, country, positions, power, skill=1):
        """A party of other countries' characters has country 0."""
        return {position.name: [self.add(country or cycle(position + place), position, power, skill, place)
                                for place in range(3)] if position in positions else None
                for position in POSITIONS}


def trials(npcs):
    stages, parties = [], []
    for country in COUNTRIES:
        for level, (name, place, weather, positions, group) in zip(LEVELS, TRIALS[country]):
            id = 4 * country + 1 - level
            parties.append(dict(id=id) | npcs.party(country, positions, POWERS[level], level))
            stages.append(dict(id=id, stage_name=name, country_id=country, trial_level=level, npc_party_id=id,
                               weather_id=weather, place_id=place, constraint_group_id=group,
                               position_constraint=positions, param_group_id=cycle(country + level),
                               forging_drop_group_id=TRIAL_DROPS + country, drop_min=level, drop_max=level + 2,
                               en_min=300 * level, en_max=500 * level, first_reward_group_id=9000 + level,
                               mp_cost=1 if level < 4 else 2))
    return stages, parties


def tutorial_parties(npcs):
    """The first is the player's, who wins against the second. Each of the others comes from one country."""
    for id, power in enumerate((2600, 1700, 1800, 1900, 2000, 2100, 2200), 1):
        yield dict(id=id) | npcs.party(0 if id == 1 else cycle(id, 5), POSITIONS, power, 3 if id == 1 else 1)


def limited(npcs):
    stages, parties = [], []
    leagues = {contest.id: contest.league for contest in CONTESTS}
    for stage in STAGES:
        contest, id = map(int, stage.stage.split())
        party = 100 * contest + id if stage.against == Rivals.computer else None
        if party:
            parties.append(dict(id=party) | npcs.party(0, stage.positions, 800 + 400 * id, id))
        stages.append(dict(campaign_id=contest, stage_id=id, stage_name=stage.name, required_stage=stage.after,
                           npc_party_id=party, environment_group_id=stage.environment, param_lottery_group_id=stage.parameter,
                           constraint_group_id=stage.constraints, position_constraint=stage.positions,
                           forging_drop_group_id=LIMITED_DROPS + contest, drop_min=1 + id, drop_max=3 + id,
                           en_min=500 * id, en_max=800 * id, event_league_point_win=10 * id if leagues[contest] else None,
                           first_reward_group_id=9010 + id, mp_cost=1))
    return stages, parties


def drops():
    """The groups that stages name, and the items of each drop group."""
    def item(group, id, rate, least, most):
        return dict(drop_group_id=group, reward_type=1, reward_id=id, lottery_rate=rate, min=least, max=most)

    groups, items = [], []
    for country in COUNTRIES:  # drop groups 1 to 5: the countries
        items += [item(country, 9 + country, 70, 1, 3), item(country, 310 + country, 30, 1, 1)]
        groups += [dict(id=TRIAL_DROPS + country, drop_group_id=group, lottery_rate=rate)
                   for group, rate in ((country, 60), (20 + country, 15), (20, 25))]
        items += [item(20 + country, ingredient, 1, 1, 2) for ingredient in grown(country)]  # 21 to 25: for the kitchen
    items += [item(20, 305, 70, 2, 4), item(20, 306, 25, 1, 2), item(20, 309, 5, 1, 1)]
    for weekday, (theme, _) in WEEKDAYS.items():  # 11 to 17
        items.append(item(10 + weekday, theme, 100, 1, 1))
        groups += [dict(id=10 * weekday + country, drop_group_id=group, lottery_rate=rate)
                   for country in COUNTRIES
                   for group, rate in ((country, 45), (20 + country, 10), (10 + weekday, 20), (20, 25))]
    groups += [dict(id=LIMITED_DROPS + contest.id, drop_group_id=group, lottery_rate=rate)
               for contest in CONTESTS for group, rate in ((20, 50), (30, 10), (10 + cycle(contest.id, len(WEEKDAYS)), 40))]
    items += [item(30, ingredient, 1, 1, 1) for country in COUNTRIES for ingredient in grown(country, rare=True)]
    return groups, items


def ranks(points, first, end):
    """Their rewards; a league that never ends has no last ones."""
    return [dict(rank=rank, need_league_point=need, first_reward_group_id=first + rank,
                 end_reward_group_id=end and end + rank)
            for rank, need in enumerate(points, 1)]


def rewards():
    def group(id, *contents):
        return [dict(group_id=id, type=1, item_id=item, count=count) for item, count in contents]

    for level in LEVELS:
        yield from group(9000 + level, (Item.stones, 5 * level), (Item.en, 2000 * level), (Item.growth, 100 * level))
    for stage in sorted({int(stage.stage.partition(" ")[2]) for stage in STAGES}):
        yield from group(9010 + stage, (Item.stones, 5), (Item.en, 2000 * stage))
    for first, end, count in ((9100, 9120, 10), (9140, 9160, 10), (9180, 9200, 5)):
        for rank in range(1, count + 1):
            yield from group(first + rank, (Item.stones, 2 if rank < 5 else 5), (Item.en, 1000 * rank))
            yield from group(end + rank, (Item.en, 2000 * rank), (Item.growth, 50 * rank))


def make(out):
    npcs = Npcs(forms_by_country(out))
    stages, parties = trials(npcs)
    limited_stages, limited_parties = limited(npcs)
    out.sheet("196_trial_stages", """id enabled stage_name country_id trial_level npc_party_id weather_id place_id
              constraint_group_id position_constraint param_group_id forging_drop_group_id drop_min drop_max en_min
              en_max first_reward_group_id mp_cost""", stages)
    out.sheet("199_trial_npc_parties", "id enabled sky land marine", parties)
    out.sheet("219_practice_tutorial_parties", "id enabled sky land marine", tutorial_parties(npcs))
    out.sheet("200_forging_npcs", """npc_id enabled mission_chara_id basic_params score forging_leader_skill_lv
              forging_member_skill_lv acquired_characteristics""", npcs.rows)
    out.sheet("198_constraint_groups", "group_id type no enabled value1 value2 value3 value4",
              (dict(zip(("type", "value1", "value2", "value3", "value4"), row), group_id=group, no=no)
               for group, rows in CONSTRAINTS.items() for no, row in enumerate(rows, 1)))

    out.sheet("232_limited_campaigns", "id enabled no start_time end_time event_league_id event_league_name text",
              (dict(id=contest.id, no=contest.id, start_time=contest.first, end_time=contest.last,
                    event_league_id=contest.league, event_league_name=contest.name, text=contest.text) for contest in CONTESTS))
    out.sheet("233_limited_stages", """campaign_id stage_id enabled stage_name required_stage npc_party_id
              environment_group_id param_lottery_group_id constraint_group_id position_constraint forging_drop_group_id
              drop_min drop_max en_min en_max unused1 unused2 event_league_point_win unused3 first_reward_group_id
              mp_cost""", limited_stages)
    out.sheet("238_limited_npc_parties", "id enabled sky land marine", limited_parties)
    out.sheet("234_environment_lotteries", """environment_group_id country_id enabled place_lottery_group_id
              weather_lottery_group_id weight""",
              [dict(environment_group_id=FIXED, country_id=1, place_lottery_group_id=FIXED, weather_lottery_group_id=FIXED,
                    weight=1)] +
              [dict(environment_group_id=CHANGING, country_id=country, place_lottery_group_id=CHANGING,
                    weather_lottery_group_id=CHANGING, weight=1) for country in COUNTRIES])
    for sheet, ids in (("235_place_lotteries", PLACES), ("236_weather_lotteries", WEATHERS),
                       ("237_param_lotteries", PARAMETERS)):
        out.sheet(sheet, "lottery_group_id id enabled weight",
                  [dict(lottery_group_id=FIXED, id=1, weight=1)] +
                  [dict(lottery_group_id=CHANGING, id=id, weight=1) for id in ids])

    out.sheet("206_practice_weekdays", "day enabled central north east west south unused1 unused2 text",
              (dict(zip(("central", "north", "east", "west", "south"), (10 * day + country for country in COUNTRIES)),
                    day=day, text=f"本日の訓練では「{name}」がドロップ！") for day, (_, name) in WEEKDAYS.items()))
    out.sheet("202_practice_periods", "id enabled type start_time end_time",
              (dict(id=year, type=3, start_time=f"{year}/{SUMMER[0]} 4:00:00", end_time=f"{year}/{SUMMER[1]} 4:00:00")
               for year in YEARS))
    out.sheet("240_practice_period_texts", "period_id day enabled text",
              (dict(period_id=year, day=day, text=f"夏の訓練！　本日は「{name}」がドロップ！")
               for year in YEARS for day, (_, name) in WEEKDAYS.items()))
    groups, items = drops()
    out.sheet("208_forging_drop_groups", "id drop_group_id enabled lottery_rate", groups)
    out.numbered_sheet("209_forging_drop_items", """id enabled drop_group_id reward_type reward_id lottery_rate min
                       max""", items)

    out.sheet("210_sage_ranks", """rank enabled need_league_point first_reward_group_id end_reward_group_id drop_min
              drop_max en_min en_max""",
              (row | dict(drop_min=1 + row["rank"] // 4, drop_max=3 + row["rank"] // 3, en_min=200 + 50 * row["rank"],
                          en_max=400 + 80 * row["rank"]) for row in ranks(SAGE_RANKS, 9100, 9120)))
    out.sheet("212_practice_winner_ranks", "rank enabled need_league_point first_reward_group_id end_reward_group_id",
              ranks(WINNER_RANKS, 9140, 9160))
    out.sheet("213_stronger_rival_bonuses", "id enabled evaluation_ratio_min bonus_point",
              (dict(id=id, evaluation_ratio_min=100 * (id - 1), bonus_point=5 * (id - 1)) for id in range(1, 5)))
    out.sheet("239_event_league_ranks", """event_league_id rank enabled need_league_point first_reward_group_id
              end_reward_group_id""",
              (dict(event_league_id=contest.league) | row for contest in CONTESTS if contest.league
               for row in ranks(EVENT_RANKS, 9180, 0 if contest.last == FOR_EVER else 9200)))
    out.numbered_sheet("009_rewards_of_battles", SHARED_COLUMNS[9], rewards())
