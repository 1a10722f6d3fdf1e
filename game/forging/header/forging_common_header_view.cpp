/*
 * Writes the five environment texts from one set of candidates. SetupHeaderInfo wraps a known
 * environment as candidates with one value each and takes the same path through Show, so the strip
 * works both before and after the draw.
 */
#include "forging/header/forging_common_header_view.h"

#include "framework/pictures.h"

namespace Forging {

static const KnownComponent<ForgingCommonHeaderView> knownForgingCommonHeaderView;
static const BuiltInPictures pictures("forging");

void ForgingCommonHeaderView::Show(const Candidates& candidates) {
  countryNameText->SetText(CountryText(candidates.countries));
  weatherNameText->SetText(WeatherText(candidates.weathers));
  placeNameText->SetText(PlaceText(candidates.places));
  positiveText->SetText(ParamText(candidates.positiveParams));
  negativeText->SetText(ParamText(candidates.negativeParams));
}

void ForgingCommonHeaderView::Describe(Description& d) {
  using T = ForgingCommonHeaderView;
  d.Members<&T::countryNameText, &T::weatherNameText, &T::placeNameText, &T::positiveText, &T::negativeText>();
}

}  // namespace Forging
