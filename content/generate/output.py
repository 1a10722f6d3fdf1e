"""What the generating modules read from and write to."""
import csv
import io
import json
import linecache
import pathlib
import sys
import traceback
from datetime import datetime
from functools import cache

from places import CONTENT, place_in, written
from tables import Mistake, read_table

COLUMNS_OF_LISTS = dict(pictures="name width height look", figures="name look", voices="name speaker text")


@cache
def typed_files(number):
    """The rows of a sheet that people write, by their files."""
    return {path: read_table(path) for path in sorted((CONTENT / "sheets").glob(f"{number:03}_*.csv"))
            if ".gen" not in path.suffixes}


def typed_rows(number):
    return [row for rows in typed_files(number).values() for row in rows]


def cell(value):
    """A list becomes "3#5#8", a flag 0 or 1, None nothing."""
    if isinstance(value, str):
        return value
    if isinstance(value, (list, tuple)):
        return "#".join(map(cell, value))
    if isinstance(value, datetime):
        return f"{value.year}/{value.month}/{value.day} {value.hour}:{value:%M:%S}"
    return "" if value is None else str(int(value) if isinstance(value, bool) else value)


def as_table(columns, rows):
    text = io.StringIO()
    writer = csv.DictWriter(text, columns.split(), lineterminator="\n")
    writer.writeheader()
    writer.writerows(rows)
    return text.getvalue()


def as_json(data):
    return json.dumps(data, ensure_ascii=False, indent=1) + "\n"


def place_of(error):
    """File, line and the expression that failed: "content/generate/shops.py: line 124: TABS[id]"."""
    frame = [frame for frame in traceback.extract_tb(error.__traceback__) if frame.filename.startswith(str(CONTENT))][-1]
    line = linecache.getline(frame.filename, frame.lineno).encode()
    path = pathlib.Path(frame.filename).relative_to(CONTENT.parent)
    end = frame.end_colno if frame.end_lineno == frame.lineno else None
    return f"{path}: line {frame.lineno}: {line[frame.colno:end].decode().strip()}"


def with_places(row):
    """The row's cells as texts."""
    place = row.pop("written_at", "") or place_in([*row.values()])
    return {column: written(place_in(value) or place, cell(value)) for column, value in row.items()}


class Output:
    def __init__(self, modules):
        self.files = {}
        self.rows_of = {}  # by path: what modules made of rows, as read_table gives them
        self.made_at = {}  # by path: the line that makes the file
        self.modules = modules
        self.readers = {}  # by a sheet's number: the first module that read the whole sheet
        self.module = None  # the name of the one that runs now

    def make_all(self):
        for module in self.modules:
            self.module = module.__name__
            module.make(self)

    def sheet(self, name, columns, rows):
        """Makes sheets/NAME.gen.csv. Rows are dicts by column; "enabled" is 1 and all else empty unless they say so.

        Each cell keeps the place where its value was written, or has that of the row's first value with one. A row of
        computed values alone can name it: dict(written_at=card.written_at, ...)."""
        defaults = dict.fromkeys(columns.split(), "") | ({"enabled": 1} if "enabled" in columns.split() else {})
        rows = [with_places(defaults | row) for row in rows]
        if reader := self.readers.get(int(name[:3])):
            raise Mistake(f"{reader}.py has read the sheet to which {self.module}.py adds {name}. Modules run in the order of their "
                          "names: give one of them another, or let the first read typed_rows()")
        self.keep(f"sheets/{name}.gen.csv", as_table(columns, rows), rows)

    def numbered_sheet(self, name, columns, rows):
        """The same for a sheet whose first column only counts the rows."""
        self.sheet(name, columns, ({columns.split()[0]: n} | row for n, row in enumerate(rows, 1)))

    def list(self, name, rows):
        """Makes a list: "kitchen.voices" is lists/kitchen.gen.voices.csv. Rows have a value for each column, and keep places, too."""
        feature, kind = name.split(".")
        columns = COLUMNS_OF_LISTS[kind]
        rows = [with_places(dict(zip(columns.split(), row))) for row in rows]
        self.keep(f"lists/{feature}.gen.{kind}.csv", as_table(columns, rows), rows)

    def story(self, name, lines):
        """Makes stories/events/NAME.gen.story."""
        lines = [with_places(dict(line=line)) for line in lines]
        self.keep(f"stories/events/{name}.gen.story", "".join(f"{line['line']}\n" for line in lines), lines)

    def keep(self, path, text, rows):
        """A file, the rows that it is made of, and the line that makes it."""
        path, frame = CONTENT / path, sys._getframe()
        while frame.f_code.co_filename == __file__:
            frame = frame.f_back
        self.files[path], self.rows_of[path] = text, rows
        self.made_at[path] = f"{pathlib.Path(frame.f_code.co_filename).relative_to(CONTENT.parent)}: line {frame.f_lineno}"

    def file(self, path, text):
        """Its name has ".gen" in it, by which it is known once no module makes it any more."""
        self.files[CONTENT / path] = text

    def rows(self, number):
        """A whole sheet as dicts of texts, for modules whose names come after those that add to it. See typed_rows(), too."""
        self.readers.setdefault(number, self.module)
        return [row for rows in self.files_of(number).values() for row in rows]

    def files_of(self, number):
        """A sheet's rows by the files that it has so far."""
        made = {path: rows for path, rows in self.rows_of.items() if path.name.startswith(f"{number:03}_")}
        return dict(sorted((typed_files(number) | made).items()))

    def places(self):
        """For each row of a generated table its file, and where people wrote each cell; of computed ones, what makes the row."""
        for path, rows in self.rows_of.items():
            for row in rows:
                yield [path.relative_to(CONTENT), *(value.written_at or self.made_at[path] for value in row.values())]

    def stale_files(self):
        """Those that would be written, or deleted."""
        changed = [path for path, text in self.files.items() if not path.exists() or path.read_text() != text]
        return changed + [path for path in CONTENT.rglob("*.gen.*") if path not in self.files]

    def renew(self, path):
        if path not in self.files:
            return path.unlink()
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(self.files[path])
