#pragma once

#include "server/statics/service/SettingsInfo.h"

// The pages on the web that the tables name for this version of the client. Without a row for it all
// addresses are empty, which the web view tells the player.
namespace game::ServicePages
{
ServerStatics::SettingsInfo Links();
void ShowTerms();      // The terms of the service also cover purchases.
void ShowGuildRules(); // They tell what may be said in a guild.
}
