#pragma once

#include "platform/scene/Behaviour.h"

#include <string>

namespace game
{
// A caption that no code has to know of: beside a label, it writes a text in the player's language.
//
//     <Label name="Caption"><LocaleText key="INGAME_MOVES"/></Label>
class LocaleText final : public platform::Behaviour
{
public:
    void OnEnabled() override;

private:
    std::string key;
};
}
