"""The training modes: each has a file in content/modes, from which come its spot, help, constants and pictures."""
import html
import tomllib

from output import CONTENT, Mistake

FIRST_SPOT = 40  # and the mode's command give its spot's id, unless the file has one


def load(path):
    try:
        mode = tomllib.loads(path.read_text()) | {"key": path.stem}
    except tomllib.TOMLDecodeError as error:
        raise Mistake(f"content/modes/{path.name}: {error}")
    mode["spot"].setdefault("id", FIRST_SPOT + mode["command"])
    return mode


MODES = sorted((load(path) for path in (CONTENT / "modes").glob("*.toml")), key=lambda mode: mode["command"])

spots = {}
for mode in MODES:
    if (other := spots.setdefault(mode["spot"]["id"], mode["key"])) != mode["key"]:
        raise Mistake(f"content/modes: {other} and {mode['key']} have the same spot: give the new one's [spot] an id")


def pictures(mode):
    """The button and the plate are built in; the icons and the slides are downloaded."""
    key, spot, command = mode["key"], mode["spot"], mode["command"]
    look = f"tint={mode['tint']} emblem={mode['emblem']}"
    first, *_, last = spot["places"].split()
    place = f"place place={spot.get('map_place', first)} hour={spot.get('hour', 1)}"  # on the map
    yield f"art/run_modes/run_{key},220,220,mode_button {look}"
    yield f"art/run_modes/run_{key}_plate,440,110,mode_plate {look}"
    yield f"{{spot_icon_b|spot_icon}}_{spot['id']},124,124,{place} round=62 view=-450:380:900:900"
    yield f"{{spot_select_icon_{spot['id']}_1|spot_list_thumb_{spot['id']}}},140,100,{place} round=12 view=-560:420:1120:800"
    yield f"cooking_resin_icon_{spot['id']},120,120,{place} round=16 view=-450:380:900:900"
    yield f"report_bg_{spot['id']},1280,720,{place} view=-624:420:1248:702 pixels=0.5"
    yield f"report_spot_illust_{spot['id']},170,100,{place} round=10 view=-595:440:1190:700"
    for n, slide in enumerate(mode["slides"], 1):
        words = " ".join(f"{key}={text}" for key, text in zip(("topic", "first", "second", "third"), slide["lines"]))
        yield (f"sphelp_{command}_{n},600,640,mode_slide chara={spot['chara']} pose={slide['pose']} "
               f"place={last if n % 2 else first} {look} {words}")


def help_page(mode):
    answers = "\n".join(f"  <dt>{html.escape(question)}</dt><dd>{html.escape(answer)}</dd>"
                        for question, answer in mode["help"].items())
    return f"<h1>{mode['name']}</h1>\n<dl>\n{answers}\n</dl>"


def make(out):
    from training_entry import page
    out.sheet("044_mode_constants_of_files", "special_command_id value name",
              (dict(special_command_id=mode["command"], value=value, name=name)
               for mode in MODES for name, value in mode["constants"].items()))
    rows = [row for mode in MODES for row in pictures(mode)]
    out.file("lists/modes.gen.pictures.csv", "\n".join(["name,width,height,look", *rows]) + "\n")
    for mode in MODES:
        out.file(f"html/training/special_command_hint_{mode['command']}.gen.html", page(mode["name"], help_page(mode)))
