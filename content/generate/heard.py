"""What the main characters say without a text on the screen: the list of these voices, from lines/heard.csv."""
from world import SR, SSR, TWINS, first_cards, own_lines, speaker

# The sounds of those cues that aren't called voice_ID_CUE.
SOUNDS = {"start": "ikusei_start_voice_{}_2"} | {f"forging_skill_{kind}": f"voice_forging_skill_{kind}_{{}}"
                                                 for kind in ("attack", "buff", "debuff", "gauge")}
IN_RUNS = "iku_", "stamina_", "commu_", "interruption_", "rank_up_"  # the adult twins say these, too


def sounds(out, chara, cue):
    of_chara = lambda rows: (row for row in rows if int(row["chara_id"]) == chara)
    if cue == "magic":
        return [f"card_voice_{card['id']}_3_1" for card in of_chara(first_cards(out)) if int(card["rarity"]) >= SR]
    if cue == "great_success":  # of the rarest cards, in place of the usual one
        return [f"card_voice_{card['id']}_4_1" for card in of_chara(first_cards(out)) if int(card["rarity"]) == SSR]
    if cue == "awakened":
        return [f"missionchara_voice_{form['id']}" for form in of_chara(out.rows(10))]
    names = [SOUNDS.get(cue, f"voice_{{}}_{cue}").format(chara)]
    if cue == "resin_select":
        names.append(f"voice_{chara}_kunren_stage_1")
    if chara in TWINS and cue.startswith(IN_RUNS):
        names.append(f"voice_{chara}_{cue}_adult")
    return names


def make(out):
    rows = ((name, speaker(name, chara), text) for chara, says in own_lines("heard").items() for cue, text in says.items()
            for name in sounds(out, chara, cue))
    out.list("heard.voices", rows)
