/*
 * Builds the list of special voices from the master table, keeping the voices that the player owns
 * or that a current shop product contains. GetVoiceDataList collects the ids on sale, joins them
 * with the player's own and sorts the result. ApplyFilter then narrows and turns a copy, so a new
 * filter or order needs no new list.
 */
#include "specialvoice/list/voice_data.h"

#include <set>

#include "core/text.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/home/special_voice_info.h"
#include "data/items/rewards.h"
#include "data/voices/special_voice_tables.h"

namespace SpecialVoicePlayer::Models {

using namespace Manager;

// A product without a start time counts as on sale here, although the shop doesn't show it.
static bool IsListed(const SpecialVoiceShopTable::Info& product, DateTime now) {
  // Both limits are exclusive, and a product without an end time stays listed.
  return (!product.start_time || *product.start_time < now) && (!product.end_time || now < *product.end_time);
}

static std::set<int> VoicesOnSale(const DataManager& store, DateTime now) {
  std::set<int> ids;
  for (const SpecialVoiceShopTable::Info& product : store.specialVoiceShopTable->GetInfos()) {
    if (!IsListed(product, now)) continue;
    // A reward group can mix several types, and an id refers to a voice only if the type says so.
    // The set absorbs voices that several products contain.
    for (const RewardInfo& reward : store.reward_group_table->GetInfo(RewardGroupId(product.reward_group_id)).info)
      if (reward.type == RewardType::special_voice) ids.insert(reward.id);
  }
  return ids;
}

std::string TruncateTextIfNecessary(std::string_view text) {
  constexpr size_t VOICE_TEXT_MAX_LENGTH = 14;
  // A text of 13 characters is returned whole; one of 14 is cut to 13 and gets the dots. The count
  // is in characters, not bytes, so no letter is split.
  if (Strings::Length(text) < VOICE_TEXT_MAX_LENGTH) return std::string(text);
  std::string shortened;
  for (size_t kept = 0; const std::string_view letter : Strings::Characters(text))
    if (++kept < VOICE_TEXT_MAX_LENGTH) shortened += letter;
  return shortened + "...";
}

std::vector<VoiceData> GetVoiceDataList(const DataManager& store, DateTime now) {
  const std::set<int> onSale = VoicesOnSale(store, now);
  const auto& owned = store.special_voice_info->specialVoiceInfoList;
  std::vector<VoiceData> voices;
  for (const SpecialVoiceTable::Info& row : store.specialVoiceTable->GetInfos()) {
    // May be the end of the list, so own is read only after isOwned has been tested.
    const auto own = std::ranges::find(owned, row.id, &HomeData::SpecialVoiceInfo::Info::specialVoiceId);
    const bool isOwned = own != owned.end();
    if (isOwned || onSale.contains(row.id))
      voices.push_back({row.id, row.character_ids, row.priority, row.name, TruncateTextIfNecessary(row.voice_text),
                        row.icon, isOwned && own->isFavorite, isOwned, row.trial_voice_file_names});
  }
  // The id decides between equal priorities, which keeps the order fixed: (5, 12) comes before (5,
  // 9), and that before (3, 40).
  std::ranges::sort(voices, std::greater(),
                    [](const VoiceData& voice) { return std::pair(voice.Priority, voice.VoiceId); });
  return voices;
}

// ---- the filter

bool FilterData::IsFiltering() const {
  return Filter::AnyChosen(IsOwned) || Filter::AnyChosen(IsFavorite) || !AllCharacters;
}

// The three conditions must all hold. For the characters it is enough that one of the voice's
// characters is chosen, either through their country or singly. A voice without characters doesn't
// pass, even with AllCharacters.
bool FilterData::Passes(const VoiceData& voice, const CharacterInfoTable& cast) const {
  const auto isChosen = [&](CharaId chara) {
    return Filter::Passes(AllCharacters, Countries, cast.GetCharaInfo(chara).kuni) ||
           Filter::Passes(false, Characters, chara);
  };
  return Filter::PassesPair(IsOwned, voice.IsVoiceOwned) && Filter::PassesPair(IsFavorite, voice.IsFavorite) &&
         std::ranges::any_of(voice.CharaIds, isChosen);
}

std::vector<VoiceData> ApplyFilter(std::vector<VoiceData> voices, const FilterData& filter,
                                   const CharacterInfoTable& cast, bool isReversed) {
  std::erase_if(voices, [&](const VoiceData& voice) { return !filter.Passes(voice, cast); });
  if (isReversed) std::ranges::reverse(voices);
  return voices;
}

}  // namespace SpecialVoicePlayer::Models
