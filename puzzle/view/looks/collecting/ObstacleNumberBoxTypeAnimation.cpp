/*
 * Shows a box whose number has a lit and an unlit sprite, and switches between them by clips
 * alone. CREATED loads both sprites and decides whether the box starts lit; CHANGED_TO_STAUS
 * starts the routine that lights it. The flag _isOn links the two, since touch and idle clips are
 * chosen by it.
 */
#include "framework/core/behaviours/SceneExtension.h"
#include "platform/data/Format.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using Clip = ETileObjectAnimation;
using platform::Format;
using platform::SpriteRenderer;

namespace
{
// A numbered box, lit when its turn has come. The rules spare it while it lights up, until this look makes
// it idle again.
class ObstacleNumberBoxTypeAnimation final : public IGBaseAnimationObject
{
public:
    // The sprites are looked up once here, and ShowNumber uses them unchecked, so this has to run
    // before CREATED is drawn.
    void OnCreated() override
    {
        IGBaseAnimationObject::OnCreated();
        _spriteNumberOn = QelExtensionMethod::Get<SpriteRenderer>(GetObject(), "root/root2/plate/number_on");
        _spriteNumberOnFX =
            QelExtensionMethod::Get<SpriteRenderer>(GetObject(), "root/root2/plate/number_on/number_onfx");
        _spriteNumberOff = QelExtensionMethod::Get<SpriteRenderer>(GetObject(), "root/root1/number_off");
    }

    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData&) override
    {
        switch (drawType)
        {
        case ETileDrawType::CREATED:
            ShowNumber(obstacle.TypeValue());
            // Number 1 starts lit, while 2 and above start dark and wait for CHANGED_TO_STAUS.
            _isOn = obstacle.TypeValue() < 2;
            PlayAnimation(IdleClip());
            break;
        case ETileDrawType::REMOVE:
            PlaySfx("sfx_hit_number_block");
            PlayAnimation(Clip::OB_NUMBERBOX_REMOVE);
            break;
        case ETileDrawType::TOUCH:
            PlaySfx("sfx_touch_number_block");
            PlayAnimation({_isOn ? Clip::OB_NUMBERBOX_TOUCH2 : Clip::OB_NUMBERBOX_TOUCH1, IdleClip()});
            break;
        case ETileDrawType::CHANGED_TO_STAUS:
            PlaySfx("sfx_action_number_block");
            StartRoutine(Co_LightUp(obstacle));
            break;
        }
    }

private:
    std::string_view IdleClip() const { return _isOn ? Clip::OB_NUMBERBOX_ON : Clip::OB_NUMBERBOX_OFF; }

    // Fills the lit and the unlit plate together, so that lighting up later needs no change of
    // sprite. The glow shares the lit picture.
    void ShowNumber(int number)
    {
        IGAssetBundleManager& sprites = IGAssetBundleManager::it();
        const platform::Sprite lit = sprites.GetSprite(Format("OB_numberBox_on_{0}", number));
        _spriteNumberOn->SetSprite(lit);
        _spriteNumberOnFX->SetSprite(lit);
        _spriteNumberOff->SetSprite(sprites.GetSprite(Format("OB_numberBox_off_{0}", number)));
    }

    platform::Routine Co_LightUp(TileObject& box)
    {
        // Set before the wait, so that a touch while the box lights up already gets the lit clips.
        _isOn = true;
        PlayAnimation({Clip::OB_NUMBERBOX_START, Clip::OB_NUMBERBOX_ON});
        // The length is asked for after PlayAnimation, because it belongs to the clip that is
        // current then. Going idle before the wait would open the box to the rules too early.
        co_await platform::Seconds(GetCurrentAnimatorLength());
        box.ChangeStateTo(ETileObjectState::IDLE);
    }

    platform::Ref<SpriteRenderer> _spriteNumberOn;
    platform::Ref<SpriteRenderer> _spriteNumberOnFX;
    platform::Ref<SpriteRenderer> _spriteNumberOff;
    bool _isOn = false;
};
}

FIELDS(ObstacleNumberBoxTypeAnimation)
}
