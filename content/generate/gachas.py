"""Draws: their rows for client and server, and the information pages that print the same rates."""
import itertools
import pathlib
import re
from datetime import datetime

from output import Mistake, place_with
from world import MAIN_CAST, N, R, SR, SSR, Item, first_cards, speaker

RARITIES = {N: "N", R: "R", SR: "SR", SSR: "SSR"}
MANA, POINT, TICKET, SELECTIVE = 1, 2, 3, 4  # tabs
BLUE, ORANGE, LIGHT_BLUE, GREEN, NAVY, PURPLE = range(1, 7)
R_ONE, SR_ALL, SR_ONE, SSR_ALL, SSR_ONE, ONCE_A_DAY = range(2, 8)
GUARANTEES = {R_ONE: (R, "1枚"), SR_ALL: (SR, "すべて"), SR_ONE: (SR, "1枚"), SSR_ALL: (SSR, "すべて"), SSR_ONE: (SSR, "1枚")}
USUAL_RATES = (0, 8200, 1500, 300)  # N to SSR, in hundredths of a percent
PICK_UP_SHARE = 50  # percent of a rarity's rate
REPRINT = 2  # the ribbon of a draw that the player can open
BONUS, TEN_BONUS, FORTUNES = 6001, 6002, 1  # reward groups, and the group of sheet 116


def button(count, item, cost, color=BLUE, **more):
    return {"name": "10回ガチャ" if count == 10 else "1回ガチャ", "button_name": f"{count}回引く", "card_count": count,
            "cost_item_id": item, "cost_count": cost, "color": color} | more


def stone_buttons(bonus=False, **of_ten):
    one, ten = ({"reward_group_id": BONUS}, {"reward_group_id": TEN_BONUS}) if bonus else ({}, {})
    return [button(1, Item.stones, 5, priority_cost_item_id=Item.shard, priority_color=GREEN, **one),
            button(10, Item.stones, 50, PURPLE, type_id=SR_ONE, **ten, **of_ten),
            button(1, Item.paid_stones, 2, ORANGE, name="1日1回限定ガチャ", type_id=ONCE_A_DAY, daily_limit=1, **one)]


def step_button(step_type, steps, **more):
    """Steps are (cost, guarantee, text)."""
    return [button(10, Item.stones, 0, PURPLE, name="ステップアップガチャ", step_type=step_type, **more, steps=[
        {"cost_count": cost, "type_id": guarantee, "text": text, "color": color}
        for (cost, guarantee, text), color in zip(steps, (LIGHT_BLUE, NAVY, PURPLE))])]


def mistake(id, text):
    """In the entry of this draw."""
    return Mistake(f"{place_with((f'draw({id},', f'reprint({id},'), [pathlib.Path(__file__)])}: {text}")


def moment(date):
    """To compare: "2027/4/1 4:00:00", or nothing for the beginning."""
    return [int(number) for number in re.findall(r"\d+", date or "")]


def check_period(id, fields):
    try:
        period = [datetime(*moment(fields[side])) for side in ("start_date", "end_date") if side in fields]
    except (TypeError, ValueError) as error:
        raise mistake(id, f"start_date= and end_date= take dates such as 2027/4/1 4:00:00: {error}")
    if period != sorted(period):
        raise mistake(id, "it ends before it begins")


def draw(id, name, flag_type, shown, text, buttons=(), tab=MANA, color="ffe9a8", **more):
    """The cards that are shown make its backgrounds; the first also its banners, on which "|" breaks the name."""
    if name.count("|") != 1:
        raise mistake(id, f'"{name}" needs one "|" between its two lines')
    if (sum_of_rates := sum(more.get("rates", USUAL_RATES))) != 10000:
        raise mistake(id, f"its rates add up to {sum_of_rates}, not 10000")
    if not re.fullmatch("[0-9A-Fa-f]{6}", color):
        raise mistake(id, f"color={color}: write one such as ffe9a8")
    check_period(id, more)
    return {"id": id, "gacha_name": name.replace("|", ""), "lines": name.split("|"), "flag_type": flag_type, "shown": shown, "gacha_text": text, "buttons": buttons,
            "gacha_tab": tab, "color": color, "rates": USUAL_RATES, "pick_ups": [],
            "banner_name": [f"gacha_bg_{card}" for card in shown]} | more


