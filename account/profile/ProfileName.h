#pragma once

#include "account/profile/ProfileHelper.h"
#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/Gradient.h"

namespace platform
{
class Label;
}

namespace game
{
class EquipedCustomItem;

// A player's name, in gold if he wears that. Templates nest "Prefab/Common/ProfileName".
class ProfileName final : public QelUI
{
public:
    void SetUI(const ProfileHelper::Profile& inProfile, int inCnt = ProfileHelper::WHOLE_NAME);
    void SetText(std::string_view text); // Only chooses the label, by the text's script.
    void SetColor(const EquipedCustomItem& items);

    platform::Label* GetUserName() const { return TXT_UserName.Get(); } // Null before the first text.
    float rectWidth() const;
    float rectHeight() const;

    // ---- Given by the interface, not used by the game
    void SetLocalPos(float x, float y);

private:
    platform::Ref<platform::Label> TXT_UserNameEng;
    platform::Ref<platform::Label> TXT_UserNameKor;
    platform::Ref<platform::Label> TXT_UserName;
    platform::Gradient _gradient;
    float _speed = 0.05f;
};
}
