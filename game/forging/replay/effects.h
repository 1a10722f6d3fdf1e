// What a replay shows besides its fighters: the place, numbers, flying hits, cut-ins and banners.
#pragma once

#include "core/geometry.h"
#include "data/forging/stage.h"
#include "engine/component.h"
#include "util/ids.h"

class Animator;
class CanvasGroup;
class Image;
class LetterAnimator;
class MiniCharaSkillCutInRenderer;
class RawImage;
class StageWeather;
class Text;

namespace Forging {

enum class Side : int32_t;

class ForgingBattleBackground : public Component {
 public:
  static std::string PictureOf(MissionCharaPosition position);
  void Show(MissionCharaPosition position, int weatherId);  // the position's picture must be loaded
  void ShakeGround(Side side);

  static void Describe(Description& d);

 private:
  Ref<Image> picture;
  Ref<StageWeather> weather;
  std::vector<Ref<Object>> grounds;  // indexed by side
  std::vector<Vec2> groundPlaces;    // where the grounds lie while they don't shake
};

// The damage of a hit. Its digits hop in one after another, the first a little larger, stay and fade. A newer number
// replaces the one that is shown.
class ForgingBattleDamageText : public Component {
 public:
  void Display(int number);
  void Hide();
  static void Describe(Description& d);

 private:
  Task<> Play(std::string text);

  Ref<Text> label;
  Ref<LetterAnimator> letters;
  Ref<CanvasGroup> icon;  // may be absent
  Work playing;
};

// A splash where the hit falls, then a light that flies to the gauge. It destroys itself.
class ForgingBattleDamageEffect : public Component {
 public:
  // Ends when the light has arrived. `target` is called after the splash. Both positions are in `parent`.
  static Task<> Fly(Ref<Object> parent, Vec2 from, std::function<Vec2()> target);
  static void Describe(Description& d);

 private:
  Ref<Object> splash, light;
};

// A band opens across the screen; in it a fighter performs, and the skill's name sweeps past.
class SkillCutIn : public Component {
 public:
  enum class Kind { Leader, Member };

  Task<> Play(Manager::MissionCharaId form, std::string skillName, Kind kind);  // ends when it has closed
  void Hide();
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  void Resize(float height);
  void CrossStripes();  // moves the stripes in opposite directions

  Ref<Object> band, leaderMark, nameGroup;
  std::vector<Ref<Image>> stripes;  // only of a member's cut-in; in the country's colour
  Ref<RawImage> film;
  Ref<Text> skillNameText;
  float openHeight = 400;
  Ref<MiniCharaSkillCutInRenderer> renderer;
};

// The words at a position's beginning and end.
class PositionBanner : public Component {
 public:
  enum class End { Lead, Behind, Finish };

  void SetStageData(const Environment& environment);
  Task<> DisplayStart(MissionCharaPosition position);
  Task<> DisplayEnd(End end);
  void Hide();
  static void Describe(Description& d);

 private:
  Ref<Object> start, environmentRect;
  std::vector<Ref<Object>> positions, ends;
  Ref<Text> placeText, weatherText, advantageText, disadvantageText;
};

}  // namespace Forging
