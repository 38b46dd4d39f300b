/*
 * Registers a sample that just instantiates its template, without a class.
 */
#include "app/Samples.h"
#include "platform/scene/template/Template.h"

namespace game
{
const Sample WIDGETS("widgets", "every control on one screen",
                     [] { platform::Instantiate("Sample/Widgets"); });
}
