#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "platform/scene/Behaviour.h"

#include <functional>

namespace game
{
// Which photo the image on its object waits for or shows. Rows of lists are used again, so an answer may come
// for a player whom the row no longer shows; what it has shown goes back to the loader.
class WantedPhoto final : public platform::Behaviour
{
public:
    static WantedPhoto& On(platform::Object& object);

    // `arrived` gets none for a failure, and hears nothing once another photo is wanted or the object is
    // gone.
    void Load(const std::string& url, const std::function<void(const platform::Sprite& photo)>& arrived);
    void Forget();

    void OnDestroyed() override { Forget(); }

private:
    std::string _url;
    platform::Texture _photo; // None until it has come.
    int _request = 0;
};
}
