// The words of stories that depend on the player, and the pictures that depend on the time of day.
#pragma once

#include <span>

namespace Util {

// Replaces #NN#, #LN# and #FN# by the player's nickname, last name and first name, and chooses the words that depend on
// their gender. Tags in a name have no effect.
std::string SelfNameTransForm(std::string_view Input);
std::vector<std::string> SelfNameTransForm(std::span<const std::string> letters);  // for the result of GetStringArray
// Replaces a word in <gender> tags by the one for the player's gender.
std::string ConvertGenderWord(std::string_view Input);
std::string_view GetBGTimeString();  // the suffix of backgrounds' names for the time of day, by the server's clock

}  // namespace Util
