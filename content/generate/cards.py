"""Training cards (plans/cards.csv), and what they gain as they grow."""
from collections import namedtuple
from enum import IntEnum

from places import CONTENT
from plans import character, day, named_in, read
from world import MAIN_CAST, N, PARAMETERS, R, SR, SSR, TWINS, Rarity, cast, characteristic, cycle

FIRST_SKILLS = 30  # ids of sheet 39, which cards take in turn. A card that has a later one names its own
EVENT_COUNTRY = 6
VISUALS = {int(film.stem.removeprefix("card_movie_")): 1 for film in CONTENT.glob("films/card_movie_*.csv")} | {44: 2}  # an effect

Grade = namedtuple("Grade", "max_level parameter bonus commu_level_prob sugar skills")
GRADES = {
    N: Grade(30, 10, 5, (80, 20, 0), 5, 1),
    R: Grade(40, 20, 10, (60, 30, 10), 10, 1),
    SR: Grade(50, 30, 15, (45, 35, 20), 50, 2),
    SSR: Grade(60, 40, 25, (30, 40, 30), 200, 2),
}


class Kind(IntEnum):
    """From which kind of draw a card comes: the game's CardGachaType."""
    other = 1
    anniversary = 2
    party = 3
    limited = 4
    normal = 5


def card(plan, profile):
    id, chara, rarity, grade = plan.id, plan.who, plan.rarity, GRADES[plan.rarity]
    is_guest, is_adult = chara not in MAIN_CAST, chara in TWINS and rarity == SSR
    attribute = cycle(chara + 2 * (rarity - R))
    first = [grade.parameter * 3 // 2 if p == attribute else grade.parameter for p in PARAMETERS]
    bonus = {attribute: grade.bonus, cycle(attribute + 1): max(grade.bonus - 10, 0)}
    return dict(
        id=id, name=f"【{plan.title}】{profile['chara_name']}", chara_id=chara, rarity=rarity,
        kuni=EVENT_COUNTRY if is_guest else profile["kuni"], effective_skill=0,
        skill_id=plan.skills or [cycle(id + 11 * slot, FIRST_SKILLS) for slot in range(grade.skills)],
        max_level=grade.max_level, release=5,
        first_iku_min=first, first_iku_max=[value + 10 for value in first],
        limit_iku_min=[4 * value for value in first], limit_iku_max=[4 * value + 20 for value in first],
        bonus_rate=[bonus.get(p, 0) for p in PARAMETERS], commu_level_prob=grade.commu_level_prob,
        base_sugar=grade.sugar, model_name=f"{profile['romaji_name']}_{'adult_' * is_adult}{plan.outfit}", attribute=attribute,
        ban_scenario_card_flag=is_guest, adult_flag=is_adult, start_time=plan.released, card_type=plan.type,
        card_visual_type=VISUALS.get(id, 0))


def growth(card):
    """Something unlocks every five levels, up to the last limit break: a bonus, a skill's level, a characteristic."""
    bonus, gift, skill = 1, 2, 3
    attribute, top = card["attribute"], card["max_level"] + 5 * card["release"]
    gains = [(level, bonus, cycle(attribute + level // 25 % 2), 5) for level in range(5, top + 1, 10)]
    gains += [(level, skill, id, 2 + step) for step, level in enumerate(range(10, top + 1, 20))
              for id in card["skill_id"]]
    # None that the card has from the start: see card_gifts.
    gains += [(level, gift, characteristic(cycle(attribute + step % 2), max(card["rarity"], R) - 1 + step), 12 - 3 * step)
              for step, level in enumerate(range(20, min(top, 60) + 1, 20))]
    for level, type, type_id, value in sorted(gains):
        yield dict(card_id=card["id"], level=level, type=type, type_id=type_id, value=value)


def mistakes(plan):
    if len({*plan.skills}) < len(plan.skills):
        yield "skills", "one is there twice"


def make(out):
    plans = read("cards.csv", mistakes, id=int, who=character, rarity=Rarity, title=str, outfit=(named_in("cast/tables/outfit.csv"), "main"),
                 released=(day, None), type=(Kind, Kind.normal), skills=([int], []))
    profiles = cast(out)
    cards = [card(plan, profiles[plan.who]) for plan in plans]
    out.sheet("007_cards", """id enabled name chara_id rarity kuni skill_id effective_skill max_level release
              first_iku_min first_iku_max limit_iku_min limit_iku_max bonus_rate commu_level_prob base_sugar model_name
              attribute ban_scenario_card_flag adult_flag start_time position_y card_visual_type home_position_size
              home_position_x home_position_y serif_position card_type""", cards)
    out.numbered_sheet("006_card_growth", "no enabled card_id level type type_id value",
                       (gain for one in cards for gain in growth(one)))
