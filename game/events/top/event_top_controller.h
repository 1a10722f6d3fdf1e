// The top of a classic event. EventTopController owns what all tops share; a view shows the rest.
//
//   class ContinuousBattleTopView : public EventTopViewBase { ... };
//   static const EventTopViewFor<ContinuousBattleTopView> view(EventType::continuousBattle);
//
// Every type without a view of its own gets EventTopView.
#pragma once

#include "core/date_time.h"
#include "engine/templates/templates.h"
#include "util/singleton_component.h"

class Image;
class Sprite;
class Z8WebView;

namespace Manager {
enum class EventType : int32_t;
}

namespace Events {

class EventTopController;

class EventTopViewBase : public Component {
 public:
  virtual void Init() { object.SetActive(true); }
  virtual void Close() { object.SetActive(false); }
  virtual std::vector<std::string> GetLoadFileNames() const { return {}; }  // pictures that Init needs

  static EventTopController& Controller();
  static std::string EndTimeToString(DateTime dateTime);
};

class EventTopController : public SingletonComponent<EventTopController> {
 public:
  void InitEventTop();  // for the current event
  void Refresh() { targetView->Init(); }
  EventTopViewBase& ViewFor(Manager::EventType type);

  const Asset<Sprite>& GetBg() const;
  void SetBg(const Asset<Sprite>& sprite);

  // ---- the buttons that every top has
  void OnBackButton();
  void OnRuleButton();
  void OnSpecialEffectCardButton();
  void OnRankingButton();
  void OnRewardListButton();
  void OnDuoLevelRewardListButton();
  void OnEventStoryButton();
  void OnOpenCollectItemScreen();

  static void Describe(Description& d);

 private:
  static void CheckEventTutorialWindow();
  void ShowCollection();

  std::map<Manager::EventType, Ref<EventTopViewBase>> views;
  Ref<EventTopViewBase> targetView;
  Ref<Image> backgroundImage;
  Ref<Object> viewParent, collectItemObj, collectItemHoldingTextObj;
  Ref<Image> collectItemLogo;
};

namespace TopViews {
using Factory = EventTopViewBase& (*)(Object& parent);
void Register(Manager::EventType type, Factory create);
}  // namespace TopViews

template <class T>
struct EventTopViewFor {
  explicit EventTopViewFor(Manager::EventType type) {
    TopViews::Register(type, [](Object& parent) -> EventTopViewBase& { return Instantiate<T>(&parent); });
  }
};

}  // namespace Events
