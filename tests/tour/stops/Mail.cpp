#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
void Mail(Visitor& visitor)
{
    visitor.Arrive().Tap("BTN_Mail");
    visitor.LookAt("PopupMail", "welcome");
}

const Stop MAIL("mail", Mail);
}
}
