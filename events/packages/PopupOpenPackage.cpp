/*
 * Runs the popup that sells three packages, singly or as one bundle. PrevOpen finds the products,
 * fills a scroll view for each tier, picks a tab and starts the box's animation, whose events then
 * reveal the contents. The views report sold packages through SetCompletePackage, which shrinks
 * the shared list `_enablePackageType`; that list decides whether the bundle is still for sale and
 * when the popup closes. While it is open, OnLateFrame keeps the bottom picture and the text on
 * the box's bones.
 */
#include "events/packages/PopupOpenPackage.h"

#include "analytics/AnalyticsHelper.h"
#include "events/packages/OpenPackageHelper.h"
#include "events/packages/OpenPackageScrollVeiw.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/ProjectExtensions.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/MessageBus.h"
#include "platform/time/PhoneTime.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiRect.h"
#include "server/statics/Statics.h"
#include "shell/features/LobbyFeature.h"
#include "shell/shop/Delivery.h"
#include "shell/shop/Purchase.h"
#include "shell/system/ServicePages.h"

namespace game
{
using ProjectExtensions::Locale;
using ServerStatics::Category;
using ServerStatics::Payment;

FIELDS(PopupOpenPackage, BTN_Buy, BTN_Warring, BTN_Off, BTN_On, OBJ_Tab, _scrollView, OBJ_Package,
       OBJ_AllComplete, OBJ_Top, OBJ_InfoText, IMG_Bottom, TXT_OpenDay, TXT_Price, TXT_CompleteInfo,
       TXT_Warring, ANI_Box, ANI_Character)
TEMPLATE(PopupOpenPackage, "Prefab/Popup/PopupOpenPackage/PopupOpenPackage")

namespace
{
// The products of the three tiers, by the table's column `standard_id`.
constexpr std::array TIER_PRODUCTS{501, 502, 503};
// The order must match EOpenPackageType, whose values serve as indices here. The array's size also
// stands for the number of tiers in SetCompleteUI.
constexpr std::array TIER_NAMES{"LUXURY_SILVER", "LUXURY_GOLD", "LUXURY_PLATINUM"};
}

void PopupOpenPackage::PrevOpen()
{
    // The side icon passes a source, but the lobby's greeting opens the popup without one and
    // reports nothing.
    if (HasParam(KEY_FROM))
        AnalyticsHelper::SendOfferOpened(GetParam<std::string>(KEY_FROM));
    QelPopup::PrevOpen();
    // Everything below reads `allPackagePayment` without asking, so it must not run when the
    // products are missing.
    if (!FindProducts())
        return Exit();
    platform::MessageBus::Of<Delivery::Arrival>().Subscribe(*this,
                                                            [this](Delivery::Arrival order)
                                                            {
                                                                if (order.productId == allPackagePayment->id)
                                                                    Exit();
                                                            });
    const auto& tiers = platform::EnumValues<EOpenPackageType>();
    // All tiers count as unsold at first. This has to precede InitComponent, whose views strike
    // off the sold ones as they fill.
    _enablePackageType.assign(tiers.begin(), tiers.end());
    InitComponent();
    SetShowTab();
    // Needed even though the views may have called it: if nothing is sold, none of them did, and
    // the bundle's button and text would not be set.
    SetCompleteUI();
    StartBox();
    const double ends = OpenPackageHelper::GetEndDate().UnixMilliseconds();
    // The player reads it by his phone's clock.
    const platform::DateTime end = platform::PhoneTime::FromUnixMilliseconds(ends).Calendar();
    TXT_OpenDay->text = Locale("OPEN_PACKAGE_END", end.Month(), end.Day(), end.Hour());
}

void PopupOpenPackage::PostOpen()
{
    QelPopup::PostOpen();
    // From now on IsFirstShow is true, so the greeting doesn't come again.
    UserConfig::Instance().SetKey(OpenPackageHelper::WAS_ANNOUNCED, true);
}

// Without the bundle there is no offer, nor once all three packages are sold.
bool PopupOpenPackage::FindProducts()
{
    const auto products = Payment::GetAvailablePayment(Category::open_package, {.event = true});
    const auto find = [&](const auto& value, auto column)
    {
        // A product that isn't listed becomes null, and that tier's place in `_products` stays
        // filled so that the indices hold.
        const auto found = std::ranges::find_if(products, [&](const Product& product)
                                                { return std::invoke(column, *product) == value; });
        return found == products.end() ? nullptr : *found;
    };
    for (const int tier : TIER_PRODUCTS)
        _products.push_back(find(tier, &Payment::standard_id));
    allPackagePayment = find(Payment::OPEN_PACKAGE_ALL_MARKET_ID, &Payment::market_item_id);
    // A missing tier doesn't count as sold, so it alone can't make the offer look sold out.
    const auto isSold = [](const Product& tier) { return tier && !Payment::CheckPaymentCount(*tier); };
    return allPackagePayment && Statics::Instance().item_package.Find(allPackagePayment->item_package_id) &&
           !std::ranges::all_of(_products, isSold);
}

void PopupOpenPackage::InitComponent()
{
    OBJ_Top->SetActive(false);
    TXT_Price->text = Purchase::PriceText(allPackagePayment->price);
    for (const EOpenPackageType tier : platform::EnumValues<EOpenPackageType>())
    {
        // Every tab is on while its list fills; SetShowTab then leaves one of them on.
        OBJ_Tab.at(static_cast<size_t>(tier))->SetActive(true);
        _scrollView.at(static_cast<size_t>(tier))->Reset(*this, tier);
    }
}

// The bar at the side asks anew whether the offer still stands.
void PopupOpenPackage::Exit()
{
    LobbyFeature::RefreshIcon(ESideUIType::OPENPACKAGE);
    QelPopup::Exit();
}

void PopupOpenPackage::OnButtonEvent(platform::Button& button)
{
    QelPopup::OnButtonEvent(button);
    if (&button == BTN_Buy.Get())
        Purchase::Begin(*this, allPackagePayment, [this] { Exit(); });
    else if (&button == BTN_Warring.Get())
        ServicePages::ShowTerms();
    // The place in BTN_Off is the tier's number. The chosen tab's button is hidden there, so only
    // the other two can be tapped.
    const auto tab = std::ranges::find(BTN_Off, &button, [](const auto& off) { return off.Get(); });
    if (tab != BTN_Off.end())
        SetTab(static_cast<EOpenPackageType>(tab - BTN_Off.begin()));
}

// ---- The three packages

void PopupOpenPackage::SetShowTab()
{
    // Opens the first tier still on sale. With silver sold and gold not, it is gold; platinum
    // needs no check, because it is also the fallback when nothing else is left.
    for (const EOpenPackageType tier : {EOpenPackageType::Silver, EOpenPackageType::GOLD})
    {
        if (const Product product = ProductOf(tier); product && Payment::CheckPaymentCount(*product))
            return SetTab(tier);
    }
    SetTab(EOpenPackageType::PLAT);
}

// The chosen tab is wider, so that the others make room.
void PopupOpenPackage::SetTab(EOpenPackageType shown)
{
    // The row is the chosen tier and the column the tab to place. With gold chosen, silver goes to
    // 102, gold to 292 and platinum to 482.
    constexpr float PLACES[][3]{{111, 301, 482}, {102, 292, 482}, {102, 281, 472}};
    const auto chosen = static_cast<size_t>(shown);
    for (size_t tier = 0; tier < OBJ_Tab.size(); ++tier)
    {
        const bool isChosen = tier == chosen;
        OBJ_Tab[tier]->SetActive(isChosen);
        BTN_On[tier]->GetObject().SetActive(isChosen);
        BTN_Off[tier]->GetObject().SetActive(!isChosen);
        // Only the visible one of each pair is moved, and its height stays as the template has it.
        platform::UiRect& tab = isChosen ? *BTN_On[tier] : platform::UiRect::On(BTN_Off[tier]->GetObject());
        tab.SetAnchoredPosition({PLACES[chosen][tier], tab.AnchoredPosition().y});
    }
}

void PopupOpenPackage::SetCompletePackage(EOpenPackageType tier)
{
    // Erasing a tier that is already gone does nothing, so a second report of the same sale leaves
    // the list as it is.
    std::erase(_enablePackageType, tier);
    SetCompleteUI();
}

// The bundle can be bought only while no package has been.
void PopupOpenPackage::SetCompleteUI()
{
    // The last package has been sold, so nothing is left to show.
    if (_enablePackageType.empty())
        return Exit();
    // Silver sold leaves 2 of 3: the bundle's button goes, and the text names gold and platinum,
    // joined by "&".
    const bool isWhole = _enablePackageType.size() == TIER_NAMES.size();
    BTN_Buy->GetObject().SetActive(isWhole);
    OBJ_AllComplete->SetActive(!isWhole);
    std::string names;
    for (const EOpenPackageType tier : _enablePackageType)
        names += (names.empty() ? "" : "&") + Locale(TIER_NAMES.at(static_cast<size_t>(tier)));
    TXT_CompleteInfo->text = Locale("LUXURY_COMPLETE_INFO", names);
}

// ---- The box

void PopupOpenPackage::StartBox()
{
    ShowContents(false);
    TXT_Warring->SetActive(false);
    // Both subscriptions come before Play, so that nothing in the clip's opening can be missed.
    ANI_Box->Events().Subscribe(*this,
                                [this](const platform::SkeletonEvent& event)
                                {
                                    // This event fires within the clip, whereas the one below
                                    // waits for the clip of the same name to end. The contents
                                    // therefore don't wait for the warning.
                                    if (event.name == "start")
                                        ShowContents(true);
                                });
    ANI_Box->Ends().Subscribe(*this,
                              [this](const platform::SkeletonEnd& end)
                              {
                                  if (end.clip == "start")
                                      TXT_Warring->SetActive(true);
                              });
    ANI_Box->Play("start", false);
    ANI_Box->Queue("idle", true);
}

void PopupOpenPackage::ShowContents(bool isShown)
{
    for (platform::Object* part : {&IMG_Bottom->GetObject(), OBJ_Package.Get(), &ANI_Character->GetObject(),
                                   &OBJ_InfoText->GetObject(), OBJ_Top.Get()})
        part->SetActive(isShown);
    // The character's clip starts only on showing, so that its entrance isn't spent while it is
    // hidden.
    if (!isShown)
        return;
    ANI_Character->Play("start", false);
    ANI_Character->Queue("idle", true);
}

// Runs late in the frame and repeats each time, since the bones move with the animation.
void PopupOpenPackage::OnLateFrame()
{
    if (IMG_Bottom->GetObject().IsActiveSelf())
        Follow("C_bottom_front", *IMG_Bottom, {0, -30}, 0.93f);
    Follow("text", *OBJ_InfoText, {-13, 7}, 0.5f);
}

void PopupOpenPackage::Follow(std::string_view bone, platform::UiRect& picture, platform::Vec2 gap,
                              float scale) const
{
    platform::Object& object = picture.GetObject();
    // The parent's inverse turns the bone's place into the parent's own coordinates, in which
    // position and gap are given. A bone at (100, 200) there with the gap {0, -30} puts the
    // picture at (100, 170).
    const platform::Affine place = object.Parent()->World().Inverse() * ANI_Box->BonePlace(bone);
    object.SetPosition({place.origin.x + gap.x, place.origin.y + gap.y});
    // The picture grows and shrinks with the bone: a bone at 2 and a factor of 0.5 give 1. The gap
    // isn't scaled along.
    object.SetScale(place.Scale() * scale);
}
}
