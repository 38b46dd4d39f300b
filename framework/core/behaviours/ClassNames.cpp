/*
 * Cuts a class name down to what follows its last namespace.
 */
#include "framework/core/behaviours/ClassNames.h"

#include "platform/scene/Guard.h"

namespace game
{
std::string ShortClassName(const std::type_info& type)
{
    const std::string name = platform::ClassName(type);
    const size_t arguments = name.find('<'); // Template arguments have namespaces of their own.
    // Searching back from the bracket turns "game::Box<game::Item>" into "Box<game::Item>".
    // Without a bracket, npos starts the search at the name's end.
    const size_t last = name.rfind("::", arguments);
    return last == std::string::npos ? name : name.substr(last + 2);
}
}