def reprint(id, name, card, color):
    return draw(id, name, 5, [card], "あの日の物語が\nもう一度", stone_buttons()[:2], color=color, pick_ups=[card],
                face=card, fukkoku_flag=1)


DRAWS = [  # in the lobby's order
    draw(10000, "はじまりの|ガチャ", 6, [43, 44, 45], "SSR1枚確定！\n何度でも引き直せる",
         [button(10, Item.stones, 0, PURPLE, type_id=SSR_ONE)],
         note="最初のパーティを組めるように、レアなほうの5枚は5人の別々のキャラになります。"
              "そのため「通常」の割合は、実際にはSSR 3.3%、SR 16.3%、R 80.4%です。",
         banner_name=[f"gacha_whole_{card}" for card in (43, 44, 45)],
         banner_y=[90, 90, 90]),  # so high that the speech balloon doesn't cover the faces
    draw(109, "お誕生日|ガチャ", 17, [56], "おめでとう！\nSSRの贈りもの", [button(1, Item.stones, 0, GREEN, type_id=SSR_ALL)],
         color="ffc2d6"),
    draw(101, "星まつり|の夜", 1, [50, 53, 55], "SSR3種の出現率UP！\n10回でおみくじ付き",
         stone_buttons(bonus=True, lottery_group_id=FORTUNES), color="c9b8ff", pick_ups=[50, 53, 55], face=50,
         item_shop_banner=4),
    draw(102, "ステップ|アップ", 4, [59, 46], "STEP3で\nSSR1枚確定！",
         step_button(3, [(25, None, "半額で10回引ける！"), (40, SR_ONE, "SR以上1枚確定！"), (50, SSR_ONE, "SSR1枚確定！")],
                     reward_group_id=TEN_BONUS, lottery_group_id=FORTUNES),
         color="a8e0ff", pick_ups=[59, 46], item_shop_banner=4),
    draw(103, "選べる|ピックアップ", 16, [58], "好きなSSR2枚の\n出現率がUP！", stone_buttons()[:2], color="ffc2d6", select_count=2),
    draw(104, "選べる|ステップ", 18, [57], "STEPごとに\nSSRを選びなおせる",
         step_button(2, [(40, None, "お得にSR以上1枚確定！"), (50, None, "SR以上1枚確定！")], type_id=SR_ONE),
         color="c9b8ff", select_count=1),
    draw(105, "五通の|招待状", 10, [45], "届いた5枚から\n1枚を選べる",
         [button(5, Item.choice, 1, GREEN, name="セレクトガチャ", button_name="招待状を開く", select_gacha_flag=1, type_id=SR_ALL)],
         TICKET, "c8f0c0", rates=(0, 0, 7000, 3000)),
    draw(106, "思い出の|航路", 13, [54], "切符を使って\n過去のガチャを開催", tab=SELECTIVE, color="ffd2a0",
         titles=[111, 112, 113], open_item_id=Item.opening_ticket, open_item_count=2),
    reprint(111, "吹雪の|夜の笛", 49, "bfe4ff"),
    reprint(112, "夕の空の|風鈴", 52, "ffd2a0"),
    reprint(113, "星降る|砂の旅", 62, "ffe9a8"),
    draw(107, "双子の|時計塔", 19, [47, 48], "どちらかひとつを\n無料で開催できる", tab=SELECTIVE, color="bfe4ff",
         titles=[114, 115], selectable_count=1),
    reprint(114, "星の|時計", 47, "c9b8ff"),
    reprint(115, "夜空の|歌", 48, "bfe4ff"),
    draw(108, "はじめまして|のSSR", 14, [61], "まだ持っていない\nSSRが必ず出る",
         [button(1, Item.paid_stones, 50, ORANGE, type_id=SSR_ALL, only_unowned_gacha_flag=1, limit=1)], color="a8f0e8",
         rates=(0, 0, 0, 10000)),
    draw(10001, "旅立ち応援|ガチャ", 7, [44], "おひとり様1回、\nSSR1枚確定！", [button(10, Item.stones, 50, PURPLE, type_id=SSR_ONE, limit=1)],
         color="ffd2a0"),
    draw(1, "星の汽船|ガチャ", 0, [43, 51, 60, 63], "五つの国の\n魔法使いに会いに", stone_buttons()),
    draw(4, "金の招待状|ガチャ", 12, [31], "SR以上1枚確定！", [button(10, Item.ten_draws, 1, NAVY, type_id=SR_ONE)], TICKET),
    draw(3, "青の招待状|ガチャ", 12, [25], "招待状1枚で\n1回引ける", [button(1, Item.draw, 1, LIGHT_BLUE)], TICKET, "a8e0ff"),
    draw(2, "貝殻|ガチャ", 3, [22, 39], "貝殻を集めて\n仲間を増やそう",
         [button(1, Item.shells, 20, GREEN), button(10, Item.shells, 200, GREEN, type_id=R_ONE),
          button(1, Item.shells, 0, ORANGE, name="1日1回無料ガチャ", button_name="1日1回無料", daily_limit=1)],
         POINT, "a8f0e8", rates=(7000, 2900, 100, 0)),
]

