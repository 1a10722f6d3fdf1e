// IkuseiDataManager: the state of one training run, and every common rule that changes it. A rule reports what happened
// as a list of notices; it shows nothing, waits for nothing and asks no server. stages.h puts the rules in the order of
// a turn. A training mode derives from this class, overrides what it changes, and saves its own state in Fields.
//
//   const auto data = std::make_unique<HiramekiDataManager>();
//   if (!data->Initialize()) return;  // resumes from the save, or starts the run that the server has accepted
//   ...
//   data->SaveSafetyFile();           // at the end of each frame
//
// The first access of a frame may load the state anew, so keep no reference into it across a wait. Several getters roll
// dice or use up an item; they say so.
#pragma once

#include "core/formats/bytes.h"
#include "core/log.h"
#include "data/training/commu_tables.h"
#include "data/training/constant_tables.h"
#include "data/training/episode_tables.h"
#include "training/rules/ikusei_data_storage.h"
#include "training/rules/run_log.h"
#include "training/rules/run_settings.h"
#include "training/rules/run_tips.h"
#include "training/rules/run_voices.h"

namespace Manager {
enum class CommonBGM : int32_t;
namespace IkuseiData {
struct PartResultInfo;
struct SpecialCommandInfo;
}  // namespace IkuseiData
}  // namespace Manager

namespace Ikusei {

class SaveArchive;
struct IkuseiSaveData;
struct RunSetup;
struct StageResult;

using Manager::CharacteristicType;
using CommuRow = Manager::IkuseiData::IkuCommuTable::Info;
using EpisodeRow = Manager::IkuseiData::IkuEpiTable::Info;
using GivenCharacteristic = Manager::IkuseiData::CardGiveCharacteristicTable::Info;
using GivenCharacteristicDic = OrderedMap<PartnerType, std::vector<GivenCharacteristic>>;
using CharacteristicRankDic = OrderedMap<int, std::vector<CharacteristicId>>;
using SpecialCommandMessages = std::vector<SpecialCommandMessage>;

class IkuseiDataManager {
 public:
  IkuseiDataManager();
  virtual ~IkuseiDataManager();
  IkuseiDataManager(const IkuseiDataManager&) = delete;

  // ==== Beginning and saving (set_up.cpp, saves/save_cycle.cpp)

  // With the device's files and settings. False: the run can't be had, and the game is on its way to the title.
  // Throws when the master data doesn't suit the run.
  bool Initialize();
  // Without any file, for simulations. They throw for what Initialize reports.
  void StartRun(const RunSetup& setup);
  void ResumeRun(const IkuseiSaveData& saveData, const RunSetup& setup);

  bool IsComeback = false;              // the run was resumed ...
  ComebackTimingType ComebackTiming{};  // ... at this stage

  // Notes the stage at which a resumed run goes on. Only a frame's last one reaches the disk, in SaveSafetyFile.
  void SaveData(ComebackTimingType timing, bool isComebackData = true);
  void SaveSafetyFile();
  bool CanSave() const { return onSave != nullptr; }             // false after a failure; a dialog leads to the title
  Bytes Encode(ComebackTimingType timing, bool isComebackData);  // what a file would hold now
  std::function<void(Bytes comeback)> onSave;                    // takes each save; Initialize points it at the disk

  // For reading. Stamina and condition have their own accessors, which a mode may override.
  const IkuseiDataStorage& State() { return storage(); }

  RunLog log;
  RunSettings settings;
  RunVoices voices{*this};
  RunTips tips{*this};

  // ---- what the screen and the modes share
  ParamType SelectedCommu = ParamType::Passion;
  BottomAreaType BottomArea{};
  bool IsShowingTerminalArea = false;   // a mode's own panel is open
  bool DuringPostPartEndApi = false;    // the report is on its way
  bool IsShowEndReleaseWindow = false;  // the spot has closed: the run ends with this part
  float EpisodePlaySpeed = 1;
  virtual bool IsTextAuto();
  ParamType AutoSelectParmaType();            // may roll
  virtual bool RestsInAuto(ParamType commu);  // instead of a commu that fails too easily

