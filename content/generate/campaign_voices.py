"""The voice campaign: its lines (sheet 12), their names (97) and stages (178), and its tasks (45)."""
from home_voices import CHEERFUL
from phonograph import Tab
from world import Gift, check_numbers

CAMPAIGN, TASK_ID, TAB, PLAY, OCCASION, FIRST_ID = 2, 80, 8, 33, 170, 9000

# The number of its task, phase, character, background, hour, line.
VOICES = (
    (1, 1, 1, 1, 3, "今夜は星がよく見えますね。\nいちばん明るい星を、あなたに。"),
    (2, 1, 7, 2, 3, "雪の夜ほど、星は近いんだ。\n特等席まで乗せていってやろう！"),
    (3, 2, 10, 4, 2, "流れ星の音、聞いたことある？\nこの風鈴にしまってあるの。"),
    (4, 3, 14, 5, 3, "今夜の舞台は満天の星！\nあなたのための一曲よ。"),
    (5, 3, 18, 4, 3, "星の実がなったんよ。\nいちばん甘いの、とっといたけん。"),
)
# Number, phase, title, description, type, reward group.
OTHER_TASKS = (
    (6, 2, "カードを1回成長させよう", "パーティの「成長」で<br>育成カードを1回強化する", 30, 6),
    (7, 3, "育成を1回終えよう", "育成を最後まで1回おこなう", 1, 13),
)


def make(out):
    names = {int(row["id"]): row["chara_name"] for row in out.rows(2)}
    out.sheet("012_campaign_lines", "id enabled type num text adult_flag phonograph_id",
              (dict(id=c, type=OCCASION, num=1, text=text, adult_flag=False, phonograph_id=FIRST_ID + c)
               for _, _, c, _, _, text in VOICES))
    out.sheet("097_campaign_voices", "id enabled tab sell_type release_year icon name ticket_count start_time",
              (dict(id=FIRST_ID + c, tab=Tab.reward, sell_type=0, release_year=0, name=f"星夜のささやき・{names[c]}",
                    start_time="2021/11/16 13:00:00") for _, _, c, *_ in VOICES))
    out.sheet("178_campaign_stages", "phonograph_id background_id background_time card_id",
              (dict(phonograph_id=FIRST_ID + c, background_id=place, background_time=hour, card_id=c)
               for _, _, c, place, hour, _ in VOICES))
    out.sheet("052_campaign_motions", "voice_name enabled start_time body face tere",
              (dict(voice_name=f"voice_{c}_{OCCASION}_1", start_time=1.5 * i, body=body, face=face, tere=tere)
               for _, _, c, *_ in VOICES for i, (body, face, tere) in enumerate(CHEERFUL)))
    lines = (f"voice_{c}_{OCCASION}_1,{c},{text.replace(chr(10), '　')}\n" for _, _, c, _, _, text in VOICES)
    out.file("lists/campaigns.gen.voices.csv", "name,speaker,text\n" + "".join(lines))

    check_numbers(VOICES + OTHER_TASKS, "campaign_voices")
    tasks = [dict(no=no, voicecp_phase_id=phase, title=f"{names[c]}のボイスを聞こう", type=PLAY, value=FIRST_ID + c,
                  description=f"{names[c]}の特別なボイスを再生する", reward_group_id=Gift.ten_stones) for no, phase, c, *_ in VOICES]
    tasks += [dict(no=no, voicecp_phase_id=phase, title=title, description=description, type=kind, reward_group_id=reward)
              for no, phase, title, description, kind, reward in OTHER_TASKS]
    out.sheet("045_tasks_of_voices", """task_id no enabled title description tab type value complete_count
              reward_group_id unused finish unused unused change_time after_reward_group_id parent_id value2 cp_id
              voicecp_phase_id""",
              (dict(task, task_id=TASK_ID, tab=TAB, complete_count=1, cp_id=CAMPAIGN) for task in tasks))
