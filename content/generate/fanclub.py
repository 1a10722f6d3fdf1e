"""The April game of 2025: the fan club's blogs and lives, from lines/fanclub_blogs.txt and lines/fanclub_lives.txt."""
import re

from output import CONTENT, as_json
from places import written
from plans import blocks
from tables import Mistake, read_lines, read_table
from world import MAIN_CAST, SHARED_COLUMNS, cast_ids

SHARE_OF_BLOGS = 4


# ---- blogs

def read_blogs(ids):
    """By character: list and gift voice, and posts of title, text, voice and comments."""
    blogs = {}
    for line in read_lines("lines/fanclub_blogs.txt"):
        if line.startswith("== "):
            blog = blogs[ids[line[3:]]] = dict(posts=[])
        elif line.startswith("-- "):
            blog["posts"].append(dict(title=line[3:], comments=[]))
        elif line.startswith("> "):
            speaker, _, text = line[2:].partition(": ")
            blog["posts"][-1]["comments"].append((ids[speaker], text))
        elif blogs and ": " in line:
            key, text = line.split(": ", 1)
            (blog if key in ("list", "gift") else blog["posts"][-1])[key] = text
    return blogs


def make_blogs(out, ids):
    rows, voices = [], []

    def voice(name, chara, text):
        voices.append((name, chara, text))
        return name

    for chara, blog in sorted(read_blogs(ids).items()):
        posts = []
        for number, post in enumerate(blog["posts"], 1):
            blog_id = 100 * chara + number
            # The first posts are spread over March; the second ones are jokes of 1 April.
            date, hour = (f"2025-03-{chara + 8:02}", 8 + chara % 12) if number == 1 else ("2025-04-01", 6 + chara % 14)
            rows.append(dict(id=blog_id, chara_id=chara, post_time=f"{date} {hour:02}:{chara * 7 % 60:02}:00",
                             share_id=SHARE_OF_BLOGS))
            comments = [dict(character=who, time=f"{date} {hour + n:02}:{(who * 11 + n) % 60:02}:00", text=text,
                             likes=(who * 37 + chara * 13 + number * 71) % 400 + 12)
                        for n, (who, text) in enumerate(post["comments"], 1)]
            posts.append(dict(id=blog_id, title=post["title"], likes=(chara * 2741 + number * 6113) % 14000 + 800,
                              comments=comments))
            if "text" in post:
                posts[-1]["text"] = post["text"].replace("/", "\n")
            if "voice" in post:
                posts[-1]["voice"] = voice(f"af25_blog_{blog_id}", chara, post["voice"])
        out.file(f"files/af2025_blog_{chara:03}.gen.json",
                 as_json(dict(list_voice=voice(f"af25_list_{chara}", chara, blog["list"]),
                              gift_voice=voice(f"af25_gift_{chara}", chara, blog["gift"]), posts=posts)))
    out.sheet("228_fanclub_blogs", "id enabled chara_id post_time share_id", rows)
    return voices


# ---- lives

SPEECH = re.compile(r"( *)(\w+)(?: \(.*?\))?: (.*)")
COMMENT = re.compile(r" *> (\w+): (.*)")


def read_lives():
    """The names of fans, what they may write at any time, and the lives."""
    (_, shared), *lives = blocks(CONTENT / "lines/fanclub_lives.txt")
    names = [line[6:] for line in shared if line.startswith("name: ")]
    return names, [line[2:] for line in shared if line.startswith("* ")], [read_live(*live) for live in lives]


def read_live(heading, lines):
    number, _, title = heading.partition(" ")
    if not number.isdecimal() or not title:
        raise Mistake(f"{heading.written_at}: a live begins with == NUMBER TITLE")
    script, fans = [], []
    for line in lines:
        if line.startswith("%% "):
            start, end = map(int, line[3:].split())
            fans.append(dict(own_lines=45, excitement=start, excitement_at_end=end, lines=[]))
        elif fans and line.startswith("* "):
            fans[-1]["lines"].append(line[2:])
        else:
            script.append(line)
    return dict(id=int(number), title=title, script=script, fans=fans)


def speaking_seconds(text, pace):
    """About how long a speech takes, with the rest after it. Most voices end a little earlier."""
    return 1.4 + 0.13 * len(text) / pace


