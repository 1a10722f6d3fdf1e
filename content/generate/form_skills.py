"""The skills of awakened forms, against disasters and in the training ground, and how the ground rates a form."""
from world import MAIN_CAST, PARAMETERS, PARAMETER_NAMES, Rarity, SKILL_LEVELS, cast, cycle

# A skill's id is its family's number and its place in the list, from 1. "/" breaks a name into two lines.
DISASTER_LEADER, DISASTER_MEMBER, FORGING_LEADER, FORGING_MEMBER = 0, 10, 100, 110
DISASTER_NAMES = {  # one for each parameter
    DISASTER_LEADER: ("燃える/号令", "陽だまりの/行進曲", "凪の/守り歌", "月影の/作戦図", "星冠の/誓い"),
    DISASTER_MEMBER: ("火花の/一歩", "笑顔の/おすそわけ", "深呼吸の/魔法", "静かな/ひらめき", "ゆずらない/心"),
}
# Further skills against disasters, the first five of which forms take in turn: name, effect type, the levels' first and
# further steps, target, description.
DISASTER_OTHERS = (
    ("茨の/垣根", 3, 0, 0, 2, "#X%の確率で、ライバルによる味方全員の弱体化をふせぐ"),
    ("凱歌の/調べ", 4, 2, 1, 0, "#X%の確率で、スコアが#1%アップ"),
    ("宝さがしの/勘", 5, 4, 2, 0, "#X%の確率で、アイテムのドロップ率が#1%アップ"),
    ("好機の/風", 6, 2, 2, 2, "#X%の確率で、味方全員のスキル発動率が#1%アップ"),
    ("影ふみの/歌", 2, 3, 2, 7, "#X%の確率で、向かいあうライバルの全ステータスを#1%ダウン"),
)
# The training ground shows a skill under the name of its form's disaster skill, so each name has one effect there: that
# of the row which lists its place among the disaster skills.
LEADER_SKILLS = (  # places, type, turns, effect for each level, description
    ((1, 5), 1, 1, 30, "序盤、#1%の確率で同じポジションの味方のステータスを#2%アップ"),
    ((3,), 2, 2, 20, "中盤、#1%の確率で同じポジションの相手のステータスを#2%ダウン"),
    ((4,), 3, None, 500, "#1%の確率で、最初にドロップするアイテムが#2個増える"),
    ((2,), 4, None, 50, "#1%の確率で、アイテムのドロップ率を#2%アップ"),
)
MEMBER_SKILLS = (  # places, type, target, description, the actions that it lasts, effect in tenths of a percent
    ((1,), 1, None, "#1%の確率で、威力#2%の追加攻撃をする", 0, 1500),
    ((2, 9), 2, 1, "#1%の確率で、#3回のあいだ味方のステータスを#2%アップ", 9, 400),
    ((4,), 2, 2, "#1%の確率で、#3回のあいだ味方のスキル発動率を#2%アップ", 12, 600),
    ((5, 8), 2, 3, "#1%の確率で、#3回のあいだ味方のスキル効果を#2%アップ", 12, 1000),
    ((10,), 3, 1, "#1%の確率で、#3回のあいだ相手のステータスを#2%ダウン", 9, 400),
    ((6,), 3, 2, "#1%の確率で、#3回のあいだ相手のスキル発動率を#2%ダウン", 12, 400),
    ((7,), 3, 3, "#1%の確率で、#3回のあいだ相手のスキル効果を#2%ダウン", 12, 800),
    ((3,), 4, None, "#1%の確率で、#3回のあいだ攻撃力#2%分のダメージを防ぐ壁を張る", 9, 3500),
)
# The least evaluation points, and the least score, of the ranks C to X.
POWER_RANKS = (0, 1000, 1600, 2400, 3400, 4600, 6000, 8000, 11000)
SCORE_RANKS = (0, 1200, 1800, 2300, 2800, 3400, 4400, 6000, 9000)


def place_of(owner, skills):
    return next(place for place, (owners, *_) in enumerate(skills, 1) if owner in owners)