DRAW_COLUMNS = """id enabled gacha_name gacha_tab start_date end_date flag_type html_name banner_name mini_banner_name
    particle_color item_shop_banner multiple_gacha_id gacha_logo_name textbanner_name no short_banner_name banner_x banner_y
    gradation_flag pickup_chara_id gacha_text fukkoku_flag gacha_logo_text_color"""
BUTTON_COLUMNS = """id enabled gacha_id name card_count unused_5 unused_6 unused_7 unused_8 step_type type_id unused_11 color
    button_name reward_group_id unused_15 select_gacha_flag priority_cost_item_id priority_color only_unowned_gacha_flag"""
OFFER_COLUMNS = "id enabled cost_item_id cost_count limit daily_limit lottery_group_id text card_count type_id color button_name"
POOL_COLUMNS = "id enabled rates cards pick_ups pick_up_share selectable select_count"
SELECTION_COLUMNS = "id enabled titles tags open_item_id open_item_count selectable_count"

FIELDS = f"{DRAW_COLUMNS} {BUTTON_COLUMNS} {OFFER_COLUMNS} {POOL_COLUMNS} {SELECTION_COLUMNS} lines shown face buttons steps note".split()


def check_fields():
    for draw in DRAWS:
        for entry in (draw, *draw["buttons"]):
            if unknown := entry.keys() - FIELDS:
                raise mistake(draw["id"], f"there is no field {min(unknown)}=")


def only(columns, rows):
    return [{key: value for key, value in row.items() if key in columns.split()} for row in rows]


def draw_row(draw, no, characters):
    id, face = draw["id"], draw.get("face")
    if face and face not in characters:
        raise mistake(id, f"face={face}: there is no such card")
    return draw | {
        "no": no, "html_name": f"gacha_{id}", "mini_banner_name": f"gacha_long_banner_{id}",
        "gacha_logo_name": f"gacha_logo_{id}", "particle_color": [draw["color"], 0.8],
        "pickup_chara_id": characters.get(face),
        "gradation_flag": [1] * len(draw["shown"]), "gacha_logo_text_color": ["ffffff", draw["color"]]}


