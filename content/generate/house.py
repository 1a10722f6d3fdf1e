"""The magical house: what its rooms release (sheets 79 to 81), its lines and their cues (12, 66), its map and help."""
from world import SHARED_COLUMNS, TWINS, check_numbers, own_lines, speaker

# By its cue in lines/room.csv: the type and number of each line in a room, with body, face and blush.
OCCASIONS = dict(
    welcome=(62, 1, "ac_wave01", "exp_smile01", ""),
    dressed=(63, 1, "ac_jushin02", "exp_smile01", "tere_hoppe_on"),
    called1=(64, 1, "ac_jushin01", "exp_normal01", ""),
    called2=(64, 2, "ac_koutei01", "exp_normal01", ""),
    glad1=(65, 1, "ac_relax01", "exp_smile01", "tere_hoppe_on"),
    glad2=(65, 2, "ac_joy01", "exp_smile02", "tere_hoppe_on"),
    cross1=(66, 1, "ac_hitei01", "exp_angry01", ""),
    cross2=(66, 2, "ac_hitei02", "exp_angry02", ""),
    startled=(67, 1, "ac_surprise01", "exp_surprise01", ""),
    worried1=(68, 1, "ac_think01", "exp_trouble01", ""),
    worried2=(68, 2, "ac_think01", "exp_trouble02", ""),
    shy=(69, 1, "ac_jushin03", "exp_shy01", "tere_on"),
    feet=(70, 1, "ac_surprise01", "exp_trouble01", ""),
    bedtime=(105, 2, "ac_relax01", "exp_shy01", "tere_hoppe_on"),
)
GREETERS, GREETINGS = (22, 23), "morning1 morning2 noon1 noon2 night1 night2".split()  # in lines/guests.csv
# Number and name of a face or outfit, and the understanding count that releases it; a face's body and expression.
FACES = ((1, "にっこり", 1, "ac_joy01", "exp_smile02"), (2, "照れ", 5, "ac_jushin02", "exp_shy01"),
         (3, "むくれ", 12, "ac_hitei01", "exp_angry01"))
COSTUMES = (1, "sports", 2), (2, "night", 10)
# Who lives where, as in game/room/map/wizard_map_manager.cpp; 0 are stairs.
FLOORS = (7, 19, 0, 4, 21, 18), (11, 12, 0, 2, 22, 3), (20, 13, 0, 16, 17, 0), (10, 26, 0, 14, 15, 25), (5, 9, 25, 0, 1, 8)
DRAWN = {1, 4, 5, 7, 8, 9, 10, 14, 15, 17}  # who keep their curtains drawn, as in game/room/wizard_room/room_controller.cpp
UNLIVED = {22: "library", 25: "vacant", 26: "storeroom"}  # the sage's room, a vacant one, the storeroom
HELP = {
    "mahousya": """hall door 魔法舎 魔法使いたちが暮らす家です 気になる場所をのぞいてみましょう
        hall glow 光っている場所 タップするとアイテムが手に入ります 4時と16時に新しくなります
        sky map マップ 階を選んで部屋をタップしましょう 長押しで部屋の名前がわかります
        room friend 触れ合い 頭をなでたり手に触れたりすると 魔法使いがこたえてくれます
        room heart 理解度ゲージ 気分に合う触れ合い5回で深まります 別の相手のゲージを上げると空に戻ります
        room chances ゲージの回数 4時と16時に3回ずつ上げられます 回数は全員で共通です
        room reset ゲージ更新アイテム 回数を使いきったらゲージをタップ 1個で1回ぶん回復します
        room friend 表情 理解を深めると表情が増えます 好きな表情を選べます
        room shirt 着せ替え 持っているカードや開放した衣装に 着替えてもらえます
        room tea 長夜の雫 いっしょに紅茶を飲むと 一度に10回理解できます
        library book 賢者の書 魔法使いたちの記録を読めます 条件を満たすと内容が増えます""",
    "syugyou": """library cauldron 室内修行場 アイテムの合成と交換ができます 余ったアイテムを役立てましょう
        library cauldron アイテム合成 レアリティ2以下のアイテム5つと エンを窯に入れます
        library parcel 合成の結果 時間がたつと新しいアイテムができます おまけがつくこともあります
        library hourglass 時間短縮 砂時計かマナ石を1個使うと すぐに合成が終わります
        market coins アイテム交換 育成アイテムと厄災アイテムを エンと交換できます""",
}


