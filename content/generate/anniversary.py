"""The anniversaries' log-in shows: a mini figure of each character for each year, their voices and the music."""
from events import music
from world import MAIN_CAST, own_lines

FIGURES = ((620, "festival"), (706, "gala"), (788, "mage"))  # the number before the first character's, and the outfit
# Which recording of each character is heard in the seventh year.
CARE = 1, 1, 3, 2, 1, 1, 1, 1, 3, 2, 2, 1, 3, 3, 2, 2, 3, 1, 3, 3, 1
MUSIC = {
    "5th_central_bgm": ("C", "bell", "harp", [2, 4, 7, 4, 5, 7, 4, 2]),
    "5th_north_bgm": ("G", "box", "bell", [4, 7, 2, 4, 0, 2, 7, 5]),
    "5th_east_bgm": ("D", "flute", "harp", [0, 2, 4, 7, 5, 4, 2, 4]),
    "5th_west_bgm": ("F", "harp", "flute", [7, 4, 5, 2, 4, 7, 0, 2]),
    "5th_south_bgm": ("A", "flute", "bell", [4, 5, 7, 2, 0, 4, 2, 7]),
    "6thanniv_login_bgm": ("Eb", "harp", "bell", [0, 4, 7, 5, 4, 7, 2, 4]),
    "7thanniv_login_bgm": ("Bb", "bell", "flute", [7, 5, 4, 7, 2, 4, 5, 0]),
}


def make(out):
    figures = [f"mission_chara_{first + c},mini chara={c} outfit={outfit} pixels=1"
               for first, outfit in FIGURES for c in MAIN_CAST]
    out.file("lists/anniversary.gen.figures.csv", "\n".join(["name,look", *figures, ""]))
    voices = []
    for c, says in own_lines("anniversary").items():
        voices += [f"voice_{c}_151_1,{c},{says['cheer']}", f"voice_7thanv_care_{c}_{CARE[c - 1]},{c},{says['care']}"]
        if "departure" in says:
            voices.append(f"voice_7thanv_departure_{c},{c},{says['departure']}")
    out.file("lists/anniversary.gen.voices.csv", "\n".join(["name,speaker,text", *voices, ""]))
    tunes = [f"{name},{music(*tune)}" for name, tune in MUSIC.items()]
    out.file("lists/anniversary.gen.sounds.csv", "\n".join(["name,recipe", *tunes, ""]))
