#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "framework/core/time/ServerTime.h"

#include <functional>
#include <optional>

namespace platform
{
class Button;
class Label;
}

namespace game
{
class RoyalChestItem;

// The league's chests on the versus page. Every day brings new ones.
class RoyalChestView final : public QelUI
{
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;

    // Who asks while a call is under way hears the same answer.
    static void RequestRoyalChestData(const std::function<void(bool success)>& inCallback);
    void UpdateView(const std::function<void()>& inCallback = {});
    // Counts up the match that the player comes back from.
    void UpdateChestCnt(const std::function<void()>& inCallback);

private:
    void OnNewSecond();
    void UpdateTimer();

    platform::Ref<platform::Label> TXT_ChestTimer;
    std::vector<platform::Ref<RoyalChestItem>> Chests;
    platform::Ref<platform::Button> BTN_Quest; // Explains the chests.
    platform::Ref<platform::Object> IMG_QueseDesc;

    std::optional<ServerTime> ExpireDateTime; // When the present set ends.
};
}
