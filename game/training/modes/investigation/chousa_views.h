// The terminal of the investigation mode: a map of the five countries, the detail of one, and the inspection.
#pragma once

#include "training/modes/investigation/chousa_data_manager.h"
#include "training/views/mode_views.h"

namespace Ikusei::Investigation {

class ChousaCountry : public Component {
 public:
  void Initialize(KuniType kuni, Callback<> onClick);
  void SetInfo(ChousaCountryInfo info);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> countryButton;
  Ref<Image> countryImage, countryIconImage;
  Ref<Object> questionImage, chousachuuImage, newImage, turnRect;
  Ref<Text> turnNum;
};

class ChousaPartnerButton : public Component {
 public:
  void Initialize(const IkuseiDataManager::Partner& partner, Callback<> onClick);
  // Greys out partners who can't be chosen, except those who are chosen already.
  void Show(Asset<Sprite> face, bool canSelect, bool isAway);
  void SetSelected(bool isSelected, bool isLeader);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button;
  Ref<Object> raised, leaderImage, chousachuuText;
  Ref<Image> baseImage, faceImage, countryImage;
};

// The grades in which a chance is shown: up to 60, 80, 99 and 100 per cent.
enum class ChousaSuccessProbType : int32_t { Sixty = 1, Eighty, NinetyNene, OneHundred };
ChousaSuccessProbType GetSuccessProbType(int prob);

class ChousaDetail : public Component {
 public:
  Event<PartnerType> onClickPartner;
  Ref<FadingPanel> panel;
  Ref<Z8Button> okButton, backButton;

  void Initialize(const ChousaDataManager& data);
  void Show(ChousaDataManager& data);
  void ShowSelection(ChousaDataManager& data);
  static void Describe(Description& d);

 private:
  void ShowSuccess(ChousaDataManager& data);

  Ref<Text> titleText, countryText, turnNum, successProbText;
  Ref<Image> countryImage, successProbBase;
  std::vector<Ref<Image>> chousaBonusParamImage;
  Ref<Object> checkText, noPartnerText, partnerParent;
  OrderedMap<PartnerType, Ref<ChousaPartnerButton>> partnerDic;
};

class ChousaShisatsu : public Component {
 public:
  Ref<FadingPanel> panel;
  Ref<Z8Button> execButton, backButton;
  void Show(ChousaDataManager& data);
  static void Describe(Description& d);

 private:
  Ref<Image> bonusParamImage;
  Ref<Text> cost;
};

class ChousaTerminal : public ModeTerminal {
 public:
  Event<KuniType> onClickCountry;
  Ref<ChousaDetail> detail;
  Ref<ChousaShisatsu> shisatsu;
  Ref<Z8Button> shisatsuButton;

  void Initialize(const ChousaDataManager& data);
  void ShowCountrySelect(ChousaDataManager& data);  // replaces the other two panels
  void ShowDetail(ChousaDataManager& data);
  void ShowShisatsu(ChousaDataManager& data);
  static void Describe(Description& d);

 private:
  Ref<Object> map;
  std::vector<Ref<Object>> starImage;
  Ref<Image> bar;
  Ref<Text> percentText;
  std::vector<Ref<ChousaCountry>> countries;  // in the order of the map
};

}  // namespace Ikusei::Investigation
