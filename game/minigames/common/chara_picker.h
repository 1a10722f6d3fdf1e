// CharaPicker: the choice of a character, one country at a time, with the selected character's mini figure. The other
// screens of an April game borrow the figure from it.
//
//   Picker use:CharaPicker   -> picker
//     = figureNames af2020_chara_
#pragma once

#include "core/geometry.h"
#include "engine/asset.h"
#include "engine/event.h"
#include "engine/object.h"
#include "util/common_se.h"
#include "util/ids.h"

class Image;
class Sprite;
class Z8Button;
class Z8MiniKyara;
class Z8TabButton;

// The figure of the player's character.
using FigureRef = Ref<Z8MiniKyara>;
std::string AprilFigureName(std::string_view prefix, Manager::CharaId id);  // "af2020_chara_07"

class CharaPicker : public Component {
 public:
  Manager::CharaId Chosen() const { return chosen; }
  void Choose(Manager::CharaId id);  // also shows the character's country
  void ChooseAnyone();               // selects a random character of any country
  void ShowChosenCountry();

  bool HasFigure() const { return !loading.IsRunning() && figure; }
  const FigureRef& Figure() const { return figure; }
  const Asset<Sprite>& Face() const { return faces.at(int(chosen) - 1); }
  void TakeBack();  // moves the figure back here from another screen
  void PutFigure(Object& parent, Vec3 position, float scale) const;

  void NextCountry() { ShowCountry(int(country) % countries + 1); }
  void PreviousCountry() { ShowCountry((int(country) + countries - 2) % countries + 1); }
  void ShowCountry(int kuni);

  void OnCreate() override;
  static void Describe(Description& d);

 private:
  static constexpr int countries = 5;
  std::vector<Manager::CharaId> Natives() const;
  void Pick(int place);
  Task<> LoadFigure(Manager::CharaId id);
  void MarkChosen();

  std::string figureNames;  // the figures' file names without the character's two digits
  float figureScale = 26;
  Manager::CommonSE tapSound{};  // for all buttons below this object; none: they keep their usual sounds
  std::vector<Vec2> placesOfFour, placesOfFive;  // the places of the buttons for a country with four or five characters
  std::vector<Asset<Sprite>> faces;              // by character
  std::vector<Ref<Z8Button>> buttons;
  std::vector<Ref<Image>> icons;
  std::vector<Ref<Object>> marks;  // mark the selected character
  std::vector<Ref<Z8TabButton>> tabs;
  Ref<Object> stand;

  Manager::KuniType country{};
  Manager::CharaId chosen{};
  FigureRef figure;
  Work loading;
};
