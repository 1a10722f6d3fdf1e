"""The dining hall of the story rally: what its guests and cooks say, and how they move (sheets 264 to 268)."""
from story_rally import DISHES, EVENT
from world import MAIN_CAST, own_lines

GREET, SERVE, AFTER = "greet", "serve", "after"
TYPES = {SERVE: 1, AFTER: 2}
ACTS = {GREET: ("exp_smile01", "ac_bow01", ""), SERVE: ("exp_smile01", "ac_surprise01", ""),
        AFTER: ("exp_smile02", "ac_relax01", "tere_hoppe_on")}
TALKS = [  # dish, speaker, words
    (1, 3, "港の朝は早いからな。これがないと、ねじも回らねえ！"), (1, 1, "最後に、お茶の葉をひとつまみ。ないしょですよ。"),
    (2, 11, "星くずはね、ふる前につかまえるとあまいんだよ！"), (2, 16, "香りづけの花は、朝摘みにかぎりますわ。"),
    (3, 4, "三丁目の猫の、合格印つきです。"), (3, 2, "パンの耳は……かもめさんの、指定席です。"),
    (4, 7, "蜜は三さじまで。……規則には、例外もある。"), (4, 8, "ねこじたのひとは、ふーふー十回だよぉ。"),
    (5, 12, "だんごの数は、聞かないでおくれ。"), (5, 11, "十二個だよ！　……さいしょは。"),
    (6, 15, "ピコの顔の形に焼いたよ。「かじるなピコ！」"), (6, 14, "焼きあがりの音は、三拍子よ！"),
    (7, 18, "桃はねえ、隠れる気がないんよ！"), (7, 19, "塩かげんは、海におまかせしました。"),
]
MURMURS = {3: "おーい、おかわりあるか？", 8: "いいにおーい。", 11: "あ、おさじが鳴ったよ！", 16: "まあ、焼きたてですわね。", 18: "こっちの席、あいとるよ！"}


def make(out):
    lines = own_lines("story_rally_dining")
    name = "voice_rally_dining_{}_{}".format
    dishes = [dish for dish, *_ in DISHES]
    out.numbered_sheet("264_rally_guest_greetings", "id enabled event_id character_id voice_name voice_text",
                       [dict(event_id=EVENT, character_id=chara, voice_name=name(chara, GREET), voice_text=lines[chara][GREET])
                        for chara in MAIN_CAST])
    out.numbered_sheet("265_rally_guest_lines", "id enabled character_id food_ids voice_type voice_name voice_text",
                       [dict(character_id=chara, food_ids=dishes, voice_type=type, voice_name=name(chara, cue), voice_text=lines[chara][cue])
                        for chara in MAIN_CAST for cue, type in TYPES.items()])
    out.sheet("266_rally_guest_motions", "enabled voice_name start_time face motion tere",
              (dict(voice_name=name(chara, cue), start_time=0, face=face, motion=motion, tere=tere)
               for chara in MAIN_CAST for cue, (face, motion, tere) in ACTS.items()))
    out.numbered_sheet("267_rally_dish_talks", "id enabled food_id character_id comment",
                       [dict(food_id=food, character_id=chara, comment=words) for food, chara, words in TALKS])
    out.numbered_sheet("268_rally_murmurs", "id enabled event_id voice_name exclude_count interval_min interval_max",
                       [dict(event_id=EVENT, voice_name=name(chara, "murmur"), exclude_count=2, interval_min=6000, interval_max=14000)
                        for chara in MURMURS])
    spoken = [(chara, cue, text) for chara in MAIN_CAST for cue, text in lines[chara].items()]
    spoken += [(chara, "murmur", text) for chara, text in MURMURS.items()]
    out.list("story_rally_dining.voices", ((name(chara, cue), chara, text) for chara, cue, text in spoken))
