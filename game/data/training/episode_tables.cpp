/*
 * Selects training episodes by type, either for one character or for the sage wizard, whose
 * episodes are found through a training spot instead of a character id.
 */
#include "data/training/episode_tables.h"

#include "core/contains.h"
#include "data/data_manager.h"
#include "data/training/resin_tables.h"
#include "util/names.h"

namespace Manager::IkuseiData {

using Ikusei::EpisodeType;

// The id is ignored if isSageWizard is set. The list is a copy, so erasing from it leaves the
// table as it is.
std::vector<IkuEpiTable::Info> IkuEpiTable::GetInfoListByType(CharaId id, EpisodeType epiType,
                                                              bool isSageWizard) const {
  auto list = isSageWizard ? GetSageWizardInfoList() : GetInfoList(id);
  std::erase_if(list, [epiType](const Info& info) { return info.type != epiType; });
  return list;
}

std::vector<IkuEpiTable::Info> IkuEpiTable::GetSageWizardInfoList() const {
  const ResinTable::Info& spot = Store().resin_table->GetInfo(Util::MagicalHouseResinId);
  const std::vector<IkuEpiId> mainEpisodes = spot.resin_main_epi();
  return Where([&](const Info& info) {
    const bool isNobodys = info.chara_id == CharaId{} && info.event_id == EventId::none;
    // The comparison relies on the order of EpisodeType: CharaMain and the types after it pass.
    return isNobodys && info.type >= EpisodeType::CharaMain &&
           (Contains(mainEpisodes, info.id) || Contains(spot.resin_sub_epi, info.id));
  });
}

// Builds the whole list anew on each call, so callers with many ids do better to fetch the list
// once.
bool IkuEpiTable::IsSageWizardIkuEpiId(IkuEpiId id) const {
  return std::ranges::count(GetSageWizardInfoList(), id, &Info::id) > 0;
}

}  // namespace Manager::IkuseiData
