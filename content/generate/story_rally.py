"""The story rally: its squares, courses, companions and treasures (sheets 251 to 263, 269 and 270) and their scripts.

stories/story_rally.txt holds what the squares play, lines/story_rally.csv what the companions say on the way.
"""
import re
from collections import defaultdict

from events import STAMPS, event_of
from output import CONTENT
from places import written
from plans import blocks, in_balloon
from tables import Mistake, read_table
from world import SHARED_COLUMNS, check_numbers, nameless

EVENT, CHAPTER = 108, 12
STORY = CONTENT / "stories/story_rally.txt"
HUNGER, TREASURES = 16000, range(16011, 16016)  # items
COMPANIONS = {1: ("miori", "nenne", "balto"), 2: ("hald", "lilya", "eina"), 3: ("suzune", "kohaku", "lin"),
              4: ("berna", "quill", "margo"), 5: ("palma", "sol", "nadia")}
COUNTRIES = {1: "中央の国・港", 2: "北の国・雪原", 3: "東の国・川べり", 4: "西の国・遊園地", 5: "南の国・浜"}
MUSIC = {1: "central_bgm", 2: "north_bgm", 3: "east_bgm", 4: "west_bgm", 5: "south_bgm"}
COURSES = {1: ("巣立ちを待つ道", "帰る場所の道"), 2: ("五十年ごしの道", "灯りをともす道"), 3: ("音をたずねる道", "光をとどける道"),
           4: ("最後の幕への道", "百の冠の道"), 5: ("夕ごはんの道", "おかわりの道")}
TREASURE_NAMES = (("港の青いポット", "かもめの一家が、巣立つまで住んでいました。"), ("雪だるまのカップ", "五十年のあいだ、次の列車を待っていました。"),
                  ("渡し場の銀のさじ", "霧の日に、何艘もの舟を家へ呼びました。"), ("王さまの砂糖つぼ", "さかさにすると、冠になります。"),
                  ("浜の夕日のお盆", "「ごはんだよ」と、海まで光って知らせました。"))
# Number, name, country whose peek opens it, cost, cooks, look, comment with blanks; then for each blank its phrases, whose
# numbers go on through all dishes.
DISHES = [
    (1, "港の朝スープ", 0, 30, (1, 3), "soup", "#1飲むと、#2がほどけてくる味。",
     ((1, "朝いちばんに"), (2, "雨の夜に"), (3, "だれかと")), ((4, "眠気"), (5, "肩の力"), (6, "昨日のけんか"))),
    (2, "星くずパンケーキ", 0, 40, (11, 16), "pancakes", "ひと口で#1の気分。ただし#2に注意。",
     ((7, "お祭り"), (8, "夜ふかし"), (9, "一等賞")), ((10, "食べすぎ"), (11, "ひとりじめ"), (12, "星の音"))),
    (3, "三度目の朝ごはんパン", 1, 40, (4, 2), "toast", "一枚は#1のぶん、もう一枚は#2のぶん。",
     ((13, "自分"), (14, "かもめ"), (15, "猫")), ((16, "配達"), (17, "おしゃべり"), (18, "昼寝"))),
    (4, "停車時間の蜜ココア", 2, 50, (7, 8), "cocoa", "蜜は#1まで。と言いつつ、#2。",
     ((19, "三さじ"), (20, "五さじ"), (21, "夜明け")), ((22, "もう一さじ"), (23, "駅長には内緒"), (24, "ふた口で完飲"))),
    (5, "渡し場のだんご汁", 3, 50, (12, 11), "dumpling_soup", "だんごの数は#1。数えたのは#2。",
     ((25, "十二個"), (26, "十一個"), (27, "流れしだい")), ((28, "リン"), (29, "コハク"), (30, "川の魚"))),
    (6, "幕間のかぼちゃパイ", 4, 60, (15, 14), "pumpkin_pie", "#1のパイ。思わず#2してしまう。",
     ((31, "三拍子"), (32, "主役級"), (33, "ないしょ")), ((34, "拍手"), (35, "おかわり"), (36, "腹話術"))),
    (7, "桃と潮風のカレー", 5, 60, (18, 19), "curry", "隠し味の#1が、ぜんぜん#2。",
     ((37, "桃"), (38, "海"), (39, "元気")), ((40, "隠れていない"), (41, "負けていない"), (42, "足りない"))),
]
REACTIONS = dict(surprise=1, question=2, music=3, cloudy=4, heart=5, hearts=6, quiet=7)
COMMENTS = dict(start=1, great=2, success=3, little=4, much=5, group=6, chosen=7, idle=8, tap=9)  # their cues
STAGES = {1: "bg_harbour_1", 2: "bg_snow_1", 3: "bg_river_1", 4: "bg_fair_1", 5: "bg_beach_1"}
SAGE = 999
BRIMS = dict(berna=(10, 16), palma=(24, 34))  # up and to the right: a reaction stands clear of a wide hat
LEFT, MIDDLE, RIGHT = 1, 2, 3
# The squares of the two courses: (place, position) by set. Tea is no scenario.
TEA = None
WALKS = (([("a1", MIDDLE)], [("left", LEFT), ("right", RIGHT)], [(TEA, MIDDLE)], [("a_end", MIDDLE)]),
         ([("b1", MIDDLE)], [("duo", LEFT), (TEA, RIGHT)], [("b_end", MIDDLE)]))
