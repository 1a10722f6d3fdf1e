/*
 * Builds orders for awakened characters and posts them as cheats. One path confirms the typed id,
 * reads the form into a single order and repeats it for the typed count. The other lets a pick
 * function choose from the released ids and orders each with default values. Both wait for the
 * master data, which the name lookups and the list of released ids need.
 */
#include "boot/debug/menu/mini_chara_cheat.h"

#include "core/random.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "engine/widgets/input_field.h"
#include "engine/widgets/toggle.h"

using namespace Manager;
using Title::ActionCheckedMstData;

namespace Z8 {

static const KnownComponent<debug_MiniCharaCheet> knownDebug_MiniCharaCheet;

static const MissionCharacterTable& Forms() { return *Store().mission_character_table; }
// GetInfos takes a list of ids, so the single one is wrapped in an array; front() needs an entry
// back for it.
static std::string FormName(int id) { return Forms().GetInfos(std::array{MissionCharaId(id)}).front().name; }
static std::string CharacteristicName(int id) {
  return Store().characteristic_table->GetInfo(CharacteristicId(id)).name;
}

// ---- the form

void debug_MiniCharaCheet::ClearMiniCharaInfo() {
  // Goes through all input fields below the window, so a new field is emptied without being listed
  // here. Toggles and labels have to be reset one by one.
  for (InputField* input : object.GetAllInChildren<InputField>()) input->SetText("");
  for (const auto& position : mini_chara_position_check) position->SetChecked(false);
  mini_name_text->SetText("");
  characteristic_result->SetText("");
  add_mini_chara_result_text->SetText(emptyResult);
}

void debug_MiniCharaCheet::EditMiniCheat(std::string text) { ReflectionToIDName(*mini_name_text, text, FormName); }

void debug_MiniCharaCheet::EditCharacteristicCheat(std::string text) {
  // Empty text needs no names, so it clears the label without waiting for the master data.
  if (text.empty()) return characteristic_result->SetText("");
  ActionCheckedMstData({*this, [this] { ShowCharacteristics(); }});
}

// Marks ids without a name instead of hiding them: if 3 is unknown and 5 is called A, the input
// "3,x,5" shows "3?,A,".
void debug_MiniCharaCheet::ShowCharacteristics() {
  std::string names;
  for (const int id : SplitCharacteristicInputText(false)) {
    const std::string name = CharacteristicName(id);
    names += (name.empty() ? fmt::format("{}?", id) : name) + ",";
  }
  characteristic_result->SetText(names);
}

std::vector<int> debug_MiniCharaCheet::SplitCharacteristicInputText(bool removeNotExistId) const {
  std::vector<int> ids;
  for (const std::string_view piece : Strings::Split(characteristic_input->GetText(), ",")) {
    // A piece that isn't a number becomes 0 and is dropped, as is a typed 0: "12,x,7" gives 12 and
    // 7.
    const int id = Strings::ToInt(piece).value_or(0);
    if (id != 0 && !(removeNotExistId && CharacteristicName(id).empty())) ids.push_back(id);
  }
  return ids;
}

API::MissionCharOrder debug_MiniCharaCheet::TypedOrder(int id) const {
  API::MissionCharOrder order{
      .id = id, .characteristics = SplitCharacteristicInputText(true), .score = NumberIn(*score_input).value_or(0)};
  for (const auto& input : param_input)
    if (const auto value = NumberIn(*input)) order.params.push_back(*value);
  // The params count only as a full set of five. Blank fields were skipped above, so with four
  // typed, the values after the gap would stand one place too early; the list is emptied instead.
  if (order.params.size() < param_input.size()) order.params.clear();
  // A blank level is written as 0 rather than skipped, so that the others keep their places.
  for (size_t i = 0; i < skill_lv_input.size(); ++i) order.skillLevels[i] = NumberIn(*skill_lv_input[i]).value_or(0);
  for (const auto& position : mini_chara_position_check) order.positions.push_back(position->IsChecked());
  // With no box ticked the list is sent empty; with only the second ticked it is false, true,
  // false.
  if (std::ranges::count(order.positions, true) == 0) order.positions.clear();
  return order;
}

// ---- adding

void debug_MiniCharaCheet::OnMiniCharaSelectAddButton() {
  const int id = NumberIn(*mini_chara_cheat).value_or(0), count = NumberIn(*mini_chara_cheat_count).value_or(1);
  // An empty count field has become 1. The range is tested before the cast to size_t below, which
  // would turn a negative count into a huge one.
  if (count < 1 || count > API::mostCharacterOrders)
    return add_mini_chara_result_text->SetText("追加失敗：追加数が範囲外です");
  // TypedOrder has to run in here because it looks up the characteristics' names. It reads the
  // rest of the form at that moment, while the id and the count are those of the click.
  CheckIDAndPost(id, *add_mini_chara_result_text, FormName, [=, this](const std::string& name) {
    return Cheat{API::debug_AddMissionCharAPI(std::vector(size_t(count), TypedOrder(id))),
                 fmt::format("キャラ:{}(id:{})の覚醒キャラを{}体追加", name, id, count)};
  });
}

void debug_MiniCharaCheet::ClickCheatMiniCharaButton() {
  AddEnabled("ランダムの覚醒キャラを10体追加", [](std::vector<int> ids) {
    // Without released characters the list stays empty and nothing is drawn from an empty range.
    // Otherwise there are ten separate draws, so an id can come up more than once.
    std::vector<int> drawn(ids.empty() ? 0 : 10);
    for (int& id : drawn) id = ids[size_t(Random::Shared().Int(0, int(ids.size())))];
    return drawn;
  });
}

void debug_MiniCharaCheet::ClickCheatMiniCharaAllButton() {
  AddEnabled("すべての覚醒キャラ追加", [](std::vector<int> ids) { return ids; });
}

// `pick` is a plain function pointer, so a lambda passed here can't capture anything.
void debug_MiniCharaCheet::AddEnabled(std::string lead, std::vector<int> (*pick)(std::vector<int> enabledIds)) {
  add_mini_chara_result_text->SetText(pendingResult);
  ActionCheckedMstData({*this, [=, this] {
                          std::vector<API::MissionCharOrder> orders;
                          for (const int id : pick(Forms().GetEnableMissionCharaIds())) orders.push_back({.id = id});
                          Post(*add_mini_chara_result_text, {API::debug_AddMissionCharAPI(orders), lead});
                        }});
}

void debug_MiniCharaCheet::Describe(Description& d) {
  using T = debug_MiniCharaCheet;
  DebugWindow::Describe(d);
  d.Members<&T::mini_chara_cheat, &T::mini_chara_cheat_count, &T::characteristic_input, &T::score_input,
            &T::param_input, &T::skill_lv_input, &T::mini_chara_position_check, &T::mini_name_text,
            &T::characteristic_result, &T::add_mini_chara_result_text>();
  d.Members<&T::ClearMiniCharaInfo, &T::EditMiniCheat, &T::EditCharacteristicCheat, &T::ClickCheatMiniCharaButton,
            &T::ClickCheatMiniCharaAllButton, &T::OnMiniCharaSelectAddButton>();
}

}  // namespace Z8
