#include "data/april/af_util.h"

#include "data/account/title_info.h"
#include "data/april/af2025_data.h"
#include "data/data_manager.h"
#include "util/not_yet.h"

namespace AfUtil {

static std::shared_ptr<AF2025::Data> Af2025() { return Manager::DataManager::Instance()->AF2025Data; }

bool HasAF2025Data() { return Af2025() != nullptr; }

namespace {
struct Year {
  std::string_view endText;
  Manager::CommonSE endSound;
};
}  // namespace

static const Year& ThisYear() {
  using enum Manager::CommonSE;
  constexpr std::string_view general = "ミニゲームの配信は終了しました",
                             withCoins =
                                 "ミニゲームの配信は終了しました\n\n※プレイ中のデータがある場合、\n"
                                 "対戦データおよび賭けていたコインは\n削除されます";
  static constexpr Year years[] = {
      {withCoins, af2022_cancel_se},  // 2020
      {withCoins, af2022_cancel_se},
      {withCoins, af2022_cancel_se},
      {withCoins, af2023_cancel_se},
      {withCoins, af2024_cancel_se},
      {"Pellmoraはサービスを終了しました。\nご利用ありがとうございました。", enter},
      {general, af2026_enter_se},
  };
  const auto& params = Manager::DataManager::Instance()->title_info->af_params;
  const size_t year = params ? size_t(params->year - 2020) : std::size(years);
  return years[std::min(year, std::size(years) - 1)];
}

std::string_view GetEndEventWindowMainText() { return ThisYear().endText; }
Manager::CommonSE GetEndEventWindowButtonSE() { return ThisYear().endSound; }

void ResetTopOpenFlag() {
  if (const auto data = Af2025()) data->Info.IsOpenTop = false;
  NotYet("the April games of the other years");
}

}  // namespace AfUtil
