// Explains why a run missed the form that the player had chosen, and how to reach it.
#pragma once

#include "training/rules/scores.h"
#include "training/views/windows/instant_window.h"

namespace Manager {
struct MyMiniInfo;
}

namespace SageBookMissionCharacter {

using Manager::CharacteristicId, Manager::CharaId, Manager::MissionCharaId;
class SageBookTerms;

// Names a source of the characteristic for the trained character: if possible, a card that the player has.
std::string WayToCharacteristic(CharacteristicId id, CharaId trained);

// Lists the parameters outside their ranges, and the numbers of characteristics that are missing or in the way. Empty
// if nothing is wrong.
std::string WhatIsMissing(const Ikusei::KakuseiTerms& terms, Ikusei::ParamValue params, Ikusei::Characteristics held);

class MissedFormWindow : public Ikusei::InstantWindow {
 public:
  void Fill(MissionCharaId missed, const Manager::MyMiniInfo& awakened);
  static void Describe(Description& d);

 private:
  Ref<SageBookTerms> terms;
  Ref<Text> missing, advice;
};

// Opens the window if the player had chosen another form of the awakened character. Ends when it has closed.
Task<> TellMissedForm(Ref<Object> parent, std::shared_ptr<Manager::MyMiniInfo> awakened);

}  // namespace SageBookMissionCharacter
