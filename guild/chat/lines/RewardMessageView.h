#pragma once

#include "framework/ui/rewards/RewardData.h"
#include "guild/chat/lines/IMessageView.h"

#include <functional>
#include <vector>

namespace platform
{
class Button;
}

namespace game
{
class Effector;

// A line that pays whoever answers it. What he gets flies to its counter from the button that he has pressed.
class RewardMessageView : public IMessageView
{
protected:
    // How often the line was answered, of how many times. Without a limit that is below 0.
    struct Answers
    {
        int given = 0;
        int limit = 0;
        bool IsFull() const { return limit > 0 && given >= limit; }
    };
    Answers CountAnswers() const;
    bool IsAnswered() const; // The player has answered it.
    void ListenTo(platform::Button& button, std::function<void()> pressed);

    using Rewards = std::vector<RewardData>;
    // Asks the server. The view may show another line when `answered` is called, which is for a success only.
    void Answer(const platform::Button& button, std::function<void(const Rewards&)> answered);
};

// A member asks for hearts.
class HeartMessageView final : public RewardMessageView
{
public:
    void OnCreated() override;
    void OnEnabled() override { PlayHeart(); }

private:
    void UpdateMessageView() override;
    bool CanHelp() const;
    void PlayHeart();
    void OnClickHelp();

    platform::Ref<platform::Picture> IMG_Bg;
    platform::Ref<platform::Picture> IMG_HeartGauge;
    platform::Ref<platform::Label> TXT_Desc;
    platform::Ref<platform::Label> TXT_LifeReceived;
    platform::Ref<platform::Button> BTN_Help;
    platform::Ref<Effector> ANI_HeartMessage;
    std::string _sending; // The key of the request whose heart is on its way.
};

// The game tells of a member's deed, or of what he shares.
class ButtonMessageView final : public RewardMessageView
{
public:
    void OnCreated() override;

private:
    void UpdateMessageView() override;
    void ShowContent();
    void SetButton();
    void OnClickSend();

    platform::Ref<platform::Picture> IMG_Background;
    platform::Ref<platform::Picture> IMG_Icon;
    platform::Ref<platform::Label> TXT_content;
    platform::Ref<platform::Label> TXT_SendCount;
    platform::Ref<platform::Label> TXT_Send;
    platform::Ref<platform::Button> BTN_Send;
};
}
