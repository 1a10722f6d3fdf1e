/*
 * Turns a spoken line into vertical columns. The text is cut at "#", each part is split into
 * letters, and signs with a vertical form are replaced by it. The second column is then lowered by
 * a number of letters that depends on both lengths, and the height reaches down to whichever
 * column ends lower.
 */
#include "gacha/show/voice_line_layout.h"

#include "core/text.h"

namespace GachaShow {

static std::vector<std::string_view> LettersOf(std::string_view text) {
  std::vector<std::string_view> letters;
  for (const std::string_view letter : Strings::Characters(text)) letters.push_back(letter);
  return letters;
}

static std::string Upright(std::span<const std::string_view> letters) {
  constexpr std::pair<std::string_view, std::string_view> turned[] = {
      {"ー", "｜"}, {"―", "｜"},  {"〜", "︴"}, {"～", "︴"}, {"、", "︑"}, {"。", "︒"}, {"…", "︙"},
      {"「", "﹁"}, {"」", "﹂"}, {"『", "﹃"}, {"』", "﹄"}, {"（", "︵"}, {"）", "︶"}};
  std::string column;
  for (const std::string_view letter : letters) {
    const auto form = std::ranges::find(turned, letter, [](const auto& pair) { return pair.first; });
    column.append(column.empty() ? "" : "\n").append(form == std::end(turned) ? letter : form->second);
  }
  return column;
}

// Returns by how many letters the second column starts lower than the first.
static int Indent(int first, int second) {
  // With 10 and 6 letters, the result is 4, so both columns end on the same row.
  if (first > second) return second >= 17 ? 0 : first - second;
  // With 5 and 8 letters, the result is 4: the second column starts beside the last letter of the
  // first, and the height becomes (4 + 8) * 36 = 432.
  return second >= 14 ? 0 : first - 1;
}

VoiceLine LayOutVoiceLine(std::string_view text) {
  constexpr Vec2 singleGachaTextPos{0, 102}, gachaTextPos{50, 102}, defaultGachaText2Pos{-71, 102};
  constexpr float letterHeight = 36;
  const std::vector<std::string_view> parts = Strings::Split(text, "#");
  if (parts.size() < 2)
    return {{Upright(LettersOf(text))}, {singleGachaTextPos}, letterHeight * float(LettersOf(text).size())};
  const auto first = LettersOf(parts[0]), second = LettersOf(parts[1]);
  const float drop = letterHeight * float(Indent(int(first.size()), int(second.size())));
  const float height = std::max(letterHeight * float(first.size()), drop + letterHeight * float(second.size()));
  return {{Upright(first), Upright(second)}, {gachaTextPos, defaultGachaText2Pos - Vec2{0, drop}}, height};
}

}  // namespace GachaShow
