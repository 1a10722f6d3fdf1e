"""Reads content/plans/, where planners and writers write what a month brings.

A module names a table, or a kind of entry, with its fields. It gets an object for each row or entry, in their order:

    for dish in read("dishes.csv", id=int, name=str, needs=[ingredient], refuses=([ingredient], [])):
        dish.id, dish.needs, dish.written_at  # "content/plans/dishes.csv: line 15"

An entry stands in any .txt below plans/. Its heading gives the first field and, if there is more, the second one:

    == event 116 花見列車は/各駅停車
    place: orchard

A field is a type, or a pair of a type and its default. Without a default it must be there; what is empty counts as left out.

    str                   a text, in which "/" breaks a line
    int, float, bool      12, 0.5, yes or no
    an Enum               its names are the words
    [type]                several, with spaces between them; [type, 5] if it must be five
    [type, ...]           several, each in a line of its own, which begins with the field's name again
    {"cards": int, ...}   fields in one line, as an object: cards=1 price=50
    a function            makes the value of the text, or raises a ValueError with the end of a sentence
    Own(type)             the same, but no other entry may have this value

The functions below, from one_of() to part(), are such types, or make some.

The first field, such as a number, is always the entry's own, unless it is a list. What types can't know is told by a function
`mistakes`, which gets an entry and yields pairs of a field and a sentence:

    def mistakes(event):
        if event.kind == Kind.box and len(event.featured) != 3:
            yield "featured", "a box needs three, one for each box but the last"
    events = read("event", mistakes, id=int, title=lines(2), kind=Kind, featured=([Gift], []))

An order table, such as calendar.csv, names entries in the order that players see: in_order() gives pairs of its rows and them.

All that is wrong in a table or kind is told at once, each with its line. Texts and numbers keep their places when they become
cells of a sheet (see Output.sheet), so whoever reads that sheet can blame `row["name"].written_at`, too.
"""
import difflib
import re
from collections import defaultdict
from datetime import datetime, timedelta
from enum import EnumMeta
from functools import cache
from types import SimpleNamespace

from output import CONTENT, typed_rows
from places import written
from tables import Mistake, name_of, read_lines, read_table
from world import Item, cast_ids, free_from

PLANS = CONTENT / "plans"
KINDS = "event", "draw", "mode", "special_voice"  # of entries
FEW = 20  # words that a sentence can list
FILES_READ = set()


class Own:
    """The type of a field whose value no other entry may have."""
    def __init__(self, type):
        self.type = type


def no_mistakes(entry):
    return ()


def read(name, mistakes=no_mistakes, /, **fields):
    """The entries of a table ("dishes.csv") or of a kind ("event")."""
    sources = rows_in_table(name, fields) if name.endswith(".csv") else entries_of(name, fields)
    entries, faults = [], []
    for place, texts in sources:
        entry, wrong = convert(fields, texts, place)
        for field, sentence in wrong or mistakes(entry):
            faults.append(f"{texts[field][0].written_at if field in texts else place}: {field}: {sentence}")
        entries += [(entry, texts)] * (not wrong)
    for number, (field, type) in enumerate(fields.items()):
        faults += taken_twice(entries, field) if number == 0 or isinstance(type, Own) else []
    tell(faults)
    return [entry for entry, _ in entries]


def in_order(name, entries, mistakes=no_mistakes, /, **fields):
    """Pairs of a row of this table and the entry that its first field names. Each entry needs a row."""
    column, rows = next(iter(fields)), read(name, mistakes, **fields)
    entries = {own(entry): entry for entry in entries}
    named = {own(row): row for row in rows}
    faults = [f"{row.written_at}: {column}: there is no {id}{instead(id, entries)}" for id, row in named.items() if id not in entries]
    faults += [f"{entry.written_at}: {id} needs a row in plans/{name}" for id, entry in entries.items() if id not in named]
    tell(faults)
    return [(row, entries[own(row)]) for row in rows]


def blocks(path):
    """Pairs of a heading, without its "== ", and its lines. All know their places; remarks and empty lines are left out.

    What stands before the first heading has an empty one."""
    found = []
    for line in read_lines(path):
        if line.startswith("== "):
            found.append((line[3:].strip(), []))
        elif line.strip() and not f"{line} ".startswith("# "):
            found = found or [(line[:0], [])]
            found[-1][1].append(line)
    return found


