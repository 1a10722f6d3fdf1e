// IkuseiDataManager: the state of one training run, and every common rule that changes it. A rule reports what happened
// as a list of notices; it shows nothing, waits for nothing and asks no server. stages.h puts the rules in the order of
// a turn. A training mode derives from this class, overrides what it changes, and saves its own state in Fields.
//
//   const auto data = std::make_unique<HiramekiDataManager>();
//   if (!data->Initialize()) return;  // resumes from the save, or starts the run that the server has accepted
//   ...
//   data->SaveSafetyFile();           // at the end of each frame
//
// The first access in a frame may reload the state, so never keep a reference into it across a co_await. Several
// getters draw by lot or use up an item; their comments say so.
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

  // Uses the device's files and settings. False: the run can't be loaded, and the game returns to the title. Throws if
  // the master data doesn't fit the run.
  bool Initialize();
  // These use no files, for simulations. They throw where Initialize returns false.
  void StartRun(const RunSetup& setup);
  void ResumeRun(const IkuseiSaveData& saveData, const RunSetup& setup);

  bool IsComeback = false;              // the run was resumed ...
  ComebackTimingType ComebackTiming{};  // ... at this stage

  // Notes the stage at which a resumed run continues. The last call in each frame is written to disk, by
  // SaveSafetyFile. isComebackData false: only the working copy, which doesn't survive a crash.
  void SaveData(ComebackTimingType timing, bool isComebackData = true);
  void SaveSafetyFile();
  bool CanSave() const { return onSave != nullptr; }  // false after a failure; a dialog then leads to the title
  Bytes Encode(ComebackTimingType timing, bool isComebackData);  // the contents that a save file would have now
  std::function<void(Bytes comeback)> onSave;  // receives each save. Initialize sets it to write to disk

  // Read-only. For stamina and condition use their own functions, which a mode may override.
  const IkuseiDataStorage& State() { return storage(); }

  RunLog log;
  RunSettings settings;
  RunVoices voices{*this};
  RunTips tips{*this};

  // ---- state that the screen and the modes share
  ParamType SelectedCommu = ParamType::Passion;
  BottomAreaType BottomArea{};
  bool IsShowingTerminalArea = false;   // a mode's own panel is open
  bool DuringPostPartEndApi = false;    // the report of the part is being sent
  bool IsShowEndReleaseWindow = false;  // the spot has closed, so the run ends with this part
  float EpisodePlaySpeed = 1;
  virtual bool IsTextAuto();
  ParamType AutoSelectParmaType();            // may draw by lot
  virtual bool RestsInAuto(ParamType commu);  // whether auto play rests instead of an interaction that fails too easily

  // ---- notices that haven't been shown yet. They are saved
  void SetRemainingNotice(const Notices& notices);  // appends these
  NoticeInfo DequeueRemainigNotice();
  int RemainingNoticeNum() { return int(State().remainingNoticeList.size()); }
  void DropMissedNotices();  // all but those that a resumed run must show

  // ---- the developers' log
  bool isTracing = false;  // Initialize sets it in developers' builds
  template <class... Args>
  void Trace(fmt::format_string<Args...> format, Args&&... args) const {
    if (isTracing) Log::Info(format, std::forward<Args>(args)...);
  }
  void DebugLog(std::string_view methodName);

  // ==== Turns and parts (turns.cpp)

  static constexpr int turnsPerPart = 15;  // for serial numbers; a part may have fewer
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
  void SetTurnNo(int no);  // starts that turn
  void PlusTurn() { SetTurnNo(CurrentTurnNo() + 1); }
  void StartNextPart(IkuPartId id);  // also clears the history of parameter changes
  void SetDebugStartTurnNo();
  void SetDebugStartPartNo();

  void RebuildTurnData();  // reads the current part's turns from the master data
  const Turn& GetCurrentTurn() { return turns.Get(CurrentTurnNo()); }
  int GetTurnCount() const { return int(turns.size()); }
  int GetTurnRemainingNum() { return GetTurnCount() - GetCurrentTurn().no + 1; }  // including the current one
  virtual bool IsThereSubTurn() { return !GetCurrentTurn().subTurnCommands.empty(); }
  std::vector<CommandType> GetCurrentTurnSucCommands();  // the commands of its sub-turn; empty if it has none
  // The commands that are offered now: those of the turn, or of its sub-turn.
  std::vector<CommandType> GetOfferedCommands();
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
  bool IsResinHighScore();  // the score beats all earlier runs at the spot
  bool IsFirstSpot();       // the player has no earlier run there

  // ---- drops: treasure boxes, which are rare (R) or normal (N)
  void ReloadDropProb();
  ItemDrop LotteryItemDrop();
  virtual bool JudgeDropR();
  virtual bool JudgeDropN();
  virtual int DropNumN();  // the boxes so far
  virtual int DropNumR();
  virtual int GetAPISendDropNum(DropItemType type);  // the number that the server is told
  int GetDropNum(DropItemType type) { return GetAPISendDropNum(type); }
  virtual std::vector<DropItemType> GetDropItemShownScenarioResult() { return State().dropItemList; }

  // ---- the report at the end of a part
  Manager::IkuseiData::PartResultInfo GetPartResultInfo();
  virtual Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo();

  // ==== A mode's own steps. The stages (stages.h) call them, on the screen and in simulations

  // Called for every stage; `common` is the common rule. A mode may act before it, after it, or instead of it. The
  // result's `next` is the stage that follows.
  virtual StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common);
  virtual void ExecSpecialCommandProcessOnStartTurn() {}  // before the skills of that stage are triggered
  // After the skills are triggered; not in a sub-turn.
  virtual Notices ExecSpecialCommandProcessOnStartActionSelect() { return {}; }
  virtual void SaveNoticeAtCommuSuccess(const Notices&, const std::vector<SkillCutInInfo>&) {
  }  // not called for a forced rest
  // May return a notice when an episode ends. None: nothing has changed, and no save is needed.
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

  // ---- parameters. isEffectedSkillAndItem: skills and items change the gain. isMemories: skills don't, since the gain
  // repeats an earlier one
  ParamValue GetCurrentParam() { return State().currentParam; }
  int GetCurrentParam(ParamType param) { return State().currentParam.GetVal(param); }
  int GetCurrentParamSum() { return State().currentParam.GetTotalVal(); }
  ParamType GetLowestParamType();  // draws by lot among equals
  void AddCurrentParam(ParamType type, int plusValue, ParamUpType upType, bool isEffectedSkillAndItem, bool isMemories);
  // Both end in AddCurrentParam. They are virtual so that a mode can watch these gains. idx: a ParamType.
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
  virtual void SetCondition(ConditionType value);  // None: a random condition
  NoticeInfo ChangeCondition(ConditionType value);

  void RecoverStaminaTurnStart();
  Notices RecoverConditionTurnStart();  // a cold or an injury may heal; if there is none, partners' colds may
  Notices ChangeConditionTurnStart();   // a good condition may end
  virtual int GetChangeConditionProbTurnStart();

  // For a mode that counts gains. Called once for each notice, when the player has seen it, or has missed it because
  // the game was closed. Returns the lines that the mode adds to it.
  virtual SpecialCommandMessages CountGain(const NoticeInfo& /*notice*/) { return {}; }

  // ==== Characteristics (characteristics.cpp)

  std::vector<CharacteristicId> GetPossessCharacteristicIdList() { return State().possessCharacteristicList; }
  bool HasCharacteristic(CharacteristicId id);
  // If the run has it already, a parameter rises instead.
  NoticeInfo AddCharacteristic(CharacteristicId id, bool isMemories);
  // Like AddCharacteristic, with a line that the teacher says. icon: the number of the teacher's icon in the log.
  Notices Teach(CharacteristicId id, CharaId teacher, int icon);
  NoticeInfo DeleteCharacteristic(CharacteristicId id);
  void DebugForceCurrentCharacteristic(const std::vector<CharacteristicId>& idList);
  void RecalculateCharacteristicScore();
  static std::string GetCharacteristicTitle(CharacteristicId id);
  static std::string GetCharacteristicDesc(CharacteristicId id);

  // ---- characteristics drawn by lot, preferring new ones. If there are none to draw from, the notice is empty
  NoticeInfo AddCharacteristicFromType(CharacteristicType type, int rarity = INT32_MAX);  // rarity: the highest rank
  virtual NoticeInfo AddCharacteristicFromCommu(ParamType type, CommuResultType resultType);
  virtual Notices AddCharacteristicFromPartnerCharacterAtCommu(ParamType type);
  virtual void ChangeGetCharacteristicProbFromSpecialCommand(float& /*prob*/) {}
  NoticeInfo AddPartnerCharacteristic(int rank);  // rank: the lowest rank
  NoticeInfo AddPartnerCharacteristic(const std::vector<int>& rankList);
  virtual GivenCharacteristicDic partnerCharacterCharacteristicDic() { return givenCharacteristics; }
  std::vector<std::vector<GivenCharacteristic>> GetPartnerCharacteristicInfoList();
  CharacteristicRankDic GetPartnerCharacterCharacteristicRankDic();
  CharacteristicId LotteryCharacteristicRankDic(const CharacteristicRankDic& characteristicRankDic) const;

  // ==== Partners (partners.cpp)

  struct Partner {
    std::string name;
    CharaId charaId{};
    bool isAdult = false;  // the card shows the character grown up, which only the twins have
  };
  const OrderedMap<PartnerType, Partner>& Partners() const { return partners; }
  std::vector<PartnerType> GetPartnerTypeList();
  std::vector<CardId> GetPartnerCharacterCardIDList();
  std::string GetPartnerCharacterName(PartnerType partner) const { return partners.Get(partner).name; }
  CharaId GetPartnerCharacterCharaId(PartnerType partner) const { return partners.Get(partner).charaId; }
  bool GetPartnerCharacterIsAdult(PartnerType partner) const { return partners.Get(partner).isAdult; }
  // The character's id, or for an adult card the adult's own number.
  int GetLogIconIndexByPartner(PartnerType partner) const;
  static CharaId GetCharacterIdByLogIconIndex(int index);

  // ---- love. All five slots have a value; in empty slots it is 0
  static constexpr int partnerCharacterMaxLoveValue = 100;
  int GetPartnerCharacterLoveValue(PartnerType type);
  void SetPartnerCharacterLoveValue(PartnerType type, int val);
  void AddPartnerCharacterLoveValue(PartnerType type, int val);
  OrderedMap<PartnerType, int> GetPartnerCharacterLoveDic();
  int GetPartnerCharacterLoveTotalValue();
  double GetPartnerCharacterLoveAverageValue() { return GetPartnerCharacterLoveTotalValue() / 5.0; }
  std::vector<PartnerType> AddPartnerCharacterLoveValueAtCommu(ParamType type);  // returns the partners who have joined
  float PartnerCharacterLoveCoeff(int loveValue) const;

  // ---- which partners join which interaction in this turn
  void LotteryPartnerCharacterJoin();
  // Draws anew whether the partner joins.
  void ChangePartnerJoinProb(PartnerType partner, ParamType param, int joinProb, bool ignoreCold);
  void RemovePartnerJoin(PartnerType partner);
  const JoinInfoDic& GetPartnerCharacterCommuJoinInfoDic(ParamType type);
  PartnerCommuJoinInfo GetPartnerCharacterCommuJoinInfo(ParamType commu, PartnerType partner);
  std::vector<PartnerType> GetJoinedPartners(ParamType commu);
  using PartnerShowInfo = OrderedMap<PartnerType, std::pair<PartnerCommuJoinInfo, PartnerConditionType>>;
  virtual PartnerShowInfo GetPartnerShowInfo(ParamType param);
  bool IsForceOutCommu(PartnerType partner);
  virtual bool IsForceOutCommuSpecialCommandData(PartnerType) { return false; }
  virtual float ChangePartnerLoveCoeffAtCommuJoin(float coeff) { return coeff; }
  virtual int GetPartnerCharacterCommuBonus(ParamType commu, PartnerType partner);  // in per cent
  virtual int GetCommuBonus(ParamType type);                                        // the sum for all who join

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

  // ==== Interactions ("commu") and rest (commu.cpp, rest.cpp)

  virtual bool IsForceRestExecCommu();  // draws by lot
  virtual Notices ExecCommu(ParamType type);
  virtual Notices SuccessedCommu(ParamType type) { return SuccessedCommuWith(type, {}); }
  // noticesLast: notices to show after the common ones.
  virtual Notices SuccessedCommuWith(ParamType type, const Notices& noticesLast);
  virtual Notices FailedCommu(ParamType type);
  virtual Notices ExecCommuForceRest() { return ProcessRest(true, -1); }
  void AddActionNum(ParamType type);
  void AddActionNum(KeyActionType type);
  KeyActionType currentActionType{};  // the last action that was counted

  // ---- gains and cost
  const CommuRow& GetCommuTableInfo(ParamType type) const { return commuTableInfoDic.Get(type); }
  virtual ParamValue GetCommuEffectParam(ParamType param);
  ParamValue GetShowCommuEffectParam(ParamType type);  // as shown to the player: without partners, skills and luck
  ParamValue AddCommuEffectParam(ParamType type, CommuResultType resultType);
  void CalcCommuEffectPartnerCharacterCoeff(ParamValue& c, ParamType type);
  virtual void ChangeCommuEffectBySpecialCommand(ParamValue& /*c*/, ParamType /*type*/) {}
  // The change of stamina, which is below zero.
  virtual int GetConsumeStaminaAtCommuBaseValue(ParamType type) { return GetCommuTableInfo(type).stamina; }
  void ConsumeStaminaAtCommu(ParamType type);

  // ---- chances in per cent. These functions check skills and may use up items
  virtual int GetCommuGreatSuccessProb(ParamType type);
  virtual int GetCorrectionCommuBigSuccess() { return constants.Correction_CommuBigSuccess; }
  virtual int GetCommuMissProb(ParamType type);
  virtual int GetDisplayCommuMissProb(ParamType type);  // as shown to the player: without the partners' skills
  int GetInjuryProb(ParamType type);                    // after a failure
  float GetConditionCoeffAtCommu(ConditionType type);
  float GetTurnNumCoeff();  // a factor that depends on how many turns have passed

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

  // ---- rest. greatSuccessProb or largeRate -1: a forced rest
  virtual Notices ExecRest();
  virtual Notices ProcessRest(bool forceRest, int greatSuccessProb);
  virtual RestResult RandomRestResult(int largeRate);
  Notices GetRestEpisode(RestResult result);
  Notices RestClosing(RestResult result) const;  // the two lines of text that end a rest

  // ==== Skills (skills.cpp, conditions.cpp)

  virtual Notices ActivateSkill();  // triggers the skills of the current timing
  // The cut-ins of skills that have worked and haven't been shown.
  virtual std::vector<SkillCutInInfo> CheckSkillCutin();
  void ResetActivatableSkill();  // called at the end of a turn
  int GetActivateSkillCountByIkuEffectType(IkuEffectType effectType);
  virtual void ChangeGreatSuccessBySkill(ParamType type, CommuResultType& result);
  virtual void ChangeEpisodeProbBySkill(int& charaProb, int& spotProb);

  bool CheckSkillTermAndLottery(const SkillInfo& skill);
  bool CheckSkillTerm(const SkillTerm& info, PartnerType possessionPartner);
  bool CheckKey(IkuKeyGroupId keyId);  // whether all conditions of the group hold
  // Whether the value is within the range. For a choice in an episode, minVal is its id and maxVal the answer's number.
  bool IsMatch(IkuKeyParamType paramType, int paramCode, int minVal, int maxVal);

  // ==== Items (items.cpp)

  std::vector<ItemInfo> GetItemInfoList();
  static ItemStateType GetItemState(const ItemInfo& item);
  std::vector<ItemStateType> GetItemStateList();
  int GetUnUseItemNum();
  bool IsItemUseAvailable();
  static const Manager::ItemTable::Info& EventItemInfo();  // empty if there is none
  bool IsUsedEventItem();
  void SetUnUseItemState(ItemID itemId);  // this function and the next switch an item between UnUsed and CannotUse
  void SetCannotUseItemState(ItemID itemId);

  Notices UseItem(int idx);  // idx: the item's key, from 1
  Notices ActivateItem();    // triggers the items' effects for the current timing
  // Applies an effect. addActivatedItemIdxSet: notes that the item has worked.
  Notices ActivateItem(const Manager::ItemEffectTable::Info& effect, int itemDicKey, bool addActivatedItemIdxSet);
  void PlusItemProgressTurn();
  virtual void ChangeSubEpiProbByItem(int& charaProb, int& spotProb);

  // ---- for a mode that has items of its own
  using ItemEffectAction = std::function<void(float value)>;
  virtual Notices SpecialCommandActivateItem() { return {}; }
  virtual void PlusSpecialCommandItemProgressTurn() {}
  // Calls effectAction for each effect that is triggered. Effects of the type ParamGain are added to `sum` instead.
  virtual void CheckAndFireSpecialCommandItemEffect(ItemEffectType, const ItemEffectAction&,
                                                    std::optional<float>& /*sum*/) {}

  // ==== Episodes (episodes.cpp)

  static constexpr IkuEpiId GetIkuKegadeyasumiEpisodeId() { return IkuEpiId(-1); }  // stands for the forced rest
  static constexpr IkuEpiId GetIkuRecoveryEpisodeId() { return IkuEpiId(-2); }
  enum class SubEpiType : int32_t { None, Chara, Spot };

  // ---- the choice of episodes
  virtual std::vector<IkuEpiId> GetCurrentFrameEpisode(IkuEpiFrame frame);  // draws them by lot, and counts them
  // isEpisodePlayCountDebug: a developer's switch makes sure that there is one, if possible.
  IkuEpiId LotterySubEpi(int turnSerialNo, IkuEpiFrame frame, bool isEpisodePlayCountDebug);
  std::vector<EpisodeRow> GetSubEpi(int turnSerialNo, IkuEpiFrame frame, SubEpiType type);
  std::vector<EpisodeRow> SearchEpisode(const std::vector<EpisodeRow>& epiList, bool isMainEpi, int turnSerialNo,
                                        IkuEpiFrame frame);
  virtual int CharaSubEpiProb() { return charaSubEpiProb; }
  virtual int SpotSubEpiProb() { return spotSubEpiProb; }
  bool IsSubEpi(IkuEpiId id) const;
  void RestEpisodeOccurrenceAction(IkuEpiId epiId);  // makes the episode of a rest the next to play
  // The episodes that were drawn for the current frame, and haven't finished yet.
  std::vector<IkuEpiId> GetElectionEpisodeList() { return State().electionEpisode; }
  void SetElectionEpisode(std::vector<IkuEpiId> ids) { storage().electionEpisode = std::move(ids); }
  void ClearElectionEpisode() { SetElectionEpisode({}); }

  // ---- their scripts and titles
  struct EpisodeTitle {
    EpisodeType type{};
    std::string typeText, name, title;  // name: the character or spot
  };
  virtual std::string GetEpisodeFileName(IkuEpiId id);
  virtual std::vector<std::string> GetAllEpisodeFileName();
  virtual bool IsShowEpisodeTitleCutIn(IkuEpiId id);
  EpisodeTitle GetEpisodeInfo(IkuEpiId id);

  // ---- the episode that is playing. State() has what was recorded of it, which a resumed run replays
  IkuEpiId CurrentEpisodeId() { return State().currentEpisodeId; }
  void SetCurrentEpisodeId(IkuEpiId id);
  void AddCurrentEpisodeCommandIdList(int commandId) { storage().currentEpisodeCommandIdList.push_back(commandId); }
  int GetCurrentEpisodeLastCommandId();  // -1 if there is none
  void AddEpisodeSelection(int selectionId, int selectionNo);
  void AddCurrentEpisodeSelectionTextList(std::string selectedText);
  void AddCurrentEpisodeIkuGetNoticeList(NoticeInfo notice);
  NoticeInfo LotteryEpisodeGetCold(IkuEpiId id);
  void ClearCurrentEpisodeData(IkuEpiId id);
  void ClearCurrentEpisodeState();

  // ---- conditions and gains in an episode's commands. Their parameters are the script's texts
  std::optional<int> GetSelectedBranch(std::string_view selectionId);  // from 0; none if not chosen yet
  bool CheckEpisodeStatus(std::string_view paramType, std::string_view paramCode, std::string_view minVal,
                          std::string_view maxVal);
  NoticeInfo AddEpisodeIkuGet(std::string_view paramType, std::string_view paramCode, std::string_view value);
  virtual bool CanChangeIkuGetCondition() { return true; }

  // ==== The form as which the character will awaken (awakening.cpp)

  struct KakuseiHint {
    MissionCharaId id{};
    ParamType param{};                  // the parameter that is furthest behind, or None
    CharacteristicId characteristic{};  // the most valuable missing characteristic, or none
  };
  MissionCharaId GetCurrentKakuseiId();           // draws by lot among equals; `none` if there is no possible form
  std::vector<KakuseiHint> GetKakuseiHintInfo();  // the five best forms, the best first
  virtual int GetExcludeRarity() { return 0; }    // the highest rarity of forms that the run rules out
  virtual float CalcKakuseiScore(MissionCharaId id);
  float CalcKakuseiParamScore(MissionCharaId id);
  float CalcKakuseiCharacteristicScore(MissionCharaId id);
  ParamType GetKakuseiHintParamType(MissionCharaId id);
  virtual CharacteristicId GetKakuseiHintCharacteristicId(MissionCharaId id);

 protected:
  // ==== For the modes

  // Called last when a run starts or resumes, after SetStamina, SetCondition and Fields.
  virtual void SetUpMode() {}
  // Writes or reads the mode's own slots of the save: a(77, own->hiramekiPoint).
  virtual void Fields(SaveArchive&) {}

  // A mode's own state. Each access first reloads the run's state if necessary:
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

  // Calls `visit` for the effects of this type in all active skills. It returns true if the skill has worked.
  using SkillVisit = std::function<bool(const SkillEffect& effect, PartnerType owner)>;
  void VisitSkillEffects(IkuEffectType effectType, const SkillVisit& visit);
  // Like VisitSkillEffects, but first checks whether further skills with such an effect become active.
  void ApplyHappenEffects(IkuEffectType effectType, const SkillVisit& visit);
  void CheckActivatableHappenEffectSkill(IkuEffectType effectType);
  void CheckAndFireItemEffect(ItemEffectType effectType, const ItemEffectAction& effectAction);
  bool Joins(PartnerType partner, ParamType commu) { return GetPartnerCharacterCommuJoinInfo(commu, partner).isJoin; }

  // ---- read from the master data for each scene
  Manager::IkuseiData::IkuConstant constants;
  int InjuryRecoverCoeff = 0, StaminaRecoverNum = 0;
  int DropProbN = 0, DropProbR = 0;
  OrderedMap<int, Turn> turns;  // the turns of the current part
  OrderedMap<ParamType, CommuRow> commuTableInfoDic;
  OrderedMap<PartnerType, Partner> partners;
  OrderedMap<PartnerType, ParamValue> partnerCharacterCommuBonusDic;
  GivenCharacteristicDic givenCharacteristics;
  std::vector<EpisodeRow> resinMainEpi, scenarioMainEpi, resinSubEpi, scenarioSubEpi;
  int charaSubEpiProb = 0, spotSubEpiProb = 0;
  bool isMatchCharacterAndSpotCountry = false;  // the spot's main episodes play only if this is true

 private:
  friend RunTips;

  void LoadSafetyFile();  // does nothing if the state is up to date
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

  bool usesFiles = false;            // false while the run is being set up, and after a failure
  bool isLoadingSafetyFile = false;  // the state has been used in this frame, so it is up to date
  Bytes safety;                      // the contents of the file "/safety"
  bool isSafetyDecoded = false;
};

}  // namespace Ikusei