def reading_seconds(text):
    """How long a caption stays when its speech is over."""
    return round(0.6 + len(text) / 16, 1)


def with_captions(live, ids, captions):
    """Writes each speech into the picture."""
    for line in live["script"]:
        speech = SPEECH.fullmatch(line)
        if not speech:
            if not COMMENT.fullmatch(line):
                yield line
            continue
        indent, speaker, text = speech.groups()
        first, _, second = text.partition("/")
        name = f"af25_caption_{live['id']}_{len(captions) + 1}"
        said = f"first={first.replace(' ', '')} second={second or '　'} first_y={58 if second else 80}"
        captions.append((name, 680, 130, written(line.written_at, f"fanclub_caption chara={ids[written(line.written_at, speaker)]} {said}")))
        yield f"{indent}[Image.Show {name} caption pos=0.5#0.49 time=0.15 layer=40]"
        yield line
        yield f"{indent}[wait {reading_seconds(text)}] [Image.Close caption time=0.1]"


def parts_of(script):
    """Splits a live wherever its viewers' answers part and join it: lists of group, answer and lines."""
    parts, is_answer = [(1, 0, [])], False
    for line in script:
        group, answer, _ = parts[-1]
        if line.startswith("? "):
            parts.append((group, answer + 1, []) if is_answer else (group + 1, 0, []))
            is_answer = True
        elif is_answer and not line.startswith(" "):
            parts.append((group + 1, 0, []))
            is_answer = False
        parts[-1][2].append(line)
    return parts


def comment_groups(live, ids, paces):
    """The comments of each part, which lasts slightly longer than the story needs for it: they flow until the question."""
    parts = parts_of(live["script"])
    if len(parts) != len(live["fans"]):
        raise Mistake(f"{live['title'].written_at}: this has {len(parts)} parts, but fans' lines (%%) for {len(live['fans'])}")
    for (group, answer, lines), fans in zip(parts, live["fans"]):
        seconds, spoken, comments = 0, 0, []
        for line in lines:
            if speech := SPEECH.fullmatch(line):
                _, speaker, text = speech.groups()
                spoken = seconds + speaking_seconds(text, paces[ids[speaker]])
                seconds = spoken + reading_seconds(text)
            elif comment := COMMENT.fullmatch(line):
                comments.append(dict(second=round(spoken, 1), character=ids[written(line.written_at, comment[1])], text=comment[2]))
        yield dict(group=group, answer=answer, seconds=round(seconds, 1), comments=comments) | fans


def make_lives(out, ids):
    names, lines, lives = read_lives()
    paces = {int(row["speaker"]): float(row["pace"]) for row in read_table("cast/voices.csv") if row["speaker"].isdigit()}
    script, captions = ["# From lines/fanclub_lives.txt."], []
    for live in lives:
        script += ["", f"== af2025_live_{live['id']} ファンクラブ | {live['title']}", *with_captions(live, ids, captions)]
        plan = dict(music=45, effects=80, voices=100, names=names, lines=lines,
                    groups=list(comment_groups(live, ids, paces)))
        out.file(f"files/af2025_live_{live['id']:03}.gen.json", as_json(plan))
    out.story("fanclub_lives", script)
    out.list("fanclub_captions.pictures", captions)


def make(out):
    ids = cast_ids()
    voices = make_blogs(out, ids)
    make_lives(out, ids)
    out.list("fanclub.voices", voices)
    titles = {1: "灯台のお茶友だち", 2: "栞の文通相手", 3: "修理室の常連", 4: "専属の受取人", 5: "定刻の友", 6: "雪音の聴き手", 7: "特別車掌補佐",
              8: "毛糸玉の守り手", 9: "貸出無期限", 10: "風鈴の共鳴者", 11: "おやつ同盟", 12: "渡し舟の相客", 13: "提灯の灯し手", 14: "最前列の主役",
              15: "ピコの親友", 16: "香りの記憶番", 17: "迷子の道連れ", 18: "畑の家族", 19: "魚たちの噂の人", 20: "永年お得意さま", 21: "明日の被写体"}
    out.sheet("048_titles_of_the_fan_club", SHARED_COLUMNS[48],
              (dict(id=2500 + c, name=titles[c], description="ひみつのファンクラブで、いちばん応援した証", type=9, reward_group_id=12)
               for c in MAIN_CAST))