COURSE_PRICE = 8
# The numbers of the scenarios that players read, in each country. Where its three companions speak, one has three.
PLACES = dict(prologue=1, epilogue=2) | dict(
    branch=1, common=2, a1=5, left=8, right=11, a_end=14, b1=17, b_end=20, peek=23, true=24, duo=25)
SECOND_DAY, THIRD_DAY = (event_of(EVENT).start(day) for day in (2, 3))
REWARDS = dict(hunger=8260, hungry=8261, companion=8262, course=8263)  # groups; 8250 + country: its treasure


def mini(chara):
    return 10 * chara - 6


def read_scenarios():
    """(country, place, title, lines) in the file's order."""
    for heading, lines in blocks(STORY):
        if not re.fullmatch(r"[0-5] \w+ .+", heading):
            raise Mistake(f"{heading.written_at}: a scenario begins with == COUNTRY PLACE TITLE")
        country, place, title = heading.split(maxsplit=2)
        yield int(country), place, title, lines


class Story:
    """Gives each scenario its id and its script, or three of them where the companions speak."""

    def __init__(self, ids):
        self.ids, self.scripts, self.rows, self.found = ids, [], [], {}
        self.talks, self.dialogues = defaultdict(list), {}
        for country, place, title, lines in read_scenarios():
            if place == "tea":
                self.talks[country].append(f"rally_tea_{country}_{len(self.talks[country]) + 1}")
                self.scripts += ["", f"== {self.talks[country][-1]} talk", *lines]
            elif place == "duo":
                self.dialogues[country] = lines
                self.add(country, place, title, None, duo=EVENT * 10 + country)
            elif any(line.lstrip().startswith("@") for line in lines):
                for key in COMPANIONS[country]:
                    if not any(line.lstrip().startswith(f"@{key} ") for line in lines):
                        raise Mistake(f"{title.written_at}: {key} says nothing here")
                    own = [line.replace(f"@{key} ", f"{key} ", 1) for line in lines]
                    self.add(country, place, title, [line for line in own if not line.lstrip().startswith("@")], key)
            else:
                if place == "branch" and sum(line.startswith("? ") for line in lines) != len(COMPANIONS[country]):
                    raise Mistake(f"{title.written_at}: this needs an answer for each companion, in their order")
                self.add(country, place, title, lines)

    def add(self, country, place, title, lines, companion=None, duo=None):
        number = PLACES.get(place, 0) + (COMPANIONS[country].index(companion) if companion else 0)
        id = 1000 * country + number
        if place not in PLACES or any(row["id"] == id for row in self.rows):
            raise Mistake(f"{title.written_at}: there is no place {place}, or another scenario has it. The places are {', '.join(PLACES)}")
        script = "_".join(filter(None, ("rally", str(country), place, companion)))
        if lines:
            self.scripts += ["", written(title.written_at, f"== {script} {title}"), *lines]
        self.found[country, place, companion] = id
        self.rows.append(dict(written_at=title.written_at, id=id, event_id=EVENT, tab=2 if place == "peek" else 1, category=country,
                              title=f"{title}・{self.ids[companion][1]}" if companion else title,
                              script=script if lines else None, duo_dialogue_id=duo, start_time=THIRD_DAY if place == "epilogue" else None))

    def variants(self, country, place):
        """(companion or -1, scenario) for one square."""
        if place is TEA:
            return [(-1, -1)]
        if (country, place, None) in self.found:
            return [(-1, self.found[country, place, None])]
        return [(self.ids[key][0], self.found[country, place, key]) for key in COMPANIONS[country]]


