// IkuseiSaveData: what the files "/safety" and "/comeback" hold: one FlatBuffers table of 221 slots, without version,
// identifier or cipher. The common slots are listed in the .cpp; 54 to 200, 208 to 211 and 214 to 218 belong to the
// modes. Reading needs no master data: of a skill's and an item's rows only the ids are there.
#pragma once

#include "training/rules/ikusei_data_storage.h"
#include "training/saves/save_archive.h"

namespace Ikusei {

struct IkuseiSaveData {
  static IkuseiSaveData GetRootAsIkuseiSaveData(std::string_view buffer);  // throws BadSave
  Bytes Write(const SaveArchive::Visit& modesFields = {});

  IkuseiDataStorage state;
  // Only in "/comeback".
  ComebackTimingType save_timing{};
  std::vector<int> data_ckeck_list;
  // Only in one that was read.
  int strong_wish_level = 0;  // the one slot of a mode that the check covers
  Bytes bytes;                // from which the mode reads its slots

 private:
  void Fields(SaveArchive& a);
};

// The common sub-tables, which modes store too.
void Fields(SaveArchive& a, NoticeInfo& notice);
void Fields(SaveArchive& a, SkillCutInInfo& cutIn);  // without its description
void Fields(SaveArchive& a, SkillInfo& skill);
void Fields(SaveArchive& a, ItemInfo& item);
void Fields(SaveArchive& a, ItemEffectInfo& effect);
void Fields(SaveArchive& a, PartnerCommuJoinInfo& join);

namespace IkuseiUtil {
// Eight numbers that follow from most of the record. They show casual tampering; they are no signature.
std::vector<int> CountValue(const IkuseiSaveData& record);
}  // namespace IkuseiUtil

}  // namespace Ikusei
