#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/data/NamedEnum.h"
#include "platform/draw/Color.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/time/Subject.h"
#include "platform/ui/Watched.h"

#include <string>
#include <vector>

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
// The game's standard button: three sizes, four colours and a disabled look. What is set shows at
// once. After a click it is deaf for a while, so that nobody buys twice by tapping twice.
//
//     ButtonOK->TextButton = Locale("TEXT_OK");
//     ButtonOK->OnButtonClickEvent.Subscribe(*this, [this](CommonButton*) { OnOk(); });
//
// Its templates are "Prefab/Common/ButtonCommon", "ButtonMiddle" and "ButtonXLarge".
class CommonButton final : public QELBehaviour, public platform::Watcher
{
public:
    NAMED_MEMBER_ENUM(EType, int, Common, Middle, XLarge);
    NAMED_MEMBER_ENUM(EColor, int, Red = 1, Yellow, Green, Blue);

    platform::Watched<EType> ButtonType{*this, EType::Common};
    platform::Watched<EColor> ColorButton{*this, EColor::Green};
    platform::Watched<std::string> TextButton{*this}; // If empty, the label stays as the template has it.
    platform::Watched<std::string> TextButtonDisabled{*this}; // If empty, the text is the same.
    platform::Watched<bool> IsButtonEnable{*this, true};

    float SecondsBetweenClickOffset = 1; // It is deaf for so long after a click.
    int AcceptableClickCount = 0;        // The clicks that it takes in its life; 0 sets no limit.
    int CurrentClickCount = 0;           // The clicks that count against the limit.

    platform::Subject<CommonButton*> OnButtonClickEvent;

    // Deaf for a while, as after a click: for an answer that comes while he still taps.
    void Rest();

    platform::Sprite GetButtonSprite(bool enabled) const;
    const platform::Color& GetShadowColor(bool enabled) const;
    const platform::Color& GetShadowColor(EColor color) const;
    // Ordered by colour; the first is the disabled look.
    const std::vector<platform::Sprite>& GetSprites(EType type) const;

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void SettingChanged() override;
    void Refresh();
    void TakeInput();
    void OnClick();

    std::vector<platform::Sprite> sprCommonButton;
    std::vector<platform::Sprite> sprMiddleButton;
    std::vector<platform::Sprite> sprXLargeButton;
    platform::Color colorYellowShadow; // These colours are for the label's outline and shadow.
    platform::Color colorRedShadow;
    platform::Color colorDefaultShadow;
    platform::Ref<platform::Button> BTN_Common;
    platform::Ref<platform::Picture> IMG_Button;
    platform::Ref<platform::Label> TXT_Button;

    std::vector<platform::Label*> _labels; // The labels here and below.
    int _rests = 0;                        // Those that are under way.
};
}