  // ---- the notices that are still to be shown; they are saved
  void SetRemainingNotice(const Notices& notices);  // appends them
  NoticeInfo DequeueRemainigNotice();
  void ClearRemainingNoticeList() { storage().remainingNoticeList.clear(); }
  int RemainingNoticeNum() { return int(State().remainingNoticeList.size()); }
  int RemainingComebackNoticeNum();

  // ---- the developers' log
  bool isTracing = false;  // Initialize turns it on in their builds
  template <class... Args>
  void Trace(fmt::format_string<Args...> format, Args&&... args) const {
    if (isTracing) Log::Info(format, std::forward<Args>(args)...);
  }
  void DebugLog(std::string_view methodName);

  // ==== Turns and parts (turns.cpp)

  static constexpr int turnsPerPart = 15;  // in serials
  int CurrentTurnNo() { return State().currentTurnNo; }
  int CurrentPartNo() { return State().currentPartNo; }
  IkuPartId CurrentPartID() { return State().currentPartID; }
  int GetCurrentTurnSerialNumber() { return (CurrentPartNo() - 1) * turnsPerPart + CurrentTurnNo(); }
  static int GetPartNumWithTurnSerialNumber(int turnSerialNumber);
  virtual int MaxPartNo() { return 4; }
  bool IsLastPart() { return CurrentPartNo() == MaxPartNo(); }

  IkuSkillTriggerTime CurrentTiming() { return State().currentTiming; }
  void SetCurrentTiming(IkuSkillTriggerTime timing) { storage().currentTiming = timing; }
  bool InSubTurn() { return State().inSubTurn; }
  void SetInSubTurn(bool b) { storage().inSubTurn = b; }
  void SetTurnNo(int no);  // enters that turn
  void PlusTurn() { SetTurnNo(CurrentTurnNo() + 1); }
  void StartNextPart(IkuPartId id);  // forgets the history of the parameters
  void SetDebugStartTurnNo();
  void SetDebugStartPartNo();

  void RebuildTurnData();
  const Turn& GetCurrentTurn() { return turns.Get(CurrentTurnNo()); }
  int GetTurnCount() const { return int(turns.size()); }
  int GetTurnRemainingNum() { return GetTurnCount() - GetCurrentTurn().no + 1; }  // with the current one
  virtual bool IsThereSubTurn() { return !GetCurrentTurn().subTurnCommands.empty(); }
  std::vector<CommandType> GetCurrentTurnSucCommands();
  std::vector<CommandType> GetOfferedCommands();  // now: those of the turn, or of its sub-turn
  std::vector<std::string> GetCurrentPartBGNameList() const;
  std::string GetLastBGName();
  std::string GetCurrentPartFirstBGName();
  static constexpr float GetShowTurnTitleDuration() { return 1; }

  // ---- the spot
  ResinId GetResinId() { return State().resinId; }
  std::string GetResinName();
  Manager::KuniType GetKuniType();
  Manager::CommonBGM GetCountryBGMType();
  SpecialCommandId GetSpecialCommandId();
  std::vector<std::string> GetTokusyuHintSlideNameList();
  bool IsResinHighScore();  // the score beats all earlier runs there
  bool IsFirstSpot();       // there are none

  // ---- drops
  void ReloadDropProb();
  ItemDrop LotteryItemDrop();
  virtual bool JudgeDropR();
  virtual bool JudgeDropN();
  virtual int DropNumN();
  virtual int DropNumR();
  virtual int GetAPISendDropNum(DropItemType type);
  int GetDropNum(DropItemType type) { return GetAPISendDropNum(type); }
  virtual std::vector<DropItemType> GetDropItemShownScenarioResult() { return State().dropItemList; }

