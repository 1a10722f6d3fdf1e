"""The card game of April 2024: what each of the 21 says at the table and of a member card, and their voices."""
from home_voices import wrapped
from world import own_lines

CUES = "start hit stand drew wait win lose draw special card1 card2 card3".split()  # in the order of their types
SECONDS = dict(start=1.5, hit=0.8, stand=0.9, drew=0.8, wait=3, win=2, lose=2, draw=2)  # they pace every hand


def make(out):
    lines = [(c, cue, says[cue]) for c, says in own_lines("april_cards").items() for cue in CUES]
    spoken = {(c, cue): f"af2024_{cue}_{c}" for c, cue, _ in lines if not cue.startswith("card")}
    out.sheet("169_april_2024_lines", "type chara_id message voice_name await_time",
              (dict(type=CUES.index(cue) + 1, chara_id=c, message=wrapped(text, 14), voice_name=spoken.get((c, cue)),
                    await_time=SECONDS.get(cue)) for c, cue, text in lines))
    out.list("april_cards.voices", ((spoken[c, cue], c, text) for c, cue, text in lines if (c, cue) in spoken))
