"""The turns of the calendar of events: dates, looks, music, help, rewards and former events.

Dates of the year 2001 are those of one round, which the server repeats: see server/base/calendar.h.
"""
import re
from datetime import datetime, timedelta
from dataclasses import dataclass, field
from enum import IntEnum

from output import CONTENT, Mistake, place_with, read_table
from plans import lines, one_of, read
from world import Gift, story_titles

POINTS, VOTES, PIECES, BINGO_BALLS, CAULIS_POINTS, BRACELETS = 10000, 11000, 12000, 13000, 14001, 100001  # items
STAMPS, FESTIVAL_TICKETS = 16001, 30
SPOT = 30
DISASTERS = 3  # an event's content
ROUND = datetime(2001, 1, 1, 4)
DAYS = 4  # of a turn
LAST_EVENING = DAYS - 0.25  # at 22:00, so that the epilogues can be read until the turn is over
KEYS_OPEN = "2026/11/10 4:00:00"  # from then on keys open the stories of events that come again and again
STORIES = story_titles("events", "event")

TITLES = 800_000  # + the event's id: the group of the title that it earns


class Kind(IntEnum):
    """What players do in an event: the game's EventType."""
    point = 2
    vote = 6
    box = 12
    replay = 13
    reprint = 14
    bingo = 15
    caulis = 16
    caulis_replay = 17
    duo = 18
    rally = 19


CAULIS = (Kind.caulis, Kind.caulis_replay)
REPEATED = (Kind.point, Kind.vote, Kind.box, Kind.bingo, Kind.duo)  # what a reprint may offer
# Fields that an event of the kind can't do without.
NEEDS = {Kind.box: "drop points_for_drop featured", Kind.bingo: "drop points_for_drop featured",
         Kind.vote: "drop points_for_drop theme teams", Kind.duo: "drop points_for_drop stages",
         Kind.rally: "drop points_for_drop",
         Kind.reprint: "drop points_for_drop", Kind.replay: "replays", Kind.caulis_replay: "replays"}


@dataclass
class Event:
    """A turn of the calendar. Its stories are the scripts scenario_event_ID-1, -2 and so on in stories/events/."""
    id: int
    kind: Kind
    title: tuple  # in two lines
    charas: tuple
    attire: str
    place: str
    hour: int
    colour: str
    drop: int = None  # the currency of this kind of event
    points_for_drop: int = None  # how many event points bring one of that currency
    replays: int = None
    earns: str = None  # the player's title for the last step
    summary: tuple = ()  # of the stories, in three lines
    countries: tuple = ()  # where they play
    chapter: int = None  # the stories' chapter in sheet 23; by default the event's id
    featured: tuple = ()  # reward groups: of each box but the last, or of the bingo cards in turn
    theme: str = None  # of a vote
    teams: dict = field(default_factory=dict)  # of a vote: two to four, each with what its picture shows
    last_day: float = DAYS  # when the event itself ends
    backdrop: str = None  # a look; by default the pair
    stages: tuple = ()  # of a duo's battles: three backgrounds
    retired: bool = False  # it comes no more; players keep its stories and title

    def __post_init__(self):
        self.chapter = self.chapter or self.id
        self.stories = [title for (event, _), title in STORIES.items() if event == self.id]

    @property
    def name(self):
        return "".join(self.title) + " 復刻" * bool(self.replays)

    @property
    def help(self):
        return [page for page in HELP if self.kind in page.events or self.id in page.events]

    def start(self, day=1):
        place = -len(CALENDAR) if self.retired else CALENDAR.index(self)  # in the round before
        return ROUND + timedelta(days=DAYS * place + day - 1)

    def former_start(self):
        """In the round before: the date of what outlasts the event."""
        return self.start() - timedelta(days=ROUND_DAYS)

    def end(self, days=DAYS):
        return self.start() + timedelta(days=days, seconds=-1)


def date(moment):
    return f"{moment.year}/{moment.month}/{moment.day} {moment.hour}:{moment:%M:%S}"


def period(events):
    """From the start of the first one's turn to the end of the last one's."""
    return date(events[0].start()), date(events[-1].end())


