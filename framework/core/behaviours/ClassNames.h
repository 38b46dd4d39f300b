#pragma once

#include <string>
#include <typeinfo>

namespace game
{
// The class's own name, as "SoundManager", without its namespaces.
std::string ShortClassName(const std::type_info& type);
}
