// The top screen of an event in EventController. EventTopController contains what all of them share, and a view
// contains the rest.
//
//   class FishingTopView : public EventTopViewBase { ... };
//   static const EventTopViewFor<FishingTopView> view(EventType::fishing);
//
// Types without a view of their own use EventTopView, as all do today.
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
  // The pictures that must be loaded before Init.
  virtual std::vector<std::string> GetLoadFileNames() const { return {}; }

  static EventTopController& Controller();
  static std::string EndTimeToString(DateTime dateTime);
};

class EventTopController : public SingletonComponent<EventTopController> {
 public:
  void InitEventTop();  // shows the view of the current event
  void Refresh() { targetView->Init(); }
  EventTopViewBase& ViewFor(Manager::EventType type);

  const Asset<Sprite>& GetBg() const;
  void SetBg(const Asset<Sprite>& sprite);

  // ---- the buttons that all top screens share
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
