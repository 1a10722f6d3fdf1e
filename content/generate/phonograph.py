"""The phonograph's voices (sheets 97 and 98) with their lines, motions and sounds. A voice's id is 100 x character + n."""
from home_voices import CHEERFUL, OWN, wrapped

SEASON, BIRTHDAY, REWARD = 1, 2, 3
SINGLE, PACK = 1, 2
OWN_FACE = None
CHARACTER_OF_PACK = 1  # their second year is sold as one set of the item shop

# Occasion, tab, year, icon, name; then the line said politely, and casually.
VOICES = (
    (12, SEASON, 1, 0, "春のあいさつ", "花のつぼみが開きましたよ。お散歩に行きませんか。", "花が咲いたよ。一緒に見に行こう。"),
    (15, SEASON, 1, 0, "夏のあいさつ", "まぶしい季節ですね。帽子を忘れずに。", "暑くなってきたね。日陰でひと休みしよう。"),
    (18, SEASON, 1, 0, "秋のあいさつ", "落ち葉を一枚、栞にしてみました。", "落ち葉の道、いい音がするね。"),
    (20, SEASON, 1, 0, "冬のあいさつ", "冷えますね。暖炉のそばへどうぞ。", "息がまっ白だ。暖炉のそばにおいで。"),
    (11, SEASON, 2, 0, "二度目の春", "また一緒に春を迎えられましたね。", "また一緒に春が来たね。"),
    (16, SEASON, 2, 0, "星まつりの夜", "流れ星に、何をお願いしましたか？", "流れ星に、何をお願いした？"),
    (19, SEASON, 2, 0, "初雪の朝", "初雪です。最初の足あとは、あなたに。", "初雪だ。最初の足あと、つけておいでよ。"),
    (133, BIRTHDAY, 1, OWN_FACE, "誕生日のお礼", "{me}の誕生日、覚えていてくれたんですね。", "{me}の誕生日、覚えていてくれたんだね。"),
    (91, BIRTHDAY, 1, 100, "賢者の誕生日", "あなたが生まれた日に、心からの感謝を。", "生まれてきてくれて、ありがとう。"),
    (38, REWARD, 0, 101, "とっておきの言葉", "あなたの声も、ずっと覚えていますからね。", "その声も、ずっと覚えているからね。"),
)


def reward_voice(chara):
    return 100 * chara + 1 + [tab for _, tab, *_ in VOICES].index(REWARD)


def voices():
    for chara, row in enumerate(OWN.splitlines(), 1):
        manner, me = row.split()[:2]
        for n, (occasion, tab, year, icon, name, polite, casual) in enumerate(VOICES, 1):
            in_pack = chara == CHARACTER_OF_PACK and year == 2
            text = (polite if manner in ("polite", "lady") else casual).format(me=me)
            yield chara, occasion, text, dict(
                id=100 * chara + n, tab=tab, sell_type=PACK if in_pack else SINGLE, release_year=year,
                icon=chara if icon is OWN_FACE else icon, name=name, start_time="2021-11-16 13:00:00",
                ticket_count=None if in_pack or tab == REWARD else tab)


def make(out):
    rows = list(voices())
    out.sheet("097_phonograph_voices", "id enabled tab sell_type release_year icon name ticket_count start_time",
              (voice for *_, voice in rows))
    out.sheet("098_phonograph_defaults", "enabled voice_name", (dict(voice_name=f"voice_{c}_1_1") for c in range(1, 22)))
    out.sheet("012_phonograph_lines", "id enabled type num text adult_flag phonograph_id",
              (dict(id=c, type=t, num=1, text=wrapped(text), adult_flag=False, phonograph_id=voice["id"])
               for c, t, text, voice in rows))
    out.sheet("052_phonograph_motions", "voice_name enabled start_time body face tere",
              (dict(voice_name=f"voice_{c}_{t}_1", start_time=1.5 * i, body=body, face=face, tere=tere)
               for c, t, *_ in rows for i, (body, face, tere) in enumerate(CHEERFUL)))
    out.file("lists/phonograph.gen.voices.csv",
             "name,speaker,text\n" + "".join(f"voice_{c}_{t}_1,{c},{text}\n" for c, t, text, _ in rows))
