#include "gacha/show/show_plan.h"

#include "core/text.h"
#include "core/weighted_pick.h"
#include "util/debug.h"

using Manager::Rarity;

namespace GachaShow {

using Weights = std::array<float, 3>;  // one weight for each value of an enumeration

constexpr Weights promotionPerDict{3, 1, 96};
constexpr Weights onlyWhite{100, 0, 0}, upToGold{40, 60, 0}, forOneSsr{5, 40, 55}, forSeveralSsrs{0, 5, 95};

template <class T>
static T DetermineFromDict(const Weights& weights, Random& chance) {
  const std::optional<size_t> index = PickByWeight(weights, chance);
  if (!index) Debug::LogError("抽選ができませんでした");
  return T(index.value_or(0));
}

Plan PlanShow(std::span<const Rarity> cards, bool mayPromote, Random& chance) {
  Plan plan;
  for (const Rarity rarity : cards)
    plan.promotions.push_back(mayPromote && rarity == Rarity::ssr
                                  ? DetermineFromDict<Promotion>(promotionPerDict, chance)
                                  : Promotion::Normal);

  // The board's colour must not reveal an SSR that first appears with a lower rarity.
  const auto ssrCount = std::ranges::count(cards, Rarity::ssr);
  Weights boards = std::ranges::count(cards, Rarity::sr) > 0 ? upToGold : onlyWhite;
  if (std::ranges::count(plan.promotions, Promotion::TapSSR) > 0) {
    boards = onlyWhite;
  } else if (std::ranges::count(plan.promotions, Promotion::SRtoSSR) > 0) {
    boards = upToGold;
  } else if (ssrCount > 0) {
    plan.isNight = ssrCount > 1;
    boards = plan.isNight ? forSeveralSsrs : forOneSsr;
  }
  plan.board = DetermineFromDict<Board>(boards, chance);
  return plan;
}

// ---- the voice line

static std::vector<std::string_view> LettersOf(std::string_view text) {
  std::vector<std::string_view> letters;
  for (const std::string_view letter : Strings::Characters(text)) letters.push_back(letter);
  return letters;
}

static std::string Upright(std::span<const std::string_view> letters) {
  constexpr std::pair<std::string_view, std::string_view> turned[] = {
      {"ー", "｜"}, {"、", "︑"}, {"。", "︒"}, {"…", "︙"}};
  std::string column;
  for (const std::string_view letter : letters) {
    const auto form = std::ranges::find(turned, letter, [](const auto& pair) { return pair.first; });
    column.append(column.empty() ? "" : "\n").append(form == std::end(turned) ? letter : form->second);
  }
  return column;
}

// Returns by how many letters the second column starts lower than the first.
static int Indent(int first, int second) {
  if (first > second) return second >= 17 ? 0 : first - second;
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
