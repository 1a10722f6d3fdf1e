"""What the partner says on Home: sheets 12 and 53, the motions of sheet 52, and the list of the sounds."""
import re

HOME, MORNING, NOON, EVENING, NIGHT, MIDNIGHT, BIRTHDAY = 1, 2, 3, 4, 5, 6, 8
NEW_YEAR, HEAD, HAND, MUCH, TOO_MUCH, LOGIN, COME_BACK, NEWS, BONUS = 21, 34, 35, 39, 40, 42, 44, 45, 51

# Occasions on which characters of one manner of speech say the same; {me} is how each calls themselves.
SHARED = (MORNING, NOON, EVENING, NIGHT, MIDNIGHT, BIRTHDAY, NEW_YEAR, HAND, MUCH, TOO_MUCH, LOGIN, COME_BACK, NEWS,
          BONUS)
MANNERS = {
    "polite": """おはようございます。今日もいい日になりそうですね。
        お昼はもう召し上がりましたか？よければ{me}とご一緒に。
        空があかね色ですね。そろそろ灯りをともす時間です。
        今日も一日、お疲れさまでした。星がきれいですよ。
        まだ起きていたんですか？夜ふかしはほどほどに。
        お誕生日おめでとうございます、#NN#さん。出会えてよかった。
        あけましておめでとうございます。今年もよろしくお願いします。
        手、あたたかいですね。もう少しこのままでも？
        あの、そんなにつつかれると、くすぐったいです。
        もう！{me}だって、怒るときは怒るんですよ。
        おかえりなさい、#NN#さん。お待ちしていました。
        お久しぶりです。話したいことが、たくさんあるんです。
        お知らせがたまっていますよ。一緒に読みましょうか。
        今日の贈りものです。{me}が選んだんですよ。""",
    "lady": """ごきげんよう。朝の空気は背すじが伸びますわね。
        そろそろお茶にいたしません？{me}がお淹れしますわ。
        夕暮れは、時がゆっくり流れるようですわね。
        静かな夜ですこと。少しお話ししていきません？
        こんな時間まで起きているなんて、感心しませんわ。
        お誕生日おめでとう、#NN#さん。すてきな一年になさいませ。
        新年おめでとうございます。本年もよしなに。
        あら、エスコートしてくださるの？
        少々、おいたが過ぎますわよ。
        いい加減になさいませ！{me}にも我慢の限りがありますわ。
        お帰りなさいませ、#NN#さん。時間どおりですわね。
        ずいぶんお待ちしましたのよ。……ご無事で何よりですわ。
        お知らせが山になっていますわ。目を通してくださいな。
        本日の贈りものですわ。お受け取りなさいませ。""",
    "boy": """おはよう！朝ごはん、ちゃんと食べた？
        おなかすいたー。お昼、{me}と食べに行こうよ。
        もう夕方かあ。まだ遊び足りないのにな。
        見て、一番星！今日もお疲れさま。
        ふわぁ……{me}はまだ、ぜんぜん眠くないよ……。
        #NN#、誕生日おめでとう！今日は{me}が何でもしてあげる！
        あけましておめでとう！今年もいっぱい冒険しよう。
        握手？いいよ、ぎゅーっ！
        あはは、くすぐったいってば！
        もー、しつこいぞ！{me}も仕返しするからね！
        あ、#NN#！待ってたよ。今日は何する？
        やっと帰ってきた！{me}、ずっと待ってたんだから。
        お知らせがいっぱい来てるよ。開けてみようよ！
        今日のプレゼント、持ってきたよ！""",
    "girl": """おはよう。よく眠れた？{me}はばっちり。
        ぽかぽかして、お昼寝したくなっちゃうね。
        夕焼け、きれい。明日もきっと晴れるね。
        今日はどんな一日だった？{me}に聞かせて。
        こんな遅くまで。無理しちゃだめだよ。
        お誕生日おめでとう、#NN#！とっておきの魔法をあげる。
        あけましておめでとう。今年も{me}と仲よくしてね。
        手をつなぐの？ふふ、どこへ連れてってくれるの？
        ちょっと、ちょっと。ちゃんと聞こえてるってば。
        もう知らない！……しばらく口きかないからね。
        おかえり、#NN#。今日も会えてうれしい。
        久しぶり！元気だった？{me}、心配してたんだよ。
        お知らせ、たまってるみたい。読まなくていいの？
        はい、今日のぶん。明日も来てね。""",
    "man": """おはよう。顔を洗ったら、出かけるとしよう。
        昼だな。腹が減っては魔法も使えない。
        日が傾いてきた。帰り道は{me}が送ろう。
        今日もよく働いたな。ゆっくり休むといい。
        眠れないのか。なら、{me}も少し付き合おう。
        誕生日おめでとう、#NN#。この日を祝えてうれしい。
        新しい年だ。今年も頼りにしている。
        ごつごつした手だろう。仕事をしてきた手だ。
        ……何か用があるなら、口で言ってくれ。
        そこまでだ。{me}は呼び鈴ではないぞ。
        来たか、#NN#。今日もよろしく頼む。
        しばらくぶりだな。変わりがなくて安心した。
        知らせがたまっているぞ。早めに見ておくといい。
        今日の届けものだ。役に立ててくれ。""",
}

