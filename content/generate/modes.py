"""The training modes: entries of plans/, from which come their spots, help, constants and pictures."""
import html
import re

from pages import page
from places import CONTENT, place_in, rows_of, written
from plans import Own, character, colour, last_day, lines, named_in, part, read
from world import Country, Hour, three_lines

POSE = named_in("cast/tables/pose.csv")


def slide(text):
    """raise 冒険の書を書こう/…/…/…: the host's pose, the topic and three lines."""
    pose, _, words = text.partition(" ")
    if "/" in pose:
        raise ValueError("the host's pose comes first, such as raise")
    if set(words) & set(' ,"'):  # they would end the picture's field or cell
        raise ValueError("write 、 for a comma, 「」 for quotes, and no spaces but full-width ones")
    return POSE(pose), lines(4)(words)


def constant(text):
    """consumeStamina=10: a name and a number."""
    name, _, value = text.partition("=")
    try:
        return name, float(value) if "." in value else int(value)
    except ValueError:
        raise ValueError(f"a constant is written like consumeStamina=10, not {text}")


def enumeration(header, name):
    """The names in an enumeration of the game's code, by their numbers."""
    names, number = {}, 0
    for body in re.findall(rf"enum (?:class )?{name}\b.*?{{(.*?)}};", header.read_text(), re.DOTALL):
        for word, given in re.findall(r"(\w+)(?: = (\d+))?\s*(?:,|$)", re.sub("//.*", "", body)):
            number = int(given or number)
            names[number] = word
            number += 1
    return names


def misplaced(names, mode):
    """The code reads constants by their places. Gives a sentence on the first that isn't where the mode's enumeration has it."""
    headers = [path for floor in ("game", "rules") for path in (CODE / floor / "training/modes" / mode.key).glob("*.h")]
    places = {place: name for header in headers for place, name in enumeration(header, "Constant").items()}
    for place, name in places.items():
        if names[place:place + 1] != [name]:
            found = f"is number {names.index(name) + 1}" if name in names else "is missing"
            return f"{name} {found}, but the code in training/modes/{mode.key}/ reads it as number {place + 1}"
    if others := names[max(places, default=-1) + 1:]:
        return f"no enumeration Constant in game/training/modes/{mode.key}/ has {others[0]}"


MARKS = {"maxGeugeNum": 5, "growNumMax": 4, "maxHuntItemNum": 10}  # on the mode's button or terminal


def faults(constants):
    """Sentences on values with which a run breaks off or never ends, or that its screen can't show."""
    for name, number in constants:
        if number > MARKS.get(name, number):
            yield f"{name} is {number}, but the screen has only {MARKS[name]} marks for it"
    for (least, low), (most, high) in zip(constants, constants[1:]):
        if re.search("Min|[Ll]owest", least) and re.search("Max|[Hh]ighest", most) and low > high:
            yield f"{least} is {low}, more than {most}, which is {high}"
    value = dict(constants)
    if value.get("consumeTurn") != 0:
        return
    if "consumeStaminaBase" in value:
        least = min([1, *(factor for name, factor in constants if name.startswith("huntItemCoeffConsumeStamina"))])
        if value["consumeStaminaBase"] * least < 1:
            yield "with silver trinkets a hunt costs no stamina, so the player can hunt for ever: consumeStaminaBase has to be higher"
    if "termsStamina" in value:
        for lifted in "setStaminaAtBigSuccess", "setStaminaAtSpecialSuccess":
            if value["termsStamina"] >= value[lifted]:
                yield f"a potion lifts stamina to {value[lifted]} ({lifted}), so with a termsStamina of {value['termsStamina']} " \
                      "the player can brew for ever: it has to be lower"


ACROSS, UP = (-295, -98, 98, 295), (-45, 155)  # the places on a country's map


def mistakes(mode):
    if mode.command not in COMMANDS:
        yield "command", f"no SpecialCommandId in {IDS.relative_to(CODE)} has the number {mode.command}"
    if mode.country and (mode.coord[0] not in ACROSS or mode.coord[1] not in UP):
        yield "coord", "a country's map has places at -295, -98, 98 and 295 across, and at -45 and 155 up"
    names = [name for constants in mode.constants for name, _ in constants]
    for name in sorted({name for name in names if names.count(name) > 1}):
        yield "constants", f"{name} is there twice"
    if sentence := misplaced(names, mode):
        yield "constants", sentence
    for sentence in faults([constant for line in mode.constants for constant in line]):
        yield "constants", sentence


CODE = CONTENT.parent
IDS = CODE / "rules/data/training/training_ids.h"
COMMANDS = enumeration(IDS, "SpecialCommandId")
MODES = sorted(read(
    "mode", mistakes, command=int, name=str, key=Own(str), emblem=part("mark"), colour=colour,
    spot=str, spot_id=int, about=str, country=(Country, 0), coord=[int, 2], rank=int, last=(last_day, None),
    host=character, places=[part("place"), 4], map_place=(part("place"), None), hour=Hour, commus=[str, 5],
    lessons=(dict(gain=int, side_gain=int, miss_factor=int), None), episode=str,
    slide=[slide, ...], help=[lines(2), ...], constants=([[constant], ...], [])), key=lambda mode: mode.command)


def pictures(mode):
    """The button and the plate are built in; the icons and the slides are downloaded."""
    look = f"tint={mode.colour} emblem={mode.emblem}"
    first, *_, last = mode.places
    place = f"place place={mode.map_place or first} hour={mode.hour}"
    yield f"art/run_modes/run_{mode.key}", 220, 220, f"mode_button {look}"
    yield f"art/run_modes/run_{mode.key}_plate", 440, 110, f"mode_plate {look}"
    yield f"{{spot_icon_b|spot_icon}}_{mode.spot_id}", 124, 124, f"{place} round=62 view=-450:380:900:900"
    yield f"{{spot_select_icon_{mode.spot_id}_1|spot_list_thumb_{mode.spot_id}}}", 140, 100, f"{place} round=12 view=-560:420:1120:800"
    yield f"cooking_resin_icon_{mode.spot_id}", 120, 120, f"{place} round=16 view=-450:380:900:900"
    yield f"report_bg_{mode.spot_id}", 1280, 720, f"{place} view=-624:420:1248:702 pixels=0.5"
    yield f"report_spot_illust_{mode.spot_id}", 170, 100, f"{place} round=10 view=-595:440:1190:700"
    for n, (pose, (topic, *texts)) in enumerate(mode.slide, 1):
        look_of_slide = f"mode_slide chara={mode.host} pose={pose} place={last if n % 2 else first} {look} topic={topic} {three_lines(texts)}"
        yield f"sphelp_{mode.command}_{n}", 600, 640, written(place_in(texts), look_of_slide)


def help_page(mode):
    answers = "\n".join(f"  <dt>{html.escape(question)}</dt><dd>{html.escape(answer)}</dd>" for question, answer in mode.help)
    return f"<h1>{mode.name}</h1>\n<dl>\n{answers}\n</dl>"


def make(out):
    out.sheet("044_mode_constants_of_files", "special_command_id value name",
              (dict(special_command_id=mode.command, value=value, name=name)
               for mode in MODES for line in mode.constants for name, value in line))
    out.list("modes.pictures", (row for mode in MODES for row in rows_of(mode, pictures(mode))))
    for mode in MODES:
        out.file(f"html/training/special_command_hint_{mode.command}.gen.html", page(mode.name, help_page(mode)))
