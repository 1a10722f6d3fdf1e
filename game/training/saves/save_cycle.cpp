// How a run's state is written to its files and read back. The first access in a frame reads "/safety", and the frame's
// end writes what has changed; a frame without any access does neither.
#include "core/files.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"
#include "training/rules/rules.h"
#include "training/rules/run_setup.h"
#include "training/saves/ikusei_save_data.h"
#include "training/saves/save_files.h"
#include "util/debug.h"

namespace Ikusei {

// A scene may end in the frame of its last save.
IkuseiDataManager::~IkuseiDataManager() {
  try {
    if (usesFiles) SaveFiles::FlushComeback();
  } catch (const BadSave& error) {
    Debug::LogError(error.what());
  }
}

bool IkuseiDataManager::Initialize() {
  isTracing = IkuseiUtil::IsDebugOrEditor();
  IkuseiUtil::DeleteSafetyFile();
  RunSetup setup;
  try {
    setup = RunSetup::FromStore();
    if (Files::Exists(IkuseiUtil::comebackDataPath()))
      LoadComeback(SaveFiles::ReadComeback());
    else
      SetUpNewRun(setup);
  } catch (const BadSave& error) {
    SaveFiles::Discard(error);
    return false;
  } catch (const std::exception& error) {
    Debug::LogError(error.what());
    Manager::SceneManager::Instance()->LoadScene("Title");
    return false;
  }

  try {
    settings.Load();
    ReadMasterData(setup);
  } catch (const std::exception& error) {
    Debug::LogError(error.what());
    throw;
  }
  usesFiles = true;
  onSave = SaveFiles::QueueComeback;
  return true;
}

void IkuseiDataManager::StopSaving() {
  usesFiles = false;
  onSave = nullptr;
}

// ---- state and record

Bytes IkuseiDataManager::Encode(ComebackTimingType timing, bool isComebackData) {
  IkuseiSaveData record;
  record.state = State();
  record.state.stamina = Stamina();
  record.state.condition = Condition();
  if (!RunTips::AreNeeded()) record.state.tips = {};
  const auto modesFields = [this](SaveArchive& a) { Fields(a); };
  Bytes bytes = record.Write(modesFields);
  if (!isComebackData) return bytes;

  record.save_timing = timing;
  record.data_ckeck_list = IkuseiUtil::CountValue(IkuseiSaveData::GetRootAsIkuseiSaveData(bytes));
  return record.Write(modesFields);
}

void IkuseiDataManager::LoadComeback(const IkuseiSaveData& saveData) {
  IsComeback = true;
  ComebackTiming = saveData.save_timing;
  LoadData(saveData);
}

// Stamina and condition are set through their functions, since a mode may override them. Their effects on the two
// counters of the condition are undone.
void IkuseiDataManager::LoadData(IkuseiSaveData saveData) {
  IkuseiDataStorage& saved = saveData.state;
  for (auto& [key, skill] : saved.skillInfoDic) skill.LookUp(skill.data.id, skill.data.level);
  for (auto& [key, item] : saved.itemInfoDic) item.LookUp();
  for (int& love : saved.partnerCharacterLoveValues) love = std::clamp(love, 0, partnerCharacterMaxLoveValue);
  if (!RunTips::AreNeeded()) saved.tips = state.tips;

  const int stamina = std::exchange(saved.stamina, state.stamina);
  const ConditionType condition = std::exchange(saved.condition, state.condition);
  const std::pair counters(saved.conditionFixingTurnCount, saved.mainCharacterGetBadConditionTurn);
  state = std::move(saved);
  SetStamina(stamina);
  SetCondition(condition);
  std::tie(state.conditionFixingTurnCount, state.mainCharacterGetBadConditionTurn) = counters;
  SaveArchive::Read(saveData.bytes, [this](SaveArchive& a) { Fields(a); });
}

// ---- the cycle of a frame

void IkuseiDataManager::LoadSafetyFile() {
  if (isLoadingSafetyFile || !usesFiles || !SaveFiles::KeepsSafety()) return;
  isLoadingSafetyFile = true;
  Bytes bytes = Files::Read(IkuseiUtil::safetyDataPath()).value_or("");
  if (bytes.empty()) safety.clear();  // without the file, the state in memory is valid, and is written again
  if (bytes.empty() || (isSafetyDecoded && bytes == safety)) return;
  try {
    LoadData(IkuseiSaveData::GetRootAsIkuseiSaveData(bytes));
    safety = std::move(bytes);
    isSafetyDecoded = true;
  } catch (const BadSave& error) {
    StopSaving();
    SaveFiles::Discard(error);
  }
}

void IkuseiDataManager::SaveData(ComebackTimingType timing, bool isComebackData) {
  LoadSafetyFile();
  if (usesFiles) {
    if (!SaveFiles::KeepsSafety()) safety.clear();
    SaveFiles::KeepSafety();
    isLoadingSafetyFile = true;
  }
  if (isComebackData && onSave) onSave(Encode(timing, true));
}

void IkuseiDataManager::SaveSafetyFile() {
  constexpr std::string_view failure = "育成データを保存できませんでした。\n端末の空き容量をご確認ください。";
  if (!usesFiles || !isLoadingSafetyFile) return;
  try {
    SaveFiles::FlushComeback();
    if (Bytes bytes = Encode(ComebackTimingType::None, false); SaveFiles::KeepsSafety() && bytes != safety) {
      SaveFiles::WriteSafety(bytes);
      safety = std::move(bytes);
      isSafetyDecoded = false;
    }
  } catch (const BadSave& error) {
    StopSaving();
    Debug::LogError(error.what());
    Manager::ErrorManager::Instance()->FatalError("9874", failure, false);
  }
  isLoadingSafetyFile = false;
}

}  // namespace Ikusei
