"""The jewels of April 2026: the client's tables with what each of the 21 says, and their voices."""
from output import as_json
from world import own_lines

# In the order of the voices' types: how much each outranks others, and the face that it is said with.
CUES = dict(start=(3, 3), lv6=(2, 3), lv8=(4, 3), lv11=(6, 3), ready=(3, 1), skill=(5, 3), idle=(1, 1), rankA=(9, 1),
            rankS=(9, 3), rankSS=(9, 3))
KINDS = 11
ROLLABLE, DELETABLE = 5, 6  # up to this kind
SMALLEST, GROWTH = 17, 1.25
UPGRADE, SHAKE, REROLL, DELETE = range(1, 5)
SKILLS = {UPGRADE: dict(points=30), SHAKE: dict(points=90), REROLL: dict(points=20), DELETE: dict(points=90, value=4)}
WHOSE = {UPGRADE: (1, 4, 9, 16, 19), SHAKE: (3, 7, 10, 14, 17, 18), REROLL: (2, 8, 13, 20, 21), DELETE: (5, 6, 11, 12, 15)}
HELP = {1: [(1, True), (2, True), (3, False)], 2: [(4, True), (5, True), (8, True)], 3: [(6, False), (7, False)]}


def make(out):
    lines = own_lines("april_jewels")
    spoken = [(c, cue, f"af2026_{cue}_{c}", says[cue]) for c, says in lines.items() for cue in CUES]
    types = {cue: number for number, cue in enumerate(CUES, 1)}
    tables = dict(
        settings=dict(grace_time=5, no_move_voice_interval=12, friction=0.4, bounce=0.2, gravity_scale=0.6,
                      shake_duration=0.5, shake_magnitude=20),
        characters=[dict(id=c, skill=skill) for skill, cast in WHOSE.items() for c in cast],
        skills=[dict(type=skill) | row for skill, row in SKILLS.items()],
        jewels=[dict(type=k, score=5 * k * (k - 1), skill_point=k - 1, radius=round(SMALLEST * GROWTH ** (k - 1), 1),
                     rollable=k <= ROLLABLE, deletable=k <= DELETABLE) for k in range(1, KINDS + 1)],
        voice_priorities=[dict(type=types[cue], priority=priority) for cue, (priority, _) in CUES.items()],
        voices=[dict(character=c, type=types[cue], message=text, file=name, face=CUES[cue][1])
                for c, cue, name, text in spoken],
        help=[dict(id=which, no=page, image=f"af2026_help_{page}", forced=forced)
              for which, pages in HELP.items() for page, forced in pages])
    out.file("files/af2026_client_master_data.gen.json", as_json(tables))
    out.list("april_jewels.voices", ((name, c, text) for c, _, name, text in spoken))
