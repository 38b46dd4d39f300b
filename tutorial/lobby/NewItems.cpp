/*
 * Announces newly usable items in a popup, with one script class for five tutorial rows. Each row
 * passes its item, or two of them, to the constructor, and Co_Play turns these into the localized
 * text and the pictures that the popup gets as a table of keys.
 */
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "tutorial/popups/PopupItemUnlock.h"
#include "tutorial/script/TutorialScripts.h"

namespace game
{
namespace
{
using ProjectExtensions::Locale;
using QELCommon::Hash;
using Unlock = PopupItemUnlock;

struct NewItem
{
    std::string_view name;
    int picture; // A PopupItemUnlock::eItemType.
};

// Announces what the player can use from now on.
class NewItems final : public TutorialScript
{
public:
    // Without a second item the announcement is for one.
    explicit NewItems(NewItem item, std::optional<NewItem> second = {}) : _item(item), _second(second) {}

private:
    Routine Co_Play() override
    {
        co_await platform::Seconds(0.3f);
        Step(0);
        const std::string name = Locale(_item.name);
        // Row 10 takes this branch: its text has both names, and each item has a picture key. For
        // a single item KEY_ITEM2 is left out of the table altogether.
        if (_second)
            Show(Hash(Unlock::KEY_TEXT, Locale("TUTO_ITEM_UNLOCK_2", name, Locale(_second->name)),
                      Unlock::KEY_ITEM1, _item.picture, Unlock::KEY_ITEM2, _second->picture));
        else
            Show(Hash(Unlock::KEY_TEXT, Locale("TUTO_ITEM_UNLOCK", name), Unlock::KEY_ITEM1, _item.picture));
    }
    static void Show(HashtablePtr what) { PopupManager::Instance().Show<Unlock>({}, {}, std::move(what)); }

    const NewItem _item;
    const std::optional<NewItem> _second;
};
}

TUTORIAL_SCRIPT(4, NewItems, NewItem{"OUTGAME_ITEM_3001", Unlock::PassiveItem_1})
TUTORIAL_SCRIPT(6, NewItems, NewItem{"OUTGAME_ITEM_3002", Unlock::PassiveItem_2})
TUTORIAL_SCRIPT(8, NewItems, NewItem{"OUTGAME_ITEM_3003", Unlock::PassiveItem_3})
TUTORIAL_SCRIPT(9, NewItems, NewItem{"INGAME_ITEM_4001", Unlock::ActiveItem_1})
TUTORIAL_SCRIPT(10, NewItems, NewItem{"INGAME_ITEM_4002", Unlock::ActiveItem_2},
                NewItem{"INGAME_ITEM_4003", Unlock::ActiveItem_3})
}