TOWER = "tower_scene chara=2 outfit=main rarity=4 hour=3 creature=beast2"
FORMER = [
    Event(101, Kind.point, ("星まつりの", "夜に"), (1, 3), "festival", "festival", 3, "#5b5fc0"),
    Event(102, Kind.point, ("雪あかりの", "舞踏会"), (5, 6), "gala", "snow", 3, "#4f86c0"),
    Event(103, Kind.point, ("金魚と", "夕立"), (12, 13), "festival", "river", 2, "#d0604a"),
    Event(104, Kind.point, ("真夏の", "宝さがし"), (18, 19), "summer", "beach", 1, "#2fa9a0"),
    Event(105, Kind.point, ("月夜の", "人形劇"), (14, 15), "gala", "fair", 3, "#9a58b8"),
    Event(120, Kind.duo, ("真夜中の", "アンコール"), (9, 14), "gala", "hall", 3, "#5a4a9c"),
]
EVENTS = [
    Event(106, Kind.point, ("風船便の", "行き先"), (4, 17), "main", "harbour", 1, "#3f8fd0",
          earns="風船便の配達人", countries=(1, 4), chapter=7,
          summary=("港に、番地のない風船便が届いた。", "バルトはジルの気球に乗りこんで、", "空のどこかの受取人をさがす。")),
    Event(107, Kind.box, ("忘れもの市の", "宝箱"), (21, 20), "main", "market", 2, "#c8783c",
          PIECES, 10, earns="忘れもの市の目利き", countries=(5,), chapter=8,
          featured=(Gift.card, Gift.ten_draws, Gift.many_stones),
          summary=("市場に並ぶ、持ち主のいない品々。", "明日の写真には、泣いている子がひとり。", "二人は店じまいを遅らせて、持ち主を待つ。")),
    Event(108, Kind.rally, ("五つの国の", "めぐり旅"), (2, 8), "main", "garden", 1, "#4f9a58",
          STAMPS, 50, last_day=LAST_EVENING),
    Event(109, Kind.vote, ("お茶会は", "大論争"), (16, 11), "main", "garden", 2, "#d8608a",
          VOTES, 50, earns="お茶会の論客", countries=(4, 3), chapter=9, last_day=3,
          theme="お茶会に欠かせない、いちばんのおやつは？", teams={"ケーキ": "cake", "おだんご": "dango", "ドーナツ": "doughnut", "アイス": "ice"},
          summary=("お茶会に残った、最後のひと皿。", "のせるのはケーキか、おだんごか。", "花園をふたつに割る大論争が始まる。")),
    Event(110, Kind.caulis, ("霧の塔と", "眠れる獣"), (2, 3), "main", "forest", 3, "#4a4f9c",
          backdrop=TOWER, last_day=LAST_EVENING),
    Event(111, Kind.bingo, ("遊園地の", "星座盤"), (14, 10), "main", "fair", 3, "#6c58c0",
          BINGO_BALLS, 50, earns="星座をつなぐ人", countries=(4, 3), chapter=10,
          featured=(Gift.draw, Gift.many_stones, Gift.key, Gift.draw, Gift.shards, Gift.many_stones, Gift.droplet,
                    Gift.draw, Gift.ten_draws),
          summary=("遊園地の星座盤が、夜になっても回らない。", "鳴らない鐘と、足りない星がひとつ。", "楽師と風鈴職人が、夜空を組みたてる。")),
    Event(112, Kind.duo, ("風まかせ", "時刻表"), (7, 17), "main", "snow", 1, "#5868b8",
          BRACELETS, 20, earns="時刻表にない二人", countries=(2, 4), chapter=11, stages=("bg_snow_1", "bg_harbour_2", "bg_sky_3"),
          summary=("時刻表どおりの除雪列車に、", "空から気球ごと乗客が落ちてきた。", "正反対の二人は、正午に間に合うのか。")),
    Event(113, Kind.replay, ("星まつりの", "夜に"), (1, 3), "festival", "festival", 3, "#5b5fc0",
          drop=FESTIVAL_TICKETS, points_for_drop=10, replays=101, earns="星まつりの常連"),
    Event(114, Kind.caulis_replay, ("霧の塔と", "眠れる獣"), (2, 3), "main", "forest", 2, "#4a4f9c", replays=110,
          backdrop=TOWER, last_day=LAST_EVENING),
    Event(115, Kind.reprint, ("思い出の", "栞あわせ"), (2, 9), "main", "library", 3, "#8a6a4c",
          BRACELETS, 20),  # while it repeats a duo event
]
CALENDAR = [event for event in EVENTS if not event.retired]
ROUND_DAYS = DAYS * len(CALENDAR)


