// How the training modes show partners: a mark on those who are away, a band with faces and names, and a choice; and
// the badge above the action buttons. A mode gives each its own picture, in a template that builds on
// mode_partner_views.ui:
//
//   class LostMark : public PartnerMark {};           template Ikusei::Search::LostMark run.partner_mark mark_question
//   class ReturnBand : public PartnerBand {};         template Ikusei::Search::ReturnBand run.partner_band
//   class EffectBadge : public ModeBadge {};          template Ikusei::Tea::EffectBadge run.mode_badge run_tea_cup
//   class TalkPartner : public PartnerChoice {};      template Ikusei::Talk::TalkPartner run.partner_choice
#pragma once

#include "core/ordered_map.h"
#include "training/views/mode_views.h"
#include "training/views/panels/partner_character_view.h"

namespace Ikusei {

struct PartnerFace {
  Asset<Sprite> icon;  // the ill face, if the partner has a cold
  std::string name;
};
std::vector<PartnerFace> FacesOf(IkuseiDataManager& data, const std::vector<PartnerType>& partners);

// Two cards of the same character share a name, which these functions mention once.
std::vector<std::string> NamesOf(const std::vector<PartnerFace>& partners);
std::string JoinNames(const std::vector<PartnerFace>& partners);
// Two lines in this colour. The second begins after the name with which the first exceeds 22 characters, and may be
// empty.
std::string NamesOnTwoLines(const std::vector<PartnerFace>& partners, std::string_view colour);

// Covers a partner's face, and tints it.
class PartnerMark : public Component {
 public:
  Colour tint{1, 1, 1, 1};
  static void Describe(Description& d);
};

// The marks for all partners. A mode holds them, and calls Show in OnShowPartner, since the faces are reset each time.
class PartnerMarks {
 public:
  template <class Mark>
  void Make(PartnerCharacterView& view) {
    partners = &view;
    for (int slot = 1; PartnerCharacterInfo* info = view.GetPartnerInfo(PartnerType(slot)); ++slot)
      marks.Add(PartnerType(slot), Instantiate<Mark>(&info->object));
  }
  void Show(const std::vector<PartnerType>& marked);

 private:
  Ref<PartnerCharacterView> partners;
  OrderedMap<PartnerType, Ref<PartnerMark>> marks;
};

class PartnerBand : public ModeBand {
 public:
  Task<> ShowPartners(const std::vector<PartnerFace>& partners, std::string text, std::string_view sound);
  void SetFaces(const std::vector<PartnerFace>& partners);  // an empty list: the band shows only its text
  static void Describe(Description& d);

 private:
  std::vector<Ref<Image>> faces;
};

// One of the partners in a choice. A partner with full love can't be chosen, since there is nothing to gain.
class PartnerChoice : public Component {
 public:
  void Initialize(const IkuseiDataManager& data, PartnerType partner, Callback<> onClick);
  void Show(IkuseiDataManager& data);
  void SetSelected(bool isSelected);
  static void Describe(Description& d);

 protected:
  bool CanBeChosen() const;

 private:
  PartnerType slot{};
  Ref<PartnerCharacterInfo> info;
  Ref<Z8Button> button;
  Ref<Object> selected;
  Tween animateTween;
};

// A short text above the action buttons, such as the turns for which an effect lasts. It is hidden while the text is
// empty. Its parent is actionButtons->panel->object.
class ModeBadge : public Component {
 public:
  void SetText(const std::string& text);
  static void Describe(Description& d);

 private:
  Ref<Text> label;
};

}  // namespace Ikusei
