"""Draws (entries of plans/): their rows for client and server, and the information pages that print the same rates."""
import itertools
from datetime import datetime
from enum import IntEnum

from pages import page
from places import rows_of
from plans import colour, day, item, last_day, lines, mistakes_of_kind, one_of, read, tell
from world import MAIN_CAST, N, SHARED_COLUMNS, SR, SSR, Item, Rarity, first_cards, is_planned, now, own_lines, speaker

USUAL_RATES = [0, 8200, 1500, 300]  # N to SSR, in hundredths of a percent
PICK_UP_SHARE = 50  # percent of a rarity's rate
REPRINT = 2  # the ribbon of a draw that the player can open
BONUS, TEN_BONUS, FORTUNES = 6001, 6002, 1  # reward groups, and the group of sheet 116
BONUS_SHOP = 4


class Kind(IntEnum):
    """The game's GachaFlagType. plans/draws.txt tells what is special about each."""
    standing = 0
    limited = 1
    points = 3
    steps = 4
    reprint = 5
    tutorial = 6
    beginners = 7
    birthday = 8
    keep_one = 10
    campaign = 11
    ticket = 12
    past = 13
    unowned = 14
    choice = 16
    players_birthday = 17
    choice_steps = 18
    past_free = 19


WITH_STEPS, WITH_PAST_DRAWS = (Kind.steps, Kind.choice_steps), (Kind.past, Kind.past_free)
WITH_USUAL_BUTTONS = (Kind.standing, Kind.limited, Kind.birthday, Kind.campaign, Kind.reprint, Kind.choice)
WITHOUT_DAILY_BUTTON = (Kind.reprint, Kind.choice)
ONE_OF_EACH = (Kind.tutorial, Kind.beginners, Kind.players_birthday)
OVER_AFTER_ONE_USE = (Kind.tutorial, Kind.players_birthday)
FIELDS_OF_KINDS = dict(step=WITH_STEPS, choices=(Kind.choice, Kind.choice_steps), opens=WITH_PAST_DRAWS, price=(Kind.past,))

STONES, POINTS, TICKETS, PAST_DRAWS = range(1, 5)  # tabs
TABS = {Item.stones: STONES, Item.paid_stones: STONES, Item.shells: POINTS}  # by what pays; all else is a ticket
Colour = IntEnum("Colour", "blue orange light_blue green navy purple")
STEP_COLOURS = (Colour.light_blue, Colour.navy, Colour.purple)
Sure = IntEnum("Sure", "all_R one_R all_SR one_SR all_SSR one_SSR")  # the lowest rarity of all cards, or of the last one
ONCE_A_DAY = 7  # the mark of a daily button for paid stones, in place of what is sure
MOST_BUTTONS, MOST_CARDS, MOST_CANDIDATES = 3, 11, 5  # that the lobby, the result and the choice of one card have room for


# ---- what is planned

def percentages(text):
    """Of N, R, SR and SSR, in hundredths."""
    try:
        rates = [round(100 * float(rate)) for rate in text.split()]
    except ValueError:
        rates = []
    if len(rates) != len(Rarity) or sum(rates) != 10000:
        raise ValueError(f"N, R, SR and SSR need four numbers that add up to 100, not {text}")
    return rates


BUTTON = dict(cards=int, price=int, pays=(item, None), sure=(Sure, None), limit=(int, None), daily=(bool, False),
              colour=(Colour, None), name=(str, None), label=(str, None), no=(one_of({str(n): n for n in range(1, 10)}), None))
STEP = dict(price=int, text=str, sure=(Sure, None))


