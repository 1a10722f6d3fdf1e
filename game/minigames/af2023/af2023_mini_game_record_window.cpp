/*
 * Fills one row for each of the three stages from the stored best times, grades them with the
 * result table and then opens the window.
 */
#include "minigames/af2023/af2023_mini_game_record_window.h"

#include "data/april/af2023_user_info.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "minigames/af2023/af2023_mini_game_util.h"

namespace Aprilfool2023 {

void Af2023MiniGameRecordWindow::Open() {
  const Manager::DataManager& data = Manager::Store();
  const Manager::Af2023UserInfo& best = *data.af2023_user_info;
  // The order matters: entry i belongs to stage i + 1 and to row i of both text lists, which need
  // at least three entries.
  const int times[] = {best.BestRecordLevel1, best.BestRecordLevel2, best.BestRecordLevel3};
  for (int i = 0; i < int(std::size(times)); ++i) {
    const Grade grade = data.af2023_result_table->GetStageRankInfo(Stage(i + 1), times[i]).Grade;
    // A time without a grade is shown as dashes, with an empty grade text beside it.
    recordTimes[i]->SetText(grade == Grade::None ? "--:--:--" : Af2023MiniGameUtil::TimeText(times[i]));
    rankTexts[i]->SetText(Af2023MiniGameUtil::GradeText(grade));
  }
  window->Open();
}

// The controller creates a new window each time, so this one is destroyed when it closes.
void Af2023MiniGameRecordWindow::Close() { CloseAndDestroy(*window, object); }

void Af2023MiniGameRecordWindow::Describe(Description& d) {
  using T = Af2023MiniGameRecordWindow;
  d.Members<&T::window, &T::recordTimes, &T::rankTexts, &T::Close>();
}

}  // namespace Aprilfool2023
