// Where each character's model stands on the screens that show it large, and where it can be touched. All of it is in
// canvas units. `is_adult` matters only for the twins.
#pragma once

#include "core/geometry.h"
#include "util/ids.h"

class Object;
template <class T>
class Ref;

namespace Layered2dPositionController {

using Manager::CharaId;

// Names of layouts that aren't scenes. The other layouts have the names of their scenes: "Home", "WizardRoomMap" and
// "SpecialVoice".
constexpr std::string_view PhonographName = "Phonograph", ScenarioCardName = "ScenarioCardWindow";

// Scene_name is a layout's name; by default the current scene's.
float GetKyaraXPos(CharaId chara_id, bool is_adult, std::string_view Scene_name = {});
float GetKyaraYPos(CharaId chara_id, bool is_adult, std::string_view Scene_name = {});

// ---- at full zoom
float GetKyaraXPos_Resize(CharaId chara_id, bool is_adult);
float GetKyaraYPos_Resize(CharaId chara_id, bool is_adult);
float GetKyaraTapAreaYPos(CharaId chara_id, bool is_adult);  // the height of the group that holds the touch areas below

// ---- touch areas; an area that a character doesn't need has the size 0
struct TapArea {
  float x = 0, y = 0, width = 0, height = 0;  // x, y: its anchored position
  bool operator==(const TapArea&) const = default;
};
TapArea GetHeadTapData(CharaId chara_id, bool is_adult);
std::array<TapArea, 3> GetHandTapData(CharaId chara_id, bool is_adult);
std::array<TapArea, 2> GetBodyTapData(CharaId chara_id, bool is_adult);
TapArea GetLowerBodyTapData(CharaId chara_id, bool is_adult);
TapArea GetFootTapData(CharaId chara_id, bool is_adult);

void SetHeadTapSizePos(Object& head_tap, CharaId charaId, bool is_adult);
void SetHandTapSizePos(std::span<const Ref<Object>> hand_tap, CharaId charaId, bool is_adult);
void SetBodyTapSizePos(std::span<const Ref<Object>> body_tap, CharaId charaId, bool is_adult);
void SetLowerBodyTapSizePos(Object& lowerBody, CharaId charaId, bool isAdult);
void SetFootTapSizePos(Object& foot_tap, CharaId charaId, bool isAdult);

// Returns the offset that keeps the face in its place at this scale of the model.
Vec2 GetJawOffset(CharaId charaId, bool isAdult, float scale);

}  // namespace Layered2dPositionController

// The offsets that keep a face in its place while its model is scaled.
namespace Layered2dJawPositionUtil {

struct PositionData {
  Vec2 Position, TwoPosition;  // the offsets at the scales 1 and 2
  Vec2 GetPosition(float scale) const { return Mix(Position, TwoPosition, scale - 1); }
};

// Returns the character's offsets. If there are none, returns zeros and tells the developers.
PositionData GenerateData(Manager::CharaId charaId, bool isAdult);
Vec2 GetOffsetByCharaId(Manager::CharaId charaId, bool isAdult, float scale);
Vec2 GetPosition(Manager::CardId cardId, Vec2 jawPosition, float scale);  // adds the offset to jawPosition

}  // namespace Layered2dJawPositionUtil