  // ---- the report at the end of a part
  Manager::IkuseiData::PartResultInfo GetPartResultInfo();
  virtual Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo();

  // ==== A mode's own steps. The stages (stages.h) call them, for the screen as for simulations

  // Carries out a stage. A mode may act before the common rule, after it or in its place; the result's `next` leads on.
  virtual StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common);
  virtual void ExecSpecialCommandProcessOnStartTurn() {}                         // before the skills of that moment
  virtual Notices ExecSpecialCommandProcessOnStartActionSelect() { return {}; }  // after them; not in a sub-turn
  virtual void SaveNoticeAtCommuSuccess(const Notices&, const std::vector<SkillCutInInfo>&) {
  }  // of any but a forced rest
  // What the end of an episode brings. Nothing: it has changed nothing, and needs no save.
  virtual std::optional<NoticeInfo> ExecSpecialCommandProcessOnEpisodeLast(IkuEpiId) { return {}; }

  // ==== The trained character (character.cpp)

  CharaId MainCharacterCharaId{};
  std::string MainCharacterName;
  CardId MainCharacterCardId() { return State().mainCharacterCardId; }
  std::string GetMainCardName();
  bool GetMainCharacterIsAdult();
  static std::string GetCharacterName(CharaId id);
  std::vector<std::string> GetAllLayered2dFileName();  // the models of the main card and of each partner
  MotionInfo GetMainCharaMotionInfo();
  MotionInfo GetResultCutInMotion(CommuResultType result);
  virtual bool CanShowMainCharacter() { return true; }

  // ---- parameters. Skills and items change a gain where isEffectedSkillAndItem is set; skills not that of a memory
  ParamValue GetCurrentParam() { return State().currentParam; }
  int GetCurrentParam(ParamType param) { return State().currentParam.GetVal(param); }
  int GetCurrentParamSum() { return State().currentParam.GetTotalVal(); }
  ParamType GetLowestParamType();  // rolls among equals
  void AddCurrentParam(ParamType type, int plusValue, ParamUpType upType, bool isEffectedSkillAndItem, bool isMemories);
  // Two ways to it that a mode may watch.
  virtual void AddCurrentParamByIndex(int idx, int plusValue, ParamUpType upType, bool isEffectedSkillAndItem,
                                      bool isMemories);
  virtual void AddCurrentParams(ParamValue c, ParamUpType upType, bool isEffectedSkillAndItem, bool isMemories);
  void DebugForceCurrentParam(ParamType type, int debugValue);

  std::pair<int, int> GetEachScore() { return {GetCurrentParamSum(), State().characteristicScore}; }
  int GetTotalScore() { return GetCurrentParamSum() + State().characteristicScore; }
  std::vector<MedalId> CurrentMedalIdList() { return State().currentMedalIdList; }
  void UpdateCurrentMedalIdList();

  // ---- stamina and condition
  static constexpr int MaxStamina = 100;
  virtual int Stamina() { return State().stamina; }
  virtual void SetStamina(int value) { storage().stamina = std::clamp(value, 0, MaxStamina); }
  NoticeInfo AddStamina(int amount);
  virtual ConditionType Condition() { return State().condition; }
  virtual void SetCondition(ConditionType value);  // None: one by chance
  NoticeInfo ChangeCondition(ConditionType value);

  void RecoverStaminaTurnStart();
  Notices RecoverConditionTurnStart();  // a cold or an injury may heal; else the partners' colds
  Notices ChangeConditionTurnStart();   // a good condition may end
  virtual int GetChangeConditionProbTurnStart();

  // ---- what a mode adds to the notices of gains
  virtual SpecialCommandMessages SpecialCommandParamByEpisodeMessage() { return {}; }
  virtual SpecialCommandMessages SpecialCommandParamBySkillMessage() { return {}; }
  virtual SpecialCommandMessages SpecialCommandParamByMultiSkillMessage(int /*count*/) { return {}; }
  virtual SpecialCommandMessages SpecialCommandParamByDuplicationCharacteristicMessage() { return {}; }

