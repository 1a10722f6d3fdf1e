"""The four-panel manga of stories/manga.txt: their rows (sheet 22), and their pages, of the parts in manga.svg."""
import re
from collections import namedtuple

from output import CONTENT
from plans import blocks, in_balloon
from stories import FIRST_READING
from tables import Mistake
from world import cast_ids

# A character's nth form: the awakenings that open its manga, and what the others in it wear.
FORMS = {4: (2, "main"), 7: (3, "festival"), 10: (5, "gala")}
# Expression and pose.
MOODS = dict(normal=("normal01", "rest"), smile=("smile01", "offer"), laugh=("smile02", "cheer"), wink=("wink01", "show"),
             gentle=("gentle01", "hold"), shy=("shy01", "hold"), serious=("serious01", "think"), keen=("keen01", "raise"),
             surprise=("surprise01", "wave"), trouble=("trouble01", "think"), angry=("angry01", "rest"),
             cry=("cry01", "hold"), hurt=("hurt01", "hold"), asleep=("asleep01", "rest"))
PANELS, FIRST_PANEL_Y, PANEL_PITCH = 4, 96, 396
LETTER, LINE = 21, 27

Manga = namedtuple("Manga", "hero form place hour title panels")
Panel = namedtuple("Panel", "caption speeches")
Speech = namedtuple("Speech", "speaker mood lines")


def read_speech(text, place):
    if not (parts := re.fullmatch(r"(\w+) (\w+): (.+)", text)) or parts[1] not in cast_ids() or parts[2] not in MOODS:
        raise Mistake(f"{place}: a speech begins with somebody's key and a mood, such as teo laugh: よし！ "
                      f"The moods are {', '.join(MOODS)}")
    speaker, mood, words = parts.groups()
    return Speech(speaker, mood, in_balloon(words, place))


def read_panel(line):
    caption, speeches = re.fullmatch(r"(?:\[(.+)\] )?(.+)", line).groups()
    return Panel(caption, [read_speech(text, line.written_at) for text in speeches.split(" | ")])


def read_all():
    for heading, lines in blocks(CONTENT / "stories/manga.txt"):
        if not re.fullmatch(rf"\w+ ({'|'.join(map(str, FORMS))}) \w+ [1-3] .+", heading):
            raise Mistake(f"{heading.written_at}: a manga begins with == HERO FORM PLACE HOUR TITLE, such as miori 4 lighthouse 1 特訓. "
                          f"The forms are {', '.join(map(str, FORMS))}")
        if len(lines) != PANELS:
            raise Mistake(f"{heading.written_at}: {heading} needs {PANELS} panels")
        hero, form, place, hour, title = heading.split(maxsplit=4)
        yield Manga(hero, int(form), place, hour, title, [read_panel(line) for line in lines])


def use(part, at="0 0", **settings):
    return f'<use href="#{part}" at="{at}" with="{" ".join(f"{name}={value}" for name, value in settings.items())}"/>'


def balloon(speech, part, x, y):
    """Centred on x and y, and as large as its words."""
    lines = dict(zip(("first", "second", "third"), speech.lines))
    return use(part, f"{x} {y}", half_width=max(LETTER * max(map(len, speech.lines)) // 2 + 12, 56),
               half_height=LINE * len(lines) // 2 + 14, text_y=8 - LINE * (len(lines) - 1) // 2, **lines)


class Page:
    def __init__(self, manga, ids):
        self.manga, self.ids = manga, ids
        self.id = 10 * (ids[manga.hero] - 1) + manga.form

    def figure(self, speech, at):
        who = (dict(awakened=self.id) if speech.speaker == self.manga.hero else
               dict(chara=self.ids[speech.speaker], outfit=FORMS[self.manga.form][1]))
        expression, pose = MOODS[speech.mood]
        return use("figure", at, **who, expression=expression, pose=pose)

    def backdrop(self, number, panel):
        """The punch line has rays behind it, and one who speaks alone in the middle of the page a pattern."""
        if number == PANELS - 1:
            return use("manga_rays", chara=self.ids[self.manga.hero])
        if number > 0 and len(panel.speeches) == 1 and not panel.caption:
            return use("manga_pattern", chara=self.ids[panel.speeches[0].speaker])
        return use("manga_place", place=self.manga.place, hour=self.manga.hour)

    def scene(self, number, speeches):
        """Two stand below their balloons. One stands close, left and right in turn."""
        if len(speeches) == 2:
            first, second = speeches
            return [self.figure(first, "140 108 .6"), self.figure(second, "420 108 .6"),
                    balloon(first, "manga_balloon_above", 143, 60), balloon(second, "manga_balloon_above", 417, 64)]
        if number % 2:
            return [self.figure(speeches[0], "416 6 .82"), balloon(speeches[0], "manga_balloon_left", 148, 110)]
        return [self.figure(speeches[0], "144 6 .82"), balloon(speeches[0], "manga_balloon_right", 412, 110)]

    def panel(self, number, panel):
        parts = [self.backdrop(number, panel), *self.scene(number, panel.speeches)]
        caption = use("manga_caption", words=panel.caption, length=20 * len(panel.caption) + 24) if panel.caption else ""
        return (f'  <g at="0 {FIRST_PANEL_Y + number * PANEL_PITCH}"><g inside="M2 2H558V358H2Z">\n'
                + "".join(f"    {part}\n" for part in parts) + f'  </g><use href="#manga_frame"/>{caption}</g>\n')

    def symbol(self):
        heading = use("manga_heading", chara=self.ids[self.manga.hero])
        panels = "".join(self.panel(number, panel) for number, panel in enumerate(self.manga.panels))
        return f'<symbol id="manga_{self.id}">\n  {heading}\n{panels}</symbol>\n'


def make(out):
    ids = cast_ids()
    pages = sorted((Page(manga, ids) for manga in read_all()), key=lambda page: page.id)
    out.sheet("022_manga", "id enabled title chara_id awakenings reward_group_id",
              (dict(id=page.id, title=page.manga.title, chara_id=ids[page.manga.hero],
                    awakenings=FORMS[page.manga.form][0], reward_group_id=FIRST_READING) for page in pages))
    out.file("cast/pictures/manga.gen.svg",
             '<svg xmlns="http://www.w3.org/2000/svg">\n' + "".join(page.symbol() for page in pages) + "</svg>\n")
