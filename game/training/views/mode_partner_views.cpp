/*
 * Looks up partners' icons and names, and shows them as marks over faces, as a band and as buttons
 * to choose from. FacesOf reads the run's data first; the name functions and the band then work
 * from its result alone. PartnerMarks goes through the marks that Make has created, and
 * PartnerChoice needs Initialize before Show, since Show reads the slot stored there.
 */
#include "training/views/mode_partner_views.h"

#include "core/contains.h"
#include "core/text.h"
#include "framework/controls/z8_button.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/views/ikusei_view_util.h"
#include "util/colours.h"

namespace Ikusei {

std::vector<PartnerFace> FacesOf(IkuseiDataManager& data, const std::vector<PartnerType>& partners) {
  std::vector<PartnerFace> faces;
  for (const PartnerType partner : partners) {
    const auto& [name, charaId, isAdult] = data.Partners().Get(partner);
    faces.emplace_back(IkuseiUtil::GetFaceIcon(charaId, data.HasPartnerCold(partner), isAdult), name);
  }
  return faces;
}

constexpr std::string_view separator = "、";

std::vector<std::string> NamesOf(const std::vector<PartnerFace>& partners) {
  std::vector<std::string> names;
  // A plain search through the list keeps the names in the order of their first appearance.
  for (const PartnerFace& partner : partners)
    if (!Contains(names, partner.name)) names.push_back(partner.name);
  return names;
}

std::string JoinNames(const std::vector<PartnerFace>& partners) {
  std::string joined;
  for (const std::string& name : NamesOf(partners)) joined.append(joined.empty() ? "" : separator).append(name);
  return joined;
}

std::string NamesOnTwoLines(const std::vector<PartnerFace>& partners, std::string_view colour) {
  constexpr size_t maxLength = 22;
  const std::vector<std::string> names = NamesOf(partners);
  std::array<std::string, 2> lines;
  size_t line = 0;
  for (size_t i = 0; i < names.size(); ++i) {
    lines[line].append(names[i]).append(i + 1 < names.size() ? separator : "");
    // UTF-16 units are counted, because in UTF-8 one Japanese character takes several bytes.
    // Separators count too: with names of 7 characters the first line grows to 8, 16 and 24, so
    // the fourth name starts the second line. After that the first line no longer changes, so
    // there is no way back to it.
    if (Strings::ToUtf16(lines[0]).size() > maxLength) line = 1;
  }
  // The line break stays even if the second line is empty, so the text keeps its height of two
  // lines.
  return fmt::format("<color={0}>{1}</color>\n<color={0}>{2}</color>", colour, lines[0], lines[1]);
}

void PartnerMark::Describe(Description& d) { d.Members<&PartnerMark::tint>(); }

void PartnerMarks::Show(const std::vector<PartnerType>& marked) {
  // Goes through all marks, not just the wanted ones, so that a partner who is no longer listed
  // loses both the mark and the tint.
  for (const auto& [partner, mark] : marks) {
    const bool isMarked = Contains(marked, partner);
    mark->object.SetActive(isMarked);
    partners->GetPartnerInfo(partner)->SetIconColor(isMarked ? mark->tint : Colour{1, 1, 1, 1});
  }
}

Task<> PartnerBand::ShowPartners(const std::vector<PartnerFace>& partners, std::string words, std::string_view sound) {
  SetFaces(partners);
  return Show(std::move(words), sound);
}

void PartnerBand::SetFaces(const std::vector<PartnerFace>& partners) {
  // Faces without a partner are hidden, and partners beyond the last face are left out of the
  // band.
  for (size_t i = 0; i < faces.size(); ++i) {
    faces[i]->object.SetActive(i < partners.size());
    if (i < partners.size()) faces[i]->SetSprite(partners[i].icon);
  }
}

void PartnerBand::Describe(Description& d) {
  ModeBand::Describe(d);
  d.Members<&PartnerBand::faces>();
}

// ---- the choice of a partner

void PartnerChoice::Initialize(const IkuseiDataManager& data, PartnerType partner, Callback<> onClick) {
  const auto& [name, charaId, isAdult] = data.Partners().Get(partner);
  slot = partner;
  // Both the healthy and the ill face are handed over here, so Show has to pass on only the
  // condition.
  info->Initialize(IkuseiUtil::GetFaceIcon(charaId, false, isAdult), IkuseiUtil::GetFaceIcon(charaId, true, isAdult));
  button->OnClick.Add(std::move(onClick));
}

void PartnerChoice::Show(IkuseiDataManager& data) {
  const int love = data.GetPartnerCharacterLoveValue(slot);
  const bool canGain = love < IkuseiDataManager::partnerCharacterMaxLoveValue;
  info->SetLoveValue(love, false);
  info->SetConditionIcon(data.GetPartnerCharacterCondition(slot));
  info->SetIconColor(canGain ? Colour{1, 1, 1, 1} : Util::gray_color);
  button->SetOn(canGain);
  SetSelected(false);
}

// Reads the state that Show has set from the partner's love, so it is current only after Show.
bool PartnerChoice::CanBeChosen() const { return button->IsOn(); }

void PartnerChoice::SetSelected(bool isSelected) {
  constexpr float moveHeight = 10;
  selected->SetActive(isSelected);
  // The bobbing loops without end and must be stopped before the position is reset. Otherwise it
  // would go on moving the face, and a new loop might start from a height in between.
  animateTween.Kill();
  info->object.SetLocalPosition({0, 0, 0});
  if (isSelected)
    animateTween = MoveYTo(info->object, moveHeight, 0.4).SetEase(Ease::Linear).SetLoops(-1, Loop::BackAndForth);
}

void PartnerChoice::Describe(Description& d) {
  using T = PartnerChoice;
  d.Members<&T::info, &T::button, &T::selected>();
}

// ---- the badge

void ModeBadge::SetText(const std::string& text) {
  object.SetActive(!text.empty());
  label->SetText(text);
}

void ModeBadge::Describe(Description& d) { d.Members<&ModeBadge::label>(); }

}  // namespace Ikusei
