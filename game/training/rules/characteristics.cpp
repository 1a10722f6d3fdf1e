// Characteristics: how they are gained, their score, and the draws by lot.
#include "data/mission/characteristic_table.h"
#include "training/rules/rules.h"
#include "training/rules/scores.h"
#include "util/debug.h"

namespace Ikusei {

static const auto& RowOf(CharacteristicId id) { return Store().characteristic_table->GetInfo(id); }

// 0 stands for none; a negative id is an error in the data.
static bool IsRealId(CharacteristicId id) {
  if (int(id) < 0) IkuseiUtil::DisplayLogIfDebugOrEditor(fmt::format("特性IDがマイナス!!! ID : {}", int(id)), 5);
  return int(id) > 0;
}

std::string IkuseiDataManager::GetCharacteristicTitle(CharacteristicId id) { return RowOf(id).name; }
std::string IkuseiDataManager::GetCharacteristicDesc(CharacteristicId id) { return RowOf(id).description; }

bool IkuseiDataManager::HasCharacteristic(CharacteristicId id) {
  return Contains(State().possessCharacteristicList, id);
}

NoticeInfo IkuseiDataManager::AddCharacteristic(CharacteristicId id, bool isMemories) {
  // Returns an empty notice for an id that stands for none and for a characteristic that hasn't
  // begun yet. Callers can thus pass on a lottery without a winner.
  if (!IsRealId(id) || !Store().characteristic_table->HasBegun(id)) return {};
  // A characteristic that the run already has is turned into points for the parameter named in its
  // row. The list stays as it is, so the score needs no update on this path.
  if (HasCharacteristic(id)) {
    const auto param = ParamType(RowOf(id).give_parameter);
    const int before = GetCurrentParam(param);
    AddCurrentParamByIndex(int(param), RowOf(id).give_value, ParamUpType::Characteristic, true, isMemories);
    // Both values are read from the run, so the notice shows the gain after effects and limits.
    return {NoticeType::ParamByDuplicationCharacteristic, id, param, before, GetCurrentParam(param)};
  }
  storage().possessCharacteristicList.push_back(id);
  // The score is stored, not worked out on demand, so each change of the list has to be followed
  // by this.
  RecalculateCharacteristicScore();
  return {NoticeType::Characteristic, id};
}

NoticeInfo IkuseiDataManager::DeleteCharacteristic(CharacteristicId id) {
  if (!IsRealId(id)) return {};
  // erase returns the number of removed entries; 0 means that the run didn't have the
  // characteristic, and nothing has changed.
  if (std::erase(storage().possessCharacteristicList, id) == 0) {
    Debug::LogErrorFormat("特性ID:{}は未所持です。(削除不可)", int(id));
    return {};
  }
  RecalculateCharacteristicScore();
  return {NoticeType::DeleteCharacteristic, id};
}

void IkuseiDataManager::DebugForceCurrentCharacteristic(const std::vector<CharacteristicId>& idList) {
  storage().possessCharacteristicList.clear();
  // Ids of 0 and below are skipped here, before IsRealId would log the negative ones. An id that
  // occurs twice gives parameter points the second time.
  for (const CharacteristicId id : idList)
    if (int(id) > 0) AddCharacteristic(id, false);
  // Needed when nothing was added, for example with an empty idList; the score would otherwise
  // still be that of the old list.
  RecalculateCharacteristicScore();
}

void IkuseiDataManager::RecalculateCharacteristicScore() {
  storage().characteristicScore =
      CharacteristicScore(State().possessCharacteristicList, *Store().characteristic_table,
                          *Store().characteristic_bonus_table, *Store().characteristic_bonus_rule_table);
}

// ---- lotteries

// Returns the rows whose characteristic the run doesn't have yet, or all rows if there are none.
template <class Row>
static std::vector<Row> PreferNew(IkuseiDataManager& run, const std::vector<Row>& rows, CharacteristicId Row::* id) {
  std::vector<Row> missing = rows;
  std::erase_if(missing, [&](const Row& row) { return run.HasCharacteristic(row.*id); });
  return missing.empty() ? rows : missing;
}

// Draws a rank first and then one of its ids, so the weight belongs to the rank, however many ids
// it holds: one id of rank 2 has that rank's whole weight, while four ids of rank 3 share theirs.
// The result is none if the lottery has no winner.
CharacteristicId IkuseiDataManager::LotteryCharacteristicRankDic(
    const CharacteristicRankDic& characteristicRankDic) const {
  std::vector<int> weights;
  for (const auto& [rank, ids] : characteristicRankDic)
    weights.push_back(int(rank == 2   ? constants.CharacteristcR_LotteryRate
                          : rank == 3 ? constants.CharacteristcSR_LotteryRate
                          : rank == 4 ? constants.CharacteristcSSR_LotteryRate
                                      : constants.CharacteristcN_LotteryRate));
  const auto index = RandomManager::Lottery(weights);
  if (!index) return CharacteristicId::none;
  // The weights were collected in the order of the dictionary, so the index also counts its
  // entries.
  return RandomManager::OneOf(std::next(characteristicRankDic.begin(), ptrdiff_t(*index))->second);
}

NoticeInfo IkuseiDataManager::AddCharacteristicFromType(CharacteristicType type, int rarity) {
  using Row = Manager::CharacteristicTable::Info;
  CharacteristicRankDic ranks;
  for (const Row& row : PreferNew<Row>(*this, Store().characteristic_table->GetInfoByType(type), &Row::id))
    if (row.rank <= rarity) ranks[row.rank].push_back(row.id);
  // If none was drawn, AddCharacteristic turns it into an empty notice.
  return AddCharacteristic(LotteryCharacteristicRankDic(ranks), false);
}

NoticeInfo IkuseiDataManager::AddCharacteristicFromCommu(ParamType type, CommuResultType resultType) {
  if (resultType != CommuResultType::GreatSuccess) return {};
  using Row = Manager::IkuseiData::IkuCommuCharacteristicTable::Info;
  auto rows = Store().iku_commu_characteristic_table->GetInfo(GetCommuTableInfo(type).id);
  // Must come before PreferNew. Suppose the run has A and lacks B, which hasn't begun: with B
  // removed first, A can be won again; in the other order only B would be left, and it can't be
  // added.
  std::erase_if(rows, [](const Row& row) { return !Store().characteristic_table->HasBegun(row.tokusei_id); });
  rows = PreferNew(*this, rows, &Row::tokusei_id);
  std::vector<int> weights;
  for (const Row& row : rows) weights.push_back(row.grant_rate);
  const auto index = RandomManager::Lottery(weights);
  // The lottery may have no winner, in which case the session gives nothing.
  if (!index) return {};
  Trace("AddCharacteristicFromCommu {}", int(rows[*index].tokusei_id));
  return AddCharacteristic(rows[*index].tokusei_id, false);
}

// A new characteristic has an animation, which gives the player time to read the line.
Notices IkuseiDataManager::Teach(CharacteristicId id, CharaId teacher, int icon) {
  using enum NoticeType;
  constexpr int secondsForTheLine = 3;
  Notices notices{NoticeInfo(CharaSpeak, icon).WithText(RunVoices::GetCharacteristicGetText(teacher))};
  // Changes the run at once; the notices only tell the player about it afterwards.
  const NoticeInfo gain = AddCharacteristic(id, false);
  if (gain.type == ParamByDuplicationCharacteristic) notices.emplace_back(WaitTouchOrTime, secondsForTheLine);
  Append(notices, {gain, WaitTouch});
  return notices;
}

// ---- what partners give

std::vector<std::vector<GivenCharacteristic>> IkuseiDataManager::GetPartnerCharacteristicInfoList() {
  std::vector<std::vector<GivenCharacteristic>> lists;
  for (const auto& [partner, rows] : partnerCharacterCharacteristicDic()) lists.push_back(rows);
  return lists;
}

// Ids offered by several partners are kept several times. AddPartnerCharacteristicOfRanks depends
// on these duplicates for its odds.
CharacteristicRankDic IkuseiDataManager::GetPartnerCharacterCharacteristicRankDic() {
  CharacteristicRankDic ranks;
  for (const auto& [partner, rows] : partnerCharacterCharacteristicDic())
    for (const GivenCharacteristic& row : rows) ranks[RowOf(row.tokusei_id).rank].push_back(row.tokusei_id);
  return ranks;
}

// Takes the given rank as a minimum: 3 admits 3 and 4. The overload below admits just the ranks in
// its list.
NoticeInfo IkuseiDataManager::AddPartnerCharacteristic(int rank) {
  return AddPartnerCharacteristicOfRanks([rank](int other) { return other >= rank; });
}

NoticeInfo IkuseiDataManager::AddPartnerCharacteristic(const std::vector<int>& rankList) {
  return AddPartnerCharacteristicOfRanks([&](int rank) { return Contains(rankList, rank); });
}

// If two partners offer the same characteristic, it is twice as likely.
NoticeInfo IkuseiDataManager::AddPartnerCharacteristicOfRanks(const std::function<bool(int rank)>& isAllowed) {
  std::vector<CharacteristicId> candidates;
  for (const auto& [rank, ids] : GetPartnerCharacterCharacteristicRankDic())
    for (const CharacteristicId id : ids)
      if (isAllowed(rank) && !HasCharacteristic(id)) candidates.push_back(id);
  // Unlike the lotteries above, this doesn't fall back on characteristics that the run already
  // has; it returns an empty notice.
  return candidates.empty() ? NoticeInfo() : AddCharacteristic(RandomManager::OneOf(candidates), false);
}

float IkuseiDataManager::GiveProb(const GivenCharacteristic& row, ParamType commu, PartnerType partner) {
  // The values of value1 say whom an effect helps, seen from the partner who owns it: the others,
  // only the owner, or both.
  enum Giver { others = 1, ownerAlone, all };
  // Only the basic chance is scaled by the partner's love value, and rounded down: 25 * 1.3 = 32.5
  // becomes 32. The bonuses below are added as they are, so an effect of 10 makes it 42.
  auto prob = float(FloorToInt(row.probability * PartnerCharacterLoveCoeff(GetPartnerCharacterLoveValue(partner))));
  for (const IkuEffectType type : {IkuEffectType::GiveChance, IkuEffectType::SecondGiveChance})
    ApplyHappenEffects(type, [&](const SkillEffect& effect, PartnerType owner) {
      const bool isMeant = effect.value1 == all || effect.value1 == (partner == owner ? ownerAlone : others);
      // The owner must take part in this session, even if the effect is meant for someone else.
      if (!isMeant || !Joins(owner, commu)) return false;
      prob += float(effect.value2);
      return true;
    });
  // The cast drops the fraction of an item's value: 5.9 adds 5.
  CheckAndFireItemEffect(ItemEffectType::GiveChance, [&](float value) { prob += float(int(value)); });
  // Takes prob by reference and comes last, so it works on the sum of all the bonuses.
  ChangeGetCharacteristicProbFromSpecialCommand(prob);
  return prob;
}

// As long as a joining partner offers a new characteristic, those that the run has aren't given again.
Notices IkuseiDataManager::AddCharacteristicFromPartnerCharacterAtCommu(ParamType type) {
  const GivenCharacteristicDic offers = partnerCharacterCharacteristicDic();
  std::vector<std::pair<CharacteristicId, PartnerType>> wonNew, wonAgain;
  // Becomes false as soon as a joining partner offers something new, whether or not that offer
  // wins its draw.
  bool onlyPossessed = true;
  for (const PartnerType partner : GetJoinedPartners(type))
    for (const GivenCharacteristic& row : offers.Get(partner)) {
      const bool isHeld = HasCharacteristic(row.tokusei_id);
      onlyPossessed = onlyPossessed && isHeld;
      // Each offer has a draw of its own, so several can win, or none.
      if (RandomManager::Judge(GiveProb(row, type, partner)))
        (isHeld ? wonAgain : wonNew).emplace_back(row.tokusei_id, partner);
    }
  // If A, which the run has, wins and the new B loses, the outcome is empty: B's offer alone rules
  // out A.
  const auto& won = onlyPossessed ? wonAgain : wonNew;
  if (won.empty()) return {};
  // At most one winner is given per session. A characteristic won from two partners is in the list
  // twice and so has twice the chance here.
  const auto [id, partner] = RandomManager::OneOf(won);
  return GiveCharacteristic(id, partner);
}

Notices IkuseiDataManager::GiveCharacteristic(CharacteristicId id, PartnerType partner) {
  using enum NoticeType;
  constexpr int partnersVoice = 2;
  const CharaId chara = GetPartnerCharacterCharaId(partner);
  const std::string voice = RunVoices::CheckSerifVoiceFileWithCard(
      State().partnerCharacterCardIDDic.at(partner), IkuseiSoundManager::GetGiveCharacteristicSerif(chara));
  // The notices are listed in the order in which the scene plays: the main character makes room,
  // the partner appears and then speaks.
  Notices scene{
      MoveLeftMainCharacter,
      {ShowPartnerCharacter, partner},
      NoticeInfo(PlayVoice, partnersVoice, partner).WithText(voice),
  };
  // The characteristic is added to the run here, while the scene is still being put together.
  Append(scene, Teach(id, chara, GetLogIconIndexByPartner(partner)));
  // Undoes the opening in reverse: the partner leaves before the main character returns to the
  // centre.
  Append(scene, {{HidePartnerCharacter, partner}, MoveCenterMainCharacter});
  Trace("AddCharacteristicFromPartnerCharacterAtCommu {} {}", int(id), NameOf(partner));
  return scene;
}

}  // namespace Ikusei
