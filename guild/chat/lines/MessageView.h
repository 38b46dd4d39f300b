#pragma once

#include "guild/chat/lines/IMessageView.h"

#include <string>

namespace game
{
class Effector;

// What both kinds of lines that members write have in common: a balloon of the style that the sender wears.
class BalloonView : public IMessageView
{
public:
    void OnCreated() override;

protected:
    static int BalloonOf(const ChatMessageModel& line); // 1 is the plain one
    void SetBallon();
    void ShowTime();

    platform::Ref<platform::Picture> IMG_Background;
    platform::Ref<platform::Picture> IMG_Tail;
    platform::Ref<platform::Picture> IMG_Line; // The rim, which only some styles have.
    platform::Ref<Effector> OBJ_MessageEffect;
    platform::Ref<platform::Label> TXT_TimeStamp;

private:
    std::string _effectOf; // The key of the line for which the light has run over the rim.
};

// A text.
class MessageView final : public BalloonView
{
public:
    float GetHeihgt(const ChatMessageModel& line) override;

private:
    void UpdateMessageView() override;

    platform::Ref<platform::Label> TXT_content;
};

// An emoji.
class EmojiMessageView final : public BalloonView
{
public:
    float GetHeihgt(const ChatMessageModel& line) override;

private:
    void UpdateMessageView() override;
    void PlaceWords();

    platform::Ref<platform::Picture> IMG_Content;
    platform::Ref<platform::UiRect> OBJ_Words; // Name and time, beside the balloon.
};
}