  // ==== Characteristics (characteristics.cpp)

  std::vector<CharacteristicId> GetPossessCharacteristicIdList() { return State().possessCharacteristicList; }
  bool HasCharacteristic(CharacteristicId id);
  NoticeInfo AddCharacteristic(CharacteristicId id, bool isMemories);  // one that is held raises a parameter
  Notices Teach(CharacteristicId id, CharaId teacher, int icon);       // with the teacher's line
  NoticeInfo DeleteCharacteristic(CharacteristicId id);
  void DebugForceCurrentCharacteristic(const std::vector<CharacteristicId>& idList);
  void RecalculateCharacteristicScore();
  static std::string GetCharacteristicTitle(CharacteristicId id);
  static std::string GetCharacteristicDesc(CharacteristicId id);

  // ---- lotteries. New ones come first; with nothing to draw from there is no notice
  NoticeInfo AddCharacteristicFromType(CharacteristicType type, int rarity = INT32_MAX);  // up to that rank
  virtual NoticeInfo AddCharacteristicFromCommu(ParamType type, CommuResultType resultType);
  virtual Notices AddCharacteristicFromPartnerCharacterAtCommu(ParamType type);
  virtual void ChangeGetCharacteristicProbFromSpecialCommand(float& /*prob*/) {}
  NoticeInfo AddPartnerCharacteristic(int rank);  // of that rank or above
  NoticeInfo AddPartnerCharacteristic(const std::vector<int>& rankList);
  virtual GivenCharacteristicDic partnerCharacterCharacteristicDic() { return givenCharacteristics; }
  std::vector<std::vector<GivenCharacteristic>> GetPartnerCharacteristicInfoList();
  CharacteristicRankDic GetPartnerCharacterCharacteristicRankDic();
  CharacteristicId LotteryCharacteristicRankDic(const CharacteristicRankDic& characteristicRankDic) const;

  // ==== Partners (partners.cpp)

  struct Partner {
    std::string name;
    CharaId charaId{};
    bool isAdult = false;
  };
  const OrderedMap<PartnerType, Partner>& Partners() const { return partners; }
  std::vector<PartnerType> GetPartnerTypeList();
  std::vector<CardId> GetPartnerCharacterCardIDList();
  std::string GetPartnerCharacterName(PartnerType partner) const { return partners.Get(partner).name; }
  CharaId GetPartnerCharacterCharaId(PartnerType partner) const { return partners.Get(partner).charaId; }
  bool GetPartnerCharacterIsAdult(PartnerType partner) const { return partners.Get(partner).isAdult; }
  int GetLogIconIndexByPartner(PartnerType partner) const;  // the character's id, unless an adult has its own
  static CharaId GetCharacterIdByLogIconIndex(int index);

  // ---- love. All five slots have one, 0 where they are empty
  static constexpr int partnerCharacterMaxLoveValue = 100;
  int GetPartnerCharacterLoveValue(PartnerType type);
  void SetPartnerCharacterLoveValue(PartnerType type, int val);
  void AddPartnerCharacterLoveValue(PartnerType type, int val);
  OrderedMap<PartnerType, int> GetPartnerCharacterLoveDic();
  int GetPartnerCharacterLoveTotalValue();
  double GetPartnerCharacterLoveAverageValue() { return GetPartnerCharacterLoveTotalValue() / 5.0; }
  std::vector<PartnerType> AddPartnerCharacterLoveValueAtCommu(ParamType type);  // returns who has joined
  float PartnerCharacterLoveCoeff(int loveValue) const;

