/*
 * Makes up rivals one form at a time, drawing evenly from the forms that fit the position, have
 * started and belong to nobody drawn before.
 */
#include "server/battle/rivals.h"

#include "data/mission/mission_character_table.h"

namespace Server {

MissionCharaId DrawForm(const Call& call, MissionCharaPosition position, std::set<CharaId>& taken) {
  std::vector<const MissionCharacterTable::Info*> possible;
  for (const auto& [id, form] : call.Master<MissionCharacterTable>().AllRows())
    if (form.start_time <= call.now && !taken.contains(form.chara_id) &&
        (position == MissionCharaPosition::leader || form.position1 == position))
      possible.push_back(&form);
  Require(!possible.empty(), "no form can take the position");
  const auto* form = possible[size_t(call.chance.Int(0, int(possible.size())))];
  // Later draws with the same set skip all forms of this character, not just this one.
  taken.insert(form->chara_id);
  return form->id;
}

}  // namespace Server
