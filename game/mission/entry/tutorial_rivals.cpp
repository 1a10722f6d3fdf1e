/*
 * Builds the list of rivals for the guide and puts it into the store. The first rival already
 * there is kept, and one more is made from each row of the fixed table below, with its team filled
 * in member by member. The store must therefore hold at least one rival before the call; with an
 * empty list nothing changes.
 */
#include "mission/entry/tutorial_rivals.h"

#include "data/data_manager.h"
#include "data/mission/mission_select_info.h"

using namespace Manager;
using Rival = HomeData::MissionSelectInfo::MissionRivalInfo;

namespace {

struct TutorialRival {
  std::string_view name;
  int parameter;                // the value of all parameters of each member
  std::array<int, 10> members;  // the first one is the leader
};

constexpr TutorialRival tutorialRivals[] = {
    {"ケトラ", 100, {44, 1, 51, 61, 71, 81, 91, 111, 131, 141}},
    {"ドリン", 200, {54, 1, 44, 61, 71, 81, 91, 111, 131, 141}},
    {"スズネ", 600, {94, 1, 41, 51, 61, 71, 81, 91, 111, 141}},
    {"ベルナ", 1000, {134, 1, 41, 51, 61, 71, 81, 91, 111, 141}},
    {"ミオリ", 1600, {6, 47, 57, 67, 77, 87, 98, 118, 140, 150}},
};

// The member gets the same value for each parameter, for example 600 throughout for the third row.
// The size of commu_bonus stays as MyMiniInfo made it, since only its contents are replaced.
MyMiniInfo MemberOf(const TutorialRival& rival, int form) {
  MyMiniInfo member;
  member.row_id = 1;
  member.card_id = MissionCharaId(form);
  member.commu_bonus.assign(member.commu_bonus.size(), rival.parameter);
  member.skill_lv_max = 10;
  member.get_time = DateTime::Now();
  member.score = 10;
  member.special_bonus = 1;
  member.mission_join_count = 1;
  return member;
}

}  // namespace

void SetTutorialRivalData() {
  HomeData::MissionSelectInfo& battles = *Store().mission_select_info;
  if (battles.GetRivals().empty()) return;
  // Copied before SetEnemy replaces the list it comes from.
  std::vector<Rival> rivals{battles.GetRivals().front()};
  for (const TutorialRival& shown : tutorialRivals) {
    Rival& rival = rivals.emplace_back();
    // The number is the position in the new list: the table's first rival makes the size 2 and
    // gets 1, its last gets 5.
    rival.rival_num = int(rivals.size()) - 1;
    rival.username = shown.name;
    rival.chara_id = MissionCharaId(shown.members.front());
    rival.shougou_id = ShougouId(1);
    for (const int form : shown.members) rival.mission_characters.push_back(MemberOf(shown, form));
  }
  battles.SetEnemy(std::move(rivals));
}
