"""What members say on the field of a mission when they are touched."""
from home_voices import wrapped
from world import SHARED_COLUMNS, own_lines

MISSION_TRAINING = 60


def make(out):
    out.sheet("012_battle_lines", SHARED_COLUMNS[12],
              (dict(id=chara, type=MISSION_TRAINING, num=n, text=wrapped(says[f"cheer{n}"], 12), adult_flag=False)
               for chara, says in own_lines("battle").items() for n in (1, 2)))
