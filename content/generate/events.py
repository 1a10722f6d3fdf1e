"""The turns of the calendar of events: dates, looks, music, help, rewards and former events.

Dates of the year 2001 are those of one round, which the server repeats: see server/base/calendar.h.
"""
from datetime import datetime, timedelta
from enum import IntEnum
from types import SimpleNamespace

from output import typed_rows
from places import place_in, rows_of, written
from plans import character, colour, in_order, lines, mistakes_of_kind, named_in, one_of, part, read
from tables import Mistake
from world import SHARED_COLUMNS, Gift, Hour, cast, story_titles, three_lines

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
TOWER = "tower_scene chara=2 outfit=main rarity=4 hour=3 creature=beast2"  # behind them
REPEATED = (Kind.point, Kind.vote, Kind.box, Kind.bingo, Kind.duo)  # what a reprint may offer
# What players spend in an event, and how many event points bring one. A reprint may be one of a duo event.
CURRENCIES = {Kind.box: (PIECES, 10), Kind.bingo: (BINGO_BALLS, 50), Kind.vote: (VOTES, 50), Kind.rally: (STAMPS, 50),
              Kind.duo: (BRACELETS, 20), Kind.reprint: (BRACELETS, 20)}
LAST_DAYS = {Kind.vote: 3, Kind.rally: LAST_EVENING, Kind.caulis: LAST_EVENING, Kind.caulis_replay: LAST_EVENING}


def stories_of(id):
    """Their titles."""
    return [title for (event, _), title in STORIES.items() if event == id]


class Event(SimpleNamespace):
    """An entry of plans/. Its stories are the scripts scenario_event_ID-1, -2 and so on in stories/events/."""
    @property
    def name(self):
        return written(self.written_at, "".join(self.title) + " 復刻" * bool(self.replays))

    @property
    def stories(self):
        return stories_of(self.id)

    @property
    def currency(self):
        return (FESTIVAL_TICKETS, self.tickets) if self.tickets else CURRENCIES.get(self.kind, (None, None))

    @property
    def last_day(self):
        """When the event itself ends."""
        return LAST_DAYS.get(self.kind, DAYS)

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


def period(events):
    """From the start of the first one's turn to the end of the last one's."""
    return events[0].start(), events[-1].end()


STORY, TITLE = "story", "title"  # what a step gives beside common rewards
STEPS = read("event_steps.csv", points=int, gives=one_of({**Gift.__members__, STORY: STORY, TITLE: TITLE}))
STEPS.sort(key=lambda step: step.points)
STORY_POINTS = [step.points for step in STEPS if step.gives == STORY]
TITLE_POINTS = STEPS[-1].points
if [step for step in STEPS if step.gives == TITLE] != STEPS[-1:]:
    raise Mistake(f"{STEPS[-1].written_at}: the last step, and no other, gives the title")
if STEPS[0].points == 0 and STEPS[0].gives != STORY:
    raise Mistake(f"{STEPS[0].written_at}: only a story comes with the event: ask for points")

# Past events from before the calendar have dates of their own.
PAST = {int(row["id"]) for row in typed_rows(58)}
OF_APRIL_GAME = 119  # its music's name has this number
FIELDS_OF_KINDS = dict(featured=(Kind.box, Kind.bingo), theme=(Kind.vote,), teams=(Kind.vote,), stages=(Kind.duo,),
                       replays=(Kind.replay, Kind.caulis_replay))
LOOK = "heroes", "place", "hour", "colour"  # a replay takes what it lacks from its original
ONE_OF_EACH = (Kind.rally, Kind.caulis, Kind.caulis_replay, Kind.reprint)  # whose code and pictures are for one event
WITHOUT_TITLE = (Kind.reprint, Kind.caulis, Kind.caulis_replay)  # those have steps of their own
FEATURED = {Kind.box: (3, 3), Kind.bingo: (3, 13)}  # how many: one for each box but the last; as many as bingo deals to its cards


def team(text):
    """ケーキ=cake: its name, and what its picture shows."""
    name, sign, thing = text.partition("=")
    if not sign:
        raise ValueError(f"a team is written like ケーキ=cake, not {text}")
    if len(name) > 7:
        raise ValueError(f"7 letters fit onto a team's plate, not {name}")
    return name, part("thing")(thing)


