"""The phonograph's voices (plans/phonograph.csv, sheets 97 and 98) with their lines, motions and sounds.

A voice's id is 100 x character + its number."""
from enum import IntEnum

import home_voices
from home_voices import gladly, motions
from plans import read
from world import SHARED_COLUMNS, own_lines

SINGLE, PACK = 1, 2
CHARACTER_OF_PACK, IN_PACK = 1, (5, 6, 7)  # one set of the item shop. Who owns it couldn't buy what joined it later
REWARD_VOICE, SHOP_VOICE = 10, 11  # their numbers. A shop sells the second one, for those who have a line for it


class Tab(IntEnum):
    season = 1
    birthday = 2
    reward = 3


def reward_voice(chara):
    return 100 * chara + REWARD_VOICE


def shop_voice(chara):
    return 100 * chara + SHOP_VOICE


def number_of(voice):
    """That of its line among those of one occasion. The first ones are Home's, except for the oldest voices."""
    return voice.id if voice.id > SHOP_VOICE else 2 if voice.id == SHOP_VOICE else 1


def planned_voices():
    taken = {line: f"{cue} at Home" for cue, line in home_voices.LINES.items()}

    def mistakes(voice):  # the occasion and the number name a sound, here as at Home
        other = taken.setdefault((voice.occasion, number_of(voice)), voice.written_at)
        if other != voice.written_at:
            yield "occasion", f"{voice.occasion} is also that of {other}. Another number in home.csv parts them"
        if voice.tab == Tab.reward and voice.id not in (REWARD_VOICE, SHOP_VOICE):
            yield "tab", "nothing gives another reward: take season or birthday, whose voices tickets unlock"
        if voice.year > 99:
            yield "year", f"players would read {voice.year}年目. The game's eighth year is 8"
    return read("phonograph.csv", mistakes, id=int, name=str, cue=str, occasion=int, tab=Tab, year=int, icon=(int, None))


def voices():
    """Character, occasion, number, text, and the voice's row; those that not all have come last."""
    planned, lines = planned_voices(), own_lines("phonograph")
    spoken = [(number_of(voice), chara, voice) for chara, says in lines.items() for voice in planned
              if voice.id != SHOP_VOICE or voice.cue in says]
    for number, chara, voice in sorted(spoken, key=lambda one: one[0]):
        in_pack = chara == CHARACTER_OF_PACK and voice.id in IN_PACK
        yield chara, voice.occasion, number, lines[chara][voice.cue], dict(
            id=100 * chara + voice.id, tab=voice.tab, sell_type=PACK if in_pack else SINGLE, release_year=voice.year,
            icon=chara if voice.icon is None else voice.icon, name=voice.name, start_time="2021-11-16 13:00:00",
            ticket_count=None if in_pack or voice.tab == Tab.reward else voice.tab)


def make(out):
    rows = list(voices())
    out.sheet("097_phonograph_voices", SHARED_COLUMNS[97], (voice for *_, voice in rows))
    out.sheet("098_phonograph_defaults", "enabled voice_name", (dict(voice_name=f"voice_{c}_1_1") for c in range(1, 22)))
    out.sheet("012_phonograph_lines", SHARED_COLUMNS[12],
              (dict(id=c, type=t, num=n, text=text, adult_flag=False, phonograph_id=voice["id"])
               for c, t, n, text, voice in rows))
    out.sheet("052_phonograph_motions", SHARED_COLUMNS[52],
              (motion for c, t, n, *_ in rows for motion in motions(f"voice_{c}_{t}_{n}", gladly(c))))
    out.list("phonograph.voices", ((f"voice_{c}_{t}_{n}", c, text) for c, t, n, text, _ in rows))
