#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/data/NamedEnum.h"

namespace platform
{
class Label;
class UiRect;
}

namespace game
{
class CommonButton;

// The picture above a message. Usual is Question where the player may say yes or no, else News.
NAMED_ENUM(EAlertPicture, int, Usual, News, Question, Offline, Trouble, Locked, Farewell, SeeYou, Keep);

struct AlertText
{
    template <std::convertible_to<std::string_view> Text>
    AlertText(const Text& text, EAlertPicture picture = EAlertPicture::Usual) : text(text), picture(picture)
    {
    }

    std::string_view text;
    EAlertPicture picture;
};

// Tells the player something, or asks for a yes or no:
//
//     PopupSimple::Alert(Locale("NOT_ENOUGH_COINS"));
//     PopupSimple::Alert({Locale("AD_FAILED"), EAlertPicture::Trouble});
//     PopupSimple::Confirm(Locale("REALLY_QUIT"), [] { Quit(); });
//
// The first answer counts. A tap beside it doesn't close it.
class PopupSimple final : public QelPopup
{
public:
    using Action = std::function<void()>;
    using Created = std::function<void(PopupSimple&)>;
    NAMED_MEMBER_ENUM(EButtonType, int, OK, OK_Exit, Yes_No, Only_OK, None);

    static constexpr float DEFAULT_BG_WIDTH = 588;
    static constexpr float DEFAULT_BG_HEIHGT = 550;

    // `reserves`: opens when the popup on top has gone. An empty text takes the usual caption or no title.
    static void Alert(const AlertText& text, Created created = {}, Closed closed = {}, bool reserves = false);
    static void ForceAlert(const AlertText& text, Created created = {}, Closed closed = {},
                           std::string_view okText = {}, bool reserves = false); // Has no exit button.
    static void Confirm(const AlertText& text, Action yes = {}, Action no = {}, std::string_view title = {},
                        std::string_view yesText = {}, std::string_view noText = {}, Action exit = {},
                        bool reserves = false);
    // The back key means yes, or no without `usesBackButton`.
    static void ConfirmOneButton(const AlertText& text, Action yes = {}, Action no = {},
                                 std::string_view title = {}, bool usesBackButton = true,
                                 std::string_view okTextKey = {}, bool reserves = false);

    void OnYes() { Answer(KEY_RESULT, true); }
    void OnNo() { Answer(KEY_RESULT, false); }
    void OnExit() { Answer(KEY_EXIT, true); }
    void SetCanvasOveray(); // Puts it over all cameras.
    // Runs in place of an answer.
    void SetBackKeyAction(Action action) { _backKeyAction = std::move(action); }

    void PrevOpen() override;
    bool OnAndroidBackbutton() override;
    bool StandsAboveCovers() const override { return true; }
    void PressDimmedExit() override {}

    // ---- Given by the interface, not used by the game
    static void ForceConfirm(const AlertText& text, Action action = {}, std::string_view title = {});
    static void ForceConfirmBigPopup(const AlertText& text, Action action = {}, std::string_view title = {});
    static void Blank(const AlertText& text, Action action = {}, std::string_view title = {},
                      float seconds = 2.5f); // Closes by itself.
    static void CloseAll();                  // Closes popups of all kinds.

private:
    static void Open(const AlertText& text, const HashtablePtr& param, Created created, Closed closed,
                     bool reserves);

    void Answer(std::string_view key, bool value);
    void ConnectButtons();
    void ShowButtons(EButtonType type);
    void SetCaptions();
    void ShowPicture(EButtonType type);
    void FitBackground();
    // Absent and empty both give the other text.
    std::string TextParam(std::string_view key, std::string_view otherKey = {}) const;

    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_contents;
    platform::Ref<platform::Button> BTN_exit;
    platform::Ref<CommonButton> ButtonCenter;
    platform::Ref<CommonButton> ButtonLeft;
    platform::Ref<CommonButton> ButtonRight;
    platform::Ref<platform::UiRect> RTS_BG;
    platform::Ref<platform::Object> _pictures; // Holds a picture for each name in EAlertPicture.
    Action _backKeyAction;
};
}