def planned_draws(cards):
    """In the lobby's order."""
    def mistakes(draw):
        yield from mistakes_of_kind(draw, FIELDS_OF_KINDS)
        if draw.button and draw.kind in (*WITH_STEPS, *WITH_PAST_DRAWS):
            yield "button", f"draws of the kind {draw.kind.name} have none"
        if not draw.button and draw.kind not in (*WITH_STEPS, *WITH_PAST_DRAWS, *WITH_USUAL_BUTTONS):
            yield "button", f"this is missing: draws of the kind {draw.kind.name} have no usual ones"
        if not draw.pick_ups and not draw.shows:
            yield "pick_ups", "this is missing. Cards that don't come more often are written as shows:"
        if draw.first and draw.last and draw.last < draw.first:
            yield "last", "this is before its first day"
        if draw.endless and not draw.step:
            yield "endless", "only steps begin anew"
        if draw.opens and (draw.note or draw.rates != USUAL_RATES):
            yield "note" if draw.note else "rates", "this belongs to the draws that it opens"
        if draw.choices and draw.pick_ups:
            yield "pick_ups", "players choose them. The cards in its pictures are written as shows:"
        yield from mistakes_of_buttons(draw)
        faults = [(field, fault) for field in ("pick_ups", "shows") for id in getattr(draw, field)
                  if (fault := fault_of_card(draw, id, cards.get(id)))]
        yield from faults or mistakes_of_chances(draw, cards)

    draws = read("draw", mistakes, id=int, title=lines(2), kind=Kind, pick_ups=([int], []), shows=([int], []), text=str,
                 colour=(colour, "#ffe9a8"), first=(day, None), last=(last_day, None), gifts=(bool, False),
                 rates=(percentages, USUAL_RATES), choices=(int, None), opens=([int], []), price=(int, None),
                 button=([BUTTON, ...], []), step=([STEP, ...], []), endless=(bool, False), note=(str, None))
    tell([*faults_between(draws)])
    for draw in draws:
        draw.name, draw.shows = "".join(draw.title), draw.shows or draw.pick_ups
    return sorted(draws, key=lambda draw: draw.first or datetime.min, reverse=True)


def mistakes_of_buttons(draw):
    buttons = buttons_of(draw)
    if len(buttons) > MOST_BUTTONS:
        yield "button", f"the lobby has room for {MOST_BUTTONS}"
    if len({tab_of(button) for button in buttons}) > 1:
        yield "button", "one takes stones and another shells or tickets: these need a draw of their own"
    if draw.kind == Kind.ticket and any(tab_of(button) != TICKETS for button in buttons):
        yield "button", "it costs a ticket: name that, such as pays=青い汽船の招待状"
    most = MOST_CANDIDATES if draw.kind == Kind.keep_one else MOST_CARDS
    if not all(0 < button["card_count"] <= most for button in buttons):
        yield "button", f"this draw can show 1 to {most} cards at once"
    if draw.kind in OVER_AFTER_ONE_USE and len(buttons) > 1:
        yield "button", f"a draw of the kind {draw.kind.name} is over once one is used, so it has only one"
    if draw.kind not in OVER_AFTER_ONE_USE and any(not (one.price or one.daily or one.limit) for one in draw.button):
        yield "button", "one costs nothing, and so could be used without end: it needs daily=yes or a limit="
    if draw.gifts and not all(button["card_count"] in (1, 10) for button in buttons):
        yield "gifts", "only buttons for 1 and 10 cards bring them"
    names = [button["name"] for button in buttons if not button.get("no")]
    if len(set(names)) < len(names) or len({button["id"] for button in buttons}) < len(buttons):
        yield "button", "two have the same name: the newer one needs a name= of its own, or a no= that none has had, such as no=4"


def mistakes_of_chances(draw, cards):
    """Pick-ups share a part of their rarity's rate: too many of them would come less often than the other cards."""
    rarities = lambda cards: [Rarity(int(card["rarity"])) for card in cards]
    chosen = rarities(cards[id] for id in set(draw.pick_ups)) + [SSR] * (draw.choices or 0)
    pool = rarities(pool_of(draw, cards))
    for rarity in sorted({*chosen} & {*pool}):
        most = (PICK_UP_SHARE * pool.count(rarity) - 1) // 100
        if chosen.count(rarity) > most:
            yield "choices" if draw.choices else "pick_ups", (
                f"of its {pool.count(rarity)} cards of the rarity {rarity.name}, {most} at most can come more often than the others")


