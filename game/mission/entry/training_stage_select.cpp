#include "mission/entry/training_stage_select.h"

#include <charconv>

#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/mission_stage_tables.h"
#include "data/stories/story_to_read_info.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "figures/filters/filter_window.h"
#include "framework/objects.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/mission_api.h"
#include "net/post_with_retry.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "util/colours.h"
#include "util/features.h"
#include "util/time_texts.h"

using namespace Manager;

static const KnownComponent<StageController> knownRow;
static const KnownComponent<TrainingStageSelectController> known;

static const HomeData::MissionSelectInfo& Battles() { return *Store().mission_select_info; }

// ---- a stage

static int HexIn(const std::string& colourCode) {  // "#e0605a"
  int hex = 0xffffff;
  if (!colourCode.empty()) std::from_chars(colourCode.data() + 1, colourCode.data() + colourCode.size(), hex, 16);
  return hex;
}

void StageController::Show(MissionStageId id, int mpCost, bool isChance) {
  const MissionStageTableP::Info& info = Store().mission_stage_table->GetInfo(id);
  stageId = id;
  object.SetName(fmt::format("Stage{}", int(id)));
  stageName->SetText(info.name);
  cost->SetText(fmt::format("消費MP {}", mpCost));
  time->SetText(info.type == MissionStageType::special ? MissionStageTableP::GetTimeText(info) : "");
  ShowSprite(*stageImage, fmt::format("mission_hint_talk_stage_icon_{}", int(info.kuni)));
  nameBack->SetColour(Util::ConvertHexColorToColor(HexIn(info.colorCode)));
  chance->SetActive(isChance);
}

Task<> StageController::Pick() {
  if (!co_await PostWithRetry(MissionStagePick(stageId))) co_return;
  Store().mission_select_info->SetEnemy({});  // those of the last stage
  Store().story_to_read = StoryToReadInfo(StoryType::MissionStory, 0, "", true,
                                          {.mission_type = MissionStartType::rival,
                                           .mission_stage_id = stageId,
                                           .returnPlace = YakusaiStartPlace::mission_select},
                                          "");
  SceneManager::Instance()->LoadScene("HintTalk");
}

void StageController::Describe(Description& d) {
  using T = StageController;
  d.Members<&T::stageName, &T::time, &T::cost, &T::stageImage, &T::nameBack, &T::chance, &T::OnStageButton>();
}

// ---- the stages

void Features::OpenMissionStages(Object& parent) {
  Instantiate<TrainingStageSelectController>(&parent).InitTrainingStageSelect();
}

void TrainingStageSelectController::InitTrainingStageSelect() {
  chanceStageTimeText->object.SetActive(false);
  tabs->Bind([this](int tab) { return tab == shownTab; }, [this](int tab) { ClickTab(tab); });
  ClickTab(0);
  Battles().GetRivalChanceStage({*this, [this](MissionStageId id) { ShowChance(id); }});
  window->Open();
}

void TrainingStageSelectController::ClickTab(int tab) {
  shownTab = tab;
  tabs->Refresh();
  DestroyChildren(*list);
  const auto stages = tab == 0 ? Battles().GetMainStages() : Battles().GetSpecialStages();
  for (const auto& [id, cost] : stages)
    Instantiate<StageController>(list.Get()).Show(id, cost, id == chanceStageId && int(id) != 0);
  none->SetActive(stages.empty());
}

void TrainingStageSelectController::ShowChance(MissionStageId id) {
  chanceStageId = id;
  ClickTab(shownTab);
  if (int(id) != 0) counting = StartTask(CalcChanceStageTime());
}

Task<> TrainingStageSelectController::CalcChanceStageTime() {
  const std::string name = Store().mission_stage_table->GetInfo(chanceStageId).name;
  chanceStageTimeText->object.SetActive(true);
  for (;; co_await Seconds(1)) {
    const TimeSpan left = Store().GetTimeDifference(Battles().RivalChanceEnds());
    if (left <= TimeSpan()) break;
    chanceStageTimeText->SetText(fmt::format("ライバルチャンス！　{} 残り {}", name, TimeText::Countdown(left)));
  }
  chanceStageTimeText->object.SetActive(false);
  chanceStageId = {};
  ClickTab(shownTab);
}

void TrainingStageSelectController::Close() { CloseAndDestroy(*window, object); }

void TrainingStageSelectController::Describe(Description& d) {
  using T = TrainingStageSelectController;
  d.Members<&T::window, &T::tabs, &T::list, &T::none, &T::chanceStageTimeText, &T::Close>();
}
