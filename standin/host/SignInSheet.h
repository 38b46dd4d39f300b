#pragma once

#include "standin/people/People.h"

#include <functional>

namespace standin
{
// The host platform's own screen, over all of the game, with a row for each of three accounts. It answers
// once: with none if the player cancels or presses back, or if the sheet is taken away.
void ShowSignInSheet(std::span<const Person, 3> accounts, std::function<void(const Person* chosen)> answered);
}
