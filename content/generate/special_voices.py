"""The special voices (plans/special_voices.txt and voice_series.csv): what is said, and when. The shop (shops.py) sells them.

A voice that one character tells is a sound of its own, with subtitles and motions.
"""
import re
from functools import cache

from home_voices import wrapped
from places import CONTENT, place_in, written
from plans import background, card, character, colour, one_of, read, tell
from tables import Mistake, read_lines, read_table
from world import TWINS, cast_ids

OPENING = "2024/4/1 4:00:00"
# The words of screenplays for faces and motions, as in tools/content/screenplay/vocabulary.h.
FACES = dict(normal="normal01", smile="smile01", laugh="smile02", angry="angry01", pout="angry02", trouble="trouble01",
             worry="trouble02", cry="cry01", surprise="surprise01", shy="shy01", serious="serious01")
MOTIONS = dict(nod="koutei01", nod2="koutei02", no="hitei01", no2="hitei02", shift="jushin01", shift2="jushin02",
               shift3="jushin03", relax="relax01", wave="wave01", bow="bow01", joy="joy01", think="think01",
               startle="surprise01", wink="wink01")


def sentence(text):
    """Its face, motion and words."""
    face, motion, words = (text.split(" ", 2) + ["", ""])[:3]
    if not words:
        raise ValueError(f"a sentence is written like smile wave おはよう。, not {text}")
    if "#NN#" in words or "{" in words:
        raise ValueError("a special voice can't call the player by name")
    return [one_of(FACES)(face), one_of(MOTIONS)(motion), words]


@cache
def seen_in_scripts():
    """Whom the script of each special voice shows, by its number: their keys in cast/cast.csv."""
    seen, script = {}, set()
    for line in read_lines(CONTENT / "stories/special_voices.story"):
        if heading := re.match(r"== special_voice_(\d+)(.*)", line):
            if "special" not in heading[2].split():
                raise Mistake(f"{line.written_at}: the heading reads: == special_voice_{heading[1]} special")
            script = seen[int(heading[1])] = set()
        elif speech := re.match(r"([a-z+]+) *(?:[(（](.*?)[)）])? *[:：]", line):
            if "off" not in re.findall("[a-z-]+", speech[2] or ""):
                script.update(speech[1].split("+"))
    return seen


def mistakes(voice):
    series, speaker = divmod(voice.id, 100)
    if speaker != voice.who[0]:
        yield "id", f"this is {series}{voice.who[0]:02}, after the first speaker"
    if series not in [one.id for one in SERIES]:
        yield "id", f"voice_series.csv has no series {series}"
    if voice.says and len(voice.who) > 1:
        yield "says", "several speakers need a script"
    if not voice.says and not voice.trial:
        yield "says", "this is missing. One that a script tells needs a trial instead"
    for key in sorted(seen_in_scripts().get(voice.id, set()) & {*cast_ids()}):
        if cast_ids()[key] not in voice.who:
            yield "id", f"{key} speaks in its script, but only those are seen whom this line names"
    if voice.grown_up and not {*TWINS} & {*voice.who}:
        yield "grown_up", "only the twins are seen as adults, too"


SERIES = read("voice_series.csv", id=int, name=str, card=card, colour=colour)
VOICES = read("special_voice", mistakes, id=int, who=[character], background=background, says=([sentence, ...], []), trial=(str, None),
              called=(str, None), grown_up=(bool, False))
for voice in VOICES:
    voice.trial = voice.trial or voice.says[0][2]
for series in SERIES:
    series.voices = [voice for voice in VOICES if voice.id // 100 == series.id]
tell([f"{series.written_at}: special_voices.txt has no voice of this series" for series in SERIES if not series.voices])

PACES = {row["speaker"]: float(row["pace"]) for row in read_table("cast/voices.csv")}


def seconds(words, speaker):
    """At least as long as the speaker needs for them, and a breath."""
    rests = {"？": 3, "！": 3, "。": 2, "…": 2}
    return 0.15 * sum(rests.get(letter, 1) for letter in words) / PACES[str(speaker)] + 0.7


def timeline(voice):
    start = 0
    for face, motion, words in voice.says:
        yield f"{start:.2f}", face, motion, words
        start += seconds(words, voice.who[0])


def make(out):
    motions, subtitles, sounds = [], [], []
    for voice in [voice for series in SERIES for voice in series.voices]:
        id, name = voice.id, f"special_voice_{voice.id}"
        sounds.append((f"special_voice_trial_{id}", voice.who[0], voice.trial))
        if not voice.says:
            continue
        parts = list(timeline(voice))
        motions += [{"id": id, "voice_name": name, "start_time": start, "body": f"ac_{motion}", "face": f"exp_{face}",
                     "tere": "tere_on" if face == "shy01" else "tere_off"} for start, face, motion, _ in parts]
        subtitles += [{"voice_name": name, "start_time": start, "text": wrapped(words, 22)} for start, *_, words in parts]
        speech = "".join(f"[{start}]{words}" for start, *_, words in parts)
        sounds.append((name, voice.who[0], written(place_in(voice.says), speech)))
    out.sheet("182_special_voice_motions", "id voice_name enabled start_time body face tere", motions)
    out.sheet("183_special_voice_subtitles", "voice_name start_time text", subtitles)
    out.list("special_voices.voices", sounds)
