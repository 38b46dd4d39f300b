// The panel's life, and which of its buttons does what.
#include "devtools/menu/DevEditor.h"

#include "events/week/EventAttendHelper.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/draw/Canvas.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/DropDown.h"
#include "platform/ui/Label.h"
#include "platform/ui/TextField.h"
#include "platform/ui/UiRect.h"
#include "server/model/ServerModel.h"
#include "server/records/stages/StageInfo.h"
#include "server/statics/story/EpisodeCutscene.h"
#include "shell/lobby/Lobby.h"

#include <stdexcept>

namespace game
{
using platform::Format;
using ProjectExtensions::Locale;

FIELDS(DevEditor, rtBG, ifStageId, _handle, OnMenuOn)

namespace
{
// Control puts this before each path, so "BTN_GotoStage" is looked up as
// "Container/Layout/BTN_GotoStage".
constexpr std::string_view LAYOUT = "Container/Layout/";
// Closed, the panel lies at x = -350 and the handle at 0; open, they lie at 0 and 350.
constexpr float PANEL_WIDTH = 350;
constexpr int MOST_STARS = 3;

// The panel's handle would lie on the lists of the other pages.
bool ShowsHomePage()
{
    const Lobby* lobby = Lobby::Instance();
    // Without a lobby the answer is no, so the handle stays hidden in the other scenes too.
    return lobby && lobby->CurrSceneType() == EScene::LOBBY && lobby->CurrentPageType() == EPageType::HOME;
}
}

// ---- Life

// It is drawn before its first frame, and without a camera it would lie over the closed curtain.
void DevEditor::OnCreated()
{
    GetComponent<platform::Canvas>()->Follow(PopupManager::Instance().viewCamera.Get());
}

void DevEditor::OnFirstFrame()
{
    GetObject().KeepOnSceneLoad();
    // From here on ReceiveEvent keeps the texts of the clear buttons up to date.
    ObserverManager::it().AddEventListener(*this, EObserverEventKey::SERVER_UPDATE_STAGE_INFO);
    BindAll();
    FillCutscenes();
    // The event tells only of later updates, so the first texts are set by hand. The stage record
    // is dereferenced unchecked and has to exist by the first frame.
    ChangeClearButtonsText(*ServerModel::Instance().stage_info());
}

void DevEditor::OnFrame()
{
    const bool isAtHome = ShowsHomePage();
    _handle->GetObject().SetActive(isAtHome);
    // The test of isOpen keeps Close from starting a new slide in every frame away from the home
    // page.
    if (isOpen && !isAtHome)
        Close();
}

void DevEditor::OnMenuOn()
{
    isOpen ? Close() : Open();
}

void DevEditor::Open()
{
    isOpen = true;
    // Shown before the slide starts, since Close leaves the background inactive.
    rtBG->GetObject().SetActive(true);
    SlideTo(0);
}

// Each call lifts its own cover when it has ended, so the panel may go before.
void DevEditor::Close()
{
    isOpen = false;
    // The background is hidden on arrival and not at once, so that it stays visible while it
    // slides out.
    SlideTo(-PANEL_WIDTH, [this] { rtBG->GetObject().SetActive(false); });
}

void DevEditor::SlideTo(float x, std::function<void()> arrived)
{
    constexpr float SECONDS = 0.2f;
    const auto step = [this](float place)
    {
        rtBG->SetAnchoredPosition({place, 0});
        // The handle keeps its own height and rides one panel width to the right of the panel's
        // place.
        _handle->SetAnchoredPosition({place + PANEL_WIDTH, _handle->AnchoredPosition().y});
    };
    // The running slide is ended first, so that two never pull at the panel at once. The new one
    // starts from the present place: turned round at -100, the panel goes on from there without a
    // jump, again in 0.2 seconds.
    _slide.Kill();
    _slide = platform::Tween::Number(rtBG->AnchoredPosition().x, x, SECONDS, step)
                 .SetEase(platform::Ease::OUT_CUBIC)
                 .SetOwner(GetObject())
                 .OnComplete(std::move(arrived));
}

// ---- Its controls

template <class T>
T& DevEditor::Control(std::string_view path) const
{
    const platform::Object* object = GetObject().Find(std::string(LAYOUT) + std::string(path));
    T* control = object ? object->Get<T>() : nullptr;
    // A missing object and a missing component end alike. BindAll and FillCutscenes run in the
    // first frame, so a template that lacks one of their controls fails there and not at a click.
    if (!control)
        throw std::logic_error(Format("the developer menu lacks {0}", path));
    return *control;
}

void DevEditor::Bind(std::string_view button, std::function<void()> action)
{
    Control<platform::Button>(button).Clicks().Subscribe(
        *this, [action = std::move(action)](platform::Button*) { action(); });
}

void DevEditor::BindAll()
{
    constexpr std::pair<std::string_view, Action> PLAIN[]{
        {"BTN_GotoStage", &DevEditor::GotoStage},
        {"BTN_LocalCache_Clear", &DevEditor::ClearLocalCache},
        {"BTN_InitTutorial", &DevEditor::InitTutorial},
        {"BTN_RewardVideo", &DevEditor::ShowRewardVideo},
        {"BTN_Interstitial", &DevEditor::ShowInterstitial},
        {"BTN_AdClear", &DevEditor::ClearAds},
        {"BTN_PlumoTest", &DevEditor::ShowInvitations},
    };
    // The action is copied into the handler, because PLAIN is local and gone by the time of a
    // click.
    for (const auto& [button, action] : PLAIN)
        Bind(button, [this, action] { (this->*action)(); });
    for (int stars = 1; stars <= MOST_STARS; ++stars)
        Bind(Format("BTN_ClearStage_{0}", stars), [this, stars] { ClearStage(stars); });
    // These are bound one by one: ClearWinningStreak, CompleteVersusTutorial and PlayCutscene are
    // const, and a pointer to a const method does not convert to Action.
    Bind("BTN_Winning_Clear", [this] { ClearWinningStreak(); });
    Bind("BTN_RoyalTutoComplete", [this] { CompleteVersusTutorial(); });
    Bind("BTN_EventAttend", &EventAttendHelper::TestEventAttend);
    Bind("OBJ_Cutscene/BTN_Cutscene", [this] { PlayCutscene(); });
    for (const int games : {1, 3, 5})
        Bind(Format("RoyalTest/BTN_{0}_Clear", games), [games] { SetVersusGames(games); });

    constexpr std::pair<std::string_view, std::string_view> NOTICES[]{
        {"BTN_QuickMatchCheck", "POPUP_REALTIME_CHECK_QUICKMATCH_DESC"},
        {"BTN_FriendlyCheck", "POPUP_REALTIME_CHECK_FRIENDLYMATCH_DESC"},
        {"BTN_ChattingCheck", "POPUP_REALTIME_CHECK_CHATTING_DESC"},
    };
    // Here a view is enough to keep, as it points into a string literal that outlives the table.
    for (const auto& [button, textKey] : NOTICES)
        Bind(Format("RTServerCheck/{0}", button), [textKey] { ShowMaintenance(textKey); });
}

void DevEditor::FillCutscenes() const
{
    std::vector<std::string> options;
    // The options must stay in the order of GetConditions, since PlayCutscene uses the chosen
    // index on that list. Stage 20 with type 1 reads "20/1".
    for (const auto& [stage, type] : ServerStatics::EpisodeCutscene::GetConditions())
        options.push_back(Format("{0}/{1}", stage, static_cast<int>(type)));
    Control<platform::DropDown>("OBJ_Cutscene/DROP_Cutscene").SetOptions(std::move(options));
}

// ---- The stage that can be cleared

void DevEditor::ReceiveEvent(EObserverEventKey key, const Hashtable& parameters)
{
    using StageInfo = ServerDatas::RecordPtr<ServerDatas::StageInfo>;
    if (key != EObserverEventKey::SERVER_UPDATE_STAGE_INFO)
        return;
    const auto* sent = parameters.Find<StageInfo>("stage_info");
    // The record sent with the event goes before that of the model. If the one taken is null, the
    // texts stay as they are.
    if (const StageInfo stageInfo = sent ? *sent : ServerModel::Instance().stage_info())
        ChangeClearButtonsText(*stageInfo);
}

void DevEditor::ChangeClearButtonsText(const ServerDatas::StageInfo& stageInfo) const
{
    // The stage in the texts is the current one, the same that ClearStage clears.
    for (int stars = 1; stars <= MOST_STARS; ++stars)
        Control<platform::Label>(Format("BTN_ClearStage_{0}/Text", stars)).text =
            Locale("DEV_CLEAR_STAGE", stageInfo.current_stage(), stars);
}
}
