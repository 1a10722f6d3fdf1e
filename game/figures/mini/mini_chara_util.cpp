/*
 * Derives the names of effects and voices from the character tables, and loads, copies, orders and
 * plays the effects. A name leads to a loaded effect, whose Particles serve as the source of a
 * copy; the copy gets its draw order while it is made, and stays inactive until PlayParticle. The
 * last part reads the ordinary attack from a single text cell of the character's row, where each
 * value that can't be read is reported and replaced on its own.
 */
#include "figures/mini/mini_chara_util.h"

#include "core/text.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "engine/particles/particles.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"

namespace MiniCharaUtil {

using Manager::ResourceManager;
using Manager::Store;

static const Manager::MissionCharacterTable::Info& RowOf(MissionCharaId id) {
  return Store().mission_character_table->GetInfo(id);
}

// ---- names

std::string GetCharaPrefixName(CharaId charaId) {
  return Strings::Lower(Store().chara_info_table->GetCharaInfo(charaId).romaji_name);
}

std::string GetCharaFolderName(CharaId charaId) {
  return fmt::format("{:02}_{}", int(charaId), GetCharaPrefixName(charaId));
}

// The id isn't padded here, unlike in folder names: 7 gives "voice_7_rank_up_1".
std::string GetVoiceName(CharaId id, std::string_view line) { return fmt::format("voice_{}_{}", int(id), line); }

std::span<const std::string_view> TeamAttackEndings(CharaId charaId) {
  using Endings = std::string_view[];
  // Each ending lists the rarities that share the effect, then its kind. The arrays are static
  // because the returned span points into them.
  static constexpr Endings usual = {"n_r_charge", "n_r_move", "sr_ssr_charge", "sr_ssr_move"};
  static constexpr Endings ownCharges = {"n_charge", "n_r_move", "r_charge", "sr_charge", "sr_ssr_move", "ssr_charge"};
  static constexpr Endings ownRare = {"n_r_charge", "n_r_move", "sr_charge", "sr_move", "ssr_charge", "ssr_move"};
  static constexpr Endings ownRareCharges = {"n_r_charge", "n_r_move", "sr_charge", "sr_ssr_move", "ssr_charge"};
  static constexpr Endings allOwn = {"n_charge",  "n_move",  "r_charge",   "r_move",
                                     "sr_charge", "sr_move", "ssr_charge", "ssr_move"};
  const int id = int(charaId);
  // With no endings, TeamAttackEnding finds nothing, and the effect's name stays empty unless the
  // character's row brings its own ending.
  if (!Manager::CharacterInfoTable::IsMainChara(charaId)) return {};
  if (id == 4) return ownCharges;
  if (id == 5 || id == 6) return ownRare;
  if (id == 10 || id == 17) return ownRareCharges;
  if (id == 20) return allOwn;
  return usual;
}

static std::string_view KindText(bool isCharge) { return isCharge ? "_charge" : "_move"; }

std::string_view TeamAttackEnding(CharaId charaId, Manager::Rarity rarity, bool isCharge) {
  // Indexed by the rarity's number, so the order must match the enum. The first text occurs in no
  // ending, so that rarity has no team attack.
  constexpr std::string_view rarities[] = {"_none_", "_n_", "_r_", "_sr_", "_ssr_"};
  if (size_t(rarity) >= std::size(rarities)) return {};
  // The underscore put in front lets the first rarity of an ending match as well, and the
  // underscores on both sides keep R apart from SR: "_r_" is found in "_n_r_charge", but not in
  // "_sr_charge" or "_ssr_charge".
  for (const std::string_view ending : TeamAttackEndings(charaId))
    if (ending.ends_with(KindText(isCharge)) && fmt::format("_{}", ending).contains(rarities[size_t(rarity)]))
      return ending;
  return {};
}

std::string GetTeamAttackParticleName(CharaId charaId, ParticleResourceType type, MissionCharaId missionCharaId) {
  const bool isCharge = type == ParticleResourceType::TeamAttackCharge;
  const auto& row = RowOf(missionCharaId);
  // An entry in small_attack_par takes precedence over the character's usual endings and isn't
  // checked against them: "x" gives "miori_team_attack_x_charge". Any type but TeamAttackCharge
  // counts as the move.
  const std::string ending = row.small_attack_par.empty() ? std::string(TeamAttackEnding(charaId, row.rarity, isCharge))
                                                          : row.small_attack_par + std::string(KindText(isCharge));
  return ending.empty() ? "" : fmt::format("{}_team_attack_{}", GetCharaPrefixName(charaId), ending);
}

std::string GetParticleResourceName(CharaId charaId, ParticleResourceType type, MissionCharaId missionCharaId) {
  using enum ParticleResourceType;
  // A type that isn't listed here is taken for a team attack, so a new kind of effect needs its
  // line. Only team attacks look at missionCharaId.
  constexpr std::pair<ParticleResourceType, std::string_view> particleFileNames[] = {
      {TeamSkillBg, "teamskill_bg"},
      {TeamSkillStart, "teamskill_start"},
      {LeaderSkillMain, "leaderskill_main"},
      {LeaderSkillMainMagicCircle, "leaderskill_main_magiccircle"},
      {LeaderSkillMagicCircle, "leaderskill_magiccircle"},
      {BattleMagicCircleAnm, "battle_magiccircle_anm"},
      {BattleMagicCircle, "battle_magiccircle"},
      {BattleBeam, "battle_beam"},
      {BattleCharge, "battle_charge"},
  };
  for (const auto& [known, suffix] : particleFileNames)
    if (known == type) return fmt::format("{}_{}", GetCharaPrefixName(charaId), suffix);
  return GetTeamAttackParticleName(charaId, type, missionCharaId);
}

// ---- effects

static Particles* ParticlesOf(const Asset<Object>& effect) { return effect ? effect->Get<Particles>() : nullptr; }

Particles* GetResourceParticle(CharaId charaId, ParticleResourceType type, MissionCharaId missionCharaId) {
  const std::string name = GetParticleResourceName(charaId, type, missionCharaId);
  return ParticlesOf(ResourceManager::Instance()->GetObjectDirect(name));
}

Particles* InstantiateParticle(const Particles* source, Object& parent, int plusSortOrderValue,
                               int miniCharaSortingGroupNum) {
  if (!source) return nullptr;
  Particles& copy = Instantiate(*source, &parent);
  copy.object.SetLocalPosition({});
  copy.object.SetActive(false);
  // The order has to be adjusted before plusSortOrderValue is added, because the adjustment
  // compares the effect's own orders with s_miniCharaThisSideOrder. A part of order 12 with a plus
  // of 10 ends at 22, still counted as behind the figure; the other way round it would be taken
  // for a front part and end at 37.
  if (miniCharaSortingGroupNum >= s_miniCharaThisSideOrder) AdjustMiniCharaParticleOrder(copy);
  SetParticleLayerValue(copy, plusSortOrderValue);
  return &copy;
}

Particles* InstantiateParticleNotDestroy(const Particles* source, Object& parent, int plusSortOrderValue,
                                         int miniCharaSortingGroupNum) {
  Particles* const copy = InstantiateParticle(source, parent, plusSortOrderValue, miniCharaSortingGroupNum);
  // Only the destruction is switched off; another reaction to the stop remains.
  if (copy && copy->onStop == OnStop::Destroy) copy->onStop = OnStop::Nothing;
  return copy;
}

void AdjustMiniCharaParticleOrder(Particles& particle) {
  // Figures whose groups are numbered up to their count reach order 20 once they have 20 groups,
  // where the front parts of effects begin. Moved by 15, these begin at 35, which leaves room for
  // 34 groups. A second call on the same effect would move them again.
  constexpr int room = 15;
  for (Visual* part : particle.object.GetAllInChildren<Visual>())
    if (part->Order() >= s_miniCharaThisSideOrder) part->SetOrder(part->Order() + room);
}

void SetParticleLayerValue(Particles& particle, int plusSortOrderValue, std::string_view layerName) {
  // The plus is relative to the present order, so repeated calls add up.
  for (Visual* part : particle.object.GetAllInChildren<Visual>())
    part->SetDrawKey({layerName.empty() ? part->Layer() : LayerNamed(layerName), part->Order() + plusSortOrderValue});
}

void PlayParticle(const Ref<Particles>& particle) {
  if (!particle) return;
  // Copies made by InstantiateParticle are inactive, and StopParticle makes them so again; hence
  // they are activated before they play.
  particle->object.SetActive(true);
  particle->Play();
}

void PlayParticles(std::span<const Ref<Particles>> particles) { std::ranges::for_each(particles, PlayParticle); }

void StopParticle(const Ref<Particles>& particle) {
  if (!particle) return;
  particle->Stop();
  particle->object.SetActive(false);
}

Task<std::vector<Ref<Particles>>> GetMemberSkillParticles(MissionCharaId missionCharaId,
                                                          Ref<Object> skillParticleParent, Ref<Z8MiniKyara> miniChara) {
  // The mission character's number is padded to two digits: 7 gives a name such as
  // "miori_teamskill_07".
  const std::string name =
      fmt::format("{}_teamskill_{:02}", GetCharaPrefixName(RowOf(missionCharaId).chara_id), int(missionCharaId));
  // The parent and the figure are used only after this wait, so both must still exist when the
  // effect has loaded. Without an effect the list is empty, and the parent stays where it is.
  const Asset<Object> effect = co_await ResourceManager::Instance()->GetObjectAsync(name);
  std::vector<Ref<Particles>> particles;
  if (!effect) co_return particles;
  if (auto* made =
          InstantiateParticleNotDestroy(ParticlesOf(effect), *skillParticleParent, 0, miniChara->SortingGroupNum()))
    particles.emplace_back(made);
  // Changes only the depth of the parent; x and y are kept.
  skillParticleParent->SetLocalPosition({skillParticleParent->LocalPosition().Flat(), 10});
  co_return particles;
}

// ---- the ordinary attack

std::string WithoutPadding(std::string_view cell) {
  // Removes them everywhere in the cell, not just at its ends.
  return Strings::Replace(Strings::Replace(cell, " ", ""), "\"", "");
}

void ReportBadMasterData(const std::string& message) {
  Debug::LogError(message);
  Manager::ErrorManager::Instance()->DisplayLog(message, 5);
}

AttackParticle ParseAttackParticle(std::string_view text) {
  const std::string cell = WithoutPadding(text);
  std::vector<std::string_view> fields = Strings::Split(cell, "#");
  // The short form without a move type means Normal, which is 0. Resizing then makes all five
  // fields exist, so that the reads below stay in range; surplus fields are dropped.
  if (fields.size() == 4) fields.push_back("0");
  fields.resize(5);
  // Both numbers or nothing. The three parts fail separately: "a#0.58#0.2#0.45" loses its
  // position, but keeps the timing and the move type.
  const auto pairAt = [&](size_t first) -> std::optional<Vec2> {
    const auto x = Strings::ToFloat(fields[first]), y = Strings::ToFloat(fields[first + 1]);
    return x && y ? std::optional(Vec2{*x, *y}) : std::nullopt;
  };
  return {pairAt(0), pairAt(2),
          Strings::ToInt(fields[4]).transform([](int type) { return NormalAttackMoveType(type); })};
}

template <class V>
static V AttackValue(MissionCharaId id, std::optional<V> AttackParticle::* field, V usual) {
  // Parses the cell anew on each call and looks at one part only, so an error in another part is
  // reported only when that one is asked for.
  const std::optional<V> value = ParseAttackParticle(RowOf(id).attack_particle).*field;
  if (!value) ReportBadMasterData(fmt::format("AttackParticle情報にエラーがあります\nID : {}", int(id)));
  return value.value_or(usual);
}

Vec3 GetAttackParticlePos(MissionCharaId id) {
  // Without a character there is no row to read, so this case is answered with zero before the
  // table is touched.
  return id == MissionCharaId::none ? Vec2{} : AttackValue(id, &AttackParticle::position, {0.8f, 0.58f});
}

Vec2 GetAttackParticleTiming(MissionCharaId id) { return AttackValue(id, &AttackParticle::timing, {0.2f, 0.45f}); }

NormalAttackMoveType GetAttackParticleMoveType(MissionCharaId id) {
  return AttackValue(id, &AttackParticle::moveType, NormalAttackMoveType::Normal);
}

}  // namespace MiniCharaUtil
