// Shows the notices of a run. The rules have made the changes already, except for the few in Stages::ApplyNotice.
#include <regex>

#include "data/training/ikusei_util.h"
#include "training/episodes/layered2d_character_view.h"
#include "training/episodes/message_views.h"
#include "training/flow/ikusei_presenter.h"
#include "training/results/param_get_view.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_texts.h"
#include "training/views/mode_partner_views.h"
#include "training/views/panels/basic_info_view.h"
#include "training/views/panels/commu_playing_view.h"
#include "training/views/panels/partner_character_view.h"
#include "util/debug.h"

namespace Ikusei {
namespace {

using namespace IkuseiUtil;
using Position = ParamGetViewRenovate::ParamGetPositionType;
using Light = ParamGetViewRenovate::ParamShowType;

// A parameter that stays at its maximum is also announced.
bool IsWorthTelling(const ParamChange& change) { return change.Gain() != 0 || change.before >= MaxParamValue(); }
// The line names the value after the change as well as the gain, so it still makes sense when the
// gain is 0 at the maximum.
std::string LineOf(const ParamChange& change) { return GetParamChangeText(change.type, change.Gain(), change.after); }
// A gain of 0 counts as blue, which happens when a parameter is announced only because it stays at
// its maximum.
std::string ColourOf(int gain) { return std::string(gain < 0 ? RedTextColor : BlueTextColor); }

// Shows one notice.
class NoticePlayer {
 public:
  // Keeps references to the presenter's data and view, which must outlive the player, but its own
  // copy of the notice. The tasks below are members that go on using these fields after a wait, so
  // the player itself must live until the task from Play has ended.
  NoticePlayer(IkuseiPresenter& presenter, NoticeInfo notice, NoticeManner manner)
      : data(*presenter.data), view(*presenter.view), notice(std::move(notice)), manner(manner) {}

  Task<> Play();
  // True when the caller must not ask for a touch after the notice. It depends only on the notice,
  // so it gives the same answer before and after Play.
  bool EndsWithoutTouch() const;

 private:
  void Stage();  // handles the types that don't wait
  void PlayVoice();
  void SetMainCharaMotion();

  Task<> ParamAtCommu();
  Task<> ParamMultiple();
  Task<> OneParam(Position position, Light light);
  Task<> ParamAtEpisode();
  Task<> ParamAtSkill();
  Task<> Condition();
  Task<> Stamina();
  Task<> Characteristic();
  Task<> DuplicateCharacteristic();
  Task<> PartnerCondition();
  Task<> CommuResult();
  Task<> ColorText();
  Task<> CharaSpeak();

  std::vector<ParamChange> Changes() const;
  Task<> Report(ParamChange change);
  Task<> Say(std::string text, std::string_view color = "");
  Task<> Continue(std::string text, std::string_view color = "");  // adds the text to the same line
  Task<> SayCharacteristic();
  // With pauses set to false the caller does its own waiting after the lines.
  Task<> SayModeLines(SpecialCommandMessages lines, bool pauses = true);
  Task<> PauseInEpisode();

