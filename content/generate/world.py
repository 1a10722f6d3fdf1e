"""What several modules know: ids and orders (content/README.md explains them), columns, the cast and its lines."""
import difflib
import re
from datetime import datetime, timedelta, timezone
from enum import IntEnum
from functools import cache
from itertools import count

from output import CONTENT
from places import place_in, written
from tables import Mistake, read_lines, read_table

Rarity = IntEnum("Rarity", "N R SR SSR")
N, R, SR, SSR = Rarity
Country = IntEnum("Country", "central north east west south")
Hour = IntEnum("Hour", "day evening night")
PARAMETERS = (1, 2, 3, 4, 5)
PARAMETER_NAMES = dict(zip(PARAMETERS, ("パッション", "ハッピー", "リラックス", "クール", "プライド")))
MAIN_CAST = range(1, 22)
TWINS = (5, 6)  # who also come as adults
SKILL_LEVELS = range(1, 6)

SHARED_COLUMNS = {  # of the sheets to which several modules add
    4: "id enabled name description effect_description type rarity start end max_num unused trade_en",
    9: "id enabled group_id type item_id card_id unused background_id title_id count phonograph_id special_illust_id bgm_id "
       "special_voice_id",
    12: "id enabled type num text adult_flag phonograph_id",
    23: "id enabled title event_id start_time countries charas special_episodes enable_welcome",
    48: "id enabled unused name description type unused unused reward_group_id",
    52: "voice_name enabled start_time body face tere",
    53: "id enabled type num text",
    66: "enabled voice_name start_time face motion tere",
    97: "id enabled tab sell_type release_year icon name ticket_count start_time",
    351: "event_id enabled points reward_group_id event_scenario_id caulis_scenario_id",
}


class Item(IntEnum):
    """What is paid or sold, from sheet 4. A reward group is none: see Gift."""
    en = 1
    stones = 2
    paid_stones = 3
    shells = 15
    key = 16
    growth = 17
    draw = 18
    ten_draws = 20
    voice_ticket = 21
    choice = 23
    shard = 24
    event_ticket = 30
    drops = 601
    opening_ticket = 602
    memories = 651


class Gift(IntEnum):
    """The common reward groups of sheet 9, which steps, boxes and tasks give."""
    en = 1
    ten_stones = 2
    tea = 3
    cake = 4
    powder = 5
    en_and_stones = 6
    draw = 7
    card = 10
    stones = 12
    many_stones = 13
    many_en = 14
    shards = 15
    growth = 16
    key = 17
    droplet = 19
    bread = 20
    ten_draws = 21


def now():
    """The time in Japan, by which the game's days go."""
    return datetime.now(timezone(timedelta(hours=9))).replace(tzinfo=None)


def cycle(number, count=5):
    """Wraps a number into 1..count."""
    return (number - 1) % count + 1


def characteristic(colour, step):
    """Steps 0 to 5 of a colour have the ranks 1, 1, 2, 2, 3, 4."""
    return 5 * step + colour


def free_from(number, taken):
    """The next number that isn't taken. Some have much higher ones, such as the tutorial's draw."""
    return next(free for free in count(number) if free not in taken)


def check_numbers(rows, module):
    """Each row of a module's list begins with a number that stays its own, wherever the row stands."""
    places = {}
    for number, *row in rows:
        place = place_in(row) or f"content/generate/{module}.py"
        if number in places:
            raise Mistake(f"{place}: the number {number} is taken in {places[number]}. The next free number is "
                          f"{free_from(number, [number for number, *_ in rows])}")
        places[number] = place


def cast(out):
    """The rows of sheet 2 by id."""
    return {int(row["id"]): row for row in out.rows(2)}


def names_of_cast(out):
    return {id: row["chara_name"] for id, row in cast(out).items()}


def first_cards(out):
    """The R, SR and SSR that each of the main cast began with. What any other card says is in lines/cards.csv."""
    return [card for card in out.rows(7) if int(card["id"]) <= 3 * len(MAIN_CAST)]


def story_titles(folder, kind):
    """The titles of the scripts scenario_KIND_ID-NUMBER that stories/FOLDER/ spells out, by id and number."""
    titles, name = {}, f"== scenario_{kind}_"
    for line in (line for path in (CONTENT / "stories" / folder).glob("*.story") for line in read_lines(path)):
        if found := re.match(rf"{name}(\d+)-(\d+) (.+)", line):
            titles[int(found[1]), int(found[2])] = written(line.written_at, found[3])
        elif re.match(rf"{name}\d+-\d+[^\s\d]", line):
            raise Mistake(f"{line.written_at}: a story's title needs a space before it")
    return dict(sorted(titles.items()))


@cache
def cast_ids():
    """The characters' ids by their keys."""
    return {row["key"]: int(row["chara"]) for row in read_table("cast/cast.csv")}


def speaker(voice, chara):
    """Who speaks it, as cast/voices.csv names them: the adult twins, who have two cards, sound like adults."""
    is_adult = voice.endswith("_adult") or voice.startswith(("card_voice_47_", "card_voice_48_"))
    return f"{chara}{'_adult' * is_adult}"


class Lines(dict):
    """Texts by cue. Whoever asks for one that is missing, or adds one twice, is told where it is."""
    def __init__(self, file, owner, all_cues=()):
        super().__init__()
        self.file, self.owner, self.all_cues = file, owner, all_cues

    def mistake(self, text, cue=""):
        """At the line for this cue, or at the owner's last one."""
        lines = [self[cue]] if cue in self else [*self.values()]
        return Mistake(f"{lines[-1].written_at if lines else f'content/{self.file}'}: {self.owner} {text}")

    def add(self, cue, text):
        if cue in self:
            raise Mistake(f"{text.written_at}: {self.owner} has two lines for {cue}")
        self[cue] = text

    def __missing__(self, cue):
        if cue not in self.all_cues and place_in(cue):
            raise Mistake(f"{place_in(cue)}: nobody has a line for {cue} in content/{self.file}")
        alone = [own for own in self if self.all_cues.count(own) == 1]  # since nobody else has it
        misspelt = next(iter(difflib.get_close_matches(cue, alone)), "")
        raise self.mistake(f"has no line for {cue}" + ", nor has anybody else" * (cue not in self.all_cues)
                           + f", but one for {misspelt}" * bool(misspelt), misspelt)


def own_lines(name):
    """What lines/NAME.csv gives each main character to say, or guests.csv each guest, by id and cue."""
    ids, file, are_guests = cast_ids(), f"lines/{name}.csv", name == "guests"
    rows = list(read_table(file))
    cues = [row["cue"] for row in rows]
    lines = {id: Lines(file, key, cues) for key, id in sorted(ids.items(), key=lambda item: item[1])
             if (id in MAIN_CAST) != are_guests}
    for row in rows:
        if ids.get(row["speaker"]) not in lines:
            raise Mistake(f"{row['speaker'].written_at}: {row['speaker']} is none of the {'guests' if are_guests else 'main cast'}")
        lines[ids[row["speaker"]]].add(row["cue"], nameless(row["text"]) if name.startswith("april") else row["text"])
    return lines


def nameless(text):
    """A line that is shown where nothing fills in the player's name."""
    if "#NN#" in text:
        raise Mistake(f"{text.written_at}: #NN# would be shown as it is here")
    return text


def three_lines(lines):
    """As settings of a look that shows them."""
    return " ".join(f"{place}={line}" for place, line in zip(("first", "second", "third"), lines))


def is_planned(card):
    """Whether it has a day of release, or is there from the beginning. One of the year 2099 stands for no day."""
    return not card["start_time"].startswith("2099/")
