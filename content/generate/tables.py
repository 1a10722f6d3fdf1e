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
    """All rows of a table with their lines, the columns' names first. Each has as many cells."""
    name, rows = name_of(path), rows_in(text_of(path), name_of(path))
    if not rows:
        raise Mistake(f"{name}: the first row names the columns, and there is none")
    count = max(number for number, column in enumerate(rows[0][1], 1) if column)
    for line, cells in rows:
        if any(cells[count:]):
            raise Mistake(f"{name}: line {line}: a comma too many. One in a text is written 、")
        if len(cells) < count and needs_all_cells(path):
            raise Mistake(f"{name}: line {line}: a comma is missing: there are {count} columns, but {len(cells)} cells")
    return [(line, cells[:count] + [""] * (count - len(cells))) for line, cells in rows]


def rows_in(text, name):
    """What is neither empty nor a remark: pairs of a line's number and the cells from there on."""
    columns = next((line for line in text.split("\n") if not line.startswith(("#", '"#'))), "")
    if re.search("[;\t]", columns) and "," not in columns:
        raise Mistake(f"{name}: save this with commas between the cells, not semicolons or tabs")
    rows, line, reader = [], 1, csv.reader(io.StringIO(text), strict=True)
    try:
        for cells in reader:
            cells = [cell.strip(" \t\n") for cell in cells]
            if any(cells) and not f"{cells[0]} ".startswith("# "):
                rows.append((line, cells))
            line = reader.line_num + 1
    except csv.Error:
        raise Mistake(f"{name}: line {line}: a quote is in the wrong place, or lacks its second one")
    return rows


def needs_all_cells(path):
    """Excel, which begins a file with a byte order mark, leaves out some commas behind which all cells are empty."""
    folder = path.parent.name
    return folder == "lines" or folder in ("plans", "sheets") and not path.read_bytes().startswith(codecs.BOM_UTF8)