# By character: manner, own name, two everyday lines, and the answer to a touch on the head.
OWN = """polite わたし まずはお茶にしましょう。お話はそれからでも遅くありません。 どんなに遠くへ行っても、灯台の灯りが帰り道を教えますからね。 えへへ。なでられるのは、子どものころ以来です。
    polite わたし あの……栞を作ったんです。よかったら、使ってください……。 お手紙なら、たくさんお話しできるのに……。昨日も十二枚……。 ひゃっ……。い、いやじゃ、ないです……。
    boy 俺 壊れたものがあったら持ってきて。俺に直せないものはないから！ 汽笛の音で、船の機嫌がわかるんだ。今日はごきげんだね。 わっ、帽子がずれるって！
    polite 僕 お届け物です。……なんて、顔を見に来ただけですよ。 三丁目の三毛猫が引っ越しましてね。住所録を直したところです。 おや。僕をなでても、切手は出てきませんよ。
    lady 私 時計は正直ですわ。手をかけたぶんだけ、きちんと応えますの。 この姿は時計のせいですのよ。本当は、あなたより年上ですからね。 こ、子ども扱いはおやめなさい！
    girl ドリン 流氷はね、歌うの。低い声と高い声があってね、それでね、それでね！ ……望遠鏡、のぞいてみる？音まで見えるの。 ん……。姉さまには、ないしょなの。
    man 俺 どんな大雪でも任せておけ！俺の列車が道を開けてやる。 この包みか？……菓子ではないぞ。断じて違う。 はっはっは！俺の頭に手が届くとは大したものだ！
    girl リリャ きみの明日を編んでみたよぉ。ふわふわの、いい日だねぇ。 毛糸玉が転がると、つい追いかけちゃうんだよぉ。 ごろごろ……そこ、もっとぉ。
    polite 私 その本の結末ですか？知っていますけど、教えません。 ふぁ……。あと一章だけ、と思っていたら朝でした。 そんなふうにされると……寝てしまいます……。
    girl あたし 聞いて、この音！百個失敗して、やっとできた風鈴なの。 風が止まったら呼べばいいのよ。ほら、ちりん。 ちょっと、髪かざりが曲がるでしょ。
    boy ぼく 金平糖、ひとつどうぞ！星くず入りの特別製だよ。 味見は大事な仕事なんだ。……半分なくなったけど。 えへへ、ほめられちゃった！
    girl あたし 急ぐ旅かい？まあお乗りよ。川はいつか着くものさ。 雨の日の歌を知ってるかい。傘が覚えていてくれるんだ。 おやおや。あたしを甘やかす気かい？
    man 私 ……金魚を見なかったか。また提灯から逃げた。 灯りで描いた絵は朝には消える。だから、いい。 ……筆がぶれる。
    girl アタシ さあさ、お立ち会い！今日の一曲目はあなたのために！ 浮かない顔ね。アタシの手風琴で踊っていきなさいな。 あら、アンコールの合図かしら？
    boy ぼく べつに待ってないよ。「朝から窓を見てたピコ！」……ピコ！ 新しい劇を考えたんだ。最初のお客さんになってくれる？ やめてよ。「もっとしてピコ！」……だまって！
    lady わたくし 今日のあなたは、雨あがりの庭の香りがしますわ。 お代は思い出をひとつ。いちばん小さなもので結構ですわ。 ふふ。髪に香りを忍ばせてありますの。
    boy オレ 北を目指したら南に着いた！地図のほうが間違ってるんだ。 気球に乗ってみない？どこに降りるかは、お楽しみ！ おっと、ゴーグルは触るなよ。オレの宝物なんだ。
    girl うち もぎたての桃、持ってき！この籠、からっぽにならんのよ。 お昼寝するなら三本目の木がおすすめ。うちの特等席。 あはは、葉っぱついとった？
    polite 僕 魚たちがあなたの噂をしていましたよ。いい噂です。 海の中なら迷わないんですが……出口はどちらでしょう。 まだ髪が濡れていませんか？さっき潜ったので。
    polite 私 ありがとうの重さは、砂糖菓子ちょうど三つぶんです。 旅の話をしましょうか。砂漠で虹を仕入れた日のことを。 まあ。天秤が、うれしいほうに傾きました。
    boy ぼく はい、笑って！明日のきみも笑ってるよ、ほら。 集合写真、またぼくだけ写ってないんだ。走ったのになあ。 背、伸びたかな？ねえ、伸びたでしょ？"""
GUIDE = 22, "ようこそ、#NN#。白紙のページは、きみの物語を待っているよ。"
ADULT_TWINS = {5: "これが本当の私ですわ。見違えまして？", 6: "大きくなると、遠くの流氷までよく見えるの。"}
CARD_LINES = ("この衣装、どうかな。{title}の思い出、大切にするね。", "{title}のお話、また聞いてくれる？")
POLITE_CARD_LINES = ("この装い、いかがでしょう。{title}の思い出の一着です。", "{title}のお話、また聞いてくださいね。")

