"""What the characters say in a training run: the lines of sheet 12 that are shown, and all voices."""
from home_voices import ADULT_TWINS, wrapped
from world import own_lines

GIVES, COMMU, FIRST_TURN = 53, 59, 160
GUESTS = {22: "キミに、これを。", 23: "これを持っておいき。", 24: "ほら、持っていけ。", 25: "お役に立てば、光栄です！", 26: "これを進呈しよう。", 27: "これ、あげる！"}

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
    for chara, says in own_lines("training").items():
        for adult in (False, True) if chara in ADULT_TWINS else (False,):
            yield from ((chara, FIRST_TURN, n, says[f"begin{n}"], adult) for n in (1, 2))
            yield from ((chara, COMMU, n, says[f"commu{n}"], adult) for n in (1, 2, 3))
        yield chara, GIVES, 1, says["gives"], False
    yield from ((guest, GIVES, 1, text, False) for guest, text in GUESTS.items())


def make(out):
    lines = list(shown_lines())
    out.sheet("012_training_lines", "id enabled type num text adult_flag phonograph_id",
              (dict(id=c, type=t, num=n, text=wrapped(text, 14), adult_flag=adult) for c, t, n, text, adult in lines))

    rows = [f"voice_{c}_{t}_{n}{'_adult' * adult},{c},{text.replace('#NN#', 'けんじゃ')}" for c, t, n, text, adult in lines]
    for name, text in HEARD.items():
        rows += [f"voice_{{1..21}}_{name},{{#}},{text}", f"voice_{{5|6}}_{name}_adult,{{#}},{text}"]
    rows += [f"voice_{{1..{max(GUESTS)}}}_{name},{{#}},{text}" for name, text in AS_PARTNER.items()]
    rows += [f"card_voice_{card['id']}_3_1,{card['chara_id']},とっておきの魔法だよ！"
             for card in out.rows(7) if int(card["rarity"]) > 2]
    out.file("lists/training.gen.voices.csv", "name,speaker,text\n" + "\n".join(rows) + "\n")