def mistakes_of(event):
    if event.id not in PAST:
        yield from mistakes_of_kind(event, FIELDS_OF_KINDS)
    for field in LOOK:
        if not event.replays and not getattr(event, field):
            yield field, "this is missing"
    least, most = FEATURED.get(event.kind, (0, 0))
    if event.featured and not least <= len(event.featured) <= most:
        yield "featured", f"this needs {least if least == most else f'{least} to {most}'}, not {len(event.featured)}"
    if Gift.en_and_stones in event.featured:
        yield "featured", "en_and_stones are two things, and players are shown one"
    if len(set(event.heroes)) < len(event.heroes):
        yield "heroes", "these are two"
    for field in ("heroes", "attire", "place", "hour"):
        if event.kind == Kind.replay and getattr(event, field):
            yield field, "leave this out: a replay has that of its original, whose picture and cards it shows"
    if event.earns and event.kind in WITHOUT_TITLE:
        yield "earns", f"points earn no title in a {event.kind.name}"
    if event.teams and not 2 <= len(event.teams) <= 4:
        yield "teams", f"a vote has two to four, not {len(event.teams)}"
    if len({name for name, _ in event.teams}) < len(event.teams):
        yield "teams", "two have the same name"
    if event.tickets and event.kind in CURRENCIES:
        yield "tickets", f"leave this out: {event.kind.name} events bring something of their own"
    if event.id == OF_APRIL_GAME:
        yield "id", f"event_bgm_{event.id} is an April game's music: take another number"
    stories = stories_of(event.id)
    if event.kind == Kind.duo and not stories and event.id not in PAST:
        yield "id", "it needs stories, beside which what the pair says can be read again"
    if stories and not event.summary and event.id not in PAST:
        yield "summary", "its stories need this"
    if len(stories) > len(STORY_POINTS):
        yield "id", f"it has {len(stories)} stories, but event_steps.csv opens {len(STORY_POINTS)}"


ALL = [Event(**vars(event)) for event in read(
    "event", mistakes_of, id=int, title=lines(2), kind=Kind, replays=(int, None), heroes=([character, 2], []),
    attire=(named_in("cast/tables/outfit.csv"), None), place=(part("place"), None), hour=(Hour, None), colour=(colour, None),
    earns=(str, None), tickets=(int, None), featured=([Gift], []), theme=(str, None), teams=([team], []), stages=([str, 3], []),
    summary=(lines(3), []), chapter=(int, None), retired=(bool, False))]


def mistakes_of_turn(turn):
    if turn.event in [event.id for event in ALL if event.retired]:
        yield "event", f"{turn.event} comes no more, as its entry says retired: yes"


CALENDAR = [event for _, event in in_order("calendar.csv", [event for event in ALL if not event.retired],
                                           mistakes_of_turn, event=int)]
for event in ALL:
    if event.retired and event.kind not in [other.kind for other in CALENDAR]:
        others = "" if event.kind in ONE_OF_EACH else "plan another one first, or "
        raise Mistake(f"{event.written_at}: this is the last {event.kind.name}, and one of each kind stays in calendar.csv: {others}keep "
                      "this one")
ROUND_DAYS = DAYS * len(CALENDAR)
FORMER = [event for event in ALL if event.id in PAST]
EVENTS = CALENDAR + [event for event in ALL if event.retired and event not in FORMER]


def tell_second_ones():
    for kind in ONE_OF_EACH:
        if others := [event for event in EVENTS if event.kind == kind][1:]:
            raise Mistake(f"{others[0].written_at}: kind: there is only one {kind.name}")


tell_second_ones()


def event_of(id):
    """The one with this number, which may know where it was written."""
    for event in ALL:
        if event.id == id:
            return event
    raise Mistake(f"{place_in(id) or 'content/plans'}: there is no event {id}. One that comes no more stays, with retired: yes")


