"""The curves of experience: the player's ranks, cards' levels, and love."""
from phonograph import reward_voice
from world import MAIN_CAST

TOP_RANK = 50  # Max_UserRank of sheet 0
TOP_CARD_LEVEL = 85  # an SSR's 60, and five limit breaks
TOP_LOVE_LEVEL = 11
LATER_LEVEL, LATER = 11, "2027/02/01 04:00:00"  # of love and of cookware: it opens to those who have the points already
LOVE_REWARDS = {2: 1, 4: 3, 6: 2, 8: 1, 9: 3, 10: 2, 11: 13}  # reward groups by level
LOVE_STORIES = {3: 1, 5: 2}  # a character's first and second
LOVE_VOICE = 7


def curve(top, step):
    """For each level: itself, what it takes to the next, and the total with which it begins."""
    total = 0
    for level in range(1, top + 1):
        yield level, step(level) if level < top else 0, total
        total += step(level)


def start_of(level):
    return LATER if level == LATER_LEVEL else None


def make(out):
    out.sheet("001_ranks", "id rank next_rank_exp sum_exp start_date",
              (dict(id=rank, rank=rank, next_rank_exp=step, sum_exp=total)
               for rank, step, total in curve(TOP_RANK, lambda rank: 3 * rank * rank + 20 * rank + 40)))

    quarters = dict(zip(("n", "r", "sr", "ssr"), (4, 5, 6, 8)))
    out.sheet("011_card_levels", "level n r sr ssr",
              (dict(level=level) | {rarity: total * factor for rarity, factor in quarters.items()}
               for level, _, total in curve(TOP_CARD_LEVEL, lambda level: level + 2)))

    out.sheet("064_love_levels", "level enabled next_level_love sum_love start",
              (dict(level=level, next_level_love=step, sum_love=total, start=start_of(level))
               for level, step, total in curve(TOP_LOVE_LEVEL, lambda level: 50 * level)))
    out.sheet("065_love_rewards", "character_id level enabled reward_group_id story_id start unused phonograph_id",
              (dict(character_id=chara, level=level, reward_group_id=LOVE_REWARDS.get(level), start=start_of(level),
                    story_id=10 * chara + LOVE_STORIES[level] if level in LOVE_STORIES else None,
                    phonograph_id=reward_voice(chara) if level == LOVE_VOICE else None)
               for chara in MAIN_CAST for level in range(2, TOP_LOVE_LEVEL + 1)))
