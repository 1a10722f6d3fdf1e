"""The stories of the characters. Their screenplays are in stories/characters/."""
from levels import LOVE_STORIES
from tables import Mistake
from world import MAIN_CAST, N, SR, is_planned, story_titles

FIRST_READING, SOME_EN = 12, 1  # reward groups

EXCEPTIONS = {(22, 1): dict(level=1), (22, 2): dict(level=35, event_id=101), (69, 1): dict(level=1)}  # by card
LOVE_LEVELS = {story: level for level, story in LOVE_STORIES.items()}


def level_of(num, rarity):
    """The card's level that opens its story: the first is open from the start, but for an SR's."""
    return 10 + 10 * num if num > 1 or rarity == SR else 1


def card_stories(cards):
    cards = {int(card["id"]): card for card in cards}
    titles = story_titles("characters", "card")
    for (id, num), title in titles.items():
        if id not in cards:
            raise Mistake(f"{title.written_at}: scenario_card_{id}-{num} belongs to no card")
        if num > 1 and (id, num - 1) not in titles:
            raise Mistake(f"{title.written_at}: scenario_card_{id}-{num} comes without scenario_card_{id}-{num - 1}")
    for id, card in cards.items():
        if int(card["rarity"]) > N and is_planned(card) and (id, 1) not in titles:
            raise Mistake(f"{card['id'].written_at}: card {id} has no story scenario_card_{id}-1")
    for id, num in sorted({*titles, *((id, 2) for id in MAIN_CAST)}):  # each main character's R card has a second one
        # A card's stories share their title, which its details show above their numbers.
        story = dict(id=10 * id + num, num=num, title=titles[id, 1], chara_id=cards[id]["chara_id"], card_id=id,
                     level=level_of(num, int(cards[id]["rarity"])), reward_group_id=FIRST_READING)
        yield story | EXCEPTIONS.get((id, num), {})


def make(out):
    of_cards = list(card_stories(out.rows(7)))
    heroes = sorted({int(story["chara_id"]) for story in of_cards})
    out.numbered_sheet("020_character_chapters", "id enabled title chara_id",
                       (dict(title=f"第{chara}の栞", chara_id=chara) for chara in heroes))
    out.sheet("021_card_stories", "id enabled num title chara_id card_id level reward_group_id event_id", of_cards)
    out.sheet("060_love_stories", "id enabled title chara_id level reward_group_id no",
              (dict(id=10 * chara + no, title=title, chara_id=chara, level=LOVE_LEVELS[no], no=no,
                    reward_group_id=FIRST_READING if no == len(LOVE_LEVELS) else SOME_EN)
               for (chara, no), title in story_titles("characters", "love").items()))
