"""What is said and shown before a run: recommendations (sheet 110), and the pages about each spot."""
from modes import MODES
from pages import page
from world import PARAMETER_NAMES, own_lines

SPOT_TEXT, EVENT, CONNECTION, SCORE, LIMITED, GOAL, OWN_UNREAD, COUNTRY_UNREAD, SUB_UNREAD, RANDOM = 1, 2, *range(4, 12)
REASONS = {
    EVENT: "イベント開催中！",
    CONNECTION: "なじみの場所なら……",
    SCORE: "スコア報酬をねらうなら……",
    LIMITED: "今だけ行ける場所といえば……",
    GOAL: "目標に挑戦するなら……",
    OWN_UNREAD: "思い出の続きをたどるなら……",
    COUNTRY_UNREAD: "ふるさとの物語を読むなら……",
    SUB_UNREAD: "まだ知らない出来事を探すなら……",
    RANDOM: "今日の気分は……",
}

ABOUT = {
    3: "港を見おろす白い灯台。長い階段と潮風が、はじめての育成にちょうどいい。",
    4: "雪が灯りをやわらかく映す北の町。暖炉のそばで、じっくり腕をみがける。",
    5: "風が吹くたび、軒の風鈴がいっせいに鳴る川べり。舟と屋台が行きかう。",
    6: "一夜で現れ、一夜で去る遊園地。舞台の裏には学ぶことが山ほどある。",
    7: "星のかたちの砂が打ちよせる南の浜。泳いで、遊んで、昼寝をしよう。",
    16: "北の山頂に立つ天文台。星にいちばん近い場所で、夜ふかしの修行を。寒がりのソルは、パートナーとして連れて行けない。",
    23: "階段のきしむ、昔ながらの魔法舎。交流と休憩だけの、素朴な育成ができる。",
    24: "魔法舎のまんなかにある中庭。目標をひとつずつ達成して、育成のコツを覚えよう。",
    30: "星まつりの夜だけ開く市。提灯の下で、迷子の流れ星が待っている。",
} | {mode.spot_id: mode.about for mode in MODES}

COUNTRIES = dict(enumerate("中央 北 東 西 南".split(), 1))  # whose characters meet the main episodes of its spots


def bullets(lines):
    return "<ul>\n" + "".join(f"  <li>{line}</li>\n" for line in lines) + "</ul>"


def spot_pages(out, spot):
    titles = {row["id"]: row["title"] for row in out.rows(33)}
    subjects = [row["subject"] for row in out.rows(28) if row["resin_id"] == spot["id"]]
    mode = spot["special_command_name"]
    yield "detail", (f"<p>{ABOUT[int(spot['id'])]}</p>\n<h2>ここでできる交流</h2>\n"
                     + bullets(f"{subject}（{parameter}）" for subject, parameter in zip(subjects, PARAMETER_NAMES.values()))
                     + (f"\n<h2>特殊コマンド</h2>\n<p>「{mode}」が使えます。</p>" if mode else ""))
    run = f"「{spot['name']}」での育成中に"
    country = COUNTRIES.get(int(spot["country"]))
    run_of_country = f"{country}の国の魔法使いなら、{run}" if country else run
    for kind, heading, when in (("main", "メインエピソード", run_of_country), ("sub", "サブエピソード", run)):
        episodes = bullets(titles[episode] for episode in spot[f"{kind}_epi"].split("#"))
        yield f"{kind}_episodes", f"<h1>{heading}</h1>\n<p>{when}出会えます。</p>\n{episodes}"


def make(out):
    phrases = []
    for chara, says in own_lines("training").items():
        texts = {SPOT_TEXT: says["after_spot"]} | REASONS
        phrases += [dict(chara_id=chara, type=kind, text=text) for kind, text in texts.items()]
    out.sheet("110_recommendation_phrases", "enabled chara_id type text", phrases)
    for spot in out.rows(34):
        for kind, body in spot_pages(out, spot):
            out.file(f"html/spot/spot_{kind}_{spot['id']}.gen.html", page(spot["name"], body))
