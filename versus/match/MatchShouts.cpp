#include "versus/match/BlitzManager.h"

namespace game
{
void BlitzManager::OnShout(const std::string& topic, const WSShout& shout) {}
}
