"""The notes of the sage's book (sheet 78) and the comments of the report (248)."""
from home_voices import wrapped
from tables import Mistake
from world import own_lines

EPISODES, LOVE, UNDERSTANDING, MAIN_STORY = 1, 2, 3, 4

# By character: a favourite dish, a weakness, a habit, a treasure, a dream.
TRAITS = """はちみつ入りのミルクティー 早起き 船の数をかぞえる 祖母の航海日誌 世界じゅうの灯台をめぐる
    いちごのジャムパン 大きな声 余白に絵を描く 読者からの手紙 自分の絵本を出す
    二回目の朝ごはん じっとしていること 何でも分解してみる はじめて直した目覚まし 空を飛ぶ汽船を作る
    坂の上のコロッケ 犬 猫にあいさつする 宛先のない最初の一通 月へ手紙を届ける
    熱いままの紅茶 遅刻 秒針の音をかぞえる 妹とおそろいの鎖 止まった大時計を動かす
    濃いめのココア 人ごみ 毛布にくるまる 流氷の歌の楽譜 海の果ての音を聞く
    雪見だんご 苦い薬 指さし確認をする 初代駅長の帽子 南の国まで線路を延ばす
    ホットミルク 静電気 毛糸玉を追いかける はずれた予報のマフラー 町じゅうを編み物で包む
    夜食のビスケット 朝日 最後のページをなでる 題名のない本 結末を知らない物語に出会う
    冷やしあめ 無風の日 風鈴の音で返事をする 百一個目の風鈴 風の名前をぜんぶ覚える
    できたての金平糖 歯医者 つまみ食いをする 最初に拾った星くず 天の川を砂糖にする
    川魚の塩焼き 急かされること 鼻歌をうたう 継ぎだらけの傘 川の始まりを見に行く
    屋台のりんご飴 金魚すくい 宙に下絵を描く 師匠の筆 朝になっても消えない絵を描く
    非常用のクッキー 静かな客席 つま先で拍子をとる 最初の投げ銭 観覧車の上で演奏する
    ふわふわのオムレツ 内緒話 ピコの口をふさぐ 手縫いの舞台幕 自分の声で気持ちを伝える
    薔薇のゼリー 鼻かぜ 人を香りで覚える 棚のいちばん上のびん 忘れられた夏を集める
    空で食べるサンドイッチ 地図を読むこと 指をなめて風を見る 白いままの地図 雲の上の町を見つける
    もぎたての桃 寒い朝 木陰で昼寝する 最初に実った桃の種 北の国に果樹園を作る
    海藻のサラダ 陸の道 貝に耳をあてる 人魚の落としもの くじらと友だちになる
    なつめの砂糖菓子 値切られること 何でも重さをはかる 虹の入った小びん 八つめの砂漠をこえる
    旅先のアイス セルフタイマー 指で四角を作る ぶれた集合写真 全員で一枚に写る"""

EPISODE_NOTES = ("好きなものは、{0}。", "苦手なものは、{1}。", "気づくと{2}くせがある。", "宝物は{3}。\nいつも近くに置いている。",
                 "いつか{4}のが夢だと、\n帰り道にこっそり教えてくれた。")
LOVE_NOTES = ("{0}を出すと、目の色が変わる。\nおかわりは遠慮しない。", "食卓では、{3}の話を\nうれしそうに聞かせてくれる。")
UNDERSTANDING_NOTE = "{1}が苦手なのは、隠しているつもりらしい。\n気づかないふりをしておこう。"
SHARED_NOTES = ("{0}を分けてもらった。", "また{2}ところを見た。", "{1}が苦手って本当？", "{3}、今度見せてね。", "{4}夢、応援してる。",
                "いつもありがとう。")

RATINGS = {
    1: ((0, "まだ少し緊張しているようだ"), (3, "一緒の食事を楽しみにしている"), (6, "好物を覚えてくれて\nうれしそうだ"),
        (8, "となりの席をあけて待っている"), (10, "かけがえのない人だと思っている")),
    2: ((0, "これから知っていけそうだ"), (3, "少しずつ\n話してくれるようになった"), (10, "考えていることがわかってきた"),
        (30, "目を見れば気持ちが通じる"), (60, "だれよりも深く\nわかり合っている")),
}
GUEST_COMMENTS = {1: "そっと見守ってくれている", 2: "まだ謎が多い", 3: "キミの物語を、\nこれからも楽しみにしているよ。",
                  4: "数えきれないほど\nそばにいてくれた", 5: "いつもの姿がいちばん"}


def notes(chara, meeting):
    """Each as the number that players keep, its type, order, condition and text, and the others whom it is shared with."""
    traits = TRAITS.splitlines()[chara - 1].split()
    for order, text in enumerate(EPISODE_NOTES, 1):
        yield order, EPISODES, order, 2 * order - 1, text.format(*traits), []
    for order, text in enumerate(LOVE_NOTES, 1):
        yield 5 + order, LOVE, order, 5 * order, text.format(*traits), []
    yield 8, UNDERSTANDING, 1, 3, UNDERSTANDING_NOTE.format(*traits), []
    yield 9, MAIN_STORY, 1, 1 + (chara - 1) // 7, meeting.replace("/", "\n"), []
    for order, text in enumerate(SHARED_NOTES[:6 if chara == 1 else 5], 1):
        others = [(chara + step - 1) % 21 + 1 for step in ((order, order + 7) if order == 5 else (order,))]
        yield 9 + order, UNDERSTANDING, order, order, text.format(*traits), others


def book_rows():
    for chara, says in own_lines("book").items():
        for no, kind, order, value, text, others in notes(chara, says["meeting"]):
            row = dict(id=100 * chara + no, no=no, chara_id=chara, open_type=kind, order=order, condition_value=value)
            yield row | dict(type_id=chara if others else None, open_text=text)
            yield from (row | dict(type_id=other) for other in others)


def report_rows():
    for kind, steps in RATINGS.items():
        yield from (dict(type=kind, threshold=at, stars=n, comment=text) for n, (at, text) in enumerate(steps, 1))
    yield from (dict(type=3, chara_id=chara, comment=wrapped(says["everyday1"], 16))
                for chara, says in own_lines("home").items())
    yield from (dict(type=kind, chara_id=22, comment=text) for kind, text in GUEST_COMMENTS.items())


def make(out):
    if [len(EPISODE_NOTES), len(LOVE_NOTES), len(SHARED_NOTES)] != [5, 2, 6]:
        raise Mistake("content/generate/sage.py: the book's pages have room for 5 EPISODE_NOTES, 2 LOVE_NOTES and 6 "
                      "SHARED_NOTES")
    out.sheet("078_book_notes", "id enabled no chara_id open_type order type_id condition_value open_text", book_rows())
    out.sheet("248_report_comments", "type threshold stars chara_id comment", report_rows())
