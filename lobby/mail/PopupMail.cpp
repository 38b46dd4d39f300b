#include "lobby/mail/PopupMail.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
FIELDS(PopupMail)
TEMPLATE(PopupMail, "Prefab/Popup/PopupMail/PopupMail")
}
