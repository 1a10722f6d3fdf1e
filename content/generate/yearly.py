"""What comes again every year. The sheets know only whole dates, so each year has a row of its own."""
import pathlib
from datetime import date

from home_voices import line_of
from output import Mistake, place_having

HERE = pathlib.Path(__file__)

YEARS = range(2026, 2099)  # as long as the standing draws and shops
# What is said at Home on these days: the cue of lines/home.csv, the first and the last day.
SEASONS = [("new_year", "1/1", "1/3")]
CAST_BIRTHDAY = 1  # a kind of background swap
OPEN_MAIN_STORY = 7  # a kind of campaign; its values are the first and the last chapter
OPEN_EVENT_STORY = 11  # another; its values are one of the next two and the chapter
EVENT_STORIES, LOGIN_STORIES = 1, 2
# The week in which each chapter of past events is lent: its first and last day, and what of it.
PICK_UPS = {2: ("1/15", "1/21", [EVENT_STORIES]), 4: ("6/5", "6/11", [EVENT_STORIES]), 1: ("7/20", "7/26", [EVENT_STORIES]),
            5: ("8/10", "8/16", [EVENT_STORIES, LOGIN_STORIES]), 6: ("10/20", "10/26", [EVENT_STORIES])}
USUAL_BACKGROUND, PARTY_BACKGROUND = 1, 5


def day_of(text):
    """In a common year: "4/12"."""
    try:
        return date(2027, *(int(number) for number in text.split("/")))
    except (TypeError, ValueError) as error:
        raise Mistake(f'{place_having(text, [HERE])}: {text} is no day such as 4/12: {error}')


def periods(first_day, last_day):
    if day_of(last_day) < day_of(first_day):
        raise Mistake(f"{place_having(last_day, [HERE])}: {last_day} comes before {first_day} in the year")
    return ((f"{year}/{first_day} 0:00:00", f"{year}/{last_day} 23:59:59") for year in YEARS)


def make(out):
    seasons = [(cue, *period, 3) for cue, *days in SEASONS for period in periods(*days)]
    # The client adds what these wait for: the day on which the player began, and open tasks of the event.
    seasons += [(cue, "2020/1/1 0:00:00", f"{YEARS[-1]}/12/31 23:59:59", priority)
                for cue, priority in (("first_day", 3), ("tasks", 5))]
    out.sheet("054_home_seasons", "start end voice_type type_no priority_group_no",
              (dict(zip(("start", "end", "voice_type", "type_no", "priority_group_no"), (start, end, *line_of(cue), priority)))
               for cue, start, end, priority in seasons))
    # Miori's birthday.
    out.sheet("164_background_swaps", "id enabled start_time end_time background_id after_background_id type",
              (dict(id=year, start_time=start, end_time=end, background_id=USUAL_BACKGROUND,
                    after_background_id=PARTY_BACKGROUND, type=CAST_BIRTHDAY)
               for year, (start, end) in zip(YEARS, periods("4/12", "4/12"))))
    out.sheet("330_story_campaigns", "id enabled type start_time end_time value1 value2",
              [dict(id=year, type=OPEN_MAIN_STORY, start_time=start, end_time=end, value1=2, value2=3)
               for year, (start, end) in zip(YEARS, periods("7/1", "7/14"))] +
              [dict(id=100 * year + 10 * chapter + stories, type=OPEN_EVENT_STORY, start_time=start, end_time=end,
                    value1=stories, value2=chapter)
               for chapter, (first_day, last_day, kinds) in PICK_UPS.items() for stories in kinds
               for year, (start, end) in zip(YEARS, periods(first_day, last_day))])
