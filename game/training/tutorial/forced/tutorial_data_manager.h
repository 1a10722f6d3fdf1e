// The rules of a new player's scripted run: those of a mode, with TutorialCourse instead of random outcomes.
#pragma once

#include "core/random.h"
#include "data/training/ikusei_util.h"
#include "training/modes/inspiration/hirameki_data_manager.h"
#include "training/modes/plain/magical_house_garden_presenter.h"
#include "training/saves/save_archive.h"
#include "training/tutorial/forced/tutorial_course.h"

namespace Ikusei {

// Replaces the chances of Mode by what the course dictates for the current turn, and leaves the
// rest of the work to Mode. Since Mode is a template parameter, its members are reached through
// this-> or Mode::; a bare name wouldn't be looked up there.
template <class Mode, IkuEpiId episode>
class TutorialDataManager : public Mode {
 public:
  TutorialCourse course;  // not saved: an interrupted run starts over

  // Call it when the part's turns have been built.
  void InitializeTurnData() {
    // Turns after 11 are dropped, as the course has no outcomes for them.
    OrderedMap<int, Turn> kept;
    for (const auto& [no, turn] : this->turns)
      if (no <= TutorialCourse::lastTurn) kept.Add(no, turn);
    this->turns = std::move(kept);
  }

  // ---- commus
  Notices ExecCommu(ParamType type) override {
    const CommuResultType result = course.RecordCommu(this->CurrentTurnNo(), type);
    // The partner must join before the success is worked out, so that somebody is there to give a
    // characteristic in turn 5.
    if (IsTurn(TutorialCourse::partnerGiftTurn)) MakeSomebodyJoin(type);
    return result == CommuResultType::Failed ? this->FailedCommu(type) : this->SuccessedCommu(type);
  }
  int GetConsumeStaminaAtCommuBaseValue(ParamType) override { return -30; }
  // Must agree with RecordCommu, which reports a great success in the same turn.
  int GetCommuGreatSuccessProb(ParamType) override { return IsTurn(TutorialCourse::greatSuccessTurn) ? 100 : 0; }
  bool JudgeDropR() override { return false; }
  bool JudgeDropN() override { return false; }

  // ---- characteristics
  NoticeInfo AddCharacteristicFromCommu(ParamType, CommuResultType resultType) override {
    if (resultType != CommuResultType::GreatSuccess || !IsTurn(TutorialCourse::greatSuccessTurn)) return {};
    return this->AddCharacteristic(TutorialCourse::earnest, false);
  }
  Notices AddCharacteristicFromPartnerCharacterAtCommu(ParamType type) override {
    if (!TutorialCourse::PartnersGive(this->CurrentTurnNo())) return {};
    return Mode::AddCharacteristicFromPartnerCharacterAtCommu(type);
  }
  GivenCharacteristicDic partnerCharacterCharacteristicDic() override {
    GivenCharacteristicDic given = Mode::partnerCharacterCharacteristicDic();
    // In turn 5 each row becomes certain; in other turns the mode's own chances stand.
    if (!IsTurn(TutorialCourse::partnerGiftTurn)) return given;
    for (auto& [partner, rows] : given)
      for (GivenCharacteristic& row : rows) row.probability = 100;
    return given;
  }

  // ---- rest
  Notices ExecRest() override {
    course.RecordRest(this->CurrentTurnNo());
    return Mode::ExecRest();
  }
  RestResult RandomRestResult(int) override { return RestResult::LargeSuccess; }
  // Ignores the drawn result and adds the whole of MaxStamina.
  Notices ProcessRest(bool, int) override { return {this->AddStamina(Mode::MaxStamina)}; }

  // ---- the run's only episode. Its texts are the only ones that wait for a touch
  std::vector<IkuEpiId> GetCurrentFrameEpisode(IkuEpiFrame frame) override {
    if (!IsTurn(TutorialCourse::episodeTurn) || frame != IkuEpiFrame::after) return {};
    // Marks the episode as met, which IsTextAuto checks before it lets the texts wait.
    this->storage().occurrenceEpiIdDic[episode] = 1;
    return {episode};
  }
  bool IsTextAuto() override {
    return !IsTurn(TutorialCourse::episodeTurn) || !this->settings.InEpisode ||
           !this->State().occurrenceEpiIdDic.contains(episode);
  }

 protected:
  void SetUpMode() override {
    // The mode's setup must run first, since the lines below remove part of what it may have
    // filled in. Taking earnest from the partners keeps it for the great success in turn 10.
    Mode::SetUpMode();
    this->storage().skillInfoDic.clear();
    for (auto& [partner, rows] : this->givenCharacteristics)
      std::erase_if(rows, [](const GivenCharacteristic& row) { return row.tokusei_id == TutorialCourse::earnest; });
  }
  void Fields(SaveArchive& a) override {
    // Written records leave out the mode's own slots; only reading visits them.
    if (a.IsReading()) Mode::Fields(a);
  }

 private:
  bool IsTurn(int no) { return this->CurrentTurnNo() == no; }

  void MakeSomebodyJoin(ParamType commu) {
    const int slots = int(this->Partners().size());
    // Without partners there is no number to draw, and somebody who has already joined is enough.
    if (slots == 0 || !this->GetJoinedPartners(commu).empty()) return;
    // Partners count from 1: with three of them, Int(1, 4) draws 1, 2 or 3.
    this->ChangePartnerJoinProb(PartnerType(Random::Shared().Int(1, slots + 1)), commu, 100, false);
  }
};

class HiramekiTutorialDataManager : public TutorialDataManager<HiramekiDataManager, IkuEpiId(11424)> {
 public:
  NoticeInfo PlusHiramekiPoint(int) override { return {}; }
  Notices AddCharacteristicFromPartnerCharacterAtCommu(ParamType type) override {
    // Counted at each interaction, even in turns in which the base class then gives nothing.
    AddActionNum(KeyActionType::Special);
    return TutorialDataManager::AddCharacteristicFromPartnerCharacterAtCommu(type);
  }
};

class MagicalHouseTutorialDataManager : public TutorialDataManager<MagicalHouseGardenDataManager, IkuEpiId(100108)> {
 public:
  Notices ProcessRest(bool, int) override {
    Notices notices = RestClosing(RestResult::LargeSuccess);
    // Added after the closing notices, so value3 is set on the stamina notice alone.
    notices.emplace_back(AddStamina(MaxStamina)).value3 = 1;
    return notices;
  }
};

}  // namespace Ikusei
