"""What the characters say in a training run: the lines of sheet 12 that are shown, and all voices."""
from home_voices import ADULT_TWINS, OWN, wrapped

GIVES, COMMU, FIRST_TURN = 53, 59, 160
GUESTS = range(22, 28)

# By manner of speech: two lines for a part's first turn, three before an interaction, and one to give a characteristic.
SHOWN = {
    "polite": """#NN#さん、またよろしくお願いします。 新しい毎日ですね。{me}もがんばります。 今日は何をしましょうか？
        ご一緒できるなら、どれでもうれしいです。 少しずつ、上手になっている気がします。 よかったら、{me}のこつを教えますね。""",
    "lady": """さあ、始めましょう。準備はよろしくて？ 期待していますわよ、#NN#さん。 本日のご予定をうかがいますわ。
        どれを選んでも、完璧にこなしますわ。 たまには冒険も悪くありませんわね。 特別に、{me}の秘訣をお教えしますわ。""",
    "boy": """よーし、今日からまた特訓だ！ #NN#、{me}の成長を見ててよ！ 今日は何する？なんでも来い！
        じっとしてられないや。早く決めよう！ みんなも誘ったら、もっと楽しいよね。 {me}のとっておき、教えてあげる！""",
    "girl": """#NN#、今日からまたよろしくね。 なんだか、いいことがありそう。 ねえ、今日は何して過ごす？
        どれも楽しそうで、迷っちゃうね。 #NN#が選んだことなら、がんばれるよ。 {me}のひみつ、ちょっとだけ教えるね。""",
    "man": """さて、始めるか。よろしく頼む。 #NN#、今日からまた世話になる。 今日は何をする？任せるぞ。
        積み重ねが大事だ。ひとつずつやろう。 遠慮はいらない。厳しくてもかまわん。 {me}のやり方だ。覚えておくといい。""",
}

# These are only heard, so one wording serves all.
HEARD = {
    "iku_common_1": "今日もがんばろう。", "iku_common_2": "何をしようかな。",
    "iku_feel_1": "いつもどおり。", "iku_feel_2": "調子がいいよ。", "iku_feel_3": "絶好調！",
    "iku_feel_4": "くしゅん……。", "iku_feel_5": "いたたた……。",
    "stamina_1": "へとへと……。", "stamina_2": "まだいけるよ。", "stamina_3": "元気いっぱい！",
    "commu_success_1": "できた！", "commu_success_2": "いい感じ。", "commu_success_3": "楽しかった！",
    "commu_failure_1": "あれれ……。", "commu_failure_2": "しまった。", "commu_failure_3": "次こそは……。",
    "commu_big_success_1": "やった、大成功！", "interruption_1": "またあとでね。", "rank_up_1": "おめでとう！",
}
AS_PARTNER = {"skill_n_1": "手伝うよ。", "skill_r_1": "まかせて！"}


def shown_lines():
    """Character, occasion, number, text, and whether it is the adult's."""
    for chara, row in enumerate(OWN.splitlines(), 1):
        manner, me = row.split()[:2]
        *said, gives = SHOWN[manner].format(me=me).split()
        for adult in (False, True) if chara in ADULT_TWINS else (False,):
            yield from ((chara, FIRST_TURN, n, text, adult) for n, text in enumerate(said[:2], 1))
            yield from ((chara, COMMU, n, text, adult) for n, text in enumerate(said[2:], 1))
        yield chara, GIVES, 1, gives, False
    yield from ((guest, GIVES, 1, "これを、あなたに。", False) for guest in GUESTS)


def make(out):
    lines = list(shown_lines())
    out.sheet("012_training_lines", "id enabled type num text adult_flag phonograph_id",
              (dict(id=c, type=t, num=n, text=wrapped(text, 14), adult_flag=adult) for c, t, n, text, adult in lines))

    rows = [f"voice_{c}_{t}_{n}{'_adult' * adult},{c},{text.replace('#NN#', 'けんじゃ')}" for c, t, n, text, adult in lines]
    for name, text in HEARD.items():
        rows += [f"voice_{{1..21}}_{name},{{#}},{text}", f"voice_{{5|6}}_{name}_adult,{{#}},{text}"]
    rows += [f"voice_{{1..{GUESTS[-1]}}}_{name},{{#}},{text}" for name, text in AS_PARTNER.items()]
    rows += [f"card_voice_{card['id']}_3_1,{card['chara_id']},とっておきの魔法だよ！"
             for card in out.rows(7) if int(card["rarity"]) > 2]
    out.file("lists/training.gen.voices.csv", "name,speaker,text\n" + "\n".join(rows) + "\n")