def dialogue_lines(id, lines, ids):
    for no, line in enumerate(lines, 1):
        if not (speech := re.fullmatch(r"(\w+)(?: \((\w+)\))?: (.+)", line)) or speech[1] not in {"me", *ids}:
            raise Mistake(f"{line.written_at}: a speech begins with somebody's key, such as hald: よし。")
        speaker, reaction, words = speech.groups()
        yield dict(written_at=line.written_at, id=id, no=no, character_id=SAGE if speaker == "me" else ids[speaker][0],
                   text="\n".join(in_balloon(words, line.written_at)), reaction=REACTIONS.get(reaction, 0))


def treasures(out):
    names = [(HUNGER, "空腹ポイント", "旅をすると、おなかがすきます。だれかを招くと、もっとすきます。", "めぐり旅の食堂で、ごちそうできる"),
             (STAMPS, "旅の切手", "貼るのは手紙ではなく、くつの裏です。", "めぐり旅の新しいコースを開く")]
    names += [(id, *texts, "五つそろえると、最後のお話が読める") for id, texts in zip(TREASURES, TREASURE_NAMES)]
    out.sheet("004_items_of_the_rally", SHARED_COLUMNS[4],
              (dict(id=id, name=name, description=text, effect_description=use, type=26, rarity=3, max_num=999999, trade_en=0)
               for id, name, text, use in names))
    rewards = [(8250 + country, id, 1) for country, id in enumerate(TREASURES, 1)]
    rewards += [(REWARDS["hunger"], HUNGER, 100), (REWARDS["hungry"], HUNGER, 150), (REWARDS["companion"], 2, 3),
                (REWARDS["course"], 2, 5), (REWARDS["course"], HUNGER, 50)]
    out.numbered_sheet("009_rewards_of_the_rally", SHARED_COLUMNS[9],
                       [dict(group_id=group, type=1, item_id=item, count=count) for group, item, count in rewards])


def constants():
    prologue, true, treasure, rate, hunger, dish, pour, wait, help_page, name = range(1, 11)
    rows = [(prologue, 1), (true, 2), (rate, 1, 150), (rate, 2, 120), (hunger, HUNGER), (pour, 5000), (wait, 15000),
            (help_page, 3, 1, "help_rally_"), (help_page, 2, 2, "help_dining_"), (name, None, None, "幻の茶器")]
    rows += [(treasure, id, 1, f"{COUNTRIES[country]}のコースをはじめて歩ききる") for country, id in enumerate(TREASURES, 1)]
    rows += [(dish, number) for number, _, country, *_ in DISHES if not country]
    return [dict(zip(("type", "value1", "value2", "value3"), row)) for row in rows]


