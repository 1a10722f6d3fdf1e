// CreateProfileTexture: the sage's report. It lays a page out off screen, shares a picture of it and destroys itself.
//
//   Instantiate<CreateProfileTexture>().Init();
#pragma once

#include "data/sage/sage_report.h"
#include "engine/component.h"

class Camera;
class CardPortrait;

namespace SageReportProfile {

std::string GetEventNameIn13Words(std::string_view name);       // without its subtitle
std::string GetMissionCharaNameIn2Line(std::string_view name);  // its title gets a line of its own
std::vector<float> PieFills(std::span<const int> values);       // running shares of the sum; none for a sum of 0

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
  std::vector<Ref<Image>> storyPie, disasterPie;  // segments, from the last value to the first, which lies on top
  Ref<CardPortrait> cardIllust;
  Ref<Text> homeCharacterIkuTitleText, homeCharacterIkuCountText, homeCharacterMissionMostText;
  Ref<Text> affectionText, understandingText, characterCommentText;
  std::vector<Ref<Object>> affectionStarImages, understandingStarImages;
  Ref<Object> miniCharaTrans;
  Ref<Image> characterIcon;  // stands in for the mini character
};
