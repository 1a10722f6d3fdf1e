/*
 * Fills a pane with a form's name, picture and stars and with one row for each stored best result.
 * SetBest3 hands each result to a row that was already in the template, hides the rows left over,
 * and then fits the pane's height to the list.
 */
#include "cards/awakened/detail/mini_best3_pane.h"

#include <numeric>

#include "data/data_manager.h"
#include "data/mission/mini_zukan_data.h"
#include "engine/widgets/layout.h"
#include "framework/objects.h"
#include "resources/show_sprite.h"

namespace party {

using namespace Awakened;
using namespace Manager;

class MiniBest3View : public Component {
 public:
  void Init(const MiniZukanData::BestInfo& info, int pos, const Form& form, Object& popupParent) {
    ShowMark(*rank_position, fmt::format("place_{}", pos + 1));
    score->SetText(std::to_string(info.score));
    date->SetText(info.date);
    // The rank is that of the average, rounded down. Parameters of 100, 200, 300, 400 and 503 add
    // up to 1503, and a fifth of that is 300.
    ShowMark(*rank, ParameterRankOf(std::reduce(info.param.begin(), info.param.end()) / parameterCount));
    ShowPositions(*positions, std::vector(info.acquired_positions.begin(), info.acquired_positions.end()), form);
    tokusei_parent->SetTokusei(GetOrderTokusei(info.characteristics), popupParent);
    parameters->Show(info.param);
    parameters->ParamFadeAnimation();
  }

  static void Describe(Description& d) {
    using T = MiniBest3View;
    d.Members<&T::rank_position, &T::rank, &T::score, &T::date, &T::positions, &T::parameters, &T::tokusei_parent>();
  }

 private:
  Ref<Image> rank_position, rank;
  Ref<Text> score, date;
  Ref<Object> positions;
  Ref<ParameterStrip> parameters;
  Ref<CharacteristicGrid> tokusei_parent;
};

static const KnownComponent<MiniBest3View> knownView;
static const KnownComponent<MiniBest3Pane> knownPane;

void MiniBest3Pane::SetBest3(const Form& form) {
  ShowSprite(*kyara_icon, IconNameOf(form.id));
  name->SetText(form.name);
  ShowFirst(stars->Children(), int(form.rarity));
  const auto& results = Store().mini_zukan_info->Getinfo(form.id).best3_mini;
  nothing->SetActive(results.empty());
  // Goes by the rows, not the results: surplus rows are hidden, and results beyond the last row
  // are left out. Position 0 shows the picture "place_1".
  for (size_t i = 0; i < views.size(); ++i) {
    views[i]->object.SetActive(i < results.size());
    if (i < results.size()) views[i]->Init(results[i], int(i), form, *object.Parent());
  }
  constexpr float aroundTheList = 380, lowest = 560, highest = 1160;
  // Showing and hiding rows changes the list's height, so the layout must be up to date before the
  // height is read.
  LayoutNow();
  const float listHeight = views.front()->object.Parent()->Size().y;
  // A list of 500 gives a pane of 880. One of 100 would give 480 and is raised to 560; one of 900
  // would give 1280 and is cut to 1160.
  object.SetSize({object.Size().x, std::clamp(listHeight + aroundTheList, lowest, highest)});
}

void MiniBest3Pane::Describe(Description& d) {
  using T = MiniBest3Pane;
  d.Members<&T::kyara_icon, &T::name, &T::stars, &T::nothing, &T::views>();
}

}  // namespace party
