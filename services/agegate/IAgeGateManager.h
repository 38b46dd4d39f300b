#pragma once

#include "services/ScreenPlacement.h"
#include "services/agegate/AgeGateEnums.h"

#include <functional>

namespace platform
{
class Object;
}

namespace game
{
namespace QelAgeGate
{
struct PopupCustomParam : ScreenPlacement
{
    std::string PrefabPath; // empty: the template of the screen style
};
}

// What the start-up needs of the age gate. Init comes first, then SetRegulation.
class IAgeGateManager
{
public:
    using OnShowPopupDelegate = std::function<void(bool shown, platform::Object* popup)>;
    // Unsuccessful and 0 when nothing was saved.
    using OnHidePopupDelegate = std::function<void(EUserState state, int age)>;

    virtual ~IAgeGateManager() = default;

    virtual bool IsPassed() const = 0;
    virtual int Age() const = 0; // 0 unless the player has passed.
    // False while the model has no profile.
    virtual bool Init(EScreenStyle screenStyle, int appId, const std::string& userId, bool isSkipable) = 0;
    virtual void SetRegulation(ERegulation regulation) = 0;
    // `onHide` is called once, also when the screen can't be shown. Both may be empty.
    virtual void ShowPopup(const OnShowPopupDelegate& onShow, const OnHidePopupDelegate& onHide,
                           const QelAgeGate::PopupCustomParam& customParam = {}) = 0;
};
}
