"""The April games: what the characters say of a result, and the voices of a play."""
from home_voices import wrapped
from world import SHARED_COLUMNS, own_lines

SHIP_RESULT = 125  # the line for the first of three results; 126 and 127 are for the others


def make(out):
    lines = own_lines("april")

    def messages(sheet, cue, count, width, newline="\n"):
        out.sheet(sheet, "chara_id no message",
                  (dict(chara_id=c, no=n, message=wrapped(says[f"{cue}{n}"], width).replace("\n", newline))
                   for c, says in lines.items() for n in range(1, count + 1)))

    messages("070_april_2020_results", "catch", 3, 15)
    messages("087_april_2021_results", "ride", 5, 15)
    messages("107_april_2022_results", "oni", 4, 15, "#")

    ship = [(c, SHIP_RESULT + n, says[f"ship{n + 1}"]) for c, says in lines.items() for n in range(3)]
    out.sheet("012_april_2023_lines", SHARED_COLUMNS[12],
              (dict(id=c, type=t, num=1, text=wrapped(text, 15), adult_flag=False) for c, t, text in ship))
    out.list("april.voices", ((f"voice_{c}_{t}_1", c, text) for c, t, text in ship))
