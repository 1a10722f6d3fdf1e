"""The special voices: what is said, and when. The shop (shops.py) sells them in these series.

A voice that one character tells is a sound of its own, with subtitles and motions. One with a script, or with several
characters, plays special_voice_ID of stories/special_voices.story.
"""
from home_voices import wrapped
from output import read_table

OPENING = "2024/4/1 4:00:00"


class Voice:
    def __init__(self, characters, text, background, told="", called="", grown_up=False):
        self.characters, self.text, self.background, self.grown_up = characters, text, background, grown_up
        self.called = called  # in its title, in place of its characters
        self.lines = [line.split(" ", 2) for line in told.strip().splitlines()]  # face, motion, words


# The oldest first: number, title, card and colour of its banner, voices. A voice's id is 100 * number + first character
SERIES = [
    (1, "おやすみの前に", 44, "#5b5fc0", [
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
    (4, "夕暮れの帰り道", 56, "#c87848", [
        Voice([4], "配達はこれで最後です。残りは、あなたを家まで届けるだけですね。", 10, """
normal01 relax01 配達はこれで最後です。残りは、あなたを家まで届けるだけですね。
normal01 koutei01 この坂は百十二段あります。二段目と九十段目に、猫が寝ています。
serious01 hitei01 踏まないでください。ふたりの住所は、僕が覚えています。
smile01 think01 今日は、宛先のない手紙を預かりました。「ありがとう」とだけ書いてあります。
shy01 jushin02 字が、あなたに似ています。……いえ、詮索は仕事に含まれません。
smile02 bow01 はい、到着です。受け取りのサインは、笑顔でけっこうです。"""),
        Voice([9], "日が沈むわ。今日というページも、そろそろ終わりね。", 11, """
normal01 relax01 日が沈むわ。今日というページも、そろそろ終わりね。
normal01 think01 あなた、栞をはさみそこねた顔をしているわ。
smile01 koutei01 つらいページは、急いでめくらなくていいのよ。
smile01 jushin01 はい、ハンカチ。泣くところの前に、はさんでおくものなの。
shy01 hitei01 結末？　教えないわ。……悪くない、とだけ言っておくけれど。
smile02 wave01 続きは、明日のあなたが書くのよ。楽しみにしているわ。"""),
        Voice([13], "……暗くなる。提灯に、灯りを入れよう。", 11, """
normal01 relax01 ……暗くなる。提灯に、灯りを入れよう。
normal01 think01 絵は、おまえが決めろ。……金魚か。昨日、三匹逃げた。
shy01 hitei01 ……笑うな。まだ、つかまえていない。
smile01 koutei01 足もとの魚は、灯りが描いた絵だ。踏んでも、怒らない。
shy01 jushin02 ……おまえが隣だと、灯りが長くもつ。理由は、知らない。
smile01 wave01 着いた。この提灯は、持っていけ。"""),
        Voice([14], "見て、夕焼けの幕が下りるわ！　拍手の用意はいい？", 12, """
smile01 wave01 見て、夕焼けの幕が下りるわ！　拍手の用意はいい？
smile02 joy01 あなたの足音、いいリズムね。そのまま、三拍子でいくわよ！
surprise01 surprise01 あら、街灯まで踊りだしたわ。ブラボー！
shy01 jushin01 ……ねえ、静かな曲も、一曲だけ聴いてくれる？
normal01 relax01 お客さまがひとりのときにだけ弾く、とっておきなの。
smile02 bow01 アンコールは、また明日！　気をつけて帰るのよ！"""),
        Voice([16], "夕暮れの香りですわ。あなたは、何を思い出しまして？", 13, """
smile01 relax01 夕暮れの香りですわ。あなたは、何を思い出しまして？
normal01 think01 わたくしは、焼きたてのパンと、帰りを待つ窓の灯りですわ。
surprise01 surprise01 まあ、おなかの音。……今のは、わたくしではありませんわ。
smile01 koutei01 ひと吹きしてさしあげます。今日の疲れが、少し遠くなりますわ。
shy01 jushin01 お代は、思い出をひとつ。この帰り道で、けっこうですの。
smile02 bow01 この香りが消えるころ、またお会いしましょうね。"""),
        Voice([17], "よし、帰るぜ！　……で、家はどっちだ？", 11, """
smile01 joy01 よし、帰るぜ！　……で、家はどっちだ？
normal01 think01 針はあっちだって言ってる。さっきは、こっちだったけどな！
surprise01 surprise01 お、知らない橋だ。地図にないぜ、やったな！
trouble01 jushin02 ……遠回りにつきあわせて、悪いな。疲れたら、すぐ言えよ。
smile01 koutei01 この道の名前、おまえがつけてくれ。地図に、でかく書くからさ。
smile02 wink01 あれ、着いたぜ！　オレの勘も、たまには当たるだろ？"""),
        Voice([18], "夕焼け、よう熟れとるねえ。もうすぐ、ことんと落ちるんよ。", 14, """
smile01 relax01 夕焼け、よう熟れとるねえ。もうすぐ、ことんと落ちるんよ。
normal01 koutei01 籠に手を入れてみて。今、いちばん食べたいのが出てくるけんね。
smile02 joy01 りんご？　うちも同じやよ。半分こ、しようねえ。
trouble01 jushin01 ふああ……。木の上で寝とったのに、まだ眠いんよ。
shy01 jushin02 あんたの隣は、日なたの匂いがするけん。しかたないんよ。
smile01 wave01 また明日ねえ。転ばんように、帰るんよ。"""),
        Voice([19], "潮がひきました。帰り道は、たぶん……こっちです。", 15, """
normal01 think01 潮がひきました。帰り道は、たぶん……こっちです。
trouble01 hitei01 すみません、海でした。陸の道は、むずかしいですね。
normal01 relax01 魚たちが言っています。今日のあなたは、少し泳ぎ疲れた顔だと。
smile01 koutei01 この貝殻を、耳に。……ほら、波が「おつかれさま」と言いました。
smile01 jushin01 元気を落としたなら、僕が探してきます。海の底でも。
shy01 wave01 家の灯りが見えました。……あなたと歩くと、迷いませんね。"""),
        Voice([20], "本日は店じまいでございます。途中まで、ご一緒いたしますね。", 10, """
smile01 bow01 本日は店じまいでございます。途中まで、ご一緒いたしますね。
normal01 think01 お荷物を、秤へどうぞ。……おや、ため息が三つ、のっております。
smile01 koutei01 では、砂糖菓子を三つ。これで、ちょうど釣り合います。
serious01 hitei01 おまけは、いたしません。……あら、四つめがございますね。
shy01 jushin01 ありがとう、のひとことは、どんな品より重うございます。
smile02 wave01 お釣りは、明日の笑顔でお渡しください。お気をつけて。"""),
        Voice([21], "夕焼けがきれいだよ！　そこに立って。はい、笑って！", 15, """
smile01 joy01 夕焼けがきれいだよ！　そこに立って。はい、笑って！
smile02 koutei01 えへへ。ぼくのカメラには、明日の笑顔がうつるんだ。
surprise01 surprise01 あれ、ぶれてる。ってことは、明日は大笑いの日だよ！
shy01 jushin02 ねえ、いっしょに撮ろうよ。ぼく、いつも入りそびれちゃうんだ。
smile02 joy01 せーの……やった、ふたりとも入った！　宝物にするね。
smile01 wave01 明日、答え合わせをしようね。約束だよ！""")]),
    (2, "雪の日の散歩道", 49, "#4f86c0", [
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
    (3, "花園のお茶会", 46, "#d0688c", [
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
    return [(100 * no + voice.characters[0], voice) for no, *_, voices in SERIES for voice in voices]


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
        subtitles += [{"voice_name": name, "start_time": start, "text": wrapped(words, 22)} for start, *_, words in parts]
        sounds.append(f"{name},{voice.characters[0]}," + "".join(f"[{start}]{words}" for start, *_, words in parts))
    out.sheet("182_special_voice_motions", "id voice_name enabled start_time body face tere", motions)
    out.sheet("183_special_voice_subtitles", "voice_name start_time text", subtitles)
    out.file("lists/special_voices.gen.voices.csv", "\n".join([*sounds, ""]))
