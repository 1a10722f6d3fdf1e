// The short words of screenplays, and what they stand for in scripts.
#pragma once

namespace Content::Screenplay {

// `word` is what a screenplay says and `name` what the script gets. No name may be empty, since
// Meaning returns an empty string for an unknown word.
struct Term {
  std::string_view word, name;
};

constexpr Term expressions[] = {{"normal", "exp_normal01"}, {"smile", "exp_smile01"},    {"laugh", "exp_smile02"},
                                {"angry", "exp_angry01"},   {"pout", "exp_angry02"},     {"trouble", "exp_trouble01"},
                                {"worry", "exp_trouble02"}, {"cry", "exp_cry01"},        {"surprise", "exp_surprise01"},
                                {"shy", "exp_shy01"},       {"serious", "exp_serious01"}};

constexpr Term motions[] = {
    {"idle", "idle_basic"},    {"pose", "idle_pose01"}, {"nod", "ac_koutei01"},       {"nod2", "ac_koutei02"},
    {"no", "ac_hitei01"},      {"no2", "ac_hitei02"},   {"shift", "ac_jushin01"},     {"shift2", "ac_jushin02"},
    {"shift3", "ac_jushin03"}, {"relax", "ac_relax01"}, {"wave", "ac_wave01"},        {"bow", "ac_bow01"},
    {"joy", "ac_joy01"},       {"think", "ac_think01"}, {"startle", "ac_surprise01"}, {"wink", "ac_wink01"}};

constexpr Term blushes[] = {{"blush", "tere_on"}, {"ears", "tere_mimi_on"}};

// The names all end in "_ec", the ending by which IsFor in stories.cpp tells effects from other
// templates.
constexpr Term headMarks[] = {
    {"ikari", "head_angry_ec"},     {"ase", "head_ase_ec"},           {"ooase", "head_ooase_ec"},
    {"bikuri", "head_bikuri_ec"},   {"kiduki", "head_kiduki_ec"},     {"kira", "head_kira_ec"},
    {"onpu", "head_onpu_ec"},       {"question", "head_question_ec"}, {"shock", "head_shock_ec"},
    {"tameiki", "head_tameiki_ec"}, {"laughter", "head_laughter_ec"}, {"heart", "head_heart_ec"}};

// The "-v" words stand for the name of the plain word with 縦 added.
constexpr Term wipes[] = {{"left", "左"},  {"right", "右"},      {"open", "中心"},
                          {"close", "外"}, {"open-v", "中心縦"}, {"close-v", "外縦"}};

// The names are numbers written as text, so Meaning gives "3" for "Relax". Case counts: "relax"
// isn't found here, though it is a word among the motions.
constexpr Term parameters[] = {{"Passion", "1"}, {"Happy", "2"}, {"Relax", "3"}, {"Cool", "4"}, {"Pride", "5"}};
constexpr Term conditions[] = {{"Normal", "1"}, {"Good", "2"}, {"VeryGood", "3"}, {"Cold", "4"}, {"Injury", "5"}};

struct Place {
  std::string_view word;
  float x;  // as a fraction of the stage's width, from the left
};
// Left and right mirror each other about 0.5: 0.27 + 0.73 and 0.18 + 0.82 are both 1. Move one and
// its partner should follow.
constexpr Place places[] = {{"far-left", 0.18}, {"left", 0.27}, {"center", 0.5}, {"right", 0.73}, {"far-right", 0.82}};

// The name that a word stands for; empty when it is not among the terms.
inline std::string Meaning(std::span<const Term> terms, std::string_view word) {
  // The whole word must match, and the first match counts, so a second entry with the same word
  // would have no effect.
  const auto found = std::ranges::find(terms, word, &Term::word);
  return std::string(found == terms.end() ? "" : found->name);
}

}  // namespace Content::Screenplay
