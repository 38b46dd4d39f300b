#pragma once

#include "account/friends/IFriendInfo.h"
#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
}

namespace game
{
class BaseUrlImage;
class PlumoTestScrollView;

// Who is signed in on the host platform, his friends there, and what he may send each of them now. As it
// opens it invites a friend of the settings. It is for testers: nothing in the game leads to it.
class PopupPlumoTest final : public QelPopup
{
public:
    const QelAccount::FriendList& currentFriendList() const;

    void PrevOpen() override;
    void LastOpen() override;
    void PrevClose() override;
    void OnButtonEvent(platform::Button& button) override;
    void OnToggleEvent(platform::Toggle& toggle) override;

private:
    void ShowUser();
    void ShowFriends();
    static void Invite();

    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Label> TXT_userInfo;
    platform::Ref<platform::Toggle> TOG_friendType; // on: those who play; off: those who can be invited
    platform::Ref<BaseUrlImage> UIMG_userThumbnail;
    platform::Ref<PlumoTestScrollView> _scrollView;
    platform::Ref<platform::Object> OBJ_Empty;
    QelAccount::FriendList appFriendList;
    QelAccount::FriendList invitableFriendList;
};
}
