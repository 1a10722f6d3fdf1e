"""What comes again every year. The sheets know only whole dates, so each year has a row of its own."""
from datetime import datetime, timedelta
from enum import IntEnum

from plans import id_in, read

YEARS = range(2026, 2099)  # as long as the standing draws and shops
CAST_BIRTHDAY = 1  # a kind of background swap
OPEN_MAIN_STORY = 7  # a kind of campaign; its values are the first and the last chapter
OPEN_EVENT_STORY = 11  # another; its values are one of Stories and the chapter
Stories = IntEnum("Stories", "event login")
USUAL_BACKGROUND, PARTY_BACKGROUND = 1, 5


def day_of_year(text):
    """2/14, which some spreadsheet programs turn into 2月14日."""
    month_and_day = text.replace("月", "/").removesuffix("日")
    try:
        return datetime.strptime(f"2027/{month_and_day}", "%Y/%m/%d")  # a common year
    except ValueError:
        raise ValueError(f"there is no day {text} in every year. One is written like 4/12")


def every_year(text):
    """2/14, 1/1-1/3 or, over New Year, 12/29-1/3: the start and the end in each year."""
    first, _, last = text.partition("-")
    start, end = day_of_year(first), day_of_year(last or first)
    is_over_new_year = end < start
    if is_over_new_year and start.month - end.month < 6:
        raise ValueError(f"{last} comes before {first} in the year")
    end += timedelta(days=1, seconds=-1)
    return [(start.replace(year=year), end.replace(year=year + is_over_new_year)) for year in YEARS]


def loans(out):
    chapters, told = out.rows(23), {row["event_id"] for row in out.rows(24)}
    having = {Stories.event: {int(row["id"]) for row in chapters if row["event_id"] in told},
              Stories.login: {int(row["chapter_id"]) for row in out.rows(90)}}

    def mistakes(loan):
        for kind in loan.stories:
            if loan.chapter not in having[kind]:
                yield "stories", f"this chapter has no {kind.name} stories"
    # The days come first, as a chapter may have several rows.
    return read("lent_stories.csv", mistakes, days=every_year, chapter=id_in(chapters, "title"), stories=[Stories])


def make(out):
    # Miori's birthday.
    out.sheet("164_background_swaps", "id enabled start_time end_time background_id after_background_id type",
              (dict(id=year, start_time=start, end_time=end, background_id=USUAL_BACKGROUND,
                    after_background_id=PARTY_BACKGROUND, type=CAST_BIRTHDAY)
               for year, (start, end) in zip(YEARS, every_year("4/12"))))
    out.numbered_sheet("330_story_campaigns", "id enabled type start_time end_time value1 value2",
                       [dict(type=OPEN_MAIN_STORY, start_time=start, end_time=end, value1=2, value2=3)
                        for start, end in every_year("7/1-7/14")] +
                       [dict(type=OPEN_EVENT_STORY, start_time=start, end_time=end, value1=stories, value2=loan.chapter)
                        for loan in loans(out) for stories in loan.stories for start, end in loan.days])
