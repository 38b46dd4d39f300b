/*
 * Keeps the shop's products, the ad and the daily coins on offer, and the help bubble. SetItem
 * fetches the products into paymentCellList, then the scroll view's Reset adds the blank for the
 * free coins to that same list and builds the cells from it, so the two calls belong together in
 * this order. SetShopAdData renews the offer and marks the list as outdated, which SetPageScene
 * checks before it skips a rebuild. The bubble is closed before each rebuild, since the cell it
 * points at may change.
 */
#include "lobby/shop/PageShop.h"

#include "framework/core/text/QELCommon.h"
#include "framework/core/time/QelDateTimeExtension.h"
#include "framework/ui/screen/SafeAreaHelper.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/shop/ShopScrollView.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/MessageBus.h"
#include "platform/ui/UiRect.h"
#include "server/model/ServerModel.h"
#include "server/model/components/EServerModelUpdateEventKey.h"
#include "server/records/player/EUserFlag.h"
#include "services/ads/AdManager.h"
#include "shell/bars/BottomUI.h"

namespace game
{
using namespace platform;
using ServerStatics::Payment;

FIELDS(PageShop, IMG_TitleRibbonL, IMG_TitleRibbonR, IMG_HelpBG, TXT_Help, _scrollView)

void PageShop::OnCreated()
{
    Page::OnCreated();
    PageType = EPageType::SHOP;
    MessageBus::Of<EServerModelUpdateEventKey>().Subscribe(
        *this,
        [this](EServerModelUpdateEventKey key)
        {
            // Rebuilds only while this page is shown and a listed product has reached its limit.
            if (key == EServerModelUpdateEventKey::payment_stats_total_set && LobbyScene::IsAt(PageType) &&
                ListsSoldOut())
                Rebuild();
        });
}

void PageShop::OnFirstFrame()
{
    // Comes first, for IsAlarm reads the time that this sets.
    SetShopAdData();
    WhenTurnedTo([] { ShowTopUI(true); });
    prevIsAlarm = IsAlarm();
    FitScreen();
    // The list is seen while the page slides in, before the lobby has turned to it.
    SetPageScene(QELCommon::Hash(KEY_SIMPLE, true));
}

void PageShop::FitScreen()
{
    UiRect::On(_scrollView->GetObject())
        .SetSize({GetFullScreenSize().x, SCROLL_RECT_HEIGHT + RESOLUTION_VERTICAL_GAP()});
    for (const Ref<UiRect>& ribbon : {IMG_TitleRibbonL, IMG_TitleRibbonR})
        ribbon->SetSize(0, CalcResoultionFloat(ribbon->Width(), true));
}

// ---- The list

void PageShop::OnSelected()
{
    if (!advertisement) // The first may have been loading when the page was made.
        SetShopAdData();
    // -1 is no market id. The key alone forces a rebuild, and the list is then shown from its top.
    SetPageScene(QELCommon::Hash(KEY_SIMPLE, true, KEY_LOCAETE, -1));
}

void PageShop::SetPageScene(const HashtablePtr& inParam)
{
    // No table at all means the full list; a table without KEY_SIMPLE means the short one.
    const bool isSimple = inParam && inParam->Read<bool>(KEY_SIMPLE).value_or(true);
    const bool locates = inParam && inParam->Has(KEY_LOCAETE);
    // Skips the work if no place is asked for, the length stays the same and the offer hasn't been
    // renewed.
    if (!locates && isSimple == _isSimple && !_isAdLoadData)
        return;
    _isAdLoadData = false;
    // Must be set before the scroll view's Reset, which reads it through IsSimple to choose the
    // number of footer cells.
    _isSimple = isSimple;
    OnHelpSwitch(nullptr, -1);
    SetItem(isSimple);
    _scrollView->Reset(true, locates ? inParam->Read<std::string>(KEY_LOCAETE).value_or("") : "");
}

void PageShop::SetItem(bool inIsSimple)
{
    paymentCellList = Payment::GetAvailablePayment(
        ServerStatics::Category::cash_shop, {.shortList = inIsSimple, .purchaseLimit = true, .event = true});
}

// An order may arrive long after he has tapped it, or from another phone.
bool PageShop::ListsSoldOut() const
{
    return std::ranges::any_of(
        paymentCellList, [](const ServerStatics::RowPtr<Payment>& product)
        { return product->max_pay_count > 0 && !Payment::CheckPaymentCount(*product); });
}

void PageShop::ShowAll()
{
    // A copy, since SetPageScene replaces the list. With A, B before and A, C, B after, C is found
    // at index 1 and scrolled to. If the full list was already shown, nothing is new and it stays
    // where it is.
    const auto before = paymentCellList;
    SetPageScene(QELCommon::Hash(KEY_SIMPLE, false));
    // Reset makes a new blank each time, which would pass for a new product; the test of the id
    // leaves it out.
    const auto isNew = [&](const ServerStatics::RowPtr<Payment>& product)
    { return product->id > 0 && std::ranges::count(before, product) == 0; };
    const auto first = std::ranges::find_if(paymentCellList, isNew);
    if (first != paymentCellList.end())
        _scrollView->LocateCell(static_cast<int>(first - paymentCellList.begin()),
                                ShopScrollView::ERangeAnchor::CENTER);
}

void PageShop::Rebuild(const std::string& marketItemId)
{
    if (!marketItemId.empty())
        return SetPageScene(QELCommon::Hash(KEY_SIMPLE, _isSimple, KEY_LOCAETE, marketItemId));
    // SetPageScene would skip a list of unchanged length, so the steps are done here. The false
    // keeps Reset from scrolling.
    _isAdLoadData = false;
    OnHelpSwitch(nullptr, -1);
    SetItem(_isSimple);
    _scrollView->Reset(false, {});
}

// ---- Free coins

void PageShop::SetShopAdData()
{
    const std::string taken = ServerModel::Instance().GetUserFlag(EUserFlag::SHOP_DAILY);
    // A flag that can't be read as a day leaves freeCoinShowTime as it was.
    if (const auto day = DateTime::ParseExact(taken, "yyyyMMdd"))
        freeCoinShowTime = ServerTime::FromCalendar(*day);
    AdManager& ads = AdManager::Instance();
    // An offer stays while it rests and while its next ad loads; none is made before there is an ad.
    const AdManager::Row ad = ads.GetAdByPlacement(AD_PLACEMENT::POPUP_SHOP, true);
    // The || is taken before the ?: here, so an existing offer passes without the test for
    // loading, yet still changes to the ad found just now.
    advertisement = advertisement || ads.IsAdvertisementLoaded(ad) ? ad : nullptr;
    prevIsAd = advertisement && !IsAlarm() && ads.CheckAdViewCooltime(advertisement);
    _isAdLoadData = true;

    const std::array<Page*, 1> self{this};
    LobbyScene::Instance()->BottomUI->checkAlarm(self);
    LobbyScene::Instance()->BottomUI->CheckAd(self);
}

void PageShop::Refresh()
{
    SetShopAdData();
    // On another page the list waits: OnSelected builds it when the player turns here.
    if (LobbyScene::IsAt(PageType))
        Rebuild();
}

bool PageShop::IsAlarm() const
{
    return !QelDateTimeExtension::IsAfterZeroTime(freeCoinShowTime);
}

// ---- The bubble

void PageShop::OnHelpSwitch(const UiRect* inList, int inIndex)
{
    constexpr Vec3 BESIDE_MARK{50, 8, 0};
    constexpr float ROOM_ABOVE = 360;
    // With 3 open, 3 again closes the bubble and sets -1, while 5 moves it there. A null cell
    // closes it whatever the index.
    const bool opens = inList && inIndex != selectedIndex;
    selectedIndex = opens ? inIndex : -1;
    IMG_HelpBG->SetActive(opens);
    if (!opens)
        return;
    const Vec3 place = inList->GetObject().WorldPosition() + BESIDE_MARK;
    // On a screen 1920 high the limit is 960 - 360 = 600: a place at 700 flips the bubble upside
    // down, one at 500 leaves it upright.
    const Vec2 flip{1, place.y > GetFullScreenSize().y / 2 - ROOM_ABOVE ? -1.f : 1.f};
    IMG_HelpBG->SetWorldPosition(place);
    IMG_HelpBG->SetScale(flip);
    // The same flip a second time, so that the text in a flipped bubble still reads upright.
    TXT_Help->SetScale(flip);
}
}
