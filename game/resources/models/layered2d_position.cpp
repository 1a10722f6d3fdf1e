/*
 * Answers from constant tables where a character's model stands, how far it shifts when scaled and
 * which rectangles react to touch. The lookups go through RowOf, which makes a key of the id and
 * the grown-up flag and falls back to a table's last row, so there is a result for any id. The Get
 * functions only read, while the Set functions write the same numbers to objects through Place.
 * Positions that depend on a layout use the current scene unless the caller names one. The jaw
 * functions at the end blend two stored offsets by the model's scale.
 */
#include "resources/models/layered2d_position.h"

#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "engine/object.h"
#include "resources/debug_error_util.h"
#include "resources/scene_manager.h"
#include "util/platform/screen.h"

using Layered2dJawPositionUtil::PositionData;
using Layered2dPositionController::TapArea;
using Manager::CharaId;
using Util::IfTall;

namespace {

// The tables' keys are the characters' ids; `adult` is added for a grown-up twin. The last row, with the key `other`,
// is for all characters without a row.
constexpr int adult = 100, other = -1;
// Pairs a key with whatever a table stores, from a single touch area to an array of them, so that
// one search serves all the tables.
template <class T>
struct Row {
  int key;
  T value;
};

// Searches all rows but the last. If none matches, find returns the end of that range, which is
// the last row itself, so the result can be dereferenced in any case. This holds only while the
// row with the key `other` stays at the end of its table.
template <class T, size_t N>
const Row<T>& RowOf(const Row<T> (&table)[N], CharaId id, bool isAdult) {
  // The flag counts for these two ids alone; for other characters it is ignored, so callers may
  // pass it along unchecked.
  const bool isTwin = int(id) == 5 || int(id) == 6;
  // Grown-up 5 becomes 105, while grown-up 7 stays 7. A real id of 105 must not hit the twin's
  // row, so ids from 100 up get the key -1 and end at the last row.
  const int key = int(id) >= adult ? other : int(id) + (isTwin && isAdult ? adult : 0);
  return *std::ranges::find(table, table + N - 1, key, &Row<T>::key);
}

// The card fields serve the scenario card window, the next heights one layout each, and the zoomed
// fields the end of the zoom. The x position on other layouts isn't stored, because GetKyaraXPos
// derives it.
struct Places {
  float cardX, homeY, roomY, phonographY, cardY, zoomedX, zoomedY, zoomedTapY;
};

// clang-format off
constexpr Row<Places> places[] = {
    {1, {-88, -15, 288.31, 10, -52.4, 31, -954, -546}},
    {2, {-115.2, 21, 316.2, 85, -30.3, 0, -735, -414}},
    {3, {-90, 0, 298.4, 40, -43, 30, -851, -488}},
    {4, {-117.4, 33, 303.7, 100, 4.3, 0, -602, -314}},
    {5, {-139, 32, 123.6, 52, 192, -71, -216, -107}},
    {6, {-85.6, 25, 123.6, 55, 189.7, 90, -219, -107}},
    {7, {-115.8, -26, 293, 10, -49.5, 0, -978, -534}},
    {8, {-146.4, -2, 296.8, 40, -42.7, -115, -850, -471}},
    {9, {-114.1, -13, 296.8, 40, -52.9, -82, -918, -511}},
    {10, {-112.4, 4, 322.3, 90, -45.3, -57, -774, -386}},
    {11, {-108.3, -3, 275.27, 60, -27.5, 0, -719, -346}},
    {12, {-92.1, -8, 275.27, 40, -42.9, 49, -812, -407}},
    {13, {-94.9, 0, 316.6, 70, -34.6, 42, -831, -439}},
    {14, {-110.6, -14, 302, 50, -42.9, -27, -896, -488}},
    {15, {-131.9, 7, 302, 57, -39.2, -46, -802, -444}},
    {16, {-116.1, 4, 312.9, 70, -44.7, -27, -792, -429}},
    {17, {-118.9, -2, 305.2, 65, -34.5, -22, -812, -431}},
    {18, {-105.9, -6, 300, 40, -53.9, 0, -905, -508}},
    {19, {-101.3, 1, 308.1, 60, -42.8, 42, -799, -425}},
    {20, {-90.2, -34, 280, 6, -63.1, 43, -1022, -569}},
    {21, {-108.7, 65, 309.5, 138, 21.1, 0, -515, -281}},
    {22, {0, 25, 284.7, 25, 0, 0, -780, 0}},
    {adult + 5, {-124, -25, 300, 25, -52.6, 0, -930, -100}},
    {adult + 6, {-111.6, -38.9, 300, 20, -52.6, 0, -956.3, -100}},
    {other, {0, 0, 284.7, 0, 0, 0, -1000, 0}},
};

// These are the bare heads. PlaceTapAreas then adds 30 to the width and 150 to the height and
// moves the area up by 75: for key 1, 225.8 x 264 at y = 341.5 becomes 255.8 x 414 at y = 416.5.
constexpr Row<TapArea> heads[] = {
    {1, {-2.5, 341.5, 225.8, 264}},
    {2, {-5, 290, 218, 258.3}},
    {3, {0, 319, 238, 266.5}},
    {4, {12.5, 242.8, 226, 254.3}},
    {5, {0, 143.3, 223.7, 232.3}},
    {6, {-3.2, 143.3, 230, 232.3}},
    {7, {-4.8, 353.7, 237.5, 262.7}},
    {8, {7, 310, 232, 269}},
    {9, {12.2, 340, 238, 247.7}},
    {10, {-6.8, 295.7, 228.8, 237.5}},
    {11, {2.2, 241.1, 221.2, 236.7}},
    {12, {-8.2, 280.7, 231, 269}},
    {13, {0.5, 291, 253, 262}},
    {14, {-2.47, 313.6, 239.5, 291}},
    {15, {3.3, 283.7, 209, 248.6}},
    {16, {-12.8, 287, 216.7, 254.2}},
    {17, {-15.9, 292.8, 225.5, 274.6}},
    {18, {-9.8, 323, 246.7, 282.3}},
    {19, {-3.8, 283.4, 220.2, 246.3}},
    {20, {-19.9, 368.1, 234.1, 267.1}},
    {21, {4.2, 231.1, 218.8, 244.6}},
    {adult + 5, {9.7, 143.3, 175.8, 232.3}},
    {adult + 6, {11.3, 138.7, 168.6, 223}},
    {other, {-8.2, 372.6, 310.2, 181.4}},
};

// Areas left out of a row are filled with zeros. Only 4, 10 and 19 have a third one, and
// PlaceTapAreas switches the third object on for the same ids, so a new third area needs a change
// there too.
constexpr Row<std::array<TapArea, 3>> hands[] = {
    {1, {{{-232, -31.2, 201.1, 481.3}, {189, 39, 100, 323}}}},
    {2, {{{-235, -142, 233, 560}, {214.5, -98, 150, 473}}}},
    {3, {{{-185, -166.5, 91, 628.5}, {210, -62.5, 203, 463.5}}}},
    {4, {{{-145.5, -57.6, 57.6, 301.8}, {126.8, -51.8, 99.8, 302.6}, {-20.7, 37.5, 202, 156.5}}}},
    {5, {{{-171.8, -170.7, 187.2, 396}, {172.9, -169.2, 178.2, 363.5}}}},
    {6, {{{-168, -176.8, 180, 382.8}, {175.6, -182, 183.7, 393.1}}}},
    {7, {{{-158, -135, 164.7, 714.8}, {208.6, 53.3, 122.2, 338}}}},
    {8, {{{-247.1, 15.7, 227, 319.2}, {168.9, -126.3, 119.1, 603.3}}}},
    {9, {{{-224.2, -54, 190.5, 578}, {223.2, -69.2, 208.2, 570}}}},
    {10, {{{-182, -27, 130.7, 407.9}, {187.3, 91.5, 159.4, 312}, {25, -179.3, 283.3, 103.2}}}},
    {11, {{{-143.6, -180, 117, 574.2}, {164, -152.5, 95, 507}}}},
    {12, {{{-185.8, -125.5, 146, 543.2}, {155, -75.3, 141.4, 442.8}}}},
    {13, {{{-170.5, -139, 89, 570.5}, {174, -132, 139, 584}}}},
    {14, {{{-171, -62.7, 180.3, 461.7}, {200.6, -125.5, 157, 543.5}}}},
    {15, {{{-177.4, 44.5, 152.6, 340}, {205, -78.3, 178, 457}}}},
    {16, {{{-202.5, -72, 153.3, 434.3}, {170, -23, 157, 323.2}}}},
    {17, {{{-214.2, -1.6, 188, 314.2}, {164.5, -35, 141, 380.8}}}},
    {18, {{{-182.7, -64.43, 130, 492.5}, {174.7, -133.3, 107.7, 630.3}}}},
    {19, {{{-177, -90.8, 126, 545}, {181, -37.4, 117, 371}, {4.3, -186.8, 236.4, 118}}}},
    {20, {{{-226.8, -105, 161.5, 559.6}, {217.6, -17.7, 220.8, 504.5}}}},
    {21, {{{-165.7, -86.6, 148.7, 391}, {163.3, -86.6, 152.4, 391}}}},
    {adult + 5, {{{-142.1, -302.7, 127.8, 660}, {146.6, -223.8, 125.6, 472.7}}}},
    {adult + 6, {{{-153.5, -237.4, 151, 474.8}, {146.1, -308.3, 124.6, 645.7}}}},
    {other, {{{-290.4, -28.5, 141.5, 347.2}, {281.2, -89.2, 156, 354.1}}}},
};

constexpr Row<std::array<TapArea, 2>> bodies[] = {
    {1, {{{3.7, -277.5, 270.5, 974.1}}}},
    {2, {{{10.5, -302.1, 258, 925.1}}}},
    {3, {{{-15.8, -289.6, 248.7, 950.6}}}},
    {4, {{{-19.8, -402.6, 193.7, 723.5}}}},
    {5, {{{2.7, -368.2, 162, 791}, {146.6, -557.3, 125.6, 412.7}}}},
    {6, {{{2.7, -368.2, 162, 791}, {-141, -571, 125.7, 385.2}}}},
    {7, {{{35.9, -270.7, 223.1, 986}}}},
    {8, {{{-12.1, -294.1, 242.8, 939.2}}}},
    {9, {{{-5, -273.9, 248, 979.4}}}},
    {10, {{{-4.5, 24.6, 224.3, 304.7}, {10.9, -497.4, 223.3, 532.7}}}},
    {11, {{{15.7, -320.5, 201.5, 886.5}}}},
    {12, {{{-14.3, -308.8, 197, 909.7}}}},
    {13, {{{-10.9, -301.9, 230.5, 923.6}}}},
    {14, {{{20.6, -297.8, 203, 931.7}}}},
    {15, {{{7.4, -302.1, 217.2, 923.2}}}},
    {16, {{{-17.2, -301.9, 217.2, 923.6}}}},
    {17, {{{-13.1, -304, 214.3, 919.3}}}},
    {18, {{{1.6, -290.9, 238.5, 945.6}}}},
    {19, {{{4.3, 16.2, 236.4, 288}, {4.3, -504.9, 236.5, 517.9}}}},
    {20, {{{-19.5, -264.6, 253.3, 998.4}}}},
    {21, {{{-2.1, -327.4, 178.5, 872.4}}}},
    {adult + 5, {{{2.7, -368.2, 162, 791}, {113.1, -641.7, 58.6, 243.8}}}},
    {adult + 6, {{{2.7, -368.2, 162, 791}, {-105, -619.2, 53.7, 288.8}}}},
    {other, {{{-8.2, -174.8, 422.8, 913.4}}}},
};

// Only the twins differ enough to have rows; the other characters share the last one.
constexpr Row<TapArea> lowerBodies[] = {
    {5, {82.2, -645.98, 286.3, 712.75}},
    {6, {82.2, -645.98, 286.3, 712.75}},
    {adult + 5, {82.2, -645.98, 286.3, 712.75}},
    {adult + 6, {25.9, -743.65, 303.5, 829.3}},
    {other, {3.3, -680.4, 348.8, 702.8}},
};

// As with the lower bodies, characters other than the twins use the last row. The grown-up twins
// share one area and the children another.
constexpr Row<TapArea> feet[] = {
    {5, {81.67499, -788, 319.75, 428.7}},
    {6, {81.67499, -788, 319.75, 428.7}},
    {adult + 5, {7.8, -1333.9, 417.5, 351.2}},
    {adult + 6, {7.8, -1333.9, 417.5, 351.2}},
    {other, {7.8, -1203.8, 417.5, 611.5}},
};

// The first pair is the offset at scale 1, the second at scale 2. The last row is all zeros, and
// GenerateData recognizes it by its key.
constexpr Row<PositionData> jaws[] = {
    {1, {{22.2, -158.2}, {41.01, -797.2}}},
    {2, {{-4.5, -47.7}, {-13.5, -581.2}}},
    {3, {{17.2, -99.86}, {30.4, -697.6}}},
    {4, {{17.2, -48.2}, {30.4, -500.9}}},
    {5, {{-45.9, 1.8}, {-88.5, -162}}},
    {6, {{57.8, 1.8}, {122.4, -162}}},
    {7, {{-2.22, -173}, {-6.8, -830.9}}},
    {8, {{-49, -103.9}, {-107.1, -693.56}}},
    {9, {{-33.7, -144.5}, {-72.2, -772.8}}},
    {10, {{-24, -66.8}, {-52.9, -615}}},
    {11, {{0.8, -49.2}, {-0.6, -558.2}}},
    {12, {{32.1, -87.6}, {61.5, -655.02}}},
    {13, {{34.7, -96.96}, {66.2, -678.9}}},
    {14, {{-18.5, -121.4}, {-45.6, -735.9}}},
    {15, {{-18.5, -83.4}, {-45.6, -648.7}}},
    {16, {{-8.9, -78.8}, {-21.7, -642.2}}},
    {17, {{3.3, -96.35}, {-11, -672.7}}},
    {18, {{-3.2, -134.2}, {-15.8, -750.91}}},
    {19, {{6.19, -73.7}, {-4.2, -630.3}}},
    {20, {{35.2, -190.2}, {66.3, -862.14}}},
    {21, {{-5.7, -14.9}, {-12.7, -425.7}}},
    {22, {{2.4, -59}, {8.6, -599.05}}},
    {adult + 5, {{-16.6, -153.4}, {-40, -795.56}}},
    {adult + 6, {{-4.6, -164.3}, {-7.7, -800.2}}},
    {other, {}},
};
// clang-format on

std::string_view OrCurrentScene(std::string_view name) {
  // Returns a view, not a copy, so use it for comparing at once and don't keep it across a scene
  // change.
  return name.empty() ? Manager::SceneManager::Instance()->actualScene : name;
}

void Place(Object& object, const TapArea& area) {
  object.SetAnchoredPosition({area.x, area.y});
  object.SetSizeDelta({area.width, area.height});
}

// Stops at the shorter list: surplus areas are dropped, and surplus objects keep their former
// place and size. The references that are used must hold an object.
void Place(std::span<const Ref<Object>> objects, std::span<const TapArea> areas) {
  for (size_t i = 0; i < std::min(objects.size(), areas.size()); ++i) Place(*objects[i], areas[i]);
}

}  // namespace

