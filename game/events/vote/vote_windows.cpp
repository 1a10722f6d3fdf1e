/*
 * Takes a player's vote from the choice of a team to the server's reply, and shows the interim
 * counts. The choosing window hands over to a confirming one and closes its own panel; OK there
 * posts the team, and the reply runs the callbacks back to whoever opened the first window, while
 * cancelling brings that window back. Themes, teams and results come from the vote data in the
 * store, which must be there before a window opens. The interim window passes control on through
 * its vote button, after noting the event on the device.
 */
#include "events/vote/vote_windows.h"

#include "core/format.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/event_api.h"
#include "resources/show_sprite.h"
#include "util/names.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"
#include "util/text.h"

using namespace Manager;

namespace Events {

static const EventVoteInfo& Vote() { return *Store().event_vote_info; }

static void ShowTeam(Image& icon, int team) {
  ShowSprite(icon, Format(Util::event_jinei_team, int(Store().event_info->GetEventId()), team));
}

// Two teams need only one row, so the window becomes lower. With three teams, the third stands below the other two, in
// the middle.
static void ArrangeTeams(const std::vector<Ref<Object>>& places, Object& frame, int count) {
  ShowFirst(places, count);
  // There must be at least three places even for two teams, as the row height is the distance from
  // the first to the third. With rows at 100 and -60, row is 160: for two teams the frame loses
  // 160, and a team at 100 moves down 80 to 20, halfway between the rows.
  const float lowerRow = places[2]->AnchoredPosition().y, row = places[0]->AnchoredPosition().y - lowerRow;
  if (count == 3) places[2]->SetAnchoredPosition({0, lowerRow});
  if (count > 2) return;
  // This starts from the present size, so a second call with two teams would shrink the frame
  // again.
  frame.SetSize({frame.Size().x, frame.Size().y - row});
  for (const size_t team : {0, 1})
    places[team]->SetAnchoredPosition(places[team]->AnchoredPosition() - Vec2{0, row / 2});
}

// ---- choosing a team

void EventVoteSelectWindow::Open(Callback<int> callback) {
  onChosen = std::move(callback);
  descriptionText->SetText(Vote().vote_theme);
  const auto& teams = Vote().vote_teams;
  ArrangeTeams(teamButtons, *frame, int(teams.size()));
  // The shorter list sets the limit, so teams beyond the last button are not shown.
  for (size_t i = 0; i < std::min(teams.size(), teamButtons.size()); ++i) {
    ShowTeam(*voteIcons[i], teams[i].team_no);
    voteTeamTexts[i]->SetText(teams[i].team_name);
  }
  window->Open();
}

// Button 2 takes vote_teams[1]; a number outside the list makes at() throw. What the callback
// receives in the end is the team's own team_no, not this position.
void EventVoteSelectWindow::OnButton(int number) {
  const auto chosen = [this](int team) {
    onChosen(team);
    Close();
  };
  const auto reopen = [this] {
    object.SetActive(true);
    window->Open();
  };
  Instantiate<EventVoteSelectConfirmWindow>(object.Parent())
      .Open(Vote().vote_teams.at(size_t(number - 1)), {*this, chosen}, {*this, reopen});
  // Closes just the panel: this object has to live on, since both callbacks above use it.
  window->Close();
}

void EventVoteSelectWindow::Describe(Description& d) {
  using T = EventVoteSelectWindow;
  PassingWindow::Describe(d);
  d.Members<&T::descriptionText, &T::frame, &T::teamButtons, &T::voteIcons, &T::voteTeamTexts, &T::OnButton>();
}

void EventVoteSelectConfirmWindow::Open(const EventVoteInfo::Team& team, Callback<int> chosen, Callback<> cancel) {
  onChosen = std::move(chosen);
  onCancel = std::move(cancel);
  // Kept as a copy, because team is a reference and OK comes later.
  saveTeamNo = team.team_no;
  ShowTeam(*iconImage, saveTeamNo);
  teamNameText->SetText(team.team_name);
  teamNameOutline->SetColour(EventVoteInfo::ColourOf(saveTeamNo));
  descriptionText->SetText(Vote().vote_theme);
  confirmText->SetText(
      fmt::format("選択したチームは<color=#ff1568>「{}」</color>で\n本当によろしいですか？", team.team_name));
  window->Open();
}

void EventVoteSelectConfirmWindow::OnOkButton() {
  // Handed to Post() as its callback, so the tap itself neither passes on the choice nor closes
  // the window. onChosen also closes the choosing window.
  const auto finish = [this] {
    onChosen(saveTeamNo);
    Close();
  };
  ApiManager::Instance()->Post(EventVoteSelectApi(saveTeamNo), {*this, finish});
}

// Posts nothing; the callback opens the choosing window again, with its teams still filled in.
void EventVoteSelectConfirmWindow::OnCancelButton() {
  onCancel();
  Close();
}

void EventVoteSelectConfirmWindow::Describe(Description& d) {
  using T = EventVoteSelectConfirmWindow;
  PassingWindow::Describe(d);
  d.Members<&T::iconImage, &T::teamNameText, &T::teamNameOutline, &T::descriptionText, &T::confirmText, &T::OnOkButton,
            &T::OnCancelButton>();
}

// ---- the interim result

void EventVoteInterimResultWindow::Open(Callback<> callback) {
  onVote = std::move(callback);
  odaiText->SetText(Vote().vote_theme);
  dateText->SetText(Vote().vote_interim_date.ToText("'※'M月d日H:mm'時点の結果です'"));
  const auto& results = Vote().vote_interim_result;
  // Without results this is the end iterator, which is not dereferenced, as the loop below then
  // has no turns.
  const auto leader = std::ranges::max_element(results, {}, &EventVoteInfo::InterimResult::vote_count);
  ArrangeTeams(teams, *frame, int(results.size()));
  for (size_t i = 0; i < std::min(results.size(), teams.size()); ++i) {
    const bool leads = &results[i] == &*leader;
    ShowTeam(*voteIcons[i], results[i].team_no);
    voteTeamTexts[i]->SetText(Vote().NameOf(results[i].team_no));
    votesTexts[i]->SetText(fmt::format("{}{}{} <size=20>票</size>", leads ? "<color=#ff1568>" : "",
                                       Util::Get3DigitSring(results[i].vote_count), leads ? "</color>" : ""));
    goodConditionObjects[i]->SetActive(leads);
    auraObjects[i]->SetActive(leads);
    oneMoreStepObjects[i]->SetActive(!leads);
  }
  window->Open();
}

void EventVoteInterimResultWindow::OnVoteButton() {
  // Stores the event's id rather than a plain yes, so that the note for one event does not count
  // for another. It is saved before onVote takes over.
  Util::SaveInt(Util::PPKeys::EVENT_VOTE_INTERIM_CHECK, int(Store().event_info->GetEventId()));
  Util::Save();
  onVote();
  Close();
}

void EventVoteInterimResultWindow::Describe(Description& d) {
  using T = EventVoteInterimResultWindow;
  PassingWindow::Describe(d);
  d.Members<&T::odaiText, &T::dateText, &T::frame, &T::teams, &T::goodConditionObjects, &T::oneMoreStepObjects,
            &T::auraObjects, &T::voteIcons, &T::voteTeamTexts, &T::votesTexts, &T::OnVoteButton>();
}

}  // namespace Events
