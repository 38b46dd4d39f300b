#pragma once

#include "platform/scene/Behaviour.h"

#include <string>
#include <string_view>
#include <vector>

namespace game
{
// Beside a picture, it names the texts which that picture illustrates.
//
//     <Picture sprite="Popups/Scenes/alert_offline">
//         <MessagePicture keys="E_OFFLINE,E_NETWORK_ERROR"/>
//     </Picture>
class MessagePicture final : public platform::Behaviour
{
public:
    // Of a text with arguments, what stands before the first one counts.
    bool Illustrates(std::string_view message) const;

private:
    std::vector<std::string> keys;
};
}
