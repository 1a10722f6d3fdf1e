"""What the pairs of the duo battles say (sheet 176), and their dialogues as stories (231): stories/duo_battles.txt."""
import re
from collections import defaultdict

from events import KEYS_OPEN, event_of
from output import CONTENT, typed_rows
from places import written
from plans import blocks, in_balloon
from tables import Mistake
from world import cast_ids

DIALOGUES = CONTENT / "stories/duo_battles.txt"
STAGES = 3
KEYS = 1  # that a dialogue costs once its event is over


def read_speech(text, ids):
    speaker, colon, words = text.partition(": ")
    if speaker not in ids or not colon:
        raise Mistake(f"{text.written_at}: a speech begins with somebody's key, such as hald: よし。")
    return ids[speaker], written(text.written_at, "\n".join(in_balloon(words, text.written_at)))


def read_stages(lines, ids):
    """For each, the speeches and the numbers of their groups."""
    stages = [[]]
    for line in lines:
        if line == "--":
            stages.append([])
        else:
            group = stages[-1][-1][0] + 1 if stages[-1] else 1
            stages[-1] += [(group, *read_speech(speech, ids)) for speech in line.split(" | ")]
    return stages


def read_all(ids):
    known = set()
    for heading, lines in blocks(DIALOGUES):
        place = heading.written_at
        if not (words := re.fullmatch(r"(\d+) (\d) ([1-9]) (.+)", heading)):
            raise Mistake(f"{place}: a dialogue begins with == EVENT GROUP NUMBER TITLE, and a group has up to nine")
        event, group, number, title = *map(int, words.groups()[:3]), written(place, words[4])
        stages = read_stages(lines, ids)
        for _, speaker, words in sum(stages, []):
            if speaker not in event_of(event).heroes:
                raise Mistake(f"{words.written_at}: only the event's two heroes speak here")
        if len(stages) != STAGES:
            raise Mistake(f"{place}: {title} needs {STAGES} stages, with -- between them")
        if (event, group, number) in known:
            raise Mistake(f"{place}: another dialogue of this group has the number {number}")
        known.add((event, group, number))
        yield event, group, number, title, stages


def make(out):
    dialogues = list(read_all(cast_ids()))
    ends = {int(row["id"]): row["event_end"] for row in typed_rows(58)}
    lines = defaultdict(list)
    titles = []
    for event, group, number, title, stages in dialogues:
        at = dict(event_id=event, duo_dialogue_group_id=group, dialogue_set_group=number)
        titles.append(at | dict(id=100 * event + 10 * group + number, title_text=title, unlock_key_count=KEYS,
                                key_open_date=ends.get(event, KEYS_OPEN)))
        lines[event] += [dict(id=event, duo_dialogue_group_id=group, dialogue_set_group=number, devereru_game_stage=stage,
                              no=no, character_id=speaker, text=words)
                         for stage, speeches in enumerate(stages, 1) for no, speaker, words in speeches]
    out.sheet("176_duo_battle_lines", "id duo_dialogue_group_id dialogue_set_group devereru_game_stage no character_id text",
              (row for event in sorted(lines) for row in lines[event]))
    out.sheet("231_duo_dialogues", "id enabled event_id duo_dialogue_group_id dialogue_set_group title_text unlock_key_count "
              "key_open_date", sorted(titles, key=lambda row: row["id"]))
