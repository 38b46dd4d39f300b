#pragma once

#include "services/notices/BasePopupPublicNotification.h"

namespace game
{
class WebView;

// The game's notice popup. For as long as it exists, the back key is its own.
class PopupPublicNotification final : public BasePopupPublicNotification
{
public:
    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void InitWebView() override;
    bool SetViewWith_WebView(const PublicNotificationData& data) override;
    bool SetViewWith_Image(const PublicNotificationData& data) override;
    void _BeforeHide() override;

    platform::Ref<WebView> _webView;
    int _showings = 0; // A picture that comes for an earlier showing is dropped.
};
}
