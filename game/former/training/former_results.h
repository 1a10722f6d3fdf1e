// A former way to show gains, the choice of the next part, and two effects.
#pragma once

#include "engine/particles/particles.h"
#include "training/results/param_get_view.h"
#include "training/views/fading_panel.h"

namespace Ikusei {

// One icon for every five points, at most ten; above fifty points the icons get larger.
struct GainIcons {
  int count = 0;
  float scale = 0.8f;
  static GainIcons Of(int gain);
};

// A parameter's bar. It fills from rank to rank, while the text beside it shows the whole change.
class ParamGetGauge : public Component {
 public:
  void Show(ParamChange change);
  void Animate(double duration);
  static void Describe(Description& d);

 private:
  void Draw(int value);

  Ref<Image> paramIcon;
  Ref<RankBar> bar;
  Ref<Text> numText;
  ParamChange change;
};

// A shower of icons that burst, then gauges that fill: three parameters at a time.
class ParamGetView : public Component {
 public:
  void Initialize(Manager::CharaId mainCharaId, bool isAdult);  // the hearts are sized for this character
  // onEnabledSkip: the animation has come so far that it may be skipped.
  Task<> AnimateParamGet(ParamChange change, Callback<> onEnabledSkip);
  Task<> AnimateParamGet(ParamValue before, ParamValue after, std::vector<ParamType> paramChangeList,
                         Callback<> onEnabledSkip);
  Task<> AnimateParamGet(std::vector<ParamChange> changeList, Callback<> onEnabledSkip);
  void HideParamGet();                                             // call it after stopping the task
  Task<> AnimateCharacteristic(int id, Callback<> onEnabledSkip);  // ends at once for an id without an icon
  void SkipAnimateCharacteristic();                                // call it after stopping the task
  static void Describe(Description& d);

 private:
  Task<> AnimateBatch(std::vector<ParamChange> changes, Callback<> onEnabledSkip);
  size_t ShowIcons(const std::vector<ParamChange>& changes);
  Task<> BurstIcons(size_t icons);

  Ref<FadingPanel> panel;
  std::vector<Ref<ParamGetGauge>> gauges;
  std::vector<Ref<Image>> paramIconImages;
  std::vector<Ref<Particles>> paramParticles, paramEndParticles;  // around each icon, and for its burst
  std::vector<Ref<Object>> heartParticles;                        // for one gauge, for two and for three
  Ref<Object> characteristicParent;
  Ref<Image> characteristic;
};

class PartSelectObject : public Component {
 public:
  void Initialize(IkuPartId id, const std::string& spot, int no, const std::string& name, Callback<> onClick);
  static void Describe(Description& d);

 private:
  Ref<Image> partImage;
  Ref<Text> resinName, partNo, title;
};

class PartSelectView : public Component {
 public:
  void Show(const std::vector<IkuPartId>& partId, const std::vector<std::string>& partName,
            const std::string& resinName, int nextPartNo, Callback<IkuPartId> onFinish);
  static void Describe(Description& d);

 private:
  void OnClickSelectButton(IkuPartId id);
  void OnClickInterruptButton();

  Ref<FadingPanel> panel;
  Ref<Object> partSelectObjParent;
  Callback<IkuPartId> onFinish;
};

// Shows a part's number for a moment.
class PartBreakParticle : public Component {
 public:
  void Animate(Asset<Sprite> numSprite, Callback<> onFinish);
  static void Describe(Description& d);

 private:
  Ref<Image> number;
};

class ParticleMaterialSetter : public Component {
 public:
  void SetMaterial(const std::vector<Asset<Material>>& mat);  // one for each particle system, in order
  static void Describe(Description& d);

 private:
  std::vector<Ref<Visual>> particle;
};

}  // namespace Ikusei
