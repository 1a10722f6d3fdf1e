// The conditions on a run in the terms of skills, the keys of episodes and the branches of scripts.
#include "training/rules/rules.h"

namespace Ikusei {

using Manager::IkuseiData::IkuKeyTable, Manager::IkuseiData::IkuKeyTarget, Manager::IkuseiData::IkuTermType;

namespace {

// The values at one index of a row's three lists.
struct Entry {
  int code, min, max;
  bool Holds(int value) const { return min <= value && value <= max; }
};

enum class Reads { Code, Range, Both };

// An index is used if all lists that are read have it.
template <class Row>
bool AnyEntry(const Row& row, Reads reads, const std::function<bool(Entry)>& passes) {
  const bool readsCode = reads != Reads::Range, readsRange = reads != Reads::Code;
  const size_t ranges = std::min(row.value_min.size(), row.value_max.size());
  const size_t count = std::min(readsCode ? row.code.size() : SIZE_MAX, readsRange ? ranges : SIZE_MAX);
  for (size_t i = 0; i < count; ++i)
    if (passes({readsCode ? row.code[i] : 0, readsRange ? row.value_min[i] : 0, readsRange ? row.value_max[i] : 0}))
      return true;
  return false;
}

Reads ListsOfKey(IkuKeyParamType type) {
  switch (type) {
    case IkuKeyParamType::physical_condition:
    case IkuKeyParamType::charactaristic:
    case IkuKeyParamType::epi_read:
      return Reads::Code;
    case IkuKeyParamType::stamina:
      return Reads::Range;
    default:
      return Reads::Both;
  }
}

}  // namespace

// For a selection, minVal is the id of the choice and maxVal the number of the answer.
bool IkuseiDataManager::IsMatch(IkuKeyParamType paramType, int paramCode, int minVal, int maxVal) {
  const Entry range{paramCode, minVal, maxVal};
  switch (paramType) {
    case IkuKeyParamType::parameter:
      return range.Holds(GetCurrentParam(ParamType(paramCode)));
    case IkuKeyParamType::physical_condition:
      return int(Condition()) == paramCode;
    case IkuKeyParamType::stamina:
      return range.Holds(Stamina());
    case IkuKeyParamType::charactaristic:
      return HasCharacteristic(CharacteristicId(paramCode));
    case IkuKeyParamType::epi_read:
      return State().occurrenceEpiIdDic.contains(IkuEpiId(paramCode));
    case IkuKeyParamType::selection:
      return Contains(State().selectionDic.Get(IkuEpiId(paramCode)), std::pair{minVal, maxVal});
    case IkuKeyParamType::action: {
      const int* count = State().actionNumDic.Find(KeyActionType(paramCode));
      return count && range.Holds(*count);
    }
    default:
      return false;
  }
}

bool IkuseiDataManager::CheckKey(IkuKeyGroupId keyId) {
  return std::ranges::all_of(Store().iku_key_table->GetList(keyId),
                             [this](const auto& row) { return KeyRowHolds(row); });
}

// For partners, "parameter" is the sum of their love, and "feeling" the number of partners in a condition.
bool IkuseiDataManager::KeyRowHolds(const IkuKeyTable::Info& row) {
  if (row.target == IkuKeyTarget::main_chara)
    return AnyEntry(row, ListsOfKey(row.param_type),
                    [&](Entry e) { return IsMatch(row.param_type, e.code, e.min, e.max); });
  if (row.target != IkuKeyTarget::support_chara) return false;
  if (row.param_type == IkuKeyParamType::parameter)
    return AnyEntry(row, Reads::Range, [&](Entry e) { return e.Holds(GetPartnerCharacterLoveTotalValue()); });
  const auto counts = GetPartnerCharacterConditionCount();
  return row.param_type == IkuKeyParamType::feeling && AnyEntry(row, Reads::Both, [&](Entry e) {
           const int* count = counts.Find(PartnerConditionType(e.code));
           return count && e.Holds(*count);
         });
}

// Counts the turns from the start of the run or, once the window's last turn has come, from that turn.
bool IkuseiDataManager::IsOnBeat(int period, int lastSerial) {
  if (period < 2) return true;
  const std::vector<int>& serials = State().elapsedTurnSerialNoList;
  const auto last = std::ranges::find_if(serials, [lastSerial](int serial) { return serial >= lastSerial; });
  return (serials.end() - (last == serials.end() ? serials.begin() : last) + 1) % period == 0;
}

bool IkuseiDataManager::CheckSkillTerm(const SkillTerm& info, PartnerType possessionPartner) {
  const auto matches = [&](Entry e) { return IsMatch(info.param_type, e.code, e.min, e.max); };
  switch (info.term_type) {
    case IkuTermType::Turn:  // the master data has the window's last turn in value_min, and its first in value_max
      return AnyEntry(info, Reads::Both, [&, now = GetCurrentTurnSerialNumber()](Entry e) {
        return e.max <= now && now <= e.min && IsOnBeat(e.code, e.min);
      });
    case IkuTermType::Match:
      return AnyEntry(info, Reads::Both, matches);
    case IkuTermType::NoMatch:
      return AnyEntry(info, Reads::Both, std::not_fn(matches));
    case IkuTermType::Love:
      return AnyEntry(info, Reads::Range,
                      [&](Entry e) { return e.Holds(GetPartnerCharacterLoveValue(possessionPartner)); });
    case IkuTermType::Spot:
      return Contains(info.code, int(GetResinId()));
    case IkuTermType::JoinNum:
      for (int i = int(info.code.size()) - 1; i >= 0; --i) {
        if (std::ssize(GetJoinedPartners(State().oldParamType)) < info.code[size_t(i)]) continue;
        storage().partnerIndex = i;
        return true;
      }
      return false;
  }
  return false;
}

}  // namespace Ikusei
