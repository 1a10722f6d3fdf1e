// What kept a run from the form that the player had chosen, and how to get there.
#pragma once

#include "training/rules/scores.h"
#include "training/views/windows/instant_window.h"

namespace Manager {
struct MyMiniInfo;
}

namespace SageBookMissionCharacter {

using Manager::CharacteristicId, Manager::CharaId, Manager::MissionCharaId;
class SageBookTerms;

// Who or what can give the characteristic to somebody in training: a card that the player has, if there is one.
std::string WayToCharacteristic(CharacteristicId id, CharaId trained);

// The parameters outside their ranges, and how many characteristics are missing or in the way. Empty: nothing.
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
