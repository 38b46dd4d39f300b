/*
 * Fills a list cell with one friend and shows for each kind of message whether it can be sent now
 * or how long that will take. ResetData takes the friend from the popup's current list and looks
 * up his server record, and RefreshButtonUI chooses between the invitation and the two heart
 * buttons. Refresh then marks a button as available or starts a countdown for it. Countdowns
 * belong to the friend shown, so they end when the cell gets another one or is disabled.
 */
#include "devtools/friends/PlumoTestCell.h"

#include "assets/webimage/widgets/app/BaseUrlImage.h"
#include "devtools/friends/PopupPlumoTest.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/time/TimeManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"

namespace game
{
using ProjectExtensions::Locale;
using ServerDatas::Friend;

FIELDS(PlumoTestCell, UIMG_thumbnail, TXT_nickName, TXT_serviceUserId, BTN_sendGiftHeart,
       BTN_sendRequestHeart, BTN_sendInvite, TXT_sendGiftHeart, TXT_sendRequestHeart, TXT_sendInvite,
       _buttonSprites)

// Whom the game server doesn't know has never been sent anything.
void PlumoTestCell::ResetData(PopupPlumoTest& popup, int index)
{
    const QelAccount::FriendPtr shown = std::exchange(friendSNSData, popup.currentFriendList().at(index));
    // The same friend again keeps his running countdowns. For another one they would go on writing
    // the old times into the labels.
    if (shown != friendSNSData)
        StopUpdaters();
    friendServerData = ServerModel::Instance().friend_set().Find(friendSNSData->Id());
    // The blank record stays with this cell and isn't added to the server's set.
    if (!friendServerData)
        friendServerData = std::make_shared<Friend>();
    TXT_nickName->text = friendSNSData->Nickname();
    TXT_serviceUserId->text = friendSNSData->Id();
    UIMG_thumbnail->SetImage(friendSNSData->Thumbnail());
    RefreshButtonUI();
}

void PlumoTestCell::OnDisabled()
{
    StopUpdaters();
}

void PlumoTestCell::StopUpdaters()
{
    // Each handle is replaced by an empty one, so that Refresh can start a new countdown.
    for (platform::RoutineHandle* updater :
         {&sendGiftHeartUpdater, &sendRequestHeartUpdater, &sendInviteUpdater})
        std::exchange(*updater, {}).Stop();
}

void PlumoTestCell::RefreshButtonUI()
{
    const bool isInvitable = !friendSNSData->IsAppFriend();
    BTN_sendGiftHeart->GetObject().SetActive(!isInvitable);
    BTN_sendRequestHeart->GetObject().SetActive(!isInvitable);
    BTN_sendInvite->GetObject().SetActive(isInvitable);
    if (isInvitable)
        return Refresh({Action::INVITE_FRIEND, BTN_sendInvite, TXT_sendInvite, Locale("DEV_FRIEND_INVITE"),
                        sendInviteUpdater});
    Refresh({Action::GIFT_HEART, BTN_sendGiftHeart, TXT_sendGiftHeart, Locale("DEV_FRIEND_HEART"),
             sendGiftHeartUpdater});
    Refresh({Action::REQUEST_HEART, BTN_sendRequestHeart, TXT_sendRequestHeart, Locale("DEV_FRIEND_REQUEST"),
             sendRequestHeartUpdater});
}

void PlumoTestCell::Refresh(const Sending& sending)
{
    const bool isAvailable = friendServerData->IsAvailable(sending.action);
    ShowAvailable(sending, isAvailable);
    // A cell can be refreshed while it counts. The check keeps a second routine from writing to
    // the same label.
    if (!isAvailable && !sending.updater.IsRunning())
        sending.updater = StartRoutine(Co_CountDown(sending));
}

void PlumoTestCell::ShowAvailable(const Sending& sending, bool isAvailable) const
{
    sending.button->GetObject().Get<platform::Picture>()->sprite = _buttonSprites.at(isAvailable ? 0 : 1);
    sending.button->takesInput = isAvailable;
    // While the action has to wait, the text is left to the countdown.
    if (isAvailable)
        sending.text->text = sending.label;
}

// Takes its argument by value, because the temporary that Refresh was given is gone by the time
// the routine resumes.
platform::Routine PlumoTestCell::Co_CountDown(Sending sending)
{
    const auto left = [this, &sending]
    { return friendServerData->GetMessageSendableTime(sending.action) - ServerTime::Now(); };
    // The rest is worked out anew from the server's time on each pass, so late wake-ups don't add
    // up. Fractions are cut off: 2.5 seconds show as 2, then 1, then 0, and then the button
    // becomes available.
    while (left().ticks > 0)
    {
        sending.text->text = TimeManager::GetTimeString(static_cast<int64_t>(left().TotalSeconds()));
        co_await platform::Seconds(1);
    }
    ShowAvailable(sending, true);
}
}
