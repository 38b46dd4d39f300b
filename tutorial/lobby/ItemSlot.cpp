#include "platform/data/Format.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/shop/EItemType.h"
#include "tutorial/script/TutorialScripts.h"

namespace game
{
namespace
{
// The player brings an item along into a stage.
class ItemSlot final : public TutorialScript
{
public:
    explicit ItemSlot(int slot)
        : _item(EItemType::PASSIVE_ITEM_3001 + slot),
          _path(platform::Format("Background/BG/OBJ_Item/OBJ_ItemElement_{0}/BG", slot))
    {
    }

private:
    static constexpr std::string_view POPUP = "PopupGameStart";

    // An endless item comes along by itself, and its slot takes no tap.
    bool IsNeeded() const override
    {
        using ServerDatas::AdventureItem;
        return !AdventureItem::TryGetItemById(AdventureItem::GetInfinityId(_item));
    }
    Routine Co_Play() override
    {
        constexpr std::string_view LOCK = "BTN_Select/IMG_itemLock";
        co_await Co_PopupOpened(POPUP);
        Step(0);
        co_await Co_Press(POPUP, _path, {.area = "BTN_Select", .conceals = LOCK});
        co_await platform::Seconds(0.3f);

        Step(1);
        Lift chosen(GetWidget(POPUP, _path)); // The item stays in sight, and can't be put back now.
        chosen.Conceal(LOCK);
        co_await Co_Press(POPUP, StartButton());
    }
    // While an ad is on offer, the way on without it is another button.
    static std::string_view StartButton()
    {
        constexpr std::string_view USUAL = "Background/BG/BTN_MainStart";
        return GetWidget(POPUP, USUAL).IsActive() ? USUAL : "Background/BG/BTN_NoAdStart";
    }

    const int _item;
    const std::string _path;
};
}

TUTORIAL_SCRIPT(5, ItemSlot, 0)
TUTORIAL_SCRIPT(15, ItemSlot, 1)
TUTORIAL_SCRIPT(16, ItemSlot, 2)
}
