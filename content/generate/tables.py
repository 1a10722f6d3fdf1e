"""Reads the texts and tables of content/, also as a spreadsheet program has saved them.

A table is CSV, and its first row names the columns. "# " begins a remark. Blanks around cells, empty rows, nameless columns at
the end and a byte order mark mean nothing. tools/content/csv_table.h reads tables by the same rules.
"""
import codecs
import csv
import io
import re
from functools import cache

from places import CONTENT, written


class Mistake(Exception):
    """Something that whoever writes content can mend: generate/run prints only its sentence."""


class Row(dict):
    """Texts by column, which know their places."""
    def __missing__(self, column):
        table = next(iter(self.values())).written_at.partition(": ")[0]
        raise Mistake(f"{table}: there is no column {column}, only {', '.join(self)}")


def name_of(path):
    return path.relative_to(CONTENT.parent)


@cache
def text_of(path):
    """A file's text. Tells what an editor or a merge did to all of it."""
    text = path.read_text("utf-8-sig", errors="replace")
    if "\ufffd" in text:
        raise Mistake(f"{name_of(path)}: save this as UTF-8")
    for line, start in enumerate(text.split("\n"), 1):
        if re.match("(<{7}|={7}|>{7})( |$)", start):
            raise Mistake(f"{name_of(path)}: line {line}: a merge left its marks here. Keep the lines that are right, and delete the marks")
    return text


def read_lines(path):
    """The lines of a text below content/, which know their places."""
    path = CONTENT / path
    for number, line in enumerate(text_of(path).split("\n"), 1):
        yield written(f"{name_of(path)}: line {number}", line)


def read_table(path):
    """The rows of a table below content/."""
    path = CONTENT / path
    (_, columns), *rows = cells_of(path)
    return [Row(zip(columns, (written(f"{name_of(path)}: line {line}", cell) for cell in cells))) for line, cells in rows]


@cache
def cells_of(path):
    """All rows with their lines, the columns' names first. Each has as many cells."""
    text, rows, line = text_of(path), [], 1
    columns = next((start for start in text.split("\n") if not start.startswith(("#", '"#'))), "")
    if re.search("[;\t]", columns) and "," not in columns:
        raise Mistake(f"{name_of(path)}: save this with commas between the cells, not semicolons or tabs")
    reader = csv.reader(io.StringIO(text), strict=True)
    try:
        for cells in reader:
            cells = [cell.strip(" \t\n") for cell in cells]
            if any(cells) and not f"{cells[0]} ".startswith("# "):
                rows.append((line, cells))
            line = reader.line_num + 1
    except csv.Error:
        raise Mistake(f"{name_of(path)}: line {line}: a quote is in the wrong place, or lacks its second one")
    if not rows:
        raise Mistake(f"{name_of(path)}: the first row names the columns, and there is none")
    count = max(number for number, name in enumerate(rows[0][1], 1) if name)
    return [(line, of_length(count, cells, f"{name_of(path)}: line {line}", path)) for line, cells in rows]


def of_length(count, cells, place, path):
    if any(cells[count:]):
        raise Mistake(f"{place}: a comma too many. One in a text is written 、")
    if len(cells) < count and needs_all_cells(path):
        raise Mistake(f"{place}: a comma is missing: there are {count} columns, but {len(cells)} cells")
    return cells[:count] + [""] * (count - len(cells))


def needs_all_cells(path):
    """Excel leaves out some commas at the end of rows. It alone begins a file with a byte order mark."""
    return path.parent.name in ("lines", "plans", "sheets") and not path.read_bytes().startswith(codecs.BOM_UTF8)