namespace Layered2dPositionController {

float GetKyaraXPos(CharaId id, bool is_adult, std::string_view Scene_name) {
  const Row<Places>& row = RowOf(places, id, is_adult);
  if (OrCurrentScene(Scene_name) == ScenarioCardName) return row.value.cardX;
  // Tests the row's key and not the id, so only the child 6 is moved aside by 53. As a grown-up
  // its key is 106, and it stands at 0.
  return row.key == 6 ? 53 : 0;
}

// The row gives the character's own height, and IfTall adds an amount that is the same for all
// characters on that layout.
float GetKyaraYPos(CharaId id, bool is_adult, std::string_view Scene_name) {
  const Places& own = RowOf(places, id, is_adult).value;
  const std::string_view layout = OrCurrentScene(Scene_name);
  if (layout == "Home") return own.homeY + IfTall(63);
  if (layout == "WizardRoomMap") return own.roomY + IfTall(63);
  if (layout == PhonographName) return own.phonographY + IfTall(-20);
  if (layout == ScenarioCardName) return own.cardY + IfTall(50);
  // "SpecialVoice" uses 0 on purpose, so it passes without a message. An unknown layout gets 0 as
  // well, but logs a request for the scene's data; a new layout needs a branch above.
  if (layout != "SpecialVoice") Debug::LogError("適用するシーンのデータを入れてください");
  return 0;
}

// ZoomModel blends from GetKyaraXPos towards this value, which is reached at zoom 1.
float GetKyaraXPos_Resize(CharaId id, bool is_adult) { return RowOf(places, id, is_adult).value.zoomedX; }

float GetKyaraYPos_Resize(CharaId id, bool is_adult) {
  return RowOf(places, id, is_adult).value.zoomedY + IfTall(68, 30);
}

// ZoomModel moves the group of touch areas to this height and gives it the model's scale. That is
// why the touch tables hold unscaled numbers and their getters take no scale.
float GetKyaraTapAreaYPos(CharaId id, bool is_adult) {
  return RowOf(places, id, is_adult).value.zoomedTapY + IfTall(63);
}

TapArea GetHeadTapData(CharaId id, bool is_adult) { return RowOf(heads, id, is_adult).value; }
// The array has three entries even for characters with two areas; the third then has the size 0.
std::array<TapArea, 3> GetHandTapData(CharaId id, bool is_adult) { return RowOf(hands, id, is_adult).value; }
std::array<TapArea, 2> GetBodyTapData(CharaId id, bool is_adult) { return RowOf(bodies, id, is_adult).value; }
TapArea GetLowerBodyTapData(CharaId id, bool is_adult) { return RowOf(lowerBodies, id, is_adult).value; }
TapArea GetFootTapData(CharaId id, bool is_adult) { return RowOf(feet, id, is_adult).value; }

void SetHeadTapSizePos(Object& head_tap, CharaId id, bool is_adult) { Place(head_tap, GetHeadTapData(id, is_adult)); }

// Pass the objects in the table's order, since they are matched by index. For a character with two
// areas, a third object shrinks to nothing at the origin.
void SetHandTapSizePos(std::span<const Ref<Object>> hand_tap, CharaId id, bool is_adult) {
  Place(hand_tap, GetHandTapData(id, is_adult));
}

void SetBodyTapSizePos(std::span<const Ref<Object>> body_tap, CharaId id, bool is_adult) {
  Place(body_tap, GetBodyTapData(id, is_adult));
}

void SetLowerBodyTapSizePos(Object& lowerBody, CharaId id, bool isAdult) {
  Place(lowerBody, GetLowerBodyTapData(id, isAdult));
}

void SetFootTapSizePos(Object& foot_tap, CharaId id, bool isAdult) { Place(foot_tap, GetFootTapData(id, isAdult)); }

Vec2 GetJawOffset(CharaId id, bool isAdult, float scale) {
  return Layered2dJawPositionUtil::GetOffsetByCharaId(id, isAdult, scale);
}

}  // namespace Layered2dPositionController

