// Games against others.
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
constexpr int PAST_ALL_LOCKS = 31;

void Versus(Visitor& visitor)
{
    visitor.Arrive(PAST_ALL_LOCKS).Tap("BlitzButton");
    visitor.Look("page");
}

const Stop VERSUS("versus", Versus);
}
}
