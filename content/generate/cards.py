"""Training cards, and what they gain as they grow."""
import pathlib
from collections import namedtuple

from output import Mistake, place_having
from world import MAIN_CAST, N, PARAMETERS, R, SR, SSR, cast, characteristic, check_numbers, cycle, read_table

FIRST_SKILLS = 30  # ids of sheet 39, which cards take in turn. A card that has a later one names its own
TWINS = (5, 6)
HERE = pathlib.Path(__file__)
OUTFITS = [row["outfit"] for row in read_table("cast/tables/outfit.csv")]
EVENT_COUNTRY = 6

# The titles and outfits of each main character's R, SR and SSR. Words of a title choose the picture's place and hour.
TITLES = """
灯台の朝            夏の浜でお茶を:summer       星へ灯すおかえり:gala
図書室の栞づくり    雪の日の長い手紙:winter     花ひらく物語のページ:gala
港の見習い機関士    祭りの屋台めぐり:festival   青い汽船、夕の港へ:mage
市場の郵便屋さん    海風にのせる便り:summer     星空への速達:mage
雪あかりの時計店    夜祭りの一分間:festival     星の時計がもどす夜:adult_main
流氷と雪の観測      はじめての夏の海:summer     夜空に見える歌:adult_main
雪の朝の一番列車    祭りのりんご飴:festival     吹雪の夜をひらく笛:mage
市場の毛糸占い      雪色のマフラー:winter       星を編む夜:mage
夜の図書係          森の木かげの読書:summer     終わらない図書の夜会:gala
川辺の風鈴工房      夏祭りの音色:festival       風をよぶ夕の空:mage
市場の金平糖        雪どけの砂糖つぼ:winter     星くずを集める夜:festival
渡し舟の鼻歌        雨あがりの花と傘:summer     夕の川をわたる歌:gala
祭りの提灯絵師      雪夜の灯り:winter           夜祭りをおよぐ金魚:festival
遊園地の楽師        浜辺の手風琴:summer         夜の遊園地の大舞踏会:gala
遊園地の人形劇      雪だるまとピコ:winter       星の舞台のほんとの声:mage
花の調香師          祭りの残り香:festival       思い出の咲く夕の花園:gala
気球の測量士        雪山へ不時着:winter         地図にない朝の空:mage
果樹園の昼寝        浜のすいか割り:summer       夕の果樹園の収穫祝い:festival
珊瑚の海の潜り手    祭りで迷子:festival         夜の海にひびく貝笛:mage
砂漠の旅商人        雪の市場のおみやげ:winter   星降る砂の天秤:gala
星砂の写真家        海の集合写真:summer         明日をうつす星の夜:mage
"""
# Beyond those: number, character, rarity, title, and what differs from the rule, such as skill_id=(31, 4).
OTHERS = [
    (64, 1, N, "市場のおつかい", {}),
    (65, 7, N, "雪かき当番", {}),
    (66, 11, N, "川べりのひと休み", {}),
    (67, 15, N, "遊園地の朝げいこ", {}),
    (68, 19, N, "浜の貝殻さがし", {}),
    (69, 22, SR, "白紙の本と図書の旅", dict(kuni=EVENT_COUNTRY, ban_scenario_card_flag=1, card_type=1)),
    (70, 3, SSR, "いつかの星の船出:gala", dict(start_time="2099/1/1 4:00:00", card_type=4)),
]

Grade = namedtuple("Grade", "max_level parameter bonus commu_level_prob sugar skills")
GRADES = {
    N: Grade(30, 10, 5, (80, 20, 0), 5, 1),
    R: Grade(40, 20, 10, (60, 30, 10), 10, 1),
    SR: Grade(50, 30, 15, (45, 35, 20), 50, 2),
    SSR: Grade(60, 40, 25, (30, 40, 30), 200, 2),
}


def plans():
    """Number, character, rarity, title and exceptions of each card."""
    titles = [line.split() for line in TITLES.strip().splitlines()]
    regular = [(len(MAIN_CAST) * (rarity - R) + chara, chara, rarity, titles[chara - 1][rarity - R], {})
               for rarity in (R, SR, SSR) for chara in MAIN_CAST]
    return regular + OTHERS


def card(id, chara, rarity, title, character):
    grade = GRADES[rarity]
    title, _, outfit = title.partition(":")
    if outfit and outfit.removeprefix("adult_") not in OUTFITS:
        raise Mistake(f"{place_having(f'{title}:{outfit}', [HERE])}: there is no outfit {outfit} in cast/tables/outfit.csv")
    attribute = cycle(chara + 2 * (rarity - R))
    first = [grade.parameter * 3 // 2 if p == attribute else grade.parameter for p in PARAMETERS]
    bonus = {attribute: grade.bonus, cycle(attribute + 1): max(grade.bonus - 10, 0)}
    return dict(
        id=id, name=f"【{title}】{character['chara_name']}", chara_id=chara, rarity=rarity, kuni=character["kuni"],
        skill_id=[cycle(id + 11 * slot, FIRST_SKILLS) for slot in range(grade.skills)], effective_skill=0,
        max_level=grade.max_level, release=5,
        first_iku_min=first, first_iku_max=[value + 10 for value in first],
        limit_iku_min=[4 * value for value in first], limit_iku_max=[4 * value + 20 for value in first],
        bonus_rate=[bonus.get(p, 0) for p in PARAMETERS], commu_level_prob=grade.commu_level_prob,
        base_sugar=grade.sugar, model_name=f"{character['romaji_name']}_{outfit or 'main'}", attribute=attribute,
        ban_scenario_card_flag=0, adult_flag=chara in TWINS and rarity == SSR, card_type=5,
        card_visual_type=chara if chara <= 2 and rarity == SSR else 0)  # one has a film, one an effect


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


def make(out):
    check_numbers(plans(), "cards")
    characters = cast(out)
    cards = [card(id, chara, rarity, title, characters[chara]) | exceptions
             for id, chara, rarity, title, exceptions in plans()]
    out.sheet("007_cards", """id enabled name chara_id rarity kuni skill_id effective_skill max_level release
              first_iku_min first_iku_max limit_iku_min limit_iku_max bonus_rate commu_level_prob base_sugar model_name
              attribute ban_scenario_card_flag adult_flag start_time position_y card_visual_type home_position_size
              home_position_x home_position_y serif_position card_type""", cards)
    out.numbered_sheet("006_card_growth", "no enabled card_id level type type_id value",
                       (gain for one in cards for gain in growth(one)))
