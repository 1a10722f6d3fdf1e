// CreateProfileTexture: the sage's report, a picture with the player's records. It lays the page out off screen, lets
// the player share a picture of it, and then destroys itself.
//
//   Instantiate<CreateProfileTexture>().Init();
#pragma once

#include "data/sage/sage_report.h"
#include "engine/component.h"

class Camera;
class CardPortrait;

namespace SageReportProfile {

std::string GetEventNameIn13Words(std::string_view name);       // removes the subtitle after "〜"; ignores the length
std::string GetMissionCharaNameIn2Line(std::string_view name);  // puts the title, in "【】", on its own line
// The end of each segment as a share of the whole pie; empty if the sum is 0.
std::vector<float> PieFills(std::span<const int> values);

}  // namespace SageReportProfile

class CreateProfileTexture : public Component {
 public:
  void Init();
  static void Describe(Description& d);

 private:
  using Report = Manager::SageReportInfo;

  Task<> SetReport(Report report);
  void SetUserInfo(const Report::UserInfo& info);
  void SetTraining(const Report::TrainingInfo& info);
  void SetStories(const Report::ScenarioInfo& info);
  void SetDisasters(const Report::DisasterInfo& info);
  void SetRightPageComment(const Report::HomeCharacterInfo& info);
  void SetOtherCharacterComment(int character);
  void SetMissionChara(int miniCharaId);

  Ref<Camera> profileCamera;
  Ref<Image> bg, frame1, frame2, spotIconImage, spotIllustImage;
  Ref<Text> nameText, loginDayCountText, rankText, createdTimeText, spotNameText, spotTimeText;
  Ref<Text> maxReadStoryText, mainStoryCountText, charaStoryCountText;
  Ref<Text> maxWinCntText, maxWinDisasterEventText, maxWinDisasterEventDisasterCntText;
  // The segments, from the last value to the first, which is drawn on top.
  std::vector<Ref<Image>> storyPie, disasterPie;
  Ref<CardPortrait> cardIllust;
  Ref<Text> homeCharacterIkuTitleText, homeCharacterIkuCountText, homeCharacterMissionMostText;
  Ref<Text> affectionText, understandingText, characterCommentText;
  std::vector<Ref<Object>> affectionStarImages, understandingStarImages;
  Ref<Object> miniCharaTrans;
  Ref<Image> characterIcon;  // shown instead of the mini character if that isn't available
};
