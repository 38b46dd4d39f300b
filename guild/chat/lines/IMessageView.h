#pragma once

#include "account/profile/ProfileHelper.h"
#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "platform/draw/Color.h"
#include "realtime/chat/ChatMessageModel.h"

#include <memory>

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
class ProfileName;
class ProfilePhoto;

// How the chat's list shows one line. There is a class for each look; the list chooses by the line's kind,
// and uses each view for one line after another.
class IMessageView : public QELVerticalTableViewCell
{
public:
    using Line = std::shared_ptr<ChatMessageModel>;

    // How far the photos are from the middle. Own ones are at the right.
    static constexpr float PROFILE_WIDTH = 303;

    // What the line takes in the list. Asked of templates, which may be hidden and show nothing.
    virtual float GetHeihgt(const ChatMessageModel& line) { return height(); }
    void PreUpdateMessageView(const Line& line);
    void UpdateProfile();                        // Called when more is known of the sender.
    const Line& model() const { return _model; } // None before the first line.

protected:
    virtual void UpdateMessageView() = 0;

    static ProfileHelper::Profile ProfileOf(const ChatMessageModel& line);
    // "여우님이 들어왔어요!", "Fox joined!"
    static std::string AfterName(const std::string& name, const std::string& text);
    std::string SenderName() const;
    // Leaves their outline as it is.
    static void ColourWords(platform::Label& label, const platform::Color& color);
    // A picture beside the photo, at its sender's side. Its own tail may stick out so far towards him.
    void PlaceBubble(platform::Picture& bubble, float tail = 0) const;
    // Puts the button on the bubble's inner side.
    void PlaceBeside(platform::Button& button, const platform::Picture& bubble) const;
    float Side() const { return _isMy ? 1.f : -1.f; }
    // Tells the player if his answer would reach nobody.
    bool CheckResponsible() const;

    Line _model;
    bool _isMy = false;
    ProfileHelper::Profile _profileData;
    platform::OptionalRef<ProfilePhoto> _profile;
    platform::OptionalRef<ProfileName> _profileName;
};
}
