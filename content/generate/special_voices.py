"""The special voices: what is said, and when. The shop (shops.py) sells them in these series.

A voice that one character tells is a sound of its own, with subtitles and motions. One with a script, or with several
characters, plays special_voice_ID of stories/special_voices.story.
"""
from world import read_table

OPENING = "2024/4/1 4:00:00"


class Voice:
    def __init__(self, characters, text, background, told="", called="", grown_up=False):
        self.characters, self.text, self.background, self.grown_up = characters, text, background, grown_up
        self.called = called  # in its title, in place of its characters
        self.lines = [line.split(" ", 2) for line in told.strip().splitlines()]  # face, motion, words


# title, card and colour of its banner, voices. A voice's id is 100 * its series + its first character
SERIES = [
    ("おやすみの前に", 44, "#5b5fc0", [
        Voice([1], "灯りを少し落としますね。今日はどんな一日でしたか？", 6, """
normal01 relax01 灯りを少し落としますね。今日はどんな一日でしたか？
smile01 koutei01 ……そうですか。たくさん歩いたんですね。
smile01 koutei02 ほら、お茶がはいりました。カップで、手をあたためて。
normal01 jushin01 灯台の光が海をひとまわりするたび、船がひとつ、家に近づくんです。
smile02 joy01 あなたも、ちゃんと帰ってこられましたね。おかえりなさい。
smile01 wave01 それでは、おやすみなさい。灯りは、わたしが見ていますから。"""),
        Voice([2], "あの……眠くなるまで、絵本を読みますね。", 8, """
shy01 jushin02 あの……眠くなるまで、絵本を読みますね。
normal01 relax01 むかしむかし、ひとりぼっちの羽ペンがいました。
trouble01 hitei01 毎晩お手紙を書くのに、宛名だけが、どうしても書けなくて……。
surprise01 surprise01 ある夜、お星さまがひとつ、封筒の上に落ちてきたんです。
shy01 jushin01 その続きは……わたしが考えました。宛名は、あなた、です。
smile01 bow01 ……ね、眠れそうですか？　おやすみなさい。"""),
        Voice([3], "工具はもう片づけたぜ。眠くなるまで話そうか。", 7, """
smile01 wave01 工具はもう片づけたぜ。眠くなるまで話そうか。
smile02 joy01 今日さ、古い汽船のエンジンが、やっと目を覚ましたんだ。
trouble01 hitei01 三日も口をきいてくれなくてよ。最後は、歌って聞かせた。
angry02 surprise01 笑うなって！　機械だって、ほめられりゃ元気が出るんだ。
smile01 koutei01 あんたもそうだろ？　……今日は、よくがんばったな。
smile02 wink01 よし、消灯だ。明日の朝は、汽笛で起こしてやるよ。""")]),
    ("雪の日の散歩道", 49, "#4f86c0", [
        Voice([7], "足もとに注意しろ。雪の下に、春が隠れている。", 9, """
serious01 koutei01 足もとに注意しろ。雪の下に、春が隠れている。
normal01 think01 この足あとか？　ウサギだ。各駅停車で、森へ向かったな。
trouble01 hitei02 手袋はどうした。……しかたない、片方貸してやる。
shy01 jushin03 この包みは菓子ではないぞ。断じて違う。……食うか？
smile02 joy01 はっはっは！　甘いものは、雪道でこそうまいのだ。
smile01 wave01 終点だ。忘れ物はないな。その笑顔も、持って帰れ。"""),
        Voice([8], "しぃっ、静かにぃ。雪の降る音、聞こえるよぉ。", 9, """
normal01 think01 しぃっ、静かにぃ。雪の降る音、聞こえるよぉ。
smile01 relax01 ほらぁ、ふわふわって。毛糸が歩いてくる音だよぉ。
smile02 joy01 このマフラーねぇ、ふたりぶんの長さに編んだんだよぉ。
surprise01 surprise01 わぁ、お鼻が赤いよぉ。はい、手袋でぺたん。
smile01 koutei01 今日の占いはねぇ、大吉。いっしょに歩けるって、出てたよぉ。
shy01 wink01 雪がやむまで、もうちょっとだけ、遠回りしよぉ。""")]),
    ("花園のお茶会", 46, "#d0688c", [
        Voice([15], "だれも見てないよね。ちょっと、練習につきあって。", 4),
        Voice([1, 3], "お茶会の準備、間に合いましたね。", 4),
        Voice([10, 11, 12], "風がいいわね。ほら、ちりんって鳴った。", 4, called="東の国"),
        Voice([5, 6], "今宵は時計の機嫌がよい。見よ、この背丈じゃ。", 4, grown_up=True)]),
]


PACES = {row["speaker"]: float(row["pace"]) for row in read_table("cast/voices.csv")}


def seconds(words, speaker):
    """At least as long as the speaker needs for them, and a breath."""
    rests = {"？": 3, "！": 3, "。": 2, "…": 2}
    return 0.15 * sum(rests.get(letter, 1) for letter in words) / PACES[str(speaker)] + 0.7


def timeline(voice):
    start = 0
    for face, motion, words in voice.lines:
        yield f"{start:.2f}", face, motion, words
        start += seconds(words, voice.characters[0])


def all_voices():
    return [(100 * no + voice.characters[0], voice) for no, (*_, voices) in enumerate(SERIES, 1) for voice in voices]


def make(out):
    motions, subtitles, sounds = [], [], ["name,speaker,text"]
    for id, voice in all_voices():
        name = f"special_voice_{id}"
        sounds.append(f"special_voice_trial_{id},{voice.characters[0]},{voice.text}")
        if not voice.lines:
            continue
        parts = list(timeline(voice))
        motions += [{"id": id, "voice_name": name, "start_time": start, "body": f"ac_{motion}", "face": f"exp_{face}",
                     "tere": "tere_on" if face == "shy01" else "tere_off"} for start, face, motion, _ in parts]
        subtitles += [{"voice_name": name, "start_time": start, "text": words} for start, *_, words in parts]
        sounds.append(f"{name},{voice.characters[0]}," + "".join(f"[{start}]{words}" for start, *_, words in parts))
    out.sheet("182_special_voice_motions", "id voice_name enabled start_time body face tere", motions)
    out.sheet("183_special_voice_subtitles", "voice_name start_time text", subtitles)
    out.file("lists/special_voices.gen.voices.csv", "\n".join([*sounds, ""]))
