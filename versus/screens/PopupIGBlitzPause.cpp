/*
 * Fills a short banner from its parameters before it opens, then starts a routine that closes it
 * after a delay. Without KEY_TRANING the ribbon and the title stay as the prefab has them.
 */
#include "versus/screens/PopupIGBlitzPause.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
FIELDS(PopupIGBlitzPause, _imgRibbon, _txtTitle, _txtDesc)
TEMPLATE(PopupIGBlitzPause, "Prefab/Popup/Blitz/PopupIGBlitzPause")

namespace
{
constexpr platform::Color LESSON_COLOR = platform::Color::Of255(255, 239, 0);
}

void PopupIGBlitzPause::PrevOpen()
{
    const bool hasText = HasParam(KEY_TEXT);
    if (hasText)
        _txtDesc->text = GetParam<std::string>(KEY_TEXT);
    if (HasParam(KEY_TRANING))
    {
        _imgRibbon->GetObject().SetActive(true);
        _txtTitle->text = GetParam<std::string>(KEY_TRANING);
        // Only a lesson gets this color; the style of a plain banner isn't touched.
        _txtDesc->style.Change([](platform::TextStyle& style) { style.color = LESSON_COLOR; });
    }
    StartRoutine(Co_Close(hasText ? 0.7f : 1.5f));
}

platform::Routine PopupIGBlitzPause::Co_Close(float delay)
{
    co_await platform::Seconds(delay);
    Exit();
}
}
