#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/draw/text/TextStyle.h"
#include "platform/ui/Watched.h"

#include <string>
#include <string_view>
#include <vector>

namespace platform
{
class Atlas;
}

namespace game
{
// A text of sprites, one object for each character, from left to right around its own object. The
// sprite of a character is named prefix + character; one without sprite leaves a blank.
class QELBitmapFont final : public QELBehaviour, private platform::Watcher
{
public:
    // Shows sprites in the world, or pictures on a canvas.
    NAMED_MEMBER_ENUM(EBitmapFontType, int, SPRITE, IMAGE);

    platform::Watched<std::string> text{*this};
    platform::Watched<std::string> prefix{*this};
    platform::Watched<float> spaceBarSpace{*this, 10}; // The width of a blank.
    platform::Watched<float> letterSpacing{*this, 1};  // The gap before the first character and after each.
    platform::Watched<platform::AlignX> alignment{*this, platform::AlignX::RIGHT};
    platform::Watched<platform::Color> tintColor{*this};
    platform::Watched<platform::Blend> _material{*this};

    // ---- For templates
    bool hasInitFont = true; // Takes its sprites when it is created.
    std::vector<platform::Sprite> _spriteList;
    std::string _textSpritePath; // Their folder, if the list is empty.
    std::string _layerName;
    std::string _sortingLayerName;
    int _sortingOrder = 0;
    EBitmapFontType _bitmapFontType = EBitmapFontType::SPRITE;

    void InitBitmapTextSprite();
    void SetTextResources(std::string_view folder);

    void OnCreated() override;

    // ---- Given by the interface, not used by the game
    float GetTextWidth() const { return _textWidth; }
    // The places of the first and the last character in the world.
    float leftPosX() const;
    float rightPosX() const;

private:
    void SettingChanged() override;
    void Rebuild();
    platform::Sprite Find(const std::string& name) const;
    platform::Object& TakeCharacter();
    void Show(platform::Object& character, const platform::Sprite& sprite);
    void Align();
    void PutIntoPool(platform::Object& character);

    const platform::Atlas* _folder = nullptr; // Used in place of the list.
    bool _isLoaded = false;
    std::vector<platform::Ref<platform::Object>> _characterPool;
    std::vector<platform::Ref<platform::Object>> _characterList; // In the order of the text.
    float _textWidth = 0;
    float _leftPosX = 0;
    float _rightPosX = 0;
};
}
