#pragma once

#include "framework/core/settings/BuildEnums.h"
#include "platform/time/Task.h"

#include <deque>
#include <functional>
#include <string>

namespace game::QEL_FootPrint
{
enum class EApplicationStep
{
    Custom_2 = 1,
    Concrete_3,
    Custom_3,
    Concrete_4,
    Custom_4,
    Concrete_5,
    Custom_5,
    Concrete_6,
    Custom_6,
    Concrete_7,
    Custom_7,
    Concrete_8,
    Custom_End,
    End_Init,
    EnterLobby,
};

enum class EPurchaseStep
{
    Begin = 1,
    End,
};

// Tells the step-tracking service how far a start or a purchase has come: one post a step, strictly
// one after the other.
class QelFootPrint
{
public:
    static constexpr std::string_view Version = "2018.0.0";
    using UnixTime = std::function<double()>; // seconds since 1970

    static QelFootPrint& Instance();

    // False if anything is missing. While it is not `active`, steps are dropped.
    bool Init(bool active, const std::string& url, const std::string& appId, const std::string& appVersion,
              const std::string& countryCode, EPlatformType platformType, const UnixTime& unixTimeNow);
    // Steps that still wait go out with the first one after the next Init.
    void Release();

    void PrintQelApplication(EApplicationStep step);
    void PrintPurchase(EPurchaseStep step);
    void Print(int id, int step);

    // ---- Given by the interface, not used by the game
    bool IsInited() const { return _isInited; }
    bool IsActived() const { return _isActived; }

private:
    struct StepData
    {
        int Id;
        int Step;
        double Tm;
    };

    void AddStep(int id, int step);
    platform::Task<> TryRequest();
    platform::Task<> Post(StepData step) const;

    std::string _url;
    std::string _appId;
    std::string _appVersion;
    std::string _countryCode;
    std::string _deviceId;
    std::string _osType;
    UnixTime _getUnixTimeNowFunc;
    std::deque<StepData> _dataQueue;
    bool _isEditorMode = false;
    bool _runningRequestProcess = false;
    bool _isInited = false;
    bool _isActived = false;
};
}