def event_of(id):
    for event in FORMER + EVENTS:
        if event.id == id:
            return event
    raise Mistake(f"content/generate/events.py: other features need the event {id}. One that comes no more stays in EVENTS "
                  "with retired=True")


ROUND_HEADER = f"""// Written by content/generate/events.py.
#pragma once

#include <iterator>

namespace Server::Calendar {{

constexpr int events[] = {{{", ".join(str(event.id) for event in CALENDAR)}}};
constexpr int daysOfATurn = {DAYS}, daysOfARound = daysOfATurn * int(std::size(events));

}}  // namespace Server::Calendar
"""
HELP = read("event_help.csv", events=[one_of(Kind.__members__ | {str(event.id): event.id for event in EVENTS})],
            topic=str, text=lines(3))


def mistakes_of_choice(choice):
    if choice.event.kind not in REPEATED:
        yield "event", f"players can't choose one of the kind {choice.event.kind.name}"


REPRINTS = read("reprints.csv", mistakes_of_choice, id=int, event=one_of({str(event.id): event for event in FORMER + EVENTS}), limited=(bool, False))

STORY, TITLE = "story", "title"  # what a step gives beside common rewards
STEPS = read("event_steps.csv", points=int, gives=one_of({**Gift.__members__, STORY: STORY, TITLE: TITLE}))
STEPS.sort(key=lambda step: step.points)
STORY_POINTS = [step.points for step in STEPS if step.gives == STORY]
TITLE_POINTS = STEPS[-1].points
if [step for step in STEPS if step.gives == TITLE] != STEPS[-1:]:
    raise Mistake(f"{STEPS[-1].written_at}: the last step, and no other, gives the title")


# ---- looks

def lettering(event):
    return f"c={event.colour} above={event.title[0]} below={event.title[1]}" + " again=yes" * bool(event.replays)


def pictures():
    yield "name,width,height,look"
    for event in FORMER + EVENTS:
        first, second = event.charas
        scene = f"chara={first} partner={second} attire={event.attire} place={event.place} hour={event.hour}"
        short = f"chara={first} outfit={event.attire} rarity=2 place={event.place} hour={event.hour}"
        yield f"event_logo_{event.id},360,200,story_logo {lettering(event)}"
        yield f"home_event_top_{event.id},246,92,home_banner {short} {lettering(event)} round=12"
        yield f"event_banner_{event.id},448,140,wide_banner {short} {lettering(event)} round=12"
        if event in FORMER:
            continue
        yield f"event_main_bg_{event.id},720,1560,{event.backdrop or 'story_backdrop ' + scene} pixels=1"
        yield f"title_event_{event.id},720,1560,title_scene {scene} pixels=1"
        for page, help in enumerate(event.help, 1):
            words = " ".join(f"{place}={line}" for place, line in zip(("first", "second", "third"), help.text))
            place = "place=tower creature=beast2 growth=1 " if event.kind in CAULIS else ""
            yield (f"help_ev_{event.id}_{page},640,900,help_slide chara={event.charas[(page - 1) % 2]} {place}pose=show pixels=1.25 "
                   f"topic={help.topic} {words}")
        for team, thing in enumerate(event.teams.values(), 1):
            yield f"event_jinei_team_{event.id}_{team},200,200,item thing={thing}"
        if event.stories:
            yield f"scenario_event_icon_{event.id},300,400,story_cover {scene} {lettering(event)} round=18"
            yield f"scenario_event_logo_{event.id},180,100,story_logo {lettering(event)}"
            yield f"event_short_banner.atlas/event_short_banner_{event.chapter},246,92,home_banner {short} {lettering(event)} round=12"
            words = " ".join(f"{place}={line}" for place, line in zip(("first", "second", "third"), event.summary))
            yield f"summary_{event.id},620,845,story_summary {scene} {lettering(event)} {words} round=18"
    yield ("home_event_top_20000,246,92,home_banner chara=2 outfit=main rarity=2 place=library hour=3 c=#8a6a4c "
           "above=思い出の below=栞あわせ round=12")
    yield ("help_ev_20000_1,640,900,help_slide chara=2 pose=show pixels=1.25 topic=イベントを選ぶ "
           "first=以前のイベントをひとつ選んで、 second=もういちど楽しめます。 third=報酬を集めきると、次を選べます。")
    for choice in REPRINTS:
        event = choice.event
        yield (f"multiple_select_event_banner_{choice.id},560,150,wide_banner chara={event.charas[0]} outfit={event.attire} "
               f"rarity=2 place={event.place} hour={event.hour} {lettering(event)} round=12")


