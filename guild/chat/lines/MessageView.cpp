/*
 * Draws the lines that members write, texts and emojis, in a balloon whose style number comes from
 * the sender's equipment. BalloonView brings the sprites, the effect and the time stamp, while the
 * two final classes see to sizes and content. The background needs its final size before
 * SetBallon, which hangs the tail on its edge. GetHeihgt serves the list as well as the view's own
 * update, so both reckon with the same height.
 */
#include "guild/chat/lines/MessageView.h"

#include "account/profile/EquipedCustomItem.h"
#include "account/profile/ProfileName.h"
#include "framework/core/text/QELExtension.h"
#include "framework/core/time/ServerTime.h"
#include "framework/core/time/TimeManager.h"
#include "framework/ui/effects/Effector.h"
#include "guild/model/FamilyHelper.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Stream.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
using platform::Color;
using platform::Format;

FIELDS(BalloonView, IMG_Background, IMG_Tail, IMG_Line, OBJ_MessageEffect, TXT_TimeStamp)
FIELDS(MessageView, TXT_content)
FIELDS(EmojiMessageView, IMG_Content, OBJ_Words)

namespace
{
// Extra height of a row whose balloon has a rim, as styles above 1 do. What a text's row gains by
// it is taken off again for the background.
constexpr float RIM_ROOM = 10;
constexpr float TAIL = 20;
constexpr float BETWEEN_BALLOONS = 18;

struct BalloonInk
{
    Color text;
    Color time;
};
constexpr BalloonInk OWN_INK{{0.59f, 0.28f, 0.23f, 1}, {0.96f, 0.47f, 0.34f, 1}};
constexpr BalloonInk OTHERS_INK{{0.29f, 0.44f, 0.60f, 1}, {0.41f, 0.63f, 0.88f, 1}};
}

// ---- The balloon

void BalloonView::OnCreated()
{
    constexpr float SECONDS_BETWEEN_LOOKS = 10;
    IMessageView::OnCreated();
    // The stamp tells how long ago the line was written, so it grows stale even while the line
    // stays the same.
    platform::Interval(SECONDS_BETWEEN_LOOKS).Subscribe(*this, [this](int) { ShowTime(); });
}

int BalloonView::BalloonOf(const ChatMessageModel& line)
{
    return ProfileHelper::Equipment(ProfileOf(line)).GetBallonNum();
}

void BalloonView::SetBallon()
{
    const int style = BalloonOf(*_model);
    const int side = _isMy ? 1 : 2;
    IMG_Background->sprite = FamilyHelper::GetProfileSprite(Format("MessageBG_1_{0}", side));
    // The background differs only by side, the tail by style and side: style 3 on another's line
    // takes MessageTail_3_2.
    IMG_Tail->sprite = FamilyHelper::GetProfileSprite(Format("MessageTail_{0}_{1}", style, side));
    // Half the width towards the sender: a balloon 200 wide has its tail at 100 for an own line
    // and at -100 for another's.
    IMG_Tail->GetRect().SetAnchoredPosition({Side() * IMG_Background->Size().x / 2, 0});
    IMG_Line->GetObject().SetActive(style > 1);
    if (style > 1)
        IMG_Line->sprite = FamilyHelper::GetProfileSprite(Format("MessageLine_{0}", style));
    // The exchange stores this line's key and returns the one before, so a refresh of the same
    // line doesn't run the light again. IsActive is asked first, or a hidden view would mark a
    // line whose light nobody has seen.
    if (style > 1 && IsActive() && std::exchange(_effectOf, _model->key()) != _model->key())
        OBJ_MessageEffect->PlayAnimation("OBJ_MessageEffect");
}

void BalloonView::ShowTime()
{
    const auto written = ServerTime::FromUnixMilliseconds(static_cast<double>(_model->created()));
    TXT_TimeStamp->text = TimeManager::GetTimeSpanString(ServerTime::Now() - written);
    ColourWords(*TXT_TimeStamp, (_isMy ? OWN_INK : OTHERS_INK).time);
}

// ---- A text

float MessageView::GetHeihgt(const ChatMessageModel& line)
{
    constexpr float AROUND_TEXT = 30;
    constexpr int LONGEST = 150; // The field takes a hundred letters, Korean ones too.
    // Measuring also sets the text, as PreferredHeight depends on it. UpdateMessageView counts on
    // this and never sets the text itself.
    TXT_content->text = QELExtension::OneLine(line.content(), LONGEST);
    return (BalloonOf(line) > 1 ? RIM_ROOM : 0) + _profileName->rectHeight() +
           TXT_content->PreferredHeight() + AROUND_TEXT + BETWEEN_BALLOONS;
}

void MessageView::UpdateMessageView()
{
    const float rectHeight = GetHeihgt(*_model);
    rectTransfrom().SetSize(1, rectHeight);
    // Takes off what GetHeihgt has added outside the balloon: with a rim, a row of 128 leaves 128
    // - 18 - 10 = 100.
    IMG_Background->GetRect().SetSize(1, rectHeight - BETWEEN_BALLOONS -
                                             (BalloonOf(*_model) > 1 ? RIM_ROOM : 0));
    ColourWords(*TXT_content, (_isMy ? OWN_INK : OTHERS_INK).text);
    ShowTime();
    SetBallon();
}

// ---- An emoji

float EmojiMessageView::GetHeihgt(const ChatMessageModel& line)
{
    constexpr float HEIGHT = 143;
    return HEIGHT + (BalloonOf(line) > 1 ? RIM_ROOM : 0);
}

void EmojiMessageView::UpdateMessageView()
{
    rectTransfrom().SetSize(1, GetHeihgt(*_model));
    IMG_Content->sprite = FamilyHelper::GetMessageSprite(_model->content());
    // Keeps 20 free for the tail, so the balloon's outer edge stands at 233 instead of 253.
    PlaceBubble(*IMG_Background, TAIL);
    ShowTime();
    SetBallon();
    PlaceWords();
}

// The name and the time stand on the balloon's inner side.
void EmojiMessageView::PlaceWords()
{
    constexpr float GAP = 14;
    // The balloon's inner edge, as a distance from the middle that is the same for both sides. A
    // balloon 150 wide is centred at 158 and ends at 83; words 100 wide then get their centre at
    // 83 - 14 - 50 = 19, and Side() gives the sign.
    const float edge =
        std::abs(IMG_Background->GetRect().AnchoredPosition().x) - IMG_Background->Size().x / 2;
    OBJ_Words->SetAnchoredPosition({Side() * (edge - GAP - OBJ_Words->Width() / 2), 0});
    // Aligned towards the balloon, so that a short name or time still stands right beside it.
    for (platform::Label* label : {_profileName->GetUserName(), TXT_TimeStamp.Get()})
        label->style.Change([this](platform::TextStyle& style)
                            { style.alignX = _isMy ? platform::AlignX::RIGHT : platform::AlignX::LEFT; });
}
}