# Body, face and blush, at the start of a line and every second and a half after it. A body of -1 makes the character
# vanish until the next cue, so it must not be the last; a blush of -1 casts a spell.
CHEERFUL = ("ac_wave01", "exp_smile01", ""), ("ac_relax01", "exp_smile02", "")
CALM = ("ac_jushin01", "exp_normal01", ""), ("ac_koutei01", "exp_smile01", "")
SULKING = ("ac_hitei02", "exp_angry01", ""), ("-1", "", ""), ("ac_jushin02", "exp_shy01", "tere_hoppe_on")
MOTIONS = {
    MORNING: CHEERFUL, LOGIN: CHEERFUL,
    MIDNIGHT: (("ac_think01", "exp_trouble01", ""), ("ac_relax01", "exp_smile01", "")),
    BIRTHDAY: (("ac_joy01", "exp_smile02", "tere_hoppe_on"), ("ac_joy01", "exp_smile02", "-1")),
    NEW_YEAR: (("ac_bow01", "exp_normal01", ""), ("ac_relax01", "exp_smile02", "")),
    HEAD: (("ac_surprise01", "exp_surprise01", ""), ("ac_jushin02", "exp_shy01", "tere_on")),
    HAND: (("ac_jushin03", "exp_smile01", "tere_hoppe_on"), ("ac_wink01", "exp_smile01", "tere_hoppe_on")),
    MUCH: (("ac_hitei01", "exp_trouble01", ""),),
    TOO_MUCH: (("ac_hitei02", "exp_angry01", ""),),
    COME_BACK: (("ac_surprise01", "exp_surprise01", ""), ("ac_joy01", "exp_smile02", "")),
    NEWS: (("ac_think01", "exp_serious01", ""), ("ac_koutei02", "exp_smile01", "")),
}


def wrapped(text, width=17):
    """Breaks lines after punctuation, so that the bubble doesn't break them inside a word."""
    lines = [""]
    for clause in re.findall(".+?(?:[。、！？]+」?|$)", text):
        if lines[-1] and len((lines[-1] + clause).replace("#NN#", "六文字の名前")) > width:
            lines.append("")
        lines[-1] += clause
    return "\n".join(lines)


def character_lines():
    """Character, occasion, number, text, and whether it is the adult's."""
    for chara, row in enumerate(OWN.splitlines(), 1):
        manner, me, first, second, head = row.split()
        shared = dict(zip(SHARED, (line.strip().format(me=me) for line in MANNERS[manner].splitlines())))
        yield from ((chara, HOME, 1, first, False), (chara, HOME, 2, second, False), (chara, HEAD, 1, head, False))
        yield from ((chara, occasion, 1, text, False) for occasion, text in shared.items())
        if chara in ADULT_TWINS:
            yield chara, HOME, 1, ADULT_TWINS[chara], True
            yield from ((chara, occasion, 1, shared[occasion], True) for occasion in SHARED[:6])
    yield GUIDE[0], HOME, 1, GUIDE[1], False


def card_lines(out):
    """SR and SSR cards have lines of their own: card, character, number, text."""
    manners = [row.split()[0] for row in OWN.splitlines()]
    for card in out.rows(7):
        chara = int(card["chara_id"])
        if card["rarity"] not in ("3", "4") or chara > len(manners):
            continue
        title = "「" + card["name"][1:].split("】")[0] + "」"
        for number, text in enumerate(CARD_LINES if manners[chara - 1] in ("boy", "girl") else POLITE_CARD_LINES, 1):
            yield card["id"], chara, number, text.format(title=title)


def motion_of(chara, occasion):
    sulks = occasion == TOO_MUCH and OWN.splitlines()[chara - 1].split()[0] == "girl"
    return SULKING if sulks else MOTIONS.get(occasion, CALM)


def make(out):
    lines, of_cards = list(character_lines()), list(card_lines(out))
    out.sheet("012_home_lines", "id enabled type num text adult_flag phonograph_id",
              (dict(id=c, type=t, num=n, text=wrapped(text), adult_flag=adult) for c, t, n, text, adult in lines))
    out.sheet("053_home_card_lines", "id enabled type num text",
              (dict(id=card, type=HOME, num=n, text=wrapped(text)) for card, _, n, text in of_cards))

    voices = [(f"voice_{c}_{t}_{n}{'_adult' * adult}", c, text, motion_of(c, t)) for c, t, n, text, adult in lines]
    voices += [(f"card_voice_{card}_{HOME}_{n}", c, text, CHEERFUL) for card, c, n, text in of_cards]
    out.sheet("052_home_motions", "voice_name enabled start_time body face tere",
              (dict(voice_name=name, start_time=1.5 * i, body=body, face=face, tere=tere)
               for name, _, _, cues in voices for i, (body, face, tere) in enumerate(cues)))

    rows = [f"{name},{c},{text.replace('#NN#', 'けんじゃ')}" for name, c, text, _ in voices]
    rows.append(f"voice_{{1..{GUIDE[0]}}}_login,{{#}},おかえりなさい。")
    out.file("lists/home.gen.voices.csv", "name,speaker,text\n" + "\n".join(rows) + "\n")
