"""What the ids stand for that players keep: kept_ids.csv. Each build adds new ones, and stops when one changes.

Ids that git doesn't know yet are drafts: they follow the sheets.
"""
import csv
import io
import re
import subprocess
from itertools import count

from output import CONTENT, Mistake, as_table
from places import written

RECORD = CONTENT / "kept_ids.csv"
COLUMNS = "sheet id stands_for"


def rules():
    """Those of sheets/*.refs: a sheet, its ids, what they stand for, and whether a row must stay."""
    for refs in sorted((CONTENT / "sheets").glob("*.refs")):
        for rule, id, meaning in re.findall(r"^(once|owned) ([^\s:]+):(\S+)", refs.read_text(), re.MULTILINE):
            yield refs.name[:3], id, meaning, rule == "owned"


def ids_of_sheets(out):
    ids = {}
    for sheet, id, meaning, _ in rules():
        field = re.search(r"{(\w+)}", meaning)[1]
        for path, row in ((path, row) for path, rows in out.files_of(int(sheet)).items() for row in rows):
            if row.get("enabled") == "0" or not any(row[column] for column in re.findall(r"{(\w+)}", id)):
                continue
            key = sheet, id.format_map(row)
            text = written(row[field].written_at or out.made_at[path], meaning.format_map(row))
            if not text:
                raise Mistake(f"{text.written_at}: {field} is missing")
            if ids.setdefault(key, text) != text:
                raise Mistake(f"{ids[key].written_at} and {text.written_at}: {'.'.join(key)} would be both {ids[key]} and {text}: "
                              f"give the new one an id of its own{free_after(key, out)}")
    return ids


def free_after(key, out):
    """The next id that nothing has or had."""
    sheet, id = key
    if not id.isdigit():
        return ""
    taken = {row.get("id") for row in out.rows(int(sheet))} | {one for other, one in read_record()[0] if other == sheet}
    return f", such as {next(number for number in count(int(id)) if str(number) not in taken)}"


def read_record():
    """What the ids stand for, and their lines."""
    ids, lines = {}, {}
    reader = csv.DictReader(io.StringIO(RECORD.read_text()))
    for row in reader:
        key, text = (row["sheet"], row["id"]), row["stands_for"]
        if ids.setdefault(key, text) != text:
            raise Mistake(f"{place(reader.line_num)}: branches differ whether {'.'.join(key)} is {ids[key]} or {text}. Delete the "
                          "wrong line. If there are rows of both, the one that players don't have yet needs another id")
        lines[key] = reader.line_num
    return ids, lines


def released():
    """What is committed, here and on a branch that is being merged; without git, all."""
    versions = [subprocess.run(f"git show {commit}:./{RECORD.name}", shell=True, cwd=CONTENT, capture_output=True, text=True)
                for commit in ("HEAD", "MERGE_HEAD")]
    texts = [version.stdout for version in versions if version.returncode == 0] or [RECORD.read_text()]
    return [((row["sheet"], row["id"]), row["stands_for"]) for text in texts for row in csv.DictReader(io.StringIO(text))]


def place(line):
    return f"{RECORD.relative_to(CONTENT.parent)}: line {line}"


def check_reward_groups(out):
    """What one feature gives would come with what another does."""
    owners = {}
    for file, rows in out.files_of(9).items():
        for group in {row["group_id"] for row in rows}:
            if group in owners:
                raise Mistake(f"{owners[group].name} and {file.name} both have the reward group {group}: give one of them another")
            owners[group] = file


def renew(out):
    check_reward_groups(out)
    ids, (kept, lines) = ids_of_sheets(out), read_record()
    changes = {key: (text, ids.get(key)) for key, text in kept.items() if ids.get(key) != text}
    known = released() if changes else []
    drafts = changes.keys() - {key for key, _ in known}
    renamed = {(old, kept[key]) for key, old in known if kept.get(key, old) != old}  # so one line is enough for a voice of all 21
    changes = {key: change for key, change in changes.items() if key not in drafts and change not in renamed}
    owned = {sheet for sheet, *_, stays in rules() if stays}
    for key, (old, new) in changes.items():
        others = sum(change == (old, new) for change in changes.values()) - 1
        which = '.'.join(key) + f" (with {others} more)" * (others > 0)
        if new:
            raise Mistake(f"{new.written_at}: {which} is {old} and would be {new}. Players "
                          f"may have it: give new rows new ids. If only the name is new, write it into {place(lines[key])}, too")
        if key[0] in owned:
            raise Mistake(f"{place(lines[key])}: {which}, {old}, is gone. Players may have it: bring its row back. "
                          "If nobody can have it, delete that line")
        ids[key] = old  # the row is gone, but no other row may get its id
    in_order = sorted(ids.items(), key=lambda entry: (entry[0][0], [int(n) for n in re.findall(r"\d+", entry[0][1])]))
    out.file(RECORD, as_table(COLUMNS, [dict(sheet=sheet, id=id, stands_for=text) for (sheet, id), text in in_order]))
