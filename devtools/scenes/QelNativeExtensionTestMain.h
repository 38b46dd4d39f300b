#pragma once

#include "framework/core/settings/BuildEnums.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/Ref.h"

#include <functional>
#include <span>
#include <string_view>

namespace game
{
class MorvelantNativeExtension;
}

namespace game::Sample
{
// Tries each action of the phone's plugin, and shows what the phone answers.
class QelNativeExtensionTestMain final : public platform::Behaviour
{
public:
    void OnFirstFrame() override;

    void InitWithAndroid(); // Makes a tab.

    // ---- Given by the interface, not used by the game
    void InitWithIOS(); // Makes a tab.

private:
    struct Caption
    {
        std::string_view text;
        std::string_view heading; // The heading of its action.
    };

    void AddTab(std::string_view id, std::span<const Caption> captions);
    void Run(std::string_view heading);
    platform::Routine Co_Initialize();

    EPlatformType _platform = EPlatformType::Unknown;
    EMarket _market = EMarket::NONE;
    EOSKey _osKey = EOSKey::e;
    MorvelantNativeExtension* _sne = nullptr;
};
}
