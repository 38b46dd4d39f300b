#pragma once

#include "assets/webimage/widgets/UrlImageWidget.h"
#include "platform/time/Subject.h"

// Templates name these classes with their namespace: <QelUrlImage::UrlImageUI/>.
namespace game::QelUrlImage
{
// Shows a picture from the web or from the resources, and tells of it by an event.
class BaseUrlImage : public UrlImageWidget
{
public:
    // An address that begins with "http", else the path of a resource; empty shows the default.
    virtual void SetImage(const std::string& url);

    void OnCreated() override { Init(); }

    // ---- Given by the interface, not used by the game
    void SetDefaultSprite(platform::Sprite inSprite) { _defaultSprite = std::move(inSprite); }
    // Sends after each request but an empty one whether a picture came from the loader.
    platform::Stream<bool>& FinishedCallback() { return *_finished; }

private:
    // Shared with the requests, which may outlast the widget.
    std::shared_ptr<platform::Subject<bool>> _finished = std::make_shared<platform::Subject<bool>>();
};
}
