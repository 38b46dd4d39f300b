/*
 * Shows four stages with their rewards and films, and keeps them in step with what the player has
 * claimed. Opening builds the cells, fills the grades from the server's table and settles their
 * states before the cells draw them. A cell comes back through Rewarded after a claim and through
 * OpenPlayer for a film. While a film is open, the popup doesn't close at the event's end, and the
 * back key can go to the player.
 */
#include "events/celebrity/PopupTovelaEventStage.h"

#include "events/EventPeriod.h"
#include "events/celebrity/StageHandPort.h"
#include "events/celebrity/TovelaEventStageHelper.h"
#include "events/celebrity/TovelaPlayer.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "server/model/ServerModel.h"
#include "server/records/events/OTovelaStage.h"
#include "server/statics/events/EventReward.h"

namespace game
{
using enum TovelaEventStageItem::EState;

FIELDS(PopupTovelaEventStage, OBJ_ItemView, IMG_Dimmed, TXT_DateTime)
TEMPLATE(PopupTovelaEventStage, "Prefab/Popup/PopupTovelaEvent/PopupTovelaEventStage")

namespace
{
constexpr std::string_view CELEBRITY_STAGE = "Prefab/Popup/PopupTovelaEvent/TovelaEventStageItem";
constexpr std::string_view CELEBRITY_FILM = "Prefab/Popup/PopupTovelaEvent/TovelaPlayer";
}

void PopupTovelaEventStage::OnCreated()
{
    QelPopup::OnCreated();
    QelAppController::Instance().Register(*this);
}

void PopupTovelaEventStage::PrevOpen()
{
    QelPopup::PrevOpen();
    IMG_Dimmed->SetActive(false);
    TXT_DateTime->text = EventPeriod::Text(TovelaEventStageHelper::GetEventDate());
    // Each new cell goes to the front, so the first one made stands last in the list and gets the
    // last stage.
    for (size_t i = 0; i < CellCnt; ++i)
        _listCells.insert(_listCells.begin(),
                          &platform::Instantiate<TovelaEventStageItem>(CELEBRITY_STAGE, OBJ_ItemView.Get()));
    FillGrades();
    Rewarded();
}

void PopupTovelaEventStage::PostOpen()
{
    QelPopup::PostOpen();
    // NewCelebrity stops being due with this, so it waits until the popup has opened.
    UserConfig::Instance().SetKey(TovelaEventStageHelper::WAS_ANNOUNCED, true);
}

// A player who hasn't reached the first stage yet is shown the way, as long as it leads there.
void PopupTovelaEventStage::PrevClose()
{
    QelPopup::PrevClose();
    if (TovelaEventStageHelper::IsEnabledByEventAttend() &&
        ServerModel::Instance().currentStage() < _grades.front().stage)
        StageHandPort::Current().PointAtStageButton();
}

// What he hasn't claimed by then comes by mail. A film runs to its end, and so does a claim.
void PopupTovelaEventStage::OnNewSecond()
{
    if (!_player && !TovelaEventStageHelper::IsEnabledByEventAttend() && !SimpleLoading::IsActive())
        Close();
}

void PopupTovelaEventStage::FillGrades()
{
    size_t next = 0;
    // Entries are taken in the table's order, which must rise by stage for UpdateStates to work.
    // With fewer than four, the remaining grades keep their defaults.
    for (const auto& [stage, reward] :
         ServerStatics::EventReward::GetRewardDicById(TovelaEventStageHelper::EVENT_ID))
    {
        if (next == CellCnt)
            return;
        _grades[next++] = {.stage = stage, .items = reward->reward_items1};
    }
}

void PopupTovelaEventStage::Rewarded()
{
    // SetUI copies the grade, so the states must be settled before the cells get them.
    UpdateStates();
    for (size_t i = CellCnt; i-- > 0;)
        _listCells[i]->SetUI(*this, static_cast<int>(i) + 1, _grades[i]);
}

// The stages after the next one wait for their turn.
void PopupTovelaEventStage::UpdateStates()
{
    const auto progress = ServerModel::Instance().o_tovela_stage();
    // No record counts as 0, which makes the first stage Next. With the default stages, a last
    // claim at 70 makes 50 and 70 Claimed and 100 Next, while 150 stays NotDue.
    const int claimed = progress ? QelExtensionMethod::ToInt(progress->last_reward_level()) : 0;
    for (TovelaEventStageItem::Grade& grade : _grades)
    {
        grade.state = claimed < grade.stage ? Next : Claimed;
        if (grade.state == Next)
            return;
    }
}

TovelaPlayer& PopupTovelaEventStage::OpenPlayer(std::string file)
{
    auto& player = platform::Instantiate<TovelaPlayer>(CELEBRITY_FILM, IMG_Dimmed->Parent());
    player.InitFromFile(std::move(file), *IMG_Dimmed);
    _player = &player;
    return player;
}

bool PopupTovelaEventStage::OnAndroidBackbutton()
{
    if (!_player || !TakesBackKey())
        return QelPopup::OnAndroidBackbutton();
    _player->Close();
    return true;
}
}
