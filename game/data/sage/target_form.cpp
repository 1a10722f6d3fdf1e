/*
 * Keeps the chosen form as a plain integer setting, where 0 means no choice; Util::Save follows
 * each change, so callers need not call it.
 */
#include "data/sage/target_form.h"

#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using Manager::MissionCharaId;

MissionCharaId SageBookMissionCharacter::SelectedMissionCharaId() {
  return MissionCharaId(Util::LoadInt(Util::PPKeys::SageBookMissionChara_SELECTED, 0));
}

void SageBookMissionCharacter::SetSelectedMissionCharaId(MissionCharaId id) {
  Util::SaveInt(Util::PPKeys::SageBookMissionChara_SELECTED, int(id));
  Util::Save();
}
