/*
 * Shows the popups in turn by a routine that starts with the first frame, and one by one through
 * public methods meant for buttons. The routine calls the same methods through member pointers, so
 * both ways give the same popups. A button event stops the routine for good, and from then on the
 * popups come from the buttons alone.
 */
#include "app/Samples.h"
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
#include "platform/scene/template/Template.h"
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
        // Has to be done before the first popup, which the routine opens after the first frame.
        PopupManager::Instance().Initialize();
        Sample::Translate(GetObject());
    }
    void OnFirstFrame() override { StartRoutine(Co_ShowAll()); }
    // The loop that closes popups is part of the stopped routine, so one that is open at this
    // moment stays open.
    void OnButtonEvent(platform::Button& button) override { StopRoutines(); } // somebody plays

    void ShowAlert() { PopupSimple::Alert(Locale("SAMPLE_ALERT")); }
    void ShowQuestion()
    {
        // The callback keeps a bare pointer to this sample, which must still exist when the answer
        // comes.
        PopupSimple::Confirm(
            Locale("SAMPLE_QUIT"), [this] { ShowNotice(); }, {}, Locale("SAMPLE_QUIT_TITLE"),
            Locale("SAMPLE_LEAVE"), Locale("SAMPLE_STAY"));
    }
    void ShowStack()
    {
        // The alert is still open when the question is asked, so two popups are there at once.
        ShowAlert();
        ShowQuestion();
    }
    void ShowLongText() { PopupSimple::ForceConfirm(Locale("SAMPLE_LONG"), {}, Locale("SAMPLE_LONG_TITLE")); }
    void ShowBlank() { PopupSimple::Blank(Locale("SAMPLE_BLANK")); }
    void ShowNotice()
    {
        PopupManager::Instance().Show<PopupNoticeText>({}, {},
                                                       QELCommon::Hash("Text", Locale("SAMPLE_NOTICE")));
    }
    void ShowBubble()
    {
        PopupManager::Instance().Show<PopupNoticeText>(
            {}, {},
            QELCommon::Hash("Text", Locale("SAMPLE_BUBBLE"), "PosX", 360, "PosY", 1112, "type",
                            PopupNoticeText::eToastType::POPUP_GAMESTART));
    }
    void ShowLoading()
    {
        // Nothing in this class takes the loading display away again, so its end is left to the
        // time-out.
        SimpleLoading::Show().SetIconActive(true).SetMessage(Locale("TEXT_LOADING")).TimeOut(2);
    }
    void ShowPage()
    {
        // The file's name is itself a translated text, so a language can bring a page of its own.
        PopupWebView::OpenPopup("file://" + platform::Paths::Resources() + "/" + Locale("SAMPLE_PAGE"));
    }

private:
    platform::Routine Co_ShowAll()
    {
        PopupManager& popups = PopupManager::Instance();
        // The question has no turn of its own because the stack opens it. The blank popup isn't in
        // the list and comes by its method alone.
        for (const auto show :
             {&PopupsSample::ShowAlert, &PopupsSample::ShowStack, &PopupsSample::ShowLongText,
              &PopupsSample::ShowNotice, &PopupsSample::ShowBubble, &PopupsSample::ShowLoading,
              &PopupsSample::ShowPage})
        {
            co_await Seconds(0.4f);
            (this->*show)();
            // Time to look at it. Then each open popup is closed after another 0.2 seconds, from
            // the top down. The stack with its two takes 0.4 + 1.6 + 2 * 0.2 = 2.4 seconds; with
            // no popup left the loop ends at once.
            co_await Seconds(1.6f);
            for (; !popups.hasNoPopup(); popups.RemoveTopPopup())
                co_await Seconds(0.2f);
        }
    }

    // This and the canvas are assigned nowhere in the class. They are named in FIELDS and must be
    // filled before OnCreated uses them.
    platform::Ref<platform::Camera> _camera;
    platform::Ref<platform::Canvas> _screen;
};
FIELDS(PopupsSample, _camera, _screen, ShowAlert, ShowQuestion, ShowStack, ShowLongText, ShowBlank,
       ShowNotice, ShowBubble, ShowLoading, ShowPage)

const Sample POPUPS("popups", "popups over each other, notices, loading, a web page",
                    [] { platform::Instantiate("Sample/Popups"); });
}