def pool_of(draw, cards, characters):
    """The cards that it gives. Those with a day of release are only in the draws that show them."""
    shown = {*draw["shown"], *draw["pick_ups"]}
    pool = [card for card in cards if draw["rates"][int(card["rarity"]) - N]
            and (not card["start_time"] or int(card["id"]) in shown)]
    if missing := shown - {int(card["id"]) for card in pool}:
        fault = f"it shows card {min(missing)}, but never gives it" if min(missing) in characters else f"there is no card {min(missing)}"
        raise mistake(draw["id"], fault)
    for card in pool:
        if moment(draw.get("start_date")) < moment(card["start_time"]):
            raise mistake(draw["id"], f"it begins before {card['start_time']}, when card {card['id']} is released")
    return pool


def pool_row(draw, cards):
    ssrs = [card["id"] for card in cards if int(card["rarity"]) == SSR]
    return draw | {"cards": [card["id"] for card in cards], "pick_up_share": PICK_UP_SHARE,
                   "selectable": ssrs if "select_count" in draw else None}


def buttons_of(draw):
    """Players' records count by their ids: one that is put before others has a no= of its own, which leaves theirs alone."""
    places = itertools.count(1)
    return [{"id": draw["id"] * 10 + (button.get("no") or next(places)), "gacha_id": draw["id"], "step_type": 0, "type_id": 0} | button
            for button in draw["buttons"]]


def offers_of(button):
    return [button | {key: value for key, value in step.items() if value} for step in button.get("steps", [{}])]


# ---- pages


def page(title, body):
    return ('<!doctype html>\n<!-- Written by content/generate/gachas.py. -->\n<html lang="ja">\n<meta charset="utf-8">\n'
            f'<meta name="viewport" content="width=device-width">\n<title>{title}</title>\n'
            '<link rel="stylesheet" href="../style.css">\n<link rel="stylesheet" href="rates.css">\n'
            f"<h1>{title}</h1>\n" + "\n".join(body) + "\n</html>\n")


def table(head, rows):
    lines = [f"<tr>{''.join(f'<{tag}>{cell}</{tag}>' for cell in row)}</tr>" for tag, row in [("th", head)] + [("td", r) for r in rows]]
    return "\n".join(["<table>", *lines, "</table>"])


def rarity_rate(draw, rarity, least):
    """In percent. Under a guarantee, the lower rarities' rates go to the lowest that is allowed."""
    return sum(rate for other, rate in zip(RARITIES, draw["rates"]) if max(other, least) == rarity) / 100


def floors_of(offer):
    """The lowest rarities that its cards may have: of most, and of the last one."""
    least, count = GUARANTEES.get(offer["type_id"], (N, "すべて"))
    return {least} if count == "すべて" else {N, least}


def card_shares(draw, cards):
    """Of the cards of one rarity: (name, its share of that rarity's rate)."""
    picked = [card["name"] for card in cards if int(card["id"]) in draw["pick_ups"]]
    others = [card["name"] for card in cards if card["name"] not in picked]
    if "select_count" in draw and int(cards[0]["rarity"]) == SSR:
        picked, others = ["選んだカード"] * draw["select_count"], ["ほかのカード"] * (len(cards) - draw["select_count"])
    share = PICK_UP_SHARE / 100 if picked else 0
    rows = [(f"<b>{name}</b>", share / len(picked)) for name in picked] + [(name, (1 - share) / len(others)) for name in others]
    return list(dict.fromkeys(rows))


