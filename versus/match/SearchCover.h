#pragma once

#include <string>

// The cover over the lobby while a room is looked for. The waiting room takes it away, and so does whatever
// ends the search.
namespace game::SearchCover
{
void Show(const std::string& message, float alpha = 0.5f);
void Hide();
}
