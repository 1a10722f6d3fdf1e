"""The anniversaries' log-in shows: a mini figure of each character for each year, their voices and the music."""
from world import MAIN_CAST, own_lines

FIGURES = ((620, "festival"), (706, "gala"), (788, "mage"))  # the number before the first character's, and the outfit
# Which recording of each character is heard in the seventh year.
CARE = 1, 1, 3, 2, 1, 1, 1, 1, 3, 2, 2, 1, 3, 3, 2, 2, 3, 1, 3, 3, 1
def make(out):
    figures = [(f"mission_chara_{first + c}", f"mini chara={c} outfit={outfit} pixels=1")
               for first, outfit in FIGURES for c in MAIN_CAST]
    out.list("anniversary.figures", figures)
    voices = []
    for c, says in own_lines("anniversary").items():
        voices += [(f"voice_{c}_151_1", c, says["cheer"]), (f"voice_7thanv_care_{c}_{CARE[c - 1]}", c, says["care"])]
        if "departure" in says:
            voices.append((f"voice_7thanv_departure_{c}", c, says["departure"]))
    out.list("anniversary.voices", voices)
