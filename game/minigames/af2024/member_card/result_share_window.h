// The player's member card: their coins, the number of games won and lost, and a comment by their last opponent. The
// player can share a picture of it.
#pragma once

#include "data/april/af2024_data.h"
#include "engine/asset.h"
#include "engine/object.h"

class CanvasGroup;
class Image;
class Sprite;
class Text;
class Z8Button;
class Z8Window;

namespace Af2024 {

class Af2024ResultShareWindow : public Component {
 public:
  enum class FromType { AFTop, GamePlayResult };

  void Open(const MemberCardInfo& info, FromType shareWindowFromType);
  void Close();
  void OnGameTopButton();  // closes the window on the top screen, and leaves the game on the card table
  void OnShareButton();
  static void Describe(Description& d);

 private:
  void SetCardContents();
  void SetLatestResult();
  std::string GetShareText() const;

  Ref<Z8Window> window;
  Ref<CanvasGroup> screenShotCanvas;
  Ref<Z8Button> shareButton;
  Ref<Image> binderBackImage, plateImage, charaIconImage;
  std::vector<Asset<Sprite>> plateSprites;      // by rank
  std::vector<Asset<Sprite>> charaIconSprites;  // by character
  Ref<Object> rank3BgEffect, charaCommentObj;
  Ref<Text> rankText, playerNameText, totalCoinNumText, resultWinNumText, resultLoseNumText, resultDrawNumText;
  Ref<Text> latestCharaText, latestGetCoinText, charaCommentText;
  std::vector<Ref<Text>> cardTexts;             // all texts on the card
  std::vector<Ref<Object>> latestResultImages;  // for a win, a loss and a draw

  Ref<Text> gameTopText;  // the label of the button

  std::optional<MemberCardInfo> memberCardInfo;
  FromType fromType{};
};

std::string GetEarnCoinText(int count);  // "＋1,200"

}  // namespace Af2024
