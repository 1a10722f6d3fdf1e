"""Awakened forms: ten for each main character, what awakens them, what their growth costs, what trading them pays."""
from collections import namedtuple

import form_skills
from world import MAIN_CAST, N, PARAMETERS, PARAMETER_NAMES, R, RARITIES, SKILL_LEVELS, SR, SSR, cast, characteristic, cycle

# A character's first five forms favour one parameter each, and so do the five rarer ones.
FORM_RARITIES = (N, N, R, R, R, SR, SR, SR, SSR, SSR)
EPITHETS = (("駆けだす", "ほほえむ", "まどろむ", "見つめる", "胸をはる"),
            ("暁を燃やす", "祝福を歌う", "凪をまとう", "月影を読む", "星冠の"))
# Of each character's two rarest forms.
STORIES = """
月のない夜も、帰る船の数をまちがえない灯り。         「おかえり」を、空のいちばん高いところに灯した姿。
声に出せた一行が、夜空に灯った姿。                   夜明けまで書いた手紙を、自分の足で届けにいく姿。
空飛ぶ汽船の釜に、最初の火が入った朝の姿。           直した時計が、町じゅうでいっせいに正午を告げた。
町じゅうの猫から、一日で届いた感謝状の束とともに。   最後の一通を届けたあとの、坂の上の夕なぎの姿。
はじめて時計を見なかった、長い長い一分の姿。         月の影を文字盤にして、遠い待ちあわせを読む姿。
氷の下の歌を、月あかりの五線譜に書きとめた姿。       三百年待った星の歌に、自分の声を重ねた夜の姿。
星の線路に雪が積もれば、この笛が最初に鳴る。         始発より早い朝日に、「定刻どおり」と敬礼した姿。
朝焼けをほどいて編んだら、町じゅうがあたたまった。   だれの明日も大吉に編みあがった、ねむくない日の姿。
「めでたし」のその先を、声に出して読みはじめた姿。   ページをめくる風もやんだ、図書室のまんなかの姿。
風のない日に、ひとつだけ鳴った風鈴の姿。             月がかたむく音を聞きとって、ガラスに閉じこめた姿。
月の裏がわの甘いところを、ついに見つけた姿。         星くずをひと粒もなめずに、冠のかたちに並べた姿。
天の川の渡し賃に、星をひとさじもらった夜の姿。       急がない舟が、その朝だけは朝日を追いこした。
夜明けに消えるはずの絵が、朝の空に残った姿。         逃げた金魚がみな帰り、提灯のまわりで輪になった。
拍手がやんだあとの静けさを、子守歌に変えた姿。       客のいない舞台で、だれよりもやさしく弾いた一曲。
ピコが眠った夜に、ひとりで言えた「ありがとう」。     影絵の幕に、本音がいつもより大きく映った姿。
夜にだけ咲く花の名を、香りで言いあてた姿。           まだ来ない夏の香りを、星のびんに集めた姿。
まだ名前のない星に、気球ごとまっすぐ着いた姿。       地図の白いところに、いちばん早く朝を描いた姿。
朝日が熟れる音を聞いて、木の上で飛び起きた姿。       からっぽの籠に、みんなの「おいしい」が残った。
魚たちの合唱に、陸の言葉で返事ができた姿。           いちばん深い海の底で、迷わず見上げた水面の光。
天秤の両がわに、おなじだけの静けさをのせた姿。       砂丘の影の長さで、帰り道の値打ちを量った夜の姿。
今夜の月に、明日の笑い声が写りこんだ一枚。           集合写真のまんなかで、はじめて笑っていた姿。
""".split()
TEMPERS = ("まっすぐな熱意", "はじける笑顔", "おだやかな心", "澄んだまなざし", "ゆるがない誇り")

# The ranges of the favoured, the next and the other parameters, and the steps of other colours that count against a form.
# All forms want their own colour alike, so the parameters decide the rarity, and a rich run outgrows the common forms.
Terms = namedtuple("Terms", "main second others unwanted")
TERMS = {
    N: Terms((60, 180), (40, 140), (0, 180), (2, 3)),
    R: Terms((180, 340), (100, 260), (0, 340), (3,)),
    SR: Terms((380, 640), (180, 420), (0, 0), ()),
    SSR: Terms((600, 999), (260, 999), (0, 0), ()),
}
WANTED_STEPS = range(6)

GROWTH_POINT = 17  # the item
BARTER_GROUPS = 1000  # this + n is the reward group of n growth points


