#pragma once

#include "app/startup/QelApplication.h"
#include "platform/scene/Ref.h"
#include "platform/time/Task.h"

namespace game
{
class TitleMain;

// The game's side of the start-up: it fills the context, moves the title's gauge, and ends in the lobby
// or in an alert that leads back to the title.
class QelApplicationHelper
{
public:
    static QelApplicationHelper& Instance();

    // Each title calls this once.
    void Start(TitleMain& titleMain);
    bool IsTitleEntering() const;
    void Release(const QelApplication::OnProcDone& doneCallback = {});

    // Whether any start-up has succeeded in this process.
    bool IsInitialized() const { return _isInitialized; }

private:
    void Reset();
    void Init();
    void OnChangeProgress(int currentProc, int maxProc) const;
    void OnProcessDone(bool success, const ErrorCodeList& errorCodes);
    static platform::Task<> GotoLobby(platform::Ref<TitleMain> titleMain);

    platform::Ref<TitleMain> _titleMain;
    bool _isInitialized = false;
};
}
