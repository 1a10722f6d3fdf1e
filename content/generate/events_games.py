"""What the events' boxes, bingo cards, votes, reprints and the collection hold."""
from events import BINGO_BALLS, BRACELETS, CAULIS, EVENTS, FORMER, REPRINTS, ROUND, ROUND_DAYS, Kind, steps_of
from datetime import timedelta
from itertools import zip_longest
from pages import page
from tables import Mistake
from world import R, SR, SSR, Gift, Rarity, is_planned

# ---- the boxes: how many of each prize lie beside the event's featured one; the last box has none of these, and refills
BOXES = [[(Gift.draw, 2), (Gift.stones, 4), (Gift.shards, 4), (Gift.growth, 5), (Gift.cake, 3), (Gift.powder, 10),
          (Gift.bread, 11)],
         [(Gift.draw, 3), (Gift.stones, 6), (Gift.shards, 6), (Gift.droplet, 1), (Gift.growth, 8), (Gift.tea, 3),
          (Gift.powder, 14), (Gift.en, 18)],
         [(Gift.draw, 4), (Gift.stones, 8), (Gift.key, 1), (Gift.shards, 8), (Gift.growth, 10), (Gift.cake, 6),
          (Gift.powder, 18), (Gift.many_en, 24)],
         [(Gift.draw, 1), (Gift.shards, 9), (Gift.growth, 15), (Gift.tea, 5), (Gift.bread, 20), (Gift.powder, 25),
          (Gift.en, 25)]]


def of_kind(kind):
    return [event for event in EVENTS if event.kind == kind]


def boxes(out):
    draws, prizes = [], []
    for event in of_kind(Kind.box):
        first = 1 if event.id == 107 else 10 * event.id + 1  # players' records hold these numbers
        last = first + len(BOXES) - 1
        for draw, (featured, others) in enumerate(zip_longest(event.featured, BOXES), first):
            if featured in dict(others):  # players would get one of them less
                free = [gift.name for gift in Gift if gift not in dict(sum(BOXES[:-1], [])) and gift != Gift.en_and_stones]
                raise Mistake(f"{event.written_at}: featured: box {draw - first + 1} holds {featured.name} already. None holds "
                              f"{', '.join(free)}")
            draws.append(dict(id=event.id, draw_id=draw, next_draw_id=min(draw + 1, last)))
            rows = [(featured, 1, 1)] * (featured is not None) + [(group, count, 0) for group, count in others]
            prizes += [dict(id=100 + draw, reward_group_id=group, count=count, featured=mark) for group, count, mark in rows]
    out.sheet("071_box_groups", "id enabled group_id", (dict(id=draw["draw_id"], group_id=100 + draw["draw_id"]) for draw in draws))
    out.sheet("072_box_prizes", "id enabled reward_group_id unused count featured", prizes)
    out.sheet("077_boxes", "id enabled draw_id next_draw_id", draws)


# ---- bingo: sizes, the numbers of each card and its free squares, by stage
STAGES = [(4, 20), (4, 20), (4, 22), (5, 32), (5, 32), (5, 34), (5, 36), (6, 46), (6, 48), (6, 50)]
LINES = [Gift.en, Gift.powder, Gift.growth, Gift.bread, Gift.tea, Gift.en, Gift.shards, Gift.powder, Gift.stones,
         Gift.growth]
OPENED_A_DAY = [1, 1, 1, 2, 2, 2, 3, 3, 3, 4]  # the day on which each stage opens


