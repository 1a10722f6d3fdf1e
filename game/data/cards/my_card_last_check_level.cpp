/*
 * Remembers seen card levels in a text file that is rewritten in full at each change. Load comes
 * first and needs the store's cards, because without a file it takes their current levels as seen.
 */
#include "data/cards/my_card_last_check_level.h"

#include "core/text.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "util/storage/files.h"
#include "util/storage/user_data.h"

namespace Manager {

// Each line of the file is one card: "ROW ID#LEVEL". A damaged line is skipped.
void MyCardLastCheckLevel::Load() {
  if (isLoaded) return;
  check_level.clear();
  const auto file = Util::LoadText(Util::GetMyCardCheckLevelPath());
  if (!file) SetAll();
  // isLoaded stays false here, so the next call reads the file again.
  if (file && file->empty()) return;
  for (const std::string_view line : Strings::Split(std::string_view(file.value_or("")), "\n")) {
    const auto parts = Strings::Split(line, "#");
    // back() is used because a line without "#" has no second part. "12#30" gives level 30 for row
    // 12, while "12" fails the size test below.
    const auto rowId = Strings::ToInt(parts[0]), level = Strings::ToInt(parts.back());
    if (parts.size() == 2 && rowId && level) check_level[*rowId] = *level;
  }
  isLoaded = true;
}

int MyCardLastCheckLevel::GetLastCheckLevel(int rowId) const {
  const int* level = check_level.Find(rowId);
  // A card without an entry counts as seen at level 1.
  return level ? *level : 1;
}

void MyCardLastCheckLevel::Save(int rowId, int level) {
  check_level[rowId] = level;
  SaveLocalFile();
}

void MyCardLastCheckLevel::SetAll() {
  for (const MyCard::Card& card : Store().my_card->GetAll()) check_level[card->row_id] = card->level;
  SaveLocalFile();
}

void MyCardLastCheckLevel::SaveLocalFile() const {
  std::string text;
  for (const auto& [rowId, level] : check_level) text += fmt::format("{}#{}\n", rowId, level);
  Util::TrySaveText(Util::GetMyCardCheckLevelPath(), text);
}

}  // namespace Manager
