"""The voice campaign: its lines (sheet 12), their names (97) and stages (178), and its tasks (45)."""
from home_voices import CHEERFUL, motions
from phonograph import Tab
from plans import Own, background, character, read
from world import MAIN_CAST, SHARED_COLUMNS, Gift, Hour, names_of_cast

CAMPAIGN, TASK_ID, TAB, PLAY, OCCASION, FIRST_ID = 2, 80, 8, 33, 170, 9000


def mistakes_in_phase(entry):
    if entry.phase < 1:
        yield "phase", "the first phase is 1"


def mistakes_in_voice(voice):
    yield from mistakes_in_phase(voice)
    if voice.who not in MAIN_CAST:
        yield "who", "this is a guest"


def mistakes_in_task(task):
    yield from mistakes_in_phase(task)
    if task.counts == PLAY:
        yield "counts", f"{PLAY} needs a voice of its own: write that into campaign_voices.csv, which also makes the task"
    if task.id in [voice.id for voice in VOICES]:
        yield "id", f"{task.id} is taken in campaign_voices.csv"


VOICES = read("campaign_voices.csv", mistakes_in_voice, id=int, phase=int, who=Own(character), background=background,
              hour=Hour, text=str)
OTHER_TASKS = read("campaign_tasks.csv", mistakes_in_task, id=int, phase=int, title=str, text=str, counts=int, gives=Gift)


def make(out):
    names = names_of_cast(out)
    out.sheet("012_campaign_lines", SHARED_COLUMNS[12],
              (dict(id=voice.who, type=OCCASION, num=1, text=voice.text, adult_flag=False, phonograph_id=FIRST_ID + voice.who)
               for voice in VOICES))
    out.sheet("097_campaign_voices", SHARED_COLUMNS[97],
              (dict(id=FIRST_ID + voice.who, tab=Tab.reward, sell_type=0, release_year=0,
                    name=f"星夜のささやき・{names[voice.who]}", start_time="2021/11/16 13:00:00") for voice in VOICES))
    out.sheet("178_campaign_stages", "phonograph_id background_id background_time card_id",
              (dict(phonograph_id=FIRST_ID + voice.who, background_id=voice.background, background_time=voice.hour,
                    card_id=voice.who) for voice in VOICES))
    sounds = {f"voice_{voice.who}_{OCCASION}_1": voice for voice in VOICES}
    out.sheet("052_campaign_motions", SHARED_COLUMNS[52],
              (motion for sound in sounds for motion in motions(sound, CHEERFUL)))
    out.list("campaigns.voices", ((sound, voice.who, voice.text.replace("\n", "　")) for sound, voice in sounds.items()))

    tasks = [dict(no=voice.id, voicecp_phase_id=voice.phase, title=f"{names[voice.who]}のボイスを聞こう", type=PLAY,
                  value=FIRST_ID + voice.who, description=f"{names[voice.who]}の特別なボイスを再生する",
                  reward_group_id=Gift.ten_stones) for voice in VOICES]
    tasks += [dict(no=task.id, voicecp_phase_id=task.phase, title=task.title, description=task.text.replace("\n", "<br>"),
                   type=task.counts, reward_group_id=task.gives) for task in OTHER_TASKS]
    out.sheet("045_tasks_of_voices", """task_id no enabled title description tab type value complete_count
              reward_group_id unused finish unused unused change_time after_reward_group_id parent_id value2 cp_id
              voicecp_phase_id""",
              (dict(task, task_id=TASK_ID, tab=TAB, complete_count=1, cp_id=CAMPAIGN) for task in tasks))