def faults_between(draws):
    known = {draw.id: draw for draw in draws}
    for draw in draws:
        others = [other for other in draws if other is not draw]
        if draw.kind in ONE_OF_EACH and any(other.kind == draw.kind for other in others):
            yield f"{draw.written_at}: kind: there is only one draw of the kind {draw.kind.name}"
        if draw.kind == Kind.reprint and not (draw.first or draw.last or any(draw.id in other.opens for other in others)):
            yield f"{draw.written_at}: first: without days, everybody gets in for good, unless a draw opens it, which may be over"
        for id in draw.opens:
            if fault := fault_of_title(draw, known.get(id), [other for other in others if id in other.opens]):
                yield f"{id.written_at}: opens: {id} {fault}"


def fault_of_title(draw, title, others):
    """Why players wouldn't get it from this draw. The others open it, too."""
    if not title:
        return "is no draw"
    if title.kind != Kind.reprint:
        return "is no reprint. Plan one of it: only who opens it gets in"
    if (title.first or datetime.min) > (draw.first or datetime.min) or (title.last or datetime.max) < (draw.last or datetime.max):
        return "isn't open on all days of this draw. It needs no days of its own"
    if draw.kind == Kind.past_free and others:
        return f"is also opened by {others[0].written_at}, which would use up the free one here: plan another reprint"


def fault_of_card(draw, id, card):
    """Why the draw can't give it."""
    if not card:
        return f"plans/cards.csv has no card {id}"
    if int(card["chara_id"]) not in MAIN_CAST:
        return f"card {id} is a guest's, which no draw gives"
    if not is_planned(card):
        return f"card {id} needs a day of release in plans/cards.csv"
    rarity = Rarity(int(card["rarity"]))
    if not draw.rates[rarity - N]:
        return f"card {id} is an {rarity.name}, of which this draw gives none, as its rates say"
    released = card["start_time"] and datetime.strptime(card["start_time"], "%Y/%m/%d %H:%M:%S")
    if released and (draw.first or now()) < released:
        return f"card {id} is released on {released.year}/{released.month}/{released.day}: the draw can't begin before"


# ---- rows

DRAW_COLUMNS = """id enabled gacha_name gacha_tab start_date end_date flag_type html_name banner_name mini_banner_name
    particle_color item_shop_banner multiple_gacha_id gacha_logo_name textbanner_name no short_banner_name banner_x banner_y
    gradation_flag pickup_chara_id gacha_text fukkoku_flag gacha_logo_text_color"""
BUTTON_COLUMNS = """id enabled gacha_id name card_count unused_5 unused_6 unused_7 unused_8 step_type type_id unused_11 color
    button_name reward_group_id unused_15 select_gacha_flag priority_cost_item_id priority_color only_unowned_gacha_flag"""
OFFER_COLUMNS = "id enabled cost_item_id cost_count limit daily_limit lottery_group_id text card_count type_id color button_name"
POOL_COLUMNS = "id enabled rates cards pick_ups pick_up_share selectable select_count steps start_date"
SELECTION_COLUMNS = "id enabled titles tags open_item_id open_item_count selectable_count"


def only(columns, rows):
    return [{key: value for key, value in row.items() if key in (*columns.split(), "written_at")} for row in rows]


def tab_of(button):
    return TABS.get(button["cost_item_id"], TICKETS)


