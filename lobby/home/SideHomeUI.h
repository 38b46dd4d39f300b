#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/core/news/ObserverManager.h"

#include <map>

namespace game
{
class IHomeSideUI;

// The two columns of event icons on the home page. A LobbyFeature brings its icon and decides whether it
// shows. It is asked at each arrival, once a second until the icon has to go, and when it says that this may
// have changed:
//
//     LobbyFeature::RefreshIcon(ESideUIType::ATTEND);
//
// With "isForced" in that piece of news the icons of those that obey it go in any case.
class SideHomeUI final : public QELBehaviour,
                         public IHashReceiver,
                         public BaseController,
                         public ISecondUpdatable
{
public:
    void ReceiveEvent(EObserverEventKey inEventKey, const Hashtable& inParam) override;
    void SetAllSideUI();
    void SetSideUI(ESideUIType kind, bool isShown);
    void SetFirstPaymentSideUI(); // The attendance card.
    void RefreshSideUI();         // Puts both columns in order.
    platform::Routine Co_InLobbyAnimaion();

    void OnCreated() override;
    void OnNewSecond() override; // Takes away the icons whose time is up.

    // ---- Given by the interface, not used by the game
    platform::Object* GetSideUIByType(ESideUIType inType) const; // Null for all but the guild chest.

private:
    void Update(ESideUIType kind, bool isForced);
    void AddSideUI(IHomeSideUI& icon);
    static void DeleteSideUI(platform::Object& icon);

    platform::Ref<platform::Object> _leftContainer;
    platform::Ref<platform::Object> _rightContainer;
    std::map<ESideUIType, platform::Ref<platform::Object>> _icons; // The icons that show.
};
}