def forms(out):
    characters = cast(out)
    for chara in MAIN_CAST:
        name = characters[chara]["chara_name"]
        for n, rarity in enumerate(FORM_RARITIES):
            id, favoured = 10 * (chara - 1) + n + 1, cycle(chara + n)
            story = f"{TEMPERS[favoured - 1]}が、{characters[chara]['magic_material']}に宿った{name}の姿。"
            if rarity == SSR:
                story = STORIES[2 * (chara - 1) + n - FORM_RARITIES.index(SSR)]
            positions = [cycle(id + slot, 3) if slot < rarity else 0 for slot in range(3)]
            yield favoured, dict(
                id=id, name=EPITHETS[n // 5][favoured - 1] + name, chara_id=chara, kuni=characters[chara]["kuni"],
                rarity=rarity, param_growth_rate=90 + 10 * rarity, favorability=10 * rarity,
                position1=positions[0], position2=positions[1], position3=positions[2],
                description=story,
                skill_cam_pos="0#0.5#9#10#6@24#0.5#7.5#10#6", skill_cam_size="0#7.5#10#6@24#11#10#6",
                skill_magic_circle="0#0.8#8#6@20#1.1#12#27", skill_cam_shake=24, attack_particle="0.4#0.8#0.3#0.6", adult_flag=0,
                **form_skills.of_form(id, favoured))


def terms(form, favoured):
    ranges = {favoured: TERMS[form["rarity"]].main, cycle(favoured + 1): TERMS[form["rarity"]].second}
    lows, highs = zip(*(ranges.get(p, TERMS[form["rarity"]].others) for p in PARAMETERS))
    return dict(id=form["id"], p_min=list(lows), p_max=list(highs),
                description="、".join(f"{PARAMETER_NAMES[p]} {low}～{high}" for p, (low, high) in ranges.items()))


def characteristic_terms(form, favoured):
    rows = [(1, favoured, step) for step in WANTED_STEPS]
    rows += [(2, cycle(favoured + away), step) for step in TERMS[form["rarity"]].unwanted for away in (2, 3)]
    for request, colour, step in rows:
        yield dict(form_id=form["id"], request=request, characteristic_id=characteristic(colour, step),
                   point=10 + 5 * step if request == 1 else 10)


def learnable(form, favoured):
    for colour, step in ((favoured, form["rarity"] + 1), (cycle(favoured + 1), form["rarity"])):
        yield dict(form_id=form["id"], characteristic_id=characteristic(colour, step), need_point=40 * step)


def prices():
    skills, parameter, position = (1, 2, 5, 6), 3, 4
    for rarity in RARITIES:
        steps = [(kind, level, 10 * rarity * (level - 1)) for kind in skills for level in SKILL_LEVELS[1:]]
        steps += [(parameter, p, 1 + rarity // 3) for p in PARAMETERS]
        steps += [(position, slot, 30 * rarity * (slot - 1)) for slot in (2, 3)]
        for kind, step, points in sorted(steps):
            yield dict(kind=kind, rarity=rarity, step=step, need_point=points)


def barter():
    """Type of feature, its two terms, and the growth points that it pays."""
    yield from ((1, rarity, 0, points) for rarity, points in zip(RARITIES, (10, 20, 50, 100)))
    yield from ((type, level, 0, 5 * (level - 1)) for type in (2, 3) for level in SKILL_LEVELS[1:])
    yield from ((4, slot, position, 5 * slot) for slot in (1, 2, 3) for position in (1, 2, 3))
    yield from ((5, rank, colour, points) for rank, points in zip(RARITIES, (1, 2, 5, 10)) for colour in range(1, 7))
    bounds = (0, 500, 1000, 1500, 2500, 5000, 100000)
    yield from ((6, low, high - 1, 10 * step) for step, (low, high) in enumerate(zip(bounds, bounds[1:]), 1))
    yield from ((7, medal, 0, 20) for medal in PARAMETERS)


def make(out):
    all_forms = list(forms(out))

    def for_each(rows_of):
        return (row for favoured, form in all_forms for row in rows_of(form, favoured))

    out.sheet("010_awakened_forms", """id enabled name chara_id kuni rarity param_growth_rate position1 position2
              position3 favorability disaster_leader_skill_id disaster_member_skill_id description unused skill_cam_pos
              skill_cam_size skill_magic_circle skill_cam_shake attack_particle adult_flag start_time small_attack_par
              forging_leader_skill_id forging_member_skill_id""", (form for _, form in all_forms))
    out.sheet("050_awakening_terms", "id enabled p_min p_max unused1 unused2 description",
              (terms(form, favoured) for favoured, form in all_forms))
    out.numbered_sheet("051_awakening_characteristics", "no enabled form_id request characteristic_id point",
                       for_each(characteristic_terms))
    out.numbered_sheet("016_learnable_characteristics", "no enabled form_id characteristic_id need_point",
                       for_each(learnable))
    out.numbered_sheet("015_growth_prices", "no kind rarity step need_point", prices())

    out.numbered_sheet("014_barter", "no enabled type term1 term2 reward_group_id",
                       (dict(type=type, term1=term1, term2=term2, reward_group_id=BARTER_GROUPS + points)
                        for type, term1, term2, points in barter()))
    out.sheet("009_rewards_of_barter", """id enabled group_id type item_id card_id unused background_id title_id count
              phonograph_id special_illust_id bgm_id special_voice_id""",
              (dict(id=BARTER_GROUPS + points, group_id=BARTER_GROUPS + points, type=1, item_id=GROWTH_POINT,
                    count=points) for points in sorted({points for *_, points in barter()})))
