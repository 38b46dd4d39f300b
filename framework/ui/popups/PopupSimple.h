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
class MessagePicture;

// Tells the player something, or asks for a yes or no:
//
//     PopupSimple::Alert(Locale("NOT_ENOUGH_COINS"));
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
    static void Alert(std::string_view text, Created created = {}, Closed closed = {}, bool reserves = false);
    static void ForceAlert(std::string_view text, Created created = {}, Closed closed = {},
                           std::string_view okText = {}, bool reserves = false); // without exit button
    static void Confirm(std::string_view text, Action yes = {}, Action no = {}, std::string_view title = {},
                        std::string_view yesText = {}, std::string_view noText = {}, Action exit = {},
                        bool reserves = false);
    // The back key means yes, or no without `usesBackButton`.
    static void ConfirmOneButton(std::string_view text, Action yes = {}, Action no = {},
                                 std::string_view title = {}, bool usesBackButton = true,
                                 std::string_view okTextKey = {}, bool reserves = false);
    static void ForceConfirm(std::string_view text, Action action = {}, std::string_view title = {});
    static void ForceConfirmBigPopup(std::string_view text, Action action = {}, std::string_view title = {});
    static void Blank(std::string_view text, Action action = {}, std::string_view title = {},
                      float seconds = 2.5f); // closes by itself
    static void CloseAll();                  // popups of all kinds

    void OnYes() { Answer("result", true); }
    void OnNo() { Answer("result", false); }
    void OnExit() { Answer("exit", true); }
    void SetCanvasOveray();                                                      // over all cameras
    void SetBackKeyAction(Action action) { _backKeyAction = std::move(action); } // in place of an answer

    void PrevOpen() override;
    bool OnAndroidBackbutton() override;
    void PressDimmedExit() override {}

private:
    static void Open(HashtablePtr param, Created created, Closed closed, bool reserves);

    void Answer(std::string_view key, bool value);
    void ConnectButtons();
    void ShowButtons(EButtonType type);
    void SetCaptions();
    void ShowPicture(EButtonType type);
    void FitBackground();
    // Absent and none both give the other text.
    std::string TextParam(std::string_view key, std::string_view otherKey = {}) const;

    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_contents;
    platform::Ref<platform::Button> BTN_exit;
    platform::Ref<CommonButton> ButtonCenter;
    platform::Ref<CommonButton> ButtonLeft;
    platform::Ref<CommonButton> ButtonRight;
    platform::Ref<platform::UiRect> RTS_BG;
    std::vector<platform::Ref<MessagePicture>> _pictures;
    platform::Ref<platform::Object> _pictureOfQuestion; // for texts that have none of their own
    platform::Ref<platform::Object> _pictureOfNews;
    Action _backKeyAction;
};
}