def rates_page(draw, pool):
    offers = [offer for button in buttons_of(draw) for offer in offers_of(button)]
    lowest = next(rarity for rarity, rate in zip(RARITIES, draw["rates"]) if rate)
    floors = {least: f"{RARITIES[least]}{'以上' * (least < SSR)}<wbr>確定" if least > lowest else "通常"
              for least in sorted({max(least, lowest) for offer in offers for least in floors_of(offer)})}
    cells = lambda rarity, share=1: [f"{rarity_rate(draw, rarity, least) * share:.3f}%" for least in floors]
    rarities = [rarity for rarity in reversed(RARITIES) if any(int(card["rarity"]) == rarity for card in pool)]
    text = draw["gacha_text"].replace("！\n", "！ ").replace("\n", "")
    body = [f"<p>{text}</p>", "<h2>レアリティ別の提供割合</h2>",
            table(["レアリティ", *floors.values()], [[RARITIES[rarity], *cells(rarity)] for rarity in rarities])]
    if "note" in draw:
        body.append(f"<p><small>{draw['note']}</small></p>")
    for rarity in rarities:
        shares = card_shares(draw, [card for card in pool if int(card["rarity"]) == rarity])
        rows = [[name.replace("】", "】<wbr>"), *cells(rarity, share)] for name, share in shares]  # a line may end there
        body += [f"<h2>{RARITIES[rarity]}</h2>", table(["カード1枚あたり", *floors.values()], rows)]
    different = any(offer.get("select_gacha_flag") or offer.get("only_unowned_gacha_flag") for offer in offers)
    body.append("<p><small>" + ("候補から外れたカードの割合は、同じレアリティのほかのカードに等しく分けられます。" if different else
                                "同じカードが重なって出ることがあります。「1枚確定」は最後の1枚に適用されます。") + "</small></p>")
    return page(draw["gacha_name"], body)


def steps_page(draw):
    [button] = buttons_of(draw)
    rows = [[f"STEP {n}", f"{offer['cost_count']}個", offer["text"]] for n, offer in enumerate(offers_of(button), 1)]
    end = "最後のSTEPのあとは、STEP 1に戻ります。" if button["step_type"] in (2, 4) else "最後のSTEPを引くと、ガチャは終了します。"
    return page(draw["gacha_name"], [table(["ステップ", "マナ石", "内容"], rows), f"<p>{end}</p>"])


def titles_page(draw):
    names = [f"<li>{other['gacha_name']}</li>" for other in DRAWS if other["id"] in draw["titles"]]
    return page(draw["gacha_name"], ["<p>次のガチャから、開催するものを選べます。提供割合は、それぞれの詳細をご覧ください。</p>", "<ul>", *names, "</ul>"])


