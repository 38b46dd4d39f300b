#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// A guild and its members. Given: "isJoin", "isOther" and its id. It has no template: there is no guild.
class PopupFamilyInfo final : public QelPopup
{
public:
    static constexpr std::string_view HASH_KEY_FAMILY_ID = "HASH_KEY_FAMILY_ID";
};
}
