// What the training modes show of the partners: a mark on those who are away, and a band with faces and names; and the
// badge above the action buttons. A mode gives each its picture in a template that builds on mode_partner_views.ui:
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
  Asset<Sprite> icon;  // ill, if the partner is
  std::string name;
};
std::vector<PartnerFace> FacesOf(IkuseiDataManager& data, const std::vector<PartnerType>& partners);

// Two cards of one character share a name, which these tell once.
std::vector<std::string> NamesOf(const std::vector<PartnerFace>& partners);
std::string JoinNames(const std::vector<PartnerFace>& partners);
// On two lines, each in that colour. The second begins behind the name with which the first passes 22 characters, and
// may be empty.
std::string NamesOnTwoLines(const std::vector<PartnerFace>& partners, std::string_view colour);

// It lies on a partner's face, and dyes it.
class PartnerMark : public Component {
 public:
  Colour tint{1, 1, 1, 1};
  static void Describe(Description& d);
};

// A mode keeps them, and shows them in OnShowPartner: the faces are plain again each time.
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
  void SetFaces(const std::vector<PartnerFace>& partners);  // none: the band has only its text
  static void Describe(Description& d);

 private:
  std::vector<Ref<Image>> faces;
};

// One of the partners to choose from. Whoever loves the trained character fully has nothing to gain.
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

// Such as the turns for which an effect still lasts. Without a text it is hidden. Its place is
// actionButtons->panel->object.
class ModeBadge : public Component {
 public:
  void SetText(const std::string& text);
  static void Describe(Description& d);

 private:
  Ref<Text> label;
};

}  // namespace Ikusei
