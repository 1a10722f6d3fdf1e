// What the screens before a fight against a disaster share.
#pragma once

#include "data/mission/yakusai_info.h"
#include "engine/callback.h"
#include "engine/component.h"

class Image;
class StageWeather;

std::string TimeLeftText(const Manager::HomeData::YakusaiInfo& info);  // red in the last ten minutes
void TellThatTimeIsOver(Callback<> then);  // shows a dialog, and runs `then` when the player has closed it
void TellThatTimeIsOver();                 // shows the dialog, and then leads to Home
std::string_view DisasterRankName(const Manager::HomeData::YakusaiInfo& info);  // "中級"
float HpShare(const Manager::HomeData::YakusaiInfo& info);                      // the remaining HP, from 0 to 1
std::string HpText(const Manager::HomeData::YakusaiInfo& info);                 // "7,000/10,000"

// The disaster that the player has met, as a figure that stands on its stage, in its weather.
class DisasterStand : public Component {
 public:
  void Show(const Manager::HomeData::YakusaiInfo& info);
  static void Describe(Description& d);

 private:
  Task<> LoadFigure(std::string model);

  float figureScale = 16.5f;
  Ref<Image> background;
  Ref<StageWeather> weather;
  Ref<Object> stand;
};
