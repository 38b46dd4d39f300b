#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "puzzle/hud/IGBaseUI.h"

namespace platform
{
class SpriteRenderer;
}

namespace game
{
// One reward of a clear, in the panel or on its flight from there.
class IGClearRewardIconUI final : public IGBaseUI
{
public:
    struct TexStorage
    {
        std::string Id;
        platform::Sprite Icon;
    };

    // An id without a picture keeps the one before.
    void SetDisplay(std::string id, int count, int bonusPercent);

    const std::string& Id() const { return _id; } // The reward's type.
    platform::Vec3 IconPosition() const;          // The place in the world.

    // ---- Given by the interface, not used by the game
    int Count() const { return _count; }
    int BonusPercent() const { return _bonusPercent; }

private:
    void ShowIcon(const platform::Sprite& icon);

    // One of the two will do.
    platform::OptionalRef<platform::Picture> _imgIcon;
    platform::OptionalRef<platform::SpriteRenderer> _sprIcon;
    platform::OptionalRef<platform::Label> _txtCount;
    platform::OptionalRef<platform::Label> _txtBonus;
    platform::OptionalRef<platform::UiRect> _rtBonusBg;
    std::vector<TexStorage> _texStorages;

    std::string _id;
    int _count = 0;
    int _bonusPercent = 0;
};
}
