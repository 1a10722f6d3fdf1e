"""Texts, numbers and dates that know where people wrote them: "content/plans/cards.csv: line 71"."""
import ast
import pathlib
import sys
from datetime import datetime
from importlib.machinery import FileFinder, SourceFileLoader

CONTENT = pathlib.Path(__file__).resolve().parent.parent


def written(place, value):
    """The value with its place, if it is a text, a number, a date or several of them."""
    if kind := KINDS.get(type(value)):
        value = kind(value)
        value.written_at = place
    elif type(value) in (list, tuple):
        return type(value)(written(place, part) for part in value)
    return value


def of_same_place(method):
    return lambda text, *options, **named: written(text.written_at, method(text, *options, **named))


class Text(str):
    __slots__ = ["written_at"]
    __getitem__, partition, replace, split, strip = map(of_same_place, (
        str.__getitem__, str.partition, str.replace, str.split, str.strip))


class Number(int):
    written_at = ""


class Moment(datetime):
    """The same for a day or an hour."""
    written_at = ""

    @classmethod
    def of(cls, moment):
        return cls.combine(moment.date(), moment.time())


KINDS = {str: Text, Text: Text, int: Number, Number: Number, datetime: Moment.of, Moment: Moment.of}


def place_in(value):
    """Where it was written; empty if it was computed."""
    if isinstance(value, (list, tuple)):
        return next(filter(None, map(place_in, value)), "")
    return getattr(value, "written_at", "")


def rows_of(entry, rows):
    """The rows of a list that are made of an entry, where their computed cells are mended."""
    return [(written(entry.written_at, name), *others) for name, *others in rows]


class Modules(SourceFileLoader):
    """Imports modules so that the texts for players in their own lists know their places, too.

    NAMES = ["花"] becomes NAMES = [written("content/generate/NAME.py: line 5", "花")]."""

    def source_to_code(self, data, path, *, _optimization=-1):
        tree = ast.parse(data, path)
        texts = Texts(pathlib.Path(path).relative_to(CONTENT.parent))
        for statement in tree.body:
            if isinstance(statement, ast.Assign):
                statement.value = texts.visit(statement.value)
        tree.body.insert(0, ast.parse("from places import written as _written").body[0])
        return compile(tree, path, "exec")


class Texts(ast.NodeTransformer):
    def __init__(self, file):
        self.file = file

    def visit_Constant(self, text):
        if not isinstance(text.value, str) or text.value.isascii():
            return text
        call = ast.Call(ast.Name("_written", ast.Load()), [ast.Constant(f"{self.file}: line {text.lineno}"), text], [])
        return ast.fix_missing_locations(ast.copy_location(call, text))

    def visit_JoinedStr(self, text):
        return text  # it is computed


folder = str(pathlib.Path(__file__).parent)
sys.path_importer_cache[folder] = FileFinder(folder, (Modules, [".py"]))
