/*
 * Draws the investigation mode from ChousaDataManager and reports clicks through events, without
 * changing the selection itself. ChousaTerminal switches between the map, the detail and the
 * inspection, filling each before it appears. ChousaDetail serves both a site that can still be
 * chosen and an investigation under way, and creates one ChousaPartnerButton for each partner.
 * Initialize has to run before the Show methods, as it sets the pictures on the map and creates
 * the partners' buttons.
 */
#include "training/modes/investigation/chousa_views.h"

#include "core/contains.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "training/views/fading_panel.h"
#include "training/views/ikusei_view_util.h"
#include "util/colours.h"

namespace Ikusei::Investigation {

static const KnownComponent<ChousaCountry> knownCountry;
static const KnownComponent<ChousaDetail> knownDetail;
static const KnownComponent<ChousaShisatsu> knownShisatsu;

constexpr Colour plain{1, 1, 1, 1}, paper = Util::ConvertHexColorToColor(0xfffaf0),
                                    grey = Util::ConvertHexColorToColor(0x8a8a9c),
                                    dark = Util::ConvertHexColorToColor(0x484860);
// The terminal pairs countries[i] with mapOrder[i], for the picture and the click as well as the
// state, so this must match the order in which the terminal holds its countries.
constexpr std::array mapOrder{KuniType::north, KuniType::west, KuniType::central, KuniType::east, KuniType::south};

static std::string CountryName(KuniType kuni) {
  constexpr std::string_view names[] = {"中央の国", "北の国", "東の国", "西の国", "南の国"};
  // The arrays here start with central, whose value is 1. KuniType::none would index before the
  // first entry, so callers must rule it out.
  return std::string(names[size_t(kuni) - 1]);
}

static Colour CountryColour(KuniType kuni) {
  constexpr int colours[] = {0xd28342, 0xbd4bca, 0x3769c4, 0xd0446f, 0x759e4e};
  return Util::ConvertHexColorToColor(colours[size_t(kuni) - 1]);
}

static Asset<Sprite> CountryPicture(KuniType kuni) { return ViewSprite(fmt::format("run_country_{}", int(kuni))); }
static Asset<Sprite> CountryIcon(KuniType kuni) { return ViewSprite(fmt::format("mark_country_{}", int(kuni))); }

// ---- a country on the map

void ChousaCountry::Initialize(KuniType kuni, Callback<> onClick) {
  countryButton->OnClick.Add(std::move(onClick));
  countryImage->SetSprite(CountryPicture(kuni));
  countryIconImage->SetSprite(CountryIcon(kuni));
}

void ChousaCountry::SetInfo(ChousaCountryInfo info) {
  // There are three looks: an undiscovered country is dark, has a question mark and can't be
  // clicked; one under investigation is grey but can still be opened; any other is plain. The
  // number of turns means those remaining only in the second case, which the prefix tells.
  const bool isKnown = info.type != ChousaCountryType::NoDiscoverd;
  const bool isAway = info.type == ChousaCountryType::Chousachuu;
  countryButton->SetOn(isKnown);
  countryImage->SetColour(!isKnown ? dark : isAway ? grey : plain);
  questionImage->SetActive(!isKnown);
  chousachuuImage->SetActive(isAway);
  newImage->SetActive(info.isNew);
  turnRect->SetActive(isKnown);
  turnNum->SetText(fmt::format("{}{}ターン", isAway ? "あと" : "", info.turnNum));
}

void ChousaCountry::Describe(Description& d) {
  using T = ChousaCountry;
  d.Members<&T::countryButton, &T::countryImage, &T::countryIconImage, &T::questionImage, &T::chousachuuImage,
            &T::newImage, &T::turnRect, &T::turnNum>();
}

// ---- a partner

void ChousaPartnerButton::Initialize(const IkuseiDataManager::Partner& partner, Callback<> onClick) {
  button->OnClick.Add(std::move(onClick));
  const KuniType home = ChousaDataManager::HomeOf(partner.charaId);
  // A partner may have no home among the five countries. The icon is then hidden, and CountryIcon
  // isn't asked for a picture of none.
  countryImage->object.SetActive(home != KuniType::none);
  if (home != KuniType::none) countryImage->SetSprite(CountryIcon(home));
}

void ChousaPartnerButton::Show(Asset<Sprite> face, bool canSelect, bool isAway) {
  button->SetOn(canSelect);
  faceImage->SetSprite(std::move(face));
  chousachuuText->SetActive(isAway);
  for (Image* picture : {&*faceImage, &*countryImage}) picture->SetColour(isAway ? grey : plain);
  baseImage->SetColour(isAway ? grey : paper);
  // Clears what an earlier Show or selection left behind. It has to come after chousachuuText is
  // set, because SetSelected reads that to decide whether the base may turn back to paper or must
  // stay grey.
  SetSelected(false, false);
}

void ChousaPartnerButton::SetSelected(bool isSelected, bool isLeader) {
  constexpr float moveHeight = 14;
  raised->SetLocalPosition({0, isSelected ? moveHeight : 0, 0});
  if (isSelected)
    baseImage->SetColour(Util::ConvertHexColorToColor(0xffc8d8));
  else if (!chousachuuText->IsActive())
    baseImage->SetColour(paper);
  leaderImage->SetActive(isLeader);
}

void ChousaPartnerButton::Describe(Description& d) {
  using T = ChousaPartnerButton;
  d.Members<&T::button, &T::raised, &T::leaderImage, &T::chousachuuText, &T::baseImage, &T::faceImage,
            &T::countryImage>();
}

// ---- the detail

ChousaSuccessProbType GetSuccessProbType(int prob) {
  using enum ChousaSuccessProbType;
  // The bounds are whole per cents: 60 is still Sixty, 61 is Eighty, 81 to 99 are NinetyNene, and
  // only 100 or more is OneHundred.
  return prob < 61 ? Sixty : prob < 81 ? Eighty : prob < 100 ? NinetyNene : OneHundred;
}

void ChousaDetail::Initialize(const ChousaDataManager& data) {
  noPartnerText->SetActive(data.Partners().empty());
  for (const auto& [slot, partner] : data.Partners()) {
    auto& view = Instantiate<ChousaPartnerButton>(partnerParent.Get());
    // The click carries the slot, not the view, so that the listener can pass it on as a
    // PartnerType. The same slot is the key under which Show and ShowSelection find the view
    // again.
    view.Initialize(partner, {*this, [this, slot] { onClickPartner.Raise(slot); }});
    partnerDic.Add(slot, view);
  }
}

void ChousaDetail::Show(ChousaDataManager& data) {
  const KuniType kuni = data.selection.selectCountry;
  // A site found for the country means preparation; otherwise the country is taken to be under
  // investigation. If neither exists, the empty default shows 0 turns and no parameters.
  const auto site = data.FindSite(kuni);
  const ChousachuuInfo investigation = data.FindInvestigation(kuni).value_or(ChousachuuInfo());
  const std::vector<ParamType> params = site ? site->getParamList : investigation.getParamList;

  titleText->SetText(site ? "調査準備" : "調査中");
  checkText->SetActive(site && !data.Partners().empty());
  okButton->object.SetActive(site.has_value());
  countryImage->SetSprite(CountryPicture(kuni));
  countryText->SetText(CountryName(kuni));
  countryText->SetColour(CountryColour(kuni));
  turnNum->SetText(fmt::format("{}ターン", site ? site->turnNum : investigation.totalTurnNum));
  ShowFirst(chousaBonusParamImage, int(params.size()));
  for (size_t i = 0; i < params.size(); ++i) chousaBonusParamImage[i]->SetSprite(ParamSprite(params[i]));

  const std::vector<PartnerType> away = data.GetChousachuuPartner();
  for (const auto& [slot, view] : partnerDic) {
    const auto& [name, charaId, isAdult] = data.Partners().Get(slot);
    // Partners count as away only while a site is prepared, when they are greyed out because they
    // travel elsewhere. For an investigation under way no button can be clicked, but none is grey,
    // and its members are raised instead.
    const bool isAway = site && Contains(away, slot);
    view->Show(IkuseiUtil::GetFaceIcon(charaId, data.HasPartnerCold(slot), isAdult), site && !isAway, isAway);
    // Show has just cleared the raised state, so this must follow it. The first of joinPartner is
    // the leader; front() is valid here because Contains has found an entry. For a site, nobody is
    // raised until ShowSelection runs.
    if (!site && Contains(investigation.joinPartner, slot))
      view->SetSelected(true, slot == investigation.joinPartner.front());
  }
  ShowSuccess(data);
}

void ChousaDetail::ShowSelection(ChousaDataManager& data) {
  // Updates every button, not just the clicked one, as a click can also change who leads.
  for (const auto& [slot, view] : partnerDic)
    view->SetSelected(data.selection.IsSelected(slot), slot == data.selection.selectLeader);
  ShowSuccess(data);
}

void ChousaDetail::ShowSuccess(ChousaDataManager& data) {
  constexpr int colours[] = {0x8a90a8, 0x5aa8d8, 0xf7a040, 0xf2568c};
  const int prob = data.GetSuccessProb();
  // The grades start at 1, hence the - 1: a chance of 75 is Eighty, which is 2, and takes the
  // second colour.
  successProbBase->SetColour(Util::ConvertHexColorToColor(colours[size_t(GetSuccessProbType(prob)) - 1]));
  successProbText->SetText(fmt::format("{}%", prob));
  IkuseiUtil::SetEnabledGrayscaleButton(*okButton, data.CanChousa());
}

void ChousaDetail::Describe(Description& d) {
  using T = ChousaDetail;
  d.Members<&T::panel, &T::okButton, &T::backButton, &T::titleText, &T::countryText, &T::turnNum, &T::successProbText,
            &T::countryImage, &T::successProbBase, &T::chousaBonusParamImage, &T::checkText, &T::noPartnerText,
            &T::partnerParent>();
}

// ---- the inspection

void ChousaShisatsu::Show(ChousaDataManager& data) {
  bonusParamImage->SetSprite(ParamSprite(data.ShisatsuBonusParam()));
  cost->SetText(StaminaCost(data.ShisatsuCost(), data.Stamina()));
  IkuseiUtil::SetEnabledGrayscaleButton(*execButton, data.CanShisatsu());
}

void ChousaShisatsu::Describe(Description& d) {
  using T = ChousaShisatsu;
  d.Members<&T::panel, &T::execButton, &T::backButton, &T::bonusParamImage, &T::cost>();
}

// ---- the terminal

void ChousaTerminal::Initialize(const ChousaDataManager& data) {
  detail->Initialize(data);
  for (size_t i = 0; i < mapOrder.size(); ++i)
    countries[i]->Initialize(mapOrder[i], {*this, [this, kuni = mapOrder[i]] { onClickCountry.Raise(kuni); }});
}

void ChousaTerminal::ShowCountrySelect(ChousaDataManager& data) {
  constexpr int level = 100;
  const int gauge = data.ChousaGauge();
  // Each full 100 of the gauge is a star and the rest fills the bar: below the maximum, 130 gives
  // 2 stars and 30%. At the maximum the bar is shown full instead of with the remainder.
  const int percent = gauge < ChousaDataManager::maxGauge ? gauge % level : level;
  ShowFirst(starImage, gauge / level + 1);
  bar->SetFillAmount(float(percent) / level);
  percentText->SetText(fmt::format("{}%", percent));
  const auto infos = data.GetCountrySelectInfoDic();
  for (size_t i = 0; i < mapOrder.size(); ++i) countries[i]->SetInfo(infos.Get(mapOrder[i]));
  IkuseiUtil::SetEnabledGrayscaleButton(*shisatsuButton, data.ExistsCharaSubEpi());
  detail->panel->Hide();
  shisatsu->panel->Hide();
  map->SetActive(true);
}

void ChousaTerminal::ShowDetail(ChousaDataManager& data) {
  // Reads data.selection, so the country must have been selected before. Only the map is hidden
  // here; it is ShowCountrySelect that hides the inspection.
  detail->Show(data);
  detail->panel->Show();
  map->SetActive(false);
}

void ChousaTerminal::ShowShisatsu(ChousaDataManager& data) {
  shisatsu->Show(data);
  shisatsu->panel->Show();
  map->SetActive(false);
}

void ChousaTerminal::Describe(Description& d) {
  using T = ChousaTerminal;
  // Adds the members of the base class, which the list below doesn't contain.
  ModeTerminal::Describe(d);
  d.Members<&T::detail, &T::shisatsu, &T::shisatsuButton, &T::map, &T::starImage, &T::bar, &T::percentText,
            &T::countries>();
}

}  // namespace Ikusei::Investigation
