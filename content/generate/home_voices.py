"""What the partner says on Home, and on which days (plans/home.csv): sheets 12, 53 and 54, the motions of sheet 52, and the
list of the sounds."""
import re
from itertools import count

from output import typed_rows
from places import place_in, written
from plans import read
from world import SHARED_COLUMNS, SR, SSR, TWINS, first_cards, own_lines, speaker
from yearly import YEARS, every_year

HOME, MORNING, NOON, EVENING, NIGHT, MIDNIGHT, BIRTHDAY = 1, 2, 3, 4, 5, 6, 8
NEW_YEAR, HEAD, HAND, MUCH, TOO_MUCH, LOGIN, COME_BACK, NEWS, BONUS = 21, 34, 35, 39, 40, 42, 44, 45, 51
FIRST_DAY, TASKS = 103, 107

# The cues of lines/home.csv beside those of plans/home.csv, with their occasions. The adult twins say the greetings too.
GREETINGS = dict(morning=MORNING, noon=NOON, evening=EVENING, night=NIGHT, midnight=MIDNIGHT, birthday=BIRTHDAY)
OTHERS = dict(head=HEAD, hand=HAND, much=MUCH, too_much=TOO_MUCH, login=LOGIN, come_back=COME_BACK, news=NEWS, bonus=BONUS,
              first_day=FIRST_DAY, tasks=TASKS)
BY_CHANCE = 5, 6, 7  # when the game looks for line 5, it takes any of these
EVERYDAY = "everyday1", "everyday2"
ADULT = "adult"  # what the twins say as adults in place of these
CARD_CUES = {SR: ("sr1", "sr2"), SSR: ("ssr1", "ssr2")}
GUIDE = 22
GUIDES_CUES = dict(everyday1=HOME, birthday=BIRTHDAY, bonus=BONUS)  # in lines/guests.csv
# A login bonus breaks its speeches every 23 letters, even inside a word, unless they have line breaks of their own.
BONUS_WIDTH = 23
WIDTHS = {BIRTHDAY: BONUS_WIDTH, LOGIN: 18}  # the second leaves room for a long name
BONUS_LINES = {row["line"] for row in typed_rows(334)}  # such as 21_1

# Body, face and blush, at the start of a line and every second and a half after it. A body of -1 makes the character
# vanish until the next cue, so it must not be the last; a blush of -1 casts a spell.
CHEERFUL = ("ac_wave01", "exp_smile01", ""), ("ac_relax01", "exp_smile02", "")
CALM = ("ac_jushin01", "exp_normal01", ""), ("ac_koutei01", "exp_smile01", "")
SULKING = ("ac_hitei02", "exp_angry01", ""), ("-1", "", ""), ("ac_jushin02", "exp_shy01", "tere_hoppe_on")
SULKERS = 6, 8, 10, 12, 14, 18  # the characters who sulk when they are touched too often
RESERVED = 13, 15  # the characters who greet the player calmly
MOTIONS = {
    MORNING: CHEERFUL, LOGIN: CHEERFUL,
    MIDNIGHT: (("ac_think01", "exp_normal01", ""), ("ac_relax01", "exp_smile01", "")),
    BIRTHDAY: (("ac_joy01", "exp_smile02", "tere_hoppe_on"), ("ac_joy01", "exp_smile02", "-1")),
    NEW_YEAR: (("ac_bow01", "exp_normal01", ""), ("ac_relax01", "exp_smile02", "")),
    HEAD: (("ac_surprise01", "exp_surprise01", ""), ("ac_jushin02", "exp_shy01", "tere_on")),
    HAND: (("ac_jushin03", "exp_smile01", "tere_hoppe_on"), ("ac_wink01", "exp_smile01", "tere_hoppe_on")),
    MUCH: (("ac_hitei01", "exp_trouble01", ""),),
    TOO_MUCH: (("ac_hitei02", "exp_angry01", ""),),
    COME_BACK: (("ac_surprise01", "exp_surprise01", ""), ("ac_joy01", "exp_smile02", "")),
    NEWS: (("ac_think01", "exp_serious01", ""), ("ac_koutei02", "exp_smile01", "")),
}


def wrapped(text, width=17):
    """Breaks lines after punctuation, so that the bubble doesn't break them inside a word."""
    lines = [""]
    for clause in re.findall(".+?(?:[。、！？]+」?　?|$)", text):
        if lines[-1] and len((lines[-1] + clause).rstrip().replace("#NN#", "六文字の名前")) > width:
            lines.append("")
        lines[-1] += clause
    return written(place_in(text), "\n".join(line.rstrip() for line in lines))


def in_lines(text, occasion, number):
    """As a login bonus can show it, if one does."""
    if occasion in WIDTHS or f"{occasion}_{number}" in BONUS_LINES:
        return wrapped(text, WIDTHS.get(occasion, BONUS_WIDTH))
    return text


