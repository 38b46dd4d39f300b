#pragma once

#include "events/celebrity/TovelaEventStageItem.h"
#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/ui/popups/QelPopup.h"

#include <array>

namespace platform
{
class Label;
}

namespace game
{
// The four stages to which the celebrity invites the player, the last one on top.
class PopupTovelaEventStage final : public QelPopup, public BaseController, public ISecondUpdatable
{
public:
    void OnCreated() override;
    void PrevOpen() override;
    void PostOpen() override;
    void PrevClose() override;
    bool OnAndroidBackbutton() override;
    void OnNewSecond() override;

    void Rewarded(); // Called when a claim has ended, in whichever way.
    // Opens the player over the popup, with the dimmer behind the film.
    TovelaPlayer& OpenPlayer(std::string file);

private:
    static constexpr size_t CellCnt = 4;

    void FillGrades();
    void UpdateStates();

    platform::Ref<platform::Object> OBJ_ItemView;
    platform::Ref<platform::Object> IMG_Dimmed;
    platform::Ref<platform::Label> TXT_DateTime;
    platform::Ref<TovelaPlayer> _player; // The one that is open.
    std::array<TovelaEventStageItem::Grade, CellCnt> _grades{{{50}, {70}, {100}, {150}}};
    std::vector<platform::Ref<TovelaEventStageItem>> _listCells; // They stand in the order of the grades.
};
}
