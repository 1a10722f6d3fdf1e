// HiramekiPresenter: the inspiration mode on the screen: a button that shows the points, and spends them.
#pragma once

#include "training/flow/ikusei_presenter.h"
#include "training/modes/inspiration/hirameki_data_manager.h"
#include "training/views/mode_views.h"

class Image;
class Sprite;
class Text;
class Z8Button;

namespace Ikusei {

class HiramekiActionButton : public Component {
 public:
  Z8Button& GetSpecialButton() const { return *specialButton; }
  void SetPercent(int per, bool canHirameki);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> specialButton;
  std::array<Asset<Sprite>, 2> buttonSprite;  // the second one is for the highest number of points
  Ref<Image> barImage;
  Ref<Text> percentText;
  Ref<Object> shine;
};

class HiramekiCutIn : public ModePlate {};

class HiramekiPresenter : public IkuseiPresenter {
 public:
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override;

 protected:
  void InitializeDataManager() override { data = std::make_unique<HiramekiDataManager>(); }
  void InitializeSpecialCommandViews() override;
  void OnChangeBottomArea(BottomAreaType type) override;

 private:
  HiramekiDataManager& specialData() { return static_cast<HiramekiDataManager&>(*data); }
  void OnClickSpecialButton();

  Ref<HiramekiActionButton> specialButton;
  Ref<HiramekiCutIn> cutIn;
};

}  // namespace Ikusei
