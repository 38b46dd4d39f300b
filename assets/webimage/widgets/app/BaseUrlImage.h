#pragma once

#include "assets/webimage/widgets/UrlImageWidget.h"

namespace game
{
// Shows a picture from the web or from the resources, and tells of it by the request's own callback.
// It can be used before its object was ever active.
class BaseUrlImage : public UrlImageWidget
{
public:
    // An address that begins with "http" or lies among the packaged files, else the path of a
    // resource; empty shows the default. The callback hears only the loader's answers.
    void SetImage(const std::string& url, Finished finishedCallback = {});

    void OnCreated() override { InitOnce(); }

private:
    void InitOnce();

    bool _isInit = false;
};
}
