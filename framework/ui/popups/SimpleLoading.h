#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/data/NamedEnum.h"

#include <concepts>
#include <functional>
#include <string>
#include <string_view>

namespace platform
{
class Button;
class Canvas;
class Label;
class Picture;
class UiRect;
}

namespace game
{
class CommonButton;

// Covers the screen, or an area of it, while the game waits: it takes all touches, and popups below it
// refuse the back key. There is one for each key, and anybody may hide it, so it is no safe cover for a
// call or a load: those hold a ScreenCover.
//
//     SimpleLoading::Show();
//     SimpleLoading::ShowByKey("LAST_CHAT", 0.5f, &chatArea).SetIconActive(true).SetMessage(text).TimeOut(5);
//     SimpleLoading::Hide("LAST_CHAT");
class SimpleLoading final : public QELBehaviour
{
public:
    static constexpr std::string_view BASE = "BASE";
    using Tapped = std::function<void()>;
    NAMED_MEMBER_ENUM(State, int, None, Block, Show, ShowIcon);

    // `tapped` is called by the first tap. An overlay that shows already is left as it is.
    static SimpleLoading& Show(float alpha = 0.5f, platform::UiRect* parent = nullptr, Tapped tapped = {})
    {
        return ShowByKey(BASE, alpha, parent, std::move(tapped));
    }
    static SimpleLoading& ShowByKey(std::string_view key, float alpha = 0.5f,
                                    platform::UiRect* parent = nullptr, Tapped tapped = {});
    static void Tell(std::string_view textKey); // Shows that text for three seconds.
    // False if there was none. However often it was shown, once hides it, forced or not.
    static bool Hide(std::string_view key = BASE, bool force = false);
    static bool Hide(std::same_as<bool> auto force) { return Hide(BASE, force); }
    static SimpleLoading* GetSimpleLoading(std::string_view key = BASE);
    static bool IsActive();       // True if any is shown.
    static bool IsAbovePopups();  // True if any lies over the top popup.
    static bool LeaveByBackKey(); // False if the top one offers no way out, or lies below a popup.

    SimpleLoading& SetMessage(const std::string& text); // An empty text hides the label.
    SimpleLoading& SetIconActive(bool active);
    void TimeOut(float seconds);                                     // Hides it by then.
    void EndWithout(platform::Behaviour& shown) { _shown = &shown; } // Hides it when `shown` is switched off.
    // Shows a button that hides it and calls `left`, as the back key does.
    void OfferWayOut(std::function<void()> left);
    void FadeAway(); // Uncovers the screen at once; what is seen of it goes softly.
    // Keeps it also over popups that open later, which otherwise lie above it.
    void StayAbovePopups() { _staysAbovePopups = true; }

    void OnCreated() override;
    void OnLateFrame() override;

    // ---- Given by the interface, not used by the game
    const std::string& LoadingKey() const { return _loadingKey; }

private:
    void Cover(std::string_view key, float alpha, Tapped tapped);
    void Leave();
    float DueAlpha() const;
    int Order() const;
    bool IsAboveTopPopup() const;

    State _showState = State::None; // Kept for templates; the overlay does not read it.
    platform::Ref<platform::Picture> _imgDimmed;
    platform::Ref<platform::Object> IconContainer;
    platform::Ref<platform::Label> TXT_Loading;
    platform::Ref<platform::Button> BTN_Loading;
    platform::Ref<CommonButton> BTN_StopWaiting;
    std::string _loadingKey;
    float _alpha = 0;
    bool _staysAbovePopups = false;
    platform::Ref<platform::Behaviour> _shown;
    Tapped _clickCallback;
    std::function<void()> _left; // None while it offers no way out.
};
}
