"""What the ids stand for that players keep: kept_ids.csv. Each build adds new ones, and stops when one changes.

Ids that git doesn't know yet are drafts: they follow the sheets.
"""
import re
import subprocess
from datetime import date
from itertools import count

from output import CONTENT, as_table
from places import written
from tables import Mistake, name_of, read_table, rows_in
from world import now

RECORD = CONTENT / "kept_ids.csv"
COLUMNS = "sheet id stands_for"


def rules():
    """Those of sheets/*.refs: a sheet, its ids, what they stand for, the remark, and whether a row must stay."""
    for refs in sorted((CONTENT / "sheets").glob("*.refs")):
        for rule, id, meaning, remark in re.findall(r"^(once|owned) ([^\s:]+):(\S+)(?: +# *(.+))?", refs.read_text(), re.MULTILINE):
            yield refs.name[:3], id, meaning, remark, rule == "owned"


def ids_of_sheets(out):
    ids = {}
    for sheet, id, meaning, *_ in rules():
        field = re.search(r"{(\w+)}", meaning)[1]
        for path, row in ((path, row) for path, rows in out.files_of(int(sheet)).items() for row in rows):
            if row.get("enabled") == "0" or not any(row[column] for column in re.findall(r"{(\w+)}", id)):
                continue
            key = sheet, id.format_map(row)
            text = written(row[field].written_at or out.made_at[path], meaning.format_map(row).lstrip(";"))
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
    taken = {row.get("id") for row in out.rows(int(sheet))} | {one for other, one in read_record() if other == sheet}
    return f", such as {next(number for number in count(int(id)) if str(number) not in taken)}"


def read_record():
    """What the ids stand for; the texts know their lines."""
    ids = {}
    for row in read_table(RECORD):
        key, text = key_of(row["sheet"], row["id"]), row["stands_for"]
        if ids.setdefault(key, text) != text:
            raise Mistake(f"{text.written_at}: branches differ whether {'.'.join(key)} is {ids[key]} or {text}. Delete the wrong "
                          "line. If there are rows of both, the one that players don't have yet needs another id")
    return ids


def key_of(sheet, id):
    return sheet.zfill(3), id  # spreadsheet programs make 39 of 039


def as_excel_saves(text):
    """It makes 1月2日 of 1-2 and 1/2, and leaves out a moment's seconds."""
    return re.sub(r"^(\d+/\d+/\d+ \d+:\d+):\d+$", r"\1", re.sub(r"^(\d+)[-/](\d+)$", r"\1月\2日", text))


def is_kept(old, new):
    """A list may grow: a stamp can stand for later chapters, too. What has a first day may change until then."""
    if is_ahead(old):
        return True
    old, new = without_day(old), without_day(new)
    return old in (new, as_excel_saves(new)) or new.startswith(f"{old}#")


def without_day(text):
    """Of "2027/4/1 4:00:00;1#2#3", what players have."""
    return re.sub(r"^[\d/ :]+;", "", text)


def is_ahead(text):
    day = re.match(r"(\d+)/(\d+)/(\d+)[ ;]", text)
    return bool(day) and date(*map(int, day.groups())) > now().date()


def released():
    """Pairs of an id and what it stands for, as committed here and on a branch that is being merged; without git, all."""
    versions = [subprocess.run(f"git show {commit}:./{RECORD.name}", shell=True, cwd=CONTENT, capture_output=True, text=True)
                for commit in ("HEAD", "MERGE_HEAD")]
    rows = [cells for version in versions for _, cells in rows_in(version.stdout.removeprefix("\ufeff"), RECORD.name)]
    return [(key_of(sheet, id), text) for sheet, id, text in rows] or [*read_record().items()]


def check_reward_groups(out):
    """What one feature gives would come with what another does."""
    owners = {}
    for file, rows in out.files_of(9).items():
        for group in {row["group_id"] for row in rows}:
            if group in owners:
                raise Mistake(f"{owners[group].name} and {file.name} both have the reward group {group}: give one of them another")
            owners[group] = file


def walks_seeking(old, names):
    """The lines of tests/walks/ that found a thing by its old name, and find none of the present names."""
    for path in sorted((CONTENT.parent / "tests/walks").glob("*.walk")):
        for number, line in enumerate(path.read_text().split("\n"), 1):
            texts = [text for text in re.findall('"([^"]+)"', line)
                     if not (text.isascii() or old.isascii()) and (text in old or old in text)]
            if any(not any(text in name for name in names) for text in texts):
                yield f"{name_of(path)}: line {number}"


def faults_in(changes, names):
    """A sentence for each name that would change or go, whichever of its rows has it."""
    # What is no name, such as 300.102-steps, has a rule whose remark tells what players would lose.
    remarks = {sheet + id.removeprefix("{id}"): remark for sheet, id, _, remark, _ in rules() if id.startswith("{id}-")}
    rows = {}
    for key, change in changes.items():
        rows.setdefault(change, []).append(".".join(key))
    for (old, new), (which, *others) in rows.items():
        remark = remarks.get(re.sub(r"\.\d+", "", which))
        which += f" (with {len(others)} more)" * bool(others)
        if new and remark:
            yield f"{new.written_at}: {which} is {old} and would be {new}. Players may have it, and {remark}: give new rows new ids"
        elif new:
            places = ", and into ".join([old.written_at, *walks_seeking(old, names)])
            yield (f"{new.written_at}: {which} is {old} and would be {new}. Players may have it: give new rows new ids. If only the "
                   f"name is new, write it into {places}, too")
        else:
            yield (f"{old.written_at}: {which}, {old}, is gone. Players may have it: bring its row back. If nobody can have it, "
                   "delete that line")


def renew(out):
    check_reward_groups(out)
    ids = ids_of_sheets(out)
    saved = {(sheet, as_excel_saves(id)): (sheet, id) for sheet, id in ids}
    kept = {saved.get(key, key): text for key, text in read_record().items()}
    changes = {key: (text, ids.get(key)) for key, text in kept.items() if not is_kept(text, ids.get(key, ""))}
    known = [(saved.get(key, key), text) for key, text in (released() if kept != ids else [])]
    # One corrected line is enough for a voice of all 21. A number is no name: each stands for something of its own.
    renamed = {(old, kept[key]) for key, old in known if kept.get(key, old) != old and not old.isascii()}
    changes = {key: changes[key] for key in dict(known) if key in changes and changes[key] not in renamed}  # others are drafts
    owned = {sheet for sheet, *_, stays in rules() if stays}
    gone = {key: old for key, (old, new) in changes.items() if not new and key[0] not in owned}
    if faults := [*faults_in({key: change for key, change in changes.items() if key not in gone}, set(ids.values()))]:
        raise Mistake("\n".join(faults))
    ids |= gone  # no other row may get their ids
    # Players may have what has begun. A later first day, as for another sale, doesn't change that.
    ids |= {key: old for key, old in known if not is_ahead(old) and without_day(old) == without_day(ids.get(key, ""))}
    in_order = sorted(ids.items(), key=lambda entry: (entry[0][0], [int(n) for n in re.findall(r"\d+", entry[0][1])]))
    out.file(RECORD, as_table(COLUMNS, [dict(sheet=sheet, id=id, stands_for=text) for (sheet, id), text in in_order]))
