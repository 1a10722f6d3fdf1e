/*
 * Writes the recipes from which spoken lines are made. The constructor loads the timbres, the
 * readings and the faces with their times, and the other methods only look things up in these
 * maps. Speak cuts a text at its time marks, finds a mood for each part, has Spoken turn it into
 * what is heard, and lets RecipeOf write it down for each speaker.
 */
#include "tools/content/voices.h"

#include <fmt/ranges.h>

#include "core/text.h"
#include "tools/content/csv_table.h"
#include "tools/content/sheets.h"
#include "tools/content/speech/speech.h"

namespace Content {

namespace fs = std::filesystem;
using namespace std::string_literals;

namespace {

std::string MoodOf(std::string_view expression) {
  // The first row whose word occurs anywhere in the expression wins, so the order matters if two
  // fit: "smile_cry" is "happy".
  constexpr std::pair<std::string_view, const char*> moods[] = {
      {"smile", "happy"}, {"keen", "happy"}, {"wink", "happy"}, {"gentle", "happy"}, {"angry", "angry"},
      {"trouble", "sad"}, {"cry", "sad"},    {"hurt", "sad"},   {"shy", "bashful"}};
  for (const auto& [word, mood] : moods)
    if (expression.contains(word)) return mood;
  return "normal";
}

// Without tags, and with everybody's word for the player in place of the name.
std::string PlainText(std::string_view text) {
  constexpr std::string_view player = "賢者";
  const std::string named = Strings::Replace(text, "#NN#", player);
  std::string plain;
  // Each part behind a "<" begins inside a tag: "<b>やあ</b>" yields "b>やあ" and "/b>", of which only
  // "やあ" is left. A tag whose inside ends with "Name" leaves the word for the player.
  for (const std::string_view part : Strings::Split(named, "<")) {
    const size_t end = part.find('>');
    if (end != part.npos && part.substr(0, end).ends_with("Name")) plain += player;
    plain += end == part.npos ? part : part.substr(end + 1);
  }
  return Strings::Replace(plain, "\n", "");
}

// Makes "よぉ" "よー": alone, the small vowel would be a word of its own.
std::string WithLongVowels(std::string_view text) {
  constexpr std::pair<std::string_view, std::string_view> rows[] = {{"ぁ", "あかさたなはまやらわがざだばぱゃ"},
                                                                    {"ぃ", "いきしちにひみりぎじびぴ"},
                                                                    {"ぅ", "うくすつぬふむゆるぐずぶぷゅ"},
                                                                    {"ぇ", "えけせてねへめれげぜでべぺ"},
                                                                    {"ぉ", "おこそとのほもよろごぞどぼぽょ"}};
  std::string longer;
  std::string_view last;
  for (const std::string_view character : Strings::Characters(text)) {
    const auto row = std::ranges::find(rows, character, &std::pair<std::string_view, std::string_view>::first);
    // At the start last is empty, and any string contains the empty one: without the check, a "ぁ"
    // that begins the text would become "ー".
    longer += row != std::end(rows) && !last.empty() && row->second.contains(last) ? "ー" : character;
    last = character;
  }
  return longer;
}

bool HasWords(std::string_view text) {
  for (const std::string_view character : Strings::Characters(text))
    if (!std::string_view("。、…！？「」『』（）〜・　 ").contains(character)) return true;
  return false;
}

}  // namespace

Voices::Voices(const fs::path& sources) {
  const CsvTable voices = CsvTable::Read(sources / "cast/voices.csv");
  // The first cell is the speaker. The others are joined by spaces, ready to stand behind the mood
  // in a recipe.
  for (const Cells& row : voices.rows) timbres_[row[0]] = fmt::format("{}", fmt::join(row.begin() + 1, row.end(), " "));
  for (const Cells& row : CsvTable::Read(sources / "cast/readings.csv").rows) readings_[row[0]] = row[1];
  for (const size_t sheet : {52, 66, 82, 182, 266})
    for (const fs::path& file : FilesOfSheet(sources / "sheets", sheet)) {
      const CsvTable motions = CsvTable::Read(file);
      // A start that is no number counts as 0. Of two rows with the same voice and start, the
      // later one wins.
      for (const Cells& row : motions.rows)
        faces_[std::string(motions.Cell(row, "voice_name"))]
              [Strings::ToFloat(motions.Cell(row, "start_time")).value_or(0)] = motions.Cell(row, "face");
    }
}

std::string Voices::MoodAt(const std::string& name, double start) const {
  const auto voice = faces_.find(name);
  if (voice == faces_.end()) return "normal";
  // This is the first face after the moment, so the one before it is showing. With faces at 0 and
  // 2.5, a start of 1 gives the first and 2.5 the second.
  const auto next = voice->second.upper_bound(start);
  return next == voice->second.begin() ? "normal" : MoodOf(std::prev(next)->second);
}

std::string Voices::Spoken(std::string_view text) const {
  const std::string plain = PlainText(text);
  std::string spoken;
  for (std::string_view rest = plain; !rest.empty();) {
    const auto reading =
        std::ranges::find_if(readings_, [&](const auto& entry) { return rest.starts_with(entry.first); });
    // Where no reading fits, one whole character moves over, not a byte of it.
    const std::string_view character = *Strings::Characters(rest).begin();
    spoken += reading == readings_.end() ? character : reading->second;
    rest.remove_prefix(reading == readings_.end() ? character.size() : reading->first.size());
  }
  // Comes after the readings, since those are looked up by the original spelling and can
  // themselves contain a small vowel.
  spoken = WithLongVowels(spoken);
  // A question mark counts only right after the question.
  for (const char* mark : {"。", "、", "…", "！"})
    while (spoken.contains(mark + "？"s)) spoken = Strings::Replace(spoken, mark + "？"s, "？");
  return spoken;
}

std::string Voices::RecipeOf(std::string_view start, std::string_view mood, const std::string& speaker,
                             std::string_view text) const {
  struct Piece {
    // Points into timbres_, which doesn't change during the call.
    const std::string* timbre;
    std::string words;
  };
  // Speak has already turned down unknown speakers, for whom at() would throw.
  const std::string& own = timbres_.at(speaker);
  const auto puppet = timbres_.find(speaker + "_puppet");  // it says what stands in quotes
  std::vector<Piece> pieces{{&own, ""}};
  // With a puppet, each quote mark begins a new piece and is itself dropped: 「 changes to the
  // puppet's timbre and 」 back to the speaker's own. Without one, the marks stay among the words.
  for (const std::string_view character : Strings::Characters(text))
    if (puppet != timbres_.end() && (character == "「" || character == "」"))
      pieces.push_back({character == "「" ? &puppet->second : &own, ""});
    else
      pieces.back().words += character;
  // A quote at the very beginning leaves an empty piece before it, which has no words either.
  std::erase_if(pieces, [](const Piece& piece) { return !HasWords(piece.words); });
  if (pieces.empty()) pieces = {{&own, "んん。"}};  // of "……"

  std::string recipe;
  // Only the first piece carries the start; those behind it have "-" in its place.
  for (const Piece& piece : pieces)
    recipe += fmt::format("{} {} {} {}\n", recipe.empty() ? start : "-", mood, *piece.timbre, piece.words);
  return recipe;
}

OrError<Source> Voices::Speak(const std::string& name, std::string_view speakers, std::string_view text,
                              std::string_view expression) const {
  const std::vector<std::string_view> together = Strings::Split(speakers, "+");
  for (const std::string_view speaker : together)
    if (!timbres_.contains(speaker)) return std::unexpected(fmt::format("cast/voices.csv has no speaker {}", speaker));
  std::string recipe(speechHeading);
  // "[0]こんばんは。[2.5]今日は" yields "0]こんばんは。" and "2.5]今日は": what stands before "]" is the start. A
  // text without marks starts at 0.
  for (std::string_view part : Strings::Split(text, "[")) {
    const size_t end = part.find(']');
    const std::string_view start = end == part.npos ? "0" : part.substr(0, end);
    if (end != part.npos) part.remove_prefix(end + 1);
    // A given expression sets the mood of the whole text, while faces can change it from part to
    // part.
    const std::string mood =
        expression.empty() ? MoodAt(name, Strings::ToFloat(start).value_or(0)) : MoodOf(expression);
    // Of "1+2", speaker 1 gets the start and speaker 2 a "+" in its place.
    for (const std::string_view speaker : together)
      if (!part.empty())
        recipe += RecipeOf(speaker == together[0] ? start : "+", mood, std::string(speaker), Spoken(part));
  }
  // Only the heading is there if no part had any text.
  if (recipe == speechHeading) return std::unexpected("there is nothing to say");
  return Source{name, "sound", name + ".sound", recipe};
}

}  // namespace Content
