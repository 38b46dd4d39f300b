#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/core/news/ObserverManager.h"
#include "platform/motion/Tween.h"
#include "server/records/base/Record.h"

namespace platform
{
class DropDown;
class TextField;
class UiRect;
}

namespace game
{
namespace ServerDatas
{
struct StageInfo;
}

// The panel that testers slide into the home page, in every build but that of the store. It goes to any
// stage, clears one, starts tutorials anew, and tries ads, scenes and notices. All that it does are ordinary
// calls and popups, for which the stand-in server has its answers.
//
// Its controls are found by their paths in the template. DevEditor.cpp has its life, DevEditorActions.cpp
// what the controls do.
class DevEditor final : public QELBehaviour, public IHashReceiver
{
public:
    void OnMenuOn(); // Called by the handle at the edge.
    void Open();
    void Close();
    bool IsOpen() const { return isOpen; }

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void ReceiveEvent(EObserverEventKey key, const Hashtable& parameters) override;

private:
    using Action = void (DevEditor::*)();

    template <class T>
    T& Control(std::string_view path) const;
    void Bind(std::string_view button, std::function<void()> action);
    void BindAll();
    void FillCutscenes() const;
    void ChangeClearButtonsText(const ServerDatas::StageInfo& stageInfo) const;
    void SlideTo(float x, std::function<void()> arrived = {});

    // ---- What the controls do
    void GotoStage();
    void ClearStage(int stars);
    void MoveBehind(int stage);
    static void PassNotices();
    void ClearWinningStreak() const;
    void ClearLocalCache();
    void InitTutorial();
    void CompleteVersusTutorial() const;
    void ShowRewardVideo();
    void ShowInterstitial();
    void ClearAds();
    void ShowInvitations();
    void PlayCutscene() const;
    static void SetVersusGames(int games);
    static void ShowMaintenance(std::string_view textKey);

    platform::Ref<platform::UiRect> rtBG;
    platform::Ref<platform::TextField> ifStageId;
    platform::Ref<platform::UiRect> _handle;
    platform::Tween _slide;
    bool isOpen = false;
};
}