  // ---- who joins which commu in this turn
  void LotteryPartnerCharacterJoin();
  void ChangePartnerJoinProb(PartnerType partner, ParamType param, int joinProb, bool ignoreCold);  // draws anew
  void RemovePartnerJoin(PartnerType partner);
  const JoinInfoDic& GetPartnerCharacterCommuJoinInfoDic(ParamType type);
  PartnerCommuJoinInfo GetPartnerCharacterCommuJoinInfo(ParamType commu, PartnerType partner);
  std::vector<PartnerType> GetJoinedPartners(ParamType commu);
  OrderedMap<PartnerType, std::pair<PartnerCommuJoinInfo, PartnerConditionType>> GetPartnerShowInfo(ParamType param);
  bool IsForceOutCommu(PartnerType partner);
  virtual bool IsForceOutCommuSpecialCommandData(PartnerType) { return false; }
  virtual float ChangePartnerLoveCoeffAtCommuJoin(float coeff) { return coeff; }
  virtual int GetPartnerCharacterCommuBonus(ParamType commu, PartnerType partner);  // per cent
  virtual int GetCommuBonus(ParamType type);                                        // of all who join

  // ---- colds
  PartnerConditionType GetPartnerCharacterCondition(PartnerType partner);
  void SetPartnerCharacterCondition(PartnerType partner, PartnerConditionType condition);
  bool HasPartnerCold(PartnerType partner) {
    return GetPartnerCharacterCondition(partner) == PartnerConditionType::Cold;
  }
  std::vector<bool> HasPartnerColdList();
  std::vector<PartnerType> GetHealthPartnerCharacterList();
  OrderedMap<PartnerConditionType, int> GetPartnerCharacterConditionCount();
  NoticeInfo LotteryPartnercharacterCatchColdAtCommu();

  // ==== Commus and rest (commu.cpp, rest.cpp)

  virtual bool IsForceRestExecCommu();  // rolls
  virtual Notices ExecCommu(ParamType type);
  virtual Notices SuccessedCommu(ParamType type) { return SuccessedCommuWith(type, {}); }
  virtual Notices SuccessedCommuWith(ParamType type, const Notices& noticesLast);
  virtual Notices FailedCommu(ParamType type);
  virtual Notices ExecCommuForceRest() { return ProcessRest(true, -1); }
  void AddActionNum(ParamType type);
  void AddActionNum(KeyActionType type);
  KeyActionType currentActionType{};  // the last that was counted

  // ---- gains and cost
  const CommuRow& GetCommuTableInfo(ParamType type) const { return commuTableInfoDic.Get(type); }
  virtual ParamValue GetCommuEffectParam(ParamType param);
  ParamValue GetShowCommuEffectParam(ParamType type);  // without partners, skills and chance
  ParamValue AddCommuEffectParam(ParamType type, CommuResultType resultType);
  void CalcCommuEffectPartnerCharacterCoeff(ParamValue& c, ParamType type);
  virtual void ChangeCommuEffectBySpecialCommand(ParamValue& /*c*/, ParamType /*type*/) {}
  virtual int GetConsumeStaminaAtCommuBaseValue(ParamType type) { return GetCommuTableInfo(type).stamina; }
  void ConsumeStaminaAtCommu(ParamType type);

  // ---- chances in per cent. Asking examines skills and may use up items
  virtual int GetCommuGreatSuccessProb(ParamType type);
  virtual int GetCorrectionCommuBigSuccess() { return constants.Correction_CommuBigSuccess; }
  virtual int GetCommuMissProb(ParamType type);
  virtual int GetDisplayCommuMissProb(ParamType type);  // without the partners' skills
  int GetInjuryProb(ParamType type);                    // after a miss
  float GetConditionCoeffAtCommu(ConditionType type);
  float GetTurnNumCoeff();

  // ---- levels and texts
  virtual int GetCommuLevel(ParamType param);
  virtual int MaxCommuLevel() { return 5; }
  float GetCommuLevelCoeff(ParamType param) { return 1 + float(GetCommuLevel(param) - 1) * 0.1f; }
  OrderedMap<ParamType, int> GetCommuLevelDicCopy();
  virtual NoticeInfo AddCommuExp(ParamType type);
  NoticeInfo AddCommuLevel(ParamType param, int addValue);
  std::string GetCommuTitle(ParamType type) const { return GetCommuTableInfo(type).subject; }
  OrderedMap<ParamType, std::string> GetCommuTitleDic() const;
  std::string GetCommuPlayingText(ParamType type) const;
  std::string GetCommuReport(ParamType commu, CommuResultType result) const;

