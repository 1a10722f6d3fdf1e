/*
 * Judges text that the player has typed and, if it is refused, shows a dialog with the reason. The
 * checks run in a fixed order, symbols, forbidden words, then emptiness, and the first objection
 * found is the one shown. The forbidden words are read from a text asset again at each check, so
 * no state is kept between calls.
 */
#include "resources/word_checker.h"

#include "core/text.h"
#include "framework/windows/dialog.h"
#include "resources/resource_manager.h"

namespace WordChecker {

// Only half-width characters; their full-width forms are allowed.
constexpr std::string_view cantUseLetters = "()#$%&!?/.,-;:_][}{@\" \\";

// Reads a list with one word on each line, and ignores commas.
static std::vector<std::string> WordsIn(std::string text) {
  // The pair "\r\n" must be replaced before the single "\r", or each such line break would become
  // two and leave an empty word between them.
  for (const auto& [from, to] : {std::pair(",", ""), {"\r\n", "\n"}, {"\r", "\n"}})
    text = Strings::Replace(text, from, to);
  std::vector<std::string> words;
  for (const std::string_view word : Strings::Split(text, "\n")) words.emplace_back(word);
  // It has to go because every text contains the empty string, so CheckNGWords would refuse
  // everything.
  if (words.back().empty()) words.pop_back();  // the empty text after the last line break
  return words;
}

static std::vector<std::string> NGWords() {
  auto& resources = *Manager::ResourceManager::Instance();
  resources.LoadLocalObject("ngword_name", "Other/");
  const Asset<TextAsset> list = resources.GetObjectDirect("ngword_name");
  return WordsIn(list->text);
}

bool CheckCharacter(std::string_view text) { return text.find_first_of(cantUseLetters) != text.npos; }

bool CheckNGWords(std::string_view checkWords) {
  const std::string text = Strings::Lower(checkWords);
  return std::ranges::any_of(NGWords(), [&](const std::string& word) { return text.contains(word); });
}

static std::string_view MessageOfEmpty(TextType type) {
  constexpr std::string_view messages[] = {"姓名を入力してください",           "姓名を入力してください",
                                           "ユーザーネームを入力してください", "ひとことを入力してください",
                                           "パーティ名を入力してください",     "パスワードを入力してください"};
  const auto index = size_t(type);
  return index < std::size(messages) ? messages[index] : "空欄があります";
}

// Empty text passes the first two checks and gets its message in the last line. An empty result
// means that there is no objection.
static std::string_view Objection(std::string_view text, TextType type) {
  if (CheckCharacter(text)) return "入力できない文字が含まれています\n半角記号(!?-_@)などは使用できません";
  if (CheckNGWords(text)) return "適切でない言葉が含まれています";
  return text.empty() ? MessageOfEmpty(type) : "";
}

// For accepted text the callback is dropped without running, so the caller goes on by itself when
// this returns false.
bool CheckAlertWords(std::string_view checkWords, TextType textType, Callback<> callback) {
  const std::string_view objection = Objection(checkWords, textType);
  if (objection.empty()) return false;
  Dialog::Alert("確認", objection, std::move(callback)).OrTapBeside().Show();
  return true;
}

}  // namespace WordChecker
