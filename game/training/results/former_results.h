// An earlier way to show gains, the choice of the next part, and two effects. No screen holds them now.
#pragma once

#include "training/results/param_get_view.h"
#include "training/views/fading_panel.h"

namespace Ikusei {

// One icon for each five points that are begun, ten at most; beyond fifty points they grow instead.
struct GainIcons {
  int count = 0;
  float scale = 0.8f;
  static GainIcons Of(int gain);
};

// A shower of icons that burst, then rows that count: three parameters at a time.
class ParamGetView : public Component {
 public:
  Task<> AnimateParamGet(std::vector<ParamChange> changeList, Callback<> onEnabledSkip);
  void HideParamGet();                                             // after the task has been stopped
  Task<> AnimateCharacteristic(int id, Callback<> onEnabledSkip);  // ends at once for an id without an icon
  void SkipAnimateCharacteristic();                                // after the task has been stopped
  static void Describe(Description& d);

 private:
  Task<> AnimateBatch(std::vector<ParamChange> changes, Callback<> onEnabledSkip);
  size_t ShowIcons(const std::vector<ParamChange>& changes);

  Ref<FadingPanel> panel;
  std::vector<Ref<ParamUpElement>> gauges;
  std::vector<Ref<Image>> paramIconImages;
  Ref<Object> heartParticle, characteristicParent;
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
  void SetMaterial(const std::vector<Asset<Material>>& mat);  // one for each system, in order
  static void Describe(Description& d);

 private:
  std::vector<Ref<Visual>> particle;
};

}  // namespace Ikusei
