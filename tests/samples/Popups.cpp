/*
 * Drives the popups through small methods without arguments, so that the tour in Co_ShowAll can
 * call them all in the same way. PopupManager is initialized on creation, before the first frame
 * starts the tour. The tour opens one step at a time and clears the popups before the next, until
 * a button event stops it for good.
 */
#include "framework/core/behaviours/QelUI.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "framework/ui/web/PopupWebView.h"
#include "platform/data/Paths.h"
#include "platform/draw/Camera.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Wait.h"

namespace game
{
using platform::Seconds;
using ProjectExtensions::Locale;

// Buttons for every kind of popup. It begins by showing them all once.
class PopupsSample final : public QelUI
{
public:
    void OnCreated() override
    {
        _screen->Follow(_camera.Get()); // below the popups
        PopupManager::Instance().Initialize();
    }
    void OnFirstFrame() override { StartRoutine(Co_ShowAll()); }
    void OnButtonEvent(platform::Button& button) override { StopRoutines(); } // somebody plays

    void ShowAlert() { PopupSimple::Alert("Your hearts are full!\nReady for the next adventure?"); }
    void ShowQuestion()
    {
        // The first callback holds this, so the sample must outlive the popup. The second is
        // empty.
        PopupSimple::Confirm(
            "Leave this stage?\nYour stars will be lost.", [this] { ShowNotice(); }, {}, "Wait!", "Leave",
            "Stay");
    }
    void ShowStack()
    {
        // The order matters: the question opens last, so it is the top one and the alert waits
        // below it.
        ShowAlert();
        ShowQuestion();
    }
    void ShowLongText()
    {
        PopupSimple::ForceConfirm(
            "The fox has a new home!\n\nStars count twice this week,\nand each day brings a heart.\n\nOpen "
            "chests with your guild\nto find a special present.\n\nIt all ends on Sunday night!",
            {}, "News");
    }
    void ShowBlank() { PopupSimple::Blank("Saved!"); }
    void ShowNotice()
    {
        // Hash takes names and values in turn, here a single pair. ShowBubble gives the same popup
        // class four pairs.
        PopupManager::Instance().Show<PopupNoticeText>({}, {}, QELCommon::Hash("Text", "You got 100 coins!"));
    }
    void ShowBubble()
    {
        PopupManager::Instance().Show<PopupNoticeText>(
            {}, {},
            QELCommon::Hash("Text", "Pick one and tap it!", "PosX", 360, "PosY", 1112, "type",
                            PopupNoticeText::eToastType::POPUP_GAMESTART));
    }
    void ShowLoading()
    {
        SimpleLoading::Show().SetIconActive(true).SetMessage(Locale("TEXT_LOADING")).TimeOut(2);
    }
    void ShowPage()
    {
        PopupWebView::OpenPopup("file://" + platform::Paths::Resources() + "/Sample/terms.html");
    }

private:
    platform::Routine Co_ShowAll()
    {
        PopupManager& popups = PopupManager::Instance();
        for (const auto show :
             {&PopupsSample::ShowAlert, &PopupsSample::ShowStack, &PopupsSample::ShowLongText,
              &PopupsSample::ShowNotice, &PopupsSample::ShowBubble, &PopupsSample::ShowLoading,
              &PopupsSample::ShowPage})
        {
            co_await Seconds(0.4f);
            (this->*show)();
            co_await Seconds(1.6f);
            // A step may leave several popups open, so they go one by one from the top, 0.2
            // seconds apart. After ShowStack the question goes first and then the alert, which
            // takes 0.4 seconds.
            for (; !popups.hasNoPopup(); popups.RemoveTopPopup())
                co_await Seconds(0.2f);
        }
    }

    platform::Ref<platform::Camera> _camera;
    platform::Ref<platform::Canvas> _screen;
};
FIELDS(PopupsSample, _camera, _screen, ShowAlert, ShowQuestion, ShowStack, ShowLongText, ShowBlank,
       ShowNotice, ShowBubble, ShowLoading, ShowPage)
}