  // ---- rest. A rate of -1 is that of a forced rest
  virtual Notices ExecRest();
  virtual Notices ProcessRest(bool forceRest, int greatSuccessProb);
  virtual RestResult RandomRestResult(int largeRate);
  Notices GetRestEpisode(RestResult result);
  Notices RestClosing(RestResult result) const;  // the two lines that end a rest

  // ==== Skills (skills.cpp, conditions.cpp)

  virtual Notices ActivateSkill();                        // those of the current timing
  virtual std::vector<SkillCutInInfo> CheckSkillCutin();  // of those that have acted and weren't announced
  void ResetActivatableSkill();                           // at the end of a turn
  int GetActivateSkillCountByIkuEffectType(IkuEffectType effectType);
  virtual void ChangeGreatSuccessBySkill(ParamType type, CommuResultType& result);
  virtual void ChangeEpisodeProbBySkill(int& charaProb, int& spotProb);

  bool CheckSkillTermAndLottery(const SkillInfo& skill);
  bool CheckSkillTerm(const SkillTerm& info, PartnerType possessionPartner);
  bool CheckKey(IkuKeyGroupId keyId);
  bool IsMatch(IkuKeyParamType paramType, int paramCode, int minVal, int maxVal);

  // ==== Items (items.cpp)

  std::vector<ItemInfo> GetItemInfoList();
  static ItemStateType GetItemState(const ItemInfo& item);
  std::vector<ItemStateType> GetItemStateList();
  int GetUnUseItemNum();
  bool IsItemUseAvailable();
  static const Manager::ItemTable::Info& EventItemInfo();  // empty without one
  bool IsUsedEventItem();
  void SetUnUseItemState(ItemID itemId);  // these two switch between UnUsed and CannotUse
  void SetCannotUseItemState(ItemID itemId);

  Notices UseItem(int idx);  // its key, from 1
  Notices ActivateItem();    // the effects of the current timing
  Notices ActivateItem(const Manager::ItemEffectTable::Info& effect, int itemDicKey, bool addActivatedItemIdxSet);
  void PlusItemProgressTurn();
  virtual void ChangeSubEpiProbByItem(int& charaProb, int& spotProb);

  // ---- for a mode that has items of its own
  using ItemEffectAction = std::function<void(float value)>;
  virtual Notices SpecialCommandActivateItem() { return {}; }
  virtual void PlusSpecialCommandItemProgressTurn() {}
  // Calls the action for each effect that fires; those of the type ParamGain are added to the sum instead.
  virtual void CheckAndFireSpecialCommandItemEffect(ItemEffectType, const ItemEffectAction&,
                                                    std::optional<float>& /*sum*/) {}

  // ==== Episodes (episodes.cpp)

  static constexpr IkuEpiId GetIkuKegadeyasumiEpisodeId() { return IkuEpiId(-1); }  // the forced rest
  static constexpr IkuEpiId GetIkuRecoveryEpisodeId() { return IkuEpiId(-2); }
  enum class SubEpiType : int32_t { None, Chara, Spot };

