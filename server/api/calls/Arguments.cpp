/*
 * Joins a list's texts into one value: "7" and "12" travel as "7,12".
 */
#include "server/api/calls/Arguments.h"

#include "framework/core/text/QelExtensionMethod.h"

namespace game::request
{
List::List(const std::vector<std::string>& texts) : Value{QelExtensionMethod::Join(texts, ",")} {}
}
