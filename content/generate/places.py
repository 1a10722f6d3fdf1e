"""Texts, numbers and dates that know where people wrote them: "content/plans/cards.csv: line 71"."""
import pathlib
from datetime import datetime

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
