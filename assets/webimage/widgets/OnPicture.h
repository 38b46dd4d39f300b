#pragma once

#include "platform/ui/Picture.h"

namespace game
{
// A web image widget that shows its picture on the object's Picture, whose sprite is the default
// unless the template names one.
template <class Widget>
class OnPicture : public Widget
{
public:
    void Init() override
    {
        _image = this->template Get<platform::Picture>();
        if (_image && !this->_defaultSprite)
            this->_defaultSprite = _image->sprite;
    }

    void LinkSprite(const platform::Sprite& sprite) override
    {
        if (_image)
            _image->sprite = sprite;
    }

protected:
    platform::Ref<platform::Picture> _image;
};
}
