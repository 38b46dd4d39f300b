#pragma once

#include <string>
#include <vector>

namespace player
{
// What a careful eye finds wrong with the screen as it stands: texts that leave their box, keys in place of
// texts, buttons outside of the safe area, and pagers that don't hear each swipe. Each line names the object.
std::vector<std::string> InspectScreen();
}
