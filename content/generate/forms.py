"""Awakened forms: ten for each main character, what awakens them, what their growth costs, what trading them pays."""
from collections import namedtuple

import form_skills
from world import (MAIN_CAST, N, PARAMETERS, PARAMETER_NAMES, R, Rarity, SHARED_COLUMNS, SKILL_LEVELS, SR, SSR, cast, characteristic, cycle,
                   own_lines)

# A character's first five forms favour one parameter each, and so do the five rarer ones. A new one comes last.
FORM_RARITIES = (N, N, R, R, R, SR, SR, SR, SSR, SSR)
# By what is favoured: the epithets of each five, and their cues in lines/forms.csv, which begin so. An eleventh form needs a
# third row.
FIVES = (("", ("駆けだす", "ほほえむ", "まどろむ", "見つめる", "胸をはる")),
         ("rare_", ("暁を燃やす", "祝福を歌う", "凪をまとう", "月影を読む", "星冠の")))
CUES = "passion", "happy", "relax", "cool", "pride"

# The ranges of the favoured, the next and the other parameters, and the steps of other colours that count against a form.
# All forms want their own colour alike, so the parameters decide the rarity: a run of one part mostly awakens a common
# form, and every longer one outgrows them.
Terms = namedtuple("Terms", "main second others unwanted")
TERMS = {
    N: Terms((40, 70), (30, 60), (0, 70), (1, 2)),
    R: Terms((140, 260), (100, 200), (80, 200), (3,)),
    SR: Terms((380, 640), (180, 420), (0, 0), ()),
    SSR: Terms((600, 999), (260, 999), (0, 0), ()),
}
WANTED_STEPS = range(6)

GROWTH_POINT = 17  # the item
ANNIVERSARY_FORM = 10  # attacks with effects of her own
BARTER_GROUPS = 1000  # this + n is the reward group of n growth points


def form_id(chara, n):
    """Ten in a row for each character; the eleventh of all come behind them, and so on."""
    return 10 * (chara - 1) + n + 1 if n < 10 else len(MAIN_CAST) * n + chara


def forms(out):
    characters, told = cast(out), own_lines("forms")
    for chara in MAIN_CAST:
        name = characters[chara]["chara_name"]
        for n, rarity in enumerate(FORM_RARITIES):
            id, favoured = form_id(chara, n), cycle(chara + n)
            five, epithets = FIVES[n // 5]
            positions = [cycle(id + slot, 3) if slot < rarity else 0 for slot in range(3)]
            yield favoured, dict(
                id=id, name=epithets[favoured - 1] + name, chara_id=chara, kuni=characters[chara]["kuni"],
                rarity=rarity, param_growth_rate=90 + 10 * rarity, favorability=10 * rarity,
                position1=positions[0], position2=positions[1], position3=positions[2],
                description=told[chara][five + CUES[favoured - 1]],
                skill_cam_pos="0#0.5#9#10#6@24#0.5#7.5#10#6", skill_cam_size="0#7.5#10#6@24#11#10#6",
                skill_magic_circle="0#0.8#8#6@20#1.1#12#27", skill_cam_shake=24, attack_particle="0.4#0.8#0.3#0.6", adult_flag=0,
                small_attack_par="anniversary" if id == ANNIVERSARY_FORM else None,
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
    for rarity in Rarity:
        steps = [(kind, level, 10 * rarity * (level - 1)) for kind in skills for level in SKILL_LEVELS[1:]]
        steps += [(parameter, p, 1 + rarity // 3) for p in PARAMETERS]
        steps += [(position, slot, 30 * rarity * (slot - 1)) for slot in (2, 3)]
        for kind, step, points in sorted(steps):
            yield dict(kind=kind, rarity=rarity, step=step, need_point=points)


def barter():
    """Type of feature, its two terms, and the growth points that it pays."""
    yield from ((1, rarity, 0, points) for rarity, points in zip(Rarity, (10, 20, 50, 100)))
    yield from ((type, level, 0, 5 * (level - 1)) for type in (2, 3) for level in SKILL_LEVELS[1:])
    yield from ((4, slot, position, 5 * slot) for slot in (1, 2, 3) for position in (1, 2, 3))
    yield from ((5, rank, colour, points) for rank, points in zip(Rarity, (1, 2, 5, 10)) for colour in range(1, 7))
    bounds = (0, 500, 1000, 1500, 2500, 5000, 100000)
    yield from ((6, low, high - 1, 10 * step) for step, (low, high) in enumerate(zip(bounds, bounds[1:]), 1))
    yield from ((7, medal, 0, 20) for medal in PARAMETERS)


def make(out):
    all_forms, characters = list(forms(out)), cast(out)

    def for_each(rows_of):
        return (row for favoured, form in all_forms for row in rows_of(form, favoured))

    out.sheet("010_awakened_forms", """id enabled name chara_id kuni rarity param_growth_rate position1 position2
              position3 favorability disaster_leader_skill_id disaster_member_skill_id description unused skill_cam_pos
              skill_cam_size skill_magic_circle skill_cam_shake attack_particle adult_flag start_time small_attack_par
              forging_leader_skill_id forging_member_skill_id""", (form for _, form in all_forms))
    out.list("forms.figures", ((f"{characters[form['chara_id']]['romaji_name']}_teamskill_{form['id']:02}",
                                f"effect_skill chara={form['chara_id']}") for _, form in all_forms))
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
    out.sheet("009_rewards_of_barter", SHARED_COLUMNS[9],
              (dict(id=BARTER_GROUPS + points, group_id=BARTER_GROUPS + points, type=1, item_id=GROWTH_POINT,
                    count=points) for points in sorted({points for *_, points in barter()})))
