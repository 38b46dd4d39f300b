/*
 * Holds what the chat's lines share: taking over a line, finding out who sent it, and placing
 * photo, bubble and button on his side. PreUpdateMessageView is the way in; it stores the line,
 * settles _isMy and the profile, and only then calls the subclass's UpdateMessageView, which
 * relies on them. Offsets are multiplied by Side(), so one sum serves both the player's lines at
 * the right and the others' at the left.
 */
#include "guild/chat/lines/IMessageView.h"

#include "account/profile/ProfileName.h"
#include "account/profile/ProfilePhoto.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/model/FamilyHelper.h"
#include "platform/data/Text.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/records/identity/AdventureUserProfile.h"

namespace game
{
using ServerDatas::AdventureUserProfile;

FIELDS(IMessageView, _profile, _profileName)

void IMessageView::PreUpdateMessageView(const Line& line)
{
    const bool isSame = _model == line;
    _model = line;
    _isMy = line->isMyMessage();
    if (!isSame || AdventureUserProfile::IsNoneUserProfile(_profileData))
        _profileData = ProfileOf(*line);
    // Has to come before UpdateMessageView: subclasses put SenderName into their texts, and
    // MessageView adds the name's height to its own.
    UpdateProfile();
    UpdateMessageView();
}

void IMessageView::UpdateProfile()
{
    if (!_model)
        return;
    _profileData = ProfileOf(*_model);
    if (_profileName)
        _profileName->SetUI(_profileData);
    if (!_profile)
        return;
    _profile->SetUI(_profileData);
    _profile->Get<platform::UiRect>()->SetAnchoredPosition({Side() * PROFILE_WIDTH, 0});
}

// The game server knows most of him, then the chat; the line itself at least has his name.
ProfileHelper::Profile IMessageView::ProfileOf(const ChatMessageModel& line)
{
    const auto profile = AdventureUserProfile::GetUserDataById(line.senderId());
    if (!AdventureUserProfile::IsNoneUserProfile(profile))
        return profile;
    const ProfileData* seen = FamilyChatManager::Instance().ProfileOf(line.senderId());
    return AdventureUserProfile::PaserToAdventureUserProfile(
        line.senderId(), seen ? seen->Name : line.senderName(), seen ? seen->ImageUrl : "", "");
}

std::string IMessageView::SenderName() const
{
    constexpr int NAME_LENGTH = 10;
    return ProfileHelper::Name(_profileData, NAME_LENGTH);
}

// Korean endings belong to the name before them.
std::string IMessageView::AfterName(const std::string& name, const std::string& text)
{
    const std::u16string letters = platform::ToUtf16(text);
    // Only the first letter decides. The text is turned into UTF-16 because a Korean letter takes
    // several bytes in UTF-8, and front() would see just one of them. An empty text leaves a space
    // after the name.
    const bool isEnding = !letters.empty() && QELCommon::IsKorean(letters.front());
    return name + (isEnding ? "" : " ") + text;
}

void IMessageView::ColourWords(platform::Label& label, const platform::Color& color)
{
    label.style.Change([&](platform::TextStyle& style) { style.color = color; });
}

void IMessageView::PlaceBubble(platform::Picture& bubble, float tail) const
{
    constexpr float PHOTO_EDGE = 253;
    // The outer edge lands at 253 less the tail, whatever the width. An own bubble 485 wide gets
    // its centre at 253 - 242.5 = 10.5. The width must therefore be final before this call.
    bubble.GetRect().SetAnchoredPosition({Side() * (PHOTO_EDGE - tail - bubble.Size().x / 2), 0});
}

void IMessageView::PlaceBeside(platform::Button& button, const platform::Picture& bubble) const
{
    constexpr float GAP = 8;
    platform::UiRect& rect = platform::UiRect::On(button.GetObject());
    // The distance between the two centres. For another's bubble 365 wide, centred at -70.5, and a
    // button 60 wide it is 212.5 + 8 = 220.5, which puts the button at 150.
    const float way = (bubble.Size().x + rect.Width()) / 2 + GAP;
    rect.SetAnchoredPosition({bubble.GetRect().AnchoredPosition().x - Side() * way, 0});
}

// Shows the notice itself, so a caller only has to stop on false. Needs a line in _model.
bool IMessageView::CheckResponsible() const
{
    const bool isThere = FamilyHelper::IsResponsibleMessage(_model->m_id(), _model->senderId());
    if (!isThere)
        PopupNoticeText::Toast(ProjectExtensions::Locale("NOTICE_NO_MEMBER_MESSAGE"));
    return isThere;
}
}
