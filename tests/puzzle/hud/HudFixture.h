/*
 * Gives HUD tests their grip on a running game. Widgets are looked up by path below the HUD's
 * object, labels are read as plain texts, and records are posted for the game to find when frames
 * run. The hand runs one of the fixture's frames after a press or a release, so a tap takes two
 * frames and a drag three.
 */
#pragma once

#include "Hand.h"

#include "puzzle/hud/IGUIController.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "server/statics/PackagedStatics.h"
#include "tests/puzzle/view/ViewFixture.h"
#include "tests/server/FillModel.h"

namespace game
{
// A game in the lobby's scene, with the packaged tables and English texts, and a hand to play it.
class HudFixture : public ViewFixture
{
protected:
    using Result = IGData::Result;
    using State = IGData::State;

    HudFixture() { PackagedStatics::Load(ELocaleCode::en); }

    IGUIController& Hud() const { return game.Main().UIController(); }
    platform::Object& Widget(std::string_view path) const
    {
        platform::Object* found = Hud().GetObject().Find(path);
        // Throwing here names the path that no longer fits the widget tree, where a null pointer
        // would only fail at its first use.
        if (!found)
            throw std::invalid_argument("the HUD has no " + std::string(path));
        return *found;
    }
    platform::Object& ItemButton(int slot) const
    {
        return Widget("SafeArea/LayoutBottom_Right/IGItemUI(Clone)/IGItemElement_" + std::to_string(slot) +
                      "/root/BTN_Select");
    }
    // All that can be read on it.
    static std::vector<std::string> Texts(const platform::Object& widget)
    {
        std::vector<std::string> texts;
        for (const auto* label : widget.GetAllInChildren<platform::Label>())
            texts.push_back(label->text);
        return texts;
    }
    static void Post(auto record) { EngineExtension::CreateEntityData(std::move(record)); }

    const Hand hand{[this] { Frames(1); }};
};
}
