/*
 * Registers the April game of 2020 and leads the player through its title, playing and result
 * screens. Init loads the data while the game is hidden, and InitController shows it with the last
 * chosen character. The start button runs Play, which ends either in ShowTop, ready for another
 * round, or in GoTitle, which fades everything out and closes the game. One picker lends its
 * figure to the playing and result screens, so Play takes it back before the title reappears.
 */
#include "minigames/af2020/aprilfool2020_manager.h"

#include "data/characters/character_info_table.h"
#include "engine/description.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas_group.h"
#include "minigames/af2020/aprilfool2020_main.h"
#include "minigames/af2020/aprilfool2020_result.h"
#include "minigames/common/chara_picker.h"
#include "minigames/shell/april_game.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Aprilfool2020 {

static AfMiniGameControllerBase& Create() { return Instantiate<Aprilfool2020Manager>(); }
static const AprilGame game({.year = AfYear::Y20, .create = Create});

static void PlayMusic(std::string_view name) { AudioManager::Instance()->PlayBgm(name, {}, 0.7f); }

void Aprilfool2020Manager::Init() {
  object.SetActive(false);
  LoadMstData();
}

void Aprilfool2020Manager::InitController() {
  AfUtil::SetPlayed();
  ShowGame();
  // The clamp keeps a stored number within the main characters: a 0 becomes 1, which is also the
  // default.
  picker->Choose(CharaId(std::clamp(Util::LoadInt(Util::PPKeys::AF2020_SelectChara_id, 1), 1, mainCharaCount)));
  ShowTop();
}

void Aprilfool2020Manager::ShowTop() {
  PlayMusic("event_bgm_9");
  picker->ShowChosenCountry();
  top->object.SetActive(true);
  top->SetInteractable(true);
  top->SetAlpha(1);
}

void Aprilfool2020Manager::OnClickStartButton() { StartTask(Play()); }

Task<> Aprilfool2020Manager::Play() {
  // Blocks a second tap on the start button, which would run two rounds at once. The wait below is
  // needed because main->Play uses the picker's figure straight away.
  top->SetInteractable(false);
  co_await Until([this] { return picker->HasFigure(); });
  const CharaId id = picker->Chosen();
  Util::SaveInt(Util::PPKeys::AF2020_SelectChara_id, int(id));
  co_await FadeTo(*top, 0, 0.2);
  top->object.SetActive(false);

  PlayMusic("2004_af_minigame");
  // A player who gave up has no score and skips the result screen.
  if (const std::optional<Score> score = co_await main->Play(id, *picker)) {
    PlayMusic("result_bgm");
    if (!co_await result->Show(id, *picker, *score)) co_return GoTitle();
  }
  picker->TakeBack();
  main->object.SetActive(false);
  result->object.SetActive(false);
  ShowTop();
}

void Aprilfool2020Manager::OnClickRuleButton() { Util::OpenHelpWindow(Util::HelpType::Aprilfool2020); }

void Aprilfool2020Manager::GoTitle() {
  canvasGroup->SetInteractable(false);
  AudioManager::Instance()->PlayBgm(CommonBGM::title, {}, 0.7f);
  FadeTo(*canvasGroup, 0, 0.3).OnComplete([this] { Close(); });
}

void Aprilfool2020Manager::Describe(Description& d) {
  using T = Aprilfool2020Manager;
  d.Members<&T::canvasGroup, &T::top, &T::picker, &T::main, &T::result>();
  d.Members<&T::OnClickStartButton, &T::OnClickRuleButton, &T::GoTitle>();
}

}  // namespace Aprilfool2020
