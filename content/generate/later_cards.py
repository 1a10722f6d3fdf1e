"""What a card says that came after its character's first ones: lines/cards.csv."""
from gachas import LINE_KIND, LINE_NUMBER
from home_voices import HOME, gladly, motions
from tables import read_table
from world import MAIN_CAST, SHARED_COLUMNS, SR, SSR, Lines, first_cards

# For each cue: the two numbers at the end of its sound's name, of which the second is also the line's number, and the
# line's type if its text is shown.
CUES = dict(home1=(1, 1, HOME), home2=(1, 2, HOME), draw=(1, LINE_NUMBER, LINE_KIND), magic=(3, 1, None), great_success=(4, 1, None))


def cues_of(card):
    at_home = ("home1", "home2") if int(card["chara_id"]) in MAIN_CAST else ()  # others say there what they always do
    return {SR: (*at_home, "draw", "magic"), SSR: (*at_home, "draw", "magic", "great_success")}.get(int(card["rarity"]), ())


def make(out):
    texts = {}
    for row in read_table("lines/cards.csv"):
        texts.setdefault(row["card"], Lines("lines/cards.csv", row["card"])).add(row["cue"], row["text"])
    first, lines, moves, voices = first_cards(out), [], [], []
    later = [card for card in out.rows(7) if card not in first]
    if unknown := texts.keys() - {card["id"] for card in later}:
        raise texts[min(unknown)].mistake("is none of plans/cards.csv, or a character's first R, SR or SSR")
    for card in later:
        if missing := [cue for cue in cues_of(card) if cue not in texts.get(card["id"], ())]:
            raise Lines("lines/cards.csv", card["id"]).mistake(f"has nothing to say for {', '.join(missing)}")
    for card, cue in ((card, cue) for card in later for cue in cues_of(card)):
        id, chara, (kind, number, type) = card["id"], card["chara_id"], CUES[cue]
        text, sound = texts[id][cue], f"card_voice_{id}_{kind}_{number}"
        voices.append((sound, f"{chara}{'_adult' * int(card['adult_flag'])}", text.replace("#", "、")))
        if type:
            lines.append(dict(id=id, type=type, num=number, text=text))
        if type == HOME:
            moves += motions(sound, gladly(int(chara)))
    out.sheet("053_lines_of_later_cards", SHARED_COLUMNS[53], lines)
    out.sheet("052_motions_of_later_cards", SHARED_COLUMNS[52], moves)
    out.list("later_cards.voices", voices)
