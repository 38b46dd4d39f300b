/*
 * Shows one stage item with the package that holds it, and buys that package with coins. PrevOpen
 * reads the item id from the popup's parameters and lets ShowOffer fill the labels and choose
 * _package, which OnBuy then pays for. The server's answer leads either to OnBought or back to
 * ShowOffer. OnBought and Exit leave the outcome in KEY_RESULT before they close the popup.
 * _shopType tells the lobby from a stage, and so decides the top bar and where a player short of
 * coins is sent.
 */
#include "lobby/stage/buying/PopupGameItem.h"

#include "analytics/AnalyticsHelper.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/controls/CommonButton.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/rewards/RewardData.h"
#include "lobby/stage/StagePopups.h"
#include "lobby/stage/start/PopupGameStart.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/model/state/IGDataResult.h"
#include "server/api/Server.h"
#include "server/statics/Statics.h"
#include "server/statics/shop/Item.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/calls/CoverCall.h"
#include "shell/lobby/Lobby.h"

namespace game
{
using namespace platform;
using ProjectExtensions::Locale;
using ServerStatics::ItemPackage;

FIELDS(PopupGameItem, TXT_Title, TXT_Price, TXT_ItemCount, TXT_Desc, TXT_Comment, IMG_Item, BTN_Normal, OnBuy,
       OnClickClose)
TEMPLATE(PopupGameItem, "Prefab/Popup/PopupGameItem/PopupGameItem")

namespace
{
constexpr std::string_view ORIGIN = "GameItemBuy";
}

void PopupGameItem::OnCreated()
{
    QelPopup::OnCreated();
    QelAppController::Instance().Register(*this);
}

void PopupGameItem::PrevOpen()
{
    QelPopup::PrevOpen();
    ShowOffer(GetParam<int>(KEY_ITEM_ID));
    // ShowOffer has to run first, as it sets _package. OnBuy dereferences that pointer, so the
    // button is hidden where there is no package.
    BTN_Normal->SetActive(_package != nullptr);
    if (HasParam(KEY_SHOP_TYPE))
        _shopType = GetParam<std::string>(KEY_SHOP_TYPE);
    const bool inLobby = _shopType == BEFORE_STAGE;
    GoodsTopUI::AddTo(*this, {.background = inLobby, .heart = inLobby, .coin = true, .plus = inLobby});
}

void PopupGameItem::Exit()
{
    SetParam(KEY_RESULT, false);
    Close();
}

void PopupGameItem::ShowOffer(int itemId)
{
    const Statics& tables = Statics::Instance();
    const auto item = tables.item.Find(itemId);
    if (!item)
        return;
    TXT_Title->text = Locale(item->name);
    TXT_Desc->text = Locale(item->desc);
    // The package is found by the item's name, not by its id, and the first row with that name
    // wins.
    _package =
        tables.item_package.First([&](const ItemPackage& package) { return package.name == item->name; });
    // Title and description are already written by now, so an item without a package still tells
    // what it is.
    if (!_package)
        return;

    const RewardData goods(_package->item_ids);
    // A package with three pieces reads "x3".
    TXT_ItemCount->text = Format("x{0}", goods.reward_count);
    TXT_Price->text = std::to_string(_package->cash);
    IMG_Item->sprite = goods.GetSpriteImage();
    TXT_Comment->text = Locale("TXT_GAME_ITEM_BUY", goods.name(), goods.reward_count, _package->cash);
}

void PopupGameItem::OnBuy()
{
    // In the lobby the shop page takes over from the popups; over a stage the coin shop is opened
    // instead.
    if (!StagePopups::CanAfford(*_package))
        return _shopType == BEFORE_STAGE ? LeaveForShopPage() : StagePopups::OpenCoinShop(ORIGIN);
    const auto ended = [this](bool success)
    {
        if (success)
            OnBought();
        else
            ShowOffer(GetParam<int>(KEY_ITEM_ID)); // Its price may have changed.
    };
    Server::Instance().apayment_package(CoverCall(*this, ended), _package->id, _shopType, 1);
}

void PopupGameItem::OnBought()
{
    // The buttons that begin the stage lie below, and he may still tap.
    if (const PopupGameStart* start = PopupManager::Instance().GetPopup<PopupGameStart>())
    {
        // Rested before Close, while this popup still lies above them.
        for (CommonButton* button : start->GetObject().GetAllInChildren<CommonButton>())
            button->Rest();
    }
    // Added after the server has agreed, so a failed purchase leaves the sum as it was.
    IGData::Result::CashSpent += _package->cash;
    SetParam(KEY_RESULT, true);
    Close();
}

void PopupGameItem::LeaveForShopPage()
{
    // KEY_RESULT isn't set on this way out. Both popups are told to close before the lobby turns
    // to its shop page.
    Close(true, false);
    if (PopupGameStart* start = PopupManager::Instance().GetPopup<PopupGameStart>())
        start->Close(true, false);
    AnalyticsHelper::SendShopOpened(ORIGIN);
    Lobby::GoToShopPage();
}
}
