#pragma once

#include "puzzle/hud/missions/IGMissionItemBaseUI.h"

namespace game
{
// A slot with an icon and the number still missing, which gives way to a tick.
class IGMissionItemObjectUI final : public IGMissionItemBaseUI
{
public:
    void Refresh(const TileObjectMapData::ObjectData& target) override;
    void CollectItem(int count, bool isCollected) override;
    void Gulp() override;

private:
    void ShowCount(int count);

    platform::Ref<platform::Label> _txtCount;
    platform::Ref<platform::Picture> _imgObject;
    platform::Ref<game::Effector> _iconEffector;
    platform::Ref<game::Effector> _completeEffector;
    int _collectCount = 0;
};
}