def bingo(out):
    stages, cards, lines = [], [], []
    for event in of_kind(Kind.bingo):
        step = 1 if len(event.featured) == 4 else 2  # so that a stage's three cards differ
        for stage, ((size, numbers), day) in enumerate(zip(STAGES, OPENED_A_DAY), 1):
            at, is_last = dict(event_id=event.id, stage=stage), stage == len(STAGES)
            stages.append(at | dict(next_stage_card_count=0 if is_last else 1 + (stage > 3), open=event.start(day),
                                    close=event.end(), cost_item_id=BINGO_BALLS, cost=1, choose_cost=0 if is_last else 5,
                                    choose_limit=0 if is_last else 1, is_last=is_last))
            for card in range(1, 2 if is_last else 4):
                middle = [size * size // 2 + 1] if size % 2 else [1 + (card + stage) % size * (size + 1)]
                featured = 0 if is_last else event.featured[(stage + step * card - 3) % len(event.featured)]
                cards.append(at | dict(card=card, size=size, numbers=numbers, free=middle, reward_group_id=featured))
                lines += [at | dict(card=card, line=line,
                                    reward_group_id=LINES[(line + 3 * card + stage) % len(LINES)] if line <= 2 * size else Gift.stones)
                          for line in range(1, 2 * size + 3)]
    out.sheet("094_bingo_stages", "event_id enabled stage next_stage_card_count open close cost_item_id cost choose_cost "
              "choose_limit is_last", stages)
    out.sheet("095_bingo_cards", "event_id enabled stage card size numbers free reward_group_id", cards)
    out.sheet("096_bingo_lines", "event_id enabled stage card line reward_group_id", lines)


def votes(out):
    events = of_kind(Kind.vote)
    out.sheet("352_votes", "event_id enabled theme teams",
              (dict(event_id=event.id, theme=event.theme, teams=[name for name, _ in event.teams]) for event in events))
    steps = [(5, Gift.en), (15, Gift.powder), (30, Gift.cake), (50, Gift.stones), (80, Gift.growth),
             (120, Gift.draw), (160, Gift.shards), (200, Gift.many_stones), (260, Gift.key)]
    out.sheet("353_vote_steps", "event_id enabled votes reward_group_id",
              (dict(event_id=event.id, votes=votes, reward_group_id=group) for event in events for votes, group in steps))


ALWAYS, LIMITED, DUOS = 1, 2, 3  # tabs


def reprints(out):
    names, stories = {}, {}
    for row in out.rows(58):
        names[int(row["id"])] = row["name"]
    for row in out.rows(24):
        stories.setdefault(int(row["event_id"]), []).append(int(row["id"]))
    choices, steps, pages = [], [], []
    host = of_kind(Kind.reprint)[0]
    help = [*(f"help_ev_{host.id}_{n}" for n, _ in enumerate(host.help, 1)), "help_ev_20000_1"]  # how to earn, and the next choice
    for choice in REPRINTS:
        id, event = choice.id, choice.event.id
        tab = DUOS if choice.event.kind == Kind.duo else LIMITED if choice.limited else ALWAYS
        choices.append(dict(id=id, event_id=event, name=names[event], slides=list(range(1, len(help) + 1)), tab=tab))
        steps += [dict(id=id, points=points, reward_group_id=group, event_scenario_id=story,
                       hidden=group in (Gift.many_stones, Gift.draw))
                  for points, group, story in steps_of(stories.get(event, []))]
        pages += [dict(id=id, no=no, page=page) for no, page in enumerate(help, 1)]
    out.sheet("088_reprints", "id enabled event_id name unused1 unused2 slides tab", choices)
    out.sheet("244_duo_battle_reprints", "id cost_item_id",
              (dict(id=choice.id, cost_item_id=BRACELETS) for choice in REPRINTS if choice.event.kind == Kind.duo))
    out.sheet("091_reprint_steps", "id enabled unused points reward_group_id event_scenario_id hidden", steps)
    out.sheet("093_reprint_help", "id enabled no page", pages)


BONUS_PAGE = """<h1>{name}</h1>
<p>パーティに入れると、<br>獲得ポイントが増えるカードです。<br>上限を解放すると、もっと増えます。</p>
<p>パーティの合計は、+60%までです。<br>イベントパスがあれば、+90%までです。</p>
<ul class="shelf">
{rows}
</ul>"""
HIDE_UNRELEASED = """
<script>
  for (const row of document.querySelectorAll("[data-since]")) if (Date.now() < Date.parse(row.dataset.since)) row.remove();
</script>"""


def bonus_line(card, value):
    rarity, (title, name) = Rarity(int(card["rarity"])).name, card["name"].rsplit("】", 1)
    since = f' data-since="{card["start_time"]} GMT+0900"' if card["start_time"] else ""
    return f'<li{since}><i class="{rarity}">{rarity}</i><span><small>{title}】</small><br>{name}</span><b>+{value}%</b></li>'


def bonus_page(out, id, name, rows):
    cards = {int(row["id"]): row for row in out.rows(7)}
    lines = "\n".join(bonus_line(cards[row["key_id"]], row["value"]) for row in rows)
    body = BONUS_PAGE.format(name=name, rows=lines) + HIDE_UNRELEASED * ("data-since" in lines)
    out.file(f"html/eventchara/event_bonus_{id}.gen.html", page(f"{name}の特効カード", body, "events_games"))


def with_pass(value):
    """Half as much again, rounded up."""
    return (value * 3 + 1) // 2


def bonuses(out):
    """An event's two heroes lend a hand: their cards raise what it earns."""
    cards = [card for card in out.rows(7) if is_planned(card)]
    def rows(id, charas):
        return [dict(id=id, key_id=int(card["id"]), type=1, effect_type=1, value=value, pass_value=with_pass(value))
                for chara in charas for rarity, value in ((SSR, 30), (SR, 15), (R, 5))
                for card in cards if (int(card["chara_id"]), int(card["rarity"])) == (chara, rarity)]
    def forms(id, charas):  # against disasters
        return [dict(id=id, key_id=10 * (chara - 1) + form, type=2, effect_type=11, value=value, pass_value=with_pass(value))
                for chara in charas for form, value in zip(range(1, 11), 5 * (10,) + 4 * (15,) + (20,))]
    columns = "id enabled key_id type effect_type unused1 unused2 value pass_value"
    heroes = {event.id: event.heroes for event in FORMER + EVENTS if event.kind not in CAULIS}
    names = {int(row["id"]): row["name"] for row in out.rows(58)}
    for id, charas in heroes.items():
        bonus_page(out, id, names[id], rows(id, charas))
    out.sheet("057_event_bonuses", columns, (row for event in EVENTS if event.kind not in CAULIS
                                             for row in rows(event.id, event.heroes) + forms(event.id, event.heroes)))
    out.sheet("089_reprint_bonuses", columns,
              (row for choice in REPRINTS for row in rows(choice.id, choice.event.heroes) + forms(choice.id, choice.event.heroes)))


def collection(out):
    """All players collect shooting stars for most of a round. The next one begins only after its end."""
    campaign, item = 3, 15000
    totals = [(100_000, Gift.en), (500_000, Gift.powder), (1_000_000, Gift.stones), (2_000_000, Gift.draw),
              (3_500_000, Gift.growth), (5_000_000, Gift.shards), (7_500_000, Gift.draw),
              (10_000_000, Gift.many_stones), (12_000_000, Gift.ten_draws)]
    out.sheet("184_collections", "id training ground synthesis page", [dict(id=campaign, training=1, ground=0, synthesis=0,
                                                                            page="collect_stars")])
    out.numbered_sheet("185_collection_steps", "id status campaign_id total reward_group_id",
                       [dict(status=1, campaign_id=campaign, total=total, reward_group_id=group) for total, group in totals])
    out.sheet("354_collection_plans", "id enabled item_id start gathering_end end crowd",
              [dict(id=campaign, item_id=item, start=ROUND, crowd=12_500_000,
                    gathering_end=ROUND + timedelta(days=ROUND_DAYS * 8 // 10, seconds=-1),
                    end=ROUND + timedelta(days=ROUND_DAYS * 9 // 10, seconds=-1))])


def make(out):
    for part in boxes, bingo, votes, reprints, bonuses, collection:
        part(out)