def complete(event):
    event.chapter = event.chapter or event.id
    if event.replays:
        original = event_of(event.replays)
        if event.kind == Kind.replay and not original.stories:
            raise Mistake(f"{event.replays.written_at}: replays: {original.id} has no stories of its own")
        for field in (*LOOK, "attire"):
            setattr(event, field, getattr(event, field) or getattr(original, field))
    event.attire = event.attire or "main"


for event in ALL:
    complete(event)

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


REPRINTS = read("reprints.csv", mistakes_of_choice, id=int, event=one_of({str(event.id): event for event in ALL}),
                limited=(bool, False))
for choice in REPRINTS:
    if others := [other for other in REPRINTS if other.event is choice.event and other is not choice]:
        raise Mistake(f"{others[0].written_at}: event: {choice.event.id} is in this table twice")


# ---- looks

def lettering(event):
    return f"c={event.colour} above={event.title[0]} below={event.title[1]}" + " again=yes" * bool(event.replays)


def pictures():
    for event in FORMER + EVENTS:
        yield from rows_of(event, pictures_of(event))
    yield ("help_ev_20000_1", 640, 900, "help_slide chara=2 pose=show pixels=1.25 topic=イベントを選ぶ "
           "first=以前のイベントをひとつ選んで、 second=もういちど楽しめます。 third=報酬を集めきると、次を選べます。")
    for choice in REPRINTS:
        event = choice.event
        yield (f"multiple_select_event_banner_{choice.id}", 560, 150, f"wide_banner chara={event.heroes[0]} outfit={event.attire} "
               f"rarity=2 place={event.place} hour={event.hour} {lettering(event)} round=12")


def pictures_of(event):
    first, second = event.heroes
    scene = f"chara={first} partner={second} attire={event.attire} place={event.place} hour={event.hour}"
    short = f"chara={first} outfit={event.attire} rarity=2 place={event.place} hour={event.hour}"
    yield f"event_logo_{event.id}", 360, 200, f"story_logo {lettering(event)}"
    for id in (event.id, 20000) if event.kind == Kind.reprint else (event.id,):  # the latter until players have chosen one
        yield f"home_event_top_{id}", 246, 92, f"home_banner {short} {lettering(event)} round=12"
    yield f"event_banner_{event.id}", 448, 140, f"wide_banner {short} {lettering(event)} round=12"
    if event in FORMER:
        return
    yield f"event_main_bg_{event.id}", 720, 1560, f"{TOWER if event.kind in CAULIS else 'story_backdrop ' + scene} pixels=1"
    yield f"title_event_{event.id}", 720, 1560, f"title_scene {scene} pixels=1"
    for page, help in enumerate(event.help, 1):
        place = "place=tower creature=beast2 growth=1 " if event.kind in CAULIS else ""
        look = (f"help_slide chara={event.heroes[(page - 1) % 2]} {place}pose=show pixels=1.25 topic={help.topic} "
                f"{three_lines(help.text)}")
        yield f"help_ev_{event.id}_{page}", 640, 900, written(help.written_at, look)
    for team, (_, thing) in enumerate(event.teams, 1):
        yield f"event_jinei_team_{event.id}_{team}", 200, 200, f"item thing={thing} c=#f0705c mark=star"  # things without a colour of their own
    if event.stories:
        yield f"scenario_event_icon_{event.id}", 300, 400, f"story_cover {scene} {lettering(event)} round=18"
        yield f"scenario_event_logo_{event.id}", 180, 100, f"story_logo {lettering(event)}"
        yield (f"event_short_banner.atlas/event_short_banner_{event.chapter}", 246, 92,
               f"home_banner {short} {lettering(event)} round=12")
        look = f"story_summary {scene} {lettering(event)} {three_lines(event.summary)} round=18"
        yield f"summary_{event.id}", 620, 845, written(place_in(event.summary), look)