  // ---- which play
  virtual std::vector<IkuEpiId> GetCurrentFrameEpisode(IkuEpiFrame frame);  // draws, counts and elects them
  IkuEpiId LotterySubEpi(int turnSerialNo, IkuEpiFrame frame, bool isEpisodePlayCountDebug);
  std::vector<EpisodeRow> GetSubEpi(int turnSerialNo, IkuEpiFrame frame, SubEpiType type);
  std::vector<EpisodeRow> SearchEpisode(const std::vector<EpisodeRow>& epiList, bool isMainEpi, int turnSerialNo,
                                        IkuEpiFrame frame);
  virtual int CharaSubEpiProb() { return charaSubEpiProb; }
  virtual int SpotSubEpiProb() { return spotSubEpiProb; }
  bool IsSubEpi(IkuEpiId id) const;
  void RestEpisodeOccurrenceAction(IkuEpiId epiId);
  std::vector<IkuEpiId> GetElectionEpisodeList() { return State().electionEpisode; }
  void SetElectionEpisode(std::vector<IkuEpiId> ids) { storage().electionEpisode = std::move(ids); }
  void ClearElectionEpisode() { SetElectionEpisode({}); }

  // ---- their scripts and titles
  struct EpisodeTitle {
    EpisodeType type{};
    std::string typeText, name, title;  // name: whose episode it is
  };
  virtual std::string GetEpisodeFileName(IkuEpiId id);
  virtual std::vector<std::string> GetAllEpisodeFileName();
  virtual bool IsShowEpisodeTitleCutIn(IkuEpiId id);
  EpisodeTitle GetEpisodeInfo(IkuEpiId id);

  // ---- the one that is playing. State() has what was recorded, for a resumed run to replay
  IkuEpiId CurrentEpisodeId() { return State().currentEpisodeId; }
  void SetCurrentEpisodeId(IkuEpiId id);
  void AddCurrentEpisodeCommandIdList(int commandId) { storage().currentEpisodeCommandIdList.push_back(commandId); }
  int GetCurrentEpisodeLastCommandId();  // -1 without one
  void AddEpisodeSelection(int selectionId, int selectionNo);
  void AddCurrentEpisodeSelectionTextList(std::string selectedText);
  void AddCurrentEpisodeIkuGetNoticeList(NoticeInfo notice);
  NoticeInfo LotteryEpisodeGetCold(IkuEpiId id);
  void ClearCurrentEpisodeData(IkuEpiId id);
  void ClearCurrentEpisodeState();

  // ---- what its commands ask for, with their texts as the script has them
  std::optional<int> GetSelectedBranch(std::string_view selectionId);  // from 0; nothing before that choice is made
  bool CheckEpisodeStatus(std::string_view paramType, std::string_view paramCode, std::string_view minVal,
                          std::string_view maxVal);
  NoticeInfo AddEpisodeIkuGet(std::string_view paramType, std::string_view paramCode, std::string_view value);
  virtual bool CanChangeIkuGetCondition() { return true; }

  // ==== The form that the character will awaken in (awakening.cpp)

  struct KakuseiHint {
    MissionCharaId id{};
    ParamType param{};                  // that lags most, or None
    CharacteristicId characteristic{};  // the most valuable that is missing, or none
  };
  MissionCharaId GetCurrentKakuseiId();           // rolls among equals; none when there is no form
  std::vector<KakuseiHint> GetKakuseiHintInfo();  // the best five, the best first
  virtual int GetExcludeRarity() { return 0; }    // up to which the run rules forms out
  virtual float CalcKakuseiScore(MissionCharaId id);
  float CalcKakuseiParamScore(MissionCharaId id);
  float CalcKakuseiCharacteristicScore(MissionCharaId id);
  ParamType GetKakuseiHintParamType(MissionCharaId id);
  virtual CharacteristicId GetKakuseiHintCharacteristicId(MissionCharaId id);

 protected:
  // ==== For the modes

  // Runs last when a run starts or resumes. Before it SetStamina, SetCondition and Fields have been called.
  virtual void SetUpMode() {}
  // The mode's own slots of the save, for writing and for reading: a(77, own->hiramekiPoint).
  virtual void Fields(SaveArchive&) {}

  // A mode's own state. Each access loads the run's state first if that is due:
  //   ModeState<HiramekiDataStorage> own{*this};
  //   ++own->hiramekiPoint;
  template <class State>
  class ModeState {
   public:
    explicit ModeState(IkuseiDataManager& run) : run(run) {}
    State* operator->() {
      run.LoadSafetyFile();
      return &state;
    }
    State& operator*() { return *operator->(); }

