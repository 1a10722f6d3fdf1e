"""The stories of the characters. Their screenplays are in stories/characters/."""
from phonograph import reward_voice

MAIN_CAST = range(1, 22)
FIRST_READING, SOME_EN = 12, 1  # reward groups
LOVE_VOICES = 3100  # and the character: the group with the voice of their phonograph's reward tab
PHONOGRAPH_VOICE = 9  # a type of reward

# Title and level. A main character's R, SR and SSR have the usual ones, unless they have their own.
USUAL_CARD_STORIES = {0: [("はじめましての日", 1), ("道具の手入れ", 30)], 1: [("よそゆきの休日", 20)], 2: [("栞にかけた約束", 1)]}
CARD_STORIES = {22: [("潮風のお茶会", 1), ("夜市の灯り", 35, 101)], 43: [("星を灯す夜", 1)], 69: [("白紙の本の番人", 1)]}
LOVE_STORIES = ["帰り道の寄り道", "とっておきの場所"]
LOVE_LEVEL = 1  # where affection begins: a higher one would list stories that nothing unlocks while there is no kitchen
MANGA = {4: ("ないしょの特訓", 2), 7: ("おやつの時間", 3), 10: ("星のふる日に", 5)}  # by a character's nth form: awakenings


def card_stories(cards):
    for card in cards:
        id = int(card["id"])
        usual = USUAL_CARD_STORIES.get((id - 1) // len(MAIN_CAST), [])
        for num, (title, level, *event) in enumerate(CARD_STORIES.get(id, usual), 1):
            yield dict(id=10 * id + num, num=num, title=title, chara_id=card["chara_id"], card_id=id, level=level,
                       reward_group_id=FIRST_READING, event_id=event)


def make(out):
    out.numbered_sheet("020_character_chapters", "id enabled title chara_id",
                       (dict(title=f"第{chara}の栞", chara_id=chara) for chara in [*MAIN_CAST, 22]))
    out.sheet("021_card_stories", "id enabled num title chara_id card_id level reward_group_id event_id",
              card_stories(out.rows(7)))
    out.sheet("022_manga", "id enabled title chara_id awakenings reward_group_id",
              (dict(id=10 * (chara - 1) + form, title=title, chara_id=chara, awakenings=count,
                    reward_group_id=FIRST_READING) for chara in MAIN_CAST for form, (title, count) in MANGA.items()))
    out.sheet("060_love_stories", "id enabled title chara_id level reward_group_id no",
              (dict(id=10 * chara + no, title=title, chara_id=chara, level=LOVE_LEVEL, no=no,
                    reward_group_id=LOVE_VOICES + chara if no == len(LOVE_STORIES) else SOME_EN)
               for chara in MAIN_CAST for no, title in enumerate(LOVE_STORIES, 1)))
    out.numbered_sheet("009_rewards_of_stories", """id enabled group_id type item_id card_id unused background_id
                       title_id count phonograph_id special_illust_id bgm_id special_voice_id""",
                       (dict(group_id=LOVE_VOICES + chara, type=PHONOGRAPH_VOICE, count=1, phonograph_id=reward_voice(chara))
                        for chara in MAIN_CAST))