def lines():
    """Character, type, number, whether it is the adult's, text, and its cue."""
    for chara, says in own_lines("room").items():
        for occasion, (kind, number, *cue) in OCCASIONS.items():
            for adult in (False, True) if chara in TWINS and kind != 105 else (False,):
                yield chara, kind, number, adult, says[occasion], cue
    for chara in GREETERS:
        for i, cue in enumerate(GREETINGS):
            yield chara, 71 + i // 2, 1 + i % 2, False, own_lines("guests")[chara][cue], OCCASIONS["welcome"][2:]


def make_voices(out):
    spoken = list(lines())
    out.sheet("012_house_lines", SHARED_COLUMNS[12],
              (dict(id=c, type=t, num=n, text=text, adult_flag=adult) for c, t, n, adult, text, _ in spoken))
    voices = [(f"voice_{c}_{t}_{n}{'_adult' * adult}", c, text, cue) for c, t, n, adult, text, cue in spoken]
    voices += [(f"voice_nagayo_{c}{'_adult' * adult}", c, own_lines("room")[c]["tea"], OCCASIONS["glad1"][2:])
               for c, t, _, adult, _, _ in spoken if t == 62]
    out.sheet("066_house_motions", SHARED_COLUMNS[66],
              (dict(voice_name=name, start_time=0, motion=body, face=face, tere=tere) for name, _, _, (body, face, tere) in voices))
    out.list("house.voices", ((name, speaker(name, c), text) for name, c, text, _ in voices))


def make_rewards(out):
    check_numbers(FACES, "house")
    check_numbers(COSTUMES, "house")
    rewards, faces, costumes = [], [], []
    for row in out.rows(2)[:21]:
        chara = int(row["id"])
        for no, name, count, body, face in FACES:
            rewards.append(dict(chara_id=chara, type=1, value=count, reward_type=1, reward_value=no))
            faces += [dict(chara_id=chara, no=no, body=body, face=face, motion_name=name, adult_flag=adult)
                      for adult in ((False, True) if chara in TWINS else (False,))]
        for icon, outfit, count in COSTUMES:
            rewards.append(dict(chara_id=chara, type=1, value=count, reward_type=2, reward_value=100 * chara + icon))
            costumes.append(dict(id=100 * chara + icon, model_name=f"{row['romaji_name'].lower()}_{outfit}", icon_id=icon, chara_id=chara))
    out.numbered_sheet("079_room_rewards", "id enabled chara_id type value reward_type reward_value start end", rewards)
    out.numbered_sheet("080_room_faces", "id enabled chara_id no start_time body face tere motion_name adult_flag", faces)
    out.sheet("081_costumes", "id enabled model_name icon_id chara_id", costumes)
    of_cards = {card["model_name"] for card in out.rows(7)}
    models = [costume["model_name"] for costume in costumes if costume["model_name"] not in of_cards]
    out.list("house.figures", ((name, f"model model={name}") for name in models))


def help_pictures(name, pages, host):
    """For each page its place, topic, heading and two lines. The host shows the first one, and who follows in the cast the next."""
    for number, page in enumerate(pages.splitlines()):
        place, topic, heading, first, second = page.split()
        yield (f"help_{name}_{number + 1}", 640, 888, f"house_help chara={host + number} place={place} topic={topic} pixels=1 round=28 "
               f"heading={heading} first={first} second={second}")


def make_pictures(out):
    rows = [(f"mahousya_map/floor_{floor}_{slot}_{hour}", 264, 224, f"place chara={chara} place={UNLIVED.get(chara, 'room')} hour={hour} "
             f"{'drawn=1 ' if chara in DRAWN else ''}round=22 view=-480:520:1060:900")
            for floor, slots in enumerate(FLOORS, 1) for slot, chara in enumerate(slots, 1) if chara for hour in (1, 2, 3)]
    for chara in sorted({chara for slots in FLOORS for chara in slots if chara} - set(UNLIVED)):
        hours, look = ("1", "drawn=1") if chara in DRAWN else ("{1..3}", "hour={#}")
        rows.append((f"houseroom{chara}_bg_{hours}", 720, 1560, f"place chara={chara} place=room {look}"))
    for name, pages in HELP.items():
        rows += help_pictures(name, pages, host=2)
    out.list("house.pictures", rows)


def make(out):
    make_voices(out)
    make_rewards(out)
    make_pictures(out)
