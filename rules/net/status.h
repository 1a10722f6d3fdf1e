// Status: how the game server answers a request. The client's dialogs for refusals are in
// game/resources/status_codes.cpp.
#pragma once

#include <cstdint>

namespace Manager {

// Names that end in a number are refusals that the client shows like the one without it.
enum class Status : int32_t {
  Ok = 0,
  MovedToOtherDevice = 10007,
  NoDuoBattle = 10014,
  SpotIsClosed = 10015,
  LenderIsGone = 10016,
  RivalIsGone = 10018,
  StageIsClosed = 10019,
  SaleIsOver = 10020,
  DrawIsClosed = 10022,
  TimeIsOver = 10024,  // the time for a battle against a disaster is over
  EventIsOver = 10025,
  TaskIsOver = 10026,
  ItemExpired = 10027,   // the item that the player wants to use
  ItemsExpired = 10028,  // some of several items
  EventIsOver10032 = 10032,
  DataHasChanged = 10035,
  ItemWouldExpire = 10036,  // an item would expire before its synthesis ends
  AprilGameIsOver = 10037,
  EventIsOver10039 = 10039,
  BattlesAreOver = 10048,  // the event's battles are over
  NewTerms = 10049,
  EventIsOver10050 = 10050,
  EndsAfterEvent = 10051,  // an exploration would end after the event
  ShareRewardIsTaken = 10052,
  WelcomeCampaignIsOver = 10053,
  CampaignIsOver = 10055,
  CampaignIsOver10056 = 10056,
  RivalIsGone10058 = 10058,
  CollectionIsOver = 10059,
  RivalIsGone10061 = 10061,
  DataHasChanged10063 = 10063,
  NobodyFound = 20011,
  TooManyFollowers = 20013,
  Failed = 20019,  // the client shows "it didn't work" and returns to Home
  FriendIsGone = 20020,
  CardIsInPresentBox = 20022,  // the player has to receive it before the next draw
  WrongCode = 20025,
  UnusableCode = 20026,
  WrongInput = 30001,
  AllowanceIsUsedUp = 30003,  // a minor has spent what they may spend this month
  PurchaseFailed = 30004,
  Maintenance = 90000,
  NewApp = 90001,    // the player has to install the new version of the game
  NewFiles = 90002,  // the client has to download new files
  AccountIsBanned = 90004,
  UseReviewServer = 90005,  // this version is under review by the store: the client repeats the request there
  UnknownPlayer = 90006,
  AccountIsBanned90007 = 90007,
  PurchaseArrived = 90009,  // from the maker's web store; the game has to start anew
  CodeArrived = 90010,      // a serial code was redeemed in the web store; the game has to start anew
  Ok200008 = 200008,
};

}  // namespace Manager