   private:
    IkuseiDataManager& run;
    State state;
  };
  IkuseiDataStorage& storage() {
    LoadSafetyFile();
    return state;
  }

  // Visits the effects of a type in all skills that are in force. Where the visit returns true, the skill has acted.
  using SkillVisit = std::function<bool(const SkillEffect& effect, PartnerType owner)>;
  void VisitSkillEffects(IkuEffectType effectType, const SkillVisit& visit);
  void ApplyHappenEffects(IkuEffectType effectType, const SkillVisit& visit);  // examines those skills first
  void CheckActivatableHappenEffectSkill(IkuEffectType effectType);
  void CheckAndFireItemEffect(ItemEffectType effectType, const ItemEffectAction& effectAction);
  bool Joins(PartnerType partner, ParamType commu) { return GetPartnerCharacterCommuJoinInfo(commu, partner).isJoin; }

  // ---- from the master data, anew for each scene
  Manager::IkuseiData::IkuConstant constants;
  int InjuryRecoverCoeff = 0, StaminaRecoverNum = 0;
  int DropProbN = 0, DropProbR = 0;
  OrderedMap<int, Turn> turns;  // of the current part
  OrderedMap<ParamType, CommuRow> commuTableInfoDic;
  OrderedMap<PartnerType, Partner> partners;
  OrderedMap<PartnerType, ParamValue> partnerCharacterCommuBonusDic;
  GivenCharacteristicDic givenCharacteristics;
  std::vector<EpisodeRow> resinMainEpi, scenarioMainEpi, resinSubEpi, scenarioSubEpi;
  int charaSubEpiProb = 0, spotSubEpiProb = 0;
  bool isMatchCharacterAndSpotCountry = false;  // only then the spot's main episodes play

 private:
  friend RunTips;

  void LoadSafetyFile();  // if that is due
  void SetUpNewRun(const RunSetup& setup);
  void AddPartner(PartnerType slot, CardId card, int level);
  void ReadMasterData(const RunSetup& setup);
  void ReadPartnerCards(const RunSetup& setup);
  void ReadEpisodes();
  void LoadComeback(const IkuseiSaveData& saveData);
  void LoadData(IkuseiSaveData saveData);
  void StopSaving();

  bool IsCanHealBadCondition();
  Notices RecoverPartnerColds();
  int JoinProb(ParamType commu, PartnerType partner);
  float GiveProb(const GivenCharacteristic& row, ParamType commu, PartnerType partner);
  Notices GiveCharacteristic(CharacteristicId id, PartnerType partner);
  NoticeInfo AddPartnerCharacteristicOfRanks(const std::function<bool(int rank)>& isAllowed);
  int BaseMissProb(ParamType type);
  void ChangeCommuEffectBySkill(ParamType type, ParamValue& param);
  Notices RecoverStaminaByJoinNumSkill();

  void ExamineSkills(const std::function<bool(const SkillInfo&)>& isDue);
  bool ApplyTriggerEffect(const SkillEffect& effect, Notices& notices);
  void AddParamBySkill(const SkillEffect& effect, Notices& notices);
  bool IsOnBeat(int period, int lastSerial);
  bool KeyRowHolds(const Manager::IkuseiData::IkuKeyTable::Info& row);
  void ReplaceItemState(ItemID itemId, ItemStateType from, ItemStateType to);

  std::optional<std::vector<IkuEpiId>> DebugEpisodes();
  std::vector<IkuEpiId> DrawEpisodes(IkuEpiFrame frame);

  IkuseiDataStorage state;

  bool usesFiles = false;            // not while it is being set up, nor after a failure
  bool isLoadingSafetyFile = false;  // the state has been touched since the last frame's end
  Bytes safety;                      // what that file holds
  bool isSafetyDecoded = false;
};

}  // namespace Ikusei
