/*
 * Fills one comment line with portrait, background and text, and sizes it to that text.
 */
#include "tutorial/story/feed/SnsComment.h"

#include "platform/data/Format.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "tutorial/story/feed/FeedArt.h"

namespace game
{
FIELDS(SnsComment, IMG_ProfileComment, BG, TXT_Comment)

void SnsComment::SetUI(int writer, const std::string& text, const platform::Sprite& background)
{
    constexpr float AIR = 1.3f;
    constexpr float LEAST_HEIGHT = 100;
    // Without a portrait for this writer the line keeps the sprite it has.
    if (const auto portrait =
            FeedArt::Load<platform::Sprite>(platform::Format("profile_thumbnail_{0}", writer)))
        IMG_ProfileComment->sprite = portrait;
    BG->sprite = background;
    TXT_Comment->text = text;
    // Measured after the text is set. A preferred height of 200 gives 260; one of 60 gives 78 and
    // is raised to 100.
    platform::UiRect::On(GetObject())
        .SetSize(1, std::max(LEAST_HEIGHT, TXT_Comment->PreferredHeight() * AIR));
}

void SnsComment::SetVisible(bool isVisible)
{
    GetComponent<platform::CanvasGroup>()->SetAlpha(isVisible ? 1.f : 0.f);
}
}
