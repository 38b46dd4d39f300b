#pragma once

#include "standin/phone/PhoneScreen.h"

#include <functional>
#include <string>

namespace platform
{
class Button;
class Label;
class UiRect;
}

namespace standin
{
// In place of an ad: the animals put on a show while a few seconds are counted down.
class AdScreen final : public PhoneScreen
{
public:
    using Closed = std::function<void(bool sawAll)>;

    // Lies over all else until the player closes it. He may do so at any time, also by the back key.
    // The game's music waits meanwhile.
    static void Open(int seconds, bool hasReward, Closed closed);

    void OnCreated() override;
    void OnFrame() override;

private:
    void OnBack() override { Close(); }
    void ShowTime();
    void Close();

    platform::Ref<platform::Object> Waiting;
    platform::Ref<platform::Label> TXT_AdSeconds;
    platform::Ref<platform::Label> TXT_AdHint;
    platform::Ref<platform::UiRect> Gauge;
    platform::Ref<platform::Button> BTN_AdClose;
    platform::Ref<platform::Button> BTN_AdDone;
    Closed _closed;
    float _length = 0;
    float _left = 0;
    // Read at the start: behind a long ad the game may be loading its texts anew.
    std::string _lastHint;
};
}