def check_headings(former_stories):
    """Each story belongs to an event. A former one has its title in sheet 24, too."""
    calendar = [event.id for event in EVENTS]
    for (event, number), title in STORIES.items():
        script, former = f"scenario_event_{event}-{number}", former_stories.get((event, number))
        if not former and event not in calendar:
            raise Mistake(f"{title.written_at}: {script} belongs to no event. One that comes no more stays in plans/, with retired: yes")
        if number > len(stories_of(event)):
            raise Mistake(f"{title.written_at}: {script}: an event's stories are numbered from 1 on, without a gap")
        if former and former["title"] != title:
            raise Mistake(f"{title.written_at}: {title} is called {former['title']} in sheet 24")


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
    former_stories = {(int(row["event_id"]), int(row["no"])): row for row in typed_rows(24)}
    check_headings(former_stories)
    out.sheet("058_events_of_the_calendar",
              "id enabled name start_date event_start event_end end help_num top_slide_no top_background",
              (dict(id=event.id, name=event.name, start_date=event.start(), event_start=event.start(),
                    event_end=event.end(event.last_day), end=event.end(), help_num=len(event.help),
                    top_slide_no=list(range(1, len(event.help) + 1)), top_background=f"event_main_bg_{event.replays or event.id}")
               for event in EVENTS))
    out.sheet("092_event_data", "id enabled type unused1 unused2 point_item_id",
              (dict(id=event.id, type=event.kind, point_item_id=CAULIS_POINTS if event.kind in CAULIS else POINTS)
               for event in FORMER + EVENTS if event.id != 120))
    out.sheet("350_event_turns", "id enabled type content_id replays spots drop_item_id points_for_drop",
              (dict(id=event.id, type=event.kind, content_id=DISASTERS, replays=event.replays, spots=SPOT)
               | dict(zip(("drop_item_id", "points_for_drop"), event.currency)) for event in CALENDAR))
    out.sheet("172_duo_battles_of_the_calendar", "id cost_item_id cost_rate_open_time mission_character_id_1 "
              "mission_character_id_2 background_image_1 background_image_2 background_image_3",
              (dict(id=event.id, cost_item_id=BRACELETS, cost_rate_open_time=event.start(day=3))
               | {f"mission_character_id_{n}": 10 * chara - 1 for n, chara in enumerate(event.heroes, 1)}
               | {f"background_image_{n}": stage for n, stage in enumerate(event.stages, 1)}
               for event in EVENTS if event.kind == Kind.duo))
    steps = []
    for event in EVENTS:
        if event.kind != Kind.reprint and event.kind not in CAULIS:  # those have steps of their own
            teller = event.id if event.stories else event.replays
            stories = [10 * teller + n for n, _ in enumerate(stories_of(teller), 1)]
            last = TITLES + event.id if event.earns else Gift.many_stones
            steps += [dict(event_id=event.id, points=points, reward_group_id=group or 0, event_scenario_id=story)
                      for points, group, story in steps_of(stories, last)]
    out.sheet("351_event_steps", SHARED_COLUMNS[351], steps)
    told, profiles = [event for event in EVENTS if event.stories], cast(out)
    out.sheet("023_chapters_of_the_calendar", SHARED_COLUMNS[23],
              (dict(id=event.chapter, title=event.name, event_id=event.id, start_time=event.former_start(),
                    countries=list(dict.fromkeys(profiles[hero]["kuni"] for hero in event.heroes)), charas=event.heroes,
                    enable_welcome=0) for event in told))
    out.sheet("024_stories_of_the_calendar",
              "id enabled title event_id item_id points keys reward_group_id no key_open_date timed_open_date secret_open_date",
              (dict(id=10 * event.id + n, title=title, event_id=event.id, item_id=POINTS, points=points, keys=1,
                    reward_group_id=Gift.stones, no=n, key_open_date=KEYS_OPEN)
               for event in told for n, (title, points) in enumerate(zip(event.stories, STORY_POINTS), 1)))
    out.numbered_sheet("009_rewards_of_events", SHARED_COLUMNS[9],
                       [dict(group_id=TITLES + event.id, type=8, title_id=event.id, count=1) for event in EVENTS if event.earns])
    out.sheet("048_titles_of_events", SHARED_COLUMNS[48],
              (dict(id=event.id, name=event.earns, description=f"「{event.name}」で\n{TITLE_POINTS:,}ポイント集める", type=9,
                    reward_group_id=Gift.stones) for event in EVENTS if event.earns))
    out.file("../server/base/round.gen.h", ROUND_HEADER)
    out.list("events.pictures", pictures())