def in_balloon(words, place):
    """The lines of what is said in a speech balloon."""
    lines = words.split("/")
    if len(lines) > 3 or max(map(len, lines)) > 12:
        raise Mistake(f"{place}: a balloon holds three lines of 12 letters, not {words}")
    if "{" in words:
        raise Mistake(f"{place}: a balloon would show the braces of {words}")
    return lines


# ---- types


def one_of(words):
    """The value that a word stands for in a dict."""
    def value(word):
        if word not in words:
            raise ValueError(f"there is no {word}{instead(word, words)}")
        return words[word]
    return value


def lines(count):
    """A text of so many lines, as a list."""
    def value(text):
        parts = [part.strip() for part in text.split("/")]
        if len(parts) != count or not all(parts):
            raise ValueError(f"needs {count} lines with / between them, not {text}")
        return parts
    return value


def day(text):
    """2027/4/1: the moment at which this day of the game begins."""
    try:
        return datetime.strptime(text, "%Y/%m/%d") + timedelta(hours=4)
    except ValueError:
        raise ValueError(f"there is no day {text}. One is written like 2027/4/1")


def last_day(text):
    """The same for the last day of something: the moment at which it ends."""
    return day(text) + timedelta(days=1, seconds=-1)


def amount(text):
    """A number from 1 on."""
    number = simple_value(int, text)
    if number < 1:
        raise ValueError(f"this is 1 or more, not {text}")
    return number


def colour(text):
    if not re.fullmatch("#[0-9a-fA-F]{6}", text):
        raise ValueError(f"a colour is written like #5b5fc0, not {text}")
    return text


def character(key):
    """Somebody of the cast, by the key in cast/cast.csv: their id."""
    return one_of(cast_ids())(key)


def item(name):
    """An item that sheet 4 spells out by its name in the game, or by its word in the class Item: its id."""
    id, *others = one_of(items())(name)
    if others:
        raise ValueError(f"several are called {name}: write {' or '.join(Item(one).name for one in (id, *others))}")
    return id


def id_in(rows, called="id"):
    """The id of a sheet's row, by what stands in one of its columns."""
    return one_of({row[called]: int(row["id"]) for row in rows})


def background(name):
    """A background by its name in the game: its id."""
    return id_in(typed_rows(47), "background_name")(name)


def card(number):
    ids = [int(row["id"]) for row in read_table("plans/cards.csv") if row["id"].isdecimal()]
    return one_of(dict(zip(ids, ids)))(simple_value(int, number))


def named_in(path):
    """A word in the first column of a table, such as "cast/tables/outfit.csv"."""
    words = [next(iter(row.values())) for row in read_table(path)]
    return one_of(dict(zip(words, words)))


def part(kind):
    """The NAME of a part KIND_NAME of the pictures: part("place") takes "orchard"."""
    return lambda name: one_of(parts(kind))(name)


@cache
def items():
    ids = defaultdict(list, {item.name: [item.value] for item in Item})
    for row in typed_rows(4):
        ids[row["name"]].append(int(row["id"]))
    return dict(ids)


@cache
def parts(kind):
    texts = (path.read_text() for path in (CONTENT / "cast").rglob("*.svg"))
    names = sorted({name for text in texts for name in re.findall(rf'id="{kind}_(\w+)"', text)})
    return dict(zip(names, names))


# ---- what is written


def rows_in_table(name, fields):
    """The place of each row, and its texts by field, as lists of lines."""
    FILES_READ.add(PLANS / name)
    for row in read_table(PLANS / name):
        if row.keys() != fields.keys():
            raise Mistake(f"content/plans/{name}: the columns are {','.join(fields)}")
        yield next(iter(row.values())).written_at, {field: [text] for field, text in row.items() if text}


def entries_of(kind, fields):
    """The same for entries of a kind. A heading has the first two fields."""
    for heading, texts in all_entries()[kind]:
        for field, text in zip(fields, heading.split(maxsplit=2)[1:]):
            texts = texts | {field: [written(heading.written_at, text), *texts.get(field, [])]}
        yield heading.written_at, texts


@cache
def all_entries():
    """By kind: pairs of a heading, and the texts by field."""
    entries, faults = {kind: [] for kind in KINDS}, []
    for path in sorted(PLANS.rglob("*.txt"), key=lambda path: (path.name[0].isdigit(), path)):  # months come last
        FILES_READ.add(path)
        for heading, lines in blocks(path):
            kind, texts = heading.partition(" ")[0], defaultdict(list)
            if kind not in KINDS:
                faults.append(f"{heading.written_at}: an entry begins with == and its kind: {', '.join(KINDS)}")
                continue
            for line in lines:
                if field := re.fullmatch(r"\s*(\w+)\s*[:：]\s*(.*?)\s*", line):
                    texts[field[1]] += [written(line.written_at, field[2])] * bool(field[2])
                else:
                    faults.append(f"{line.written_at}: a field is written like place: orchard, in one line")
            entries[kind].append((heading, {field: texts for field, texts in texts.items() if texts}))
    tell(faults)
    return entries


