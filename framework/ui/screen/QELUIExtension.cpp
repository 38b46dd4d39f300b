/*
 * Finds an object at or below a start, by exact path or by a search that recurses through the
 * children and stops at the first match.
 */
#include "framework/ui/screen/QELUIExtension.h"

#include "platform/data/Text.h"

namespace game
{
using platform::Object;

Object* QELUIExtension::FindObject(Object& start, std::string_view hierarchyPath)
{
    return start.Name() == hierarchyPath ? &start : start.Find(hierarchyPath);
}

Object* QELUIExtension::FindFirstChild(Object& start, std::string_view childName, bool ignoreCase)
{
    if (!ignoreCase)
        return FindObject(start, childName);
    // The start is tested before its children, so a parent wins over a descendant of the same
    // name.
    if (platform::EqualsNoCase(start.Name(), childName))
        return &start;
    for (Object* child : start.Children())
    {
        if (Object* found = FindFirstChild(*child, childName, true))
            return found;
    }
    return nullptr;
}
}
