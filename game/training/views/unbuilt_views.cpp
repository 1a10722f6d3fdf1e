// The views that have no look yet. Each leaves this file, and unbuilt_views.ui, when it is built.
#include "training/results/cut_in_view.h"
#include "training/results/param_get_view.h"
#include "training/results/part_result_view.h"
#include "training/results/scenario_result_view.h"
#include "training/views/action_buttons_view.h"
#include "training/views/basic_info_view.h"
#include "training/views/commu_buttons_view.h"
#include "training/views/commu_playing_view.h"
#include "training/views/disaster_appear_view.h"
#include "training/views/hint_windows.h"
#include "training/views/menu_view.h"
#include "training/views/partner_character_view.h"
#include "training/views/sage_book_mission_character_window.h"
#include "training/views/system_buttons_view.h"

namespace Ikusei {

// Nothing below refers to these objects again; they are defined for what their construction does.
// Being static, their names need to be unique only within this file.
static const KnownComponent<BasicInfoView> knownBasicInfoView;
static const KnownComponent<ActionButtonsView> knownActionButtonsView;
// Show, Hide and the setters of this class drop their arguments, and it raises none of its click
// events itself. Callers can run against it, but must not wait for a tap from it.
static const KnownComponent<SystemButtonsView> knownSystemButtonsView;
static const KnownComponent<CommuButtonsViewRenovate> knownCommuButtonsViewRenovate;
static const KnownComponent<CommuInfoViewRenovate> knownCommuInfoViewRenovate;
static const KnownComponent<CommuPlayingView> knownCommuPlayingView;
// The methods have empty bodies: partners and love values can be passed in, and nothing is kept or
// drawn.
static const KnownComponent<PartnerCharacterView> knownPartnerCharacterView;
static const KnownComponent<MenuView> knownMenuView;
static const KnownComponent<TokusyuHintView> knownTokusyuHintView;
static const KnownComponent<IkuseiWebView> knownIkuseiWebView;
static const KnownComponent<KakuseiHintWindow> knownKakuseiHintWindow;
// Open returns without showing anything, and the class itself doesn't raise onClose. Code that
// continues on that event gets no signal from here.
static const KnownComponent<SageBookMissionCharacterWindow> knownSageBookMissionCharacterWindow;
static const KnownComponent<DisasterAppearView> knownDisasterAppearView;
static const KnownComponent<CutInView> knownCutInView;
static const KnownComponent<ParamGetViewRenovate> knownParamGetViewRenovate;
static const KnownComponent<PartResultView> knownPartResultView;
static const KnownComponent<ScenarioResultView> knownScenarioResultView;

}  // namespace Ikusei
