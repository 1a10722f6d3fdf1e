// SceneManager: changes scenes, behind a curtain that the new scene lifts when it is ready.
//
//   SceneManager::Instance()->LoadSceneWithData("StoryRally", std::make_shared<RallyTransferData>(eventId));
//
//   const auto data = SceneManager::Instance()->GetTransferData<RallyTransferData>();  // in the new scene
//   SceneManager::Instance()->FadeCurtainOut();
#pragma once

#include "util/singleton_component.h"

class LoadingCurtain;
class Text;

namespace Manager {

// What one scene hands to the next: derive a record from it.
struct ISceneTransferData {
  virtual ~ISceneTransferData() = default;
};

// A picture that a feature shows in place of the curtain. The managers' template lists them.
class ILoadingAnimation : public Component {
 public:
  virtual bool IsShowing() const = 0;
  virtual Task<> StartAnimation() = 0;
  virtual Task<> FadeIn() = 0;  // ends when it covers the screen
  virtual void FadeOut() = 0;
};

class SceneManager : public SingletonComponent<SceneManager> {
 public:
  // ---- leaving. A request during a change is ignored, though its data replaces the pending data
  void LoadScene(std::string_view sceneName) { LoadSceneWithData(sceneName, nullptr); }
  void LoadSceneWithData(std::string_view sceneName, std::shared_ptr<ISceneTransferData> data,
                         ILoadingAnimation* specialCurtain = nullptr);
  template <class T>  // shows this class of loading animation instead of the curtain
  void LoadScene(std::string_view sceneName) {
    LoadSceneWithData<T>(sceneName, nullptr);
  }
  template <class T>
  void LoadSceneWithData(std::string_view sceneName, std::shared_ptr<ISceneTransferData> data) {
    LoadSceneWithData(sceneName, std::move(data), GetLoadingEffect<T>());
  }

  // ---- arriving
  template <class T>
  // Returns the data that the former scene has passed, only once. Returns null if it isn't a T; it is lost then, too.
  std::shared_ptr<T> GetTransferData() {
    return std::dynamic_pointer_cast<T>(std::exchange(transferData, nullptr));
  }
  void FadeCurtainOut(Callback<> callback = {});

  // ---- the state of things
  enum class Fasing : int32_t { Ready, Closing };  // Closing: a change is on its way
  Fasing State() const { return state; }
  std::string actualScene = "Splash", lastScene = "Splash";
  const Ref<LoadingCurtain>& GetCurtain() const { return sceneCurtain; }
  bool IsCovered() const;       // by the curtain or a loading animation
  bool SaysNowLoading() const;  // whether the closed curtain shows "Now Loading"
  template <class T>
  T* GetLoadingEffect() const {  // the first of this class, or null
    for (const auto& effect : loadingEffectBehaviours)
      if (T* const found = dynamic_cast<T*>(effect.Get())) return found;
    return nullptr;
  }

  // ---- the game's day begins at four
  bool CheckDate();                     // returns whether a new day has begun, once for each day
  bool DateChangeCheck();               // whether one has begun, until a dialog has led the player to the title
  bool IsDateChangeCheckScene() const;  // false in training runs and battles, which the player may finish first

  void StartFPSVisualizer();  // keeps fps_visual up to date

  Ref<Object> OverSceneCanvas_rect;  // for windows that lie above every scene
  Ref<Object> BlackBox;              // the area that screens keep to, whatever the shape of the device's
  Ref<Object> loading_win;           // shown while a scene loads or a request is on its way
  Ref<Text> loading_text;            // "Now Loading..." or "Connecting..."
  Ref<Text> fps_visual;              // for developers

  void OnCreate() override;
  void OnAppPause(bool paused) override;
  void OnDestroy() override;
  static void Describe(Description& d);

 private:
  void CreateLoadingObject();
  static bool CanLoadScene(std::string_view sceneName);
  static void StartLoadScene(std::string_view sceneName, std::function<void()> callback);
  Task<> Change(std::string sceneName, Ref<ILoadingAnimation> specialCurtain);
  Task<> FadeCurtainIn(Ref<ILoadingAnimation> specialCurtain);
  Task<bool> ChangeScene(std::string sceneName);
  static Task<> EndStorySound();
  void FadeOutShowingLoadingEffects();
  Task<> ShowFrameTime();
  static void SendPendingEdits();

  Ref<LoadingCurtain> sceneCurtain;
  Ref<Object> loadingParent;  // the curtain's parent
  std::vector<Ref<ILoadingAnimation>> loadingEffectBehaviours;
  Fasing state = Fasing::Ready;
  Work change;
  std::shared_ptr<ISceneTransferData> transferData;
  Work frameTime;
};

Callback<> ToScene(std::string_view sceneName);  // returns a callback that loads the scene, for the buttons of dialogs

}  // namespace Manager
