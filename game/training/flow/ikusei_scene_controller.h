// IkuseiSceneController: the scene "Ikusei", which holds one training run.
#pragma once

#include "util/singleton_component.h"

namespace Ikusei {

class IkuseiPresenter;
class IkuseiViewManager;

class IkuseiSceneController : public SingletonComponent<IkuseiSceneController> {
 public:
  IkuseiSceneController();
  ~IkuseiSceneController() override;

  IkuseiPresenter* Presenter() const { return presenter.get(); }  // null before the first frame
  Object& GetCanvasTransform() const;

  void OnStart() override { StartTask(Initialize()); }
  void OnLateUpdate() override;
  static void Describe(Description& d);

 private:
  Task<> Initialize();

  Ref<IkuseiViewManager> ikuseiUIView;
  std::unique_ptr<IkuseiPresenter> presenter;
};

}  // namespace Ikusei
