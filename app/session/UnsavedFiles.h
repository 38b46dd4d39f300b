#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/IFocusUpdatable.h"
#include "framework/core/files/LocalCacheHelper.h"

namespace game
{
// What a full disk hasn't taken is saved again when the player leaves the app, which may not come back.
class UnsavedFiles final : public BaseController, public IFocusUpdatable
{
public:
    void OnLeaveFocus() override
    {
        UserConfig::Instance().Store().SaveUnsaved();
        LocalCacheHelper::Store().SaveUnsaved();
    }
};
}
