// ResultWindow: reports the game to the server, then shows its score and rank, the number of the largest jewels
// ("sticks"), the final pot, and newly earned titles.
#pragma once

#include "minigames/af2026/af2026_util.h"

class CanvasGroup;
class Text;
class Z8Window;

namespace AF2026 {

class MainGameManager;
class ResultRewardWindow;

struct ResultData {
  Manager::CharaId charaId{};
  int score = 0, stickCount = 0, skillCount = 0;
};

class ResultWindow : public Component {
 public:
  // pot: the object with the final pot, which moves into this window.
  void Open(MainGameManager& manager, const ResultData& data, Object& pot);
  void OnOneMoreButton();
  void OnChooseCharaButton();
  void OnShareButton();
  static void Describe(Description& d);

 private:
  Task<> Report(ResultData data, Ref<Object> pot);
  void SetUI(bool isHighScore);
  void PlayRankResultSE();
  std::string ShareText() const;

  Ref<MainGameManager> manager;
  Ref<Z8Window> window;
  Ref<CanvasGroup> card;
  Ref<ResultRewardWindow> resultRewardWindow;
  Ref<Object> highScoreObject, stickCountObject, potPlace;
  Ref<Text> scoreText, stickCountText;
  Ref<Image> rankImage;
  ResultData result;
  AF2026Util::RankType rankType{};
  bool isTapButton = false;
};

// Shows the earned titles one after another.
class ResultRewardWindow : public Component {
 public:
  void Init(std::vector<int> syougouIdList);
  void Close();
  static void Describe(Description& d);

 private:
  void OpenRewardWindow();

  Ref<Z8Window> window;
  Ref<Image> syougouImage;
  std::vector<int> syougouIdList;
  size_t nextShowIndex = 0;
};

}  // namespace AF2026
