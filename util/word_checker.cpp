/*
 * Checks a text that someone has entered and opens a window with the reason when it can't be
 * accepted. CheckAlertWords is the way through all of it: Objection runs the checks in turn and
 * gives the message of the first that fails, or an empty one if none does. The forbidden words
 * come from the built-in package and are kept after the first check that needs them.
 */
#include "util/word_checker.h"

#include "core/files.h"
#include "core/formats/package.h"
#include "core/text.h"
#include "resources/error_manager.h"

namespace WordChecker {

// Only half-width ones; their full-width forms are welcome.
constexpr std::string_view cantUseLetters = "()#$%&!?/.,-;:_][}{@\" \\";

static std::string ReadBuiltInText(std::string_view name) {
  const OrError<Package> other = Package::Open(Files::Read(Files::BuiltIn("Other")).value_or(""));
  if (other)
    for (const PackageEntry& entry : other->Entries())
      if (entry.name == name) return std::string(entry.data.data);
  Debug::LogErrorFormat("the application has no text {}", name);
  return "";
}

// A word a line; commas don't count.
static std::vector<std::string> ReadNGWords() {
  std::string text = Strings::Replace(ReadBuiltInText("ngword_name"), ",", "");
  // The pairs go first: replacing a lone \r before them would turn each \r\n into two line breaks
  // with an empty word between.
  text = Strings::Replace(Strings::Replace(text, "\r\n", "\n"), "\r", "\n");
  std::vector<std::string> words;
  for (const std::string_view word : Strings::Split(text, "\n")) words.emplace_back(word);
  // An empty word is contained in every text, so it would make CheckNGWords refuse them all.
  if (words.back().empty()) words.pop_back();  // it follows the last line break
  return words;
}

bool CheckCharacter(std::string_view text) { return text.find_first_of(cantUseLetters) != text.npos; }

bool CheckNGWords(std::string_view checkWords) {
  static const std::vector<std::string> words = ReadNGWords();
  const std::string text = Strings::Lower(checkWords);
  // Finds a word inside longer ones too. Only the text has been lowered here, so the list has to
  // hold its words in lower case.
  return std::ranges::any_of(words, [&](const std::string& word) { return text.contains(word); });
}

static std::string_view MessageOfEmpty(TextType type) {
  constexpr std::string_view messages[] = {"姓名を入力してください",           "姓名を入力してください",
                                           "ユーザーネームを入力してください", "ひとことを入力してください",
                                           "パーティ名を入力してください",     "パスワードを入力してください"};
  // The order of the messages has to follow the values of TextType; a value past the table gets
  // the general message.
  const auto index = size_t(type);
  return index < std::size(messages) ? messages[index] : "空欄があります";
}

static std::string_view Objection(std::string_view text, TextType type) {
  if (CheckCharacter(text)) return "入力できない文字が含まれています\n半角記号(!?-_@)などは使用できません";
  if (CheckNGWords(text)) return "適切でない言葉が含まれています";
  return text.empty() ? MessageOfEmpty(type) : "";
}

// Returns true if the text is refused. The callback goes to the window, so for an accepted text it
// is dropped without a call.
bool CheckAlertWords(std::string_view checkWords, TextType textType, std::function<void()> callback) {
  const std::string_view objection = Objection(checkWords, textType);
  if (objection.empty()) return false;
  ErrorWinInfo info = ErrorWinInfo::Error();
  info.titleText = "確認";
  info.wintext = objection;
  info.Button1Text = "OK";
  info.Button1Color = WinButtonColor::pink;
  info.func1 = std::move(callback);
  info.closeFuncNo = 1;
  Manager::ErrorManager::Instance()->InstanceWindow(info);
  return true;
}

}  // namespace WordChecker