# ---- mistakes
CAST = {int(row["chara"]) for row in read_table("cast/cast.csv")}


def mistakes_of(event):
    """Pairs: whether it was made, and what is wrong."""
    missing = [name for name in NEEDS.get(event.kind, "").split() if not getattr(event, name)]
    yield [one.id for one in FORMER + EVENTS].count(event.id) > 1, f"another event has the id {event.id}"
    for name, type in Event.__annotations__.items():
        value = getattr(event, name)
        fits = isinstance(value, (int, float) if type is float else type)
        yield value is not None and not fits, f"{name}= takes {type.__name__}, not {value!r}"
    for name, pair in ("title", event.title), ("charas", event.charas):
        yield len(pair) != 2, f"{name}= takes a pair, not {pair}"
    yield {*event.charas} - CAST, f"cast/cast.csv has not all of the charas={event.charas}"
    yield not re.fullmatch("#[0-9a-fA-F]{6}", event.colour), f"colour= is written like #5b5fc0, not {event.colour}"
    yield missing, f"an event of the kind {event.kind.name} needs {', '.join(missing)}"
    yield event.kind == Kind.box and len(event.featured) != 3, "featured= needs three reward groups, one for each box but the last"
    yield event.kind == Kind.duo and len(event.stages) != 3, "stages= needs three backgrounds"
    yield len(event.teams) not in (0, 2, 3, 4), f"a vote has two to four teams, not {len(event.teams)}"
    yield not 0 < event.last_day <= DAYS, f"last_day= counts from its start, up to {DAYS}, not {event.last_day}"
    yield event.stories and not event.countries, "its stories need countries="
    yield event.stories and len(event.summary) != 3, "its stories need a summary= of three lines"
    yield len(event.stories) > len(STORY_POINTS), f"it has {len(event.stories)} stories, but STORY_POINTS open {len(STORY_POINTS)}"


def check_entries():
    here = [CONTENT / "generate/events.py"]
    for event in EVENTS:
        for is_made, text in mistakes_of(event):
            if is_made:
                raise Mistake(f"{place_with(f'Event({event.id},', here)}: {text}")


def check_headings(former_stories):
    """Each story belongs to an event. A former one has its title in sheet 24, too."""
    calendar = [event.id for event in EVENTS]
    for (event, number), title in STORIES.items():
        script, former = f"scenario_event_{event}-{number}", former_stories.get((event, number))
        place = place_with(f"== {script} ", (CONTENT / "stories/events").glob("*.story"))
        if not former and event not in calendar:
            raise Mistake(f"{place}: {script} belongs to no event. One that comes no more stays in EVENTS with retired=True")
        if former and former["title"] != title:
            raise Mistake(f"{place}: {title} is called {former['title']} in sheet 24")


# ---- what is earned

def steps_of(stories, last=Gift.many_stones):
    """What an event with these stories gives: points, and a reward group or a story."""
    stories = iter(stories)
    for step in STEPS:
        if step.gives != STORY:
            yield step.points, last if step.gives == TITLE else step.gives, None
        elif story := next(stories, None):
            yield step.points, None, story