def of_form(id, favoured):
    # Every third form does something else than to raise a parameter.
    member = cycle(favoured + 1) if id % 3 else 5 + cycle(id // 3)
    return dict(disaster_leader_skill_id=DISASTER_LEADER + favoured,
                disaster_member_skill_id=DISASTER_MEMBER + member,
                forging_leader_skill_id=FORGING_LEADER + place_of(favoured, LEADER_SKILLS),
                forging_member_skill_id=FORGING_MEMBER + place_of(member, MEMBER_SKILLS))


def levels_of(family, skills):
    return ((id, level, skill) for id, skill in enumerate(skills, family + 1) for level in SKILL_LEVELS)


def names():
    def row(id, level, name, description):
        return dict(id=id, level=level, skill_name=name.replace("/", ""), description=description, inequality=0,
                    name_2line=name.replace("/", "\n"))

    for family, whom in ((DISASTER_LEADER, "味方全員"), (DISASTER_MEMBER, "同じポジションの味方")):
        for id, level, name in levels_of(family, DISASTER_NAMES[family]):
            yield row(id, level, name, f"#X%の確率で、{whom}の{PARAMETER_NAMES[id - family]}を#1%アップ")
    for id, level, skill in levels_of(DISASTER_MEMBER + 5, DISASTER_OTHERS):
        yield row(id, level, skill[0], skill[-1])


def disaster_effects():
    raises_a_parameter, whole_party, position = 2, 2, 6

    def row(id, level, probability, type, code, value, target):
        return dict(skill_id=id, level=level, probability=probability, effect_type=type, effect_code=code,
                    effect_value=value, target=target)

    for id, level, _ in levels_of(DISASTER_LEADER, PARAMETERS):  # a leader's skill always works
        yield row(id, level, 100, raises_a_parameter, id - DISASTER_LEADER, 5 + 3 * level, whole_party)
    for id, level, _ in levels_of(DISASTER_MEMBER, PARAMETERS):
        yield row(id, level, 35 + 5 * level, raises_a_parameter, id - DISASTER_MEMBER, 5 + 3 * level, position)
    for id, level, (_, type, first, step, target, _) in levels_of(DISASTER_MEMBER + 5, DISASTER_OTHERS):
        yield row(id, level, 30 + 5 * level, type, 0, first + step * level, target)


def evaluation_points():
    """For each type: the values that count, and their points."""
    steps = {1: [(value, value) for value in range(0, 2501, 50)],
             2: [(score, score // 4) for score in range(0, 12001, 400)],
             3: [(rarity, 100 * rarity) for rarity in Rarity],
             4: [(level, 30 * level) for level in SKILL_LEVELS],
             5: [(level, 30 * level) for level in SKILL_LEVELS]}
    for type, pairs in steps.items():
        for no, (reference, points) in enumerate(pairs, 1):
            yield dict(type=type, no=no, reference=reference, evaluation_point=points)


def make(out):
    out.sheet("043_mission_skills", "id enabled level skill_name description inequality name_2line", names())
    out.numbered_sheet("049_mission_skill_effects", """no enabled skill_id level probability effect_type effect_code
                       on_off effect_value target key_country key_position key_characteristic_type key_characteristic
                       key_character key_weather key_place limit_num""", disaster_effects())

    out.sheet("190_forging_leader_skills", """id enabled skill_type turn_type reference_type reference_parameter_id
              reflect_type reflect_parameter_id max_value skill_terms_id description""",
              (dict(id=id, skill_type=type, turn_type=turns, skill_terms_id=0, description=description)
               for id, (_, type, turns, _, description) in enumerate(LEADER_SKILLS, FORGING_LEADER + 1)))
    out.sheet("191_forging_leader_skill_effects", "skill_id level enabled probability effect_value",
              (dict(skill_id=id, level=level, probability=50 + 10 * level, effect_value=skill[3] * (level + 1))
               for id, level, skill in levels_of(FORGING_LEADER, LEADER_SKILLS)))
    out.sheet("193_forging_member_skills", """id enabled skill_type buff_target reference_type reference_parameter_id
              reflect_type reflect_parameter_id max_value max_count skill_terms_id description""",
              (dict(id=id, skill_type=type, buff_target=target, reference_type=0, max_value=0, max_count=0,
                    skill_terms_id=0, description=description)
               for id, (_, type, target, description, *_) in enumerate(MEMBER_SKILLS, FORGING_MEMBER + 1)))
    out.sheet("194_forging_member_skill_effects",
              "skill_id level enabled probability effect_action_count effect_value add_effect_value",
              (dict(skill_id=id, level=level, probability=29 + 2 * level, effect_action_count=skill[4],
                    effect_value=skill[5] * (17 + level) // 20, add_effect_value=0)
               for id, level, skill in levels_of(FORGING_MEMBER, MEMBER_SKILLS)))

    out.sheet("187_evaluation_points", "type no enabled reference evaluation_point", evaluation_points())
    for name, least in (("214_power_ranks", POWER_RANKS), ("215_score_ranks", SCORE_RANKS)):
        out.numbered_sheet(name, "rank enabled minimum", (dict(minimum=minimum) for minimum in least))
    out.numbered_sheet("197_forging_param_groups", "id enabled positive_param_id negative_param_id",
                       (dict(positive_param_id=p, negative_param_id=cycle(p + 2)) for p in PARAMETERS))
    characters = cast(out)
    out.sheet("216_forging_country_coefficients", "character_id country_id enabled value",
              (dict(character_id=chara, country_id=characters[chara]["kuni"], value=120) for chara in MAIN_CAST))
