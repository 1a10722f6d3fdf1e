// IkuseiSaveData: the contents of the files "/safety" and "/comeback": one FlatBuffers table of 221 slots, without
// version, identifier or encryption. The common slots are listed in the .cpp; 54 to 200, 208 to 211 and 214 to 218
// belong to the modes. Reading needs no master data: skills and items get only the ids of their rows.
#pragma once

#include "training/rules/ikusei_data_storage.h"
#include "training/saves/save_archive.h"

namespace Ikusei {

struct IkuseiSaveData {
  static IkuseiSaveData GetRootAsIkuseiSaveData(std::string_view buffer);  // throws BadSave
  Bytes Write(const SaveArchive::Visit& modesFields = {});

  IkuseiDataStorage state;
  // Only written to "/comeback".
  ComebackTimingType save_timing{};
  std::vector<int> data_ckeck_list;  // the checksums: see CountValue
  // Only set when a save was read.
  int strong_wish_level = 0;  // the only slot of a mode that the checksums cover
  Bytes bytes;                // the save itself, from which the mode reads its slots

 private:
  void Fields(SaveArchive& a);
};

// The common sub-tables; modes use them, too.
void Fields(SaveArchive& a, NoticeInfo& notice);
void Fields(SaveArchive& a, SkillCutInInfo& cutIn);  // the description isn't saved
void Fields(SaveArchive& a, SkillInfo& skill);
void Fields(SaveArchive& a, ItemInfo& item);
void Fields(SaveArchive& a, ItemEffectInfo& effect);
void Fields(SaveArchive& a, PartnerCommuJoinInfo& join);

namespace IkuseiUtil {
// Eight checksums over most of the record. They detect casual tampering, but are no signature.
std::vector<int> CountValue(const IkuseiSaveData& record);
}  // namespace IkuseiUtil

}  // namespace Ikusei