def draw_row(draw, no, cards):
    id, count, colour = draw.id, len(draw.shows), draw.colour[1:]
    # Whole figures stand so high that the first draw's speech balloon doesn't cover the faces.
    background, height = ("gacha_whole", 90) if draw.kind == Kind.tutorial else ("gacha_bg", None)
    face = draw.shows[0] if draw.kind in (Kind.limited, Kind.reprint) and draw.shows[0] in draw.pick_ups else None
    return dict(
        id=id, gacha_name=draw.name, gacha_tab=PAST_DRAWS if draw.opens else tab_of(buttons_of(draw)[0]), start_date=draw.first, end_date=draw.last, flag_type=draw.kind,
        html_name=f"gacha_{id}", banner_name=[f"{background}_{card}" for card in draw.shows], banner_y=height and [height] * count,
        gradation_flag=[1] * count, mini_banner_name=f"gacha_long_banner_{id}", particle_color=[colour, 0.8],
        item_shop_banner=BONUS_SHOP if draw.gifts else None, gacha_logo_name=f"gacha_logo_{id}", no=no,
        pickup_chara_id=face and cards[face]["chara_id"], gacha_text=draw.text,
        fukkoku_flag=1 if draw.kind == Kind.reprint else None, gacha_logo_text_color=["ffffff", colour])


def pool_of(draw, cards):
    """The cards that it gives. Those with a day of release are only in the draws that show them."""
    return [card for id, card in cards.items() if int(card["chara_id"]) in MAIN_CAST and draw.rates[int(card["rarity"]) - N]
            and (not card["start_time"] or id in (*draw.shows, *draw.pick_ups))]


def pool_row(draw, cards):
    ssrs = [card["id"] for card in cards if int(card["rarity"]) == SSR]
    return dict(id=draw.id, rates=draw.rates, cards=[card["id"] for card in cards], pick_ups=draw.pick_ups, pick_up_share=PICK_UP_SHARE,
                selectable=ssrs if draw.choices else None, select_count=draw.choices,
                steps=[n for n, _ in enumerate(draw.step, 1)] or [1], start_date=draw.first)


def selection_row(draw):
    opening = dict(open_item_id=Item.opening_ticket, open_item_count=draw.price) if draw.price else dict(selectable_count=1)
    return dict(id=draw.id, titles=draw.opens, tags=[REPRINT] * len(draw.opens)) | opening


def button(draw, cards, price, pays=None, sure=None, limit=None, daily=False, colour=None, name=None, label=None, **more):
    """With the columns of its offer, too."""
    pays = pays or (Item.shells if draw.kind == Kind.points else Item.stones)
    mark = ONCE_A_DAY if daily and pays == Item.paid_stones and not label else 0
    usual_colour = {Item.stones: Colour.purple if cards == 10 else Colour.blue, Item.paid_stones: Colour.orange}.get(pays, Colour.green)
    gifts = dict(reward_group_id=TEN_BONUS, lottery_group_id=FORTUNES) if cards == 10 else dict(reward_group_id=BONUS)
    return dict(
        gacha_id=draw.id, name=name or ("1日1回限定ガチャ" if daily else f"{cards}回ガチャ"), button_name=label or f"{cards}回引く",
        card_count=cards, cost_item_id=pays, cost_count=price, step_type=0, type_id=sure or mark,
        limit=limit, daily_limit=1 if daily else None, color=colour or usual_colour,
        select_gacha_flag=1 if draw.kind == Kind.keep_one else None,
        only_unowned_gacha_flag=1 if draw.kind == Kind.unowned else None) | (gifts if draw.gifts else {}) | more


def usual_buttons(draw):
    yield button(draw, 1, 5, priority_cost_item_id=Item.shard, priority_color=Colour.green)
    yield button(draw, 10, 50, sure=Sure.one_SR)
    if draw.kind not in WITHOUT_DAILY_BUTTON:
        yield button(draw, 1, 2, Item.paid_stones, daily=True)


def step_button(draw):
    """Its guarantee is that of the button, or changes with the steps."""
    varies = len({step.sure for step in draw.step}) > 1
    return button(draw, 10, 0, sure=None if varies else draw.step[0].sure, name="ステップアップガチャ",
                  step_type=(3 if varies else 1) + draw.endless)


def buttons_of(draw):
    """Players' records count by their ids: one that is put before others has a no= of its own, which leaves theirs alone."""
    if draw.step:
        buttons = [step_button(draw)]
    elif draw.button or draw.opens:
        buttons = [button(draw, **vars(planned)) for planned in draw.button]
    else:
        buttons = usual_buttons(draw)
    places = itertools.count(1)
    return [button | dict(id=draw.id * 10 + (button.get("no") or next(places))) for button in buttons]