def convert(fields, texts, place):
    """An entry, and pairs of a field and what is wrong with it."""
    values, wrong = {}, []
    if unknown := texts.keys() - fields.keys():  # it may be the one that seems to be missing
        return None, [(field, f"there is no such field{instead(field, fields)}") for field in sorted(unknown)]
    for field, type in fields.items():
        type, *default = type if isinstance(type, tuple) else (type,)
        type = type.type if isinstance(type, Own) else type
        try:
            if field in texts:
                values[field] = value_of(type, texts[field])
            elif default:
                [values[field]] = default
            else:
                wrong.append((field, "this is missing"))
        except ValueError as error:
            wrong.append((field, str(error)))
    return SimpleNamespace(**values, written_at=place), wrong


def value_of(type, lines):
    """What the type makes of a field's lines."""
    if isinstance(type, list) and type[1:] == [...]:
        return [value_of(type[0], [line]) for line in lines]
    first, *others = lines
    if others:
        raise ValueError(f"this is also in {others[0].written_at}")
    if isinstance(type, list):
        type, *count = type
        words = first.split()
        if re.search("[,、]", first):
            raise ValueError(f"several have only spaces between them, not {first}")
        if count and len(words) != count[0]:
            raise ValueError(f"this needs {count[0]}, not {len(words)}")
        return [value_of(type, [written(first.written_at, word)]) for word in words]
    return written(first.written_at, simple_value(type, first))


def simple_value(type, text):
    if isinstance(type, dict):
        return fields_in_line(type, text)
    if isinstance(type, EnumMeta):
        return one_of(type.__members__)(text)
    if type is bool:
        return one_of(dict(yes=True, no=False))(text)
    if type is str:
        return text.strip().replace("/", "\n")
    if type not in (int, float):
        return type(text.strip())
    try:
        return type(text)
    except ValueError:
        raise ValueError(f"this is a number, not {text}")


def fields_in_line(fields, text):
    texts = defaultdict(list)
    for word in text.split():
        field, sign, value = word.partition("=")
        if not sign:
            raise ValueError(f"each part is written like {next(iter(fields))}=…, not {word}")
        texts[field].append(written(text.written_at, value))
    entry, wrong = convert(fields, texts, text.written_at)
    if wrong:
        raise ValueError("; ".join(f"{field}: {text}" for field, text in wrong))
    return entry


# ---- mistakes

def tell_unread():
    """Names the files that look like plans, but that nothing has read."""
    tell([f"{name_of(path)}: nothing reads this: entries stand in files .txt, rows in the tables that are there"
          for path in sorted(PLANS.rglob("*")) if path.suffix.lower() in ("", ".txt", ".csv")
          and path.is_file() and path not in FILES_READ and not path.name.startswith(".")])


def mistakes_of_kind(entry, fields):
    """For fields that all entries of some kinds have, and no others: the kinds by field."""
    for field, kinds in fields.items():
        if bool(getattr(entry, field)) != (entry.kind in kinds):
            yield field, f"this is needed for the kind {' or '.join(kind.name for kind in kinds)}, and for no other"


def tell(faults):
    if faults:
        raise Mistake("\n".join(faults))


def own(entry):
    """The value of its first field."""
    return next(iter(vars(entry).values()))


def taken_twice(entries, field):
    """Sentences for pairs of an entry and its texts."""
    known = {}
    for entry, texts in entries:
        value = getattr(entry, field)
        if not isinstance(value, list) and known.setdefault(value, entry) is not entry:
            text, free = texts[field][0], ""
            if field == "id":
                free = f". The next free number is {free_from(value, {entry.id for entry, _ in entries})}"
            yield f"{text.written_at}: {field}: {text} is taken in {known[value].written_at}{free}"


def instead(word, words):
    """What the word could have been."""
    words = [str(one) for one in words]
    if len(words) <= FEW:
        return f", only {', '.join(words)}"
    alike = difflib.get_close_matches(str(word), words)
    return f". Did you mean {' or '.join(alike)}?" * bool(alike)
