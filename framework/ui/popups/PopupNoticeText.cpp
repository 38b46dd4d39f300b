/*
 * Shows a short notice that closes by itself. Toast and ToastAt pack their arguments into a
 * parameter table and hand it to the popup manager. When the popup opens, PrevOpen reads that
 * table, places the background, picks one of two looks by the type and fills in the text. A single
 * tween sequence then pops it up, holds it while it is read, fades it and closes it.
 */
#include "framework/ui/popups/PopupNoticeText.h"

#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/data/Numbers.h"
#include "platform/draw/Canvas.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"

namespace game
{
using namespace platform;

FIELDS(PopupNoticeText, BGDefault, BGText, Img_Tail)
TEMPLATE(PopupNoticeText, "Prefab/Popup/PopupNoticeText")

namespace
{
constexpr float MOST_WIDTH = 540;

// A number of any kind, or a text that holds one; 0 for anything else.
float NumberIn(const Hashtable& param, std::string_view key)
{
    return ParseNumber<float>(param.TextOf(key)).value_or(0);
}

// Counted in bytes, as a Korean letter says as much as three others.
float TimeToRead(const std::string& text)
{
    constexpr float SECONDS_PER_BYTE = 0.05f;
    // A text of 100 bytes stays for 5 seconds, unless SHOWING_TIME is longer.
    return std::max(PopupNoticeText::SHOWING_TIME, SECONDS_PER_BYTE * static_cast<float>(text.size()));
}
}

void PopupNoticeText::Toast(const std::string& text)
{
    PopupManager::Instance().Show<PopupNoticeText>({}, {}, QELCommon::Hash(KEY_TEXT, text));
}

void PopupNoticeText::ToastAt(const std::string& text, float worldY)
{
    PopupManager::Instance().Show<PopupNoticeText>({}, {}, QELCommon::Hash(KEY_TEXT, text, KEY_POSY, worldY));
}

void PopupNoticeText::PrevOpen()
{
    QelPopup::PrevOpen();
    if (GetParam<bool>(KEY_CAMEAR_OVERLAY))
        canvas().SetMode(Canvas::Mode::OVERLAY);
    _type = GetParam<eToastType>(KEY_TYPE);
    PlaceBackground();
    // Has to come after the type is read and before the text is set, because it chooses the label
    // in `_txt`.
    ShowLook();
    _txt->text = _param->TextOf(KEY_TEXT);
    _txt->GetRect().SetSize(0, std::min(_txt->PreferredWidth(), MOST_WIDTH));
    if (_type == eToastType::POPUP_GAMESTART)
        KeepBubbleInPanel();
    Animate();
}

void PopupNoticeText::PlaceBackground()
{
    // A coordinate that isn't given keeps its present value, so ToastAt changes only the height.
    if (!HasParam(KEY_POSX) && !HasParam(KEY_POSY))
        return;
    const platform::Vec3 middle = _bg->WorldPosition();
    _bg->SetWorldPosition({HasParam(KEY_POSX) ? NumberIn(*_param, KEY_POSX) : middle.x,
                           HasParam(KEY_POSY) ? NumberIn(*_param, KEY_POSY) : middle.y, 1});
}

void PopupNoticeText::ShowLook()
{
    const bool isPlain = _type == eToastType::DEFAUTL || _type == eToastType::BLITZ_RANK;
    BGDefault->SetActive(isPlain);
    BGText->SetActive(!isPlain);
    _txt = (isPlain ? BGDefault : BGText)->GetInChildren<Label>(true);

    constexpr float TAIL_OFFSET = 120;
    if (_type == eToastType::IGITEM1)
        Img_Tail->SetPosition({-TAIL_OFFSET, Img_Tail->Position().y, 1});
    if (_type == eToastType::IGITEM3)
        Img_Tail->SetPosition({TAIL_OFFSET, Img_Tail->Position().y, 1});
}

// Its tail stays where it points.
void PopupNoticeText::KeepBubbleInPanel()
{
    constexpr float PANEL_WIDTH = 616; // The room inside the frame of the start popup.
    // A bubble 416 wide has room for 100 to either side; at x = 150 it is shifted by -50. One
    // wider than the panel gets no room and is centred.
    const float room = std::max(0.0f, (PANEL_WIDTH - UiRect::On(*BGText).Width()) / 2);
    const float x = _bg->Position().x;
    const Vec3 shift{std::clamp(x, -room, room) - x, 0, 0};
    BGText->SetPosition(BGText->Position() + shift);
    Img_Tail->SetPosition(Img_Tail->Position() - shift);
}

// Only the plain notice rises.
void PopupNoticeText::Animate()
{
    constexpr float RISE = 20;
    constexpr float FADE_TIME = 0.25f;
    const Vec3 from = _bg->Position();
    // For the other types the target equals the start, so the move below serves only as the pause
    // for reading.
    const Vec3 to{from.x, from.y + (_type == eToastType::DEFAUTL ? RISE : 0), from.z};
    Object& look = BGDefault->IsActive() ? *BGDefault : *BGText;

    _bg->SetScale(0);
    _tween = Tween::Sequence()
                 .Append(Tween::Scale(*_bg, 1, READY_TIME).SetEase(Ease::OUT_BACK))
                 .Append(Tween::LocalMove(*_bg, to, TimeToRead(_txt->text)).SetEase(Ease::LINEAR))
                 .Append(Tween::Fade(look, 0, FADE_TIME))
                 .OnComplete([this] { Close(true, false); });
}

void PopupNoticeText::PrevClose()
{
    // The popup may be closed while the sequence still runs; left alone, that would go on moving
    // it and call Close again at its end.
    _tween.Kill();
    QelPopup::PrevClose();
}
}