  IkuseiDataManager& data;
  IkuseiViewManager& view;
  const NoticeInfo notice;
  const NoticeManner manner;
};

// Gives the cases that have nothing to show a task to return, so that Play can be awaited in the
// same way for every type.
Task<> Nothing() { co_return; }
// Wraps the timer in a coroutine, because the switch in Play has to return a Task.
Task<> WaitFor(double seconds) { co_await Seconds(seconds); }

// Picks the handler for the notice's type and returns its task. It isn't a coroutine itself:
// whatever a case does before it has a task happens during the call, not when the caller awaits
// the result. The meaning of value1 to value4 and text1 changes with the type, so read them only
// through the handler of that type.
Task<> NoticePlayer::Play() {
  using Kind = NoticeType;
  switch (notice.type) {
    case Kind::ParamAtCommu:
      return ParamAtCommu();
    case Kind::ParamAtEpisode:
      return ParamAtEpisode();
    case Kind::ParamAtSkill:
      return ParamAtSkill();
    // Unlike the episode and skill types below, this one adds no lines of a mode after the
    // parameter.
    case Kind::ParamAtSpecial:
      return OneParam(Position::Default, Light::HasLightParticle);
    case Kind::ParamMultiple:
      return ParamMultiple();
    case Kind::Condition:
      return Condition();
    case Kind::Stamina:
      return Stamina();
    case Kind::Characteristic:
      return Characteristic();
    case Kind::ParamByDuplicationCharacteristic:
      return DuplicateCharacteristic();
    case Kind::PartnerCondition:
      return PartnerCondition();
    case Kind::CommuLevel:
      return Say("【" + data.GetCommuTitle(ParamType(notice.value1)) + "】のレベルが上がった！");
    case Kind::CommuBonus:
      // A bonus below 1 says nothing. A value1 of 20 gives the line with ＋20％.
      return notice.value1 < 1 ? Nothing()
                               : Say(fmt::format("コミュ倍率ボーナス ＋{}％", notice.value1), BlueTextColor);
    case Kind::CommuResult:
      return CommuResult();
    case Kind::CommuResultPartner:
      // value1 holds a set of partners as flags. If it converts to an empty list, nobody took part
      // and the message is left out.
      return ConvertPartnerListFromFlag(notice.value1).empty()
                 ? Nothing()
                 : view.ShowSystemMessage(
                       {.text = "交流に参加したパートナーたちともっと仲良くなった!", .clearTextBeforeShow = true});
    case Kind::Text:
      return notice.text1.empty() ? Nothing() : Say(notice.text1);
    case Kind::ColorText:
      return ColorText();
    case Kind::CharaSpeak:
      return CharaSpeak();
    case Kind::ItemDrop:
      return view.basicInfo->DropItem({DropItemType(notice.value1), notice.value2});
    case Kind::ShowNonPartyCharacter:
      return view.layered2dCharacter->ShowNonPartyCharacter(CardId(notice.value1));
    case Kind::HideNonPartyCharacter:
      return view.layered2dCharacter->HideNonPartyCharacter(CardId(notice.value1));
    case Kind::WaitTouch:
      return view.WaitForReader();
    case Kind::WaitTouchOrTime:
      // value1 is the time limit here. A touch ends the wait sooner.
      return TouchManager::WaitTimeOrTouch(notice.value1);
    case Kind::WaitPartResultShow:
      // A fixed wait that a touch doesn't shorten.
      return WaitFor(6);
    default:
      // These types take effect at once, while Play is being called. The task that is returned has
      // nothing left to wait for.
      Stage();
      return Nothing();
  }
}

// Tells which notices end without a request for a touch. Condition and Stamina use the same test
// to leave early, so the two places can't disagree about what counts as unchanged.
bool NoticePlayer::EndsWithoutTouch() const {
  switch (notice.type) {
    case NoticeType::None:
      return true;
    case NoticeType::Condition:
      // A value3 of 1 has the condition announced even though it is the same as before.
      return notice.value1 == notice.value2 && notice.value3 != 1;
    case NoticeType::Stamina:
      return notice.value1 == notice.value2;
    case NoticeType::ParamByDuplicationCharacteristic:
      // Without a gain the text about the characteristic is still written, but the run goes on
      // without a touch.
      return notice.value3 == notice.value4;
    default:
      return false;
  }
}

// ---- the stage

void NoticePlayer::Stage() {
  Layered2dCharacterView& characters = *view.layered2dCharacter;
  switch (notice.type) {
    case NoticeType::ClearMessage:
      return view.ClearMessage();
    case NoticeType::ClearBottomArea:
      return view.ClearBottomArea();
    case NoticeType::ShowPartnerCharacter:
      return characters.ShowPartnerCharacter(PartnerType(notice.value1));
    case NoticeType::HidePartnerCharacter:
      return characters.HidePartnerCharacter(PartnerType(notice.value1));
    case NoticeType::MoveLeftMainCharacter:
      return characters.MoveLeftMainCharacter();
    case NoticeType::MoveCenterMainCharacter:
      return characters.MoveCenterMainCharacter();
    case NoticeType::ShowMainCharacter:
      return view.ShowMainCharacter();
    case NoticeType::SetMainCharaMotion:
      return SetMainCharaMotion();
    case NoticeType::PlayVoice:
      return PlayVoice();
    case NoticeType::SetCommuParamGetParticle:
      // Nothing is shown yet. The result is left in the view that animates the parameters, so this
      // notice has to come before the one whose animation should use it.
      view.paramGetRenovate->commuResultType = CommuResultType(notice.value1);
      return;
    case NoticeType::DebugParam:
      // Takes the stamina from the run and not from the notice, then lets the pose follow it.
      view.basicInfo->SetStamina(data.Stamina());
      return view.RefreshMainCharaMotion();
    default:  // the lists of characteristics read the run when they open
      return;
  }
}

void NoticePlayer::PlayVoice() {
  // value1 chooses the speaker: 1 is the main character, 2 is the partner in value2. Any other
  // number plays nothing.
  if (notice.value1 == 1) view.layered2dCharacter->PlayVoiceMainCharacter(notice.text1);
  if (notice.value1 == 2) view.layered2dCharacter->PlayVoicePartnerCharacter(PartnerType(notice.value2), notice.text1);
}

// text1 is a list separated by commas: three fields for the motion and an optional fourth for a
// voice. For "a,b,c,d" the motion is a, b, c and the voice is d. Empty fields count, so "a,b,"
// still has three. Further fields are ignored.
void NoticePlayer::SetMainCharaMotion() {
  std::vector<std::string> fields;
  for (const auto field : std::views::split(notice.text1, ',')) fields.emplace_back(field.begin(), field.end());
  // With fewer than three fields the pose stays as it is. The test also protects the three
  // accesses by index below.
  if (fields.size() < 3) return;
  view.layered2dCharacter->SetMainCharaMotion({fields[0], fields[1], fields[2]});
  if (fields.size() > 3) view.layered2dCharacter->PlayVoiceMainCharacter(fields[3]);
}

// ---- messages

Task<> NoticePlayer::Say(std::string text, std::string_view color) {
  return view.ShowSystemMessage({.text = std::move(text), .color = std::string(color), .isAnimate = !manner.isLogOnly});
}

Task<> NoticePlayer::Continue(std::string text, std::string_view color) {
  return view.ShowSystemMessage(
      {.text = std::move(text), .color = std::string(color), .startNewLine = false, .isAnimate = !manner.isLogOnly});
}

// Writes the lines in order, each on a new line or behind the previous one as it asks. They are
// taken by value, so they stay alive in the coroutine while it waits between them.
Task<> NoticePlayer::SayModeLines(SpecialCommandMessages lines, bool pauses) {
  for (const SpecialCommandMessage& line : lines)
    co_await (line.startNewLine ? Say(line.text, line.color) : Continue(line.text, line.color));
  // There is no pause if no line was written, or if nobody is reading because the text only goes
  // into the log.
  if (pauses && !lines.empty() && !manner.isLogOnly) co_await TouchManager::WaitTimeOrTouch(MessageWaitTime);
}

// Gives the player time to read inside an episode. Outside one it returns at once, and the wait is
// left to the caller.
Task<> NoticePlayer::PauseInEpisode() {
  const RunSettings& settings = data.settings;
  // Both settings must agree before an episode counts as skipped. The second is only asked if the
  // first is set.
  if (settings.InEpisode && !manner.isLogOnly && !(settings.IsSkip && settings.IsSkipCurrentEpisode()))
    co_await TouchManager::WaitTimeOrTouch(MessageWaitTime);
}

// Takes the colour and the text out of the first colour tag. If the tag has the colour #12ab9F and
// encloses "Up", then "Up" is said in #12ab9F. Text outside the tag is dropped, and the match
// stops at the first closing tag.
Task<> NoticePlayer::ColorText() {
  if (notice.text1.empty()) return Nothing();
  // Static, so the expression is compiled once and not for every notice.
  static const std::regex tagged("<color=(#[0-9a-fA-F]{6})>(.*?)</color>");
  std::smatch match;
  return std::regex_search(notice.text1, match, tagged) ? Say(match.str(2), match.str(1)) : Say("");
}

Task<> NoticePlayer::CharaSpeak() {
  const CharaId speaker = IkuseiDataManager::GetCharacterIdByLogIconIndex(notice.value1);
  // value1 is the number of an icon in the log. It serves twice: to find the speaker's name, and
  // as the icon beside the entry. The false says that it isn't the player who speaks.
  return view.ShowCharaMessage(notice.text1, IkuseiDataManager::GetCharacterName(speaker), false, {notice.value1});
}

// ---- parameters. A view shows the change; its text only goes into the log

std::vector<ParamChange> NoticePlayer::Changes() const {
  const auto [before, after] = ConvertCommuParamChange(notice);
  std::vector<ParamChange> changes;
  for (const ParamType type : ConvertParamUpTypeList(notice.text1))
    changes.push_back({type, before.GetVal(type), after.GetVal(type)});
  return changes;
}

// Only logs the change, unless it is the last notice of its stage: then the text is also shown in the message box,
// which asks for a touch.
Task<> NoticePlayer::Report(ParamChange change) {
  // A change from 300 to 300 is silent, unless 300 is the maximum.
  if (!IsWorthTelling(change)) co_return;
  if (manner.isLastNotice) co_return co_await Say(LineOf(change), ColourOf(change.Gain()));
  data.log.AddLogSystemMessage(LineOf(change), ColourOf(change.Gain()), true, false);
}

Task<> NoticePlayer::ParamAtCommu() {
  const std::vector<ParamChange> changes = Changes();
  // The animation receives all changes, including those not worth telling. The filter below
  // applies only to the text.
  co_await view.paramGetRenovate->AnimateParamGet(changes, Position::Default, Light::HasLightParticle);
  for (const ParamChange& change : changes)
    if (IsWorthTelling(change))
      co_await view.ShowSystemMessageCaseParamAtCommu(LineOf(change), ColourOf(change.Gain()));
}

Task<> NoticePlayer::ParamMultiple() {
  co_await view.paramGetRenovate->AnimateParamGet(Changes(), Position::Default, Light::HasLightParticle);
  // On the last notice of a stage each change is shown in the box, one after another, since Report
  // decides this for each change.
  for (const ParamChange& change : Changes()) co_await Report(change);
  co_await SayModeLines(data.CountGain(notice));
}

// Handles notices with a single parameter: value1 is its type, value2 the value before and value3
// the value after. With 40 and 55 the view animates that step, and Report then writes the line.
Task<> NoticePlayer::OneParam(Position position, Light light) {
  const ParamChange change{ParamType(notice.value1), notice.value2, notice.value3};
  // Leaves before anything is shown if value1 isn't a parameter or the change isn't worth telling.
  if (!IsParam(change.type) || !IsWorthTelling(change)) co_return;
  // Only the animation is left out when just the log is wanted. Report still runs.
  if (!manner.isLogOnly) co_await view.paramGetRenovate->AnimateParamGet(std::vector(1, change), position, light);
  co_await Report(change);
}

Task<> NoticePlayer::ParamAtEpisode() {
  co_await OneParam(Position::Scenario, Light::NoLightParticle);
  // Runs even if OneParam has left early, so the lines of a mode don't depend on the parameter
  // being announced.
  co_await SayModeLines(data.CountGain(notice));
}

Task<> NoticePlayer::ParamAtSkill() {
  co_await OneParam(Position::Default, Light::NoLightParticle);
  co_await SayModeLines(data.CountGain(notice));
}

// ---- condition and stamina

Task<> NoticePlayer::Condition() {
  if (EndsWithoutTouch()) co_return;
  const auto before = ConditionType(notice.value1), after = ConditionType(notice.value2);
  // Recovery takes two lines: first that the injury has healed, then the new condition.
  if (before == ConditionType::Injury)
    co_await Say(data.MainCharacterName + "の怪我が治った。", ConditionNoticeTextColor);
  // Comes before the text is awaited, so that the sound doesn't lag behind the line.
  if (after == ConditionType::Injury) IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInjure);
  co_await Say(data.MainCharacterName + std::string(GetConditionNotice(after)), ConditionNoticeTextColor);
  // Header and pose follow after the text, so the player reads the reason before seeing the
  // effect.
  view.basicInfo->SetCondition(after);
  view.RefreshMainCharaMotion();
  co_await PauseInEpisode();
}

// value1 and value2 are the stamina before and after. From 60 to 45 the gain is -15, which gives
// the text for a loss in red. A positive value3 leaves out the text and a positive value4 keeps
// the pose, but the header is updated in either case.
Task<> NoticePlayer::Stamina() {
  if (EndsWithoutTouch()) co_return;
  const int gain = notice.value2 - notice.value1;
  const bool isSilent = notice.value3 > 0, keepsPose = notice.value4 > 0;
  if (!isSilent) co_await Say(data.MainCharacterName + std::string(GetStaminaChangeText(gain > 0)), ColourOf(gain));
  view.basicInfo->SetStamina(notice.value2);
  if (!keepsPose) view.RefreshMainCharaMotion();
  co_await PauseInEpisode();
}

Task<> NoticePlayer::PartnerCondition() {
  const auto partner = PartnerType(notice.value1);
  const auto condition = PartnerConditionType(notice.value2);
  // The partner may have no panel at the moment. Then only the icon is left out and the message is
  // still said.
  if (PartnerCharacterInfo* info = view.partnerCharacter->GetPartnerInfo(partner)) info->SetConditionIcon(condition);
  return Say(data.GetPartnerCharacterName(partner) + std::string(GetPartnerCharacterConditionDesc(condition)));
}

// ---- characteristics

Task<> NoticePlayer::SayCharacteristic() {
  const auto id = CharacteristicId(notice.value1);
  co_await Say(data.MainCharacterName + "が");
  co_await Continue(IkuseiDataManager::GetCharacteristicTitle(id), GetCharacteristicTextColorCode(id));
  co_await Continue("を獲得したようだ！");
}

Task<> NoticePlayer::Characteristic() {
  // If only the log is wanted, a finished task takes the place of the animation, so both branches
  // below work unchanged.
  Task<> animation = manner.isLogOnly ? Nothing() : view.paramGetRenovate->AnimateCharacteristic(notice.value1);
  if (data.settings.InEpisode) {
    // The text starts together with the animation here, so the previous line has to go first.
    view.ClearMessage();
    std::vector<Task<>> together;
    // Moved in one at a time, since an initialiser list would copy the tasks.
    together.push_back(std::move(animation));
    together.push_back(SayCharacteristic());
    co_await All(std::move(together));
  } else {
    // Outside an episode the text waits until the animation has ended.
    co_await animation;
    co_await SayCharacteristic();
  }
  co_await PauseInEpisode();
}

// For a characteristic that the character already has, which gives a parameter instead. value1 is
// the characteristic, value2 the parameter, value3 and value4 its values before and after. With
// 100 and 110 the last of its own lines ends in ＋10.
Task<> NoticePlayer::DuplicateCharacteristic() {
  const ParamChange change{ParamType(notice.value2), notice.value3, notice.value4};
  co_await SayCharacteristic();
  co_await Say("すでに入手している特性です。", BlueTextColor);
  if (change.Gain() != 0)
    co_await Say(fmt::format("{}＋{}", GetParamName(change.type), std::abs(change.Gain())), BlueTextColor);
  // No pause inside, because the waiting below covers these lines as well.
  co_await SayModeLines(data.CountGain(notice), false);
  // The same comparison as in EndsWithoutTouch, so without a gain neither this method nor
  // ShowNotice waits.
  if (change.Gain() == 0) co_return;
  co_await PauseInEpisode();
  // The counterpart of PauseInEpisode for the time outside episodes. Only one of the two can wait,
  // as they test InEpisode in opposite ways. The last notice leaves the wait to its caller.
  if (!data.settings.InEpisode && !manner.isLastNotice && !data.IsTextAuto()) co_await view.WaitTouchOrAuto();
}

// ---- an interaction

// The character's motion during an interaction, in the order of the parameters.
const MotionInfo& MotionDuring(ParamType commu) {
  // Static, because the caller gets a reference into the table.
  static const std::array<MotionInfo, 5> motions{{{"exp_serious01", "ac_koutei02", ""},
                                                  {"exp_smile02", "ac_joy01", ""},
                                                  {"exp_smile01", "ac_relax01", ""},
                                                  {"exp_normal01", "ac_think01", ""},
                                                  {"exp_smile02", "ac_wave01", ""}}};
  // A type whose index is outside the five entries throws instead of reading past the table.
  return motions.at(IndexOf(commu));
}

// Plays an interaction from start to result: value1 is the interaction, value2 the result and
// value3 the partners as flags. The motion must be set before the animation, which runs with it.
Task<> NoticePlayer::CommuResult() {
  const auto commu = ParamType(notice.value1);
  const auto result = CommuResultType(notice.value2);
  const std::vector<PartnerType> partners = ConvertPartnerListFromFlag(notice.value3);
  view.layered2dCharacter->SetMainCharaMotion(MotionDuring(commu));
  co_await view.commuPlaying->Animate(commu, data.GetCommuPlayingText(commu), partners);
  // Without a result no motion for one follows, so the pose for the interaction has to be taken
  // back here.
  if (result == CommuResultType::None) view.RefreshMainCharaMotion();

  view.ClearMessage();
  view.layered2dCharacter->PlayVoiceMainCharacter(data.voices.GetCommuResultSerif(result));
  if (result != CommuResultType::None) {
    using namespace IkuseiSoundManager;
    // The order must match the numbers of the results, starting at 1.
    constexpr std::array sounds{SENameCommuResultSuccessMessage, SENameCommuResultBigSuccessMessage,
                                SENameCommuResultFailureMessage};
    view.layered2dCharacter->SetMainCharaMotion(data.GetResultCutInMotion(result));
    // Result 1 takes entry 0. None is excluded above, because subtracting 1 from a zero would wrap
    // round and make the access throw.
    PlaySE(sounds.at(size_t(result) - 1));
  }

  const auto title = GetCommuResultTitleColorText(result);
  co_await view.ShowSystemMessageCaseCommuResultTitle(data.GetCommuTitle(commu) + " ", std::string(title.first),
                                                      std::string(title.second));
  const std::vector<std::string> names = NamesOf(FacesOf(data, partners));
  // The first name starts a new line and the others follow behind a comma. Two partners A and B
  // give "A、B", then "と" and the report on the same line.
  for (const std::string& name : names)
    co_await (name == names.front() ? Say(name, RedTextColor) : Continue("、" + name, RedTextColor));
  if (!partners.empty()) co_await Continue("と");
  co_await Continue(ConvertName(data.GetCommuReport(commu, result)));
}

// Empty notices are left out, as they would only fill the log.
void LogNotice(const NoticeInfo& notice) {
  if (notice.type == NoticeType::None || !IsDebugOrEditor()) return;
  Debug::LogFormat("notice type : {} val1 : {} val2 : {} val3 : {} val4 : {} val5 : {} tex1 : {}", int(notice.type),
                   notice.value1, notice.value2, notice.value3, notice.value4, notice.value5, notice.text1);
}

}  // namespace

// Applies what is still open, shows the notice in one of three ways, and then waits for the reader
// if asked to. The player lives in this coroutine, so it outlasts the task that it returns.
Task<> IkuseiPresenter::ShowNotice(NoticeInfo notice, NoticeManner manner) {
  LogNotice(notice);
  NoticePlayer player(*this, notice, manner);
  // Runs for each notice before anything is shown, whatever its type. If it yields an episode,
  // that is played in place of the usual text.
  if (const auto episode = Stages::ApplyNotice(*data, notice)) {
    view->SetAutoInProgress();
    view->HideBasicInfoView();
    co_await StartEpisodes(std::vector(1, *episode), ComebackTimingType::OnEndActionSelect);
    view->basicInfo->Show(true);  // the header shows what the rest has restored
    view->ShowMainCharacter();
  } else if (notice.type == NoticeType::SpecialCommand) {
    co_await ExecSpecialCommandProcessOnNotice(notice);
  } else {
    co_await player.Play();
  }
  // Reached after all three ways. If the player has touched the screen since the last message,
  // this returns at once, so a pause inside the notice doesn't lead to a second touch.
  if (manner.waitTouch && !player.EndsWithoutTouch()) co_await view->WaitForReader();
}

}  // namespace Ikusei
