#include "battle/hint_talk/hint_talk_scene_controller.h"

#include "battle/hint_talk/hint_talk_start.h"
#include "data/data_manager.h"
#include "resources/scene_manager.h"
#include "util/debug.h"

using Manager::MissionStartType;

static const KnownComponent<HintTalkSceneController> knownHintTalkSceneController;

static std::map<MissionStartType, HintTalkStart::Open>& Starts() {
  // Outlives accounts: a registry.
  static std::map<MissionStartType, HintTalkStart::Open> starts;
  return starts;
}

HintTalkStart::HintTalkStart(MissionStartType type, Open open) {
  if (!Starts().emplace(type, open).second) throw std::logic_error("two features start this kind of battle");
}

HintTalkStart::Open HintTalkStart::Find(MissionStartType type) {
  const auto start = Starts().find(type);
  return start == Starts().end() ? nullptr : start->second;
}

void HintTalkSceneController::OnStart() {
  Manager::SceneManager::Instance()->FadeCurtainOut();
  if (const auto open = HintTalkStart::Find(Manager::Store().story_to_read->miss_info.mission_type))
    return open(*miniCharaScreenParent);
  Debug::LogError("no feature starts this kind of battle");
  Manager::SceneManager::Instance()->LoadScene("Home");
}

void HintTalkSceneController::Describe(Description& d) { d.Members<&HintTalkSceneController::miniCharaScreenParent>(); }
