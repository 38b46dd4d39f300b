/*
 * Fills in a gift and, at a tap, shows its balloon and leaves itself in the list's
 * `ballonGiftBox`; SetUI must run before, since the tap goes through the list stored there.
 */
#include "tutorial/story/feed/SnsGiftBox.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "tutorial/story/feed/SnsEpisodeScrollVeiw.h"

namespace game
{
FIELDS(SnsGiftBox, IMG_Ballon, TXT_GiftStage, IMG_Gift, _giftSpirtes)

void SnsGiftBox::SetUI(int step, bool isPassed, SnsEpisodeScrollVeiw& list)
{
    _list = &list;
    TXT_GiftStage->text = platform::Format("{0}k", step);
    // A box that is set up again starts with its balloon hidden.
    BallonVisible(false);
    IMG_Gift->sprite = _giftSpirtes.at(isPassed ? 0 : 1);
    IMG_Gift->SetNativeSize();
}

void SnsGiftBox::BallonVisible(bool isVisible)
{
    IMG_Ballon->SetActive(isVisible);
}

void SnsGiftBox::OnButtonEvent(platform::Button&)
{
    BallonVisible(true);
    _list->ballonGiftBox = this;
}
}
