/*
 * Opens the first screen for the chosen kind of battle. HintTalkStart objects enter their
 * functions in a registry by battle type, and OnStart looks up the type in the store and calls the
 * match with the parent for its screen.
 */
#include "battle/hint_talk/hint_talk_scene_controller.h"

#include "battle/hint_talk/hint_talk_start.h"
#include "core/registry.h"
#include "data/data_manager.h"
#include "resources/scene_manager.h"
#include "util/debug.h"

using Manager::MissionStartType;

static const KnownComponent<HintTalkSceneController> knownHintTalkSceneController;

static Registry<MissionStartType, HintTalkStart::Open> battleStarts("start of the battle type");

HintTalkStart::HintTalkStart(MissionStartType type, Open open) { battleStarts.Add(type, open); }
HintTalkStart::Open HintTalkStart::Find(MissionStartType type) { return battleStarts.Get(type); }

void HintTalkSceneController::OnStart() {
  Manager::SceneManager::Instance()->FadeCurtainOut();
  if (const auto open = HintTalkStart::Find(Manager::Store().story_to_read->miss_info.mission_type))
    return open(*miniCharaScreenParent);
  // Without a registered function the scene would stay empty, so the player is sent home.
  Debug::LogError("no feature starts this kind of battle");
  Manager::SceneManager::Instance()->LoadScene("Home");
}

void HintTalkSceneController::Describe(Description& d) { d.Members<&HintTalkSceneController::miniCharaScreenParent>(); }
