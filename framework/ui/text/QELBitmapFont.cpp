/*
 * Lays out a text as one child object for each character that has a sprite. Once sprites are
 * loaded, a change to a watched setting rebuilds the whole row: the old characters go into a pool,
 * are taken out again for the new text, placed from left to right and finally shifted for the
 * alignment. InitBitmapTextSprite or SetTextResources has to run first; until then settings are
 * only stored.
 */
#include "framework/ui/text/QELBitmapFont.h"

#include "framework/core/behaviours/SceneExtension.h"
#include "platform/data/Text.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"

namespace game
{
using platform::Object;
using platform::Picture;
using platform::Sprite;
using platform::SpriteRenderer;

FIELDS(QELBitmapFont, text, prefix, spaceBarSpace, letterSpacing, alignment, tintColor, _material,
       hasInitFont, _spriteList, _textSpritePath, _layerName, _sortingLayerName, _sortingOrder,
       _bitmapFontType)

void QELBitmapFont::OnCreated()
{
    if (hasInitFont)
        InitBitmapTextSprite();
}

void QELBitmapFont::InitBitmapTextSprite()
{
    _characterList.clear();
    _characterPool.clear();
    // Claims all children for reuse, so whatever else lies directly below this object is hidden
    // and may become a character. The pool was emptied before, so no child enters it twice.
    for (Object* child : GetObject().Children())
        PutIntoPool(*child);
    if (_spriteList.empty())
        return SetTextResources(_textSpritePath);
    // Find prefers a folder to the list, so one from an earlier call has to go.
    _folder = nullptr;
    _isLoaded = true;
    Rebuild();
}

void QELBitmapFont::SetTextResources(std::string_view folder)
{
    _textSpritePath = folder;
    _folder = platform::Atlas::Load(folder);
    _isLoaded = true;
    Rebuild();
}

void QELBitmapFont::SettingChanged()
{
    if (_isLoaded)
        Rebuild();
}

Sprite QELBitmapFont::Find(const std::string& name) const
{
    if (_folder)
        return _folder->Find(name);
    const auto found = std::ranges::find(_spriteList, name, &Sprite::Name);
    return found == _spriteList.end() ? Sprite() : *found;
}

void QELBitmapFont::Rebuild()
{
    // The exchange leaves the list empty for the new row. A character destroyed in the meantime is
    // an empty reference and is skipped.
    for (const auto& character : std::exchange(_characterList, {}))
    {
        if (character)
            PutIntoPool(*character);
    }
    _textWidth = 0;
    for (const char16_t unit : platform::ToUtf16(*text))
    {
        const std::string name = *prefix + platform::ToUtf8({&unit, 1});
        float advance = spaceBarSpace;
        if (const Sprite sprite = Find(name))
        {
            advance = sprite.Size().x;
            Object& character = TakeCharacter();
            character.SetName(name);
            Show(character, sprite);
            // Sets the middle of the character. With a spacing of 1 and two sprites 10 wide, the
            // middles are at 6 and 17, and the text is 22 wide.
            character.SetPosition({_textWidth + advance / 2 + letterSpacing, 0});
            _characterList.emplace_back(&character);
        }
        _textWidth += advance + letterSpacing;
    }
    Align();
    // Comes last, so that characters created in this run get the layer too.
    if (!_layerName.empty())
        QelExtensionMethod::ChangeLayersRecursively(GetObject(), _layerName);
}

void QELBitmapFont::PutIntoPool(Object& character)
{
    character.SetActive(false);
    _characterPool.emplace_back(&character);
}

Object& QELBitmapFont::TakeCharacter()
{
    while (!_characterPool.empty())
    {
        Object* character = _characterPool.back().Get();
        _characterPool.pop_back();
        // Its object was destroyed while it lay in the pool; the next one is tried.
        if (!character)
            continue;
        character->SetActive(true);
        return *character;
    }
    return Object::Create({}, &GetObject());
}

void QELBitmapFont::Show(Object& character, const Sprite& sprite)
{
    platform::Renderer* renderer = nullptr;
    if (_bitmapFontType == EBitmapFontType::IMAGE)
    {
        // A pooled character may still have its component from earlier use, so one is added only
        // if it is missing.
        auto& picture = QelExtensionMethod::GetOrAddComponent<Picture>(character);
        picture.sprite = sprite;
        picture.takesTouch = false;
        picture.SetNativeSize();
        renderer = &picture;
    }
    else
    {
        auto& drawn = QelExtensionMethod::GetOrAddComponent<SpriteRenderer>(character);
        drawn.SetSprite(sprite);
        const int layer = _sortingLayerName.empty() ? 0 : platform::SortingLayers::Number(_sortingLayerName);
        drawn.SetSorting(platform::Sorting{layer, _sortingOrder});
        renderer = &drawn;
    }
    renderer->SetColor(tintColor);
    renderer->SetBlend(_material);
}

void QELBitmapFont::Align()
{
    _leftPosX = _rightPosX = 0;
    // The alignment counts as a number of half widths: 0 leaves the row, 1 moves it left by half
    // its width and 2 by all of it.
    const float shift = -_textWidth * static_cast<float>(*alignment) / 2;
    for (const auto& character : _characterList)
    {
        const platform::Vec3 place = character->Position() + platform::Vec3{shift, 0};
        character->SetPosition(place);
        // The sprite is looked up again by the object's name, so Rebuild has to name each
        // character after its sprite before this runs.
        const float half = Find(character->Name()).Size().x / 2;
        if (character == _characterList.front())
            _leftPosX = place.x - half;
        // Overwritten by each character, so the last one decides, while the left edge is taken
        // from the first. Without characters both stay 0.
        _rightPosX = place.x + half;
    }
}

float QELBitmapFont::leftPosX() const
{
    // The edge is kept in local coordinates and transformed on reading, so it follows the object
    // when that moves or is scaled.
    return (GetObject().World() * platform::Vec3{_leftPosX, 0}).x;
}

float QELBitmapFont::rightPosX() const
{
    return (GetObject().World() * platform::Vec3{_rightPosX, 0}).x;
}
}
