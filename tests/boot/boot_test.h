// The fixture of the first scenes: a player whose device is empty, a server that answers as a test says, and a finger.
#pragma once

#include <thread>

#include "boot/game_initializer.h"
#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "data/game_data.h"
#include "engine/input/pointer.h"
#include "engine/text/text.h"
#include "tests/core/scripted_transport.h"
#include "tests/engine/picture.h"
#include "tests/util/player_test.h"

class BootTest : public PlayerTest {
 protected:
  BootTest() {
    Manager::GameData::ResetLastCheckTime();
    Answer("game/title", R"("master_ver":1,"master_name":"master")");
    Answer("debug/getAuthToken", R"("st":"1","aki":"2","sak":"3")");
    server.On("Z8FileAssetList.z8dedo", {.body = Deflate::Pack(WriteAssetList({}))});
  }

  void Answer(const std::string& path, const std::string& members = "", int status = 0) {
    server.On(path, {.headers = {{"x-time", "2024-04-01 12:00:00"}},
                     .body = fmt::format(R"({{{}{}"status":{}}})", members, members.empty() ? "" : ",", status)});
  }

  // Waits for the object of that name; "Names/Ok" tells one of several apart.
  Object& See(const std::string& path) {
    Object* seen = nullptr;
    Wait("there is no " + path + " to be seen", [&] {
      seen = Find(world.Overlay(), path);
      if (!seen) seen = Find(world.Scene(), path);
      return seen != nullptr;
    });
    return *seen;
  }
  void Tap(const std::string& path) {
    const Object& object = See(path);
    Wait(path + " can't be touched", [&] { return IsOnTop(object); });
    Pointer::Press(Pointer::ScreenPoint(object));
    Step();
    Pointer::Release();
    Step(0.1, 4);
  }
  std::string TextOf(const std::string& path) { return See(path).Get<Text>()->GetText(); }

  void Wait(const std::string& complaint, const std::function<bool()>& isSo) {
    constexpr int mostFrames = 1'000;
    for (int frame = 0; !isSo(); ++frame) {
      if (frame == mostFrames) throw std::runtime_error(complaint);
      Step(0.02);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));  // files are read beside the frames
    }
  }

  ScriptedTransport server;

 private:
  static bool IsOnTop(const Object& object) {
    const auto hit = Pointer::WidgetsAt(Pointer::ScreenPoint(object));
    return !hit.empty() && hit.front()->IsAtOrBelow(object) && object.InGroups().interactable;
  }

  static Object* Find(const Object& from, const std::string& path) {
    const std::string first = path.substr(0, path.find('/'));
    for (Object* child : from.Children()) {
      if (!child->IsActive()) continue;
      Object* found = child->Name() != first ? nullptr
                      : first == path        ? child
                                             : child->Find(path.substr(first.size() + 1));
      if (!found) found = Find(*child, path);
      if (found && found->IsActive()) return found;
    }
    return nullptr;
  }
};
