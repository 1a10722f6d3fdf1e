// The screens of the fifth anniversary's show: a normal day with one country, the final day with a journey through all
// of them, and the rewards at the end of both.
#pragma once

#include "engine/cancel.h"
#include "engine/component.h"
#include "events/anniversary/fifth/anniv_5th_model.h"

class Animator;
class Image;
class Text;
class Z8Button;
class Z8MiniKyara;

namespace Anniv5thLoginBonus {

class Anniv5thLoginBonusRewardView : public Component {
 public:
  void Initialize();
  Task<> OpenRewardView(LoginBonusType type);  // ends when the player taps
  static void Describe(Description& d);

 private:
  void InsRewardIcons();

  Ref<Z8Button> curtainButton;
  std::vector<Ref<Object>> rewardRects;     // the places for icons: two in the second row, then three in the first
  std::vector<Ref<Object>> rewardParents;   // the rows
  std::vector<Ref<Object>> logoObject;      // for normal days, and for the final day
  std::vector<Ref<Object>> rewardRectList;  // the icons of the day's rewards
  Ref<Text> rewardText, remainingDateText;
};

class Anniv5thLoginBonusBaseView : public Component {
 public:
  Task<> Play();  // ends when the player has tapped the rewards
  static void Describe(Description& d);

 protected:
  using Characters = std::vector<Ref<Z8MiniKyara>>;

  virtual Task<> Prepare() = 0;      // sets up everything that is visible before the first tap
  virtual Task<> OnTapScreen() = 0;  // plays everything between the first tap and the rewards
  virtual Task<> ShowRewards() = 0;

  void PlayBgm() const;  // plays the music that belongs to the day on which the show was opened
  void InsMiniChara(KuniType country, Object& parent);
  // Adds a musical note, or a firework, in the country's colour.
  Object& AddNote(KuniType country, Vec2 position);
  static Object& AddFirework(KuniType country, Object& parent, Vec2 position);

  Ref<Anniv5thLoginBonusRewardView> rewardView;
  Ref<Text> dateText;
  Ref<Object> dateObject, commonUi, animeParent;
  Ref<Z8Button> tapScreenButton;
  Ref<Image> background;
  std::map<KuniType, Characters> miniCharaList;

 private:
  std::string bgmName;
};

class Anniv5thLoginBonusNormalView : public Anniv5thLoginBonusBaseView {
 public:
  static void Describe(Description& d);

 private:
  Task<> Prepare() override;
  Task<> OnTapScreen() override;
  Task<> ShowRewards() override;
  Task<> PlayBookOpenAnimation();
  Task<> PlayNoteAnimation();
  Task<> PlayFireworkAnimation();
  Task<> PlayMiniCharaAnimation();

  Ref<Image> whiteOutImage;
  Ref<Animator> book;
  Ref<Object> miniCharaParent, curtainObject, charaKiraEffect;
};

class Anniv5thLoginBonusFinalDayView : public Anniv5thLoginBonusBaseView {
 public:
  static void Describe(Description& d);

 private:
  Task<> Prepare() override;
  Task<> OnTapScreen() override;
  Task<> ShowRewards() override;
  Task<> PlayNoteAnimation();
  Task<> MoveNoteAnimation();
  Task<> PlayFireworkAnimation();
  Task<> PlayBackgroundAndCharacter();
  Task<> MoveToMoon();
  Task<> PlayRandomFireworks();
  Task<> PlayFireworksOnAndOn();
  void PlayMiniCharaWinAnimationAndPlayVoice(KuniType country);

  Ref<Object> journey;                        // contains the scenery that moves past the screen
  std::vector<Ref<Object>> miniCharaParents;  // one for each country, with its characters
  std::vector<Ref<Image>> places;
  Ref<Object> fireworkParent, flowerPiece;
  std::vector<Ref<Object>> notes, fireworkList;
};

}  // namespace Anniv5thLoginBonus
