#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "guild/model/FamilyHelper.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class FamilyAttendScrollView;

// Who has attended today, the latest first.
class PopupFamilyMemberView final : public QelPopup
{
public:
    static constexpr std::string_view KEY_MEMBER_DATA = "FAMILY_MEMBER_DATA"; // The members to show.

    void PrevOpen() override;
    void OnClickClose() { Close(); }

    FamilyHelper::Members list;

private:
    platform::Ref<platform::Label> TXT_User; // "5/30": who has attended, of the guild's places.
    platform::Ref<platform::Label> TXT_FamName;
    platform::Ref<platform::Picture> IMG_FamBadge;
    platform::Ref<platform::Object> OBJ_Empty;
    platform::Ref<FamilyAttendScrollView> _familyAttendScrollView;
};
}
