/*
 * Shows the members handed over as a parameter, under the guild's name, badge and head count. The
 * list is stored in the popup before the scroll view is reset, because the rows are read from
 * there.
 */
#include "guild/attendance/PopupFamilyMemberView.h"

#include "account/profile/FamilyHelper.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "guild/attendance/FamilyAttendScrollView.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"

namespace game
{
FIELDS(PopupFamilyMemberView, TXT_User, TXT_FamName, IMG_FamBadge, OBJ_Empty, _familyAttendScrollView,
       OnClickClose)
TEMPLATE(PopupFamilyMemberView, "Prefab/Popup/PopupFamAttend/PopupFamilyMemberView")

void PopupFamilyMemberView::PrevOpen()
{
    QelPopup::PrevOpen();
    list = GetParam<FamilyHelper::Members>(KEY_MEMBER_DATA);
    OBJ_Empty->SetActive(list.empty());
    // Used without a test for null, so the player has to be in a guild.
    const auto guild = ServerModel::Instance().family_info();
    TXT_User->text = platform::Format("{0}/{1}", list.size(), guild->MaxMemberCount());
    TXT_FamName->text = guild->name();
    IMG_FamBadge->sprite = FamilyHelper::GetBadgeSprite(QelExtensionMethod::ToInt(guild->badge()));
    // With nobody to show, OBJ_Empty appears and the scroll view is left as it is.
    if (!list.empty())
        _familyAttendScrollView->Reset(*this);
}
}
