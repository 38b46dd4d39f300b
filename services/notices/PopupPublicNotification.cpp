/*
 * Fills the notice popup with a web page or a picture and takes over the back key while it exists.
 * Pictures are asked of the manager and may arrive late, so each hiding raises a counter that
 * makes earlier requests stale. A press of the back key goes to the manager, which hides the popup
 * if it is visible.
 */
#include "services/notices/PopupPublicNotification.h"

#include "assets/sound/SoundManager.h"
#include "framework/ui/web/WebView.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/input/Input.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"
#include "services/notices/PublicNotificationManager.h"
#include "services/ports/BackKeyPort.h"

namespace game
{
using platform::Format;
using platform::Log;

FIELDS(PopupPublicNotification, _webView)

namespace
{
constexpr int IMAGE_TIMEOUT = 15; // seconds
}

void PopupPublicNotification::OnCreated()
{
    SoundManager::Instance().Play("sfx_popup_in");
    BackKeyPort::Current().Switch(false);
}

void PopupPublicNotification::OnDestroyed()
{
    SoundManager::Instance().Play("sfx_popup_out");
    BackKeyPort::Current().Switch(true);
}

void PopupPublicNotification::OnFrame()
{
    if (platform::Input::WasPressed(platform::Key::BACK))
        PublicNotificationManager::instance().OnBackButton();
}

void PopupPublicNotification::InitWebView()
{
    const auto finished = [](int status)
    { Log::Info(Format("[PopupPublicNotification.SetViewWith_WebView] statusCode: {0}", status)); };
    const auto failed = [this](const WebView::Error& error)
    {
        Log::Error(
            Format("[PopupPublicNotification.SetViewWith_WebView]\n{0}\n{1}", error.code, error.message));
        // A page that fails to load would leave the player in front of an empty notice.
        Hide(true);
    };
    _webView->PageFinished().Subscribe(*this, finished);
    _webView->PageError().Subscribe(*this, failed);
    _initedWebView = true;
}

bool PopupPublicNotification::SetViewWith_WebView(const PublicNotificationData& data)
{
    _webView->Load(data.viewUrl);
    _webView->Show();
    return true;
}

bool PopupPublicNotification::SetViewWith_Image(const PublicNotificationData& data)
{
    // Keeps the count at the time of asking. Asked for at 3, a picture that arrives after a hiding
    // finds 4 and is dropped, so it can't replace that of the next notice.
    const auto loaded = [this, showing = _showings](const platform::Sprite& sprite)
    {
        try
        {
            if (_showings == showing)
                IMG_Content->sprite = sprite;
        }
        catch (const std::exception& error)
        {
            Log::Error(Format("[PopupPublicNotification] {0}", error.what()));
        }
    };
    // The download can outlast the popup; the wrapper keeps the callback from touching one that is
    // gone.
    PublicNotificationManager::instance().GetImage(platform::WhileAlive(this, loaded), data.id,
                                                   IMAGE_TIMEOUT);
    return true;
}

void PopupPublicNotification::_BeforeHide()
{
    ++_showings;
    _webView->Hide();
    _webView->Clear();
}
}
