/*
 * Declares a cell that pairs each of its three buttons with a text and a countdown handle.
 * ResetData is the way in, and the private methods hand a Sending along so that one piece of code
 * serves all three buttons.
 */
#pragma once

#include "account/friends/IFriendInfo.h"
#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "platform/draw/pictures/Sprite.h"
#include "server/records/friends/Friend.h"

#include <array>

namespace platform
{
class Button;
class Label;
}

namespace game
{
class BaseUrlImage;
class PopupPlumoTest;

// A friend on the host platform. Its buttons send nothing: they show what could be sent, and from when on.
class PlumoTestCell final : public QELVerticalTableViewCell
{
public:
    void ResetData(PopupPlumoTest& popup, int index);

    void OnDisabled() override;

private:
    using Action = ServerDatas::Friend::MessageAction;
    // Holds what differs between the buttons. It refers to a handle inside the cell, so it must
    // not outlive the cell.
    struct Sending
    {
        Action action;
        platform::Ref<platform::Button> button;
        platform::Ref<platform::Label> text;
        // Kept because the countdown overwrites the button's text, which has to come back
        // afterwards.
        std::string label;
        // Being a reference, it lets Refresh store the new routine in the cell even through a
        // const Sending.
        platform::RoutineHandle& updater;
    };

    void RefreshButtonUI();
    void Refresh(const Sending& sending);
    void ShowAvailable(const Sending& sending, bool isAvailable) const;
    platform::Routine Co_CountDown(Sending sending);
    void StopUpdaters();

    platform::Ref<BaseUrlImage> UIMG_thumbnail;
    platform::Ref<platform::Label> TXT_nickName;
    platform::Ref<platform::Label> TXT_serviceUserId;
    platform::Ref<platform::Button> BTN_sendGiftHeart;
    platform::Ref<platform::Button> BTN_sendRequestHeart;
    platform::Ref<platform::Button> BTN_sendInvite;
    platform::Ref<platform::Label> TXT_sendGiftHeart;
    platform::Ref<platform::Label> TXT_sendRequestHeart;
    platform::Ref<platform::Label> TXT_sendInvite;
    // Pictures for an available action, and for one that has to wait.
    std::array<platform::Sprite, 2> _buttonSprites;

    QelAccount::FriendPtr friendSNSData;
    // Set by ResetData, to a blank record if the server has none, so the methods after it don't
    // check for null.
    ServerDatas::RecordPtr<ServerDatas::Friend> friendServerData;
    // One handle for each button, as both hearts can count down at the same time.
    platform::RoutineHandle sendGiftHeartUpdater;
    platform::RoutineHandle sendRequestHeartUpdater;
    platform::RoutineHandle sendInviteUpdater;
};
}