def make(out):
    former_stories = {(int(row["event_id"]), int(row["no"])): row for row in out.typed_rows(24)}
    check_entries()
    check_headings(former_stories)
    out.sheet("058_events_of_the_calendar",
              "id enabled name start_date event_start event_end end help_num top_slide_no top_background",
              (dict(id=event.id, name=event.name, start_date=date(event.start()), event_start=date(event.start()),
                    event_end=date(event.end(event.last_day)), end=date(event.end()), help_num=len(event.help),
                    top_slide_no=list(range(1, len(event.help) + 1)), top_background=f"event_main_bg_{event.replays or event.id}")
               for event in EVENTS))
    out.sheet("092_event_data", "id enabled type unused1 unused2 point_item_id",
              (dict(id=event.id, type=event.kind, point_item_id=CAULIS_POINTS if event.kind in CAULIS else POINTS)
               for event in FORMER + EVENTS if event.id != 120))
    out.sheet("350_event_turns", "id enabled type content_id replays spots drop_item_id points_for_drop",
              (dict(id=event.id, type=event.kind, content_id=DISASTERS, replays=event.replays, spots=SPOT,
                    drop_item_id=event.drop, points_for_drop=event.points_for_drop) for event in CALENDAR))
    out.sheet("172_duo_battles_of_the_calendar", "id cost_item_id cost_rate_open_time mission_character_id_1 "
              "mission_character_id_2 background_image_1 background_image_2 background_image_3",
              (dict(id=event.id, cost_item_id=event.drop, cost_rate_open_time=date(event.start(day=3)))
               | {f"mission_character_id_{n}": 10 * chara - 1 for n, chara in enumerate(event.charas, 1)}
               | {f"background_image_{n}": stage for n, stage in enumerate(event.stages, 1)}
               for event in EVENTS if event.kind == Kind.duo))
    steps = []
    for event in EVENTS:
        if event.kind != Kind.reprint and event.kind not in CAULIS:  # those have steps of their own
            own = [10 * event.id + n for n in range(1, len(event.stories) + 1)]
            former = [row["id"] for (id, _), row in former_stories.items() if id == event.replays]
            last = TITLES + event.id if event.earns else Gift.many_stones
            steps += [dict(event_id=event.id, points=points, reward_group_id=group or 0, event_scenario_id=story)
                      for points, group, story in steps_of(own or former, last)]
    out.sheet("351_event_steps", "event_id enabled points reward_group_id event_scenario_id caulis_scenario_id", steps)
    told = [event for event in EVENTS if event.stories]
    out.sheet("023_chapters_of_the_calendar",
              "id enabled title event_id start_time countries charas special_episodes enable_welcome",
              (dict(id=event.chapter, title=event.name, event_id=event.id, start_time=date(event.former_start()),
                    countries=event.countries, charas=event.charas, enable_welcome=0) for event in told))
    out.sheet("024_stories_of_the_calendar",
              "id enabled title event_id item_id points keys reward_group_id no key_open_date timed_open_date secret_open_date",
              (dict(id=10 * event.id + n, title=title, event_id=event.id, item_id=POINTS, points=points, keys=1,
                    reward_group_id=Gift.stones, no=n, key_open_date=KEYS_OPEN)
               for event in told for n, (title, points) in enumerate(zip(event.stories, STORY_POINTS), 1)))
    out.numbered_sheet("009_rewards_of_events", "id enabled group_id type item_id card_id unused background_id title_id count "
                       "phonograph_id special_illust_id bgm_id special_voice_id",
                       [dict(group_id=TITLES + event.id, type=8, title_id=event.id, count=1) for event in EVENTS if event.earns])
    out.sheet("048_titles_of_events", "id enabled unused name description type unused unused reward_group_id",
              (dict(id=event.id, name=event.earns, description=f"「{event.name}」で\n{TITLE_POINTS:,}ポイント集める", type=9,
                    reward_group_id=Gift.stones) for event in EVENTS if event.earns))
    out.file("../server/base/round.gen.h", ROUND_HEADER)
    out.file("lists/events.gen.pictures.csv", "\n".join([*pictures(), ""]))