def offers_of(draw):
    """For each button, or for each of its steps."""
    for button in buttons_of(draw):
        yield from [button | dict(cost_count=step.price, type_id=step.sure or 0, text=step.text, color=STEP_COLOURS[min(n, 2)])
                    for n, step in enumerate(draw.step)] or [button]


# ---- pages


def page_of(draw, body):
    return page(draw.name, "\n".join([f"<h1>{draw.name}</h1>", *body]), "gachas", ("../style.css", "rates.css"))


def table(head, rows):
    lines = [f"<tr>{''.join(f'<{tag}>{cell}</{tag}>' for cell in row)}</tr>" for tag, row in [("th", head)] + [("td", r) for r in rows]]
    return "\n".join(["<table>", *lines, "</table>"])


def rarity_rate(draw, rarity, least):
    """In percent. Under a guarantee, the lower rarities' rates go to the lowest that is allowed, or are lost if the draw has none."""
    rates = {one: sum(rate for other, rate in zip(Rarity, draw.rates) if max(other, least) == one)
             for one, usual in zip(Rarity, draw.rates) if usual}
    return 100 * rates[rarity] / (sum(rates.values()) or 1)


def floors_of(offer):
    """The lowest rarities that its cards may have: of most, and of the last one."""
    if offer["type_id"] not in list(Sure):
        return {N}
    count, least = Sure(offer["type_id"]).name.split("_")
    return {Rarity[least]} if count == "all" else {N, Rarity[least]}


def card_shares(draw, cards):
    """Of the cards of one rarity: (name, its share of that rarity's rate)."""
    picked = [card["name"] for card in cards if int(card["id"]) in draw.pick_ups]
    others = [card["name"] for card in cards if card["name"] not in picked]
    if draw.choices and int(cards[0]["rarity"]) == SSR:
        picked, others = ["選んだカード"] * draw.choices, ["ほかのカード"] * (len(cards) - draw.choices)
    share = (PICK_UP_SHARE / 100 if others else 1) if picked else 0
    rows = [(f"<b>{name}</b>", share / len(picked)) for name in picked] + [(name, (1 - share) / len(others)) for name in others]
    return list(dict.fromkeys(rows))


def rates_page(draw, pool):
    lowest = next(rarity for rarity, rate in zip(Rarity, draw.rates) if rate)
    floors = {least: f"{least.name}{'以上' * (least < SSR)}<wbr>確定" if least > lowest else "通常"
              for least in sorted({max(least, lowest) for offer in offers_of(draw) for least in floors_of(offer)})}
    cells = lambda rarity, share=1: [f"{rarity_rate(draw, rarity, least) * share:.3f}%" for least in floors]
    rarities = [rarity for rarity in reversed(Rarity) if any(int(card["rarity"]) == rarity for card in pool)]
    text = draw.text.replace("！\n", "！ ").replace("\n", "")
    body = [f"<p>{text}</p>", "<h2>レアリティ別の提供割合</h2>",
            table(["レアリティ", *floors.values()], [[rarity.name, *cells(rarity)] for rarity in rarities])]
    if draw.note:
        body.append(f"<p><small>{draw.note}</small></p>")
    for rarity in rarities:
        shares = card_shares(draw, [card for card in pool if int(card["rarity"]) == rarity])
        rows = [[name.replace("】", "】<wbr>"), *cells(rarity, share)] for name, share in shares]  # a line may end there
        body += [f"<h2>{rarity.name}</h2>", table(["カード1枚あたり", *floors.values()], rows)]
    gives_each_once = draw.kind in (Kind.keep_one, Kind.unowned)
    body.append("<p><small>" + ("候補から外れたカードの割合は、同じレアリティのほかのカードに等しく分けられます。" if gives_each_once else
                                "同じカードが重なって出ることがあります。「1枚確定」は最後の1枚に適用されます。") + "</small></p>")
    return page_of(draw, body)