def pictures():
    lines = ["name,width,height,look", "# Written by content/generate/gachas.py."]
    for card in sorted({card for draw in DRAWS for card in draw["shown"]}):
        lines.append(f"gacha_bg_{card},760,1600,card card={card} zoom=1.5 pixels=1")
    for draw in DRAWS:
        size = min(80, 360 // max(map(len, draw["lines"])))
        id, look = draw["id"], f"card={draw['shown'][0]} tint=#{draw['color']} upper={draw['lines'][0]} lower={draw['lines'][1]}"
        lines += [f"gacha_long_banner.atlas/gacha_long_banner_{id},380,124,gacha_banner {look} size={size} round=14 pixels=1.25",
                  f"gacha_short_banner.atlas/gacha_short_banner_{id},246,92,gacha_banner {look} size={size} round=12",
                  f"gacha_logo.atlas/gacha_logo_{id},360,170,gacha_logo {look} pixels=1.25"]
    return "\n".join(lines) + "\n"


# ---- what each character says before her or his SR, and SSR, is revealed; "#" begins the second column

LINES = """
今日はいっしょに#寄り道しましょう          あなたの帰る場所を#照らしていますね
続きは#お手紙に書きますね                次のページは#あなたと開きたい
調子は上々#いつでも出せるぜ                汽笛が聞こえたら#俺を思い出せよ
お届けものです#受け取ってください          星の果てでも#かならず届けます
一分だけ#時間をもらうぞ                    止まっておった時が#いま動きだす
はじめて聞く音が#こんなにあるのう          そなたのための歌が#夜空に見えるぞ
出発の時間だ#乗り遅れるな                  どんな吹雪でも#道はひらいてみせる
この糸の先は#きみだったんだねぇ            運命の糸なら#リリャが編むよぉ
静かに#いまいいところなの                  この物語に#終わりはいらない
いい音でしょ#これが夏の音よ                風よ#この想いを運んで
甘いもの#ひとつどうぞ                      星くずぜんぶ#きみにあげる
雨あがりだよ#舟を出そうか                  向こう岸まで#歌っていこう
灯りをひとつ#描いておいた                  今宵の夢を#泳がせよう
さあ手拍子を#一曲いくわよ                  今夜の主役は#あなたとアタシ
ピコがきみに#会いたいって                  これがぼくの#ほんとうの声だよ
この香り#覚えていらしてね                  思い出は何度でも#咲かせられますわ
不時着も#旅のうちさ                        地図にない空へ#連れてってやる
ひと眠りしたら#本気だすわあ                いちばん甘い実は#あんたのぶんやよ
迷ったおかげで#あなたに会えました          海の底まで#この音よひびけ
掘り出しものが#ございますよ                あなたとの縁に#値段はつきません
はい笑って#一枚とるよ                      明日のきみも#ここに写っている
"""
LINE_KIND, LINE_NUMBER = 2, 9  # its sound is named like the card's lines at Home, so the number must differ from theirs


def make_lines(out):
    texts = [row.split() for row in LINES.strip().splitlines()]
    rows, voices = [], ["name,speaker,text", "# Written by content/generate/gachas.py."]
    for card in first_cards(out):
        character, rarity = int(card["chara_id"]), int(card["rarity"])
        if rarity < SR:
            continue
        text = texts[character - 1][rarity - SR]
        rows.append({"id": card["id"], "type": LINE_KIND, "num": LINE_NUMBER, "text": text})
        voice = f"card_voice_{card['id']}_1_{LINE_NUMBER}"
        voices.append(f"{voice},{speaker(voice, character)},{text.replace('#', '、')}")
    out.sheet("053_lines_of_draws", "id enabled type num text", rows)
    out.file("lists/gachas.gen.voices.csv", "\n".join(voices) + "\n")


def make(out):
    check_fields()
    make_lines(out)
    characters = {int(card["id"]): card["chara_id"] for card in out.rows(7)}
    cards = [card for card in out.rows(7) if int(card["chara_id"]) in MAIN_CAST]
    pools = {draw["id"]: pool_of(draw, cards, characters) for draw in DRAWS if draw["buttons"]}
    buttons = [button for draw in DRAWS for button in buttons_of(draw)]
    sheets = {
        "025_gachas": (DRAW_COLUMNS, [draw_row(draw, len(DRAWS) - n, characters) for n, draw in enumerate(DRAWS)]),
        "026_gacha_buttons": (BUTTON_COLUMNS, buttons),
        "300_gacha_pools": (POOL_COLUMNS, [pool_row(draw, pools[draw["id"]]) for draw in DRAWS if draw["buttons"]]),
        "301_gacha_offers": (OFFER_COLUMNS, [offer for button in buttons for offer in offers_of(button)]),
        "302_gacha_selections": (SELECTION_COLUMNS, [draw | {"tags": [REPRINT] * len(draw["titles"])}
                                                     for draw in DRAWS if "titles" in draw]),
    }
    for name, (columns, rows) in sheets.items():
        out.sheet(name, columns, only(columns, rows))
    for draw in DRAWS:
        out.file(f"html/gacha/gacha_{draw['id']}.gen.html", rates_page(draw, pools[draw["id"]]) if draw["buttons"] else titles_page(draw))
        if any("steps" in button for button in draw["buttons"]):
            out.file(f"html/gacha/gacha_step_{draw['id']}.gen.html", steps_page(draw))
    out.file("lists/gachas.gen.pictures.csv", pictures())
