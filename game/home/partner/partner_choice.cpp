/*
 * Turns the player's saved choice and the card tables into a Partner, from which HomePartner and
 * PartnerVoice learn whom to present and with which files. CurrentPartner starts with the home
 * card and its model, then adds an illustration if the saved status asks for one and its row has
 * an id. The functions only read the store and keep nothing, so a later call can give another
 * result once the choice or the time of day has changed.
 */
#include "home/partner/partner_choice.h"

#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/items/owned_ids.h"
#include "data/items/special_illust_table.h"
#include "data/player/story_texts.h"
#include "data/training/user_training_data.h"
#include "util/names.h"

using namespace Manager;

namespace Home {

template <class Row>
static Illustration Placed(std::string still, const Row& row) {
  // The tables hold the size in percent: 120 becomes a scale of 1.2.
  return {.still = std::move(still),
          .scale = float(row.home_position_size) / 100,
          .position = {float(row.home_position_x), float(row.home_position_y)}};
}

Illustration CardIllustration(const DataManager& store, CardId id) {
  const auto& row = store.character_card_table->GetInfo(id);
  Illustration picture = Placed(fmt::format("{}{}", Util::card_illust, int(id)), row);
  if (row.cardVisualType == CardVisualType::Animation) picture.movie = fmt::format(Util::CARD_MOVIE_NAME, int(id));
  if (row.cardVisualType == CardVisualType::Effect) picture.effect = fmt::format(Util::CARD_EFFECT_NAME, int(id));
  return picture;
}

Illustration SpecialIllustration(const DataManager& store, SpecialIllustId id) {
  using enum Campaign::HomeCardAnimeType;
  const auto& row = store.special_illust_table->GetInfo(id);
  // Read once for all the names below, so the picture and its film or effect belong to the same
  // time of day.
  const std::string_view hour = Util::GetBGTimeString();
  Illustration picture = Placed(fmt::format("{}{}{}", Util::special_illust, int(id), hour), row);
  if (row.anime_type == Movie) picture.movie = fmt::format(Util::SPECIAL_ILLUST_MOVIE_NAME, int(id), hour);
  if (row.anime_type == Effect) picture.effect = fmt::format(Util::SPECIAL_ILLUST_EFFECT_NAME, int(id), hour);
  picture.isEffectFitted = true;
  return picture;
}

SpecialIllustId DisplayedSpecialIllust(const DataManager& store) {
  const SpecialIllustId chosen = store.user_training_data->special_illust_id;
  const auto& owned = store.special_illust_info->GetList();
  // With nothing chosen and 7 and 9 owned, the result is 7. With nothing owned either, it is the
  // empty id.
  return chosen != SpecialIllustId{} || owned.empty() ? chosen : owned.front();
}

Partner CurrentPartner(const DataManager& store) {
  const UserTrainingData& choice = *store.user_training_data;
  const CardId cardId = store.my_card->GetCardInfo(choice.home_card_id)->card_id;
  const auto& card = store.character_card_table->GetInfo(cardId);
  Partner partner{HomeCardStatus::Layered2d, choice.home_card_id, cardId, card.chara_id, card.model_name};
  partner.isAdult = card.adult_flag;

  const auto& special = store.special_illust_table->GetInfo(DisplayedSpecialIllust(store));
  if (choice.home_card_status == HomeCardStatus::SpecialIllust && special.id != SpecialIllustId{}) {
    // Only the character changes here: card and rowId still name the home card, which may belong
    // to someone else.
    partner.chara = special.character_id;
    partner.isAdult = false;
    partner.illustration = SpecialIllustration(store, special.id);
    partner.hasUpperBubble = special.serif_position == 1;
  } else if (choice.home_card_status == HomeCardStatus::CardIllust && card.id != CardId{}) {
    partner.illustration = CardIllustration(store, cardId);
    partner.hasUpperBubble = card.serif_position == 1;
  }
  // Until here the status is Layered2d, so a choice that can't be met is reported as the model.
  if (partner.illustration) partner.status = choice.home_card_status;
  return partner;
}

}  // namespace Home
