"""What the characters say in a training run: the lines of sheet 12 that are shown, and their voices."""
from home_voices import wrapped
from world import SHARED_COLUMNS, SSR, TWINS, own_lines, speaker

GIVES, COMMU, FIRST_TURN = 53, 59, 160

# Nobody has a way of their own to sneeze.
CRIES = {"iku_feel_4": "くしゅん……。", "iku_feel_5": "いたたた……。"}
OF_GUESTS = "skill_n_1", "skill_r_1", "cardlimit_release"  # what guests say as partners, beside what they give


def shown_lines():
    """Character, occasion, number, text, and whether it is the adult's."""
    for chara, says in own_lines("training").items():
        for adult in (False, True) if chara in TWINS else (False,):
            yield from ((chara, FIRST_TURN, n, says[f"begin{n}"], adult) for n in (1, 2))
            yield from ((chara, COMMU, n, says[f"commu{n}"], adult) for n in ((2,) if adult else (1, 2, 3)))
        yield chara, GIVES, 1, says["gives"], False
    yield from ((guest, GIVES, 1, says["gives"], False) for guest, says in own_lines("guests").items())


def make(out):
    lines = list(shown_lines())
    out.sheet("012_training_lines", SHARED_COLUMNS[12],
              (dict(id=c, type=t, num=n, text=wrapped(text, 14), adult_flag=adult) for c, t, n, text, adult in lines))

    voices = [(f"voice_{c}_{t}_{n}{'_adult' * adult}", c, text) for c, t, n, text, adult in lines]
    rows = [(name, speaker(name, c), text) for name, c, text in voices]
    for name, text in CRIES.items():
        rows += [(f"voice_{{1..21}}_{name}", "{#}", text), (f"voice_{{5|6}}_{name}_adult", "{#}_adult", text)]
    rows += [(f"voice_{guest}_{cue}", guest, says[cue]) for guest, says in own_lines("guests").items() for cue in OF_GUESTS]
    richest = [card for card in out.rows(7) if int(card["rarity"]) == SSR]
    out.sheet("076_cheers_of_cards", "card_id enabled name alternative_voice",
              (dict(card_id=card["id"], name=f"voice_{card['chara_id']}_commu_big_success_1",
                    alternative_voice=f"card_voice_{card['id']}_4_1") for card in richest))
    out.list("training.voices", rows)
