#pragma once

#include "framework/core/time/ServerTime.h"
#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "framework/ui/rewards/RewardData.h"
#include "lobby/mail/PopupMail.h"
#include "server/statics/service/Message.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class ProfilePhoto;

// One mail. Its kind's row in the table `message` tells how it looks and what its button does; a mail
// without such a row is simply received.
class MailItemCell final : public QELVerticalTableViewCell
{
public:
    static constexpr int UPDATE_MESSAGE_TYPE = 100000; // Stands in for what this version can't open.

    void ResetData(PopupMail& popup, int index);

    void OnFrame() override;

private:
    // ---- Its look: MailItemCell.cpp
    void SetUI();
    void SetProfileMessage();
    void SetMessage();
    void SetDesc();
    void SetExpireDate();
    platform::Sprite IconOfKind();
    std::string GoodsName() const;
    std::string SenderName() const;
    bool IsHeart() const;

    // ---- Its button: MailButton.cpp
    void OnClickMail();
    bool IsValidMail();
    void WatchAd();
    void Accept();

    platform::Ref<platform::Picture> IMG_Background;
    platform::Ref<platform::Picture> IMG_Icon;
    platform::Ref<platform::Object> IMG_ExpireBG;
    platform::Ref<platform::Picture> IMG_SmallIcon;
    platform::Ref<platform::Label> TXT_Main;
    platform::Ref<platform::Label> TXT_Count;
    platform::Ref<platform::Label> TXT_ExpireTime;
    platform::Ref<platform::Label> TXT_BtnMail;
    platform::Ref<platform::Object> BTN_Mail;
    platform::Ref<platform::Object> OBJ_Profile;
    platform::Ref<platform::Picture> IMG_BtnMail;
    platform::Ref<ProfilePhoto> _profile;
    std::vector<platform::Sprite> btnSrpites;
    std::vector<platform::Sprite> bgSprites;
    std::vector<platform::Sprite> iconSprites;

    platform::Ref<PopupMail> _popup;
    PopupMail::Mail _message;
    ServerStatics::RowPtr<ServerStatics::Message> _messageData;
    RewardData _messageItem;
    std::vector<RewardData> _rewardListInPopup;
    std::optional<ServerTime> _expireTime;
    std::string _popupText;
};
}