def make(out):
    ids = {row["key"]: (int(row["chara"]), row["called"]) for row in read_table("cast/cast.csv")}
    story = Story(ids)
    treasures(out)
    out.story("story_rally", ["# Made by generate/story_rally.py.", *story.scripts])
    out.numbered_sheet("251_rally_constants", "id enabled event_id type unused value1 value2 value3",
                       [dict(event_id=EVENT) | row for row in constants()])
    out.sheet("252_rally_groups", "id enabled event_id name start_time first_reward_group_id companions true_epilogue_id "
              "recommend_order tea_talks music",
              (dict(id=country, event_id=EVENT, name=name, start_time=SECOND_DAY if country > 3 else None,
                    first_reward_group_id=8250 + country, companions=[ids[key][0] for key in COMPANIONS[country]],
                    true_epilogue_id=story.found[country, "true", None], recommend_order=country,
                    tea_talks=story.talks[country], music=MUSIC[country]) for country, name in COUNTRIES.items()))
    steps = []
    for country in COUNTRIES:
        places = [("branch", 1, 1), ("common", 2, 0)]
        steps += [dict(group_id=country, order=order, companion=companion, scenario_id=scenario, chooses=chooses, position=MIDDLE)
                  for place, order, chooses in places for companion, scenario in story.variants(country, place)]
    out.numbered_sheet("253_rally_group_steps", "id enabled group_id order companion scenario_id chooses position", steps)
    courses, squares = [], []
    for country, names in COURSES.items():
        for number, (name, sets) in enumerate(zip(names, WALKS), 1):
            id = 100 * country + number
            courses.append(dict(id=id, name=name, group_id=country, need_item_id=STAMPS, need_item_count=COURSE_PRICE * (number - 1),
                                first_reward_group_id=REWARDS["course"],
                                clear_reward_group_id=REWARDS["hunger" if number == 1 else "hungry"]))
            squares += [dict(course_id=id, order=order, companion=companion, type=0, scenario_id=scenario, position=position)
                        for order, options in enumerate(sets, 1) for place, position in options
                        for companion, scenario in story.variants(country, place)]
    out.sheet("254_rally_courses", "id enabled name group_id need_item_id need_item_count first_reward_group_id "
              "clear_reward_group_id music", courses)
    out.numbered_sheet("255_rally_course_steps", "id enabled course_id order companion type scenario_id position", squares)
    out.sheet("256_rally_peeks", "course_id count enabled scenario_id food_id",
              (dict(course_id=100 * country + 1, count=1, scenario_id=story.found[country, "peek", None], food_id=food)
               for food, _, country, *_ in DISHES if country))
    out.sheet("257_rally_dishes", "id enabled name name_in_book event_id comment cost cooks",
              (dict(id=food, name=name, event_id=EVENT, cost=cost, cooks=cooks, comment=comment)
               for food, name, _, cost, cooks, _, comment, *_ in DISHES))
    phrases = [(id, phrase, food, place) for food, _, _, _, _, _, _, *blanks in DISHES
               for place, options in enumerate(blanks, 1) for id, phrase in options]
    check_numbers(DISHES, "story_rally")
    check_numbers(phrases, "story_rally")
    out.sheet("258_rally_dish_phrases", "id enabled food_id place phrase",
              (dict(zip(("id", "phrase", "food_id", "place"), row)) for row in phrases))
    lines = defaultdict(dict)
    for row in read_table("lines/story_rally.csv"):
        lines[row["speaker"]][row["cue"]] = nameless(row["text"])
    out.sheet("259_rally_companions", "id enabled event_id first_reward_group_id name comment level_max level_min mini_id",
              (dict(id=ids[key][0], event_id=EVENT, first_reward_group_id=REWARDS["companion"], name=ids[key][1],
                    comment=lines[key]["result"], level_max=45 + 15 * place, level_min=15 + 15 * place, mini_id=mini(ids[key][0]))
               for keys in COMPANIONS.values() for place, key in enumerate(keys)))
    out.sheet("260_rally_scenarios", "id enabled event_id tab category title script duo_dialogue_id start_time",
              sorted(story.rows, key=lambda row: row["id"]))
    spoken = [(ids[key][0], cue, text) for keys in COMPANIONS.values() for key in keys for cue, text in lines[key].items()]
    out.sheet("261_rally_comments", "event_id companion type voice text",
              (dict(event_id=EVENT, companion=chara, type=COMMENTS[cue], voice=f"voice_rally_{chara}_{cue}", text=text)
               for chara, cue, text in spoken if cue in COMMENTS))
    out.list("story_rally.voices", ((f"voice_rally_{chara}_{cue}", chara, text) for chara, cue, text in spoken if cue in COMMENTS))
    out.sheet("263_rally_dialogue_lines", "id no character_id text reaction sound background",
              [line for country, lines in story.dialogues.items() for line in dialogue_lines(EVENT * 10 + country, lines, ids)])
    speakers = {country: list(dict.fromkeys(re.match(r"\w+", line)[0] for line in lines)) for country, lines in story.dialogues.items()}
    out.sheet("262_rally_dialogues", "id music background minis motions ground",
              (dict(id=EVENT * 10 + country, music="happy_bgm", background=STAGES[country],
                    minis=[mini(ids[key][0]) for key in keys if key != "me"], motions=[1, 1], ground=1)
               for country, keys in speakers.items()))
    out.sheet("270_rally_reactions", "mini_id up right",
              (dict(mini_id=mini(ids[key][0]), up=up, right=right) for key, (up, right) in BRIMS.items()))
    out.sheet("269_rally_categories", "id event_id category name picture",
              (dict(id=category + 1, event_id=EVENT, category=category, name=name.split("・")[0])
               for category, name in ({0: "はじまり"} | COUNTRIES).items()))
    event = event_of(EVENT)
    out.sheet("023_chapter_of_the_rally", SHARED_COLUMNS[23],
              [dict(id=CHAPTER, title=event.name, event_id=EVENT, start_time=event.former_start(),
                    countries=list(COUNTRIES), charas=event.heroes, enable_welcome=0)])
    out.list("story_rally.pictures", ((f"story_rally_food_{food}", 160, 160, f"food food={look}") for food, _, _, _, _, look, *_ in DISHES))
