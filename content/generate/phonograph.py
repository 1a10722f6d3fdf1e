"""The phonograph's voices (sheets 97 and 98) with their lines, motions and sounds. A voice's id is 100 x character + its number."""
import pathlib

import home_voices
from home_voices import gladly
from output import Mistake, place_having
from world import own_lines

SEASON, BIRTHDAY, REWARD = 1, 2, 3
SINGLE, PACK = 1, 2
OWN_FACE = None
CHARACTER_OF_PACK = 1  # their second year is sold as one set of the item shop

REWARD_VOICE, SHOP_VOICE = 10, 11  # their numbers
# Number, which players keep, occasion, tab, year, icon, name; then its cue in lines/phonograph.csv.
VOICES = (
    (1, 12, SEASON, 1, 0, "春のあいさつ", "spring"),
    (2, 15, SEASON, 1, 0, "夏のあいさつ", "summer"),
    (3, 18, SEASON, 1, 0, "秋のあいさつ", "autumn"),
    (4, 20, SEASON, 1, 0, "冬のあいさつ", "winter"),
    (5, 11, SEASON, 2, 0, "二度目の春", "second_spring"),
    (6, 16, SEASON, 2, 0, "星まつりの夜", "star_festival"),
    (7, 19, SEASON, 2, 0, "初雪の朝", "first_snow"),
    (8, 133, BIRTHDAY, 1, OWN_FACE, "誕生日のお礼", "own_birthday"),
    (9, 91, BIRTHDAY, 1, 100, "賢者の誕生日", "birthday"),
    (REWARD_VOICE, 38, REWARD, 0, 101, "とっておきの言葉", "reward"),
)
ONLY_IN_THE_SHOP = {  # a second word to treasure, by character
    1: "この灯りだけは、あなたのために残しておきます。", 2: "最後のページに、あなたの名前を書きました……。",
    7: "この切符に終点はない。どこまでも乗っていけ。"}


def reward_voice(chara):
    return 100 * chara + REWARD_VOICE


def shop_voice(chara):
    return 100 * chara + SHOP_VOICE


def voices():
    """Character, occasion, number, text, and the voice's row."""
    for chara, says in own_lines("phonograph").items():
        for n, occasion, tab, year, icon, name, cue in VOICES:
            in_pack = chara == CHARACTER_OF_PACK and year == 2
            yield chara, occasion, 1, says[cue], dict(
                id=100 * chara + n, tab=tab, sell_type=PACK if in_pack else SINGLE, release_year=year,
                icon=chara if icon is OWN_FACE else icon, name=name, start_time="2021-11-16 13:00:00",
                ticket_count=None if in_pack or tab == REWARD else tab)
    for chara, text in ONLY_IN_THE_SHOP.items():
        yield chara, 38, 2, text, dict(id=shop_voice(chara), tab=REWARD, sell_type=SINGLE, release_year=0, icon=101,
                                       name="ここだけの言葉", start_time="2021-11-16 13:00:00")


def check_occasions():
    """The type of the occasion and the line's number name a sound, here as at Home."""
    taken = {home_voices.line_of(cue): place_having(cue, [pathlib.Path(home_voices.__file__)]) for cue in home_voices.OCCASIONS}
    for _, occasion, *_, cue in VOICES:
        place = place_having(f'"{cue}"', [pathlib.Path(__file__)])
        if other := taken.get((occasion, 1)):
            raise Mistake(f"{place} and {other}: both are the line ({occasion}, 1). Give the new one a VoiceType that no "
                          "other has; at Home, another number will do")
        taken[occasion, 1] = place


def make(out):
    check_occasions()
    rows = list(voices())
    out.sheet("097_phonograph_voices", "id enabled tab sell_type release_year icon name ticket_count start_time",
              (voice for *_, voice in rows))
    out.sheet("098_phonograph_defaults", "enabled voice_name", (dict(voice_name=f"voice_{c}_1_1") for c in range(1, 22)))
    out.sheet("012_phonograph_lines", "id enabled type num text adult_flag phonograph_id",
              (dict(id=c, type=t, num=n, text=text, adult_flag=False, phonograph_id=voice["id"])
               for c, t, n, text, voice in rows))
    out.sheet("052_phonograph_motions", "voice_name enabled start_time body face tere",
              (dict(voice_name=f"voice_{c}_{t}_{n}", start_time=1.5 * i, body=body, face=face, tere=tere)
               for c, t, n, *_ in rows for i, (body, face, tere) in enumerate(gladly(c))))
    out.file("lists/phonograph.gen.voices.csv",
             "name,speaker,text\n" + "".join(f"voice_{c}_{t}_{n},{c},{text}\n" for c, t, n, text, _ in rows))
