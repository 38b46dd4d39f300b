#pragma once

#include "platform/time/Task.h"

// The lobby and a game take turns on the graphics device. Behind the loading screen each gives back the
// large pictures that only the other shows, and then fetches its own into their room: no page or popup
// has to wait for its pictures. What is drawn without being listed here is fetched on the spot.
namespace game::ScenePictures
{
void GiveBackLobby(); // None of them is on the home page.
void GiveBackGame();
void GiveBackPopups();         // The page that each has to itself, and fetches as it opens.
platform::Task<> FetchLobby(); // Reads the popups' templates, too.
platform::Task<> FetchGame();
}
