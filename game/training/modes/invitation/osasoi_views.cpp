/*
 * Fills the mode's widgets from the state that the data manager hands out, and changes none of
 * that state. The terminal needs Initialize once to create a row for each partner; Show can then
 * refresh rows, cats and the send button as often as it opens. Cats come as lists with
 * CatType::None for an empty slot, and the widgets hide what has no cat before they look for a
 * picture. The Describe methods list the fields that belong to each widget.
 */
#include "training/modes/invitation/osasoi_views.h"

#include "engine/widgets/canvas_group.h"
#include "framework/controls/z8_button.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_view_util.h"
#include "util/text.h"

namespace Ikusei::Invitation {

// The number of the type is the end of the sprite's name, so a new type needs a sprite named to
// match.
static Asset<Sprite> CatPicture(CatType cat) { return ViewSprite(fmt::format("run_cat_{}", int(cat))); }

// The loop runs over the icons, so `cats` must have an element for every slot, with None for an
// empty one.
void OsasoiActionButton::SetCatActive(const std::vector<Cat>& cats) {
  for (size_t i = 0; i < catIcons.size(); ++i) {
    const bool isHeld = cats[i].type != CatType::None;
    catIcons[i]->object.SetActive(isHeld);
    if (isHeld) catIcons[i]->SetSprite(iconSprites[size_t(cats[i].type)]);
  }
}

void OsasoiActionButton::Describe(Description& d) {
  BasicActionButton::Describe(d);
  d.Members<&OsasoiActionButton::catIcons, &OsasoiActionButton::iconSprites>();
}

// For None the old sprite stays on the hidden image, and no picture is looked up.
void CatIcon::SetCat(CatType cat) {
  object.SetActive(cat != CatType::None);
  if (cat != CatType::None) catImage->SetSprite(CatPicture(cat));
}

void CatIcon::Describe(Description& d) { d.Members<&CatIcon::catImage>(); }

// ---- the terminal

void OsasoiTerminalPartner::SetPartnerInfo(OsasoiDataManager& data, PartnerType partner) {
  const auto& [name, charaId, isAdult] = data.Partners().Get(partner);
  partnerIcon->SetSprite(IkuseiUtil::GetFaceIcon(charaId, data.HasPartnerCold(partner), isAdult));
  paramIcon->SetSprite(ParamSprite(data.GetPartnerParamType(partner)));
  const int bonus = data.SpecialBonus(partner);
  // A friend gets friendInfo and never partnerInfo. Another partner gets partnerInfo only with a
  // bonus above 0, so with 0 both are hidden.
  partnerInfo->SetActive(!data.IsFriend(partner) && bonus > 0);
  friendInfo->SetActive(data.IsFriend(partner));

  const CatType cat = data.PartnerAttributeSameCatParam(partner);
  paramSame->SetActive(cat != CatType::None);
  if (cat != CatType::None) partnerParamSameIcon->SetSprite(CatPicture(cat));

  const bool isMax = data.IsMaxBonus(partner);
  // The colour marks the maximum: a bonus of 20 reads "+20%" in the dark colour, or in pink if it
  // can't grow further.
  partnerExpText->SetText(fmt::format("<color={}>+{}%</color>", isMax ? "#f94982" : "#2f3549", bonus));
  maxExpText->SetActive(isMax);
  if (isMax) StartMaxTextAnimation();
}

// The two texts are shown in turns.
void OsasoiTerminalPartner::StartMaxTextAnimation() {
  // The tweens loop without end and the terminal can be shown many times. Without the kill, old
  // and new tweens would both drive the same alpha.
  for (Tween& tween : maxTweens) tween.Kill();
  // The two start at opposite ends and share duration and easing, so one text is fully visible
  // when the other is gone.
  partnerExpCanvasGroup->SetAlpha(1);
  maxExpCanvasGroup->SetAlpha(0);
  maxTweens[0] = FadeTo(*partnerExpCanvasGroup, 0, 3).SetEase(Ease::InOutQuint).SetLoops(-1, Loop::BackAndForth);
  maxTweens[1] = FadeTo(*maxExpCanvasGroup, 1, 3).SetEase(Ease::InOutQuint).SetLoops(-1, Loop::BackAndForth);
}

void OsasoiTerminalPartner::Describe(Description& d) {
  using T = OsasoiTerminalPartner;
  d.Members<&T::partnerIcon, &T::paramIcon, &T::partnerParamSameIcon, &T::paramSame, &T::partnerInfo, &T::friendInfo,
            &T::maxExpText, &T::partnerExpText, &T::partnerExpCanvasGroup, &T::maxExpCanvasGroup>();
}

// The rows are keyed by the partner's slot, which Show passes on to SetPartnerInfo. Show creates
// no rows, so this has to run before it.
void OsasoiTerminal::Initialize(const OsasoiDataManager& data) {
  for (const auto& [slot, partner] : data.Partners())
    partnerList.Add(slot, Instantiate<OsasoiTerminalPartner>(partnerParent.Get()));
}

void OsasoiTerminal::Show(OsasoiDataManager& data) {
  for (const auto& [slot, row] : partnerList) row->SetPartnerInfo(data, slot);
  const std::vector<Cat> held = data.HaveCats();
  // `cats`, `catImage` and `catParamImage` are parallel lists, and `held` must be at least as long
  // as `cats`.
  for (size_t i = 0; i < cats.size(); ++i) {
    const bool isHeld = held[i].type != CatType::None;
    cats[i]->SetActive(isHeld);
    if (!isHeld) continue;
    catImage[i]->SetSprite(CatPicture(held[i].type));
    catParamImage[i]->SetSprite(ParamSprite(held[i].param));
  }
  // The first slot alone decides whether the button is enabled, so this relies on held cats
  // filling the slots from the front.
  IkuseiUtil::SetEnabledGrayscaleButton(*execButton, held.front().type != CatType::None);
}

void OsasoiTerminal::Describe(Description& d) {
  using T = OsasoiTerminal;
  ModeTerminal::Describe(d);
  d.Members<&T::execButton, &T::cats, &T::catImage, &T::catParamImage, &T::partnerParent>();
}

// ---- the band and the final result

Task<> OsasoiCutIn::ShowCats(const std::vector<CatType>& cats) {
  // The first `count` images are used with the cats at the same indices, so any None has to come
  // after the real cats.
  const auto count = std::ranges::count_if(cats, [](CatType cat) { return cat != CatType::None; });
  constexpr float distance = 156;
  for (size_t i = 0; i < catImage.size(); ++i) {
    catImage[i]->object.SetActive(int(i) < count);
    if (int(i) >= count) continue;
    catImage[i]->SetSprite(CatPicture(cats[i]));
    // Centres the row around x = 0: three cats stand at -156, 0 and 156, two at -78 and 78, and a
    // single one at 0.
    catImage[i]->object.SetLocalPosition({(float(i) - float(count - 1) / 2) * distance, 30, 0});
  }
  return Show("猫たちが、みんなを誘いに出かけた！", IkuseiSoundManager::SENameSpecialCommandSuccess);
}

void OsasoiCutIn::Describe(Description& d) {
  ModeBand::Describe(d);
  d.Members<&OsasoiCutIn::catImage>();
}

class OsasoiBonusLine : public Component {
 public:
  Ref<Object> plate;
  Ref<Text> text;
  static void Describe(Description& d) { d.Members<&OsasoiBonusLine::plate, &OsasoiBonusLine::text>(); }
};

void OsasoiBonusResult::Show(const std::vector<int>& bonuses, const std::vector<int>& exps) {
  // With no bonus above 0 the whole view is hidden, although its lines are still made below.
  object.SetActive(std::ranges::any_of(bonuses, [](int bonus) { return bonus > 0; }));
  for (size_t i = 0; i < bonuses.size(); ++i) {
    const int exp = i < exps.size() ? exps[i] : 0;
    auto& line = Instantiate<OsasoiBonusLine>(cardExpParent.Get());
    // A partner without a bonus keeps a line, so the lines stay in step with the list; just the
    // plate is hidden.
    line.plate->SetActive(bonuses[i] > 0);
    line.text->SetText(fmt::format("+{}%({})", Util::Get3DigitSring(bonuses[i]), Util::Get3DigitSring(exp)));
  }
}

void OsasoiBonusResult::Describe(Description& d) { d.Members<&OsasoiBonusResult::cardExpParent>(); }

}  // namespace Ikusei::Invitation
