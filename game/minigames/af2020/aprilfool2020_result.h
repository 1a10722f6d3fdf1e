// The result screen of 2020's April game.
#pragma once

#include "engine/answer.h"
#include "engine/asset.h"
#include "engine/object.h"
#include "minigames/af2020/catch_field.h"
#include "minigames/common/chara_picker.h"
#include "util/ids.h"

class CanvasGroup;
class Image;
class Sprite;
class Text;

namespace Aprilfool2020 {

// The values start at 1: they select the message as they are, but a stamp only after 1 is
// subtracted.
enum class Result : int32_t { Low = 1, Middle, High };
Result ResultOf(int totalScore);

class Aprilfool2020Result : public Component {
 public:
  // Returns true if the player wants to play again.
  Task<bool> Show(Manager::CharaId id, Ref<CharaPicker> figures, Score score);

  // Either button ends the wait in Show. False makes the manager leave the game, and true takes
  // the player back to its title.
  void PushTitleButton() { choice.Give(false); }
  void PushContinueButton() { choice.Give(true); }
  void PushTweetButton();
  void OnClickMiniChara();

  static void Describe(Description& d);

 private:
  void Fill(Manager::CharaId id, const Score& score);
  Task<> Report(Manager::CharaId id, int total);
  Task<> React();

  Ref<CanvasGroup> canvasGroup;
  Ref<Object> miniCharaParent, HighScoreImage;
  Ref<Image> StampImage;
  std::vector<Asset<Sprite>> stamps;            // by result
  std::vector<Ref<Text>> CountText, ScoreText;  // by kind
  Ref<Text> TotalScoreText, CharaText;

  // Borrowed from the picker in Show, which must run before OnClickMiniChara can use it.
  FigureRef figure;
  Result resultIndex{};
  // Kept by Fill for the text that PushTweetButton shares.
  int total = 0;
  Answer<bool> choice;
};

}  // namespace Aprilfool2020
