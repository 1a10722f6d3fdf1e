/*
 * Decides where each note of the sage's book goes and which texts it carries, from its master data
 * rows and the player's progress. Turned steps through the pages of all characters as one
 * sequence, and SlotOf gives a row its page and its label or memo pose. The text functions expect
 * at least one row, and those for shared notes at least two, since they read the second row.
 */
#include "home/menu/book/book_notes.h"

#include "core/text.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/stories/main_story_tables.h"

using namespace Manager;
using enum BookTextOpenType;

namespace SageBook {

// Pages are counted across characters from 0. From character 3, page 1, a step forward gives (3 -
// 1) * 2 + 1 + 1 = 6, which is character 4, page 0.
std::optional<Place> Turned(Place place, int direction) {
  constexpr int pagesEach = 2;
  const int number = (int(place.chara) - 1) * pagesEach + place.page + direction;
  if (number < 0 || number >= mainCharaCount * pagesEach) return std::nullopt;
  return Place{CharaId(number / pagesEach + 1), number % pagesEach};
}

// ---- slots

static std::optional<Slot> SmallMemoSlot(int order, int sharedCount) {
  constexpr MemoPose poses[] = {{{241, 109}, -4},       {{241.6f, -118.5f}, 4}, {{-253.6f, -487}, 4},
                                {{-235.1f, 219.6f}, 4}, {{250.3f, 227.4f}, -4}, {{225.1f, -467.4f}, 4}};
  constexpr int onFirstPage = 3;  // the last of these is on the first page only if there are six memos
  // With fewer than six shared notes, the third pose is skipped: order 3 gets index 2 + 1 = 3 and
  // so opens the second page. With six, it keeps index 2 on the first page.
  const int index = order - 1 + (sharedCount < 6 && order >= onFirstPage);
  if (index < 0 || index >= std::ssize(poses)) return std::nullopt;
  return Slot{.page = index < onFirstPage ? 0 : 1, .pose = poses[index]};
}

// Labels 0 to 3 of the first page hold episode notes and label 4 the main story. On the second
// page, label 0 is the fifth episode note, 1 and 2 are affection and 3 is understanding.
std::optional<Slot> SlotOf(const Row& row, bool isShared, int sharedCount) {
  switch (row.open_type) {
    case SubEpiOpen:
      if (row.order >= 1 && row.order <= 4) return Slot{0, row.order - 1};
      if (row.order == 5) return Slot{1, 0};
      break;
    case Love:
      if (row.order == 1 || row.order == 2) return Slot{1, row.order};
      break;
    case Understanding:
      if (!row.open_text.empty()) return isShared ? SmallMemoSlot(row.order, sharedCount) : Slot{1, 3};
      break;
    case MainStory:
      return Slot{0, 4};
  }
  return std::nullopt;
}

// ---- texts

static const std::string& NameOf(int chara) {
  return Store().chara_info_table->GetCharaInfo(CharaId(chara)).chara_name;
}
// In a shared note, chara_id names the owner, while each row's type_id names one character of the
// condition.
static const std::string& OwnerOf(const Note& note) { return NameOf(int(note[0].chara_id)); }
static const std::string& Member(const Note& note, size_t row) { return NameOf(note[row].type_id); }

std::string MemoText(const Note& note) {
  const int value = note[0].condition_value;
  if (note.size() == 1)
    return note[0].open_type == SubEpiOpen ? fmt::format("キャラエピを\n{}話以上読む", value) : ConditionText(note);
  const std::string &a = Member(note, 0), &b = Member(note, 1);
  if (note.size() > 2) return fmt::format("{}と{}&\n{}を{}回\n理解する", a, b, Member(note, 2), value);
  // A break goes before the count only if the two names together have length 5 or 6.
  const size_t length = Strings::Length(a + b);
  return fmt::format("{}と{}を{}{}回理解する", a, b, length == 5 || length == 6 ? "\n" : "", value);
}

std::string ConditionText(const Note& note) {
  const int value = note[0].condition_value;
  if (note.size() > 1)
    return fmt::format("{}と{}を\n{}回理解する", Member(note, 0),
                       note.size() > 2 ? Member(note, 1) + "&" + Member(note, 2) : Member(note, 1), value);
  switch (note[0].open_type) {
    case SubEpiOpen:
      return fmt::format("{}のキャラクターエピソードを\n{}話以上読む", OwnerOf(note), value);
    case Love:
      return fmt::format("料理で{}との親愛度を\n{}まで上げる", OwnerOf(note), value);
    case Understanding:
      return fmt::format("{}を{}回理解する", OwnerOf(note), value);
    case MainStory:
      return fmt::format("メインストーリーを\n{}章まで開放する", value);
  }
  return "";
}

static std::string SharedProgressText(const Note& note) {
  std::string lines;
  for (const Row& row : note) {
    const int count = Store().book_info->GetProgress(CharaId(row.type_id)).understanding_count;
    // The count is capped at the goal, so 7 of 5 reads 5/5.
    lines += fmt::format("{}{}：{}/{}回", lines.empty() ? "" : "\n", NameOf(row.type_id),
                         std::min(count, row.condition_value), row.condition_value);
  }
  return lines;
}

std::string ProgressText(const Note& note) {
  if (note.size() > 1) return SharedProgressText(note);
  const int value = note[0].condition_value;
  const BookInfo::CharaProgress progress = Store().book_info->GetProgress(note[0].chara_id);
  switch (note[0].open_type) {
    case SubEpiOpen:
      return fmt::format("{}のキャラエピ\n{}/{}話", OwnerOf(note), progress.opened_chara_epi_count, value);
    case Love:
      return fmt::format("{}の親愛度：{}/{}", OwnerOf(note), progress.affection_level, value);
    case Understanding:
      return fmt::format("{}：{}/{}回", OwnerOf(note), progress.understanding_count, value);
    case MainStory:
      // The chapter's last episode is named, or episode 1 if the list is empty. The progress is a
      // fixed 0/1.
      const auto& stories = Store().main_scenario_table->GetScenarioChapterList(MainScenarioChapterId(value));
      return fmt::format("メインストーリー{}章{}話 (0/1)", value, stories.empty() ? 1 : stories.back().num);
  }
  return "";
}

std::string SignatureOf(const Note& shared) {
  return fmt::format("{}→{}", shared.size() > 2 ? Member(shared, 1) + "・" + Member(shared, 2) : Member(shared, 1),
                     OwnerOf(shared));
}

// A note with two rows takes the paper numbered by the second row's type_id; larger notes share
// the number after the last main character.
std::string PaperOf(const Note& shared) {
  return fmt::format("book_memo-{}", shared.size() > 2 ? mainCharaCount + 1 : shared[1].type_id);
}

}  // namespace SageBook
