/*
 * Stores the home reply's training records. The training data carries one notice over from the
 * record it replaces, and the steps after it are plain replacements.
 */
#include "data/cards/my_card.h"
#include "data/training/ikusei_select_info.h"
#include "data/training/tutorial_spot_info.h"
#include "data/training/user_training_data.h"
#include "net/home/steps.h"

namespace Manager {

static void RenewTrainingData(const HomeReply& home) {
  // Read before the assignment, which would otherwise lose a notice that the player hasn't seen
  // yet.
  const bool owesNotice = home.store.user_training_data->IsNeedShowTrainingAutoUnlockPopup();
  home.store.user_training_data = UserTrainingData(home.user["training_data"]);
  if (owesNotice) home.store.user_training_data->KeepTrainingAutoUnlockPopup();
  // Cards comes before TrainingData in HomeStep, so the cards are those of the same reply. A
  // mismatch is only logged, and the data stays stored.
  if (const int row = home.store.user_training_data->home_card_id; home.store.my_card->GetCardInfo(row)->row_id != row)
    Debug::LogWarningFormat("game/home: no card has the row_id {}, the home_card_id", row);
}

static const HomeSteps trainingSteps{
    {HomeStep::TrainingData, RenewTrainingData},
    {HomeStep::TrainingSpots,
     [](const HomeReply& home) { home.store.ikusei_select_info = HomeData::IkuseiSelectInfo(home.reply); }},
    {HomeStep::TutorialGoals,
     [](const HomeReply& home) {
       home.store.tutorial_goal_status = TutorialGoalStatus(home.user["tutorial_goal_status"]);
     }},
    {HomeStep::TutorialSpotParties,
     [](const HomeReply& home) {
       home.store.tutorial_spot_party_info = TutorialSpotPartyInfo(home.user[TutorialSpotPartyInfo::Key]);
     }},
};

}  // namespace Manager
