/*
 * Puts the player's names and gendered words into story texts, and picks a background suffix by
 * the hour. SelfNameTransForm replaces the names first and passes the result to ConvertGenderWord;
 * both read the player's main_info.
 */
#include "data/player/story_texts.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "util/text.h"

namespace Util {

std::string SelfNameTransForm(std::string_view Input) {
  const auto& data = Manager::DataManager::Instance();
  std::string text(Input);
  // Before the DataManager exists, the text is returned with its placeholders.
  if (!data) return text;
  const Manager::PlayerMainInfo& player = *data->main_info;
  for (const auto& [code, tag, name] : {std::tuple("#LN#", "<SelfLastName>", &player.LastName),
                                        {"#FN#", "<SelfFirstName>", &player.FirstName},
                                        {"#NN#", "<SelfNickName>", &player.NickName}})
    for (const char* one : {code, tag}) text = Strings::Replace(text, one, EscapeTags(*name));
  return ConvertGenderWord(text);
}

// Joins the pieces first, since a placeholder such as #LN# may be spread over several of them, and
// splits the finished text again.
std::vector<std::string> SelfNameTransForm(std::span<const std::string> letters) {
  std::string text;
  for (const std::string& letter : letters) text += letter;
  return GetStringArray(SelfNameTransForm(text));
}

std::string ConvertGenderWord(std::string_view Input) {
  // Every gender_id other than man gets the woman's word.
  const bool isMan = Manager::Store().main_info->gender_id == Manager::GenderId::man;
  for (const auto& [marked, man, woman] :
       {std::tuple("<gender>私</gender>", "俺", "私"), {"<gender>姉</gender>", "兄", "姉"}})
    if (Input.contains(marked)) return Strings::Replace(Input, marked, isMan ? man : woman);
  return std::string(Input);
}

std::string_view GetBGTimeString() {
  const int hour = Manager::ServerNow().Hour();
  // 20:00 to 5:59 gives _3, 16:00 to 19:59 gives _2, and the rest of the day _1.
  return hour < 6 || hour >= 20 ? "_3" : hour >= 16 ? "_2" : "_1";
}

}  // namespace Util
