// A player's profile, and their progress in the tutorials.
#pragma once

#include "core/text.h"
#include "data/player/text_limits.h"
#include "server/base/call.h"

namespace Server {

// All of it is the player's to see: ToJson gives the client's "user"/"data".
struct Profile {
  static constexpr auto savedAs = "profile";
  std::string first_name, last_name, player_name, comment;
  std::string friend_id, transfer_id;  // transfer_id: under which another device can take the player over
  int birth_month = 4, birth_day = 1;
  GenderId gender_id = GenderId::women;
  ShougouId title_id{};
  std::optional<ShougouId> title_id2;  // the second title that the player wears
  BackgroundId background_id{1};
  BgmId bgm_id = BgmId::defaultHomeBgm;
  std::optional<BackgroundId> phonograph_background_id;
  std::optional<int> phonograph_card_row_id;
  std::optional<PhonographId> phonograph_voice_id;
  bool searchable_id = true, searchable_nickname = true;
  bool purchase_birthdate_set = false;  // whether the shop knows the date of birth, which limits purchases
  bool card_auto_lock = false, card_auto_lock_new = false;
  Rarity card_auto_lock_rarity = Rarity::sr;  // cards of this rarity and above are locked
  DateTime play_start_day;
  int new_user = 0;  // 1: the other tasks are locked until the beginners' are done
  MemberList<&Profile::first_name, &Profile::last_name, &Profile::player_name, &Profile::comment, &Profile::friend_id,
             &Profile::transfer_id, &Profile::birth_month, &Profile::birth_day, &Profile::gender_id, &Profile::title_id,
             &Profile::title_id2, &Profile::background_id, &Profile::bgm_id, &Profile::phonograph_background_id,
             &Profile::phonograph_card_row_id, &Profile::phonograph_voice_id, &Profile::searchable_id,
             &Profile::searchable_nickname, &Profile::purchase_birthdate_set, &Profile::card_auto_lock,
             &Profile::card_auto_lock_new, &Profile::card_auto_lock_rarity, &Profile::play_start_day,
             &Profile::new_user>
      members;

  // Cut to the limit, since some names were saved before there was one.
  std::string NameForOthers() const { return Strings::Cut(player_name, 0, longestNickname); }

  // For 29 February this is 1 March, except in leap years.
  DateTime BirthdayIn(int year) const { return DateTime(year, birth_month, 1).AddDays(birth_day - 1); }
};
extern template const SavedState savedState<Profile>;

void RequireLine(std::string_view text, size_t longest);  // refuses longer texts and line breaks

struct Account {
  static constexpr auto savedAs = "account";
  int acceptedTerms = 0;  // the id of the terms of service; 0: none
  DateTime lastLogin;
  MemberList<&Account::acceptedTerms, &Account::lastLogin> members;
};

struct Tutorials {
  static constexpr auto savedAs = "tutorials";
  // Some steps of the tutorials below, as clients number them: afterDraw is one of `forced`, those of growth of
  // `training`; the others name their tutorial.
  static constexpr int afterDraw = 30, beforeGrowth = 30, afterGrowth = 60, finished = 100, houseFinished = 30,
                       cookingFinished = 2, afterMission = 60, afterPractice = 50;

  int forced = 0, training = 0;
  int mission = 0, forging = 0;       // the magical house is shut until one of them is over
  int house = 0, indoorTraining = 0;  // both end at houseFinished
  int cooking = 0;
  std::set<int> individual;  // the guides to single features that the player has finished (KobetsuType)
  MemberList<&Tutorials::forced, &Tutorials::training, &Tutorials::mission, &Tutorials::forging, &Tutorials::house,
             &Tutorials::indoorTraining, &Tutorials::cooking, &Tutorials::individual>
      members;

  bool IsFirstMissionDue() const { return mission < afterMission && forging < afterPractice; }
  static void Raise(int& status, int to) { status = std::max(status, to); }  // a status never falls
};
extern template const SavedState savedState<Tutorials>;

}  // namespace Server
