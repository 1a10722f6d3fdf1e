#include "mission/entry/disaster_stage_view.h"

#include "battle/hint_talk/hint_talk_start.h"
#include "battle/hint_talk/stage_hints.h"
#include "data/data_manager.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/mission_stage_tables.h"
#include "engine/motion/tween.h"
#include "engine/widgets/canvas_group.h"
#include "mission/entry/mission_party_edit_view.h"
#include "resources/audio_manager.h"
#include "resources/show_sprite.h"

using namespace Manager;

static const KnownComponent<DisasterStageView> known;

static void Present(Object& parent) { Instantiate<DisasterStageView>(&parent).Init(); }

// A disaster that the player has already hit needs no introduction.
static const HintTalkStart disaster(MissionStartType::yakusai, [](Object& parent) {
  const bool isKnown = Store().mission_select_info->GetSingleYakusai().IsFighting();
  isKnown ? (void)party::MiniCharaMissionPartyEditView::Open(parent) : Present(parent);
});

static const HintTalkStart rival(MissionStartType::rival, Present);

void DisasterStageView::Init() {
  const MissionStartInfo& start = Store().story_to_read->miss_info;
  const bool isDisaster = start.mission_type == MissionStartType::yakusai;
  const HomeData::MissionStagePickInfo& stage =
      isDisaster ? Store().mission_select_info->GetSingleYakusai().butai_info : *Store().mission_stage_pick_info;
  AudioManager::Instance()->StopBgm(0.7f);
  ShowSprite(*placeImage, stage.GetBGName());
  ShowSprite(*stageIcon, "mission_hint_talk_stage_icon_" +
                             (isDisaster ? std::string("yakusai") : std::to_string(int(start.mission_stage_id))));
  stageNameText->SetText(isDisaster ? Store().mission_select_info->GetSingleYakusai().name
                                    : Store().mission_stage_table->GetInfo(start.mission_stage_id).name);
  hints->Show(stage);
  StartTask(AnimationAction());
}

Task<> DisasterStageView::AnimationAction() {
  co_await FadeTo(*hintTalkWindow, 1, 0.6);
  co_await Seconds(0.6);
  stampImage->SetActive(true);
  stampImage->SetLocalScale(1.2f);
  ScaleTo(*stampImage, 1, 0.7);
  AudioManager::Instance()->PlaySe("mission_stamp_se");
  co_await Seconds(1.5);
  co_await FadeTo(*blackCurtain, 1, 0.8);
  party::MiniCharaMissionPartyEditView::Open(*object.Parent());
  Destroy(object);
}

void DisasterStageView::Describe(Description& d) {
  using T = DisasterStageView;
  d.Members<&T::hintTalkWindow, &T::placeImage, &T::stageIcon, &T::blackCurtain, &T::stageNameText, &T::hints,
            &T::stampImage>();
}
