/*
 * Turns a stage's environment into short texts, whether it is settled or still to be drawn.
 * Candidates::Of gathers the possible ids, from the environment itself or from the lottery tables,
 * and the text functions only look at how many there are. One id gives the value itself, several
 * give icons or names, and too many give a question mark.
 */
#include "forging/header/environment_texts.h"

#include "battle/stage_names.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "data/forging/forging_tables.h"
#include "data/forging/limited_lottery.h"

namespace Forging {

using namespace Manager;

// ---- candidates

Candidates Candidates::Of(const Environment& environment) {
  return {{environment.country_id},
          {environment.weather_id},
          {environment.place_id},
          {environment.positive_param_id},
          {environment.negative_param_id}};
}

Candidates Candidates::Of(const ForgingLimitedStageTable::Info& stage) {
  using Type = ForgingParamGroupTable::ParamType;
  const DataManager& store = Store();
  const auto environments =
      store.forgingLimitedEnvironmentLotteryGroupTable->GetEnvironmentLotterys(stage.EnvironmentGroupId);
  // Positive and negative parameters come from the same possible groups and differ only in the
  // type asked for.
  const auto groups = store.forgingLimitedParamLotteryGroupTable->GetPossibleParamGroupIds(stage.ParamLotteryGroupId);
  const auto paramsOf = [&](Type type) { return store.forging_param_group_table->GetLotteryParamIds(groups, type); };
  return {environments.CountryLotteryIds, environments.WeatherLotteryIds, environments.PlaceLotteryIds,
          paramsOf(Type::Positive), paramsOf(Type::Negative)};
}

Candidates Candidates::Of(const Stage& stage) {
  if (stage.environment.IsDrawn()) return Of(stage.environment);
  // Only limited stages are looked up here, so a stage that isn't drawn needs a campaign_id and id
  // from that table.
  return Of(Store().forgingLimitedStageTable->GetStageInfo(stage.campaign_id, stage.id));
}

bool Candidates::HasOneOfEach() const {
  return std::ranges::all_of(std::array{&countries, &weathers, &places, &positiveParams, &negativeParams},
                             [](const std::vector<int>* ids) { return ids->size() <= 1; });
}

// ---- texts

namespace {

constexpr std::string_view unknown = "？", separator = " / ";

// With most at 4, three ids give three icons with separators between them and five give the
// question mark. No ids give an empty text.
template <class IconOf>
std::string IconsOf(const std::vector<int>& ids, size_t most, IconOf iconOf) {
  if (ids.size() > most) return std::string(unknown);
  std::string text;
  for (const int id : ids) text += (text.empty() ? "" : std::string(separator)) + iconOf(id);
  return text;
}

int LengthOf(const std::string& text) { return int(Strings::Length(Strings::Replace(text, " ", ""))); }

}  // namespace

std::string CountryText(const std::vector<int>& ids) {
  if (ids.size() == 1)
    return fmt::format("{} {}", IconOfCountry(ids[0]), DataManager::GetCountryName(KuniType(ids[0])));
  return IconsOf(ids, 4, IconOfCountry);
}

std::string WeatherText(const std::vector<int>& ids) {
  if (ids.size() == 1) return fmt::format("{} {}", IconOfWeather(ids[0]), NameOfWeather(ids[0]));
  return IconsOf(ids, 5, IconOfWeather);
}

std::string PlaceText(const std::vector<int>& ids) {
  constexpr size_t most = 4;
  constexpr int lineLength = 11;  // doesn't count spaces
  if (ids.size() > most) return std::string(unknown);
  std::string first, second;
  const auto joined = [](const std::string& line, std::string_view name) {
    return fmt::format("{}{}{}", line, line.empty() ? "" : separator, name);
  };
  for (const int id : ids) {
    const std::string_view name = NameOfPlace(id);
    // The length includes the separator's slash: two names of 5 make 5 + 1 + 5 = 11 and share the
    // first line. Once the second line has begun, later names go there too, even short ones, which
    // keeps the order of the ids. The second line has no limit.
    const bool fits = second.empty() && LengthOf(joined(first, name)) <= lineLength;
    std::string& line = fits ? first : second;
    line = joined(line, name);
  }
  return second.empty() ? first : first + "\n" + second;
}

std::string ParamText(const std::vector<int>& ids) {
  // Counts entries, not different values, so the same id twice still gives the question mark.
  return ids.size() == 1 ? fmt::format("<sprite name=\"mark_param_{}\">", ids[0]) : std::string(unknown);
}

}  // namespace Forging
