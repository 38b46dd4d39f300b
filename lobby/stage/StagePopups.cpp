#include "lobby/stage/StagePopups.h"

#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/stage/PopupGameShop.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/Statics.h"
#include "server/statics/shop/EItemType.h"

namespace game::StagePopups
{
using namespace platform;
using QELCommon::Hash;
using ServerStatics::ItemPackage;

namespace
{
constexpr int TOP_BAR_ABOVE_POPUP = 10;

struct Call
{
    Ref<Behaviour> caller;
    Ended ended;

    void End(bool success)
    {
        const Ended tell = std::exchange(ended, {});
        if (!tell)
            return;
        if (!success || !caller)
            SimpleLoading::Hide();
        if (caller)
            tell(success);
    }
};

// The transport holds the only other share of the call, in its callback.
Routine Co_FailWhenDropped(std::shared_ptr<Call> call)
{
    do
        co_await NextFrame();
    while (call.use_count() > 1);
    call->End(false);
}
}

GoodsTopUI& AddTopBar(QelPopup& popup, const GoodsTopUI::Parts& parts)
{
    GoodsTopUI& bar = GoodsTopUI::GetInstance(popup.GetObject(), "Popup", "Popup",
                                              popup.sortingOrder() + TOP_BAR_ABOVE_POPUP);
    bar.SetVisibleUI(parts);
    return bar;
}

void Toast(const std::string& text)
{
    PopupManager::Instance().Show<PopupNoticeText>({}, {}, Hash(PopupNoticeText::KEY_TEXT, text));
}

Ended CoverCall(Behaviour& caller, const Ended& ended, float dim)
{
    SimpleLoading::Show(dim);
    const auto call = std::make_shared<Call>(&caller, ended);
    caller.StartRoutine(Co_FailWhenDropped(call));
    return [call](bool success) { call->End(success); };
}

void HideSpinner()
{
    if (SimpleLoading* cover = SimpleLoading::GetSimpleLoading())
        cover->SetIconActive(false);
}

int64_t Shown(AttrHelper::EAttrType type)
{
    return AttrHelper::Instance()->GetAttr(type);
}

bool HasEndlessHearts()
{
    return ServerDatas::AdventureItem::TryGetItemById(EItemType::INFINITE_HEART) != nullptr;
}

ServerStatics::RowList<ItemPackage> PackagesOf(Category category)
{
    return Statics::Instance().item_package.Where([category](const ItemPackage& package)
                                                  { return package.category == static_cast<int>(category); });
}

bool CanAfford(const ItemPackage& package)
{
    return Shown(AttrHelper::EAttrType::Cash) >= package.cash;
}

void OpenCoinShop(std::string_view from)
{
    PopupManager::Instance().Show<PopupGameShop>({}, {}, Hash("From", from));
}

void GoToShopPage()
{
    if (LobbyScene* lobby = LobbyScene::Instance())
        lobby->OnMoveScreen(EPageType::SHOP);
    PopupManager::Instance().Clear();
}
}