namespace Layered2dJawPositionUtil {

PositionData GenerateData(CharaId charaId, bool isAdult) {
  const Row<PositionData>& row = RowOf(jaws, charaId, isAdult);
  // The key reveals a missing row, which the values couldn't do reliably. The window only informs:
  // the zeros are still returned, and the caller carries on without a shift.
  if (row.key == other)
    DebugErrorUtil::OpenErrorWindow(
        DebugErrorUtil::ErrorNumber::OutOfRange,
        fmt::format("Layered2dJawPositionUtil\nNot found charaId. charaId : {}", int(charaId)));
  return row.value;
}

// For the child 5 at scale 1.5 the result lies halfway between (-45.9, 1.8) and (-88.5, -162), at
// (-67.2, -80.1).
Vec2 GetOffsetByCharaId(CharaId charaId, bool isAdult, float scale) {
  return GenerateData(charaId, isAdult).GetPosition(scale);
}

Vec2 GetPosition(Manager::CardId cardId, Vec2 jawPosition, float scale) {
  // Takes the character and the grown-up flag from the same card, so the two can't contradict each
  // other.
  const auto& card = Manager::Store().character_card_table->GetInfo(cardId);
  return GetOffsetByCharaId(card.chara_id, card.adult_flag, scale) + jawPosition;
}

}  // namespace Layered2dJawPositionUtil