def steps_page(draw):
    rows = [[f"STEP {n}", f"{step.price}個", step.text] for n, step in enumerate(draw.step, 1)]
    end = "最後のSTEPのあとは、STEP 1に戻ります。" if draw.endless else "最後のSTEPを引くと、ガチャは終了します。"
    return page_of(draw, [table(["ステップ", "マナ石", "内容"], rows), f"<p>{end}</p>"])


def titles_page(draw, draws):
    names = [f"<li>{other.name}</li>" for other in draws if other.id in draw.opens]
    return page_of(draw, ["<p>次のガチャから、開催するものを選べます。提供割合は、それぞれの詳細をご覧ください。</p>", "<ul>", *names, "</ul>"])


def pictures(draws):
    for card in sorted({card for draw in draws for card in draw.shows}):
        yield f"gacha_bg_{card}", 760, 1600, f"card card={card} zoom=1.5 pixels=1"
    for draw in draws:
        yield from rows_of(draw, pictures_of(draw))


def pictures_of(draw):
    upper, lower = draw.title
    size = min(80, 360 // max(len(upper), len(lower)))
    id, look = draw.id, f"card={draw.shows[0]} tint={draw.colour} upper={upper} lower={lower}"
    yield f"gacha_long_banner.atlas/gacha_long_banner_{id}", 380, 124, f"gacha_banner {look} size={size} round=14 pixels=1.25"
    yield f"gacha_short_banner.atlas/gacha_short_banner_{id}", 246, 92, f"gacha_banner {look} size={size} round=12"
    yield f"gacha_logo.atlas/gacha_logo_{id}", 360, 170, f"gacha_logo {look} pixels=1.25"


# ---- what each character says before her or his SR, and SSR, is revealed

LINE_KIND, LINE_NUMBER = 2, 9  # its sound is named like the card's lines at Home, so the number must differ from theirs


def make_lines(out):
    says, rows, voices = own_lines("draws"), [], []
    for card in first_cards(out):
        character, rarity = int(card["chara_id"]), Rarity(int(card["rarity"]))
        if rarity < SR:
            continue
        text = says[character][rarity.name.lower()]
        rows.append({"id": card["id"], "type": LINE_KIND, "num": LINE_NUMBER, "text": text})
        voice = f"card_voice_{card['id']}_1_{LINE_NUMBER}"
        voices.append((voice, speaker(voice, character), text.replace("#", "、")))
    out.sheet("053_lines_of_draws", SHARED_COLUMNS[53], rows)
    out.list("gachas.voices", voices)


def make(out):
    make_lines(out)
    cards = {int(card["id"]): card for card in out.rows(7)}
    draws = planned_draws(cards)
    pools = {draw.id: pool_of(draw, cards) for draw in draws if not draw.opens}
    sheets = {
        "025_gachas": (DRAW_COLUMNS, [draw_row(draw, len(draws) - n, cards) for n, draw in enumerate(draws)]),
        "026_gacha_buttons": (BUTTON_COLUMNS, [button for draw in draws for button in buttons_of(draw)]),
        "300_gacha_pools": (POOL_COLUMNS, [pool_row(draw, pools[draw.id]) for draw in draws if not draw.opens]),
        "301_gacha_offers": (OFFER_COLUMNS, [offer for draw in draws for offer in offers_of(draw)]),
        "302_gacha_selections": (SELECTION_COLUMNS, [selection_row(draw) for draw in draws if draw.opens]),
    }
    for name, (columns, rows) in sheets.items():
        out.sheet(name, columns, only(columns, rows))
    for draw in draws:
        out.file(f"html/gacha/gacha_{draw.id}.gen.html", titles_page(draw, draws) if draw.opens else rates_page(draw, pools[draw.id]))
        if draw.step:
            out.file(f"html/gacha/gacha_step_{draw.id}.gen.html", steps_page(draw))
    out.list("gachas.pictures", pictures(draws))