def read_seasons():
    always = GREETINGS | OTHERS
    taken = {(occasion, 1): cue for cue, occasion in always.items()}

    def mistakes(season):
        if season.cue in always:
            yield "cue", f"{season.cue} is said on every day"
        occasion, number = season.occasion, season.number
        if number in BY_CHANCE or taken.setdefault((occasion, number), season.cue) != season.cue:
            free = next(n for n in count(1) if n not in BY_CHANCE and (occasion, n) not in taken)
            yield "number", f"{number} is taken among the lines of the occasion {occasion}. The next free one is {free}"
    return read("home.csv", mistakes, cue=str, occasion=int, number=(int, 1), days=every_year)


SEASONS = read_seasons()
# By cue: the occasion, and the line's number among its lines.
LINES = {**{cue: (occasion, 1) for cue, occasion in GREETINGS.items()},
         **{season.cue: (season.occasion, season.number) for season in SEASONS},
         **{cue: (occasion, 1) for cue, occasion in OTHERS.items()}}


def character_lines():
    """Character, occasion, number, text, and whether it is the adult's."""
    for chara, says in own_lines("home").items():
        yield from ((chara, HOME, n, says[cue], False) for n, cue in enumerate(EVERYDAY, 1))
        yield from ((chara, *line, says[cue], False) for cue, line in LINES.items())
        if chara in TWINS:
            yield chara, HOME, 1, says[ADULT], True
            yield from ((chara, *LINES[cue], says[cue], True) for cue in GREETINGS)
    yield from ((GUIDE, occasion, 1, own_lines("guests")[GUIDE][cue], False) for cue, occasion in GUIDES_CUES.items())


def card_lines(out):
    """SR and SSR cards have lines of their own: card, character, number, text."""
    lines = own_lines("home")
    for card in first_cards(out):
        chara = int(card["chara_id"])
        for number, cue in enumerate(CARD_CUES.get(int(card["rarity"]), ()), 1):
            yield card["id"], chara, number, lines[chara][cue]


def check_cues():
    for chara, says in own_lines("home").items():
        if unknown := says.keys() - {*EVERYDAY, *[ADULT] * (chara in TWINS), *LINES, *CARD_CUES[SR], *CARD_CUES[SSR]}:
            raise says.mistake(f"has a line for {min(unknown)}, which plans/home.csv lacks", min(unknown))


def gladly(chara):
    return CALM if chara in RESERVED else CHEERFUL


def motion_of(chara, occasion):
    if occasion == TOO_MUCH and chara in SULKERS:
        return SULKING
    if occasion in (MORNING, LOGIN, COME_BACK) and chara in RESERVED:
        return CALM
    return MOTIONS.get(occasion, CALM)


def motions(voice, cues):
    """A voice's rows of sheet 52."""
    return [dict(voice_name=voice, start_time=1.5 * n, body=body, face=face, tere=tere) for n, (body, face, tere) in enumerate(cues)]


def length(season):
    start, end = season.days[0]
    return end - start


def seasons():
    for season in sorted(SEASONS, key=length):  # the game takes the first one: a day's line before its month's
        yield from (dict(start=start, end=end, voice_type=season.occasion, type_no=season.number, priority_group_no=3)
                    for start, end in season.days)
    # The client adds what these wait for: the day on which the player began, and open tasks of the event.
    for occasion, priority in (FIRST_DAY, 3), (TASKS, 5):
        yield dict(start="2020/1/1 0:00:00", end=f"{YEARS[-1]}/12/31 23:59:59", voice_type=occasion, type_no=1,
                   priority_group_no=priority)


def make(out):
    lines, of_cards = list(character_lines()), list(card_lines(out))
    check_cues()  # after them, who tell what a misspelt one should be
    out.sheet("012_home_lines", SHARED_COLUMNS[12],
              (dict(id=c, type=t, num=n, text=in_lines(text, t, n), adult_flag=adult) for c, t, n, text, adult in lines))
    out.sheet("053_home_card_lines", SHARED_COLUMNS[53],
              (dict(id=card, type=HOME, num=n, text=text) for card, _, n, text in of_cards))
    out.sheet("054_home_seasons", "start end voice_type type_no priority_group_no", seasons())

    voices = [(f"voice_{c}_{t}_{n}{'_adult' * adult}", c, text, motion_of(c, t)) for c, t, n, text, adult in lines]
    voices += [(f"card_voice_{card}_{HOME}_{n}", c, text, gladly(c)) for card, c, n, text in of_cards]
    out.sheet("052_home_motions", SHARED_COLUMNS[52],
              (motion for name, _, _, cues in voices for motion in motions(name, cues)))

    rows = [(name, speaker(name, c), text) for name, c, text, _ in voices]
    out.list("home.voices", [*rows, (f"voice_{GUIDE}_login", GUIDE, own_lines("guests")[GUIDE]["login"])])
