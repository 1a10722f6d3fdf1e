#include "popup/windows/rank_gain_panel.h"

#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "data/player/rank_table.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "resources/audio_manager.h"
#include "util/text.h"

using namespace Manager;

static const KnownComponent<RankGainPanel> known;

Tween RankGainPanel::Show(int gained, std::string_view text) {
  const PlayerMainInfo& player = *Store().main_info;
  _userRank->SetText(std::to_string(player.rank));
  _getUserExp->SetText(std::string(text));
  if (player.rank == Store().rank_table->GetMaxUserRank()) {
    _expBar->SetFillAmount(1);
    _rankMax->SetActive(true);
    _expRemainingAto->SetActive(false);
    _expRemaining->object.SetActive(false);
    return {};
  }
  AudioManager::Instance()->PlaySe("exp_up_se");
  ShowExp(player.rank_exp - gained);
  return TweenValue(*this, player.rank_exp - gained, player.rank_exp, 2.5, [this](int exp) { ShowExp(exp); })
      .SetEase(Ease::OutCirc);
}

// The gauge is that of the rank which the player has now.
void RankGainPanel::ShowExp(int exp) {
  const RankTable::RankInfo row = Store().rank_table->GetInfoByRank(Store().main_info->rank);
  const float fraction = Store().rank_table->GetExpPercentual(exp, row);
  _expBar->SetFillAmount(fraction);
  _expRemaining->SetText(Util::Get3DigitSring(row.next_rank_exp_sum() - exp));
  if (fraction < 1 || _rankUp->object.IsActiveSelf()) return;
  _rankUp->object.SetActive(true);
  FadeTo(*_rankUp, 1, 0.1);
  MoveYTo(_rankUp->object, 10, 0.2);
}

void RankGainPanel::Describe(Description& d) {
  using T = RankGainPanel;
  d.Members<&T::_getUserExp, &T::_userRank, &T::_expRemaining, &T::_expRemainingAto, &T::_rankMax, &T::_expBar,
            &T::_rankUp>();
}
