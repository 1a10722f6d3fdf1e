/*
 * Animates a gain of rank experience on the gauge. Show derives the old total from the new one and
 * starts a tween that hands each value on the way to ShowExp, which redraws rank, gauge and
 * remainder for it. When a value reaches a higher rank than the first, ShowRankUp reveals the
 * badge.
 */
#include "popup/windows/rank_gain_panel.h"

#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "data/player/rank_table.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "resources/audio_manager.h"
#include "util/text.h"

using namespace Manager;

static const KnownComponent<RankGainPanel> knownRankGainPanel;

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
  // The store holds the new total already: 1200 now with 200 gained starts at 1000.
  const int before = player.rank_exp - gained;
  ShowExp(before);
  // The starting rank is looked up once and copied, since the lambda runs after Show has returned.
  const auto fill = [this, rank = Store().rank_table->GetInfoByExp(before).rank](int exp) {
    if (ShowExp(exp) > rank) ShowRankUp();
  };
  return TweenValue(*this, before, player.rank_exp, 2.5, fill).SetEase(Ease::OutCirc);
}

int RankGainPanel::ShowExp(int exp) {
  const RankTable::RankInfo row = Store().rank_table->GetInfoByExp(exp);
  _userRank->SetText(std::to_string(row.rank));
  _expBar->SetFillAmount(Store().rank_table->GetExpPercentual(exp, row));
  _expRemaining->SetText(Util::Get3DigitSring(row.next_rank_exp_sum() - exp));
  return row.rank;
}

void RankGainPanel::ShowRankUp() {
  // The tween calls this at each step beyond the old rank, so the fade must start just once.
  if (_rankUp->object.IsActiveSelf()) return;
  _rankUp->object.SetActive(true);
  FadeTo(*_rankUp, 1, 0.1);
  MoveYTo(_rankUp->object, 10, 0.2);
}

void RankGainPanel::Describe(Description& d) {
  using T = RankGainPanel;
  d.Members<&T::_getUserExp, &T::_userRank, &T::_expRemaining, &T::_expRemainingAto, &T::_rankMax, &T::_expBar,
            &T::_rankUp>();
}
